import { parseRecord } from '@/shell/target'
import type { Answer, Rec } from '../types'
import { isRecord } from './records'
import { same } from './text'

/* Answers travel between pages as texts. Here they are written and read, so that no page needs to know their forms. */

/** The stored record that a success brought, alone or first in a list. `Data` may as well be true or null. */
export function recordIn(Data: unknown): Rec | undefined {
  const first: unknown = Array.isArray(Data) ? Data[0] : Data
  return isRecord(first) && (first.Gid || Number(first.Id) > 0) ? first : undefined
}

export type Change = Parameters<Answer>

/** What became of a record: `page.answer(...Change.gone(Gid))`. */
export const Change = {
  /** it is now what a success brought; when that is no record, the opener reads it again */
  to(Data: unknown): Change {
    const record = recordIn(Data)
    return record ? [JSON.stringify(record)] : Change.stale()
  },
  stale: (): Change => [null, -1],
  gone: (gid: string | undefined): Change => [null, gid],
}

interface ChangeHandlers {
  changed?(record: Rec): void
  /** it has changed, but only the back end knows how */
  stale?(): void
  gone?(gid: string): void
}

/** Hears what became of a record on the opened page. */
export const onChange =
  ({ changed, stale, gone }: ChangeHandlers): Answer =>
  (first, second) => {
    const record = parseRecord<Rec>(first)
    if (isRecord(record)) changed?.(record)
    else if (first || same(second, -1)) stale?.()
    else if (second) gone?.(String(second))
  }

/** Hears what was chosen: a record, or the list of a cart. A picker that is left without a choice says nothing. */
export const onPicked =
  <Picked = Rec>(take: (picked: Picked) => unknown): Answer =>
  json => {
    const picked = parseRecord<Picked>(json)
    if (picked) take(picked)
  }
