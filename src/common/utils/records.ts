import type { FieldName, Rec } from '../types'
import { isNull, isUnset } from './text'

export const isRecord = (value: unknown): value is Rec => !!value && typeof value === 'object' && !Array.isArray(value)

/** Whether a field of a record is not filled in; as the key of another record, 0 names none. */
export const lacks = (record: Rec, field: FieldName) => (field.endsWith('Id') ? isUnset : isNull)(record[field])

/** Empties the fields that are there without a value. */
export function miniNullHandle(record: Record<string, unknown>) {
  for (const key of Object.keys(record)) record[key] ??= ''
}
