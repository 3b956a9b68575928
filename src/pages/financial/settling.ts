import { amountFor, isNull, isReturn, lineSum, mostMoney, settle, showModal, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { linesOf } from '@/frames/document/kind'
import type { DocumentKind, LineSet } from '@/frames/document/types'

/*
 * Keeps the amounts of a payment, a receipt or an offset in step with its lines. The header follows each change of the
 * lines. What is typed into it waits for the next lines, for "自动分配", for the rounding to be left or for the save;
 * then the lines follow, or the user hears why they cannot.
 */

interface Settling {
  /** each of these sets of lines comes to the amount */
  sides: LineSet['key'][]
  /** the header's field for the amount, and what messages call it */
  amount: string
  label: string
  /** the header's field for amount and rounding together; absent: nothing is rounded off */
  due?: string
  /** what is said while a side has no lines */
  missing: string
}

/** How the lines stood when the header was last in step with them. */
interface Standing {
  sides: Rec[][]
  /** the user chose the amount: neither a rounding nor the other side of an offset may change it */
  isChosen: boolean
}

const standings = new WeakMap<Rec, Standing>()
const standingOf = (d: Rec) => standings.get(d) ?? { sides: [[]], isChosen: false }

const sidesOf = (d: Rec, of: Settling) => of.sides.map(key => linesOf(d, key))
const hasLines = (sides: Rec[][]) => sides.every(lines => lines.length)
const amountOf = (sides: Rec[][]) => Math.min(...sides.map(lines => lineSum(lines, 'Money')))
const mostOf = (sides: Rec[][]) => Math.min(...sides.map(mostMoney))

/** An amount below the most that the lines can take is one that the user chose. */
function remember(d: Rec, of: Settling, isChosen = false) {
  const sides = sidesOf(d, of).map(lines => lines.map(line => ({ ...line })))
  standings.set(d, { sides, isChosen: hasLines(sides) && (isChosen || amountOf(sides) < mostOf(sides)) })
}

/** The header's values that the lines do not know of yet. */
function typedInto(d: Rec, of: Settling): Rec {
  const { sides } = standingOf(d)
  const differs = (lines: Rec[]) => toNumber(d[of.amount]) !== lineSum(lines, 'Money')
  const typed: Rec = {}
  if (!isNull(d[of.amount]) && (!hasLines(sides) || sides.some(differs))) typed[of.amount] = d[of.amount]
  if (of.due && toNumber(d.ClearZero) !== lineSum(sides.flat(), 'ClearZero')) typed.ClearZero = d.ClearZero
  return typed
}

function showSums(d: Rec, of: Settling) {
  const sides = sidesOf(d, of)
  d[of.amount] = hasLines(sides) ? amountOf(sides) : ''
  if (!of.due) return
  d[of.due] = hasLines(sides) ? lineSum(sides.flat(), 'Money', 'ClearZero') : ''
  // an empty field is quicker to type into than a 0
  d.ClearZero = lineSum(sides.flat(), 'ClearZero') || ''
}

/** Brings all sides to the wanted amounts, or none and says why; `start` is the share that a line starts from. */
function settleSides(sides: Rec[][], wanted: Parameters<typeof settle>[1], start = (line: Rec) => line) {
  const results = sides.map(lines => settle(lines.map(start), wanted))
  const misfit = results.find(({ rest }) => rest)
  if (misfit) return `金额与所选明细相差 ${Math.abs(misfit.rest)}，请修改金额或明细！`
  sides.forEach((lines, side) => lines.forEach((line, at) => Object.assign(line, results[side]!.lines[at])))
}

const unpaid = (line: Rec) => (isReturn(line) ? line : { ...line, Money: 0 })

/** The lines follow the header; `anew` spreads the amount from the first line on, whatever shares they have. */
function takeHeader(d: Rec, of: Settling, anew = false) {
  const sides = sidesOf(d, of)
  if (!hasLines(sides)) return of.missing
  if (d[of.amount] === '') return `请输入${of.label}！`

  const isChosen = standingOf(d).isChosen || of.amount in typedInto(d, of)
  const read = (typed: unknown) => (typed == null ? undefined : amountFor(sides.flat(), typed))
  const amount = isChosen || anew ? read(d[of.amount]) : undefined
  const clearZero = of.due ? read(d.ClearZero) : undefined
  const problem = settleSides(sides, { amount, clearZero }, anew ? unpaid : undefined)
  if (problem) return problem
  showSums(d, of)
  remember(d, of, isChosen)
}

/** The line whose shares the user has just changed. */
function editedLine(sides: Rec[][], before: Rec[][]) {
  if (sides.flat().length !== before.flat().length) return undefined
  const old = before.flat()
  return sides.flat().find((line, at) => line.Money !== old[at]!.Money || line.ClearZero !== old[at]!.ClearZero)
}

/** Evens out the sides of an offset. An edited line leads, and is the last to give way. */
function even(sides: Rec[][], isChosen: boolean, edited?: Rec) {
  const most = mostOf(sides)
  if (!edited) return settleSides(sides, { amount: isChosen ? amountOf(sides) : most })
  const leading = sides.find(lines => lines.includes(edited))!
  const editedFirst = [edited, ...leading.filter(line => line !== edited)]
  const others = sides.filter(lines => lines !== leading)
  return settleSides([editedFirst, ...others], { amount: Math.min(most, lineSum(leading, 'Money')) })
}

/** The header follows the lines. What was typed into it holds for new lines, and gives way to edits and removals. */
function takeLines(d: Rec, of: Settling) {
  const before = standingOf(d)
  const typed = typedInto(d, of)
  const sides = sidesOf(d, of)
  const edited = editedLine(sides, before.sides)
  const isRemoved = sides.flat().length < before.sides.flat().length

  if (hasLines(sides) && sides.length > 1) even(sides, before.isChosen, edited)
  showSums(d, of)
  remember(d, of)
  if (hasLines(sides) && (edited || isRemoved)) return
  Object.assign(d, typed)
  if (hasLines(sides) && Object.keys(typed).length) return takeHeader(d, of)
}

function tell(problem?: string) {
  if (problem) showModal(problem)
}

export const settling = (of: Settling) =>
  ({
    ready: d => remember(d, of, standingOf(d).isChosen),
    sum: d => tell(takeLines(d, of)),
    formEvents: d => ({
      autoCalc: () => tell(takeHeader(d, of, true)),
      calcClearZero() {
        if (hasLines(sidesOf(d, of)) && d[of.amount] !== '') tell(takeHeader(d, of))
      },
    }),
    check(d) {
      const problem = takeHeader(d, of)
      if (problem) return problem
      const lines = sidesOf(d, of).flat()
      if (lines.every(line => !lineSum([line], 'Money', 'ClearZero'))) return `${of.label}不能为0！`
      if (of.due) d.ClearZero = toNumber(d.ClearZero)
    },
  }) satisfies Partial<DocumentKind>
