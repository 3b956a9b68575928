import type { Picked } from '../types'

/** The answer of a picker or of a class tree; nothing when the page was left without a choice. */
export function readPicked(answer?: string | null): Picked | undefined {
  if (!answer) return undefined
  const record = JSON.parse(answer)
  const id = record.Id ?? record.id ?? ''
  return { id, text: id === '' ? '' : (record.Name ?? record.text ?? '') }
}
