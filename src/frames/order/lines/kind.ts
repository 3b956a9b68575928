/*
 * Derives the request path and the access rules that the pages of an order's lines share from both
 * kinds.
 */
import { partRights } from '@/common/rightCodes'
import type { Guarded } from '../../types'
import type { OrderKind } from '../types'
import type { LineKind } from './types'

export const apiOf = (kind: OrderKind, of: LineKind) => kind.api + of.path

export const guarded = (kind: OrderKind, of: LineKind) =>
  ({ rights: partRights(kind.right, of.right), barred: of.barred }) satisfies Guarded
