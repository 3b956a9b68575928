import type { Rec } from '../types'
import { goodsAmounts, totalCalculation } from './amounts'
import { decimalFmt, moneyPlaces, sumMoney, sumQty, toNumber } from './numbers'

function sumLines(document: Rec, lines: Rec[]) {
  document.Qty = sumQty(lines, 'Qty')
  for (const field of ['Total', 'TaxAmount', 'GoodsAmount']) document[field] = sumMoney(lines, field)
}

function keepDiscount(document: Rec, amount: number) {
  document.DisAmount = decimalFmt(amount)
  document.PreDisTotal = decimalFmt(document.Total + document.DisAmount)
}

/**
 * Brings the header's sums in line with the lines. The discount on the whole document is in the lines' amounts: goods
 * that leave take their share of it along.
 */
export function sumDocument(document: Rec, lines: Rec[]) {
  const before = toNumber(document.Total)
  sumLines(document, lines)
  const rest = document.Total < before ? document.Total / before : 1
  keepDiscount(document, toNumber(document.DisAmount) * rest)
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

/** Gives each line its part of the amount; false when there is nothing to share, or nothing to share it by. */
function distribute(lines: Rec[], field: string, amount: number, take: (line: Rec, part: number) => void) {
  const weights = lines.map(line => Math.max(0, toNumber(line[field])))
  if (!(amount > 0) || !weights.some(weight => weight > 0)) return false
  splitByWeight(amount, weights).forEach((part, i) => weights[i] && take(lines[i], part))
  return true
}

function takeTotal(line: Rec, total: number) {
  line.Total = total
  totalCalculation(line, goodsAmounts)
}

/** The lines' amount before the discount on the whole document. */
const fullTotal = (document: Rec, lines: Rec[]) => toNumber(document.PreDisTotal) || sumMoney(lines, 'Total')

function settle(document: Rec, lines: Rec[], full: number) {
  sumLines(document, lines)
  keepDiscount(document, full - document.Total)
}

/**
 * "整单折扣额" was typed: scales the lines to what it leaves of their full amount.
 * False, with the old discount back in place, when that is impossible.
 */
export function distributeDisAmount(document: Rec, lines: Rec[]): boolean {
  const full = fullTotal(document, lines)
  const spread = distribute(lines, 'Total', decimalFmt(full - toNumber(document.DisAmount)), takeTotal)
  settle(document, lines, full)
  return spread
}

/** "实际金额(含税)" was typed: scales the lines so that they add up to exactly that. */
export function distributeGoodsAmount(document: Rec, lines: Rec[]): boolean {
  const full = fullTotal(document, lines)
  const spread = distribute(lines, 'GoodsAmount', toNumber(document.GoodsAmount), (line, part) => {
    takeTotal(line, decimalFmt(part / (1 + toNumber(line.TaxRate))))
    line.GoodsAmount = part
    line.TaxAmount = decimalFmt(part - line.Total)
  })
  settle(document, lines, full)
  return spread
}
