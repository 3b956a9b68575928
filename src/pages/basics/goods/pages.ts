/*
 * Builds the goods list, which also serves as a picker, the form and the view of one goods item,
 * and two small pickers for its prices and its units. The list is described by a function of the
 * page parameters, while form and view share one fixed record description.
 */
import { rightCodes } from '@/common/rightCodes'
import { EnableSet, qtyFmt, same } from '@/common/utils'
import { CostModeList } from '@/components/form/options'
import { goodsPick, showPictures, withUnits } from '@/components/line/goods'
import { recordActions } from '@/frames/actions'
import { byGoodsClass } from '@/frames/goodsFilters'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { ListPage, Params } from '@/frames/types'
import { inDepot } from './inDepot'
import { goodsCart } from './picks'
import { priceList } from './prices'

/** Goods of one name, asked for by who was about to add another one. */
const named = ({ f, d }: Params) => f === '1' && { Name: d }

/**
 * The default argument makes one inDepot object per call, so the `ask` hooked to `loaded` and the
 * `line` drawn on a card belong to the same object.
 */
const catalogue = (params: Params, depot = inDepot(params)): ListPage => ({
  moduleName: '货品',
  baseApi: 'goods',
  placeholder: '输入名称、编号、规格、条形码',
  rights: rightCodes.goods,
  filters: [byGoodsClass, showStopped],
  // `named` yields false unless `f` is '1', and spreading false adds nothing: `f` '1' with `d` 'X'
  // sends { Name: 'X' }, anything else sends {}.
  requestParams: () => ({ ...named(params) }),
  loaded: depot.ask,
  card: r => ({
    pic: r.DefaultPic,
    lines: [
      nameLine(r),
      [`编号：${r.GoodsNo ?? ''}`, r.Spec && `规格：${r.Spec}`],
      [{ t: `总库存：${qtyFmt(r.StockQty)} ${r.UnitName ?? ''}`, color: 'blue' }],
      depot.line(r),
    ],
  }),
  ...(params.cb ? {} : { actions: recordActions, tapPicture: r => showPictures(r, r.Gid) }),
  picker: {
    emptyChoice: false,
    // Page parameters are texts, so the comparison is with 'true'; a missing `issingle` means
    // many.
    mode: ({ issingle }) => (issingle === 'true' ? 'one' : 'many'),
    answer: goodsPick,
    complete: withUnits,
    cart: goodsCart,
  },
})
export const goods = listPage(catalogue)

const item: RecordKind = {
  moduleName: '货品',
  baseApi: 'goods',
  layout: 'goods',
  rights: rightCodes.goods,
  marks: '货品标记',
  view: { head: ['Name', 'GoodsNo'], blocks: [['TopList', 'UpperList'], ['CenterList']] },
  // When the setting matches none of the modes, the record stays as it came. Value and text are
  // set together so that they cannot disagree.
  start(record) {
    const usual = CostModeList.find(mode => same(mode.value, EnableSet('GoodsCostMode')))
    if (usual) Object.assign(record, { CostMode: usual.value, CostModeName: usual.text })
  },
}
export const create = recordForm(item)
export const view = recordView({ ...item, extra: () => import('@/frames/GoodsPictures.vue') })

export const price = listPage(priceList)

/** The units of one goods item, to choose from. */
export const unit = listPage({
  moduleName: '货品单位',
  baseApi: 'goodsunit',
  basePath: '/pages/basics/goodsunit/',
  search: false,
  // Without a goods id no condition is sent, rather than an empty one.
  requestParams: ({ GoodsGid }) => (GoodsGid ? { GoodsGid } : {}),
  card: r => ({ lines: [[{ t: r.UnitName, bold: true }, `单位关系：${r.UnitRelation ?? ''}`]] }),
  picker: { emptyChoice: false },
})
