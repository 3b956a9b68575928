import { allClassName, allStockName, sltStock } from '@/common/globals'
import { loadGoodsClass } from '@/common/utils'
import type { Filter } from './types'

/** Lists of goods, and of what happened to them, are narrowed down by these. */

export const byGoodsClass: Filter = { title: allClassName, key: 'GoodsClassId', tree: loadGoodsClass }
export const bySomeDepot: Filter = {
  title: allStockName,
  key: 'StockId',
  pick: (event, done) => sltStock(event, done),
}
