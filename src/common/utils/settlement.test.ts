import { expect, test } from 'vitest'
import type { Rec } from '../types'
import {
  isSameItem,
  offsetAmount,
  settleAs,
  settlementLine,
  settlementSums,
  spreadAmount,
  spreadMoney,
  spreadRounding,
} from './settlement'

const open = (...amounts: number[]) =>
  amounts.map((NotChargeAmount, i) => settlementLine({ Id: i + 1, NotChargeAmount }))
const field = (lines: Rec[], name: string) => lines.map(line => line[name])

test.each([
  ['in order, none above its cap', 120, [100, 50], [100, 20], 0],
  ['what is left over', '160', [100, 50], [100, 50], 10],
  ['returns first and whole', 100, [100, -20, 50], [100, -20, 20], 0],
  ['only returns', -20, [-20], [-20], 0],
  ['less than the returns', -30, [-20, 10], [-20, 0], -10],
  ['whole cents', 0.3, [0.1, 0.2], [0.1, 0.2], 0],
  ['nothing typed', '', [5], [0], 0],
])('%s', (_, amount, caps, shares, rest) => expect(spreadAmount(amount, caps)).toEqual({ shares, rest }))

test('a rounding comes out of what is paid, and goes back when it is taken away', () => {
  const { lines, rest } = spreadRounding(open(100, 50), '3')
  expect(rest).toBe(0)
  expect(field(lines, 'ClearZero')).toEqual([3, 0])
  expect(field(lines, 'Money')).toEqual([97, 50])
  expect(settlementSums(lines)).toEqual({ due: 150, clearZero: 3, real: 147 })
  expect(field(spreadRounding(lines, 0).lines, 'Money')).toEqual([100, 50])
  expect(field(spreadMoney(lines, 100).lines, 'Money')).toEqual([97, 3])
})

test('a return is never rounded off', () =>
  expect(field(spreadRounding(open(-20, 50), 3).lines, 'ClearZero')).toEqual([0, 3]))

const sale = { Id: 1, TargetType: '销售单', TargetBillId: 'XS1' }
test.each([
  ['as a stored line with an Id of its own', { ...sale, Id: 50_001 }, true],
  ['beside a stored line that happens to have its Id', { ...sale, TargetBillId: 'XS2' }, false],
  ['beside a return with the same number', { ...sale, TargetType: '销售退货单' }, false],
  ['without a number, by its Id', { Id: '1' }, true],
])('an open item is known %s', (_, line, known) => expect(isSameItem(sale, line)).toBe(known))

test.each([
  ['what the lines say', 150, 0, [60, 90], 0],
  ['nothing typed', '', '', [60, 90], 0],
  ['another amount', 120, 0, [100, 20], 0],
  ['more than is open', 250, 0, [100, 100], 50],
  ['a rounding not yet spread', 147, 3, [57, 90], 0],
  ['a rounding above the amount', 0, 151, [0, 0], 1],
])('before a save: %s', (_, amount, clearZero, money, rest) => {
  const lines = open(100, 100).map((line, i) => ({ ...line, Money: [60, 90][i] }))
  const spread = settleAs(lines, amount, clearZero)
  expect(field(spread.lines, 'Money')).toEqual(money)
  expect(spread.rest).toBe(rest)
})

test('an offset is as large as its smaller side', () => expect(offsetAmount(open(100, 50), open(60))).toBe(60))
