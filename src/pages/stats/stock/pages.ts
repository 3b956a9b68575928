/*
 * Defines the stock reports: goods moved, stock checks, the summary of a period and the tracking
 * of batches. Those on goods moved come from `movement`; the others describe their own cards to
 * `report` or `uiStatList`, the latter splitting `requestApi` at the slash into API and list name.
 * Small helpers keep shared lines alike, such as the counted quantities in both stock check
 * reports.
 */
import { assumed } from '@/common/assumed'
import { formatShortDate, labelled, projectName, sltProject } from '@/common/globals'
import { demand, same, showToast, sumMoney, sumQty } from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import type { Line, Piece } from '@/components/card'
import { dated } from '@/frames/document/list'
import { byGoodsClass, bySomeDepot } from '@/frames/goodsFilters'
import type { Filter } from '@/frames/types'
import { target } from '@/shell'
import { report, sum, uiStatList } from '../report'
import { byAndOn, documentDates, goodsName, movement } from './movements'

/**
 * Amounts here fall under the prohibition on buying prices, while those of goods going out fall
 * under the one on selling prices.
 */
export const stockindetail = movement({
  moduleName: '货品入库明细表',
  baseApi: 'stockin/stat',
  number: 'StockInBillId',
  barred: 'buyingPrices',
})
export const stockoutdetail = movement({
  moduleName: '货品出库明细表',
  baseApi: 'stockout/stat',
  number: 'StockOutBillId',
  barred: 'sellingPrices',
})
/**
 * No `barred` is given, so `movement` shows no amounts in the rows or the footer, even to someone
 * who may see money.
 */
export const broughtbackdetail = movement({
  moduleName: '货品领退明细表',
  baseApi: 'broughtback/stat',
  number: 'BroughtBackBillId',
  depot: r => `[${r.StockName ?? ''}] [${r.TypeName ?? ''}]`,
})
export const allocatedetail = movement({
  moduleName: '货品调拨明细表',
  baseApi: 'allocate/stat',
  number: 'AllocateBillId',
  // A transfer has two depots, so the default `StockName` won't do: from A to B the line reads
  // '[A] 调入 [B]'.
  depot: r => `[${r.StockOutName ?? ''}] 调入 [${r.StockInName ?? ''}]`,
  barred: 'buyingPrices',
})

const byProject: Filter = { title: projectName, key: 'ProjectId', pick: sltProject }
/**
 * The difference is read from the row, not worked out from the two quantities. A row with 10 on
 * the books, 8 counted and -2 as difference shows red; zero, a surplus or a missing value shows
 * blue.
 */
const counted = (r: Rec): Line => [
  [`账面数量：${r.Stock ?? 0}`, `实际数量：${r.Qty ?? 0}`],
  { t: `盈亏数量：${r.ProfitAndLoss ?? 0}`, color: r.ProfitAndLoss < 0 ? 'red' : 'blue' },
]
const goodsOf = (label: string, r: Rec): Line => [
  [`${label}：${r.GoodsNo ?? ''}`, labelled('单位', r.UnitName)],
  labelled('规格', r.Spec),
]

/** A row knows its document by the number only. */
async function stockCheckOf({ StockCheckBillId }: Rec) {
  // With no number there is nothing to search for; undefined tells `report` to open no page.
  if (!StockCheckBillId) return undefined
  const query = { Vague: StockCheckBillId, PageIndex: 1, PageSize: 20 }
  const { end, res } = await demand<PagedResult | null>('stockcheck/list', query, '正在查找...')
  // The number was sent as search text, so other documents may come back as well. An exact match
  // on `BillId` is needed, or the tap could open the wrong one.
  const d = res?.Data?.Collection?.find(({ BillId }) => BillId === StockCheckBillId)
  // The message waits for a successful answer, so a failed request isn't reported as a missing
  // document.
  if (end === 'success' && !d) showToast('没有找到该盘点单！')
  // When nothing matched, this returns undefined and the tap ends there. Otherwise the record
  // found goes to the view page as `d`.
  return d && target('/pages/stocks/stockcheck/view', { d })
}

/**
 * `opens` is asynchronous here, since a tap must first look up the document; `report` awaits it
 * before opening a page.
 */
export const stockcheckdetail = report({
  moduleName: '盘点明细表',
  baseApi: 'stockcheck/stat',
  filters: [byGoodsClass, bySomeDepot, byProject],
  period: { types: documentDates },
  card: r => ({
    lines: [
      goodsName(r),
      goodsOf('货品编号', r),
      counted(r),
      [[`仓库：${r.StockName ?? ''}`, labelled('所属部门', r.DepartmentName)], labelled('所属项目', r.ProjectName)],
      [`盘点单号：${r.StockCheckBillId ?? ''}`, byAndOn(r)],
    ],
  }),
  opens: stockCheckOf,
})

/**
 * This query names its days `DateStart` and `DateEnd`, so `keys` replaces the usual `StartDate`
 * and `EndDate`.
 */
export const stockchecksummary = uiStatList({
  moduleName: '盘点汇总表',
  requestApi: 'stockcheck/statstockchecksummary',
  filters: [byGoodsClass, bySomeDepot, byProject],
  period: { types: documentDates, keys: ['DateStart', 'DateEnd'] },
  card: r => ({ lines: [goodsName(r), goodsOf('编号', r), counted(r)] }),
  // Each column is summed by itself: the total difference adds up the rows' `ProfitAndLoss` and
  // isn't the difference of the other two sums.
  footer: rows => [
    [
      ...sum('账面:', sumQty(rows, 'Stock')),
      ...sum('，实际:', sumQty(rows, 'Qty')),
      ...sum('，盈亏:', sumQty(rows, 'ProfitAndLoss')),
    ],
  ],
})

/**
 * Without `as const` the colour would widen to `string` in the inferred type.
 */
const blue = (t: string) => ({ t, color: 'blue' }) as const

/** What came or went in the period; where the line is too short, the amount goes under the quantity. */
const moved = (label: string, qty: unknown, unit: unknown, total: unknown): Piece[] => [
  { t: `${label}：${qty ?? 0} ${unit ?? ''}，`, whole: true },
  { t: `金额：¥ ${total ?? 0}`, whole: true },
]

export const summary = uiStatList({
  moduleName: '仓库出入汇总表',
  requestApi: 'stock/stockgoodssummary',
  filters: [byGoodsClass, bySomeDepot],
  // Reads downwards as stock at the start, goods in and out during the period, and stock at the
  // end. The middle entry holds two groups, with the label 本期 in the first. Missing quantities and
  // amounts show as 0.
  card: r => ({
    lines: [
      goodsName(r),
      [`编号：${r.GoodsNo ?? ''}`, `规格：${r.Spec ?? ''}`],
      [[blue('期初'), `数量：${r.StartQty ?? 0} ${r.UnitName ?? ''}`], `金额：¥ ${r.StartTotal ?? 0}`],
      [
        [blue('本期'), ...moved('入库', r.BenInQty, r.UnitName, r.BenInTotal)],
        moved('出库', r.BenOutQty, r.UnitName, r.BenOutTotal),
      ],
      [[blue('期末'), `数量：${r.EndQty ?? 0} ${r.UnitName ?? ''}`], `金额：¥ ${r.EndTotal ?? 0}`],
    ],
  }),
  // Sums just the closing figures; opening stock and movements have no total here.
  footer: rows => [
    [blue('期末'), ...sum('数量:', sumQty(rows, 'EndQty')), ...sum('，金额:', `¥ ${sumMoney(rows, 'EndTotal')}`)],
  ],
})

/**
 * `always` leaves both days empty at first, so the list isn't limited to the current month as
 * other reports are. The date type still begins with its first entry, the expiry date.
 */
export const stockinbatch = report({
  moduleName: '批次保质期跟踪表',
  baseApi: 'stock',
  apiList: { list: assumed.stockInBatches },
  barred: 'buyingPrices',
  placeholder: '输入批次号、货品编号、名称',
  filters: [byGoodsClass, bySomeDepot],
  period: {
    types: [
      [assumed.reportDates.expiry, '过期日期'],
      [assumed.reportDates.production, '生产日期'],
      [assumed.reportDates.arrival, '入库日期'],
    ],
    always: true,
    more: [{ is: 'check', key: 'IsShowAll', label: '显示全部' }],
    reset: '重置',
  },
  // The red badge appears just for `CurStatus` 0. A production or expiry date that is missing
  // drops out instead of showing an empty label, and the cost price goes when `noMoney` is set.
  card: (r, { noMoney }) => ({
    lines: [
      [
        { t: `[${r.StockInBatchBillId ?? ''}]${r.Name ?? ''}`, bold: true },
        same(r.CurStatus, 0) && { t: r.CurStatusName, badge: 'red' },
      ],
      [[`编号：${r.GoodsNo ?? ''}`, labelled('质保期', r.WarrantyPeriodUnitName)], labelled('规格', r.Spec)],
      [`入库仓库：${r.StockName ?? ''}`, `入库数量：${r.InQty ?? 0}`],
      [`出库数量：${r.OutQty ?? 0}`, `剩余数量：${r.RestQty ?? 0}`],
      [
        r.ProductCreatedTime && dated('生产日期：', r.ProductCreatedTime),
        r.ProductExpiredTime && dated('过期日期：', r.ProductExpiredTime),
      ],
      [`${r.CreateMemberName ?? ''} ${formatShortDate(r.CreateTime)}`, !noMoney && `入库价：¥${r.CostPrice ?? 0}`],
    ],
  }),
})
