import type { Answer, Rec } from '@/common/types'
import { openPage } from '@/shell'
import type { OrderAction, OrderPage, Place } from './types'

const encode = (value: unknown) => encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : String(value))

/** Opens a page of the order's own folder, or one by its full path. Parameters without a value are left out. */
export function open(at: Place, [path, query]: OrderPage, answer?: Answer) {
  const pairs = Object.entries(query).filter(([, value]) => value !== undefined)
  const text = pairs.map(([key, value]) => `${key}=${encode(value)}`).join('&')
  openPage(`${path.startsWith('/') ? path : at.kind.folder + path}?${text}`, answer)
}

/** A page that answers with what became of the order. */
export const step =
  (page: OrderPage[0], query: (order: Rec) => OrderPage[1] = order => ({ d: order })) =>
  (order: Rec, at: Place) =>
    open(at, [page, { cb: at.kind.cb, ...query(order) }], at.host.modifyCb)

/** A sub-list of the order, which answers nothing. */
export const part =
  (page: string): OrderAction['run'] =>
  (order, at, f) =>
    open(at, [page, { f, d: order }])
export const shared =
  (page: string, name = 'd'): OrderAction['run'] =>
  (order, at, f) =>
    open(at, [page, { bt: at.kind.bt, f, [name]: order }])
export const stock =
  (page: string): OrderAction['run'] =>
  (order, at, f) =>
    shared(page, at.kind.api)(order, at, f)
