import {
  disAmountCalculation,
  disCalculation,
  goodsAmountCalculation,
  priceCalculation,
  qtyCalculation,
  totalCalculation,
  type AmountRules,
  type Refusal,
} from '@/common/utils'
import type { Rec } from '@/common/types'

export interface AmountField {
  label: string
  hint: string
  /** may stay empty */
  optional?: true
  /** brings the line's other amounts into agreement with this one */
  step(line: Rec, rules: AmountRules): Refusal | void
}

const nothingFollows = () => undefined

/** The amounts of a line that can be typed. */
export const amountFields = {
  Qty: { label: '工时', hint: '请输入工时', optional: true, step: (line, rules) => qtyCalculation(line, rules) },
  Price: { label: '单价', hint: '请输入单价', step: priceCalculation },
  Dis: { label: '折扣', hint: '如0.8表示8折', step: disCalculation },
  DisAmount: { label: '折扣额', hint: '请输入折扣额', step: disAmountCalculation },
  Total: { label: '金额', hint: '请输入金额', step: totalCalculation },
  GoodsAmount: { label: '含税金额', hint: '请输入含税金额', step: goodsAmountCalculation },
  TecDeduct: { label: '提成', hint: '请输入', optional: true, step: nothingFollows },
  CostPrice: { label: '外购单价', hint: '请输入', optional: true, step: nothingFollows },
} satisfies Record<string, AmountField>
export type AmountKey = keyof typeof amountFields
export type AmountFields = Record<AmountKey, AmountField>

/** The same without stars and without hints of their own. */
export const plainFields = Object.fromEntries(
  Object.entries(amountFields).map(([key, field]) => [key, { ...field, hint: '请输入', optional: true }]),
) as AmountFields

/** What is wrong with the first of these amounts that its step would refuse. Changes nothing. */
export function amountProblem(line: Rec, keys: AmountKey[], rules: AmountRules): Refusal {
  for (const key of keys) {
    const refusal = amountFields[key].step({ ...line }, rules)
    if (refusal) return refusal
  }
}
