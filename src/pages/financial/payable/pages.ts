/*
 * Configures `payment` for the payable side, settling `DueMoney` by `RealDueMoney`, and derives
 * the three pages from that one kind.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { payment } from '../payments'

const payable = payment('Payable', '付款单', rightCodes.payable, {
  type: '应付',
  due: 'DueMoney',
  real: 'RealDueMoney',
  paid: '实付',
})

export const index = documentListPage(payable)
export const create = documentForm(payable)
export const view = documentView(payable)
