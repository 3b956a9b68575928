import { type Context, type Rec, present, refuse } from '../store'
import { type Kind, names, neighbour } from './kinds'
import { log } from './records'

/** The orders that a request names, in whichever of the back end's spellings; some bodies are the bare list. */
function named(c: Context, kind: Kind): Rec[] {
  const p = c.params
  const keys = Array.isArray(p) ? p : [p.BillGid ?? p.ids ?? p.Ids ?? p.gids ?? p.Gids ?? p.Gid ?? p.gid ?? []].flat()
  if (!keys.length) refuse(`请选择${kind.label}！`)
  return keys.map(key => c.db.get(kind.api, key))
}

export interface Step {
  right: string | string[]
  /** the statuses in which it may be done; any open one when absent */
  at?: number[]
  does: string
  /** answers the one order, not a list of all */
  one?: true
  run(o: Rec, c: Context, kind: Kind): void
}

/** Checks right and status of every order before it changes the first. */
export const step =
  (kind: Kind, { right, at, does, one, run }: Step) =>
  (c: Context) => {
    c.need([right].flat().map(suffix => kind.right + suffix))
    const found = named(c, kind)
    for (const o of found) {
      const status = Number(o.CurStatus)
      if (at ? !at.includes(status) : status >= 10) refuse(`${o.BillId} ${names[status]}，不能${does}！`)
    }
    for (const o of found) {
      run(o, c, kind)
      log(c, kind, o, does)
    }
    const answers = found.map(o => present(c, c.db.entity(kind.api)!, o))
    return one ? answers[0] : answers
  }

export function forward(o: Rec, c: Context, kind: Kind) {
  o.CurStatus = neighbour(c.db, kind, Number(o.CurStatus), 1)
}
