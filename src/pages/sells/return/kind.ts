/*
 * Describes sales returns, for the pages that import it. Lines are cited from sales, marked with
 * `returns: true`. What a line and the totals show depends on where they appear: the view page
 * gets a shorter card and totals for reading, while the form gets the batches and `tradeTotals`.
 */
import { rightCodes } from '@/common/rightCodes'
import { decimalFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { incomingBatch, outgoingBatch, remark } from '@/frames/document/goods'
import { saleCard, saleLines, saleRow } from '@/frames/document/sale'
import {
  citeTrade,
  money,
  movedBadge,
  tradeDocument,
  tradeList,
  tradeMenu,
  tradeTotals,
  upper,
  type CiteSource,
} from '@/frames/document/trade'
import type { Ctx } from '@/frames/types'

const sold: CiteSource = { text: '销售单', code: 'Sell', name: '销售单', list: '/pages/sells/sell/index' }
const about = { code: 'SellReturn', name: '销售退货' }

/** One batch as a rule; a line that was stored elsewhere may name two. */
const batches = (l: Rec): Line[] => [
  outgoingBatch(l),
  l.EnableStockInBatchWithExpired && l.StockInBatchBillId !== l.StockInBatchExpiredBillId && incomingBatch(l),
]

/**
 * With `noMoney` set just the word 合计 is left: the quantity shares an entry with the total amount,
 * so it goes too, and the tax row is dropped as a whole.
 */
const shownTotals = (d: Rec, { noMoney }: Ctx): Line[] => [
  [{ t: '合计', bold: true }, !noMoney && [`数量：${d.Qty ?? 0}`, `总金额：¥ ${decimalFmt(d.Total)}`]],
  !noMoney && [money('总税额：', d.TaxAmount), money('含税金额：', d.GoodsAmount)],
]

/** Goods that customers bring back; stock-in notes take them over. */
export const sellReturn = tradeDocument({
  ...about,
  barred: 'sellingPrices',
  rights: { ...rightCodes.sellReturn, ...rightCodes.sellFiles, ...rightCodes.sellExpenses },
  upper: upper('CustomerId', 'StockId'),
  lines: [
    saleLines('sellreturn', {
      citeName: sold.text,
      // Batches are left out on the view page. Elsewhere a line with outgoing batch 7 and incoming
      // batch 9 gets an entry for each if `EnableStockInBatchWithExpired` is set; with 7 and 7 the
      // second is dropped.
      card: (l, on, c) =>
        on === 'view' ? saleCard(l, c, [remark(l, 'always')]) : saleCard(l, c, [remark(l), ...batches(l)], '='),
      totals: (d, c, on) => (on === 'form' ? tradeTotals(d, c) : shownTotals(d, c)),
      cites: [citeTrade('sell', { ...sold, returns: true })],
    }),
  ],
  list: tradeList('sell', {
    states: [
      { value: '12', text: '未入库完成' },
      { value: '13', text: '有未付款' },
    ],
    card: (r, c) => saleRow(r, c, { gone: ['入库量', r.InQty], moved: movedBadge(r, '未入库', '部分入库') }),
    actions: [tradeMenu('sell', about, 4)],
  }),
})
