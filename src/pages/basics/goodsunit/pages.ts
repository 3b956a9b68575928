/*
 * Builds the list, form and view of goods units with their conversion ratio and prices. Two price
 * fields are defined once and used by both the form layout and the list card, so their labels
 * agree. The opener's `p` record narrows the list and also supplies the starting values of a new
 * unit.
 */
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import { text, type Card } from '@/components/card'
import { formItem, type FormItem } from '@/components/form'
import { pickGoods } from '@/components/form/pickGoods'
import { recordActions } from '@/frames/actions'
import { recordOf } from '@/frames/context'
import { isHidden } from '@/frames/hidden'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'

const buying = formItem('PriceCost', '参考进货价', 'decimal')
const selling = formItem('PriceDetail', '参考出库价', 'decimal')
/**
 * A hidden field gives false instead of a text, which leaves its place on the card empty. The
 * check gets an empty record, so it depends on the field and not on the row.
 */
const price = (r: Rec, field: FormItem) => !isHidden({}, field) && text`${field.TitleName}：${r[field.InputName]}`

const unitCard = (r: Rec): Card => ({
  lines: [
    [{ t: text`[${r.UnitRelation}]${r.UnitName}`, bold: true }, r.GoodsName],
    [price(r, buying), price(r, selling)],
  ],
})

/** The units of all goods, or of those that the opener sends as `p`. */
export const goodsunit = listPage({
  moduleName: '货品多单位',
  baseApi: 'goodsunit',
  rights: rightCodes.goodsUnit,
  search: false,
  // The second argument holds what the opener preset; without a goods id the units of all goods
  // are asked for.
  requestParams: (_, { GoodsId }) => (GoodsId ? { GoodsId } : {}),
  // A unit created from a list narrowed to one goods item thus starts with that item filled in.
  CreateParams: (_, params) => recordOf(params, 'p'),
  card: unitCard,
  actions: recordActions,
  picker: { emptyChoice: ({ Name }) => unitCard({ UnitName: Name }) },
})

const kind: RecordKind = {
  moduleName: '货品多单位',
  baseApi: 'goodsunit',
  rights: rightCodes.goodsUnit,
  layout: {
    UpperList: [
      formItem('GoodsId', '货品', 'select', { IsMust: true, pick: pickGoods }),
      formItem('UnitId', '单位', 'select', { IsMust: true }),
      formItem('UnitRelation', '单位关系', 'text', { IsMust: true, InputTips: '等于多少个基本单位' }),
    ],
    CenterList: [
      buying,
      selling,
      formItem('PriceInner', '内部价', 'decimal'),
      formItem('PriceWholesale1', '预设价1', 'decimal'),
      formItem('PriceWholesale2', '预设价2', 'decimal'),
      formItem('PriceWholesale3', '预设价3', 'decimal'),
    ],
  },
}
export const create = recordForm(kind)
export const view = recordView(kind)
