import { defineAsyncComponent } from 'vue'
import { qtyFmt, same, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Cart } from '@/frames/types'

/** A catalogue row as documents and orders take it: goods in their base unit. */
export const goodsPick = (r: Rec): Rec => ({
  GoodsId: r.Id,
  GoodsGid: r.Gid,
  ...r,
  Qty: toNumber(r.Qty) || 1,
  Dis: r.Dis ?? 1,
  TaxRate: r.TaxRate ?? 0,
})

export const goodsCart: Cart = {
  title: '已选货品',
  none: '没有选择货品，点击加号选择！',
  line: goodsPick,
  join(held, added) {
    if (!same(held.GoodsId, added.GoodsId)) return false
    held.Qty = qtyFmt(toNumber(held.Qty) + added.Qty)
    return true
  },
  card: l => ({ lines: [[{ t: l.Name, bold: true }], [l.Spec, l.UnitName]] }),
  extra: defineAsyncComponent(() => import('./PickedQty.vue')),
}
