/*
 * Turns a list declaration into a page that loads `ListFrame.vue` on demand.
 */
import { page } from '@/shell'
import type { ListDeclaration } from '../types'

export const listPage = (list: ListDeclaration) => page(() => import('../ListFrame.vue'), { page: list })
