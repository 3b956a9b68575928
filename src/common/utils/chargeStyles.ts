import type { ChargeStyle } from '../systemSet'
import type { Option, Rec } from '../types'
import {
  gatheredItemAmounts,
  priceCalculation,
  serviceItemAmounts,
  taxAmountCalculate,
  type AmountRules,
  type Refusal,
} from './amounts'
import { decimalFmt, readNumber, round, toNumber } from './numbers'
import { getSystemSet } from './session'
import { isNull } from './text'

/** Who pays for a line of an order. */
export const chargeStyles: Option[] = ['客付', '厂付', '免费'].map(text => ({ value: text, text }))

/** Whether a part is added or replaces one. */
export const transforms: Option[] = [
  { value: 0, text: '增加' },
  { value: 1, text: '更换' },
]

/** A line whose price is not known asks for one: that of another payer or unit would be wrong. */
export function takePrice(line: Rec, price: number | undefined, rules: AmountRules): Refusal {
  line.Price = price ?? ''
  if (price === undefined) {
    line.Total = ''
    taxAmountCalculate(line, rules)
  }
  return priceCalculation(line, rules)
}

const itemPrice = (style: ChargeStyle, normal: unknown, warranty: unknown) =>
  readNumber({ 客付: normal, 厂付: warranty, 免费: 0 }[style])

/** What the catalogue has no price for costs nothing. */
function gatheredItemAt(line: Rec, ChargeStyle: ChargeStyle, rules: AmountRules): Rec {
  const charged = { ...line, ChargeStyle }
  takePrice(charged, itemPrice(ChargeStyle, line.ItemPrice, line.ItemWarrantyPrice) ?? 0, rules)
  return charged
}

/** A service item as it is picked, to the company's decimal places. */
export const pickedItem = (line: Rec, style: ChargeStyle) =>
  gatheredItemAt(line, style, { ...gatheredItemAmounts, price: decimalFmt, totalOfPrice: decimalFmt })

/** A gathered service item for another payer, of the whole batch or in its pop-up: to two places. */
export const rechargedItem = (line: Rec, style: ChargeStyle) => gatheredItemAt(line, style, gatheredItemAmounts)

/** The payer is chosen on the edit page; `item` as for the line's amounts. */
export function chargeServiceItem(line: Rec, style: ChargeStyle, item?: Rec | null): Refusal {
  line.ChargeStyle = style
  if (isNull(line.ItemNo)) return
  const price = itemPrice(style, item ? item.Price : line.OldPrice, (item ?? line).WarrantyPrice)
  const isCatalogueKnown = item !== null
  return takePrice(line, isCatalogueKnown ? (price ?? 0) : price, serviceItemAmounts(item))
}

/** The price that goods or one of their units have for who pays, by the company's settings. */
export function materialPrice(style: ChargeStyle, prices: Rec): number | undefined {
  if (style === '免费') return 0
  const { ServiceMateralPaonePriceType, ServiceMateralPriceType } = getSystemSet()
  const field = style === '厂付' ? ServiceMateralPaonePriceType : ServiceMateralPriceType
  return field ? readNumber(prices[field]) : undefined
}

/** What the customer does not pay for replaces a part. */
function paidBy(ChargeStyle: ChargeStyle) {
  const { value, text } = transforms[ChargeStyle === '厂付' || ChargeStyle === '免费' ? 1 : 0]
  return { ChargeStyle, Transform: value, TransformName: text }
}

/** Takes off nothing but the noise of binary fractions. */
const exact = (value: number) => round(value, 8)

/** A batch never asks for a price, which not every user could give: without one the goods cost nothing. */
function gatheredMaterialAt(line: Rec, style: ChargeStyle, discount: number): Rec {
  const Price = materialPrice(style, line) ?? 0
  const Total = exact(Price * toNumber(line.Qty) * discount)
  const TaxAmount = decimalFmt(toNumber(line.TaxRate) * Total)
  return { ...line, ...paidBy(style), Price, Total, TaxAmount, GoodsAmount: exact(Total + TaxAmount) }
}

/** Goods as they are picked: neither rounded nor discounted. */
export const pickedMaterial = (goods: Rec, style: ChargeStyle) => gatheredMaterialAt(goods, style, 1)

/** A gathered material for another payer of the whole batch: not rounded, and with the discount that it was given. */
export const rechargedMaterial = (line: Rec, style: ChargeStyle) =>
  gatheredMaterialAt(line, style, readNumber(line.Dis) ?? 1)

/** How an editor of one material works out its amounts. */
export interface MaterialPricing {
  rules: AmountRules
  /** stands in for a price that the unit lacks; absent: the user is asked for one */
  missingPrice?: number
}

/** The unit of one material is chosen. */
export const priceByUnit = (line: Rec, unit: Rec, { rules, missingPrice }: MaterialPricing) =>
  takePrice(line, materialPrice(line.ChargeStyle, unit) ?? missingPrice, rules)

/** The payer of one material is chosen; as long as its unit is not known, its price stays unless it is free. */
export function chargeMaterial(line: Rec, style: ChargeStyle, unit: Rec | undefined, pricing: MaterialPricing) {
  Object.assign(line, paidBy(style))
  if (unit || style === '免费') return priceByUnit(line, unit ?? {}, pricing)
  return priceCalculation(line, pricing.rules)
}
