import { formatShortDate } from '@/common/globals'
import { decimalFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import type { Ctx } from '../types'
import { goodsCard, goodsHead } from './goods'
import { projectAndRemark, statusBadge } from './list'
import { tradeLines } from './trade'

/** What sales of all kinds show alike. */

/** How the amount of a line comes about. */
const amount = (l: Rec, { noMoney }: Ctx): Line => [
  [
    !noMoney && `金额：${decimalFmt(l.Total)} =`,
    { t: `${l.Qty ?? ''} ${l.UnitName ?? ''}`, color: 'blue' },
    !noMoney && `* ${decimalFmt(l.Price)}元 * ${l.Dis ?? 1}折`,
  ],
]
const withTax = (l: Rec, { noMoney }: Ctx): Line =>
  !noMoney && [['含税金额：', { t: decimalFmt(l.GoodsAmount), color: 'blue' }], `税额：${decimalFmt(l.TaxAmount)}`]

export const saleCard = (l: Rec, c: Ctx, ...more: Line[]): Card =>
  goodsCard(l, [...goodsHead(l, 'always'), amount(l, c), withTax(l, c), ...more])

/** Their view pages sum up under the lines only. */
export const saleLines: typeof tradeLines = (targetType, more) =>
  tradeLines(targetType, { heading: () => [{ t: '货品', bold: true }], ...more })

/** A row of a list; `gone` is what has been delivered, or has come back, under its label. */
export const saleRow = (r: Rec, c: Ctx, gone: [label: string, qty: unknown], moved?: Piece): Card => ({
  lines: [
    [{ t: r.CustomerName, bold: true }, [statusBadge(r), moved]],
    [[r.BillId, formatShortDate(r.BillDate)], [r.DepartmentName, r.OperatorName].filter(Boolean).join('/')],
    [`数量：${r.Qty ?? 0}，${gone[0]}：${gone[1] ?? 0}${c.noMoney ? '' : `，合计：¥${r.RealAmount ?? 0}`}`],
    ...projectAndRemark(r),
  ],
})
