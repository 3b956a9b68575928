/*
 * Makes the list, form and view pages for transfers. The import is renamed because the list page
 * itself is exported as `allocate`.
 */
import { allocate as kind } from './kind'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'

export const allocate = documentListPage(kind)
export const create = documentForm(kind)
export const view = documentView(kind)
