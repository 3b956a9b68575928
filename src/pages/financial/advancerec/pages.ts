/*
 * Makes the list, form and view of advance receipts from one document kind, whose amount stands in
 * RealRecMoney.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { advance } from '../advances'

const advanceRec = advance('AdvanceRec', '预收款单', rightCodes.advanceRec, '预收金额', 'RealRecMoney')

export const index = documentListPage(advanceRec)
export const create = documentForm(advanceRec)
export const view = documentView(advanceRec)
