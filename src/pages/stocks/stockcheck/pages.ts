/*
 * Builds the list, form and view pages of the stock check.
 */
import { stockCheck } from './kind'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'

export const stockcheck = documentListPage(stockCheck)
export const create = documentForm(stockCheck)
export const view = documentView(stockCheck)
