import type { Rec } from '../types'
import { decimalFmt, moneyPlaces, readNumber, sumMoney, toNumber } from './numbers'
import { isNull, same } from './text'

/**
 * Spreads an amount over items in their order, none above its cap, in whole units of money. Returns, whose cap is
 * negative, come first and whole: they raise what the others can take. `rest` is what found no place.
 */
export function spreadAmount(amount: unknown, caps: unknown[]) {
  const unit = 10 ** moneyPlaces()
  const units = (value: unknown) => Math.round(toNumber(value) * unit)
  const whole = caps.map(units)
  let left = units(amount) - whole.reduce((sum, cap) => sum + Math.min(cap, 0), 0)
  const shares = whole.map(cap => {
    if (cap < 0) return cap / unit
    const share = Math.max(0, Math.min(cap, left))
    left -= share
    return share / unit
  })
  return { shares, rest: left / unit }
}

/** Lines with their new shares; a `rest` other than 0 means that the amount does not fit them. */
export interface Spread {
  lines: Rec[]
  rest: number
}

/** An open item as a line that settles all of it. */
export const settlementLine = (item: Rec): Rec => ({
  ...item,
  BillDate: item.BillDate ?? item.CreateTime,
  OperatorName: item.OperatorName ?? item.CreateMemberName,
  Money: item.NotChargeAmount,
  ClearZero: 0,
})

/** Stored lines have an `Id` of their own: the document that an item arose from tells whether it is there already. */
export const isSameItem = (a: Rec, b: Rec) =>
  isNull(a.TargetBillId) || isNull(b.TargetBillId)
    ? same(a.Id, b.Id)
    : same(a.TargetBillId, b.TargetBillId) && a.TargetType === b.TargetType

/** What the header shows of its lines: rounded off, paid, and both together. */
export function settlementSums(lines: Rec[]) {
  const clearZero = sumMoney(lines, 'ClearZero')
  const real = sumMoney(lines, 'Money')
  return { clearZero, real, due: decimalFmt(clearZero + real) }
}

/** Takes a rounding out of what the lines settle. */
export function spreadRounding(lines: Rec[], clearZero: unknown): Spread {
  const due = lines.map(line => settlementSums([line]).due)
  const { shares, rest } = spreadAmount(
    clearZero,
    due.map(amount => Math.max(0, amount)),
  )
  return {
    rest,
    lines: lines.map((line, i) => ({ ...line, ClearZero: shares[i], Money: decimalFmt(due[i] - shares[i]) })),
  }
}

/** Spreads the amount paid over what is open of the lines beyond their rounding. */
export function spreadMoney(lines: Rec[], amount: unknown): Spread {
  const { shares, rest } = spreadAmount(
    amount,
    lines.map(line => toNumber(line.NotChargeAmount) - toNumber(line.ClearZero)),
  )
  return { rest, lines: lines.map((line, i) => ({ ...line, Money: shares[i] })) }
}

/** Before a save: the lines as they are when the typed amounts agree with them, else spread anew. */
export function settleAs(lines: Rec[], amount: unknown, clearZero?: unknown): Spread {
  const sums = settlementSums(lines)
  const rounded =
    decimalFmt(readNumber(clearZero) ?? sums.clearZero) === sums.clearZero
      ? { lines, rest: 0 }
      : spreadRounding(lines, clearZero)
  const paid = sumMoney(rounded.lines, 'Money')
  if (rounded.rest || decimalFmt(readNumber(amount) ?? paid) === paid) return rounded
  return spreadMoney(rounded.lines, amount)
}

/** What an offset can set against each other: the smaller of its two sides. */
export const offsetAmount = (receivable: Rec[], payable: Rec[]) =>
  Math.min(sumMoney(receivable, 'Money'), sumMoney(payable, 'Money'))
