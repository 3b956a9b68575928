/*
 * Describes the commissions of an order and makes list, form and view pages from that one
 * description. Most fields come from ../earnings.
 */
import { assumed } from '@/common/assumed'
import { formatDate } from '@/common/globals'
import { formItem } from '@/components/form'
import { partForm, partList, partView, type OrderPart } from '@/frames/order/parts/page'
import { amountProblem, date, day, rest, role, staff, whose } from '../earnings'

/**
 * Shared by form and view, so a field added here appears in both.
 */
const layout = { UpperList: [staff, role, formItem('Deduct', '提成', 'decimal', { IsMust: true }), date, ...rest] }

/** What the people of an order earn by it. */
const commissions: OrderPart = {
  path: assumed.commissions,
  name: '提成明细',
  right: 'tcmx',
  placeholder: '输入姓名、角色、备注',
  card: e => ({
    lines: [whose(e), [`角色：${e.DeductRole ?? ''}`, `提成：${e.Deduct ?? ''}`], [`日期：${day(e.ChkDate)}`]],
  }),
  form: () => ({
    layout,
    // The role has to be one of the options in ../earnings. No amount is preset, so amountProblem
    // holds the form back until one above 0 is entered.
    start: e => Object.assign(e, { DeductRole: '主负责人', ChkDate: formatDate(new Date(), 'yyyy-MM-dd') }),
    check: amountProblem,
  }),
  view: () => ({ layout }),
}

export const index = partList(commissions)
export const create = partForm(commissions)
export const view = partView(commissions)
