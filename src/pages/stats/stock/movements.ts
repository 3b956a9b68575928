/*
 * Builds reports on the goods lines of stock documents. `movement` supplies the filters, period,
 * card and footer they have in common; callers give the title, the API, the field with the
 * document number and, if needed, their own depot text and price prohibition. The date types and
 * row texts are exported because other stock reports use them too.
 */
import { assumed } from '@/common/assumed'
import type { Prohibition } from '@/common/prohibitions'
import { formatShortDate } from '@/common/globals'
import { sumMoney, sumQty } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { byGoodsClass, bySomeDepot } from '@/frames/goodsFilters'
import { report, sum } from '../report'

/** The goods lines of one kind of stock document. */

export const documentDates: [string, string][] = [
  [assumed.reportDates.business, '业务日期'],
  [assumed.reportDates.audit, '审核日期'],
]

export const goodsName = (r: Rec): Line => [{ t: `[${r.GoodsClassName ?? ''}]${r.Name ?? ''}`, bold: true }]
export const byAndOn = (r: Rec) => `${r.OperatorName ?? ''} ${formatShortDate(r.BillDate)}`

interface Movement {
  moduleName: string
  baseApi: string
  /** the field that holds the document's number */
  number: FieldName
  /**
   * How a row names its depot; without this, `movement` shows `StockName`.
   */
  depot?(row: Rec): string
  /** absent: amounts never show */
  barred?: Prohibition
}

export const movement = ({ moduleName, baseApi, number, depot = r => r.StockName, barred }: Movement) =>
  report({
    moduleName,
    baseApi,
    barred,
    filters: [byGoodsClass, bySomeDepot],
    period: { types: documentDates },
    // An amount needs both a `barred` setting and `noMoney` unset. Quantity 3, unit 个 and total 45
    // then give '数量：3 个，合计：¥45'; otherwise the text ends after the unit.
    card: (r, { noMoney }) => ({
      lines: [
        goodsName(r),
        [`编号：${r.GoodsNo ?? ''}`, `规格：${r.Spec ?? ''}`],
        [r[number], depot(r)],
        [byAndOn(r), `数量：${r.Qty ?? 0} ${r.UnitName ?? ''}${barred && !noMoney ? `，合计：¥${r.Total ?? 0}` : ''}`],
      ],
    }),
    // The sum of money hangs on the same condition as the amounts in the rows, so it can't reveal
    // what they hide. Keep the two in step.
    footer: (rows, { noMoney }) => [
      sum('合计数量:', sumQty(rows, 'Qty')),
      !!barred && !noMoney && sum('合计金额:', `¥ ${sumMoney(rows, 'Total')}`),
    ],
  })
