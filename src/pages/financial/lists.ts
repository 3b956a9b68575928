import { sltAccount } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { sumMoney } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { Line, Piece } from '@/components/card'
import { attachments, byBillDates, byStatus, operatorAndDate, statusBadge } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import type { Ctx, Filter } from '@/frames/types'

/** What the lists of all finance documents share. */

/** the right to keep the files of finance documents */
export const { attachmentHandle } = rightCodes.financeFiles

/** `label` is what the picker calls the accounts. */
export const byAccount = (key: string, title: string, label = title): Filter => ({
  key,
  title,
  pick: (event, done) => sltAccount(event, done, label),
})

type Total = [label: string, key: FieldName, of?: (r: Rec) => unknown]

interface FinanceList {
  /** between status and dates */
  filters: Filter[]
  title(r: Rec): string
  /** beside the number */
  about?(r: Rec): Piece
  /** beside the date */
  amounts(r: Rec): Piece | Piece[]
  /** sums over the loaded rows, for those who may see amounts */
  totals?: Total[]
  /** "payable": its documents' files can be kept from the list */
  files?: string
}

const footerOf =
  (totals: Total[]) =>
  (rows: Rec[], c: Ctx): Line =>
    !c.noMoney && [
      totals.map(([label, key, of = () => true]) => ({
        t: `${label}：¥ ${sumMoney(rows.filter(of), key)}`,
        whole: true,
      })),
    ]

export const financeList = ({ filters, title, about, amounts, totals, files }: FinanceList): DocumentKind['list'] => ({
  barred: 'listPrices',
  placeholder: '输入单号/往来单位/收款账户/备注/项目等',
  requestParams: () => ({ CurStatus: '', BillDateStart: '', BillDateEnd: '' }),
  filters: [{ ...byStatus, when: c => !c.picking }, ...filters, byBillDates],
  card: r => ({
    lines: [
      [{ t: title(r), bold: true }, statusBadge(r)],
      [r.BillId, about?.(r)],
      [operatorAndDate(r), amounts(r)],
    ],
  }),
  footer: totals && footerOf(totals),
  actions: files ? [attachments({ code: files })] : [],
})

export const accountAndOrders = (r: Rec) => [r.AccountName, r.OperationIds].filter(Boolean).join(' ')
