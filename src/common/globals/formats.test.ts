/*
 * Checks the date and text helpers through tables of input and expected text. Local time and the
 * back end's UTC fields have separate tables, because the same text with a zone shows differently
 * in each.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { FieldName } from '../types'
import * as globals from '.'

// Gives the real clock back even when a test with a fixed one fails.
afterEach(() => vi.useRealTimers())

/**
 * Months count from 0, so 2 is March. The single digits show whether padding works.
 */
const tuesday = new Date(2024, 2, 5, 7, 8, 9, 45)
// Only the first run of a letter is replaced, hence the "EE" left over in "1 二 EE". The row ending
// in "Z" turns 23:08 into 07:08 of the next day, so the tests need a local time eight hours ahead
// of UTC.
test.each([
  [tuesday, undefined, '2024-03-05 07:08'],
  [tuesday, 'yyyy-MM-dd HH:mm:ss', '2024-03-05 07:08:09'],
  [tuesday, 'yy/M/d h:m', '24/3/5 7:8'],
  [tuesday, 'q E EE', '1 二 EE'],
  [tuesday, 'EE', '周二'],
  [tuesday, 'EEE', '星期二'],
  [tuesday, 'MM-dd MM', '03-05 MM'],
  [tuesday, 's.S', '9.45'],
  [new Date(2024, 0, 1, 0, 30), 'hh:mm', '12:30'],
  [new Date(2024, 0, 1, 12, 30), 'hh:mm', '12:30'],
  ['2024-03-05T07:08:09', undefined, '2024-03-05 07:08'],
  ['2024-03-04T23:08:09Z', undefined, '2024-03-05 07:08'],
  ['2024-03-05', undefined, '2024-03-05 00:00'],
  [tuesday.getTime(), 'HH', '07'],
  ['', undefined, ''],
  ['工单 1', undefined, '工单 1'],
  ['2024-13-05', undefined, '2024-13-05'],
])('%s as %s is %s in local time', (value, pattern, text) => expect(globals.formatDate(value, pattern)).toBe(text))

test.each([
  ['2024-03-05T23:30:00+08:00', '2024-03-05 15:30'],
  ['2024-03-05T23:30:00Z', '2024-03-05 23:30'],
  ['2024-03-05T23:30:00.1234567', '2024-03-05 23:30'],
  ['2024-03-05 23:30', '2024-03-05 23:30'],
  ['2024-03-05', '2024-03-05 00:00'],
  ['2024年03月05日', '2024-03-05 00:00'],
  ['2024/3/5 7:08', '2024-03-05 07:08'],
  [null, ''],
  ['待定', '待定'],
])('the back end time %s shows as %s, and again after saving', (value, text) => {
  expect(globals.utcToLocal(value)).toBe(text)
  // The shown text carries no zone and is read as UTC, so 15:30 stays 15:30 instead of moving
  // again.
  expect(globals.utcToLocal(globals.utcToLocal(value))).toBe(text)
})

test('a loaded record gets the dates that inputs hold, however often', () => {
  const items = (InputType: string, ...names: FieldName[]) =>
    names.map(InputName => ({ InputName, FieldName: InputName, TitleName: '', InputType }))
  // `InTime` has a type that isn't converted and `PlanDate` sits in a list that `fmtData` doesn't
  // read, so both must stay raw. The null stands for a gap in a row.
  const layout = {
    TopList: items('date', 'BillDate'),
    CenterList: [items('datetime', 'SubscribeTime'), null],
    BottomList: items('time', 'InTime'),
    CenterBottomList: items('date', 'PlanDate'),
  }
  const raw = '2024-03-05T23:30:00'
  const record = { BillDate: raw, SubscribeTime: raw, InTime: raw, PlanDate: raw }
  // The second round starts from the converted values.
  for (let times = 0; times < 2; times++) {
    globals.fmtData(layout, record)
    expect(record).toEqual({ BillDate: '2024-03-05', SubscribeTime: '2024-03-05 23:30', InTime: raw, PlanDate: raw })
  }
  expect(globals.formatShortDate(record.BillDate)).toBe('2024年03月05日')
})

// A time ahead of the clock has a negative distance, which no unit fits, so 13:00 gives 刚刚. 11:01
// of the day before is 25 hours away and shows as a date.
test.each([
  ['2024-03-05 12:00:01', '59秒前'],
  ['2024-03-05 12:01:00', '刚刚'],
  ['2024-03-05 13:00:00', '刚刚'],
  ['2024-03-05 08:30:00', '3小时前'],
  ['2024-03-04 11:01:00', '2024-03-04 11:01'],
  ['', ''],
  ['昨天', '昨天'],
])('at one minute past noon %s is %s', (text, shown) => {
  vi.useFakeTimers({ now: new Date(2024, 2, 5, 12, 1) })
  expect(globals.format(text)).toBe(shown)
  expect(globals.nowTime()).toBe('2024-03-05 12:01:00')
})

// The calls run while the table is built, before any test. 1500 minutes are 25 hours, so one day
// and one hour; 1440 leave no hours to name.
test.each([
  [globals.humanize(86400000), '1天前'],
  [globals.humanize(999), '刚刚'],
  [globals.formatDur(1500), '1天1小时'],
  [globals.formatDur('1440'), '1天'],
  [globals.formatDur(59), '0小时'],
  [globals.formatDur(null), '0小时'],
  [globals.substr('一二三四', 3), '一二三...'],
  [globals.substr('一二三', 3), '一二三'],
  [globals.substr(undefined, 3), ''],
  [globals.substr(5, 3), ''],
  [globals.formatDate('2024-03-05 07:08:09', null), '2024-03-05 07:08'],
  [globals.formatImg('a/bgimg/b/bgimg/c.png'), 'a/xx_bgimg/b/bgimg/c.png'],
  [globals.formatImg(''), '/static/none.png'],
])('%s is %s', (shown, expected) => expect(shown).toBe(expected))
