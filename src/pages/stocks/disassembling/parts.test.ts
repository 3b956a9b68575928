/*
 * Checks how the quantities and totals of parts follow the number of main goods.
 */
import { expect, test, vi } from 'vitest'
import { followMain } from './parts'

vi.mock('@/shell', () => ({ openPage: vi.fn(), usePage: vi.fn() }))

// The numbers are the part's quantity, the machines before and now, and the expected quantity.
test.each([
  ['grow with the machines', 2, 1, 3, 6],
  ['shrink with them', 6, 3, 1, 2],
  ['keep fractions that divide evenly', 1.5, 3, 2, 1],
  ['stay when they were counted by hand', 1, 3, 6, 1],
  ['stay while nothing is typed', 2, 1, 0, 2],
  ['stay when there was no machine', 2, 0, 4, 2],
])('parts %s', (_, Qty, before, now, expected) => {
  const part = { Qty, Price: 10, Total: Qty * 10 }
  followMain([part], before, now)
  expect(part).toMatchObject({ Qty: expected, Total: expected * 10 })
})

// The second call uses the share remembered by the first, 6 / 12 = 0.5, so 0.5 * 12 gives 6 again.
test('parts come back to their numbers when typing passes through another quantity', () => {
  const parts = [{ Qty: 6 }, { Qty: 1 }]
  followMain(parts, 12, 1)
  followMain(parts, 1, 12)
  expect(parts.map(({ Qty }) => Qty)).toEqual([6, 1])
})
