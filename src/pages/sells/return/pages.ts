/*
 * Makes the list, form and view pages from the shared description of sales returns.
 */
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { sellReturn } from './kind'

export const index = documentListPage(sellReturn)
export const create = documentForm(sellReturn)
export const view = documentView(sellReturn)
