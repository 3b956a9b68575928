import { disassembling } from './kind'
import { documentListPage, documentView } from '@/frames/document/list'

export const index = documentListPage(disassembling)
export const view = documentView(disassembling)
