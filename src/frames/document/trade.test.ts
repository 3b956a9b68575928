/*
 * Checks how purchase and sales documents take over lines, return them, filter their lists by
 * counterpart and badge their delivery status. The expected amounts rest on the two decimal places
 * stored before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { store } from '@/platform/store'
import { citedLine, movedBadge, returnedLines, tradeList } from './trade'

beforeEach(() => store.set('userdata', JSON.stringify({ SystemSet: { CustomDecimalPlaces: 2 } })))

// the whole-document discount left an amount that is not exactly quantity times price
const ordered = { Qty: 3, Price: 6.67, Dis: 1, TaxRate: 0.13, Total: 20, TaxAmount: 2.6, GoodsAmount: 22.6 }

// The full quantity keeps the total of 20, though 3 × 6.67 is 20.01. A part is worked out anew: 2
// × 6.67 = 13.34, tax 1.7342 becomes 1.73, together 15.07.
test.each([
  ['all that was ordered, to the cent', 3, { Price: 6.67, Total: 20, GoodsAmount: 22.6 }],
  ['a part at the same price', 2, { Price: 6.67, Total: 13.34, TaxAmount: 1.73, GoodsAmount: 15.07 }],
])('takes over %s', (_, open, expected) => {
  const line = citedLine('采购订货', 'PurchasePlan')(ordered, open, { BillId: 'CD1' })
  expect(line).toMatchObject({ ...expected, Qty: open, TargetBillId: 'CD1', TargetEntityType: 'PurchasePlanDetail' })
})

test.each([
  ['a purchase', { StockInBatchBillId: 'PC7' }],
  ['a sale', { StockInBatchExpiredBillId: 'PC7' }],
])('a return takes serial numbers and batch of %s', (_, batch) => {
  // `CiteQty` equals `Qty`, so nothing is open for citing, yet the line can be returned in full;
  // its batch number fills both batch fields.
  const source = { Details: [{ ...ordered, CiteQty: 3, Sn: 'A,B,C', ...batch }] }
  expect(returnedLines(source, citedLine('单据', 'Sell'))).toMatchObject([
    { Qty: 3, Sn: 'A,B,C', StockInBatchBillId: 'PC7', StockInBatchExpiredBillId: 'PC7' },
  ])
})

// The parameter is in lower case because `pickOpen` sends it that way; without `byCounterpart` it
// is ignored.
test.each([
  [true, { supplierid: '7' }, '7'],
  [true, {}, undefined],
  [undefined, { supplierid: '7' }, undefined],
] as const)('a list by counterpart (%s) opened with %o asks for the supplier %s', (byCounterpart, params, sent) => {
  const { requestParams } = tradeList('purchase', { byCounterpart, card: () => ({ lines: [] }) })
  expect(requestParams!(params, {}).SupplierId).toBe(sent)
})

// The wording matters as well as the code: status 1 is yellow or green depending on the text.
test.each([
  ['未入库', 0, 'red'],
  ['部分入库', 1, 'yellow'],
  ['已入库', 1, 'green'],
  ['已入库', 0, undefined],
])('%s with status %i is %s', (BillCurStatusName, CurStatus, badge) => {
  // No badge may come back as any falsy value, so it is compared as an empty object.
  const piece = movedBadge({ BillCurStatusName, CurStatus }, '未入库', '部分入库')
  expect(piece || {}).toEqual(badge ? { t: BillCurStatusName, badge } : {})
})
