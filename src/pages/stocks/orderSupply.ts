import { assumed } from '@/common/assumed'
import { goodsAmounts, isUnset, qtyCalculation, same, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import { recordOf } from '@/frames/context'
import { goodsLine } from '@/frames/document/goods'
import { fillEmpty } from '@/frames/defaults'
import { openMaterials, readOrderMaterials } from '@/frames/document/orderMaterials'
import type { Params } from '@/frames/types'

/** What one document can hand out: it takes goods from one depot, the others wait for the next one. */
export function openSupply(materials: Rec[]) {
  const open = openMaterials(materials)
  const depot = open.find(({ StockId }) => !isUnset(StockId))
  const lines = open.filter(line => isUnset(line.StockId) || same(line.StockId, depot?.StockId))
  return { depot, lines, isMore: lines.length < open.length }
}

/** A new document for an order belongs to it, and starts with the materials that are still to be handed out. */
export async function supplyOrder(document: Rec, targetType: string, params: Params) {
  // from the list of the order's own documents
  Object.assign(document, recordOf(params, 'p'))
  const Id = document[assumed.orderOfDocument.Gid]
  const Service = params.Service ?? (Id && JSON.stringify({ Id }))
  if (!Service) return
  const { BillGid, code, name, materials } = await readOrderMaterials(document, { ...params, Service })
  const { depot, lines, isMore } = openSupply(materials)
  if (depot) fillEmpty(document, { StockId: depot.StockId, StockName: depot.StockName })
  const target: Rec = { TargetEntityType: code, TargetEntityGid: BillGid, TargetType: name }
  for (const line of lines) {
    const { Id: TargetEntityId, Price, Sn } = line
    const taken: Rec = { ...goodsLine(targetType)(line), ...target, TargetEntityId, Sn, Price }
    // at the order's price, not the catalogue's
    qtyCalculation(taken, goodsAmounts)
    document.Details.push(taken)
  }
  if (isMore) showToast(`已带出“${depot!.StockName}”的明细，其它仓库的请另行开单。`)
}
