import type { Answer, Rec } from '@/common/types'
import { openPage, pageIn, target, type PagePath, type PathIn } from '@/shell'
import type { OrderAction, OrderKind, OrderPage, Place } from './types'

const isFull = (path: OrderPage[0]): path is PagePath => path.startsWith('/')

/** Opens a page of the order's own folder, or one by its full path. */
export function openOrderPage({ kind }: Place, [path, query]: OrderPage, answer?: Answer) {
  openPage(target(isFull(path) ? path : pageIn(kind.folder, path), query), answer)
}

/** A page that answers with what became of the order. */
export const openStep =
  (page: OrderPage[0], query: (order: Rec) => OrderPage[1] = order => ({ d: order })) =>
  (order: Rec, at: Place) =>
    openOrderPage(at, [page, { cb: at.kind.cb, ...query(order) }], at.host.modifyCb)

/** A list of the order's lines or records that each kind has in its own folder. */
export const openPartList =
  (page: PathIn<OrderKind['folder']>): OrderAction['run'] =>
  (order, at, f) =>
    openOrderPage(at, [page, { f, d: order }])

/** A list of the order's records that serves both kinds. */
export const openSharedList =
  (page: PagePath): OrderAction['run'] =>
  (order, at, f) =>
    openOrderPage(at, [page, { bt: at.kind.bt, f, d: order }])

/** The stock documents of the order, whose lists take it under the name of its kind. */
export const openStockList =
  (page: PagePath): OrderAction['run'] =>
  (order, at, f) =>
    openOrderPage(at, [page, { bt: at.kind.bt, f, [at.kind.api]: order }])

/** The page that signs in on site, or the list of those who have. */
export const openSignIns =
  (page: 'signin' | 'signinrecord'): OrderAction['run'] =>
  (order, at) =>
    openOrderPage(at, [`/pages/public/signins/${page}`, { ...at.kind.selectors.signIn, d: order }])
