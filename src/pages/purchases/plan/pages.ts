import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { purchasePlan } from './kind'

export const index = documentListPage(purchasePlan)
export const create = documentForm(purchasePlan)
export const view = documentView(purchasePlan)
