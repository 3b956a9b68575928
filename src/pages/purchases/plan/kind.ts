import { rightCodes } from '@/common/rightCodes'
import { firstPriceType, goodsAmounts, isNull, qtyCalculation } from '@/common/utils'
import type { Rec } from '@/common/types'
import { unitPrices } from '@/components/line/goods'
import { step } from '@/frames/actions'
import { goodsCard, goodsHead, quantity, remark, tax } from '@/frames/document/goods'
import { attachments, closable } from '@/frames/document/list'
import {
  citeTrade,
  purchaseDocument,
  tradeLines,
  tradeList,
  tradeRow,
  upper,
  type CiteSource,
} from '@/frames/document/trade'
import type { DocumentKind } from '@/frames/document/types'

const name = '采购订货'
const applied: CiteSource = {
  text: '采购申请',
  code: 'PurchaseApply',
  name: '采购申请',
  list: '/pages/purchases/apply/index',
}
const applications = citeTrade('purchase', applied)

/** Applications tell no prices. False when they could not be read. */
async function price(lines: Rec[]) {
  const unpriced = lines.filter(line => isNull(line.Price))
  const prices = await unitPrices(unpriced, firstPriceType('purchaseplan')!)
  if (!prices) return false
  for (const [at, line] of unpriced.entries()) {
    Object.assign(line, { Price: prices[at], Dis: 1, TaxRate: 0 })
    qtyCalculation(line, goodsAmounts)
  }
  return true
}

/** Goods ordered from a supplier; an order can be closed before all of them have come, and taken up again. */
export const purchasePlan: DocumentKind = purchaseDocument({
  code: 'PurchasePlan',
  statuses: closable,
  name,
  barred: 'buyingPrices',
  rights: { ...rightCodes.purchasePlan, ...rightCodes.purchaseFiles },
  upper: upper('SupplierId'),
  lines: [
    tradeLines('purchaseplan', {
      show: { ShowSn: false },
      citeName: applied.text,
      cites: [
        {
          ...applications,
          async read(...asked) {
            const taken = await applications.read(...asked)
            return taken && (await price(taken.lines)) ? taken : undefined
          },
        },
      ],
      card: (l, on, c) =>
        goodsCard(l, [...goodsHead(l, 'always'), quantity(l, c), tax(l, c), on === 'view' && remark(l, 'always')]),
    }),
  ],
  list: tradeList('purchase', {
    byCounterpart: true,
    card: (r, c) => tradeRow(r, c, { title: r.SupplierName, statuses: closable, place: r.DepartmentName }),
    actions: [
      step('关闭', 'purchaseplan/close', name, r => r.CanClose),
      step('重启', 'purchaseplan/start', name, r => r.CanStart),
      attachments({ code: 'PurchasePlan' }),
    ],
  }),
})
