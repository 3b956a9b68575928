import { rightCodes } from '@/common/rightCodes'
import { batch, goodsCard, goodsHead, quantity, remark, tax } from '@/frames/document/goods'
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

const order: CiteSource = {
  text: '采购订单',
  code: 'PurchasePlan',
  name: '采购订货',
  list: '/pages/purchases/plan/index',
}
const about = { code: 'Purchase', name: '采购单' }

export const purchase = purchaseDocument({
  ...about,
  barred: 'buyingPrices',
  rights: { ...rightCodes.purchase, ...rightCodes.purchaseFiles, ...rightCodes.purchaseExpenses },
  upper: upper('StockId', 'SupplierId'),
  lines: [
    tradeLines('purchase', {
      citeName: '采购订单',
      card: (l, on, c) =>
        goodsCard(l, [...goodsHead(l), quantity(l, c), tax(l, c), ...batch(l, on), on === 'view' && remark(l)]),
      cites: [citeTrade('purchase', order)],
    }),
  ],
  list: {
    ...tradeList('purchase', {
      byCounterpart: true,
      states: [
        { text: '未入库完成', value: '11' },
        { text: '有未付款', value: '13' },
      ],
      card: (r, c) =>
        tradeRow(r, c, {
          title: r.SupplierName,
          moved: movedBadge(r, '未入库', '部分入库'),
          place: [r.DepartmentName, r.StockName],
        }),
    }),
    detail: true,
    actions: [tradeMenu('purchase', about, 3)],
  },
})
