import type { FieldName, Rec } from '../types'
import { getSystemSet } from './session'

/** Reads what was typed: the number that the text begins with, or nothing. Never NaN. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'number' ? value : parseFloat(String(value ?? ''))
  return Number.isFinite(number) ? number : undefined
}

/** The same where nothing counts as 0. */
export const toNumber = (value: unknown) => readNumber(value) ?? 0

/** Exact halves go up, also below zero; what is no number becomes 0. */
export function round(value: unknown, places: number): number {
  const unit = 10 ** places
  // "+ 0" turns a negative zero into a plain one
  return Math.round(toNumber(value) * unit) / unit + 0
}

/** The company's decimal places of money. */
export const moneyPlaces = () => readNumber(getSystemSet().CustomDecimalPlaces) || 2

export const qtyFmt = (value: unknown, places?: number) => round(value, places || 3)
export const decimalFmt = (value: unknown, places?: number) => round(value, places || moneyPlaces())

const sum = (rows: Rec[], field: FieldName) => rows.reduce((total, row) => total + toNumber(row[field]), 0)

/** The sum of a money field over all rows; a missing value counts as 0. */
export const sumMoney = (rows: Rec[], field: FieldName) => decimalFmt(sum(rows, field))
export const sumQty = (rows: Rec[], field: FieldName) => qtyFmt(sum(rows, field))
