import { documentListPage } from '@/frames/document/list'
import { sellReturn } from './kind'

export const index = documentListPage(sellReturn)
