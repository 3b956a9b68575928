/*
 * Fits the shared amount rules to quotations, with labelled fields for the form and a check before
 * saving.
 */
import { goodsAmounts, type AmountRules } from '@/common/utils'
import type { Rec } from '@/common/types'
import { amountProblem, plainFields, type AmountField, type AmountKey } from '@/components/line/amountFields'

/** Quotations know a discount, but not what it comes to. */
export const quotationAmounts: AmountRules = { ...goodsAmounts, disAmount: undefined }

/**
 * The order of these keys is the order of the fields and of the keys handed to the check.
 */
const labels = { Qty: '数量', Price: '单价', Dis: '折扣', Total: '金额' }
const keys = Object.keys(labels) as (keyof typeof labels & AmountKey)[]

export const quotationFields = keys.map((key): { key: AmountKey; as: AmountField } => ({
  key,
  as: { ...plainFields[key], label: labels[key] },
}))

export function quotationProblem(quotation: Rec) {
  // Written as a negation so that NaN from unreadable text is refused along with 0 and less.
  if (!(Number(quotation.Qty) > 0)) return '数量必须大于0！'
  return amountProblem(quotation, keys, quotationAmounts)
}
