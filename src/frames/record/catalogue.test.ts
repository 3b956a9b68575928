import { expect, test } from 'vitest'
import { startsFiltered } from './catalogue'

test.each([
  [{ ClassId: '7' }, { ClassId: '水泵' }, { ClassId: '7', ClassName: '水泵' }],
  [{ ClassId: -2 }, { ClassId: '未分类' }, {}],
  [{ ClassId: '' }, { ClassId: '水泵' }, {}],
  [{ ClassId: 7 }, {}, {}],
])('a list filtered by %j, shown as %j, presets %j', (query, names, preset) => {
  expect(startsFiltered('Class')!(query, {}, names as Record<string, string>)).toEqual(preset)
})
