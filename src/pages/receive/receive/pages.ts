import { documentForm, documentView } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { noteList } from '../notes'
import { receive } from './kind'

export const index = listPage(noteList(receive))
export const create = documentForm(receive)
export const view = documentView(receive)
