/*
 * Sorts the fields of the server's layout into the groups that the intake page draws. The four
 * lists are joined first and then picked by name, so it doesn't matter in which list the server
 * put a field of the upper or bottom group. What no group claims and the page doesn't draw itself
 * ends up in `more`.
 */
import type { FieldName, InputLayout } from '@/common/types'
import { fieldsOf, type FormItem } from '@/components/form'
import { veiled } from '../../hidden'
import type { Intake } from '../types'

const service: FieldName[] = ['ServiceLevelId', 'SubscribeTime']

const named = (items: FormItem[], names: FieldName[]) => items.filter(({ InputName }) => names.includes(InputName))
const without = (items: FormItem[], names: FieldName[]) => items.filter(({ InputName }) => !names.includes(InputName))
const namesOf = (items: FormItem[]) => items.map(({ InputName }) => InputName)

/** The server's layout of an order, in the groups of the intake page. */
export function intakeSections({ upper: first, namesPeople }: Intake, layout: InputLayout = {}) {
  const people: FieldName[] = namesPeople ? ['TechnicianIds', 'CollaboratorIds'] : []
  const own: FieldName[] = ['Tel', 'Adr', 'Remark', ...people]
  const fields = (list: InputLayout['TopList']) => fieldsOf(list).flatMap(field => veiled({}, field))
  const machine = fields(layout.CenterList)
  // The machine's list comes first, so `own` finds its entry before one of the same name in
  // another list.
  const all = [machine, ...[layout.UpperList, layout.BottomList, layout.TopList].map(fields)].flat()
  const upper = named(all, first)
  const bottom = named(all, service)
  return {
    upper,
    machine,
    bottom,
    /** behind 显示更多 */
    more: without(all, [...namesOf([...upper, ...machine, ...bottom]), ...own]),
    /** a field that the page draws itself, as the layout has it */
    own: (name: FieldName) => named(all, [...own, 'Fault']).find(({ InputName }) => InputName === name),
  }
}
