/*
 * Tells whether an order belongs to the current member, and sets its people while keeping lists
 * and joined names in step.
 */
import type { Context, Rec } from '../store'
import { same } from '../values'

export const isOf = (people: Rec[] | undefined, id: unknown) => (people ?? []).some(p => same(p.Id, id))
export const mine = (o: Rec, c: Context) =>
  isOf(o.TechnicianList, c.account.MemberId) || isOf(o.CollaboratorList, c.account.MemberId)

/** Sets the people in charge; absent lists leave them. */
export function assign(o: Rec, c: Context, technicians?: unknown[], collaborators?: unknown[]) {
  const people = (ids: unknown[]) =>
    ids.map(id => {
      const { Id, Name } = c.db.get('member', id)
      return { Id, Name }
    })
  const named = (list: Rec[]) => list.map(p => p.Name).join(',')
  // An empty array is truthy and clears the list, while undefined keeps it; flat lets a single id
  // pass like [id].
  o.TechnicianList = technicians ? people([technicians].flat()) : (o.TechnicianList ?? [])
  o.CollaboratorList = collaborators ? people([collaborators].flat()) : (o.CollaboratorList ?? [])
  Object.assign(o, { Technician: named(o.TechnicianList), Collaborator: named(o.CollaboratorList) })
}
