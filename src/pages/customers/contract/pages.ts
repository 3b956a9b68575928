/*
 * Turns the one contract description into its list, form and view pages.
 */
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { serviceContract } from './kind'

export const index = documentListPage(serviceContract)
export const create = documentForm(serviceContract)
export const view = documentView(serviceContract)
