/*
 * Tells where an order stands by its status: two maps, one for service orders and one for
 * installations, lead from a status to a page and the right needed there. Both are filled through
 * `place`, with codes taken from `rightCodes`. The option lists below them offer the choices for
 * filtering documents.
 */
import type { PagePath } from '@/shell/pageMap'
import { rightCodes, type RightCode } from '../rightCodes'
import type { Option } from '../types'

/** The work list that an order of some status stands in, and the right to browse it. */
export interface StatusPlace {
  p: RightCode
  u: PagePath
}

const place = (p: RightCode, u: PagePath): StatusPlace => ({ p, u })

/**
 * Shared by statuses 3 and 31, which therefore hold the same object; altering one entry in place
 * would alter both.
 */
const serviceHandle = place(rightCodes.serviceLists.handle, '/pages/services/handle')
const serviceQuery = place(rightCodes.serviceLists.query, '/pages/services/query')

/**
 * Number keys are stored as text, so a lookup works with 3 as well as '3'. Status 4 has no entry
 * and gives undefined, which callers have to handle.
 */
export const servicePUMap: Record<string, StatusPlace | undefined> = {
  0: place(rightCodes.serviceLists.test, '/pages/services/test'),
  1: place(rightCodes.serviceLists.offer, '/pages/services/offer'),
  2: place(rightCodes.serviceLists.dispatch, '/pages/services/dispatch'),
  3: serviceHandle,
  31: serviceHandle,
  5: place(rightCodes.serviceLists.quality, '/pages/services/quality'),
  6: place(rightCodes.serviceLists.settlement, '/pages/services/settlement'),
  7: place(rightCodes.serviceLists.pickup, '/pages/services/pickup'),
  8: place(rightCodes.serviceLists.visit, '/pages/services/visit'),
  9: place(rightCodes.serviceLists.shut, '/pages/services/shut'),
  10: serviceQuery,
  11: serviceQuery,
}

const installHandle = place(rightCodes.installLists.handle, '/pages/installs/handle')
const installQuery = place(rightCodes.installLists.query, '/pages/installs/query')

/**
 * Has fewer statuses than the service map: 0, 1, 2, 5 and 7 lead nowhere here.
 */
export const installPUMap: Record<string, StatusPlace | undefined> = {
  3: installHandle,
  31: installHandle,
  6: place(rightCodes.installLists.settlement, '/pages/installs/settlement'),
  8: place(rightCodes.installLists.visit, '/pages/installs/visit'),
  9: place(rightCodes.installLists.shut, '/pages/installs/shut'),
  10: installQuery,
  11: installQuery,
}

export const billStatus: Option[] = [
  { text: '全部', value: '' },
  { text: '待审核', value: '0' },
  { text: '已审核', value: '1' },
]

/** Whether the system itself made a stock document. */
export const inOutStockBillType: Option[] = [
  { text: '全部', value: '' },
  { text: '系统制单', value: 'true' },
  { text: '非系统制单', value: 'false' },
]
