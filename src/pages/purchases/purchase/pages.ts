import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { purchase } from './kind'

export const index = documentListPage(purchase)
export const create = documentForm(purchase)
export const view = documentView(purchase)
