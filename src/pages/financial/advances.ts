/*
 * Builds the document kind of an advance, leaving code, name, rights, amount label and amount
 * field to the caller. Such a document has no lines, so its amount is read straight from the
 * header field `key`.
 */
import type { RightCode } from '@/common/rightCodes'
import type { FieldName } from '@/common/types'
import { amount } from '@/components/line/openItem'
import { byDepartment, byOperator } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { accountAndOrders, attachmentHandle, financeList } from './lists'

/** Money paid or received before there is anything to settle. */
export const advance = (
  code: string,
  name: string,
  rights: Record<string, RightCode>,
  label: string,
  key: FieldName,
): DocumentKind => ({
  code,
  name,
  rights: { ...rights, attachmentHandle },
  lines: [],
  files: true,
  list: financeList({
    filters: [byOperator, byDepartment],
    title: r => r.CustomerName,
    about: accountAndOrders,
    // Card and total read the same `key`, so they can't drift apart.
    amounts: r => amount(label, r[key]),
    totals: [[label, key]],
    files: code,
  }),
})
