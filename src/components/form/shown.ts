import { formatShortDate, utcToLocal } from '@/common/globals'
import { same } from '@/common/utils/text'
import type { Option, Rec } from '@/common/types'
import type { FormItem } from './layout'

/** Text of a value. Records have none; of lists only the entries that are there. */
export function plainText(value: unknown): string {
  if (Array.isArray(value)) return value.map(plainText).filter(Boolean).join('、')
  return value == null || typeof value === 'object' ? '' : String(value)
}

/** What an edit row shows beside its label: zero and false count as nothing chosen. */
export const chosenText = (value: unknown) => (value === 0 || value === false ? '' : plainText(value))

export const flagText = (value: unknown) => (value && value !== 'false' ? '是' : '否')

/** Text of the choice that a record holds, by its code or by the text itself. */
export const choiceText = (options: Option[] | undefined, value: unknown) =>
  options?.find(option => same(option.value, value))?.text ?? chosenText(value)

/** What a record's field says to a reader. */
export function viewText({ InputName, FieldName, InputType, options, shown, unseen }: FormItem, record: Rec): string {
  if (unseen) return ''
  if (shown) return plainText(shown(record))
  const value = record[FieldName] ?? (InputType === 'select' && !options ? undefined : record[InputName])
  if (options) return choiceText(options, value)
  if (value == null || value === '') return ''
  if (InputType === 'checkbox' || typeof value === 'boolean') return flagText(value)
  if (InputType === 'date') return formatShortDate(plainText(value))
  if (InputType === 'datetime') return utcToLocal(plainText(value))
  return plainText(value)
}
