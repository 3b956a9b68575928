/*
 * Builds one document kind for other payables and hands it to the list, form and view builders, so
 * the three pages share its code, rights and list.
 */
import { rightCodes } from '@/common/rightCodes'
import { byStaff, documentForm, documentListPage, documentView } from '@/frames/document/list'
import { charged, owedList } from '../charges'

const otherDue = charged({
  code: 'OtherDue',
  name: '其它应付单',
  moduleName: '其他应付',
  rights: rightCodes.otherDue,
  side: '支出',
  total: 'Amount',
  list: owedList('OtherDue', byStaff('业务员', '申请人'), '应付总金额'),
})

export const index = documentListPage(otherDue)
export const create = documentForm(otherDue)
export const view = documentView(otherDue)
