/*
 * Describes the cart that gathers picked goods, where picking the same goods again raises the
 * quantity of the line already held.
 */
import { qtyFmt, same, toNumber } from '@/common/utils'
import { lazyPart } from '@/components/lazyPart'
import { goodsPick, missingQty } from '@/components/line/goods'
import type { Cart } from '@/frames/types'

export const goodsCart: Cart = {
  title: '已选货品',
  none: '没有选择货品，点击加号选择！',
  line: goodsPick,
  join(held, added) {
    if (!same(held.GoodsId, added.GoodsId)) return false
    // The held quantity may be formatted text, so it becomes a number first: '2' and 1 must give
    // 3, not '21'.
    held.Qty = qtyFmt(toNumber(held.Qty) + added.Qty)
    return true
  },
  // a stock check may well have found nothing
  check: (lines, { params }) => params.counts !== 'true' && missingQty(lines),
  card: l => ({ lines: [[{ t: l.Name, bold: true }], [l.Spec, l.UnitName]] }),
  extra: lazyPart(() => import('./PickedQty.vue')),
}
