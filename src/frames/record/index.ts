import { page } from '@/shell'
import type { ListDeclaration } from '../types'
import type { RecordDeclaration } from './types'

export const listPage = (list: ListDeclaration) => page(() => import('../ListFrame.vue'), { page: list })
export const recordForm = (kind: RecordDeclaration) => page(() => import('./RecordForm.vue'), { kind })
export const recordView = (kind: RecordDeclaration) => page(() => import('./RecordView.vue'), { kind })
