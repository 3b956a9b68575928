import { P, confirm, postRequest, showLoading, showModal, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import { replacePage } from '@/shell'
import type { OrderKind, Place, Transition } from './types'

/** The back end answers a move with the changed order, or with a list of them. */
export const firstOrder = (data: unknown): Rec | undefined => [data].flat()[0] ?? undefined

/** Tells where an order now stands and offers its list; resolves true when the user has gone there. */
export async function offerNextList(kind: OrderKind, changed?: Rec, done = '操作成功！') {
  if (!changed?.CurStatusName) {
    showToast(done)
    return false
  }
  const text = `${done}${kind.noun}转入"${changed.CurStatusName}"状态！`
  const next = kind.statusMap[changed.CurStatus]
  if (!next || !P(next.p)) {
    await showModal(text)
    return false
  }
  return (await confirm(text, undefined, undefined, '查看', '关闭')) && replacePage(next.u)
}

/** Moves an order to another status, once the user has agreed. */
export async function transition(order: Rec, { path, ask, busy, body, done }: Transition, at: Place) {
  if (!(await confirm(ask))) return
  const hide = showLoading(busy)
  const { end, res } = await postRequest(`${at.kind.api}/${path}`, body ?? { ids: [order.Gid] })
  hide()
  if (end !== 'success') return
  const changed = firstOrder(res.Data)
  if (done) return done(order, at)
  if (at.moved) return at.moved(changed)
  at.host.delData(order.Gid!)
  await offerNextList(at.kind, changed)
}
