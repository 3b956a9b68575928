import { isNull, same } from '@/common/utils'
import type { Rec } from '@/common/types'

/** What `CurStatus` of an order says, in the order of its way. Installation orders know only some of these. */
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

/** What `CurStatusName` says for each. */
export const statusNames: Record<Status, string> = {
  [Status.toTest]: '待检测',
  [Status.toOffer]: '待报价',
  [Status.toDispatch]: '待派工',
  [Status.unconfirmed]: '待确认',
  [Status.handling]: '处理中',
  [Status.toCheck]: '待质检',
  [Status.toSettle]: '待结算',
  [Status.toPickUp]: '待取机',
  [Status.toVisit]: '待回访',
  [Status.toAudit]: '待审核',
  [Status.ended]: '已结束',
  [Status.cancelled]: '已取消',
}

const byNumber = (order: Rec) => (status: Status) => same(order.CurStatus, status)
const byName = (order: Rec) => (status: Status) => order.CurStatusName === statusNames[status]

/** Goes by the number, and by the text where the order comes without one. */
export const hasStatus = (order: Rec, ...statuses: Status[]) =>
  statuses.some(isNull(order.CurStatus) ? byName(order) : byNumber(order))

/** Goes by the text, and by the number where the order comes without one. */
export const showsStatus = (order: Rec, ...statuses: Status[]) =>
  statuses.some(isNull(order.CurStatusName) ? byNumber(order) : byName(order))

/* The same as tests, for declarations. */
export const having = (status: Status) => (order: Rec) => hasStatus(order, status)
export const showing = (status: Status) => (order: Rec) => showsStatus(order, status)
export const without =
  (...statuses: Status[]) =>
  (order: Rec) =>
    !hasStatus(order, ...statuses)
