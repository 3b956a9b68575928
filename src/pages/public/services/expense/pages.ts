/*
 * Makes list, form and view from one shared description of expenses.
 */
import { partForm, partList, partView } from '@/frames/order/parts/page'
import { expenses } from '@/frames/record/expenses'

export const index = partList(expenses)
export const create = partForm(expenses)
export const view = partView(expenses)
