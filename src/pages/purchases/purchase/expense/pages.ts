import { expenses } from '@/frames/record/expenses'
import { ownedForm, ownedList, ownedView } from '@/frames/record/owned'
import type { Params } from '@/frames/types'

const bill = ({ bt }: Params) => ({ api: bt === '5' ? 'purchasereturn' : 'purchase', right: 'cg_' })

export const index = ownedList(expenses, bill)
export const create = ownedForm(expenses, bill)
export const view = ownedView(expenses, bill)
