import type { Rec } from '@/common/types'
import { isOffered, menuOf } from '../catalogue'
import type { Names, OrderKind } from '../types'

const listed = (names: Names, order: Rec) => (typeof names === 'function' ? names(order) : names)

/** What an order's status and the user's rights allow: the buttons, and the operations behind 更多. */
export function offersOf(order: Rec, kind: OrderKind) {
  const { buttons = [], more } = kind.detail.offers[order.CurStatus] ?? {}
  return {
    buttons: listed(buttons, order).filter(name => isOffered(name, order, kind)),
    more: more ? menuOf([...listed(more, order), '分享'], order, kind) : [],
  }
}
