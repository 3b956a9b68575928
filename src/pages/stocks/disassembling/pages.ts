/*
 * Turns the one document kind into its list, form and view pages.
 */
import { disassembling } from './kind'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'

export const index = documentListPage(disassembling)
export const create = documentForm(disassembling)
export const view = documentView(disassembling)
