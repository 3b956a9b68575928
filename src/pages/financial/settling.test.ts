/*
 * Drives the receipt and the offset through the hooks of their forms and checks amounts, line
 * shares and messages. `open` holds one reactive document and turns each user action into a hook
 * call: `linesChanged`, a field's `typed` or a form event. Most tests run fixed steps with known
 * numbers; one group runs seeded random steps on both kinds and checks rules instead. There
 * `watched` wraps the same actions to note what the user gave. The forms share one mocked
 * `showModal`, so `open` clears its calls.
 */
import { describe, expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { lineSum, settlementLine, showModal } from '@/common/utils'
import type { Rec } from '@/common/types'
import { shareProblem } from '@/components/line/openItem'
import type { DocumentKind } from '@/frames/document/types'
import { create as offsetForm } from './hedging/pages'
import { create as receiptForm } from './receivable/pages'

// Only `showModal` is replaced; the module's other functions stay real. Its recorded calls are
// what `told` reads.
vi.mock(import('@/common/utils/feedback'), async original => ({ ...(await original()), showModal: vi.fn() }))

/**
 * The kinds are taken from the real form pages, so the tests run with the configuration the pages
 * use.
 */
const [receipt, offset] = [receiptForm, offsetForm].map(({ props }) => props.kind as DocumentKind)
let lastId = 0
/**
 * A fresh `Id` each time keeps `join` from taking two picks for the same item. `more` comes last
 * and may override it.
 */
const item = (NotChargeAmount: number, more: Rec = {}) => ({ Id: ++lastId, NotChargeAmount, ...more })

/** A document under the user's hands, as its form treats it. */
function open(kind: DocumentKind, stored?: Rec) {
  const keys = kind.lines.map(({ key }) => key)
  const amountKey = kind === offset ? 'Amount' : 'RealRecMoney'
  // `markStored` remembers line objects by identity and `isStored` looks up the raw ones, so this
  // must run before `reactive` wraps the document.
  if (stored) kind.loaded?.(stored)
  const d = reactive<Rec>(stored ?? { [amountKey]: '', ...Object.fromEntries(keys.map(key => [key, []])) })
  // Gives a new document its starting state without lines. A stored one gets its state from
  // `ready` instead, which also counts its shares as given.
  if (!stored) kind.linesChanged!(d)
  kind.ready?.(d)
  const events = kind.formEvents!(d, name => name, vi.fn())
  const lines = (side = 0): Rec[] => d[keys[side]!]
  // The mock is shared by all forms, so messages told to an earlier one must not count here.
  vi.mocked(showModal).mockClear()

  return {
    d,
    lines,
    sides: () => keys.map((_, side) => lines(side)),
    amount: () => d[amountKey],
    shares: (side = 0) => lines(side).map(line => line.Money),
    told: () => vi.mocked(showModal).mock.calls.map(([message]) => message),
    // `typed` forgets the remembered amount, so even the number already shown counts as newly
    // typed.
    type(amount: number | '') {
      d[amountKey] = amount
      kind.fields?.[amountKey]?.typed?.(d)
    },
    roundOff(clearZero: number | '') {
      d.ClearZero = clearZero
      events.calcClearZero!()
    },
    allot: () => events.autoCalc!(),
    pick(side: number, ...items: (number | Rec)[]) {
      const { toLine, join } = kind.lines[side]!
      const picked = items.map(open => toLine(typeof open === 'number' ? item(open) : open, d))
      // Items are compared with the lines already there, not with each other, because the filter
      // finishes before anything is pushed.
      lines(side).push(...picked.filter(added => !lines(side).some(line => join!(line, added, d))))
      kind.linesChanged!(d)
    },
    edit(side: number, at: number, shares: Rec) {
      // The shares are written before the hook runs, and the hook receives the changed line
      // itself. Empty `shares` stand for a line that was only looked at.
      kind.linesChanged!(d, Object.assign(lines(side)[at]!, shares))
    },
    remove(side: number, at: number, count = 1) {
      lines(side).splice(at, count)
      kind.linesChanged!(d)
    },
    save: () => kind.check!(d),
  }
}
type Form = ReturnType<typeof open>

// Each case puts its steps in an array so that one expression runs them in order. The last array
// holds `RecMoney`, `ClearZero` and the amount. With 50 and 60 left after a removal, a typed 120
// gives way to 110.
describe('a receipt', () => {
  // prettier-ignore
  const cases: [string, (form: Form) => unknown[], unknown[]][] = [
    ['nothing typed', f => [f.pick(0, 100, 50)], [150, 0, 150]],
    ['an amount typed before the items', f => [f.type(120), f.pick(0, 100, 50)], [120, 0, 120]],
    ['a rounding typed before the items', f => [f.roundOff(3), f.pick(0, 100, 50)], [150, 3, 147]],
    ['items added later', f => [f.pick(0, 100), f.pick(0, 50)], [150, 0, 150]],
    ['an amount typed before the first items', f => [f.type(150), f.pick(0, 100, 50), f.pick(0, 60)], [150, 0, 150]],
    ['the offered amount typed again', f => [f.pick(0, 100, 50), f.type(150), f.pick(0, 60)], [150, 0, 150]],
    ['an item after allotting', f => [f.pick(0, 100, 50), f.type(120), f.allot(), f.pick(0, 60)], [120, 0, 120]],
    ['an item exchanged', f => [f.type(120), f.pick(0, 100, 50), f.pick(0, 90), f.remove(0, 0)], [120, 0, 120]],
    ['too little left for the amount', f => [f.pick(0, 100, 50, 60), f.type(120), f.remove(0, 0)], [110, 0, 110]],
    ['an item too many', f => [f.pick(0, 100, 50, 60), f.type(120), f.remove(0, 2)], [120, 0, 120]],
    ['an emptied amount', f => [f.type(80), f.pick(0, 100), f.type(''), f.pick(0, 50)], [130, 0, 130]],
    ['an item after an edit', f => [f.type(80), f.pick(0, 100), f.edit(0, 0, { Money: 9 }), f.pick(0, 50)], [59, 0, 59]],
    ['a line looked at after the amount', f => [f.pick(0, 100, 50), f.type(120), f.edit(0, 0, {})], [120, 0, 120]],
    ['an emptied rounding', f => [f.pick(0, 100), f.roundOff(3), f.roundOff('')], [100, 0, 100]],
    ['a rounding after the amount', f => [f.pick(0, 100, 50), f.type(120), f.roundOff(3)], [123, 3, 120]],
    ['a rounding after allotting', f => [f.pick(0, 100.5), f.type(100), f.allot(), f.roundOff(0.5)], [100.5, 0.5, 100]],
    ['a corrected rounding', f => [f.pick(0, 100.5), f.type(100), f.roundOff(0.5), f.roundOff(0.3)], [100.3, 0.3, 100]],
    ['more places than money has', f => [f.pick(0, 3.456), f.allot()], [3.456, 0, 3.456]],
  ]
  test.each(cases)('is posted with %s', (_, steps, header) => {
    const form = open(receipt)
    steps(form)
    // Saving comes first, since it settles what is still waiting in the header and turns an empty
    // rounding into 0. The header is read only afterwards.
    expect([form.save(), form.told()]).toEqual([undefined, []])
    expect([form.d.RecMoney, form.d.ClearZero, form.amount()]).toEqual(header)
  })

  test('keeps an amount that is too large, says so, and spreads it once there are items enough', () => {
    const form = open(receipt)
    form.type(200)
    form.pick(0, 100.5)
    // 200 typed less 100.5 open leaves 99.5.
    expect(form.told()).toEqual(['金额与所选明细相差 99.5，请修改金额或明细！'])
    expect(form.save()).toContain('99.5')
    form.pick(0, 150)
    // The new item closes the gap: 200 - 100.5 = 99.5, well within its 150.
    expect([form.amount(), form.shares()]).toEqual([200, [100.5, 99.5]])
    form.remove(0, 0, 2)
    expect(form.amount()).toBe('')
  })

  test('takes no rounding out of an amount that was typed', () => {
    const form = open(receipt)
    form.pick(0, 100.5)
    form.type(100)
    form.allot()
    // 100 paid and 1 rounded off make 101, which is 0.5 more than the item's 100.5. The typed 100
    // stays and the save is refused.
    form.roundOff(1)
    expect([form.amount(), form.save()]).toEqual([100, expect.stringContaining('相差 0.5')])
  })

  test('takes a rounding and a lower amount out of the untouched lines first', () => {
    const form = open(receipt)
    form.pick(0, 100, 50, 30)
    // Typing the share a line already has changes no sum, but still marks the line as given. Only
    // the 50 remains untouched, so it alone gives up the 3 and later drops to 140 - 100 - 30 = 10.
    form.edit(0, 0, { Money: 100 })
    form.edit(0, 2, { Money: 30 })
    form.roundOff(3)
    expect(form.shares()).toEqual([100, 47, 30])
    form.type(140)
    expect([form.save(), form.shares()]).toEqual([undefined, [100, 10, 30]])
  })

  test.each([
    ['once it has been left', 3, 147],
    ['but not while it is typed', '3.', 150],
  ])('follows a rounding that was entered before its stored lines came, %s', async (_, ClearZero, amount) => {
    const form = open(receipt, { RealRecMoney: 150, ClearZero, Details: [settlementLine(item(150))] })
    // `ready` looks at the rounding in `nextTick`, so the header has not moved before this. The
    // text "3." counts as still being typed and is left alone.
    await nextTick()
    expect([form.d.ClearZero, form.amount()]).toEqual([ClearZero, amount])
  })

  test('knows picked items by their key, and stored lines by their source', () => {
    const sale = (TargetBillId: string, open: number) => item(open, { TargetType: '销售单', TargetBillId })
    const [stored, first, second] = [sale('XS0', 10), sale('XS1', 100), sale('XS1', 80)]
    // The stored line deliberately carries the `Id` of `first`. It is matched by its source XS0,
    // so picking `stored` adds nothing while `first` is still added. `second` has the source of
    // `first` but its own `Id`, so it is added too; the repeated `first` is not.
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
    // The offset comes to the smaller side, 60, spread from the first line on.
    expect([form.amount(), form.shares()]).toEqual([60, [60, 0]])
    // With 40 given to the second line, the untouched first one drops to 60 - 40 = 20. The next
    // edit types that same 20, which only marks it as given.
    form.edit(0, 1, { Money: 40 })
    form.edit(0, 0, { Money: 20 })
    expect([form.save(), form.amount(), form.shares(), form.shares(1)]).toEqual([undefined, 60, [20, 40], [60]])
    // The JSON copy has new line objects, so nothing noted for the first form carries over and all
    // shares count as stored.
    const again = open(offset, JSON.parse(JSON.stringify(form.d)))
    expect([again.save(), again.shares()]).toEqual([undefined, [20, 40]])
  })

  test('keeps shares that were typed before the other side had lines', () => {
    const form = open(offset)
    form.pick(0, 100, 50)
    form.edit(0, 0, { Money: 20 })
    form.edit(0, 1, { Money: 40 })
    // Both lines of the first side are given and hold it at 20 + 40 = 60, so the new item of 200
    // takes only 60.
    form.pick(1, 200)
    form.edit(1, 0, { Money: 60 })
    expect([form.save(), form.amount(), form.shares(), form.shares(1)]).toEqual([undefined, 60, [20, 40], [60]])
  })

  // Lists every order of distinct numbers. The empty list yields one empty order, without which
  // the recursion would return nothing.
  const orders = (left: number[]): number[][] =>
    left.length ? left.flatMap(one => orders(left.filter(other => other !== one)).map(rest => [one, ...rest])) : [[]]

  test('takes 30 and 40 against 20 and 50 in every order', () => {
    for (const order of orders([0, 1, 2, 3])) {
      const form = open(offset)
      form.pick(0, 100, 50)
      form.pick(1, 20, 200)
      // The numbers 0 to 3 name two lines on each of two sides: `at >> 1` is the side and `at % 2`
      // the line. Each side ends at 70, as 30 + 40 and 20 + 50.
      for (const at of order) form.edit(at >> 1, at % 2, { Money: [30, 40, 20, 50][at] })
      expect([form.save(), form.told(), form.amount()], `${order}`).toEqual([undefined, [], 70])
      expect([...form.shares(), ...form.shares(1)], `${order}`).toEqual([30, 40, 20, 50])
    }
  })

  test.each<[string, (form: Form) => unknown, number[], number[]]>([
    ['a further item', f => f.pick(0, 30), [20, 40, 10], [70]],
    ['a new amount', f => f.type(65), [25, 40], [65]],
    ['the shown amount typed again', f => f.type(60), [20, 40], [60]],
    ['allotting', f => f.allot(), [60, 0], [60]],
  ])('is refused while stored and typed shares differ, until %s evens them out', (_, step, ...shares) => {
    const stored = (open: number, Money: number) => item(open, { Money })
    const form = open(offset, {
      Amount: 60,
      RecDetails: [stored(100, 20), stored(50, 40)],
      DueDetails: [stored(200, 60)],
    })
    // The stored 20 and 40 may not move for an edit on the other side, so the sides stand at 60
    // and 70. Nothing is said until the save.
    form.edit(1, 0, { Money: 70 })
    expect([form.told(), form.save(), form.shares()]).toEqual([[], expect.stringContaining('相差 10'), [20, 40]])
    // A further item takes up the missing 10, a typed amount moves given shares on both sides, and
    // allotting spreads the amount afresh from the first line.
    step(form)
    expect([form.save(), form.shares(), form.shares(1)]).toEqual([undefined, ...shares])
  })

  test('keeps both an amount and the shares that were typed after it, and tells their difference', () => {
    const form = open(offset)
    form.type(90)
    form.pick(0, 100)
    form.edit(0, 0, { Money: 20 })
    form.pick(1, 200)
    // The amount of 90 was typed before the share of 20 and may not overwrite it, so 90 - 20 = 70
    // stays open. The next item fills it.
    expect([form.save(), form.amount(), form.shares()]).toEqual([expect.stringContaining('相差 70'), 90, [20]])
    form.pick(0, 100)
    expect([form.save(), form.shares(), form.shares(1)]).toEqual([undefined, [20, 70], [90]])
  })

  test('spreads an amount typed before the items, with the places of money', () => {
    const form = open(offset)
    form.type(30.456)
    form.pick(0, 100)
    form.pick(1, 60)
    expect([form.amount(), form.shares(), form.shares(1)]).toEqual([30.46, [30.46], [30.46]])
  })

  // An empty amount is refused before anything is spread. A 0 is spread first and refused because
  // every line then comes to nothing.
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
  type Below = (limit: number) => number
  // A Lehmer generator: the same seed repeats the same steps, so a failure can be replayed from
  // its message. The state stays between 1 and 2147483646, so results run from 0 to `limit - 1`,
  // and a limit of 0 gives 0.
  function randomFrom(seed: number): Below {
    let state = seed * 7919
    return limit => {
      state = (state * 48271) % 2147483647
      return Math.floor((state / 2147483647) * limit)
    }
  }

  function randomStep(form: Form, below: Below) {
    const side = below(kind.lines.length)
    // On a side without lines this is 0, which points at no line; the steps below have to cope
    // with that.
    const at = below(form.lines(side).length)
    const money = (most: number) => below(most * 100) / 100
    const open = () => [money(200), money(200), 100, 3.456, kind === receipt ? -20 : 50][below(5)]!
    function edit() {
      const line = form.lines(side)[at]
      const shares = { Money: money(100), ClearZero: kind === receipt ? below(3) : 0 }
      // Only shares that `shareProblem` accepts are entered, and returns are passed over because
      // they are settled whole.
      if (line?.NotChargeAmount > 0 && !shareProblem({ ...line, ...shares }, '应收')) form.edit(side, at, shares)
    }
    // These are functions so that only the drawn step runs and uses up random numbers. `edit`
    // stands twice to come up more often.
    const steps = [
      () => form.pick(side, open()),
      () => form.pick(side, open(), open()),
      () => form.type(below(5) ? [money(250), money(250), 100, form.amount()][below(4)] : ''),
      () => form.roundOff(kind === receipt && below(4) ? money(5) : ''),
      () => (below(4) ? form.remove(side, at) : form.remove(side, 0, Infinity)),
      form.allot,
      () => at < form.lines(side).length && form.edit(side, at, {}),
      edit,
      edit,
    ]
    steps[below(steps.length)]!()
  }

  // A return has to be settled whole and without rounding; other lines must pass `shareProblem`.
  const isWithinItem = (line: Rec) =>
    line.NotChargeAmount < 0 ? line.Money === line.NotChargeAmount && !line.ClearZero : !shareProblem(line, '应收')

  test('no line exceeds its item, and what is posted adds up and is what the page showed', () => {
    let saves = 0
    for (let seed = 1; seed <= 100; seed++) {
      const below = randomFrom(seed)
      const form = open(kind)
      for (let step = 0; step < 20; step++) {
        const where = `seed ${seed}, step ${step}`
        randomStep(form, below)
        expect(form.sides().flat().every(isWithinItem), where).toBe(true)
        // About one step in three goes on to a save, so changes also pile up between saves.
        if (below(3)) continue

        // Saving may change the lines in place, so what the page showed is copied beforehand.
        const seen = JSON.parse(
          JSON.stringify({ amount: form.amount(), clearZero: form.d.ClearZero, sides: form.sides() }),
        )
        const addsUp = (lines: Rec[]) =>
          lineSum(lines, 'Money') === seen.amount && lineSum(lines, 'ClearZero') === Number(seen.clearZero ?? 0)
        if (form.save()) continue
        saves++
        expect(form.amount(), where).toBe(seen.amount)
        expect(form.sides().every(addsUp), where).toBe(true)
        // If the page already added up, saving must not move any share.
        if (seen.sides.every(addsUp)) expect(form.sides(), where).toEqual(seen.sides)
        if (kind === receipt) expect(form.d.RecMoney, where).toBe(lineSum(form.lines(), 'Money', 'ClearZero'))
      }
    }
    // Refused saves skip the checks above, so this makes sure that enough of them went through.
    expect(saves).toBeGreaterThan(150)
  })

  /** A form that notes what the user has given it, and whether the header holds something that is still to be taken. */
  function watched(stored?: Rec) {
    const form = open(kind, stored)
    // Keyed by the line objects, which works because Vue returns the same proxy for a line each
    // time. The shares of a stored document count as given from the start.
    const shares = new Map(form.sides().flatMap(lines => lines.map(line => [line, line.Money])))
    const given = { shares, amount: undefined as unknown, isNew: false }
    const noting =
      <Args extends unknown[]>(step: (...args: Args) => void, note: (...args: Args) => unknown) =>
      (...args: Args) => {
        // The step runs first, so the note sees the form as the step left it.
        step(...args)
        note(...args)
      }
    const hands: Form = {
      ...form,
      type: noting(form.type, amount => Object.assign(given, { amount: amount || undefined, isNew: true })),
      roundOff: noting(form.roundOff, () => (given.isNew ||= kind === receipt)),
      allot: noting(form.allot, () => form.sides().every(lines => lines.length) && shares.clear()),
      remove: noting(form.remove, () => (given.amount = undefined)),
      edit: noting(form.edit, (side, at, { Money }) => {
        // Without `Money` the line was only looked at. A typed share is noted, and from then on
        // the amount may follow the lines.
        if (Money === undefined) return
        shares.set(form.lines(side)[at]!, Money)
        Object.assign(given, { amount: undefined, isNew: false })
      }),
    }
    return { form: hands, given }
  }

  test('typed and stored shares move only by the header, and a typed amount outlasts every pick', () => {
    let kept = 0
    for (let seed = 1; seed <= 300; seed++) {
      const below = randomFrom(seed)
      let { form, given } = watched()
      for (let step = 0; step < 30; step++) {
        const where = `seed ${seed}, step ${step}`
        randomStep(form, below)
        const isSaved = !below(3) && !form.save()
        if (given.amount) expect(form.amount(), where).toBe(given.amount)
        for (const [line, Money] of given.shares) {
          // While the header holds something new, it may move a given share, which is then no
          // longer watched. Otherwise the share must be unchanged.
          if (given.isNew && line.Money !== Money) given.shares.delete(line)
          else expect(line.Money, where).toBe(Money)
        }
        kept += given.shares.size
        if (isSaved) given.isNew = false
        // Some saved documents are reopened from a copy, so that stored shares are put to the same
        // test as typed ones.
        if (isSaved && !below(3)) ({ form, given } = watched(JSON.parse(JSON.stringify(form.d))))
      }
    }
    // Shows that the loop above really had given shares to compare.
    expect(kept).toBeGreaterThan(3000)
  })
})

// In the third case 98 + 3 = 101 exceeds the open 100. The return passes although its amount is
// negative.
test.each([
  ['all of it', 3.456, 0, 3.456, undefined],
  ['a part', 100, 3, 50, undefined],
  ['more than is open', 100, 3, 98, '收款抹零与本次收款不能大于未收金额！'],
  ['less than nothing', 100, 0, -1, '金额不能小于0！'],
  ['a return, which is settled whole', -20, 0, -20, undefined],
])('a line can settle %s', (_, NotChargeAmount, ClearZero, Money, problem) =>
  expect(shareProblem({ NotChargeAmount, ClearZero, Money }, '应收')).toBe(problem),
)
