import { decimalFmt, getRequest, isNull, qtyFmt, same, showToast, toNumber } from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import { goodsLine } from '@/frames/document/goods'
import { fillEmpty } from '@/frames/document/kind'
import type { Params } from '@/frames/types'

/** Material lines of the two kinds of orders, by the number that tells the kind. */
const sources = [
  { path: 'servicematerial', code: 'ServiceMaterial', name: '备件/耗材' },
  { path: 'installmaterial', code: 'InstallMaterial', name: '材料/配件' },
]

/**
 * What an order still needs from the warehouse. A document takes goods from one depot: the others wait for the next
 * one. What was bought elsewhere never lay in a depot.
 */
export function openSupply(materials: Rec[]) {
  const open = materials
    .map(line => ({ ...line, Qty: qtyFmt(toNumber(line.Qty) - toNumber(line.OutQty)) }) as Rec)
    .filter(line => line.Qty > 0 && !line.IsOutSourcing)
  const depot = open.find(({ StockId }) => !isNull(StockId))
  const lines = open.filter(line => isNull(line.StockId) || same(line.StockId, depot?.StockId))
  return { depot, lines, isMore: lines.length < open.length }
}

/** A new document for an order belongs to it, and starts with the materials that are still to be handed out. */
export async function supplyOrder(document: Rec, targetType: string, { bt, Service, p }: Params, added: () => void) {
  // from the list of the order's own documents
  if (p) Object.assign(document, JSON.parse(p))
  if (!Service) return
  const BillGid = JSON.parse(Service).Id
  document.DTargetEntityGid = BillGid
  const { path, code, name } = sources[same(bt, 1) ? 1 : 0]!
  const { res } = await getRequest<PagedResult>(`${path}/list`, { BillGid, PageIndex: 1, PageSize: 200 })
  const { depot, lines, isMore } = openSupply(res?.Data?.Collection ?? [])
  if (depot) fillEmpty(document, { StockId: depot.StockId, StockName: depot.StockName })
  const target = { TargetEntityType: code, TargetEntityGid: BillGid, TargetType: name }
  for (const line of lines) {
    const { Qty, Price, Sn, Id } = line
    const taken = { ...target, TargetEntityId: Id, Sn, Price, Total: decimalFmt(Qty * toNumber(Price)) }
    document.Details.push({ ...goodsLine(targetType)(line), ...taken })
  }
  if (lines.length) added()
  if (isMore) showToast(`已带出“${depot!.StockName}”的明细，其它仓库的请另行开单。`)
}
