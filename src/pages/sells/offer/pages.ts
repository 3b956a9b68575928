/*
 * Describes a sales offer once and makes its list, form and view pages from that one object. A
 * change to its rights, upper fields or lines therefore reaches whichever of the three pages reads
 * them.
 */
import { rightCodes } from '@/common/rightCodes'
import { attachments, byDates, dated, documentForm, documentListPage, documentView } from '@/frames/document/list'
import { saleLines, saleRow } from '@/frames/document/sale'
import { tradeDocument, tradeList, upper } from '@/frames/document/trade'
import type { Filter } from '@/frames/types'

const about = { code: 'SellOffer', name: '销售报价单', moduleName: '销售报价' }

/**
 * The shared date filter plus two bounds for the expiry day. Not every filter has a `panel`, so
 * the `in` test is needed before its rows can be spread; without a panel just the two expiry rows
 * would remain.
 */
const dates: Filter = {
  title: '筛选',
  panel: [
    ...('panel' in byDates ? byDates.panel : []),
    { is: 'date', key: 'ExpirationDateStart', label: '到期日期开始' },
    { is: 'date', key: 'ExpirationDateEnd', label: '到期日期结束' },
  ],
}

/** What goods would cost a customer until a certain day. */
const sellOffer = tradeDocument({
  ...about,
  barred: 'sellingPrices',
  rights: { ...rightCodes.sellOffer, ...rightCodes.sellFiles },
  upper: upper('CustomerId'),
  lines: [saleLines('selloffer', { show: { ShowSn: false } })],
  list: tradeList('sell', {
    byCounterpart: true,
    dates,
    card: (r, c) =>
      saleRow(r, c, {
        gone: ['已出库', r.SellQty],
        dates: [[dated('报价日期：', r.BillDate), dated('到期日期：', r.ExpirationDate)]],
      }),
    actions: [attachments(about)],
  }),
})

export const index = documentListPage(sellOffer)
export const create = documentForm(sellOffer)
export const view = documentView(sellOffer)
