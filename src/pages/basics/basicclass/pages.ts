/*
 * Builds a class's form and view pages from the same `classKind`.
 */
import { recordForm, recordView } from '@/frames/record'
import { classKind } from './kind'

export const create = recordForm(classKind)
export const view = recordView(classKind)
