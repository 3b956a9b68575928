/*
 * Pins down the arithmetic of document lines and of whole documents, first one step at a time,
 * then through sequences of edits. A step takes a line and a set of rules, changes the line in
 * place and returns nothing, or the message of a refusal. `sumDocument` adds such lines up, and
 * the distributing functions spread a typed total back over the same line objects. Rounding
 * depends on the decimal places in the stored `userdata`, so these are set anew before each test.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { store } from '@/platform/store'
import type { FieldName, Rec } from '../types'
import * as steps from './amounts'
import { distributeDisAmount, distributeGoodsAmount, recallDiscount, sumDocument } from './documentAmounts'

const { goodsAmounts: goods, materialAmounts: material, serviceItemAmounts } = steps
const service = serviceItemAmounts()
const places = (n: number) => store.set('userdata', JSON.stringify({ SystemSet: { CustomDecimalPlaces: n } }))
beforeEach(() => places(2))

type Step = (line: Rec, rules: steps.AmountRules) => string | undefined | void
/**
 * Worked through: 2 × 45 is 90 before the discount, × 0.9 is 81, the tax on it is 10.53, and with
 * tax it comes to 91.53. Tests copy this line, as the steps write into what they get.
 */
const line = { Qty: 2, Price: 45, Dis: 0.9, TaxRate: 0.13 }

// Text and number are told apart on purpose: '45.00' is a field rewritten with fixed decimals, 45
// a plain number, and which one comes out depends on the rules and the step. Rounded hours count
// as rounded: 0.125 becomes 0.13, and 0.13 × 560 gives 72.80, not 70. Backwards from the amount
// with tax, 203.4 / 1.13 is 180, and 180 / (2 × 0.9) gives the price 100. Empty or zero divisors
// are set to 1.
test.each<[string, Step, steps.AmountRules, Rec, Rec]>([
  [
    'a stored line without its discount amount',
    steps.completeAmounts,
    goods,
    { ...line, Total: 80.9 },
    { Total: 80.9, Price: 45, DisAmount: 8.99, GoodsAmount: 91.42 },
  ],
  [
    'price of a service item',
    steps.priceCalculation,
    service,
    line,
    { Total: 81, Price: '45.00', TaxAmount: 10.53, GoodsAmount: 91.53 },
  ],
  [
    'price of a material',
    steps.priceCalculation,
    material,
    line,
    { Total: '81.00', Price: '45.00', GoodsAmount: 91.53 },
  ],
  ['price of goods', steps.priceCalculation, goods, line, { Total: 81, Price: 45, DisAmount: 9, GoodsAmount: 91.53 }],
  ['a price of 0', steps.priceCalculation, service, { ...line, Price: '0' }, { Total: 0, GoodsAmount: 0 }],
  [
    'hours that are rounded',
    steps.qtyCalculation,
    service,
    { Qty: '0.125', Price: 560 },
    { Qty: '0.13', Total: '72.80' },
  ],
  ['hours', steps.qtyCalculation, service, { ...line, Qty: '1.5h' }, { Qty: '1.50', Total: '60.75' }],
  [
    'quantity without discount and tax',
    steps.qtyCalculation,
    goods,
    { Qty: 3, Price: 1.1 },
    { Total: 3.3, GoodsAmount: 3.3 },
  ],
  ['discount', steps.disCalculation, material, { ...line, Dis: '0.8' }, { Total: '72.00', TaxAmount: 9.36 }],
  [
    'discount amount',
    steps.disAmountCalculation,
    goods,
    { ...line, DisAmount: '18' },
    { Dis: 0.8, Total: 72, DisAmount: '18' },
  ],
  ['amount', steps.totalCalculation, material, { Qty: 2, Dis: 0.8, Total: '100' }, { Price: '62.50', Total: '100.00' }],
  [
    'amount without divisors',
    steps.totalCalculation,
    goods,
    { Qty: 0, Dis: 0, Total: 9 },
    { Qty: 1, Dis: 1, Price: 9 },
  ],
  [
    'amount with tax',
    steps.goodsAmountCalculation,
    service,
    { Qty: 1, Dis: 1, TaxRate: 0.13, GoodsAmount: '113' },
    { Price: 100, Total: 100, TaxAmount: 13, GoodsAmount: 113 },
  ],
  [
    'amount with tax on a discounted line',
    steps.goodsAmountCalculation,
    goods,
    { ...line, GoodsAmount: '203.4' },
    { Price: 100, Dis: 0.9, DisAmount: 20, Total: 180, TaxAmount: 23.4, GoodsAmount: 203.4 },
  ],
  [
    'amount with tax that rounds',
    steps.goodsAmountCalculation,
    service,
    { Qty: 1, Dis: 1, TaxRate: 0.13, GoodsAmount: 100 },
    { Total: 88.5, TaxAmount: 11.51, GoodsAmount: 100.01 },
  ],
  [
    'amount with tax without divisors',
    steps.goodsAmountCalculation,
    goods,
    { Qty: '', Dis: 0, GoodsAmount: 5 },
    { Qty: 1, Dis: 1, Price: 5, Total: 5 },
  ],
])('%s', (_, step, rules, before, after) => {
  const edited = { ...before }
  expect(step(edited, rules)).toBeUndefined()
  // Compares just the fields that the row names; others may have changed too.
  expect(edited).toMatchObject(after)
})

test('the two forms differ with more than two decimal places', () => {
  places(3)
  const priced = (rules: steps.AmountRules) => {
    const edited: Rec = { Qty: 3, Price: 1.111, Dis: 1 }
    steps.priceCalculation(edited, rules)
    return [edited.Total, edited.Price]
  }
  // The number form follows the setting, 3 × 1.111 = 3.333, while the text form stays at two
  // places whatever the setting. The service item mixes both: its total comes from the full price,
  // though the price is then shown as '1.11'.
  expect(priced(service)).toEqual([3.333, '1.11'])
  expect(priced(material)).toEqual(['3.33', '1.11'])
  expect(priced(goods)).toEqual([3.333, 1.111])
})

describe('a refused step changes nothing', () => {
  // A quantity that is no number is dropped without a message; the other fields name the reason.
  // The discount amount of 90 equals the 2 × 45 before the discount, so the limit itself is
  // already refused.
  test.each<[Step, string, unknown, string | undefined]>([
    [steps.qtyCalculation, 'Qty', '.', undefined],
    [steps.disCalculation, 'Dis', '', '请输入折扣！'],
    [steps.disCalculation, 'Dis', 0, '输入折扣必须大于0！'],
    [steps.priceCalculation, 'Price', 'abc', '请输入单价！'],
    [steps.priceCalculation, 'Price', -1, '输入单价必须大于0！'],
    [steps.totalCalculation, 'Total', '.', '请输入金额！'],
    [steps.goodsAmountCalculation, 'GoodsAmount', -1, '输入含税金额必须大于0！'],
    [steps.disAmountCalculation, 'DisAmount', 90, '折扣额必须小于折前金额！'],
  ])('%o with %s %j', (step, field, typed, message) => {
    const edited = { ...line, [field]: typed }
    expect(step(edited, goods)).toBe(message)
    expect(edited).toEqual({ ...line, [field]: typed })
  })
})

test('no field ever becomes NaN', () => {
  const all: FieldName[] = ['Qty', 'Price', 'Dis', 'DisAmount', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount']
  const run = [
    steps.qtyCalculation,
    steps.disCalculation,
    steps.disAmountCalculation,
    steps.priceCalculation,
    steps.totalCalculation,
    steps.goodsAmountCalculation,
    steps.readAmounts,
  ] as Step[]
  // Runs through 5 kinds of nothing, 3 sets of rules, 7 steps and 9 fillings: all fields empty, or
  // one of the eight set to 3.
  for (const nothing of ['.', '', null, undefined, NaN])
    for (const rules of [goods, material, service])
      for (const step of run)
        for (const filled of [undefined, ...all]) {
          const edited: Rec = Object.fromEntries(all.map(field => [field, field === filled ? 3 : nothing]))
          const before = { ...edited }
          step(edited, rules)
          // Looks at changed fields alone, since an untouched '.' or NaN would fail by itself.
          // `Object.is` takes NaN as equal to NaN, where `!==` would report it as a change.
          for (const field of all)
            if (!Object.is(edited[field], before[field])) expect(Number(edited[field]), `${field}`).not.toBeNaN()
        }
})

describe('commission', () => {
  // The commission starts at 5, so a result of 5 means it was left alone. `item` is the catalogue
  // record: left out, the line's own fields decide; null means that no answer has come yet.
  const priced = (more: Rec, item?: Rec | null) => {
    const edited: Rec = { ...line, TecDeduct: 5, ...more }
    steps.priceCalculation(edited, serviceItemAmounts(item))
    return edited.TecDeduct
  }
  test('is a rate or an amount, from the line or from the catalogue', () => {
    // The line's total is 81: a rate of 0.1 gives 8.1, while an amount of 12 is taken as it is.
    // With a catalogue item its 0.2 counts and the line's 9 does not, hence 16.2.
    expect(priced({ RoyaltyTypeName: '提成比例', DeductPercentage: 0.1 })).toBe(8.1)
    expect(priced({ RoyaltyTypeName: '提成金额', DeductPercentage: 12 })).toBe(12)
    expect(priced({ ItemRoyaltyTypeName: '提成比例', DeductPercentage: 9 }, { TecDeduct: 0.2 })).toBe(16.2)
  })
  test('stays while the catalogue has not answered', () => expect(priced({}, null)).toBe(5))
})

// The stored total of 100 differs from 3 × 33.33 = 99.99 to show which rules reckon it anew. Goods
// and stored materials keep 100 and reach 106; the others go back to the price and reach 105.99. A
// missing price is reported, yet the new rate and the amount with tax are still written.
test.each<[string, steps.AmountRules, Rec, Rec, string?]>([
  ['goods', goods, {}, { Total: 100, GoodsAmount: 106 }],
  ['a stored material', material, {}, { Total: 100, GoodsAmount: 106 }],
  ['a gathered material', steps.gatheredMaterialAmounts, {}, { Total: '99.99', GoodsAmount: 105.99 }],
  ['a gathered item', steps.gatheredItemAmounts, {}, { Total: '99.99', GoodsAmount: 105.99 }],
  ['a stored item', service, {}, { Total: 99.99, GoodsAmount: 105.99 }],
  ['a material without a price', steps.gatheredMaterialAmounts, { Price: '' }, { GoodsAmount: 106 }, '请输入单价！'],
])('another tax rate on %s', (_, rules, more, after, told) => {
  const edited = { Qty: 3, Price: 33.33, Dis: 1, Total: 100, ...more }
  expect(steps.SltTaxRateCb(edited, rules, { Id: 1, TaxRate: 0.06 })).toBe(told)
  expect(edited).toMatchObject({ TaxRate: 0.06, ...after })
})

describe('whole-document amounts', () => {
  // Lets `qtyCalculation` fill in the amounts, so that the lines look as they do after an edit.
  const goodsLine = (Qty: number, Price: number, TaxRate = 0) => {
    const made: Rec = { Qty, Price, Dis: 1, TaxRate }
    steps.qtyCalculation(made, goods)
    return made
  }
  const documentOf = (...lines: Rec[]) => {
    const document: Rec = {}
    sumDocument(document, lines)
    return { document, lines }
  }
  const field = (lines: Rec[], name: FieldName) => lines.map(one => one[name])

  // From 30 to 20 is a factor of 2/3: 10 becomes 6.67 twice, and the third line takes 20 − 13.34 =
  // 6.66, so no cent is lost. The line of 0 stays out of it, although it stands last. An emptied
  // discount counts as 0.
  test('a discount scales the lines, the last one takes the rest, and it can be taken back', () => {
    const { document, lines } = documentOf(goodsLine(1, 10), goodsLine(1, 10), goodsLine(2, 5), goodsLine(1, 0))
    document.DisAmount = '10'
    expect(distributeDisAmount(document, lines)).toBe(true)
    expect(field(lines, 'Total')).toEqual([6.67, 6.67, 6.66, 0])
    expect(field(lines, 'Price')).toEqual([6.67, 6.67, 3.33, 0])
    expect(document).toMatchObject({ PreDisTotal: 30, DisAmount: 10, Total: 20, GoodsAmount: 20 })
    document.DisAmount = ''
    distributeDisAmount(document, lines)
    expect(document).toMatchObject({ PreDisTotal: 30, DisAmount: 0, Total: 30 })
  })

  test('goods that leave take their share of the discount along', () => {
    const { document, lines } = documentOf(goodsLine(1, 60), goodsLine(1, 40))
    document.DisAmount = 10
    distributeDisAmount(document, lines)
    // The 10 lay as 6 on the 60 and 4 on the 40. Without the second line its 4 go too; the new
    // line of 40 added next brings no discount.
    sumDocument(document, lines.slice(0, 1))
    expect(document).toMatchObject({ Total: 54, DisAmount: 6, PreDisTotal: 60 })
    sumDocument(document, [lines[0]!, goodsLine(1, 40)])
    expect(document).toMatchObject({ Total: 94, DisAmount: 6, PreDisTotal: 100 })
    sumDocument(document, [])
    expect(document).toMatchObject({ Total: 0, DisAmount: 0, PreDisTotal: 0 })
  })

  const type = (DisAmount: number, { document, lines }: ReturnType<typeof documentOf>) =>
    distributeDisAmount(Object.assign(document, { DisAmount }), lines)

  type Edit = (lines: Rec[]) => unknown
  // Hands the new quantity over as an argument instead of writing it into the line first.
  const count = (Qty: number) => (lines: Rec[]) => steps.qtyCalculation(lines[0]!, goods, Qty)
  test.each<[string, Edit, Edit]>([
    ['a line comes and goes', lines => lines.push(goodsLine(1, 680)), lines => lines.pop()],
    ['a quantity rises and falls', count(5), count(3)],
    ['a quantity falls and rises', count(1), count(3)],
  ])('when %s the discount is as it was, and taking it back restores the prices', (_, there, back) => {
    const made = documentOf(goodsLine(3, 33.33, 0.13), goodsLine(7, 7.15))
    // Copies, because distributing and summing change the document and its lines in place.
    const undiscounted = structuredClone(made)
    type(31, made)
    const discounted = structuredClone(made)
    for (const edit of [there, back]) {
      edit(made.lines)
      sumDocument(made.document, made.lines)
    }
    // Must match in every field: scaling there and back may not leave a cent of rounding behind.
    expect(made).toEqual(discounted)
    type(0, made)
    expect(made).toEqual(undiscounted)
  })

  // The 30 lie as 20 on the line of 100 and 10 on that of 50. Doubling the first line doubles its
  // share, 40 + 10 = 50. Typing a price of 70 ends that line's share, so 10 are left, and taking
  // the discount back keeps the 70.
  test.each<[string, Edit, number, number[]]>([
    ['more of a line has more of it', count(2), 50, [100, 50]],
    ['a later line has none', lines => lines.push(goodsLine(1, 680)), 30, [100, 50, 680]],
    [
      'a price typed since is the own of its line',
      ([line]) => steps.priceCalculation(Object.assign(line!, { Price: 70 }), goods),
      10,
      [70, 50],
    ],
  ])('shares of the discount: %s', (_, edit, DisAmount, prices) => {
    const made = documentOf(goodsLine(1, 100), goodsLine(1, 50))
    type(30, made)
    edit(made.lines)
    sumDocument(made.document, made.lines)
    expect(made.document.DisAmount).toBe(DisAmount)
    type(0, made)
    expect(field(made.lines, 'Price')).toEqual(prices)
  })

  test('the discount of a stored document lies on the lines that it came with', () => {
    const lines = [goodsLine(2, 40), goodsLine(1, 40)]
    const document = { Total: 120, DisAmount: 30, PreDisTotal: 150 }
    // Has to run before the new line is added, or that line would be counted among the discounted
    // ones. The factor is 150 / 120 = 1.25, which takes the prices of 40 back to 50.
    recallDiscount(document, lines)
    lines.push(goodsLine(1, 680))
    sumDocument(document, lines)
    expect(document).toMatchObject({ Total: 800, DisAmount: 30, PreDisTotal: 830 })
    type(0, { document, lines })
    expect(field(lines, 'Price')).toEqual([50, 50, 680])
  })

  test('the amount with tax is met exactly', () => {
    const { document, lines } = documentOf(goodsLine(3, 33.33, 0.13), goodsLine(1, 7, 0.06), goodsLine(1, 1))
    const full = document.Total
    document.GoodsAmount = '100'
    expect(distributeGoodsAmount(document, lines)).toBe(true)
    expect(document.GoodsAmount).toBe(100)
    // Six digits allow for floating-point noise but not for a cent. A single line may miss its
    // typed amount by one, as 100.01 above; the document may not.
    expect(document.Total + document.TaxAmount).toBeCloseTo(100, 6)
    // What the lines lose before tax must turn up as the discount.
    expect(document.Total + document.DisAmount).toBeCloseTo(full, 6)
  })

  // Each share of 0.5 is about 0.00505 and rounds up to 0.01. Were all 98 lines before the last to
  // take that, the last would be left with 0.50 − 0.98 = −0.48.
  test('many small lines never go below zero', () => {
    const { document, lines } = documentOf(...Array.from({ length: 99 }, () => goodsLine(1, 0.01)))
    document.GoodsAmount = 0.5
    distributeGoodsAmount(document, lines)
    expect(document.GoodsAmount).toBe(0.5)
    expect(Math.min(...field(lines, 'Total'))).toBe(0)
  })

  test.each([
    ['no lines', [], 5],
    ['a total of 0', [goodsLine(1, 0)], 5],
    ['a discount of everything', [goodsLine(1, 9)], 9],
  ])('%s: nothing happens', (_, lines, typed) => {
    const { document } = documentOf(...lines)
    // Taken before the discount is typed, so the comparison also demands that a refused entry is
    // put back to its former value.
    const before = structuredClone({ document, lines })
    document.DisAmount = typed
    expect(distributeDisAmount(document, lines)).toBe(false)
    expect({ document, lines }).toEqual(before)
  })
})
