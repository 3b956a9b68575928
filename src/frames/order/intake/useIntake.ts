import { computed, ref } from 'vue'
import { demand, getRequest, getSystemSet, isBarred, isNull, isUnset, P, postRequest, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { FormItem } from '@/components/form'
import { useUnderWay } from '@/components/useSaving'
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
import { dropMachine, takeMachine, unfoldLine } from './machine'
import { sectionsOf } from './sections'

const locked = (items: FormItem[]) => items.map(item => ({ ...item, ExtraFlag: 1 }))

/** An order that is taken in or changed, with its machines and its first step. */
export function useIntake(kind: OrderKind) {
  const { intake, api } = kind
  const page = usePage()
  const underWay = useUnderWay()

  /** several machines, each a line; else one in the order's own fields */
  const isMultiple = ref(false)
  const first = ref(noFirstStep())
  const TecList = ref<Person[]>([])
  const CollaboratorList = ref<Person[]>([])

  const editing = useEditing({
    baseApi: api,
    layout: intake.layout,
    withFiles: true,
    begin(order) {
      fillEmpty(order, { TimeLimit: getSystemSet().ServiceTimeLimit ?? '' })
      beginBill(order, 'yyyy-MM-dd HH:mm')
      loadDefaults(order)
    },
    loaded(whole) {
      const stored = linesOf(whole, 'Details')
      if (stored.length === 1) unfoldLine(whole, stored[0]!, sections.value.machine)
      isMultiple.value ||= stored.length > 1
      TecList.value = joined(peopleOf(whole.TechnicianList), TecList.value)
      CollaboratorList.value = joined(peopleOf(whole.CollaboratorList), CollaboratorList.value)
    },
    lists() {
      const { more, upper, machine } = sections.value
      const open = [locks.base ? [] : more, locks.customer ? [] : upper]
      return isMultiple.value ? open : [...open, machine]
    },
    check() {
      if (intake.firstSteps) return isNew && firstStepProblem(first.value)
      const lacks = (name: string, people: Person[]) => sections.value.own(name)?.IsMust && !people.length
      if (lacks('TechnicianIds', TecList.value)) return '主负责人不能为空！'
      if (lacks('CollaboratorIds', CollaboratorList.value)) return '协作人不能为空！'
    },
    sends: (): Rec => ({
      Details: isMultiple.value ? lines.value : [],
      ...(intake.firstSteps
        ? { NextStepDo: {}, ...(isNew && firstStepFields(first.value)) }
        : { TechnicianIds: idsOf(TecList.value), CollaboratorIds: idsOf(CollaboratorList.value) }),
    }),
  })
  const { record: order, layout, isStored } = editing
  const isNew = !isStored

  /** Of a stored order some may change only parts. */
  const locks = {
    base: isStored && !P(`${kind.right}xg_jbxx`),
    customer: isStored && !P(`${kind.right}xg_khxx`),
  }
  const sections = computed(() => sectionsOf(intake, layout.value, isBarred('telephones')))
  const forms = computed(() => {
    const { upper, more, bottom } = sections.value
    return { upper: locks.customer ? locked(upper) : upper, more: locks.base ? locked(more) : more, bottom }
  })

  const lines = computed(() => linesOf(order, 'Details'))
  /** The line of a place, or none any more; a place below 0 is a new one. */
  function setLine(line: Rec | null, index: number) {
    const kept = line ? [{ ...line, IsInstall: !intake.repairs }] : []
    const at = index < 0 ? lines.value.length : index
    order.Details = [...lines.value.slice(0, at), ...kept, ...lines.value.slice(at + 1)]
  }

  let opened: Rec = {}
  /** The order for its machine's editor. What reaches the order meanwhile stays, unless it was changed there too. */
  const openMachine = () => (opened = { ...order })
  function setMachine(machine: Rec | null) {
    if (!machine) return dropMachine(order, sections.value.machine)
    for (const key in machine) if (!same(machine[key], opened[key])) order[key] = machine[key]
  }

  /** A machine from the customer's files; its model's points and an earlier repair are asked for. */
  function pickMachine(machine: Rec) {
    takeMachine(order, machine, locks.customer)
    const { ProductModelId, ProductSn1 } = order
    if (!isUnset(ProductModelId))
      demand<Rec | null>('productmodel/getbyid', { id: ProductModelId }).then(({ res }) => {
        if (res?.Data && same(order.ProductModelId, ProductModelId)) order.Point = res.Data.Point
      })
    if (intake.repairs && !isNull(ProductSn1))
      underWay(
        postRequest('service/getlastrepair', { productSn: ProductSn1 }, ({ Data }) => {
          if (Data?.IsRepair === true && order.ProductSn1 === ProductSn1) order.IsRepair = true
        }),
      )
  }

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
    lines,
    setLine,
    openMachine,
    setMachine,
    pickMachine,
    first,
    TecList,
    CollaboratorList,
  }
}

/** What the company's orders usually are. */
async function loadDefaults(order: Rec) {
  const { end, res } = await getRequest<Rec | null>('team/getdefault', {})
  if (end !== 'success' || !res.Data) return
  for (const pair of ['ServiceType', 'TakeStyle', 'ServiceLevel']) {
    const [id, name] = [`${pair}Id`, `${pair}Name`]
    if (!isNull(res.Data[name])) fillEmpty(order, { [id]: res.Data[id], [name]: res.Data[name] })
  }
}
