/*
 * Defines an order kind's detail page, with its component imported on demand and its layout
 * prefetched.
 */
import { prefetchLayout } from '@/common/utils'
import { page } from '@/shell'
import type { OrderKind } from '../types'

export const orderDetail = (kind: OrderKind) =>
  page(
    () => import('./OrderDetail.vue'),
    { kind },
    () => prefetchLayout(kind.detail.layout),
  )
