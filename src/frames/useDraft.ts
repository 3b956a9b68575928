import { reactive } from 'vue'
import { same } from '@/common/utils/text'
import type { LooseRec, Rec } from '@/common/types'
import { hideLater } from '@/components/form/unseen'

/** Stored entries with the added ones after them; one that is stored already counts once. */
export const joined = <Entry extends Rec>(stored: Entry[], added: Entry[]) => [
  ...stored,
  ...added.filter(({ Id }) => !Id || !stored.some(known => same(known?.Id, Id))),
]

/** A list row may hold old lines and files, or some of them only: a page shows none until the stored ones are in. */
export const withoutLists = (row: Rec = {}): Rec =>
  Object.fromEntries(Object.entries(row).filter(([, value]) => !Array.isArray(value)))

const textOf = (value: unknown) => JSON.stringify(value ?? '')
const listOf = (value: unknown): Rec[] => (Array.isArray(value) ? value : [])

interface Draft {
  record: Rec
  take(values: Rec): void
  isChanged(): boolean
}

/**
 * A record that the user may edit before its stored values have come. `take` puts those in the place of all that it
 * held, and lays over them only what was entered here: changed fields, and additions to lists.
 */
export function useDraft(start: Rec): Draft {
  const record = reactive<LooseRec>({})
  /** the record without what the user did */
  let untouched: LooseRec = {}

  const changedKeys = () => Object.keys(record).filter(key => textOf(record[key]) !== textOf(untouched[key]))

  function additionsTo(key: string) {
    const known = listOf(untouched[key]).map(textOf)
    return listOf(record[key]).filter(entry => !known.includes(textOf(entry)))
  }

  function take(values: LooseRec) {
    const next = { ...values }
    for (const key of changedKeys()) {
      next[key] = Array.isArray(record[key]) ? joined(listOf(values[key]), additionsTo(key)) : record[key]
      // a cleared name must not get its stored id back
      const idKey = key.replace(/Name$/, 'Id')
      if (idKey !== key && idKey in record) next[idKey] = record[idKey]
    }
    hideLater(record, untouched, values)
    untouched = JSON.parse(JSON.stringify(values))
    for (const key of Object.keys(record)) if (!(key in next)) delete record[key]
    Object.assign(record, next)
  }
  take(start)

  return { record, take, isChanged: () => changedKeys().length > 0 }
}
