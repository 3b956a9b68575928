/*
 * Opens the shared settlement component, loaded on demand, for installation orders.
 */
import { install as kind } from '@/frames/order/kinds'
import { page } from '@/shell'

export const settlement = page(() => import('@/frames/order/Settlement.vue'), { kind })
