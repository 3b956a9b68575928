import { stockIn } from './kind'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'

export const stockin = documentListPage(stockIn)
export const create = documentForm(stockIn)
export const view = documentView(stockIn)
