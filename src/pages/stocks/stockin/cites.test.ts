/*
 * Checks what a stock document takes over when it cites a purchase, a sale or a return. Requests
 * are mocked: `source` sets the cited document that `demand` answers with, and `postRequest`
 * answers the question for the reason. `beforeEach` restores the settings and a successful reason,
 * so a test sets up its source and whatever else differs before it calls `read`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { demand, postRequest } from '@/common/utils/request'
import type { Rec } from '@/common/types'
import { store } from '@/platform/store'
import { purchaseReturn, sell } from '../stockout/cites'
import { purchase, sellReturn } from './cites'

vi.mock('@/shell', () => ({ openPage: vi.fn(), usePage: vi.fn() }))
vi.mock('@/common/utils/request', () => ({ demand: vi.fn(), postRequest: vi.fn() }))

/**
 * Without data the answer counts as failed, which is how `answer()` plays a request that went
 * wrong.
 */
const answer = (Data?: Rec) => ({ end: Data ? 'success' : 'error', res: { Data } }) as never
const source = (Details: Rec[], more: Rec = {}) => vi.mocked(demand).mockResolvedValue(answer({ Details, ...more }))
const settings = (SystemSet: object) => store.set('userdata', JSON.stringify({ SystemSet }))

beforeEach(() => {
  settings({})
  vi.mocked(postRequest).mockResolvedValue(answer({ Id: 3, Name: '采购入库' }))
})

const ten = {
  Id: 1,
  Sn: 'S1,S2',
  Qty: 10,
  CiteQty: 4,
  GoodsAmount: 1000,
  Total: 885,
  BillGid: 'p',
  PurchaseBillId: 'CG1',
}
// Three for 1000 give a price of 333.33, and 3 * 333.33 is 999.99; a line of which nothing is
// cited must still total 1000. In the last case plain subtraction of 0.1 from 0.3 falls just short
// of 0.2.
test.each([
  ['what is open', ten, {}, { Qty: 6, Price: 100, Total: 600, TargetBillId: 'CG1', TargetEntityGid: 'p', Sn: 'S1,S2' }],
  ['the whole amount', { ...ten, CiteQty: 0, Qty: 3 }, {}, { Qty: 3, Price: 333.33, Total: 1000 }],
  ['the amount without tax', ten, { CostPriceNoTax: true }, { Price: 88.5, Total: 531 }],
  ['a fraction', { ...ten, Qty: 0.3, CiteQty: 0.1, GoodsAmount: 3 }, {}, { Qty: 0.2, Price: 10, Total: 2 }],
])('a purchase brings %s', async (_what, line, set, expected) => {
  settings(set)
  // The second line is cited in full and must not show up in the result.
  source([line, { Id: 2, Qty: 5, CiteQty: 5, GoodsAmount: 5 }])
  const taken = await purchase.read({ Gid: 'p' }, {})
  expect(taken!.lines).toEqual([expect.objectContaining({ ...expected, TargetEntityId: 1 })])
})

test.each([
  ['the chosen supplier keeps its key', { SupplierId: 8 }, 'chosen'],
  ['another supplier does not get it', { SupplierId: 9 }, ''],
  ['one that names its key brings it', { SupplierId: 9, CustomerGid: 'cited' }, 'cited'],
])('a purchase of %s', async (_what, head, CustomerGid) => {
  source([ten], head)
  // The id is a string here and a number in the source, and 8 must still be the same supplier.
  const document = { SupplierId: '8', CustomerGid: 'chosen' }
  const taken = await purchase.read({ Gid: 'p' }, document)
  // The head is laid over the document: a key it leaves out keeps the chosen value, a key it
  // carries replaces it.
  expect({ ...document, ...taken!.head }).toMatchObject({ CustomerGid })
})

// customers and suppliers are numbered apart
test.each([
  ['a sale to the same customer', sell, { CustomerId: 8, CustomerName: '明德' }, 'first'],
  ['a purchase return', purchaseReturn, { SupplierId: 8, SupplierName: '华越' }, ''],
  ['a sales return', sellReturn, { CustomerId: 8, CustomerName: '华越' }, ''],
  ['a sales return of the same customer', sellReturn, { CustomerId: 8, CustomerName: '明德' }, 'first'],
])('after another party of the same number, %s leaves the key "%s"', async (_what, { read }, head, CustomerGid) => {
  source([ten], head)
  // Customer and supplier share the number 8, so the number alone proves nothing. The key stays
  // when the cited party is a customer of the same name, and is emptied otherwise.
  const party = { CustomerId: '8', CustomerName: '明德', SupplierId: '8', SupplierName: '明德' }
  const taken = await read({ Gid: 's' }, { ...party, CustomerGid: 'first' })
  expect({ CustomerGid: 'first', ...taken!.head }).toMatchObject({ CustomerGid })
})

// With no line left open the head stays empty too, although the source has a supplier and a
// remark.
test('a purchase that has come in whole changes nothing', async () => {
  source([{ ...ten, CiteQty: 10 }], { SupplierId: 8, Remark: '加急' })
  expect(await purchase.read({ Gid: 'p' }, {})).toEqual({ head: {}, lines: [] })
})

test('a purchase leaves the chosen reason and what it has no value for', async () => {
  source([ten], { SupplierId: 8, SupplierName: '华越', Remark: '', StockId: null, Tel: null })
  const { head } = (await purchase.read({ Gid: 'p' }, { InStockReasonId: 1, Remark: '急用' }))!
  // An empty `Tel` is taken over as an empty text, so the number of a former supplier cannot
  // linger, while the missing depot is left out.
  expect(head).toMatchObject({ SupplierId: 8, CusType: 1, Tel: '' })
  for (const kept of ['InStockReasonId', 'Remark', 'StockId']) expect(head).not.toHaveProperty(kept)
  // Without a chosen reason, the one from the mocked answer is filled in.
  expect((await purchase.read({ Gid: 'p' }, {}))!.head).toMatchObject({ InStockReasonName: '采购入库' })

  // When the question for the reason fails, the whole read yields undefined and no lines are
  // brought.
  vi.mocked(postRequest).mockResolvedValue(answer())
  expect(await purchase.read({ Gid: 'p' }, {})).toBeUndefined()
})

test('a sales return comes in at its price with tax after discount, without waiting for its reason', async () => {
  let tell = (_reason: never) => {}
  // The promise stays open until `tell` is called, so `read` would hang here if it waited for the
  // reason.
  vi.mocked(postRequest).mockReturnValue(new Promise(resolve => (tell = resolve)))
  // 100 * 1.13 * 0.9 is 101.7 for one, and three of them make 305.1.
  source([{ Id: 4, Qty: 3, Price: 100, TaxRate: 0.13, Dis: 0.9, GoodsAmount: 305.1 }], { CustomerId: 5 })
  const taken = await sellReturn.read({ Gid: 's' }, {})
  expect(taken!.lines).toMatchObject([{ Qty: 3, Price: 101.7, Total: 305.1, TaxRate: 0.13, GoodsAmount: 305.1 }])
  expect(taken!.head).toMatchObject({ SupplierId: 5, PreMoney: 0 })
  // Only now is the reason answered; it arrives through `lateHead`, after lines and head were
  // already there.
  tell(answer({ Id: 2, Name: '销售退货' }))
  expect(await taken!.lateHead).toEqual({ InStockReasonId: 2, InStockReasonName: '销售退货' })
})
