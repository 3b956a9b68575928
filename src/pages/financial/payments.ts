import type { RightCode } from '@/common/rightCodes'
import { decimalFmt, settleAs, settlementSums, spreadMoney, toNumber, type Spread } from '@/common/utils'
import type { Rec } from '@/common/types'
import { amount } from '@/components/line/openItem'
import { linesOf } from '@/frames/document/kind'
import { byDepartment, byStaff } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { accountAndOrders, attachmentHandle, financeList } from './lists'
import { clearedByCounterpart, settlementLines, takeSpread, tell } from './settlement'

interface Payment {
  type: '应付' | '应收'
  /** the header's fields for what is settled and for what is paid */
  due: string
  real: string
  paid: '实付' | '实收'
}

/** Payments and receipts: what is paid, with what is rounded off, settles the open items of one counterpart. */
export function payment(
  code: string,
  name: string,
  rights: Record<string, RightCode>,
  { type, due, real, paid }: Payment,
): DocumentKind {
  const lines = (d: Rec) => linesOf(d, 'Details')
  const missing = `请选择${type}明细！`

  function showSums(d: Rec) {
    const sums = settlementSums(lines(d))
    Object.assign(d, { [due]: sums.due, ClearZero: sums.clearZero, [real]: sums.real })
  }

  function settle(d: Rec, spread: Spread) {
    if (!lines(d).length) return missing
    const problem = takeSpread(d, { key: 'Details', ...spread })
    if (!problem) showSums(d)
    return problem
  }

  return {
    code,
    name,
    rights: { ...rights, attachmentHandle },
    upper: ['CustomerId', due, 'ClearZero', real],
    lines: [
      settlementLines(type, {
        missing,
        heading: d => [{ t: `${type}明细`, bold: true }, [`抹零：${d.ClearZero ?? ''}`, `合计：¥${d[real] ?? ''}`]],
      }),
    ],
    files: true,
    sum(d) {
      const isFirst = !toNumber(d[due])
      if (!lines(d).length) return isFirst ? undefined : void Object.assign(d, { [due]: '', ClearZero: '', [real]: '' })
      // amounts typed before there were lines hold for the first ones
      if (isFirst) takeSpread(d, { key: 'Details', ...settleAs(lines(d), d[real] || '', d.ClearZero || '') })
      showSums(d)
    },
    follows: [clearedByCounterpart('Details')],
    formEvents: d => ({
      autoCalc: () => tell(settle(d, spreadMoney(lines(d), d[real]))),
      calcClearZero() {
        if (!lines(d).length) return
        const isTyped = decimalFmt(d[real]) !== settlementSums(lines(d)).real
        tell(settle(d, settleAs(lines(d), isTyped ? d[real] : '', d.ClearZero)))
      },
    }),
    check: d => settle(d, settleAs(lines(d), d[real], d.ClearZero)),
    list: financeList({
      filters: [byStaff('业务员', '申请人'), byDepartment],
      title: r => r.CustomerName,
      about: accountAndOrders,
      amounts: r => [[amount(type, r[due]), amount('抹零', r.ClearZero), amount(paid, r[real])].join('，')],
      totals: [
        [type, due],
        ['抹零', 'ClearZero'],
        [paid, real],
      ],
      files: code,
    }),
  }
}
