/*
 * Holds the parts from which the stock pages are built. `depotList` makes a list page for one
 * stock attribute, and its `modify` action sends the chosen row to the edit page. The view and the
 * form of a depot's record spread the same `kind` and the same `limits`, so a change to either
 * reaches both.
 */
import { assumed } from '@/common/assumed'
import { screen } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { EnableSet, isUnset, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text, type Card, type Piece } from '@/components/card'
import { formItem } from '@/components/form'
import { byGoodsClass, bySomeDepot } from '@/frames/goodsFilters'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Ctx, Filter, ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'

/** What lies in the depots: the lists share their filters, those of single depots their records. */

export const barred = 'buyingPrices'

/**
 * The key has to be the one that `hidesZero` sends, so that the box and the setting speak of the
 * same request parameter.
 */
export const withZero: Filter = {
  title: screen,
  panel: [{ label: '隐藏零库存', key: assumed.hidesZeroStock, is: 'check' }],
}
/**
 * As a function it reads the setting when the parameters are asked for, not once when the module
 * loads. `!!` sends a plain boolean even when the setting is missing.
 */
export const hidesZero = () => ({ [assumed.hidesZeroStock]: !!EnableSet('HideZeroStock') })

const quantityOf = (r: Rec): Piece => ({ t: `库存：${r.StockQty ?? 0} ${r.UnitName ?? ''}`, color: 'blue' })

/** Whether there is less or more of it than there should be. */
export function warning({ StockQty, DownWarning, UpWarning }: Rec): Piece {
  // A limit that is unset gives no warning. The comparison is strict: with a lower limit of 5, a
  // stock of 5 passes and 4 gets the red badge.
  if (!isUnset(DownWarning) && toNumber(StockQty) < toNumber(DownWarning)) return { t: '低于下限', badge: 'red' }
  // The result is false, not a badge, while the stock keeps within its limits.
  return !isUnset(UpWarning) && toNumber(StockQty) > toNumber(UpWarning) && { t: '高于上限', badge: 'yellow' }
}

const depotCard = (r: Rec, { noMoney }: Ctx): Card => ({
  lines: [
    [{ t: text`[${r.GoodsClassName}]${r.Name}`, bold: true }, warning(r)],
    [`编号：${r.GoodsNo ?? ''}`, r.Spec && `规格：${r.Spec}`],
    [[r.StockName, r.StockLocName], quantityOf(r)],
    !noMoney && [`均价：¥${r.CostPrice ?? 0}`, `总价值：¥${r.TotalValue ?? 0}`],
  ],
})

/**
 * Used by the lists and by the record view, so `stock` is a list row in one case and the viewed
 * record in the other.
 */
const modify: Action = {
  text: '修改',
  glyph: 'xiugai',
  when: (_, c) => c.R.modify,
  // The record travels along as `d`, and `host.modifyCb` is handed over to take the answer of the
  // edit page.
  run: (stock, host) =>
    openPage(target('/pages/stocks/deptstock/modifystock', { cb: 'ModifyCbdepotstock', d: stock }), host.modifyCb),
}

/** One goods item in one depot, among good ones (0) or waste (1). */
export const depotList = (moduleName: string, StockAttr: 0 | 1): ListPage => ({
  moduleName,
  baseApi: assumed.depotStock,
  rights: rightCodes.depotStock,
  barred,
  placeholder: '输入货品编号、名称、规格',
  // `StockAttr` is fixed when the list is made, whereas `hidesZero` is called anew for each
  // request's parameters.
  requestParams: () => ({ StockAttr, ...hidesZero() }),
  filters: [byGoodsClass, bySomeDepot, withZero],
  card: depotCard,
  actions: [modify],
})

const limits = [formItem('DownWarning', '警戒下限', 'decimal'), formItem('UpWarning', '警戒上限', 'decimal')]
const shown = { IsReadOnly: true }

/**
 * `layout` is left out of the type, so that each record kind has to bring its own.
 */
const kind: Omit<RecordKind, 'layout'> = {
  moduleName: '库存',
  ownTitle: true,
  baseApi: assumed.depotStock,
  rights: rightCodes.depotStock,
  barred,
}

export const depotStockView: RecordKind = {
  ...kind,
  layout: {
    UpperList: [
      formItem('Name', '货品名称'),
      formItem('GoodsNo', '货品编号'),
      formItem('GoodsClassName', '货品分类'),
      formItem('Spec', '规格'),
      formItem('UnitName', '单位'),
    ],
    CenterList: [
      formItem('StockName', '仓库'),
      formItem('StockLocName', '仓位'),
      formItem('StockQty', '库存'),
      formItem('CostPrice', '均价'),
      formItem('TotalValue', '总价值'),
      ...limits,
      formItem('Remark', '备注'),
    ],
  },
  actions: [modify],
}

/**
 * Depot and stock are read-only here; what remains to edit is the location, the two limits and the
 * remark.
 */
export const depotStockForm: RecordKind = {
  ...kind,
  saveText: '确定',
  layout: {
    UpperList: [formItem('StockName', '仓库', 'text', shown), formItem('StockQty', '库存', 'text', shown)],
    CenterList: [
      formItem('StockLocId', '仓位', 'select'),
      ...limits,
      formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' }),
    ],
  },
  // The limits are compared only when both are set. 10 and 5 give the message, 5 and 5 pass.
  check: ({ DownWarning, UpWarning }) =>
    !isUnset(DownWarning) &&
    !isUnset(UpWarning) &&
    toNumber(DownWarning) > toNumber(UpWarning) &&
    '警戒下限不能大于警戒上限！',
}
