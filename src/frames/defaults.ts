import { lacks } from '@/common/utils'
import type { FieldName, IdTextItem, Rec, Reference } from '@/common/types'

/** Defaults may arrive when the user has long chosen: they fill only what is still empty, a pair as one. */
export function fillEmpty(record: Rec, ...pairs: Rec[]) {
  for (const values of pairs)
    if ((Object.keys(values) as FieldName[]).every(key => lacks(record, key))) Object.assign(record, values)
}

/** Takes the answer of a `getDefault…` function into a pair: `getDefaultStock(fillDefault(document, 'Stock'))`. */
export const fillDefault = (record: Rec, pair: Reference) => (found?: IdTextItem) =>
  found && fillEmpty(record, { [`${pair}Id`]: found.id, [`${pair}Name`]: found.text })
