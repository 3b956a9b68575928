import { qtyFmt, toNumber } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import { isSameGoods, takeFields } from '@/frames/document/goods'

/** What a relation keeps of its goods. */
export const goodsFields: FieldName[] = ['GoodsId', 'GoodsGid', 'GoodsNo', 'Name', 'Spec', 'UnitName']
const partFields: FieldName[] = [...goodsFields, 'GoodsUnitId', 'DefaultPic', 'Qty']

/** Goods that are among the parts already raise that part's quantity; others become a new part. */
export function addParts(parts: Rec[], goods: Rec[]) {
  for (const picked of goods) {
    const held = parts.find(part => isSameGoods(part, picked))
    if (held) held.Qty = qtyFmt(toNumber(held.Qty) + toNumber(picked.Qty))
    else parts.push(takeFields(picked, partFields))
  }
}
