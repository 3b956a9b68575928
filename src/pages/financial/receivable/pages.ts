/*
 * Configures `payment` for the receivable side, settling `RecMoney` by `RealRecMoney`, and derives
 * the list, form and view pages from that one kind.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { payment } from '../payments'

const receivable = payment('Receivable', '收款单', rightCodes.receivable, {
  type: '应收',
  due: 'RecMoney',
  real: 'RealRecMoney',
  paid: '实收',
})

export const index = documentListPage(receivable)
export const create = documentForm(receivable)
export const view = documentView(receivable)
