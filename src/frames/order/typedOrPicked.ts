import { onPicked } from '@/common/utils'
import type { Answer, FieldName, Rec, Reference } from '@/common/types'
import { formItem } from '@/components/form'

/** A field whose text is typed, or chosen from a code table, which also gives its id. */
export function typedOrPicked(idField: `${Reference}Id`, label: string, pick: (event: string, done: Answer) => void) {
  const nameField = idField.replace(/Id$/, 'Name') as FieldName
  const takeInto = (record: Rec) =>
    onPicked(({ Id = '', Name = '' }) => Object.assign(record, { [idField]: Id, [nameField]: Id ? Name : '' }))
  return formItem(nameField, label, 'text', { action: { run: record => pick('Pick' + idField, takeInto(record)) } })
}
