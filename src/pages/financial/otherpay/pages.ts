/*
 * Builds one document kind for other expenses, with `RealDueMoney` as both its total and its
 * listed amount, and derives list, form and view from it.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { charged, movedList } from '../charges'

const otherPay = charged({
  code: 'OtherPay',
  name: '其它支出单',
  moduleName: '其他支出',
  rights: rightCodes.otherPay,
  side: '支出',
  total: 'RealDueMoney',
  list: movedList('OtherPay', 'RealDueMoney'),
})

export const index = documentListPage(otherPay)
export const create = documentForm(otherPay)
export const view = documentView(otherPay)
