import {
  disAmountCalculation,
  disCalculation,
  goodsAmountCalculation,
  priceCalculation,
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
  step(line: Rec, rules: AmountRules): Refusal
}

/** The amounts of a line that can be typed, in the order in which a wrong one is told. */
export const amountFields = {
  Price: { label: '单价', hint: '请输入单价', step: priceCalculation },
  Dis: { label: '折扣', hint: '如0.8表示8折', step: disCalculation },
  DisAmount: { label: '折扣额', hint: '请输入折扣额', step: disAmountCalculation },
  Total: { label: '金额', hint: '请输入金额', step: totalCalculation },
  GoodsAmount: { label: '含税金额', hint: '请输入含税金额', step: goodsAmountCalculation },
} satisfies Record<string, AmountField>
export type AmountKey = keyof typeof amountFields

/** What is wrong with the first of these amounts that a step would refuse. Changes nothing. */
export function amountProblem(line: Rec, keys: AmountKey[], rules: AmountRules): Refusal {
  for (const key of keys) {
    const refusal = amountFields[key].step({ ...line }, rules)
    if (refusal) return refusal
  }
}
