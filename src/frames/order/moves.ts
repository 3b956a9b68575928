import { P, confirm, isRecord, postRequest, showLoading, showModal, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { PageHandle } from '@/shell'
import { topPage } from '@/shell/stack'
import type { OrderKind, Place, Transition } from './types'

/** The whole path of a step's request. */
export const pathOf = ({ api }: OrderKind, path: string) => (path.includes('/') ? path : `${api}/${path}`)

/** What a move tells of the order, alone or first in a list. Only its status is read, so it need not have a key. */
export function movedOrder(Data: unknown): Rec | undefined {
  const [first] = [Data].flat()
  return isRecord(first) ? first : undefined
}

/** Tells where an order now stands, and offers its list in the place of `page`. */
export async function offerNextList(page: PageHandle, kind: OrderKind, changed?: Rec, done = '操作成功！') {
  if (!changed?.CurStatusName) return showToast(done)
  const text = `${done}${kind.noun}转入"${changed.CurStatusName}"状态！`
  const next = kind.statusMap[changed.CurStatus]
  if (!next || !P(next.p)) return showModal(text)
  if (await confirm(text, undefined, undefined, '查看', '关闭')) page.replace(next.u)
}

/** Moves an order to another status, once the user has agreed. */
export async function transition(order: Rec, { path, ask, busy, body, done }: Transition, at: Place) {
  const page = topPage()!
  if (!(await confirm(ask))) return
  const hide = showLoading(busy)
  const { end, res } = await postRequest(pathOf(at.kind, path), body ?? { ids: [order.Gid] })
  hide()
  if (end !== 'success') return
  const changed = movedOrder(res.Data)
  if (done) return done(order, at)
  if (at.moved) return at.moved(changed)
  at.host.delData(order.Gid!)
  await offerNextList(page, at.kind, changed)
}
