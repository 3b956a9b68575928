import { shallowReactive } from 'vue'
import { assumed } from '@/common/assumed'
import { isNull, isUnset, peek, qtyFmt, same } from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import type { Line } from '@/components/card'
import type { Params } from '@/frames/types'
import type { PageHandle } from '@/shell'

/** A browser has six connections to a server, and a pick must find one free. */
const atOnce = 3

/**
 * What the depot `StockId` holds of the catalogue's rows, which only know all depots together. A depot may hold
 * thousands of goods, so it is asked about those that are listed, one by one.
 */
export function inDepot({ StockId, StockName }: Params) {
  const figures = shallowReactive(new WeakMap<Rec, string>())
  const seen = new WeakSet<Rec>()
  let waiting: Rec[] = []
  let underWay = 0

  // a back end may ignore either filter
  const isOf = (goods: Rec) => (stock: Rec) =>
    (isUnset(stock.StockId) ? !!StockName && stock.StockName === StockName : same(stock.StockId, StockId)) &&
    (stock.GoodsGid ? stock.GoodsGid === goods.Gid : isUnset(stock.GoodsId) || same(stock.GoodsId, goods.Id))

  async function askOn(page: PageHandle) {
    underWay++
    for (let goods; !page.isClosed && (goods = waiting.shift());) {
      const query = { GoodsGid: goods.Gid, StockId, PageIndex: 1, PageSize: 200 }
      const found = await peek<PagedResult | null>(`${assumed.depotStock}/list`, query)
      if (found === undefined) continue
      const held = found?.Collection?.find(isOf(goods))?.StockQty
      figures.set(goods, isNull(held) ? '—' : `${qtyFmt(held)} ${goods.UnitName ?? ''}`)
    }
    underWay--
  }

  /** The newest rows are those in sight, and go first; those of a former query are forgotten. */
  function ask(rows: Rec[], page: PageHandle) {
    if (!StockId) return
    const fresh = rows.filter(row => row.Gid && !seen.has(row) && seen.add(row))
    const listed = new Set(rows)
    waiting = [...fresh, ...waiting.filter(row => listed.has(row))]
    for (let free = atOnce - underWay; free > 0; free--) askOn(page)
  }

  // beside a long name a long figure would need a second line
  const label = StockName && StockName.length <= 6 ? StockName : '本仓'

  /** A line of its own from the start: the figure comes late, and must not move the rows under the finger. */
  const line = (goods: Rec): Line =>
    !!StockId && [{ t: `${label}：${figures.get(goods) ?? ''}`, color: 'blue', bold: true }]

  return { ask, line }
}
