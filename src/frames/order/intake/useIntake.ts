/*
 * Holds the state of the intake page for a new or a stored order. `useEditing` loads, checks and
 * saves the record, and the hooks given to it add what lives beside the record: the lines, the
 * people and the first step. The server's layout flows through `sections` into the forms and the
 * checks, and `useMachines` works on the same record. Saving a new order ends with the offer of
 * its next step.
 */
import { computed, ref } from 'vue'
import { getRequest, isNull, P, same } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { FormItem } from '@/components/form'
import { usePage } from '@/shell'
import { beginBill } from '../../beginBill'
import { fillEmpty } from '../../defaults'
import { linesOf } from '../../document/kind'
import { joined } from '../../useDraft'
import { useEditing } from '../../useEditing'
import { movedOrder, offerNextList } from '../moves'
import { idsOf, peopleOf, type Person } from '../people'
import type { OrderKind } from '../types'
import { firstStepFields, firstStepProblem, noFirstStep } from './firstStep'
import { unfoldLine, usualTimeLimit } from './machine'
import { intakeSections } from './sections'
import { useMachines } from './useMachines'

/**
 * Marks copies, so the items in `sections` stay as the layout has them.
 */
const locked = (items: FormItem[]) => items.map(item => ({ ...item, ExtraFlag: 1 }))

/** The contact box gives a name and no id, so that is what a contact who has to be chosen needs. */
function byName(item: FormItem): FormItem {
  const isChosen = item.InputType === 'select' && !item.CanInput && !item.IsReadOnly
  return item.InputName === 'LinkManId' && isChosen ? { ...item, InputName: 'LinkMan' } : item
}

/** An order that is taken in or changed, with its machines and its first step. */
export function useIntake(kind: OrderKind) {
  const { intake, api } = kind
  const page = usePage()

  /** several machines, each a line; else one in the order's own fields */
  const isMultiple = ref(false)
  /** the address that a stored order's coordinates belong to */
  let storedAdr: unknown
  const first = ref(noFirstStep())
  const TecList = ref<Person[]>([])
  const CollaboratorList = ref<Person[]>([])

  // `sections`, `locks`, `machines` and `order` are constants declared after this call. The hooks
  // that use them must therefore not run before the setup below is through; `begin` gets by with
  // its parameter.
  const editing = useEditing({
    baseApi: api,
    layout: intake.layout,
    storedBy: 'Gid',
    withFiles: true,
    begin(order) {
      fillEmpty(order, { TimeLimit: usualTimeLimit() })
      beginBill(order, 'yyyy-MM-dd HH:mm')
      // Not awaited: the page is usable meanwhile, and the late answer only fills fields that are
      // still empty.
      loadDefaults(order)
    },
    loaded(whole) {
      storedAdr = whole.Adr
      const stored = linesOf(whole, 'Details')
      // A single stored line moves into the order's own fields, and `sends` then gives empty
      // Details. With two or more the lines stay, and the flag is never set back here by a later
      // load.
      if (stored.length === 1) unfoldLine(whole, stored[0]!, sections.value.machine)
      isMultiple.value ||= stored.length > 1
      TecList.value = joined(peopleOf(whole.TechnicianList), TecList.value)
      CollaboratorList.value = joined(peopleOf(whole.CollaboratorList), CollaboratorList.value)
    },
    lists() {
      const { more, upper, machine } = sections.value
      // Groups that the user may not change are left out, as are the machine's items while the
      // machines are lines.
      const open = [locks.base ? [] : more, locks.customer ? [] : upper.map(byName)]
      return isMultiple.value ? open : [...open, machine]
    },
    check() {
      // The people are kept in refs outside the record, so they need a check of their own. For a
      // kind without `namesPeople`, `own` finds no such field and nothing is lacking.
      const lacks = (name: FieldName, people: Person[]) => sections.value.own(name)?.IsMust && !people.length
      if (lacks('TechnicianIds', TecList.value)) return '主负责人不能为空！'
      if (lacks('CollaboratorIds', CollaboratorList.value)) return '协作人不能为空！'
      return firstStepProblem(first.value)
    },
    // A false condition spreads to nothing. Coordinates are cleared only if a stored order's
    // address differs from the loaded one, because they belong to the old address.
    sends: (): Rec => ({
      Details: isMultiple.value ? machines.lines.value : [],
      ...(isStored && !same(order.Adr, storedAdr) && { Coordinates: '' }),
      ...(intake.firstSteps && (isNew ? firstStepFields(first.value) : { NextStepDo: {} })),
      ...(intake.namesPeople && {
        TechnicianIds: idsOf(TecList.value),
        CollaboratorIds: idsOf(CollaboratorList.value),
      }),
    }),
  })
  const { record: order, layout, isStored } = editing
  const isNew = !isStored

  /** Of a stored order some may change only parts. */
  const locks = {
    base: isStored && !P(`${kind.right}xg_jbxx`),
    customer: isStored && !P(`${kind.right}xg_khxx`),
  }
  const sections = computed(() => intakeSections(intake, layout.value))
  const forms = computed(() => {
    const { upper, more, bottom } = sections.value
    return { upper: locks.customer ? locked(upper) : upper, more: locks.base ? locked(more) : more, bottom }
  })

  const machines = useMachines(order, intake, () => sections.value.machine, locks.customer)

  const offerList = (Data: unknown) => offerNextList(page, kind, movedOrder(Data), '受理成功！')
  const save = () => editing.save({}, isNew ? offerList : undefined)

  return {
    ...editing,
    order,
    isNew,
    sections,
    forms,
    save,
    isMultiple,
    ...machines,
    first,
    TecList,
    CollaboratorList,
  }
}

/** What the company's orders usually are. */
async function loadDefaults(order: Rec) {
  const { end, res } = await getRequest<Rec | null>('team/getdefault', {})
  if (end !== 'success' || !res.Data) return
  for (const pair of ['ServiceType', 'TakeStyle', 'ServiceLevel'] as const) {
    const [id, name] = [`${pair}Id`, `${pair}Name`] as const
    // Id and name go in together, and a default without a name is skipped, so that no id appears
    // without its text.
    if (!isNull(res.Data[name])) fillEmpty(order, { [id]: res.Data[id], [name]: res.Data[name] })
  }
}
