/*
 * Describes the account transfer bill once, as a document kind without lines, and makes its list,
 * form and view from that description. The list can be narrowed by the paying or the receiving
 * account.
 */
import { rightCodes } from '@/common/rightCodes'
import { same } from '@/common/utils'
import { amount } from '@/components/line/openItem'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { byAccount, financeList } from '../lists'

const transfer: DocumentKind = {
  code: 'TransferAccount',
  name: '账户转账单',
  moduleName: '账户转账',
  rights: rightCodes.transferAccount,
  lines: [],
  // The form's complaint is a text, and undefined means that the two accounts differ.
  check: d => (same(d.PayAccountId, d.RecAccountId) ? '转出账户和转入账户不能相同！' : undefined),
  list: financeList({
    filters: [byAccount('PayAccountId', '转出账户'), byAccount('RecAccountId', '转入账户')],
    title: r => `[${r.PayAccountName ?? ''}] 转入 [${r.RecAccountName ?? ''}]`,
    about: r => r.VoucherNo,
    amounts: r => amount('金额', r.Amount),
  }),
}

export const index = documentListPage(transfer)
export const create = documentForm(transfer)
export const view = documentView(transfer)
