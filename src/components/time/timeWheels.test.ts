/*
 * Checks how a text becomes wheel positions, how a day is fitted to its month and how far the
 * years reach.
 */
import { expect, test } from 'vitest'
import { partsOf, wheelsFor, withinMonth } from './timeWheels'

/**
 * Months count from 0 here, so this is 5 March, the `03 05` expected for texts without a date.
 */
const now = new Date(2026, 2, 5, 7, 8, 9)

test.each([
  ['2026-12-26 09:05:30', '2026 12 26 09 05 30'],
  ['2026-12-26 09:05', '2026 12 26 09 05 00'],
  ['2026-1-6', '2026 01 06 00 00 00'],
  ['2026-12-26T09:05:30.25', '2026 12 26 09 05 30'],
  ['', '2026 03 05 07 08 09'],
  [null, '2026 03 05 07 08 09'],
  ['待定', '2026 03 05 07 08 09'],
])('the wheels start at %s', (text, parts) => expect(partsOf(text, now).join(' ')).toBe(parts))

test.each([
  ['2026 02 31 09 05 00', '2026 02 28 09 05 00'],
  ['2028 02 30 09 05 00', '2028 02 29 09 05 00'],
  ['2026 04 31', '2026 04 30'],
  ['2026 05 31', '2026 05 31'],
])('%s is kept within its month', (turned, kept) => expect(withinMonth(turned.split(' ')).join(' ')).toBe(kept))

test('a year outside the offered ones is on its wheel as well', () => {
  // The lower bound becomes min(2021, 2015) = 2015, so the years between are offered too.
  const years = wheelsFor(['2015', '06', '01'], [2021, 2036], 3)[0]!.map(year => year.value)
  expect([years[0], years.at(-1)]).toEqual(['2015', '2036'])
})
