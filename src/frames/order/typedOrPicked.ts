import type { Answer } from '@/common/types'
import { formItem } from '@/components/form'

/** A field whose text is typed, or chosen from a code table, which also gives its id. */
export const typedOrPicked = (idField: string, label: string, pick: (event: string, done: Answer) => void) => {
  const nameField = idField.replace(/Id$/, 'Name')
  return formItem(nameField, label, 'text', {
    action: {
      run: record =>
        pick('Pick' + idField, answer => {
          if (!answer) return
          const { Id = '', Name = '' } = JSON.parse(answer)
          Object.assign(record, { [idField]: Id, [nameField]: Id ? Name : '' })
        }),
    },
  })
}
