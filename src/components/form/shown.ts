import { formatShortDate, utcToLocal } from '@/common/globals'
import type { Rec } from '@/common/types'
import type { FormItem } from './layout'

/** Text of a value. Records have none; of lists only the entries that are there. */
export function plainText(value: unknown): string {
  if (Array.isArray(value)) return value.map(plainText).filter(Boolean).join('、')
  return value == null || typeof value === 'object' ? '' : String(value)
}

/** What an edit row shows beside its label: zero and false count as nothing chosen. */
export const chosenText = (value: unknown) => (value === 0 || value === false ? '' : plainText(value))

/** What a record's field says to a reader. */
export function viewText({ InputName, FieldName, InputType, options }: FormItem, record: Rec): string {
  const isPicked = InputType === 'select' && !options
  const value = record[FieldName] ?? (isPicked ? undefined : record[InputName])
  if (value == null || value === '') return ''
  if (InputType === 'checkbox' || typeof value === 'boolean') return value && value !== 'false' ? '是' : '否'
  if (InputType === 'date') return formatShortDate(plainText(value))
  if (InputType === 'datetime') return utcToLocal(plainText(value))
  return plainText(value)
}
