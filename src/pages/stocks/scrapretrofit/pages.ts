/*
 * Makes the list, form and view pages from the one document kind.
 */
import { scrapRetrofit } from './kind'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'

export const index = documentListPage(scrapRetrofit)
export const create = documentForm(scrapRetrofit)
export const view = documentView(scrapRetrofit)
