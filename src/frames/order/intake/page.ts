/*
 * Ties the lazily imported intake view to a kind and its layout's prefetch.
 */
import { prefetchLayout } from '@/common/utils'
import { page } from '@/shell'
import type { OrderKind } from '../types'

export const orderIntake = (kind: OrderKind) =>
  page(
    () => import('./OrderIntake.vue'),
    { kind },
    () => prefetchLayout(kind.intake.layout),
  )
