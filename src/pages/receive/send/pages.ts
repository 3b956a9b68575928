import { documentForm, documentView } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { noteList } from '../notes'
import { send } from './kind'

export const index = listPage(noteList(send))
export const create = documentForm(send)
export const view = documentView(send)
