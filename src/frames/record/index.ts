import { prefetchLayout } from '@/common/utils'
import { page } from '@/shell'
import type { RecordDeclaration } from './types'

/** An idle list fetches the layout of the record that it will open. */
const ahead = (kind: RecordDeclaration) => () => {
  if (typeof kind === 'object' && typeof kind.layout === 'string') prefetchLayout(kind.layout)
}

export const recordForm = (kind: RecordDeclaration) => page(() => import('./RecordForm.vue'), { kind }, ahead(kind))
export const recordView = (kind: RecordDeclaration) => page(() => import('./RecordView.vue'), { kind }, ahead(kind))
