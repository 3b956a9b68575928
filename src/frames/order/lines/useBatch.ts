import { reactive, ref } from 'vue'
import { getDefaultStock, demand, getSystemSet, isNull } from '@/common/utils'
import type { ChargeStyle } from '@/common/systemSet'
import type { IdTextItem, Rec } from '@/common/types'
import { depotOf, depotProblem } from '@/components/line/orderLine'
import { useUnderWay } from '@/components/useSaving'
import type { OrderKind } from '../types'
import type { Batch, LineKind } from './types'

/** Who pays by the order's warranty, as its kind of charge says. */
const warrantyStyles: Record<string, ChargeStyle> = { 1: '厂付', 3: '免费' }

/**
 * The lines that are being gathered for an order, with the payer and depot that they share. Presets may come late,
 * and never replace what the user has chosen: the pop-ups mark a line's own payer with `isStyleChosen`.
 */
export function useBatch(kind: OrderKind, of: LineKind, BillGid: string) {
  const batch = reactive<Batch>({ ChargeStyle: '客付', ...(of.hasDepot && { StockId: '', StockName: '' }), BillGid })
  const lines = ref<Rec[]>([])

  let isStyleChosen = false
  let isDepotChosen = false
  let payerIsKnown = () => {}

  function chooseStyle(style: ChargeStyle) {
    isStyleChosen = true
    batch.ChargeStyle = style
    lines.value = lines.value.map(line => of.recharged(line, style))
    payerIsKnown()
  }

  function presetStyle(style: ChargeStyle) {
    if (isStyleChosen) return
    batch.ChargeStyle = style
    const stays = (line: Rec) => line.isStyleChosen || line.ChargeStyle === style
    lines.value = lines.value.map(line => (stays(line) ? line : of.recharged(line, style)))
  }

  async function askWarranty() {
    const { res } = await demand<Rec>(`${kind.api}/getcustomermember`, { BillGid })
    if (res?.Data?.WarrantyId) presetStyle(warrantyStyles[res.Data.WarrantyChargeAttr] ?? '客付')
    payerIsKnown()
  }

  function chooseDepot(depot: Rec) {
    isDepotChosen = true
    for (const record of [batch, ...lines.value]) Object.assign(record, depotOf(depot))
  }

  function presetDepot(found?: IdTextItem) {
    if (!found || isDepotChosen) return
    const depot = depotOf({ Id: found.id ?? '', Name: found.text ?? '' })
    for (const record of [batch, ...lines.value.filter(depotProblem)]) Object.assign(record, depot)
  }

  const underWay = useUnderWay()
  function preset() {
    presetStyle(getSystemSet()[of.preset] || '客付')
    if (of.hasDepot) getDefaultStock(presetDepot)
    if (isNull(BillGid)) return
    // a save that did not wait would bill a warranty repair to the customer
    underWay(new Promise<void>(resolve => (payerIsKnown = resolve)))
    askWarranty()
  }
  if (kind.lines.presets) preset()

  function add(picked: Rec[]) {
    lines.value.push(...picked.map(record => of.toLine(record, batch, kind)))
  }

  /** A line comes back from its pop-up, which may have been open while a preset came; without one it leaves. */
  function put(line: Rec | null, index: number) {
    const held = lines.value[index]!
    // a depot that the user has emptied leaves a blank as its name
    if (line && !line.StockName && depotProblem(line) && held.StockName) {
      Object.assign(line, { StockId: held.StockId, StockName: held.StockName })
    }
    if (!line) lines.value.splice(index, 1)
    else if (line.isStyleChosen || line.ChargeStyle === held.ChargeStyle) lines.value[index] = line
    else lines.value[index] = of.recharged(line, held.ChargeStyle)
  }

  const body = (): Rec => ({ ...batch, Details: lines.value.map(({ isStyleChosen: _chosen, ...line }) => line) })

  return { batch, lines, chooseStyle, chooseDepot, add, put, body }
}
