import type { Rec } from '@/common/types'
import { onPicked } from '@/common/utils'
import { openPage, target, type PagePath } from '@/shell'
import type { ServiceParams } from './itemLines'

/** Opens a page for something of a line; `chosen` hears its answer, parsed, and nothing when it was left. */
function ask<T>(page: PagePath, query: Record<string, unknown>, chosen: (answer: T) => void) {
  openPage(target(page, query), onPicked(chosen))
}

/**
 * Edits the serial numbers that a line keeps, joined by commas, under `key`. Those of goods that leave can be chosen
 * among the numbers in stock.
 */
export const modifySn = (
  line: Rec,
  InOutType: 'in' | 'out',
  chosen: (joined: string) => void,
  key: 'Sn' | 'OldSn' = 'Sn',
) => {
  const { Qty, GoodsId, StockId } = line
  ask<string[]>(
    '/pages/stocks/stocksn/modifysn',
    { Qty, Sn: line[key], InOutType, GoodsId, StockId, cb: `GoodsDetailEditModify${key}` },
    numbers => chosen(numbers.join(',')),
  )
}

export const viewSn = ({ Sn }: Rec) => openPage(target('/pages/stocks/stocksn/viewsn', { Sn }))

export const sltPrice = ({ GoodsGid, GoodsUnitId, StockId }: Rec, InOrOut: number, chosen: (price: Rec) => void) =>
  ask('/pages/basics/goods/price', { GoodsGid, GoodsUnitId, StockId, InOrOut, cb: 'GoodsDetailEditSltPrice' }, chosen)

export const sltTaxRate = (chosen: (rate: Rec) => void) =>
  ask('/pages/basics/taxratelist/taxratelist', { m: false, cb: 'EditGoodsDetailSltTaxRate', t: '选择税率' }, chosen)

export const sltStockInBatch = ({ GoodsId, StockId }: Rec, chosen: (batch: Rec) => void) =>
  ask('/pages/public/stockinbatch/index', { m: false, cb: 'GoodsDetailEditSltBatch', p: { GoodsId, StockId } }, chosen)

/** Chooses among what a counterpart owes or is owed; `Type` names the side. */
export const sltOpenItems = (
  of: { CustomerId: unknown; CusType: unknown; Type: string; AccountType?: string },
  chosen: (items: Rec[]) => void,
) => ask('/pages/financial/arrearagedetail/arrearagedetail', { ...of, m: true, cb: 'ArrearageSelectedBoxSlt' }, chosen)

/** The depots that hold the line's goods. */
export const sltGoodsCount = ({ GoodsGid }: Rec, chosen: (depot: Rec) => void) =>
  ask('/pages/basics/stockdept/stock', { GoodsGid, cb: 'sltGoodsCountCb' }, chosen)

interface ItemChoice {
  ServiceId?: string
  ShowPrice: boolean
  ShowTec?: boolean
  ServiceParams?: ServiceParams
}
const serviceItems = '/pages/basics/serviceitem/index'
const itemParams = ({ ServiceId, ShowPrice, ShowTec, ServiceParams = {} }: ItemChoice) => ({
  m: true,
  serviceid: ServiceId,
  showprice: ShowPrice,
  showtec: ShowTec,
  sp: ServiceParams,
  cb: 'SltItemCb',
  t: '选择服务项目',
})
/** Gathers service items for an order; each comes as a line. */
export const sltServiceItems = (of: ItemChoice, chosen: (lines: Rec[]) => void) =>
  ask(serviceItems, itemParams(of), chosen)
/** Chooses one; it comes as the catalogue has it. */
export const sltServiceItem = (of: ItemChoice, chosen: (item: Rec) => void) =>
  ask(serviceItems, { ...itemParams(of), single: true }, chosen)
