import { utcToLocal } from '@/common/globals'
import { isNull, isReturn, lineSum, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'

/** What a document does with open items, and on which side of the accounts. */
export type SettlementType = '应收' | '应付' | '核销应收' | '核销应付' | '注销应收' | '注销应付'

/** "收" for what we are owed, "付" for what we owe. */
export type Side = '收' | '付'
export const sideOf = (type: unknown): Side => (String(type ?? '').includes('付') ? '付' : '收')

/** What this document settles of a line. Write-offs always take all that is open. */
export const shareWords: Partial<Record<SettlementType, { clearZero?: string; money: string }>> = {
  应收: { clearZero: '收款抹零', money: '本次收款' },
  应付: { clearZero: '付款抹零', money: '本次付款' },
  核销应收: { money: '本次核销' },
  核销应付: { money: '本次核销' },
}

export const amount = (label: string, value: unknown) => `${label}：${value ?? ''}`

/** Where an open item comes from. */
export const itemSource = (item: Rec): Line => [{ t: item.TargetType, bold: true }, item.TargetBillId]

const made = (time: string | undefined, by: unknown): Line => [
  amount('日\u2003期', utcToLocal(time, 'yyyy-MM-dd')),
  amount('经办人', by),
]

/** Source, date and maker of a line. While they are edited, offsets and write-offs show those of the item itself. */
export function lineHead(line: Rec, type: SettlementType, on: 'form' | 'view'): Line[] {
  const isOwn = on === 'view' || type === '应收' || type === '应付'
  return [
    itemSource(line),
    isOwn ? made(line.BillDate, line.OperatorName) : made(line.CreateTime, line.CreateMemberName),
  ]
}

/** Total and settled amount, and the open one, which stands out where it is what is chosen. */
export const itemAmounts = (item: Rec, side: Side, color?: 'blue'): [[Piece, Piece], Piece] => [
  [
    { t: amount('总金额', item.Amount), whole: true },
    { t: amount(`已${side}金额`, item.HaveAmount), whole: true },
  ],
  { t: amount(`未${side}金额`, item.NotChargeAmount), color },
]

/** The row of an open item where it is offered for choice; the list adds the glyph and takes the tap. */
export const AdItem = (item: Rec, T: Side): Card => ({
  lines: [itemSource(item), made(item.CreateTime, item.CreateMemberName), itemAmounts(item, T, 'blue')],
})

/** Why a line cannot be kept with the amounts typed into it. */
export function shareProblem(line: Rec, type: SettlementType): string | undefined {
  const words = shareWords[type]
  if (!words || isReturn(line)) return
  if (toNumber(line.ClearZero) < 0 || toNumber(line.Money) < 0) return '金额不能小于0！'
  if (isNull(line.NotChargeAmount) || lineSum([line], 'Money', 'ClearZero') <= lineSum([line], 'NotChargeAmount'))
    return
  return `${words.clearZero ? words.clearZero + '与' : ''}${words.money}不能大于未${sideOf(type)}金额！`
}
