/*
 * Builds the stock list page with the filters it shares with the depot lists; `stockCard` makes
 * the card, and the total value is appended unless `noMoney` is set.
 */
import { stockCard } from '@/components/stockCard'
import { byGoodsClass } from '@/frames/goodsFilters'
import { listPage } from '@/frames/list'
import { barred, hidesZero, withZero } from '../inquiry'

/** Goods with what all depots hold of them together. */
export const currentstock = listPage({
  moduleName: '总库存',
  baseApi: 'stock',
  barred,
  placeholder: '输入货品编号、名称、规格',
  requestParams: hidesZero,
  filters: [byGoodsClass, withZero],
  card(r, { noMoney }) {
    const { pic, lines } = stockCard(r)
    return { pic, lines: noMoney ? lines : [...lines, [`总价值：¥${r.TotalValue ?? 0}`]] }
  },
})
