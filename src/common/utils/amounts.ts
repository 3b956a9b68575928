import type { FieldName, Rec } from '../types'
import { decimalFmt, qtyFmt, readNumber, round, toNumber } from './numbers'
import { isNull, same } from './text'

/** How an editor writes a value that was worked out. */
type Form = (value: number) => number | string

const twoPlaces: Form = value => round(value, 2).toFixed(2)
const money: Form = value => decimalFmt(value)

/** What differs between the line editors; everything else about a line's amounts is the same. */
export interface AmountRules {
  qty: Form
  price: Form
  total: Form
  /** the amount that follows from a changed unit price */
  totalOfPrice: Form
  /** the line carries the amount of its discount */
  disAmount?: true
  /** another tax rate works the amount out anew from the unit price; absent: the amount stays */
  repricesOnTax?: true
  /** what else depends on the amounts */
  follow?(line: Rec): void
}

export const goodsAmounts: AmountRules = {
  qty: value => qtyFmt(value),
  price: money,
  total: money,
  totalOfPrice: money,
  disAmount: true,
}

export const materialAmounts: AmountRules = {
  qty: twoPlaces,
  price: twoPlaces,
  total: twoPlaces,
  totalOfPrice: twoPlaces,
}

/** Materials in their pop-up. */
export const gatheredMaterialAmounts: AmountRules = { ...materialAmounts, repricesOnTax: true }

function commission(line: Rec, isRatio: boolean, value: unknown) {
  line.TecDeduct = decimalFmt((isRatio ? toNumber(line.Total) : 1) * toNumber(value))
}

/**
 * Service items also carry the technician's commission. `item` is the catalogue record of a stored line: null while it
 * has not arrived, which leaves the commission alone; a new line brings the catalogue's values along and needs none.
 */
export const serviceItemAmounts = (item?: Rec | null): AmountRules => ({
  ...materialAmounts,
  totalOfPrice: money,
  repricesOnTax: true,
  follow(line) {
    if (item === null) return
    const kind = item ? line.ItemRoyaltyTypeName : line.RoyaltyTypeName
    commission(line, kind === '提成比例', item ? item.TecDeduct : line.DeductPercentage)
  },
})

/** Service items that are being gathered keep the catalogue's values under names of their own. */
export const gatheredItemAmounts: AmountRules = {
  ...materialAmounts,
  repricesOnTax: true,
  follow: line => commission(line, same(line.ItemRoyaltyType, 2), line.ItemTecDeduct),
}

/** Why a step changed nothing, in the user's words. */
export type Refusal = string | undefined

/** A line without a discount is not discounted. */
const discount = (line: Rec) => readNumber(line.Dis) || 1
const fullPrice = (line: Rec) => toNumber(line.Qty) * toNumber(line.Price)

/** Amounts are divided by these two, so nothing and less than nothing count as one. */
function mendDivisors(line: Rec) {
  if (line.Dis != null && !(toNumber(line.Dis) > 0)) line.Dis = 1
  if (!(toNumber(line.Qty) > 0)) line.Qty = 1
}

function finish(line: Rec, rules: AmountRules) {
  const total = toNumber(line.Total)
  if (rules.disAmount && line.Dis != null) line.DisAmount = decimalFmt(total / discount(line) - total)
  taxAmountCalculate(line, rules)
}

/** Works out what a line came without; the amounts that it brought stay. */
export function completeAmounts(line: Rec, rules: AmountRules) {
  const lacksDiscount = rules.disAmount && line.Dis != null && line.DisAmount == null
  if (lacksDiscount || line.GoodsAmount == null) finish(line, rules)
}

/** The quantity has changed. What is no number changes nothing. */
export function qtyCalculation(line: Rec, rules: AmountRules, typed: unknown = line.Qty) {
  const qty = readNumber(typed)
  if (qty === undefined) return
  line.Qty = rules.qty(qty)
  line.Total = rules.total(fullPrice(line) * discount(line))
  finish(line, rules)
}

/** Quantity times a rounded price misses the amount: a line that is back at earlier terms gets their amounts back. */
export function regainAmounts(line: Rec, earlier: Rec, rules: AmountRules) {
  const isAsEarlier = (field: FieldName) => toNumber(line[field]) === toNumber(earlier[field])
  if (!isAsEarlier('Qty') || !isAsEarlier('Price') || discount(line) !== discount(earlier)) return
  if (earlier.Total == null) return
  line.Total = earlier.Total
  finish(line, rules)
  if (!isAsEarlier('TaxRate') || earlier.GoodsAmount == null) return
  line.TaxAmount = earlier.TaxAmount
  line.GoodsAmount = earlier.GoodsAmount
}

/** The discount, a factor, has changed. */
export function disCalculation(line: Rec, rules: AmountRules): Refusal {
  const dis = readNumber(line.Dis)
  if (dis === undefined) return '请输入折扣！'
  if (dis <= 0) return '输入折扣必须大于0！'
  line.Total = rules.total(fullPrice(line) * dis)
  line.Price = rules.price(toNumber(line.Price))
  finish(line, rules)
}

/** The amount of the discount has changed: the factor follows. */
export function disAmountCalculation(line: Rec, rules: AmountRules): Refusal {
  const off = readNumber(line.DisAmount)
  const full = fullPrice(line)
  if (off === undefined) return '请输入折扣额！'
  if (off < 0) return discount(line) > 1 ? '折扣不能大于1，如0.8表示8折！' : '输入折扣额必须大于0！'
  if (off > 0 && off >= full) return '折扣额必须小于折前金额！'
  line.Total = rules.total(full - off)
  line.Dis = full ? round(1 - off / full, 4) : 1
  taxAmountCalculate(line, rules)
}

/** The unit price has changed. */
export function priceCalculation(line: Rec, rules: AmountRules): Refusal {
  const price = readNumber(line.Price)
  if (price === undefined) return '请输入单价！'
  if (price < 0) return '输入单价必须大于0！'
  line.Total = rules.totalOfPrice(fullPrice(line) * discount(line))
  line.Price = rules.price(price)
  finish(line, rules)
}

/** The amount before tax has changed: the unit price follows. */
export function totalCalculation(line: Rec, rules: AmountRules): Refusal {
  const total = readNumber(line.Total)
  if (total === undefined) return '请输入金额！'
  if (total < 0) return '输入金额必须大于0！'
  mendDivisors(line)
  line.Price = rules.price(total / discount(line) / toNumber(line.Qty))
  line.Total = rules.total(total)
  finish(line, rules)
}

/** The amount with tax has changed: amount and unit price follow. */
export function goodsAmountCalculation(line: Rec, rules: AmountRules): Refusal {
  const withTax = readNumber(line.GoodsAmount)
  if (withTax === undefined) return '请输入含税金额！'
  if (withTax < 0) return '输入含税金额必须大于0！'
  mendDivisors(line)
  const total = withTax / (1 + toNumber(line.TaxRate))
  line.Price = decimalFmt(total / discount(line) / toNumber(line.Qty))
  line.Total = decimalFmt(total)
  finish(line, rules)
}

/** The tax, and what else follows from the amount. Every step ends here. */
export function taxAmountCalculate(line: Rec, rules: AmountRules) {
  line.TaxAmount = decimalFmt(toNumber(line.TaxRate) * toNumber(line.Total))
  line.GoodsAmount = decimalFmt(toNumber(line.Total) + line.TaxAmount)
  rules.follow?.(line)
}

/** Takes the rate of a picked tax-rate record; the picker's empty choice means no tax. */
export function SltTaxRateCb(line: Rec, rules: AmountRules, picked: Rec): Refusal {
  line.TaxRate = isNull(picked.Id) ? 0 : toNumber(picked.TaxRate)
  taxAmountCalculate(line, rules)
  return rules.repricesOnTax ? priceCalculation(line, rules) : undefined
}

const amountFields: FieldName[] = ['Qty', 'Price', 'DisAmount', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount']

/** Turns typed texts into numbers before a line is handed on. */
export function readAmounts(line: Rec) {
  for (const field of amountFields) if (field in line) line[field] = toNumber(line[field])
  if ('Dis' in line) line.Dis = discount(line)
}
