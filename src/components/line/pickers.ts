import type { Rec } from '@/common/types'
import { openPage } from '@/shell'

/** Opens a page for something of a line; `chosen` hears its answer, parsed, and nothing when it was left. */
function ask<T>(page: string, params: Rec, chosen: (answer: T) => void) {
  const query = Object.entries(params).map(([key, value]) => `${key}=${encodeURIComponent(value ?? '')}`)
  void openPage(`${page}?${query.join('&')}`, json => json && chosen(JSON.parse(json)))
}

type Sn = 'Sn' | 'OldSn'
/** Edits the serial numbers that a line keeps, joined by commas, under `key`. `more` narrows what can be chosen. */
export const modifySn = (line: Rec, chosen: (joined: string) => void, key: Sn = 'Sn', more: Rec = {}) =>
  ask<string[]>(
    '/pages/stocks/stocksn/modifysn',
    { Qty: line.Qty, Sn: line[key], ...more, cb: `GoodsDetailEditModify${key}` },
    numbers => chosen(numbers.join(',')),
  )

export const viewSn = ({ Sn }: Rec) => void openPage(`/pages/stocks/stocksn/viewsn?Sn=${encodeURIComponent(Sn)}`)

export const sltPrice = ({ GoodsGid, GoodsUnitId, StockId }: Rec, InOrOut: 1 | 2, chosen: (price: Rec) => void) =>
  ask('/pages/basics/goods/price', { GoodsGid, GoodsUnitId, StockId, InOrOut, cb: 'GoodsDetailEditSltPrice' }, chosen)

export const sltTaxRate = (chosen: (rate: Rec) => void) =>
  ask('/pages/basics/taxratelist/taxratelist', { m: false, cb: 'EditGoodsDetailSltTaxRate', t: '选择税率' }, chosen)

export const sltStockInBatch = ({ GoodsId, StockId }: Rec, chosen: (batch: Rec) => void) =>
  ask(
    '/pages/public/stockinbatch/index',
    { m: false, cb: 'GoodsDetailEditSltBatch', p: JSON.stringify({ GoodsId, StockId }) },
    chosen,
  )
