import { computed } from 'vue'
import { demand, isNull, isUnset, postRequest, same } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { FormItem } from '@/components/form'
import { useUnderWay } from '@/components/useSaving'
import { linesOf } from '../../document/kind'
import type { Intake } from '../types'
import { dropMachine, takeMachine } from './machine'

/** The machines of an order that is being entered: its lines, and the one in its own fields. */
export function useMachines(order: Rec, intake: Intake, layout: () => FormItem[], keepsCustomer: boolean) {
  const underWay = useUnderWay()
  const lines = computed(() => linesOf(order, 'Details'))

  /** Replaces or removes the line of a place; a place below 0 adds one. */
  function setLine(line: Rec | null, index: number) {
    const kept = line ? [{ ...line, IsInstall: intake.IsInstall }] : []
    const at = index < 0 ? lines.value.length : index
    order.Details = [...lines.value.slice(0, at), ...kept, ...lines.value.slice(at + 1)]
  }

  let opened: Rec = {}
  /** how often other points than the model's were entered */
  let pointsEntered = 0
  /** The order for its machine's editor. What reaches the order meanwhile stays, unless it was changed there too. */
  function openMachine() {
    opened = { ...order }
    return opened
  }
  function setMachine<Key extends FieldName>(edited: Pick<Rec, Key> | null) {
    if (!edited) return dropMachine(order, layout())
    for (const key in edited) {
      if (same(edited[key], opened[key])) continue
      order[key] = edited[key]
      if (key === 'Point') pointsEntered++
    }
  }

  /** Takes a machine from the customer's files. */
  function pickMachine(machine: Rec) {
    takeMachine(order, machine, keepsCustomer)
    if (!isUnset(order.ProductModelId)) underWay(getPoint())
    if (intake.asksLastRepair && !isNull(order.ProductSn1)) underWay(askLastRepair(order))
  }

  async function getPoint() {
    const id = order.ProductModelId
    const before = pointsEntered
    const { res } = await demand<Rec | null>('productmodel/getbyid', { id })
    if (res?.Data && same(order.ProductModelId, id) && pointsEntered === before) order.Point = res.Data.Point
  }

  return { lines, setLine, openMachine, setMachine, pickMachine }
}

function askLastRepair(order: Rec) {
  const productSn = order.ProductSn1
  return postRequest('service/getlastrepair', { productSn }, ({ Data }) => {
    if (Data?.IsRepair === true && order.ProductSn1 === productSn) order.IsRepair = true
  })
}
