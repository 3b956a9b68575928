import type { FormItem } from '@/components/form'
import type { LineSet } from './types'

/** Editor and viewer of lines that are a few fields. */
export const lineSheet = (
  title: string,
  fields: FormItem[],
): Pick<LineSet, 'editor' | 'editorProps' | 'viewer' | 'viewerProps'> => ({
  editor: () => import('./LineSheet.vue'),
  editorProps: () => ({ title, fields }),
  viewer: () => import('./LineSheet.vue'),
  viewerProps: () => ({ title, fields, readOnly: true }),
})
