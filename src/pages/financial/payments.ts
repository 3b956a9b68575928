/*
 * Builds the document kind that payments and receipts share; the caller supplies only the wording
 * and the names of the two header fields that differ. The lines come from `settlementLines`, the
 * hooks that keep header and lines in step from `settling`, and the list from `financeList`.
 * `loaded` marks stored lines first, because `settling` later treats their shares as given.
 */
import type { RightCode } from '@/common/rightCodes'
import type { FieldName } from '@/common/types'
import { amount } from '@/components/line/openItem'
import { byDepartment, byStaff } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { accountAndOrders, attachmentHandle, financeList } from './lists'
import { clearedByCounterpart, markStored, settlementLines } from './settlement'
import { settling } from './settling'

interface Payment {
  type: '应付' | '应收'
  /** the header's fields for what is settled and for what is paid */
  due: FieldName
  real: FieldName
  paid: '实付' | '实收'
}

/** Payments and receipts: what is paid, with what is rounded off, settles the open items of one counterpart. */
export function payment(
  code: string,
  name: string,
  rights: Record<string, RightCode>,
  { type, due, real, paid }: Payment,
): DocumentKind {
  // Shared by the line set and `settling`, so both give the same message for a document without
  // lines.
  const missing = `请选择${type}明细！`

  return {
    code,
    name,
    rights: { ...rights, attachmentHandle },
    upper: ['CustomerId', due, 'ClearZero', real],
    allLists: true,
    lines: [
      settlementLines(type, {
        missing,
        // The total shown is what is paid, without the rounding: 150 settled with 3 rounded off
        // shows 147.
        heading: d => [{ t: `${type}明细`, bold: true }, [`抹零：${d.ClearZero ?? ''}`, `合计：¥${d[real] ?? ''}`]],
      }),
    ],
    files: true,
    loaded: markStored,
    follows: [clearedByCounterpart('Details')],
    ...settling({ sides: ['Details'], amount: real, label: `${paid}金额`, due, missing }),
    list: financeList({
      filters: [byStaff('业务员', '申请人'), byDepartment],
      title: r => r.CustomerName,
      about: accountAndOrders,
      amounts: r =>
        [`${amount(type, r[due])}，`, `${amount('抹零', r.ClearZero)}，`, amount(paid, r[real])].map(t => ({
          t,
          whole: true,
        })),
      totals: [
        [type, due],
        ['抹零', 'ClearZero'],
        [paid, real],
      ],
      files: code,
    }),
  }
}
