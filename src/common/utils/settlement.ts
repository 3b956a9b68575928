import type { FieldName, Rec } from '../types'
import { moneyPlaces, round, toNumber } from './numbers'

/** Open amounts may have more places than the company's money, and must still come out even. */
const finest = 6
const exact = (value: unknown) => round(value, finest)

/** An open item as a line that settles all of it. */
export const settlementLine = (item: Rec): Rec => ({
  ...item,
  BillDate: item.BillDate ?? item.CreateTime,
  OperatorName: item.OperatorName ?? item.CreateMemberName,
  Money: item.NotChargeAmount,
  ClearZero: 0,
})

/** What lines come to in these fields together, with all their places. */
export const lineSum = (lines: Rec[], ...fields: FieldName[]) =>
  lines.flatMap(line => fields.map(field => exact(line[field]))).reduce((sum, value) => exact(sum + value), 0)

/** A typed amount with the places of the company's money, or with those of the lines where they have more. */
export function amountFor(lines: Rec[], typed: unknown) {
  const amounts = lines.flatMap(line => [line.NotChargeAmount, line.Money, line.ClearZero])
  let places = moneyPlaces()
  while (places < finest && amounts.some(amount => round(amount, places) !== exact(amount))) places++
  return round(typed, places)
}

/** A return has a negative open amount. It is settled whole, and raises what the other lines can take. */
export const isReturn = (line: Rec) => toNumber(line.NotChargeAmount) < 0

/** What stays open of a line's item. */
export const leftOpen = (line: Rec) =>
  isReturn(line) ? 0 : Math.max(0, exact(toNumber(line.NotChargeAmount) - lineSum([line], 'Money', 'ClearZero')))

/** The most that can be paid on lines beside their rounding. */
export const mostMoney = (lines: Rec[]) =>
  lines.reduce((sum, line) => exact(sum + leftOpen(line)), lineSum(lines, 'Money'))

type Share = 'Money' | 'ClearZero'

/** Moves an amount between the shares of lines, as far as each can; an end that is not named is what stays open. */
function move(lines: Rec[], amount: number, { from, to }: { from?: Share; to?: Share }) {
  let left = amount
  for (const line of lines) {
    const part = Math.min(left, from ? toNumber(line[from]) : leftOpen(line))
    if (part <= 0) continue
    if (from) line[from] = exact(toNumber(line[from]) - part)
    if (to) line[to] = exact(toNumber(line[to]) + part)
    left = exact(left - part)
  }
}

/**
 * Brings lines to an amount paid and a rounding. Only the difference moves, so lines that agree stay as they are: more
 * goes to the first lines, as far as their items are open, and less comes off the last ones.
 *
 * An emptied value is 0. Where no rounding is given, it stays. Where no amount is given, it follows the rounding, which
 * comes first out of what stays open. A `rest` other than 0 found no place: the lines are then of no use.
 */
export function settle(given: Rec[], { amount, clearZero }: { amount?: unknown; clearZero?: unknown }) {
  const lines = given.map(line => ({ ...line }))
  const forwards = lines.filter(line => !isReturn(line))
  const backwards = [...forwards].reverse()
  const lack = (wanted: unknown, share: Share) => (wanted == null ? 0 : exact(exact(wanted) - lineSum(lines, share)))
  const follows = amount == null

  move(backwards, -lack(amount, 'Money'), { from: 'Money' })
  move(backwards, -lack(clearZero, 'ClearZero'), { from: 'ClearZero', to: follows ? 'Money' : undefined })
  move(forwards, lack(amount, 'Money'), { to: 'Money' })
  move(forwards, lack(clearZero, 'ClearZero'), { to: 'ClearZero' })
  if (follows) move(forwards, lack(clearZero, 'ClearZero'), { from: 'Money', to: 'ClearZero' })

  return { lines, rest: lack(amount, 'Money') || lack(clearZero, 'ClearZero') }
}
