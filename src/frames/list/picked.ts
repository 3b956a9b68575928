import type { ListQuery, LooseRec } from '@/common/types'
import type { Panel, PanelRow, Picked } from '../types'

/** What a row of a panel holds when nothing is picked. */
export const usualOf = ({ is, usual = '' }: PanelRow) => (is === 'check' ? false : usual)

/** Whether any row of the panel holds something else than that. */
export const isSet = ({ panel }: Panel, values: ListQuery) =>
  panel.some(row => (values[row.key] || '') !== (usualOf(row) || ''))

/** What a picker or a class tree has answered, as a filter holds it. */
export function pickedOf(record: LooseRec): Picked {
  const id = record.Id ?? record.id ?? ''
  return { id, text: id === '' ? '' : (record.Name ?? record.text ?? '') }
}
