import { utcToLocal } from '@/common/globals'
import { decimalFmt, isNull, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line } from '@/components/card'

/** What a document does with open items, and on which side of the accounts. */
export type SettlementType = '应收' | '应付' | '核销应收' | '核销应付' | '注销应收' | '注销应付'

/** "收" for what we are owed, "付" for what we owe. */
export const sideOf = (type: unknown) => (String(type ?? '').includes('付') ? '付' : '收')

/** What this document settles of a line. Write-offs always take all that is open. */
export const shareWords: Partial<Record<SettlementType, { clearZero?: string; money: string }>> = {
  应收: { clearZero: '收款抹零', money: '本次收款' },
  应付: { clearZero: '付款抹零', money: '本次付款' },
  核销应收: { money: '本次核销' },
  核销应付: { money: '本次核销' },
}

const day = (value: unknown) => utcToLocal(value as string, 'yyyy-MM-dd')

/** Where an open item comes from, when, and who made it. */
export const itemHead = (item: Rec): Line[] => [
  [{ t: item.TargetType, bold: true }, item.TargetBillId],
  [`日 期：${day(item.BillDate ?? item.CreateTime)}`, `经办人：${item.OperatorName ?? item.CreateMemberName ?? ''}`],
]

export const amount = (label: string, value: unknown) => `${label}：${value ?? ''}`

/** Total, settled and open amount; the open one stands out where it is what is chosen. */
export const itemAmounts = (item: Rec, side: string, color?: 'blue'): Line => [
  [amount('总金额', item.Amount), amount(`已${side}金额`, item.HaveAmount)],
  { t: amount(`未${side}金额`, item.NotChargeAmount), color },
]

/** An open item where it is offered for choice. */
export const adItem = (item: Rec, side: string): Card => ({
  lines: [...itemHead(item), itemAmounts(item, side, 'blue')],
})

/** Why a line cannot be kept with the amounts typed into it. */
export function shareProblem(line: Rec, type: SettlementType): string | undefined {
  const words = shareWords[type]
  const [open, clearZero, money] = [line.NotChargeAmount, line.ClearZero, line.Money].map(toNumber) as [
    number,
    number,
    number,
  ]
  if (!words || open < 0) return
  if (clearZero < 0 || money < 0) return '金额不能小于0！'
  if (decimalFmt(clearZero + money) <= open || isNull(line.NotChargeAmount)) return
  return `${words.clearZero ? words.clearZero + '与' : ''}${words.money}不能大于未${sideOf(type)}金额！`
}
