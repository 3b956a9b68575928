import { rightCodes } from '@/common/rightCodes'
import { goodsCard, goodsHead, incomingBatch, quantity, remark, tax } from '@/frames/document/goods'
import { documentForm, documentListPage, documentView } from '@/frames/document/list'
import {
  citeTrade,
  movedBadge,
  purchaseDocument,
  tradeLines,
  tradeList,
  tradeMenu,
  tradeRow,
  upper,
  type CiteSource,
} from '@/frames/document/trade'

const bought: CiteSource = { text: '采购单', code: 'Purchase', name: '采购单', list: '/pages/purchases/purchase/index' }
const about = { code: 'PurchaseReturn', name: '采购退货' }

/** Goods that go back to their supplier. */
const purchaseReturn = purchaseDocument({
  ...about,
  barred: 'buyingPrices',
  rights: { ...rightCodes.purchaseReturn, ...rightCodes.purchaseFiles, ...rightCodes.purchaseExpenses },
  upper: upper('StockId', 'SupplierId'),
  lines: [
    tradeLines('purchasereturn', {
      citeName: bought.text,
      depot: 'Stock',
      card: (l, on, c) =>
        goodsCard(l, [
          ...goodsHead(l, 'always'),
          quantity(l, c),
          tax(l, c),
          on === 'form' ? l.EnableStockInBatchWithExpired && incomingBatch(l) : remark(l, 'always'),
        ]),
      cites: [citeTrade('purchase', { ...bought, returns: true })],
    }),
  ],
  list: tradeList('purchase', {
    states: [
      { text: '未出库完成', value: '12' },
      { text: '有未收款', value: '13' },
    ],
    card: (r, c) =>
      tradeRow(r, c, {
        title: r.SupplierName,
        moved: movedBadge(r, '未出库', '部分出库'),
        place: [r.DepartmentName, r.StockName],
      }),
    actions: [tradeMenu('purchase', about, 5)],
  }),
})

export const index = documentListPage(purchaseReturn)
export const create = documentForm(purchaseReturn)
export const view = documentView(purchaseReturn)
