/*
 * Checks the value helpers with tables of input and expected result, so each row is a rule that
 * callers may lean on. The rows are independent of each other; one test alone writes a company
 * setting to the store. The hook empties the store first each time, which keeps that setting from
 * reaching other rows.
 */
import { beforeEach, expect, test } from 'vitest'
import { store } from '@/platform/store'
import { getDisance } from './distance'
import { decimalFmt, qtyFmt, readNumber, sumMoney } from './numbers'
import { miniNullHandle } from './records'
import { getFileExt, getFileName, getWxFileName, isMobile, isNull, parseHttpsUrl, same } from './text'

beforeEach(() => store.clear())

// Zero, false and '0' are values. A full-width blank, the entity &nbsp; in either case and an
// empty array are not.
test.each([
  [null, true],
  [' \u3000\u00a0\n', true],
  [' &nbsp;&NBSP; ', true],
  [[], true],
  [0, false],
  [false, false],
  ['0', false],
])('%j counts as blank: %s', (value, blank) => expect(isNull(value)).toBe(blank))

// A bare == cannot stand in here: it would take 0 and '' as equal, and null and '' as different.
test.each([
  [1, '1', true],
  [null, '', true],
  [0, '', false],
  [0, undefined, false],
  ['a', 'A', false],
])('codes %j and %j are the same: %s', (a, b, equal) => expect(same(a, b)).toBe(equal))

// The prefixes 86 and 17951 may precede the eleven digits, as in 17951 14512345678. Length is not
// enough: 15412345678 has eleven digits and fails.
test.each([
  ['13912345678', true],
  ['8613912345678', true],
  ['1795114512345678', true],
  ['15412345678', false],
  ['139 1234 5678', false],
  ['1391234567', false],
  ['139123456789', false],
  ['', false],
])('%s is a mobile number: %s', (text, mobile) => expect(isMobile(text)).toBe(mobile))

// Without a dot, or with only a leading one, the extension is the whole name in lower case. Only
// the scheme of an address changes, not a later "http" in its path. The cast gives these differing
// functions one signature.
test.each([
  [getFileName, 'a/b/c.png', 'c.png'],
  [getFileName, undefined, ''],
  [getFileExt, 'a.b/backup.tar.GZ', 'gz'],
  [getFileExt, 'README', 'readme'],
  [getFileExt, '.Profile', '.profile'],
  [getWxFileName, 'https://tmp/x.jpg', 'x.jpg'],
  [parseHttpsUrl, 'http://a.cn/http', 'https://a.cn/http'],
  [parseHttpsUrl, 'https://a.cn', 'https://a.cn'],
] as [(text?: any) => string, string | undefined, string][])('%o of %s is %s', (read, text, result) =>
  expect(read(text)).toBe(result),
)

test('only fields without a value are emptied', () => {
  const record = { a: null, b: 0, c: undefined, d: false }
  miniNullHandle(record)
  expect(record).toEqual({ a: '', b: 0, c: '', d: false })
})

test.each([
  ['12.5kg', 12.5],
  [' -3.7', -3.7],
  ['1e2', 100],
  ['.', undefined],
  ['', undefined],
  [NaN, undefined],
  ['Infinity', undefined],
  [null, undefined],
])('%j reads as %j', (typed, number) => expect(readNumber(typed)).toBe(number))

// An exact tie goes upwards, so 0.125 becomes 0.13 but -0.125 becomes -0.12. For zero places the
// result still has two decimals. As toBe tells -0 from 0, -0.001 has to give a plain 0.
test.each([
  [0.125, 2, 0.13],
  [-0.125, 2, -0.12],
  [2.675, 2, 2.68],
  [0.1 + 0.2, 2, 0.3],
  // 1.005 has no exact double and lies just below
  [1.005, 2, 1],
  [-0.001, 2, 0],
  ['12.34567', 0, 12.35],
  ['abc', 2, 0],
])('money %j with %i places is %d', (value, places, rounded) => expect(decimalFmt(value, places)).toBe(rounded))

test('money follows the company, quantities have three places', () => {
  store.set('userdata', JSON.stringify({ SystemSet: { CustomDecimalPlaces: '4' } }))
  expect(decimalFmt(3.14159)).toBe(3.1416)
  expect(qtyFmt('12.34567', 0)).toBe(12.346)
})

// A plain sum of 0.1 and 0.2 is 0.30000000000000004, so this exact match also needs the total
// rounded.
test('a sum survives rows without an amount', () =>
  expect(sumMoney([{ Money: 0.1 }, {}, { Money: '0.2' }, { Money: null }], 'Money')).toBe(0.3))

// Each point is latitude, then longitude. One degree along the equator is 6378137 × π / 180 =
// 111319.491 m.
test.each([
  [[0, 0, 0, 1], 111319.491],
  [[30.27, 120.15, 31.23, 121.47], 165429.294],
  [[30, 120, 30, 120], 0],
  [[0, 0, 0, 180], Math.PI * 6378137],
])('the distance of %j is %d m', ([a, b, c, d], metres) => expect(getDisance(a, b, c, d)).toBeCloseTo(metres, 2))
