import { same } from '@/common/utils'
import type { Rec } from '@/common/types'

/** What `CurStatus` of an order says. Installation orders know only some of these. */
export const Status = {
  toTest: 0,
  toOffer: 1,
  toDispatch: 2,
  /** dispatched, but its technician has yet to accept it */
  unconfirmed: 31,
  handling: 3,
  toCheck: 5,
  toSettle: 6,
  toPickUp: 7,
  toVisit: 8,
  toAudit: 9,
  ended: 10,
  cancelled: 11,
} as const
export type Status = (typeof Status)[keyof typeof Status]

export const hasStatus = (order: Rec, ...statuses: Status[]) => statuses.some(status => same(order.CurStatus, status))
