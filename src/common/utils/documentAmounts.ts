import { toRaw } from 'vue'
import type { FieldName, Rec } from '../types'
import { goodsAmounts, qtyCalculation, regainAmounts, totalCalculation } from './amounts'
import { decimalFmt, moneyPlaces, sumMoney, sumQty, toNumber } from './numbers'

/* The discount on a whole document is in the prices of its lines. */

/** A line before and after the discount was spread, and its quantity at the last sum. */
interface Share {
  before: Rec
  after: Rec
  qty: number
}

/** Beside the lines, not in them: the back end has no field for a share. */
const shares = new WeakMap<Rec, Share>()

const keepShare = (line: Rec, before: Rec) =>
  shares.set(toRaw(line), { before, after: { ...line }, qty: toNumber(line.Qty) })

/** The line as it would be without the discount. A price that was typed since is the line's own, and has no share. */
function undiscounted(line: Rec): Rec {
  const share = shares.get(toRaw(line))
  if (!share || toNumber(line.Price) !== toNumber(share.after.Price)) return line
  const full = { ...line, Price: share.before.Price }
  qtyCalculation(full, goodsAmounts)
  regainAmounts(full, share.before, goodsAmounts)
  return full
}

function followQuantity(line: Rec) {
  const share = shares.get(toRaw(line))
  if (!share || share.qty === toNumber(line.Qty)) return
  share.qty = toNumber(line.Qty)
  regainAmounts(line, share.after, goodsAmounts)
}

/** Brings the header's sums in line with the lines; its discount is the sum of their shares. */
export function sumDocument(document: Rec, lines: Rec[]) {
  lines.forEach(followQuantity)
  document.Qty = sumQty(lines, 'Qty')
  for (const field of ['Total', 'TaxAmount', 'GoodsAmount'] as const) document[field] = sumMoney(lines, field)
  document.PreDisTotal = sumMoney(lines.map(undiscounted), 'Total')
  document.DisAmount = decimalFmt(document.PreDisTotal - document.Total)
}

/** Splits an amount by weights in whole units of money; the last one that weighs anything takes the rest. */
function splitByWeight(amount: number, weights: number[]) {
  const unit = 10 ** moneyPlaces()
  const all = weights.reduce((sum, weight) => sum + weight, 0)
  const last = weights.findLastIndex(weight => weight > 0)
  let left = Math.round(amount * unit)
  return weights.map((weight, i) => {
    const part = i === last ? left : Math.min(left, Math.round((amount * unit * weight) / all))
    left -= part
    return part / unit
  })
}

/** Each line's part of the amount, by one of its fields; nothing when there is nothing to share, or to share it by. */
function partsOf(amount: number, lines: Rec[], field: FieldName) {
  const weights = lines.map(line => Math.max(0, toNumber(line[field])))
  if (!(amount > 0) || !weights.some(weight => weight > 0)) return undefined
  return splitByWeight(amount, weights).map((part, at) => (weights[at] ? part : toNumber(lines[at]![field])))
}

function takeTotal(line: Rec, total: number) {
  line.Total = total
  totalCalculation(line, goodsAmounts)
}

function takeGoodsAmount(line: Rec, withTax: number) {
  takeTotal(line, decimalFmt(withTax / (1 + toNumber(line.TaxRate))))
  line.GoodsAmount = withTax
  line.TaxAmount = decimalFmt(withTax - line.Total)
}

/** Scales the undiscounted lines until `field` adds up to the amount, so that roundings never pile up. */
function distribute(document: Rec, lines: Rec[], field: 'Total' | 'GoodsAmount', amount: number) {
  const full = lines.map(line => ({ ...undiscounted(line) }))
  const parts = partsOf(amount, full, field)
  const take = field === 'Total' ? takeTotal : takeGoodsAmount
  parts?.forEach((part, at) => {
    const line = Object.assign(lines[at]!, full[at])
    if (part !== toNumber(line[field])) take(line, part)
    keepShare(line, full[at]!)
  })
  sumDocument(document, lines)
  return !!parts
}

/**
 * "整单折扣额" was typed: scales the lines to what it leaves of their full amount.
 * False, with the old discount back in place, when that is impossible.
 */
export function distributeDisAmount(document: Rec, lines: Rec[]): boolean {
  const full = sumMoney(lines.map(undiscounted), 'Total')
  return distribute(document, lines, 'Total', decimalFmt(full - toNumber(document.DisAmount)))
}

/** "实际金额(含税)" was typed: scales the lines so that they add up to exactly that. */
export const distributeGoodsAmount = (document: Rec, lines: Rec[]): boolean =>
  distribute(document, lines, 'GoodsAmount', toNumber(document.GoodsAmount))

/** A stored document tells only the sum of its discount: its lines share that by their amounts. */
export function recallDiscount(document: Rec, lines: Rec[]) {
  const discount = toNumber(document.DisAmount)
  if (!discount) return
  partsOf(decimalFmt(sumMoney(lines, 'Total') + discount), lines, 'Total')?.forEach((total, at) => {
    const before = { ...lines[at] }
    takeTotal(before, total)
    keepShare(lines[at]!, before)
  })
}
