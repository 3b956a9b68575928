/*
 * Exercises the goods rules that the document kinds share: when two lines join, what price a
 * picked line starts with, and how the header is summed. Settings go into the store as `userdata`
 * and are read when a line is made or joined, so a test can change them after `goodsLines` has
 * returned.
 */
import { expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { goodsLines, isSameGoods, sumGoods } from './goods'

// Vitest hoists this above the imports, so modules loaded through `./goods` get these stubs in
// place of the real shell.
vi.mock('@/shell', () => ({ openPage: vi.fn(), usePage: vi.fn() }))

const settings = (SystemSet: object) => store.set('userdata', JSON.stringify({ SystemSet }))

const box = { GoodsId: 7, GoodsUnitId: 1, StockInBatchBillId: '', TargetEntityId: '' }
// An absent key and an empty string both count as unset, and 7 equals '7'; a value on one side
// only keeps the lines apart.
test.each([
  ['the same goods', { ...box, GoodsId: '7' }, true],
  ['without a batch at all', { GoodsId: 7, GoodsUnitId: 1 }, true],
  ['pieces beside boxes', { ...box, GoodsUnitId: 2 }, false],
  ['another batch', { ...box, StockInBatchBillId: 'PC1' }, false],
  ['a cited line', { ...box, TargetEntityId: 31 }, false],
])('%s joins: %#', (_what, added, joins) => expect(isSameGoods(box, added)).toBe(joins))

test('picked goods are priced and joined as the company has set it', () => {
  const { toLine, join } = goodsLines('stockin')
  const picked = { GoodsId: 7, GoodsUnitId: 1, Name: '支架', PriceCost: 12.345, PriceDetail: 20, BarCode: '690' }
  settings({ StockInPriceType: 'PriceCost', NoAllowGoodsRepeat: true })
  const line = toLine(picked, {})
  expect(line).toMatchObject({ Qty: 1, Price: 12.345, Total: 12.35, TargetBillId: '', Remark: '' })
  expect(line).not.toHaveProperty('BarCode')

  // `join` changes `line` in place: 1 + 2 = 3 pieces, and 3 × 12.345 = 37.035 is rounded to 37.04.
  expect(join!(line, toLine({ ...picked, Qty: 2 }, {}), {})).toBe(true)
  expect(line).toMatchObject({ Qty: 3, Total: 37.04 })
  settings({ StockInPriceType: 'PriceInner', NoAllowGoodsRepeat: false })
  expect(join!(line, toLine(picked, {}), {})).toBe(false)
  expect(toLine(picked, {})).toMatchObject({ Total: 0 })
})

// Sales kinds follow `SellPriceType`, the purchase contract `PurchasePriceType`; the stock check
// follows neither and starts at `PriceCost`.
test.each([
  ['selloffer', 30],
  ['sellreturn', 30],
  ['purchasecontract', 12],
  ['stockcheck', 10],
])('goods on a new %s start at %i', (kind, Price) => {
  settings({ SellPriceType: 'PriceInner', PurchasePriceType: 'ZInPrice' })
  expect(goodsLines(kind).toLine({ PriceCost: 10, ZInPrice: 12, PriceInner: 30 }, {})).toMatchObject({ Price })
})

test('a missing value counts as nothing in the sums', () => {
  const document = { Details: [{ Qty: 1.5, Total: 10.005 }, { Qty: '2.25', Total: 0.004 }, {}] }
  sumGoods(document)
  expect(document).toMatchObject({ Qty: 3.75, Total: 10.01 })
})
