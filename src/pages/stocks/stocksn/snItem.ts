import { assumed } from '@/common/assumed'
import { substr } from '@/common/globals'
import type { Rec } from '@/common/types'
import { text, type Card, type Line, type Tone } from '@/components/card'

const tones: Record<number, Tone> = { 1: 'green', 2: 'grey', 100: 'grey', 101: 'yellow' }

export const hasGoods = (r: Rec) => Number(r.CurStatus) !== assumed.serialStatus.unknownGoods

const goodsOf = (r: Rec): Line[] => [
  [text`名称：${r.Name}`],
  [text`编号：${r.GoodsNo}`, text`品牌：${r.ProductBrandName}`],
  [text`类别：${r.ProductClassName}`, text`规格：${substr(r.Spec, 16)}`],
  [text`仓库：${r.StockName}`],
]

/** One entry of the library. */
export function snItem(r: Rec): Card {
  const badge = tones[Number(r.CurStatus)]
  return {
    lines: [[{ t: r.Sn, bold: true }, badge && { t: r.CurStatusName, badge }], ...(hasGoods(r) ? goodsOf(r) : [])],
  }
}
