/*
 * Checks when the filter of a list becomes a new record's first values.
 */
import { expect, test } from 'vitest'
import { startsFiltered } from './catalogue'

// -2 and '' fail the test for a positive id; the last case lacks only the name.
test.each([
  [{ GoodsClassId: '7' }, { GoodsClassId: '水泵' }, { GoodsClassId: '7', GoodsClassName: '水泵' }],
  [{ GoodsClassId: -2 }, { GoodsClassId: '未分类' }, {}],
  [{ GoodsClassId: '' }, { GoodsClassId: '水泵' }, {}],
  [{ GoodsClassId: 7 }, {}, {}],
])('a list filtered by %j, shown as %j, presets %j', (query, names, preset) => {
  expect(startsFiltered('GoodsClass')!(query, {}, names as Record<string, string>)).toEqual(preset)
})
