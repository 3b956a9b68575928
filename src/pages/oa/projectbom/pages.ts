/*
 * Makes the bill's list, form and view, plus a selection list that reuses the list's settings but
 * overrides its rights and actions with empty ones.
 */
import { documentForm, documentList, documentListPage, documentView } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { projectBom } from './kind'

export const index = documentListPage(projectBom)
export const create = documentForm(projectBom)
export const view = documentView(projectBom)
/** Chooses a bill and does nothing else with it. */
export const select = listPage({
  ...documentList(projectBom),
  rights: {},
  actions: [],
  basePath: '/pages/oa/projectbom/',
})
