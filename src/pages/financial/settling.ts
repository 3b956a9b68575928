import { nextTick } from 'vue'
import { amountFor, isNull, isReturn, lineSum, mostMoney, settle, showModal, toNumber } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import { linesOf } from '@/frames/document/kind'
import type { DocumentKind, LineSet } from '@/frames/document/types'
import { isStored } from './settlement'

/*
 * Keeps the amounts of a payment, a receipt or an offset in step with its lines. What is typed into the header waits
 * for the next lines, for "自动分配", for the rounding to be left or for the save; then the lines follow, or the user
 * hears why they cannot. Nothing else moves a share that was typed or stored: the untouched lines make up for each
 * change as far as they can, and the save tells a difference that remains.
 */

interface Settling {
  /** each of these sets of lines comes to the amount */
  sides: LineSet['key'][]
  /** the header's field for the amount, and what messages call it */
  amount: FieldName
  label: string
  /** the header's field for amount and rounding together; absent: nothing is rounded off */
  due?: FieldName
  /** what is said while a side has no lines */
  missing: string
}

/** How the document stood when its header was last in step with its lines. */
interface Standing {
  count: number
  money: number
  clearZero: number
  /** absent: there was none, or the user has typed since */
  amount?: number
  /** the user chose the amount: neither a rounding nor further lines may change it */
  isChosen: boolean
  /** the lines whose shares were typed or stored */
  given: Set<Rec>
}

const standings = new WeakMap<Rec, Standing>()
function standingOf(d: Rec) {
  if (!standings.has(d)) standings.set(d, { count: 0, money: 0, clearZero: 0, isChosen: false, given: new Set() })
  return standings.get(d)!
}

const sidesOf = (d: Rec, of: Settling) => of.sides.map(key => linesOf(d, key))
const hasLines = (sides: Rec[][]) => sides.every(lines => lines.length)
const moneyOf = (lines: Rec[]) => lineSum(lines, 'Money')
const amountOf = (sides: Rec[][]) => Math.min(...sides.map(moneyOf))
const mostOf = (sides: Rec[][]) => Math.min(...sides.map(mostMoney))

function remember(d: Rec, sides: Rec[][], chosen?: number) {
  return Object.assign(standingOf(d), {
    count: sides.flat().length,
    money: moneyOf(sides.flat()),
    clearZero: lineSum(sides.flat(), 'ClearZero'),
    amount: chosen ?? (hasLines(sides) ? amountOf(sides) : undefined),
    isChosen: chosen !== undefined,
  })
}

/** Also where it is the very amount that the lines come to. */
const markTyped = (d: Rec) => delete standingOf(d).amount

/** The header's values that the lines do not know of yet. */
function typedInto(d: Rec, of: Settling): Rec {
  const { amount, clearZero } = standingOf(d)
  const typed: Rec = {}
  if (!isNull(d[of.amount]) && toNumber(d[of.amount]) !== amount) typed[of.amount] = d[of.amount]
  if (of.due && toNumber(d.ClearZero) !== clearZero) typed.ClearZero = d.ClearZero
  return typed
}

function showSums(d: Rec, of: Settling, chosen?: number) {
  const sides = sidesOf(d, of)
  const { amount, clearZero } = remember(d, sides, chosen)
  d[of.amount] = amount ?? ''
  if (!of.due) return
  d[of.due] = hasLines(sides) ? lineSum(sides.flat(), 'Money', 'ClearZero') : ''
  // an empty field is quicker to type into than a 0, unless that is the user's own
  if (clearZero || d.ClearZero !== 0) d.ClearZero = clearZero || ''
}

interface Wanted {
  amount?: number
  clearZero?: number
}

/** Copies of a side's lines, as near to what is wanted as its untouched ones can bring them. */
function nearest(lines: Rec[], given: Set<Rec>, { amount, clearZero }: Wanted) {
  const kept = lines.filter(line => given.has(line))
  const untouched = lines.filter(line => !given.has(line))
  const less = (wanted: number | undefined, share: FieldName) =>
    wanted == null ? wanted : wanted - lineSum(kept, share)
  const moved = settle(untouched, { amount: less(amount, 'Money'), clearZero: less(clearZero, 'ClearZero') }).lines
  return lines.map(line => moved[untouched.indexOf(line)] ?? { ...line })
}

function takeShares(sides: Rec[][], copies: Rec[][], given: Set<Rec>) {
  const shares = copies.flat()
  sides.flat().forEach((line, at) => {
    if (line.Money !== shares[at]!.Money) given.delete(line)
    Object.assign(line, shares[at])
  })
}

const misfit = (rest: number) => `金额与所选明细相差 ${Math.abs(rest)}，请修改金额或明细！`

/** What the untouched lines could not make up for. */
function difference(sides: Rec[][], amount: number) {
  const beyond = (sum: number) => amountFor(sides.flat(), sum - amountOf(sides))
  const uneven = beyond(Math.max(...sides.map(moneyOf)))
  if (uneven) return `应收明细与应付明细相差 ${uneven}，请修改明细或点击“自动分配”！`
  if (beyond(amount)) return misfit(beyond(amount))
}

const unpaid = (line: Rec) => (isReturn(line) ? line : { ...line, Money: 0 })

/**
 * All lines follow the header, the untouched ones first, or none does. `anew` spreads the amount from the first line
 * on, whatever shares they have.
 */
function takeHeader(d: Rec, of: Settling, anew = false) {
  const sides = sidesOf(d, of)
  if (!hasLines(sides)) return of.missing
  if (d[of.amount] === '') return `请输入${of.label}！`

  const { given, ...before } = standingOf(d)
  const typed = typedInto(d, of)
  const read = (value: unknown) => (value == null ? undefined : amountFor(sides.flat(), value))
  const amount = read(d[of.amount]) ?? amountOf(sides)
  const left = !anew && !Object.keys(typed).length && difference(sides, amount)
  if (left) return left

  // an amount below the most that the lines can take is meant, too
  const isPart = amountOf(sides) < mostOf(sides)
  const isChosen = before.isChosen || of.amount in typed || (anew && isPart)
  const wanted = {
    amount: isChosen || isPart || anew ? amount : undefined,
    clearZero: of.due ? read(d.ClearZero) : undefined,
  }
  const results = sides.map(lines => settle(anew ? lines.map(unpaid) : nearest(lines, given, wanted), wanted))
  const rest = results.find(result => result.rest)?.rest
  if (rest) return misfit(rest)
  const settled = results.map(result => result.lines)
  takeShares(sides, settled, given)
  if (anew) given.clear()
  showSums(d, of, isChosen ? amount : undefined)
}

/** Brings the sides to one amount by their untouched lines: the nearest to the wanted one that all of them reach. */
function even(sides: Rec[][], given: Set<Rec>, wanted: number) {
  const near = (amount: number) => sides.map(lines => nearest(lines, given, { amount }))
  const atLeast = Math.max(wanted, ...near(wanted).map(moneyOf))
  takeShares(sides, near(amountOf(near(atLeast))), given)
}

/**
 * The header follows the lines. An amount that the user chose holds for new lines; it gives way to an edited line,
 * and to a removal that the other lines cannot make up for.
 */
function takeLines(d: Rec, of: Settling, edited?: Rec) {
  const { count, money, clearZero, amount, isChosen, given } = standingOf(d)
  const typed = typedInto(d, of)
  const sides = sidesOf(d, of)
  const isRemoved = sides.flat().length < count
  let chosen = isChosen && toNumber(d[of.amount]) === amount ? amount : undefined
  if (edited) given.add(edited)
  // a line that was only looked at leaves what was typed into the header
  if (edited && moneyOf(sides.flat()) === money && lineSum(sides.flat(), 'ClearZero') === clearZero) return
  if (of.amount in typed && (edited || (isRemoved && hasLines(sides)))) {
    // typed before this change, it is no longer new enough to move a share
    chosen = amountFor(sides.flat(), typed[of.amount])
    delete typed[of.amount]
  }

  if (hasLines(sides)) {
    const leading = sides.length > 1 ? sides.find(lines => lines.includes(edited!)) : sides[0]
    const byLines = leading ? moneyOf(leading) : mostOf(sides)
    even(sides, given, edited ? byLines : (chosen ?? byLines))
  }
  const givesWay = isRemoved || (edited && hasLines(sides))
  if (givesWay && (!hasLines(sides) || chosen !== amountOf(sides))) chosen = undefined
  showSums(d, of, chosen)
  if (givesWay && hasLines(sides)) return
  Object.assign(d, typed)
  if (of.amount in typed) markTyped(d)
  if (hasLines(sides) && Object.keys(typed).length) return takeHeader(d, of)
}

function tell(problem?: string) {
  if (problem) showModal(problem)
}

/** The rounding has been left: the amounts follow it, where there are any. */
function takeRounding(d: Rec, of: Settling) {
  if (hasLines(sidesOf(d, of)) && d[of.amount] !== '') tell(takeHeader(d, of))
}

/** Numbers are text while they are typed. */
const isBeingTyped = (value: unknown) => typeof value === 'string' && value !== ''

export const settling = (of: Settling) =>
  ({
    fields: {
      [of.amount]: { typed: markTyped },
      // left empty, it is sent as 0
      ...(of.due && { ClearZero: { IsMust: false } }),
    },
    ready(d) {
      const sides = sidesOf(d, of)
      const stored = sides.flat().filter(isStored)
      if (!stored.length) return
      remember(d, sides).given = new Set(stored)
      // a rounding may have been typed before the lines came; another counterpart, chosen then too, first clears them
      nextTick(() => {
        if ('ClearZero' in typedInto(d, of) && ![d.ClearZero, d[of.amount]].some(isBeingTyped)) takeRounding(d, of)
      })
    },
    linesChanged: (d, edited) => tell(takeLines(d, of, edited)),
    formEvents: d => ({
      autoCalc: () => tell(takeHeader(d, of, true)),
      calcClearZero: () => takeRounding(d, of),
    }),
    check(d) {
      const problem = takeHeader(d, of)
      if (problem) return problem
      const lines = sidesOf(d, of).flat()
      if (lines.every(line => !lineSum([line], 'Money', 'ClearZero'))) return `${of.label}不能为0！`
      if (of.due) d.ClearZero = toNumber(d.ClearZero)
    },
  }) satisfies Partial<DocumentKind>
