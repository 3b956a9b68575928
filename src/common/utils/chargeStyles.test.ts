/*
 * Runs one line through the ways in which a payer is set, from picking and batches to the editors,
 * and compares price, total and tax afterwards. Each table row names a rule, a payer, a warranty
 * price and extra settings; the settings are stored first, then the rule gets a fresh copy of the
 * line. The rows pin down where a missing price costs nothing and where the user is asked for one.
 */
import { expect, test } from 'vitest'
import { store } from '@/platform/store'
import type { ChargeStyle } from '../systemSet'
import type { Rec } from '../types'
import { materialAmounts as rules, type Refusal } from './amounts'
import * as pricing from './chargeStyles'

const settings = { ServiceMateralPriceType: 'PriceDetail', ServiceMateralPaonePriceType: 'PriceCost' }
const [three, four] = [{ CustomDecimalPlaces: 3 }, { CustomDecimalPlaces: 4 }]
const noSetting = { ServiceMateralPaonePriceType: '' }

/** A line that the customer pays so far, with the prices of an item and of goods. */
const line = { ItemNo: 'F1', ChargeStyle: '客付', Qty: 3, Price: 80, Dis: 0.5, Total: 120, TaxRate: 0.13 }
/**
 * The same two prices go under the field names that the different rules read; for materials the
 * settings choose between `PriceDetail` and `PriceCost`.
 */
const prices = (warranty: number | null) => ({
  ...{ ItemPrice: 80, OldPrice: 80, PriceDetail: 80 },
  ...{ ItemWarrantyPrice: warranty, WarrantyPrice: warranty, PriceCost: warranty },
})

type Rule = (line: Rec, style: ChargeStyle) => Rec
/**
 * Editors change the line in place and return only a refusal, so the step has to run before the
 * line is copied; `told` keeps its answer.
 */
const editing =
  (step: (line: Rec, style: ChargeStyle) => Refusal): Rule =>
  (line, style) => {
    const told = step(line, style)
    return { ...line, told }
  }

/**
 * The third argument of `chargeServiceItem` tells three cases apart: a record is the catalogue's,
 * undefined means a new line, and null a catalogue that has not arrived. Only null makes a missing
 * price a question.
 */
const rule = {
  'item pick': pricing.pickedItem,
  'item batch': pricing.rechargedItem,
  'item page': editing((l, style) => pricing.chargeServiceItem(l, style, { ...l })),
  'item page, new line': editing((l, style) => pricing.chargeServiceItem(l, style)),
  'item page, catalogue unread': editing((l, style) => pricing.chargeServiceItem(l, style, null)),
  'material pick': pricing.pickedMaterial,
  'material batch': pricing.rechargedMaterial,
  'material editor': editing((l, style) => pricing.chargeMaterial(l, style, { ...l }, { rules })),
  'material pop-up, barred user': editing((l, s) => pricing.chargeMaterial(l, s, { ...l }, { rules, missingPrice: 0 })),
  'material editor, unit unread': editing((l, style) => pricing.chargeMaterial(l, style, undefined, { rules })),
} satisfies Record<string, Rule>

/**
 * Without a known price `takePrice` clears the total and works out the tax, which leaves 0 with
 * tax, before `priceCalculation` refuses the line.
 */
const asks = { Price: '', Total: '', GoodsAmount: 0, told: '请输入单价！' }
const free = { Price: '0.00', GoodsAmount: 0, told: undefined }

// Totals come from the unrounded price: 1.2346 × 3 × 0.5 = 1.8519 gives 1.85. Tax follows the
// rounded total: 0.13 × 1.85 = 0.2405, so 2.09 with tax, or 2.0905 at four places. A picked
// material ignores the discount: 0.0135 × 3 = 0.0405, whose tax of 0.005265 becomes 0.01, 0.005 or
// 0.0053. Strings mark amounts written by the two-place forms, and numbers those that are not.
test.each<[keyof typeof rule, ChargeStyle, warrantyPrice: number | null, settings: object, after: object]>([
  ['item pick', '厂付', 1.2346, {}, { Price: 1.23, Total: 1.85, GoodsAmount: 2.09 }],
  ['item pick', '厂付', 1.2346, three, { Price: 1.235, Total: 1.852, GoodsAmount: 2.093 }],
  ['item pick', '厂付', 1.2346, four, { Price: 1.2346, Total: 1.8519, GoodsAmount: 2.0926 }],
  ['item pick', '厂付', null, {}, { Price: 0, Total: 0 }],
  ['item batch', '厂付', 1.2346, four, { Price: '1.23', Total: '1.85', GoodsAmount: 2.0905 }],
  ['item batch', '厂付', null, {}, { Price: '0.00', Total: '0.00' }],
  ['item batch', '客付', 30, {}, { Price: '80.00', Total: '120.00' }],
  ['item batch', '免费', 30, {}, { Price: '0.00', GoodsAmount: 0 }],
  ['item page', '厂付', 1.2346, three, { Price: '1.23', Total: 1.852 }],
  ['item page', '厂付', null, {}, free],
  ['item page, new line', '客付', 30, {}, { Price: '80.00', Total: 120 }],
  ['item page, catalogue unread', '厂付', 30, {}, { Price: '30.00' }],
  ['item page, catalogue unread', '厂付', null, {}, asks],

  ['material pick', '客付', 30, {}, { Price: 80, Total: 240, Transform: 0, TransformName: '增加' }],
  ['material pick', '厂付', 0.0135, {}, { Price: 0.0135, Total: 0.0405, TaxAmount: 0.01, GoodsAmount: 0.0505 }],
  ['material pick', '厂付', 0.0135, three, { Price: 0.0135, TaxAmount: 0.005, GoodsAmount: 0.0455 }],
  ['material pick', '厂付', 0.0135, four, { Price: 0.0135, TaxAmount: 0.0053, GoodsAmount: 0.0458 }],
  ['material pick', '厂付', 0.1, {}, { Total: 0.3, Transform: 1, TransformName: '更换' }],
  ['material pick', '厂付', null, {}, { Price: 0, Total: 0 }],
  ['material pick', '厂付', 30, noSetting, { Price: 0, Total: 0 }],
  ['material batch', '厂付', 0.0135, four, { Price: 0.0135, Total: 0.02025 }],
  ['material batch', '厂付', null, {}, { Price: 0, GoodsAmount: 0 }],
  ['material batch', '厂付', 30, noSetting, { Price: 0, GoodsAmount: 0 }],
  ['material batch', '免费', 30, {}, { Price: 0, GoodsAmount: 0, Transform: 1 }],
  ['material editor', '厂付', 1.2346, four, { Price: '1.23', Total: '1.85', Transform: 1 }],
  ['material editor', '厂付', null, {}, asks],
  ['material editor', '厂付', 30, noSetting, asks],
  ['material pop-up, barred user', '厂付', null, {}, free],
  ['material editor, unit unread', '厂付', 30, {}, { Price: '80.00', Transform: 1 }],
  ['material editor, unit unread', '免费', 30, {}, free],
])('%s: %s, warranty price %s, settings %j', (name, style, warrantyPrice, more, after) => {
  store.set('userdata', JSON.stringify({ SystemSet: { ...settings, ...more } }))
  expect(rule[name]({ ...line, ...prices(warrantyPrice) }, style)).toMatchObject({ ChargeStyle: style, ...after })
})

// `chargeServiceItem` writes the payer before it looks at `ItemNo`, so the choice is kept although
// no price is set, not even the zero of a free line.
test('a service item that is not chosen yet has no price', () => {
  const edited = { ItemNo: '', Price: '' }
  expect(pricing.chargeServiceItem(edited, '免费')).toBeUndefined()
  expect(edited).toEqual({ ItemNo: '', Price: '', ChargeStyle: '免费' })
})
