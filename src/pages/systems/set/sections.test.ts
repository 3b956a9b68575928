import { expect, test } from 'vitest'
import type { LooseRec } from '@/common/types'
import { choiceOf, choose, nameChoices, sections, type ChoiceRow } from './sections'

const rowOf = (label: string) => sections.flatMap(({ rows }) => rows).find(row => row.label === label) as ChoiceRow
const pick = (row: ChoiceRow, text: string, set: LooseRec) =>
  choose(
    row,
    set,
    row.options.find(option => option.text === text)!,
  )

test.each<[label: string, set: LooseRec, shown: string]>([
  ['价格保留小数', { CustomDecimalPlaces: '3' }, '后三位'],
  ['入库业务，货品单价默认', { StockInPriceType: 'ZOutPrice', StockInPriceTypeName: '最近出库价' }, '最近出库价'],
  ['开单时仓库默认', { BillWithDefaultStock: 5 }, '为空'],
  ['服务工单派工/转派时候，默认处理环节', { NextProcedure: 0 }, '修品检测'],
  ['服务工单派工/转派时候，默认处理环节', { NextProcedure: '' }, '系统默认'],
  ['业务回访环节在', {}, '审核关闭前'],
  ['业务回访环节在', { AfterServiceCall: 0 }, '审核关闭前回访'],
  ['工单添加 “配件” 厂付时默认价格', {}, '进货价'],
  ['采购单审核后', {}, '自动入库'],
  ['采购单审核后', { PurchaseNoIn: true, PurchaseBuildInOut: true }, '生成待审核的入库单'],
])('%s with %o shows %s', (label, set, shown) => expect(choiceOf(rowOf(label), set)).toBe(shown))

test('a choice over two switches writes both', () => {
  const set = {}
  const row = rowOf('销售单审核后')
  pick(row, '生成待审核的出库单', set)
  expect(set).toEqual({ SellNoOut: false, SellBuildOut: true })
  pick(row, '不自动生成出库单', set)
  expect(set).toEqual({ SellNoOut: true, SellBuildOut: false })
  pick(row, '自动出库', set)
  expect(set).toEqual({ SellNoOut: false, SellBuildOut: false })
})

test('the text of a choice is kept beside it, where the record has a place for it', () => {
  const set: LooseRec = { GoodsCostMode: 5, GoodsCostModeName: '旧名称' }
  nameChoices(set)
  expect(set.GoodsCostModeName).toBe('个别指定法(批次价)')
  pick(rowOf('价格保留小数'), '后四位', set)
  pick(rowOf('开单时仓库默认'), '(本人)上一单', set)
  expect(set).toMatchObject({ CustomDecimalPlaces: 4, CustomDecimalPlacesName: '后四位', BillWithDefaultStock: 1 })
  expect(set).not.toHaveProperty('BillWithDefaultStockName')
})

test('a code that is missing or unknown gets no name of ours', () => {
  const set = { StockInPriceType: 'ZOutPrice' }
  nameChoices(set)
  expect(set).toEqual({ StockInPriceType: 'ZOutPrice' })
})
