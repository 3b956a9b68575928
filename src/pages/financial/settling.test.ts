import { describe, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { lineSum, settlementLine, showModal } from '@/common/utils'
import type { Rec } from '@/common/types'
import { shareProblem } from '@/components/line/openItem'
import type { DocumentKind } from '@/frames/document/types'
import { create as offsetForm } from './hedging/pages'
import { create as incomeForm } from './otherin/pages'
import { create as receiptForm } from './receivable/pages'

vi.mock(import('@/common/utils/feedback'), async original => ({ ...(await original()), showModal: vi.fn() }))

const [receipt, offset, income] = [receiptForm, offsetForm, incomeForm].map(({ props }) => props.kind) as [
  DocumentKind,
  DocumentKind,
  DocumentKind,
]
let lastId = 0
const item = (NotChargeAmount: number, more: Rec = {}) => ({ Id: ++lastId, NotChargeAmount, ...more })

/** A document under the user's hands, as its form treats it. */
function open(kind: DocumentKind, stored?: Rec) {
  const keys = kind.lines.map(({ key }) => key)
  const amountKey = kind === offset ? 'Amount' : 'RealRecMoney'
  if (stored) kind.loaded?.(stored)
  const d = reactive<Rec>(stored ?? { [amountKey]: '', ...Object.fromEntries(keys.map(key => [key, []])) })
  if (!stored) kind.sum!(d)
  kind.ready?.(d)
  const events = kind.formEvents!(d, name => name, vi.fn())
  const lines = (side = 0): Rec[] => d[keys[side]!]
  vi.mocked(showModal).mockClear()

  return {
    d,
    lines,
    sides: () => keys.map((_, side) => lines(side)),
    amount: () => d[amountKey],
    shares: (side = 0) => lines(side).map(line => line.Money),
    told: () => vi.mocked(showModal).mock.calls.map(([message]) => message),
    type(amount: number | '') {
      d[amountKey] = amount
    },
    roundOff(clearZero: number | '') {
      d.ClearZero = clearZero
      events.calcClearZero!()
    },
    allot: () => events.autoCalc!(),
    pick(side: number, ...items: (number | Rec)[]) {
      const { toLine, join } = kind.lines[side]!
      const picked = items.map(open => toLine(typeof open === 'number' ? item(open) : open, d))
      lines(side).push(...picked.filter(added => !lines(side).some(line => join!(line, added, d))))
      kind.sum!(d)
    },
    edit(side: number, at: number, shares: Rec) {
      Object.assign(lines(side)[at]!, shares)
      kind.sum!(d)
    },
    remove(side: number, at: number, count = 1) {
      lines(side).splice(at, count)
      kind.sum!(d)
    },
    save: () => kind.check!(d),
  }
}
type Form = ReturnType<typeof open>

describe('a receipt', () => {
  // prettier-ignore
  const cases: [string, (form: Form) => unknown[], unknown[]][] = [
    ['nothing typed', f => [f.pick(0, 100, 50)], [150, 0, 150]],
    ['an amount typed before the items', f => [f.type(120), f.pick(0, 100, 50)], [120, 0, 120]],
    ['a rounding typed before the items', f => [f.roundOff(3), f.pick(0, 100, 50)], [150, 3, 147]],
    ['items added later', f => [f.pick(0, 100), f.pick(0, 50)], [150, 0, 150]],
    ['an emptied rounding', f => [f.pick(0, 100), f.roundOff(3), f.roundOff('')], [100, 0, 100]],
    ['a rounding after the amount', f => [f.pick(0, 100, 50), f.type(120), f.roundOff(3)], [123, 3, 120]],
    ['a rounding after allotting', f => [f.pick(0, 100.5), f.type(100), f.allot(), f.roundOff(0.5)], [100.5, 0.5, 100]],
    ['a corrected rounding', f => [f.pick(0, 100.5), f.type(100), f.roundOff(0.5), f.roundOff(0.3)], [100.3, 0.3, 100]],
    ['more places than money has', f => [f.pick(0, 3.456), f.allot()], [3.456, 0, 3.456]],
  ]
  test.each(cases)('is posted with %s', (_, steps, header) => {
    const form = open(receipt)
    steps(form)
    expect([form.save(), form.told()]).toEqual([undefined, []])
    expect([form.d.RecMoney, form.d.ClearZero, form.amount()]).toEqual(header)
  })

  test('keeps an amount that is too large, says so, and spreads it once there are items enough', () => {
    const form = open(receipt)
    form.type(200)
    form.pick(0, 100.5)
    expect(form.told()).toEqual(['金额与所选明细相差 99.5，请修改金额或明细！'])
    expect(form.save()).toContain('99.5')
    form.pick(0, 150)
    expect([form.amount(), form.shares()]).toEqual([200, [100.5, 99.5]])
    form.remove(0, 0, 2)
    expect(form.amount()).toBe('')
  })

  test('takes no rounding out of an amount that was typed', () => {
    const form = open(receipt)
    form.pick(0, 100.5)
    form.type(100)
    form.allot()
    form.roundOff(1)
    expect([form.amount(), form.save()]).toEqual([100, expect.stringContaining('相差 0.5')])
  })

  test('knows picked items by their key, and stored lines by their source', () => {
    const sale = (TargetBillId: string, open: number) => item(open, { TargetType: '销售单', TargetBillId })
    const [stored, first, second] = [sale('XS0', 10), sale('XS1', 100), sale('XS1', 80)]
    const form = open(receipt, { RealRecMoney: 10, Details: [{ ...settlementLine(stored), Id: first.Id }] })
    for (const picked of [stored, first, second, first]) form.pick(0, picked)
    expect([form.amount(), form.shares()]).toEqual([190, [10, 100, 80]])
  })
})

describe('an offset', () => {
  test('keeps the shares that the user gave its lines, in whichever order, also once it is stored', () => {
    const form = open(offset)
    form.pick(0, 100, 80)
    form.pick(1, 60)
    expect([form.amount(), form.shares()]).toEqual([60, [60, 0]])
    form.edit(0, 1, { Money: 40 })
    form.edit(0, 0, { Money: 20 })
    expect([form.save(), form.amount(), form.shares(), form.shares(1)]).toEqual([undefined, 60, [20, 40], [60]])
    const again = open(offset, JSON.parse(JSON.stringify(form.d)))
    expect([again.save(), again.shares()]).toEqual([undefined, [20, 40]])
  })

  test('spreads an amount typed before the items, with the places of money', () => {
    const form = open(offset)
    form.type(30.456)
    form.pick(0, 100)
    form.pick(1, 60)
    expect([form.amount(), form.shares(), form.shares(1)]).toEqual([30.46, [30.46], [30.46]])
  })

  test.each([
    ['', '请输入核销金额！'],
    [0, '核销金额不能为0！'],
  ] as const)('is not saved with the amount "%s"', (amount, problem) => {
    const form = open(offset)
    form.pick(0, 100)
    form.pick(1, 60)
    form.type(amount)
    expect(form.save()).toBe(problem)
  })
})

describe.each([
  ['receipt', receipt],
  ['offset', offset],
])('whatever is done to a %s, in whichever order', (_, kind) => {
  function randomStep(form: Form, below: (limit: number) => number) {
    const side = below(kind.lines.length)
    const at = below(form.lines(side).length)
    const money = (most: number) => below(most * 100) / 100
    const open = () => [money(200), money(200), 100, 3.456, kind === receipt ? -20 : 50][below(5)]!
    function edit() {
      const line = form.lines(side)[at]
      const shares = { Money: money(100), ClearZero: kind === receipt ? below(3) : 0 }
      if (line?.NotChargeAmount > 0 && !shareProblem({ ...line, ...shares }, '应收')) form.edit(side, at, shares)
    }
    const steps = [
      () => form.pick(side, open()),
      () => form.pick(side, open(), open()),
      () => form.type(below(5) ? money(250) : ''),
      () => form.roundOff(kind === receipt && below(4) ? money(5) : ''),
      () => (below(4) ? form.remove(side, at) : form.remove(side, 0, Infinity)),
      form.allot,
      edit,
      edit,
    ]
    steps[below(steps.length)]!()
  }

  const isWithinItem = (line: Rec) =>
    line.NotChargeAmount < 0 ? line.Money === line.NotChargeAmount && !line.ClearZero : !shareProblem(line, '应收')

  test('no line exceeds its item, and what is posted adds up and is what the page showed', () => {
    let saves = 0
    for (let seed = 1; seed <= 100; seed++) {
      let state = seed * 7919
      const below = (limit: number) => {
        state = (state * 48271) % 2147483647
        return Math.floor((state / 2147483647) * limit)
      }
      const form = open(kind)
      for (let step = 0; step < 20; step++) {
        const where = `seed ${seed}, step ${step}`
        randomStep(form, below)
        expect(form.sides().flat().every(isWithinItem), where).toBe(true)
        if (below(3)) continue

        const seen = JSON.parse(
          JSON.stringify({ amount: form.amount(), clearZero: form.d.ClearZero, sides: form.sides() }),
        )
        const addsUp = (lines: Rec[]) =>
          lineSum(lines, 'Money') === seen.amount && lineSum(lines, 'ClearZero') === Number(seen.clearZero ?? 0)
        if (form.save()) continue
        saves++
        expect(form.amount(), where).toBe(seen.amount)
        expect(form.sides().every(addsUp), where).toBe(true)
        if (seen.sides.every(addsUp)) expect(form.sides(), where).toEqual(seen.sides)
        if (kind === receipt) expect(form.d.RecMoney, where).toBe(lineSum(form.lines(), 'Money', 'ClearZero'))
      }
    }
    expect(saves).toBeGreaterThan(150)
  })
})

test('a total that was typed over is worked out from its charge lines again', () => {
  const d = { RealRecMoney: 9, Details: [{ Money: 0.1 }, { Money: 0.2 }] }
  expect([income.check!(d), d.RealRecMoney]).toEqual([undefined, 0.3])
})

test.each([
  ['all of it', 3.456, 0, 3.456, undefined],
  ['a part', 100, 3, 50, undefined],
  ['more than is open', 100, 3, 98, '收款抹零与本次收款不能大于未收金额！'],
  ['less than nothing', 100, 0, -1, '金额不能小于0！'],
  ['a return, which is settled whole', -20, 0, -20, undefined],
])('a line can settle %s', (_, NotChargeAmount, ClearZero, Money, problem) =>
  expect(shareProblem({ NotChargeAmount, ClearZero, Money }, '应收')).toBe(problem),
)
