import { substr } from '@/common/globals'
import type { Rec } from '@/common/types'
import { text, type Card } from './card'

/** Goods with what all depots hold of them. */
export const stockCard = (r: Rec): Card => ({
  pic: r.DefaultPic ?? '',
  lines: [
    [{ t: text`[${r.GoodsClassName}]${r.Name}`, bold: true }],
    [`编号：${r.GoodsNo ?? ''}`, `规格：${substr(r.Spec, 16)}`],
    [{ t: `总库存：${r.StockQty ?? 0} ${r.UnitName ?? ''}`, color: 'blue' }],
  ],
})
