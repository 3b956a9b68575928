/*
 * Builds one document kind for other receivables and hands it to the list, form and view builders,
 * so the three pages share its code, rights and list.
 */
import { rightCodes } from '@/common/rightCodes'
import { byStaff, documentForm, documentListPage, documentView } from '@/frames/document/list'
import { charged, owedList } from '../charges'

const otherRec = charged({
  code: 'OtherRec',
  name: '其它应收单',
  moduleName: '其他应收',
  rights: rightCodes.otherRec,
  side: '收入',
  total: 'Amount',
  list: owedList('OtherRec', byStaff('业务员', '经办人'), '应收总金额'),
})

export const index = documentListPage(otherRec)
export const create = documentForm(otherRec)
export const view = documentView(otherRec)
