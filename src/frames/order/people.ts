/*
 * Reduces people to ids, to names joined by commas, or to bare `Id` and `Name` pairs; a non-array
 * gives an empty list.
 */
import type { Rec } from '@/common/types'

/** A technician or collaborator of an order. */
export type Person = Pick<Rec, 'Id' | 'Name'>

export const idsOf = (people: Person[]) => people.map(({ Id }) => Id)
export const namesOf = (people: Person[]) => people.map(({ Name }) => Name).join(',')
export const peopleOf = (list: unknown): Person[] =>
  Array.isArray(list) ? list.map(({ Id, Name }) => ({ Id, Name })) : []
