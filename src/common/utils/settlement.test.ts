/*
 * Checks how an amount paid and a rounding are spread over open items, and to how many places a
 * typed amount is rounded. The cases write lines as short tuples, which are expanded before they
 * are compared.
 */
import { expect, test } from 'vitest'
import { amountFor, settle } from './settlement'

type Shares = [open: number, Money: number, ClearZero?: number][]
const linesOf = (shares: Shares) =>
  shares.map(([NotChargeAmount, Money, ClearZero = 0]) => ({ NotChargeAmount, Money, ClearZero }))

// prettier-ignore
const cases: [string, Shares, Parameters<typeof settle>[1], Shares][] = [
  ['nothing given', [[100, 20, 1], [80, 40]], {}, [[100, 20, 1], [80, 40]]],
  ['lines that agree', [[100, 20], [80, 40]], { amount: '60', clearZero: '' }, [[100, 20], [80, 40]]],
  ['more, in order', [[100, 0], [50, 0]], { amount: 120 }, [[100, 100], [50, 20]]],
  ['less, from the end', [[100, 100], [50, 50]], { amount: 90 }, [[100, 90], [50, 0]]],
  ['an emptied amount', [[5, 5]], { amount: '' }, [[5, 0]]],
  ['a return, whole', [[100, 0], [-20, -20], [50, 0]], { amount: 100 }, [[100, 100], [-20, -20], [50, 20]]],
  ['whole cents', [[0.1, 0], [0.2, 0]], { amount: 0.3 }, [[0.1, 0.1], [0.2, 0.2]]],
  ['more places than money has', [[3.456, 0], [9, 0]], { amount: 5 }, [[3.456, 3.456], [9, 1.544]]],
  ['a rounding out of what is paid', [[-20, -20], [50, 50]], { clearZero: 3 }, [[-20, -20], [50, 47, 3]]],
  ['a rounding first out of what stays open', [[100.5, 100]], { clearZero: 2 }, [[100.5, 98.5, 2]]],
  ['an emptied rounding', [[100, 97, 3]], { clearZero: '' }, [[100, 100]]],
  ['an emptied rounding beside an amount', [[100, 97, 3]], { amount: 97, clearZero: '' }, [[100, 97]]],
]
// A rest of 0 is expected throughout: all that was wanted found a place. For "less, from the end",
// 150 is paid and 90 wanted, so 60 must go: 50 comes off the last line and 10 off the first,
// leaving 90 and 0.
test.each(cases)('settles %s', (_, before, wanted, after) =>
  expect(settle(linesOf(before), wanted)).toEqual({ lines: linesOf(after), rest: 0 }),
)

// Both lines start settled whole, 100 and -20, so 80 is paid and nothing is open. An amount of 90
// leaves 10 over; for -30 the first line gives up its 100, the return keeps its -20, and -10
// remains.
test.each([
  ['more than is open', { amount: 90 }, 10],
  ['less than the returns', { amount: -30 }, -10],
  ['a rounding beside all that is open', { amount: 80, clearZero: 3 }, 3],
  ['a rounding above what is open', { clearZero: 101 }, 1],
  ['a rounding below 0', { clearZero: -1 }, -1],
])('no place is found for %s', (_, wanted, rest) => {
  const lines = [100, -20].map(open => ({ NotChargeAmount: open, Money: open }))
  expect(settle(lines, wanted).rest).toBe(rest)
})

// 0.1 + 0.2 is slightly more than 0.3 in floating point, but that vanishes at six places and must
// not count as a finer amount.
test('a typed amount has the places of money, unless the items have more', () => {
  expect(amountFor([{ NotChargeAmount: 0.1 + 0.2 }], '30.456')).toBe(30.46)
  expect(amountFor([{ NotChargeAmount: 3.456 }], '3.456')).toBe(3.456)
})
