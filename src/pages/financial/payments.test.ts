/*
 * Sets out which header sums and line shares are expected of a receipt built by `payment`, and
 * which shares `shareProblem` refuses for a single line.
 */
import { expect, test } from 'vitest'
import type { Rec } from '@/common/types'
import { settlementLine } from '@/common/utils'
import { shareProblem } from '@/components/line/openItem'
import { payment } from './payments'

/**
 * The rights can stay empty because `payment` only copies them into the kind; no amount depends on
 * them.
 */
const receipt = payment(
  'Receivable',
  '收款单',
  {},
  { type: '应收', due: 'RecMoney', real: 'RealRecMoney', paid: '实收' },
)
/**
 * Ids restart at 1 with each call, so lines of two calls share ids.
 */
const items = (...open: number[]) => open.map((NotChargeAmount, i) => settlementLine({ Id: i + 1, NotChargeAmount }))
/**
 * Where there are lines, the first value is the sum of the other two: 123 = 3 + 120.
 */
const header = ({ RecMoney, ClearZero, RealRecMoney }: Rec) => [RecMoney, ClearZero, RealRecMoney]

test.each([
  ['nothing typed', {}, [150, 0, 150]],
  ['an amount typed before', { RealRecMoney: 120 }, [120, 0, 120]],
  ['a rounding typed before', { ClearZero: 3 }, [150, 3, 147]],
  ['more typed than is open', { RealRecMoney: 200 }, [150, 0, 150]],
  ['lines added later', { RecMoney: 100, ClearZero: 0, RealRecMoney: 100 }, [150, 0, 150]],
])('the first lines with %s', (_, typed, sums) => {
  const document: Rec = { ...typed, Details: items(100, 50) }
  receipt.sum!(document)
  expect(header(document)).toEqual(sums)
})

test('an amount typed without lines stays, and leaves with the last line', () => {
  const document: Rec = { RealRecMoney: 120, Details: [] }
  receipt.sum!(document)
  expect(document.RealRecMoney).toBe(120)
  document.Details = items(100)
  receipt.sum!(document)
  document.Details = []
  receipt.sum!(document)
  expect(header(document)).toEqual(['', '', ''])
})

test('a rounding typed after the amount keeps what was paid', () => {
  const document: Rec = { Details: items(100, 50) }
  receipt.sum!(document)
  Object.assign(document, { RealRecMoney: 120, ClearZero: 3 })
  receipt.formEvents!(document, name => name).calcClearZero!()
  // The first line of 100 takes the rounding, 97 + 3, and the second the other 23 of the 120 paid.
  expect(header(document)).toEqual([123, 3, 120])
  expect(document.Details.map((line: Rec) => line.Money)).toEqual([97, 23])
})

// The third case fails because 98 + 3 = 101 exceeds the open 100.
test.each([
  ['all of it', 100, 0, 100, undefined],
  ['a part', 100, 3, 50, undefined],
  ['more than is open', 100, 3, 98, '收款抹零与本次收款不能大于未收金额！'],
  ['less than nothing', 100, 0, -1, '金额不能小于0！'],
  ['a return, which is settled whole', -20, 0, -20, undefined],
])('a line can settle %s', (_, NotChargeAmount, ClearZero, Money, problem) =>
  expect(shareProblem({ NotChargeAmount, ClearZero, Money }, '应收')).toBe(problem),
)
