/*
 * Builds the pages of income and expense items, and the cart that gathers them for a finance
 * document. The side of an item runs through the list: a `t` of 0 or 1 fixes it in the request and
 * removes the filter, otherwise the user may filter by it.
 */
import { assumed } from '@/common/assumed'
import { rightCodes } from '@/common/rightCodes'
import { sumMoney } from '@/common/utils'
import type { Rec } from '@/common/types'
import { ItemTypeList } from '@/components/form/options'
import { recordActions } from '@/frames/actions'
import { fillEmpty } from '@/frames/defaults'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { stoppedBadge } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Cart, Filter, Params } from '@/frames/types'

/** An item gathered for a finance document becomes one of its lines, with an amount of its own. */
const cart: Cart = {
  title: '已选项目',
  none: '没有选择项目，点击加号选择！',
  // The item's id moves to `ChargeItemId`, since the line is a record of its own; amount and
  // remark start empty for the user to fill in.
  line: ({ Id, Name }): Rec => ({ ChargeItemId: Id, ChargeItemName: Name, Money: '', Remark: '' }),
  card: l => ({
    lines: [
      [
        { t: l.ChargeItemName, bold: true },
        { t: `金额：${l.Money ?? ''}`, color: 'blue' },
      ],
      [`备注：${l.Remark ?? ''}`],
    ],
  }),
  removes: false,
  editor: {
    component: () => import('@/components/line/ChargeItemDetailEdit.vue'),
    // Without a `t` the editor takes the line for income, whereas the list then treats the side as
    // open.
    props: ({ params }) => ({ Type: params.t === '1' ? '支出' : '收入' }),
  },
  total: lines => `合计：${sumMoney(lines, 'Money')}`,
}

const side = assumed.chargeItemSide

const kind: RecordKind = {
  moduleName: '费用项目',
  baseApi: 'chargeitem',
  layout: 'chargeitem',
  rights: rightCodes.chargeItem,
  start: item => fillEmpty(item, { [side]: ItemTypeList[0]!.value }),
}

const byType: Filter = { title: '类别', key: side, options: [{ value: '', text: '全部' }, ...ItemTypeList] }

/** Here `t` is the side that an opener asks for: 0 offers income, 1 expenses. */
const isSided = ({ t }: Params) => t === '0' || t === '1'

/**
 * Only the title follows the opener's `mn`; the module name stays that of `kind`.
 */
export const chargeitem = listPage(params => ({
  title: params.mn || kind.moduleName,
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称查找',
  searchKey: 'Name',
  filters: isSided(params) ? undefined : [byType],
  requestParams: ({ t }) => (isSided(params) ? { [side]: t } : {}),
  // The choice "全部" has an empty value and so hands no side to a new item. The text "0" is not
  // empty, so income is passed on like expenses.
  CreateParams: query => (query[side] ? { [side]: query[side] } : undefined),
  card: r => ({ lines: [[{ t: r.Name, bold: true }, [r.ItemTypeName, stoppedBadge(r)]]] }),
  actions: recordActions,
  picker: { cart },
}))
export const create = recordForm(kind)
export const view = recordView(kind)
