import { formatShortDate } from '@/common/globals'
import { decimalFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import type { Ctx } from '../types'
import { goodsCard, goodsHead, remark } from './goods'
import { projectAndRemark, statusBadge } from './list'
import { tradeLines } from './trade'
import type { StatusTones } from './types'

/** What sales of all kinds show alike. */

/** How the amount of a line comes about. */
const amount = (l: Rec, { noMoney }: Ctx, equals: string): Line => [
  [
    !noMoney && `金额：${decimalFmt(l.Total)}${equals}`,
    { t: `${l.Qty ?? ''} ${l.UnitName ?? ''}`, color: 'blue' },
    !noMoney && `* ${decimalFmt(l.Price)}元 * ${l.Dis || 1}折`,
  ],
]
const withTax = (l: Rec, { noMoney }: Ctx): Line =>
  !noMoney && [{ t: `含税金额：${decimalFmt(l.GoodsAmount)}`, color: 'blue' }, `税额：${decimalFmt(l.TaxAmount)}`]

export const saleCard = (l: Rec, c: Ctx, more: Line[], equals = ' ='): Card =>
  goodsCard(l, [...goodsHead(l, 'always'), amount(l, c, equals), withTax(l, c), ...more])

/** Their view pages sum up under the lines only, and say that there is no remark. */
export const saleLines = (targetType: string, more: Partial<Parameters<typeof tradeLines>[1]> = {}) =>
  tradeLines(targetType, {
    heading: () => [{ t: '货品', bold: true }],
    card: (l, on, c) => saleCard(l, c, [remark(l, on === 'view' ? 'always' : undefined)]),
    ...more,
  })

interface Row {
  /** what has been delivered, or has come back, under its label */
  gone: [label: string, qty: unknown]
  moved?: Piece
  statuses?: StatusTones
  /** in place of the bill's date */
  dates?: Line[]
}
export const saleRow = (r: Rec, { noMoney }: Ctx, { gone: [label, qty], moved, statuses, dates }: Row): Card => ({
  lines: [
    [{ t: r.CustomerName, bold: true }, [statusBadge(r, statuses), moved]],
    [[r.BillId, !dates && formatShortDate(r.BillDate)], [r.DepartmentName, r.OperatorName].filter(Boolean).join('/')],
    ...(dates ?? []),
    [`数量：${r.Qty ?? 0}，${label}：${qty ?? 0}${noMoney ? '' : `，合计：¥${r.RealAmount ?? 0}`}`],
    ...projectAndRemark(r),
  ],
})
