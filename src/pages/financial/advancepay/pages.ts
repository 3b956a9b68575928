/*
 * Makes the list, form and view of advance payments from one document kind, whose amount stands in
 * RealDueMoney.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { advance } from '../advances'

const advancePay = advance('AdvancePay', '预付款单', rightCodes.advancePay, '预付金额', 'RealDueMoney')

export const index = documentListPage(advancePay)
export const create = documentForm(advancePay)
export const view = documentView(advancePay)
