import type { ChargeStyle, SystemSet } from '../systemSet'
import type { Option, Rec } from '../types'
import { gatheredItemAmounts, materialAmounts, priceCalculation, serviceItemAmounts } from './amounts'
import { readNumber, toNumber } from './numbers'
import { getSystemSet } from './session'
import { isNull } from './text'

/** Who pays for a line of an order. */
export const chargeStyles: Option[] = ['客付', '厂付', '免费'].map(text => ({ value: text, text }))

/** Whether a part is added or replaces one. */
export const transforms: Option[] = [
  { value: 0, text: '增加' },
  { value: 1, text: '更换' },
]

/** A price source without a value leaves the line its price. */
function takePrice(line: Rec, price: unknown) {
  const known = readNumber(price)
  if (known !== undefined) line.Price = known
}

/** Prices a service item by who pays; `item` as for its amounts. */
export function chargeServiceItem(line: Rec, style: ChargeStyle, item?: Rec | null) {
  line.ChargeStyle = style
  if (isNull(line.ItemNo)) return
  if (style === '免费') line.Price = 0
  else if (style === '厂付') takePrice(line, (item ?? line).WarrantyPrice)
  else takePrice(line, item ? item.Price : line.OldPrice)
  return priceCalculation(line, serviceItemAmounts(item))
}

/** The same for one that is being gathered; what the catalogue has no price for costs nothing. */
export function chargeGatheredItem(line: Rec, style: ChargeStyle) {
  const prices = { 客付: line.ItemPrice, 厂付: line.ItemWarrantyPrice, 免费: 0 }
  Object.assign(line, { ChargeStyle: style, Price: toNumber(prices[style]) })
  return priceCalculation(line, gatheredItemAmounts)
}

/** The price that a goods unit has for who pays, by the company's settings. */
export function materialPrice(
  style: ChargeStyle,
  unit?: Rec | null,
  set: Partial<SystemSet> = getSystemSet(),
): number | undefined {
  if (style === '免费') return 0
  const field = style === '厂付' ? set.ServiceMateralPaonePriceType : set.ServiceMateralPriceType
  return field && readNumber(unit?.[field])
}

/** Prices a material line by who pays; what the customer does not pay for replaces a part. */
export function chargeMaterial(line: Rec, style: ChargeStyle, unit?: Rec | null) {
  const { value, text } = transforms[style === '厂付' || style === '免费' ? 1 : 0]
  Object.assign(line, { ChargeStyle: style, Transform: value, TransformName: text })
  takePrice(line, materialPrice(style, unit))
  return priceCalculation(line, materialAmounts)
}
