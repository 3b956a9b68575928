/*
 * Builds one document kind for other income, with `RealRecMoney` as both its total and its listed
 * amount, and derives the three pages from it.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { charged, movedList } from '../charges'

const otherIn = charged({
  code: 'OtherIn',
  name: '其它收入单',
  moduleName: '其他收入',
  rights: rightCodes.otherIn,
  side: '收入',
  total: 'RealRecMoney',
  list: movedList('OtherIn', 'RealRecMoney'),
})

export const index = documentListPage(otherIn)
export const create = documentForm(otherIn)
export const view = documentView(otherIn)
