/*
 * Describes a sale and makes its list, form and view pages from it. Lines can be cited from
 * customers' orders and are tied to the depot field `Stock`. The list spreads the usual trade list
 * first and then adds `detail`, so an entry written after the spread wins over one from
 * `tradeList`.
 */
import { rightCodes } from '@/common/rightCodes'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import { outgoingBatch, remark } from '@/frames/document/goods'
import { saleCard, saleLines, saleRow } from '@/frames/document/sale'
import {
  citeTrade,
  movedBadge,
  tradeDocument,
  tradeList,
  tradeMenu,
  upper,
  type CiteSource,
} from '@/frames/document/trade'

/**
 * The document whose lines a sale can cite; its `text` is also the `citeName` of the lines.
 */
const ordered: CiteSource = { text: '销售订单', code: 'SellPlan', name: '销售订货', list: '/pages/sells/plan/index' }
const about = { code: 'Sell', name: '销售单' }

const sell = tradeDocument({
  ...about,
  barred: 'sellingPrices',
  rights: { ...rightCodes.sell, ...rightCodes.sellFiles, ...rightCodes.sellExpenses },
  upper: upper('CustomerId', 'StockId'),
  lines: [
    saleLines('sell', {
      citeName: ordered.text,
      depot: 'Stock',
      card: (l, _, c) => saleCard(l, c, [remark(l), outgoingBatch(l)]),
      cites: [citeTrade('sell', ordered)],
    }),
  ],
  // A function around the import, so the component is loaded when this is called and not together
  // with the page's own code.
  partAboveFiles: () => import('./CustomerSign.vue'),
  list: {
    ...tradeList('sell', {
      byCounterpart: true,
      states: [
        { text: '未出库完成', value: '11' },
        { text: '有未收款', value: '13' },
      ],
      card: (r, c) => saleRow(r, c, { gone: ['出库量', r.InQty], moved: movedBadge(r, '未出库', '部分出库') }),
      actions: [tradeMenu('sell', about, 2)],
    }),
    detail: true,
  },
})

export const index = documentListPage(sell)
export const create = documentForm(sell)
export const view = documentView(sell)
