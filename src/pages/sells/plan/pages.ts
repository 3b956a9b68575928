/*
 * Describes a customer's order for goods and makes its list, form and view pages from it. The same
 * `closable` statuses go to the document and to the cards of its list, so both name a state alike.
 * Whether a row can be closed or restarted is read from its own `CanClose` and `CanStart`, not
 * worked out here from quantities.
 */
import { assumed } from '@/common/assumed'
import { rightCodes } from '@/common/rightCodes'
import { step } from '@/frames/actions'
import { attachments, closable, documentForm, documentListPage, documentView } from '@/frames/document/list'
import { saleLines, saleRow } from '@/frames/document/sale'
import { citeTrade, tradeDocument, tradeList, upper, type CiteSource } from '@/frames/document/trade'

/**
 * The document whose lines an order can cite. Its `text` also becomes the `citeName` of the lines,
 * so both change together.
 */
const offered: CiteSource = { text: '销售报价', code: 'SellOffer', name: '销售报价', list: '/pages/sells/offer/index' }
const about = { code: 'SellPlan', name: '销售订货' }

/** Goods that a customer has ordered; an order can be closed before all of them have gone, and taken up again. */
const sellPlan = tradeDocument({
  ...about,
  statuses: closable,
  barred: 'sellingPrices',
  rights: { ...rightCodes.sellPlan, ...rightCodes.sellFiles },
  upper: upper('CustomerId'),
  lines: [
    saleLines('sellplan', { show: { ShowSn: false }, citeName: offered.text, cites: [citeTrade('sell', offered)] }),
  ],
  list: tradeList('sell', {
    byCounterpart: true,
    moduleName: '销售订货单',
    card: (r, c) => saleRow(r, c, { gone: ['已售量', r.SellQty], statuses: closable }),
    actions: [
      step('关闭', assumed.closeSellPlan, about.name, r => r.CanClose),
      step('重启', assumed.restartSellPlan, about.name, r => r.CanStart),
      attachments(about),
    ],
  }),
})

export const index = documentListPage(sellPlan)
export const create = documentForm(sellPlan)
export const view = documentView(sellPlan)
