/*
 * Renders the cards, headings and totals of the warehouse document kinds as JSON and matches
 * patterns against that text. One table checks which rows a kind's line card shows, the other that
 * money disappears with `noMoney`.
 */
import { expect, test, vi } from 'vitest'
import type { Ctx } from '@/frames/types'
import { allocate } from './allocate/kind'
import { broughtBack } from './broughtback/kind'
import { disassembling } from './disassembling/kind'
import { scrapRetrofit } from './scrapretrofit/kind'
import { stockCheck } from './stockcheck/kind'
import { stockIn } from './stockin/kind'
import { stockOut } from './stockout/kind'

vi.mock('@/shell', () => ({ openPage: vi.fn(), page: vi.fn(), usePage: vi.fn() }))

const line = { Name: '支架', Qty: 2, Price: 5, Total: 10, UnitName: '副' }
/**
 * The header has the same numbers as its single line, 2 * 5 = 10, so the expected sums fit whether
 * a kind takes them from the header or, as disassembling does, from the lines.
 */
const document = {
  BillId: 'RK1',
  Name: '空调',
  Qty: 2,
  Price: 5,
  Total: 10,
  Details: [line],
}

test.each([
  [stockOut, 'form', /批次号：出1.*批次号：入1/, /生产日期/],
  [stockOut, 'view', /批次号：出1/, /入1/],
  [disassembling, 'form', /编号：.*规格：/, /品牌|属性/],
] as const)('line %# shows the rows of its kind', ({ lines: [goods] }, on, shows, lacks) => {
  const batches = { StockInBatchExpiredBillId: '出1', StockInBatchBillId: '入1', ProductCreatedTime: '2026-01-05' }
  const c: Ctx = { R: {}, noMoney: false, noTel: false, approval: false, params: {} }
  // Brand and attribute are put into the line so that their absence from the disassembling card
  // proves something.
  const card = JSON.stringify(goods!.card({ ...line, ...batches, ProductBrandName: '华越', Attr: '材料' }, on, c))
  expect(card).toMatch(shows)
  expect(card).not.toMatch(lacks)
})

test.each([stockIn, stockOut, allocate, broughtBack, stockCheck, disassembling, scrapRetrofit])(
  '$name shows money only to those who may see it',
  ({ noMoney = false, list, lines: [goods] }) => {
    // The order of these pieces matters: the pattern for visible money expects its sums one after
    // the other in this string.
    const shown = (barred: boolean) => {
      const c: Ctx = { R: {}, noMoney: barred, noTel: false, approval: false, params: {} }
      const cards = (['form', 'view'] as const).map(on => goods!.card(line, on, c))
      return JSON.stringify([
        list.card(document, c),
        cards,
        goods!.heading(document, c),
        goods!.totals!(document, c, 'form'),
      ])
    }
    expect(shown(true)).not.toMatch(/¥|单价|金额/)
    // Quantities must survive, so an empty rendering cannot pass for hidden money.
    expect(shown(true)).toContain('数量：2')
    // Kinds that declare `noMoney` themselves are left out, having no sums to show.
    if (!noMoney) expect(shown(false)).toMatch(/合计：¥10.*单价：5，金额：10.*合计金额：¥10.*金额：¥ 10/)
  },
)
