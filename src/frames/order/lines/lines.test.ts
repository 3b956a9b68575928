/*
 * Checks how found items and goods become order lines, how amounts are completed, and which
 * message a faulty line gets. The expected figures depend on the system settings that are put into
 * the store before each test. Most cases use toMatchObject, so fields that a case does not name
 * are not checked.
 */
import { beforeEach, expect, test } from 'vitest'
import { gatheredItemAmounts, gatheredMaterialAmounts } from '@/common/utils'
import type { Rec } from '@/common/types'
import { GetItemModel, itemPick } from '@/components/line/itemLines'
import { confirmed, mendGoodsAmount } from '@/components/line/orderLine'
import { store } from '@/platform/store'
import { install, service } from '../kinds'
import { serviceItems } from './items'
import { materials } from './materials'

/**
 * The tax rate gives the first case its figures: 450 × 0.13 = 58.5, and 450 + 58.5 = 508.5.
 */
const SystemSet = { ServiceMateralPriceType: 'PriceDetail', TaxRate: 0.13, CustomDecimalPlaces: 4 }
beforeEach(() => store.set('userdata', JSON.stringify({ SystemSet })))

/**
 * TecDeduct is a share here: 0.25 of 450 makes the 112.5 that the lines expect. The catalogue's
 * remark must not reach a line from the cart.
 */
const compressor = {
  Id: 7,
  ItemNo: 'FW010',
  Name: '更换压缩机',
  Price: 450,
  WarrantyPrice: 320,
  RoyaltyTypeName: '提成比例',
  TecDeduct: 0.25,
  Remark: '目录备注',
}
/**
 * Already a line: 2 × 50 × 0.9 = 90, of which 0.1 is the commission of 9. A tax rate of 0.13 adds
 * 11.7 and makes 101.7.
 */
const hit = { Id: 77, ItemId: 5, Qty: 2, Price: 50, Dis: 0.9, Total: 90, TecDeduct: 9, ItemTecDeduct: 0.1 }

// Each record is built by a function, because the table is evaluated before beforeEach has stored
// the settings that itemPick needs. In the last case a quantity of 0 becomes 1, yet the total of
// 40 is kept and not worked out again as 50.
test.each<[string, () => Rec, object]>([
  [
    'a line of the cart',
    () => itemPick(compressor),
    { ItemId: 7, Total: 450, TaxAmount: 58.5, GoodsAmount: 508.5, TecDeduct: 112.5, Remark: '' },
  ],
  ['one under warranty', () => itemPick(compressor, '厂付'), { ChargeStyle: '厂付', Price: 320 }],
  ['a hit from the catalogue', () => compressor, { ItemId: 7, TaxAmount: 0, GoodsAmount: 450, TecDeduct: 112.5 }],
  ['one with four places', () => ({ ...compressor, Price: 1.2345 }), { Price: 1.2345, Total: 1.2345 }],
  [
    'a hit that is a line',
    () => ({ ...hit, TaxRate: 0.13, ChargeStyle: '厂付' }),
    { ...hit, Id: null, GoodsAmount: 101.7, ChargeStyle: '厂付' },
  ],
  [
    'one that lacks most',
    () => ({ ItemId: 5, Qty: 0, Dis: '', Price: 50, Total: 40 }),
    { Qty: 1, Dis: 1, Total: 40, GoodsAmount: 40, TecDeduct: 0, ChargeStyle: '客付', IsComplete: false },
  ],
])('%s becomes a new service item', (_, found, line) => {
  expect(GetItemModel(found())).toMatchObject({ Id: null, ...line })
})

test('a new item follows the batch on service orders only, and not against the choice of the user', () => {
  const batch = { BillGid: 'o', ChargeStyle: '厂付' } as const
  const picked = GetItemModel(compressor)
  // The warranty price replaces 450, and the commission follows it: 0.25 × 320 = 80.
  expect(serviceItems.toLine(picked, batch, service)).toMatchObject({ ChargeStyle: '厂付', Price: 320, TecDeduct: 80 })
  expect(serviceItems.toLine(picked, batch, install)).toMatchObject({ ChargeStyle: '客付', Price: 450 })
  const chosen = GetItemModel({ ...itemPick(compressor), isStyleChosen: true })
  expect(serviceItems.toLine(chosen, batch, service)).toMatchObject({ ChargeStyle: '客付', Price: 450 })
})

test('goods become new lines of the order, from the depot of the batch', () => {
  // The total comes from 2 × 130 = 260. The goods' own Id and Gid must not survive, while GoodsId
  // still points to them.
  const goods = { Id: 3, Gid: 'g', GoodsId: 3, GoodsGid: 'g', Qty: 2, Dis: 1, PriceDetail: 130 }
  const batch = { BillGid: 'o', ChargeStyle: '客付', StockId: 1, StockName: '中心仓库' } as const
  expect(materials.toLine(goods, batch, install)).toMatchObject({ Id: 0, Gid: '', GoodsId: 3, StockId: 1, Total: 260 })
})

test('a pop-up hands on the amount of the quantity as it shows, and a commission that was typed', () => {
  // The total is out of date: 0.13 × 560 is 72.80, not 70.00. A commission of 7 is just 0.1 of the
  // old total, so it moves to 7.28; 20 does not match that share and is kept as typed.
  const line = { Qty: '0.13', Price: 560, Dis: 1, Total: '70.00', ItemRoyaltyType: '2', ItemTecDeduct: 0.1 }
  expect(confirmed(line, gatheredMaterialAmounts)).toMatchObject({ Total: '72.80', GoodsAmount: 72.8 })
  expect(confirmed({ ...line, TecDeduct: 7 }, gatheredItemAmounts).TecDeduct).toBe(7.28)
  expect(confirmed({ ...line, TecDeduct: 20 }, gatheredItemAmounts).TecDeduct).toBe(20)
})

// Both values give way to the total plus tax, 100 + 13 = 113, written into the same line.
test.each(['', -1])('an amount with tax of "%s" is not stored', GoodsAmount => {
  const line = { Total: '100.00', TaxAmount: 13, GoodsAmount }
  mendGoodsAmount(line)
  expect(line.GoodsAmount).toBe(113)
})

/**
 * Passes every check as it stands, so each row below breaks it only by the fields it names.
 */
const material = { StockId: 1, ChargeStyle: '客付', Qty: '2.00', Price: 5, Dis: 1, Total: 10, GoodsAmount: 10 }

// The row with two faults fixes the order: quantity is reported before price. A price of 0 passes
// but a discount of 0 does not, and an outsourced line needs no depot.
test.each([
  [{ StockId: '' }, '请选择仓库！'],
  [{ StockId: '', IsOutSourcing: true }, undefined],
  [{ ChargeStyle: ' ' }, '请选择结算方式！'],
  [{ Qty: '' }, '请输入数量！'],
  [{ Qty: 0, Price: -1 }, '输入数量必须大于0！'],
  [{ Price: '' }, '请输入单价！'],
  [{ Price: -1 }, '输入单价必须大于0！'],
  [{ Price: 0, Total: 0 }, undefined],
  [{ GoodsAmount: '' }, undefined],
  [{ Dis: 0 }, '输入折扣必须大于0！'],
  [{ Total: '.' }, '请输入金额！'],
])('a material with %o is told %s', (wrong, told) => {
  expect(materials.problem({ ...material, ...wrong })).toBe(told)
})

test('a stored line without a payer can be changed', () => {
  for (const of of [materials, serviceItems]) expect(of.editProblem({ ...material, ChargeStyle: '' })).toBeUndefined()
})
