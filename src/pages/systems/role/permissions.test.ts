import { expect, test } from 'vitest'
import { areasOf, granted } from './permissions'

const found = (text: string) =>
  areasOf(text).flatMap(({ name, kinds }) =>
    kinds.flatMap(kind => kind.rights.map(right => [name, kind.name, right.text].join('/'))),
  )

test('rights are found by what they allow, by their records and by their area', () => {
  expect(found('入库单：新建')).toEqual(['仓库/入库单/新建'])
  expect(found('入库单')).toEqual(expect.arrayContaining(['仓库/入库单/审核', '仓库/入库单/反审核']))
  expect(found('数据禁止')).toContain('数据禁止//禁止查看进货价')
  expect(areasOf('没有这项')).toEqual([])
})

test('giving and taking rights leaves the others, also unknown ones', () => {
  expect(granted(['own_code', 'ck_r11'], ['ck_r11', 'ck_r13'], true)).toEqual(['own_code', 'ck_r11', 'ck_r13'])
  expect(granted(['own_code', 'ck_r11', 'ck_r13'], ['ck_r11'], false)).toEqual(['own_code', 'ck_r13'])
})
