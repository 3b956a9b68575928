import { assumed } from '@/common/assumed'
import { demand, qtyFmt, showToast, toNumber } from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import { recordOf } from '../context'
import { orderKindOf } from '../order/kinds'
import type { Params } from '../types'

/** What has not been handed out yet; what was bought elsewhere never lay in a depot. */
export const openMaterials = (materials: Rec[]) =>
  materials
    .map(line => ({ ...line, Qty: qtyFmt(toNumber(line.Qty) - toNumber(line.OutQty)) }) as Rec)
    .filter(line => line.Qty > 0 && !line.IsOutSourcing)

/** A document that an order's materials asked for belongs to the order; returns those materials. */
export async function readOrderMaterials(document: Rec, params: Params) {
  const BillGid = recordOf(params, 'Service').Id
  document[assumed.orderOfDocument.Gid] = BillGid
  const kind = orderKindOf(params.bt)
  const source = { path: `${kind.api}material`, code: kind.materialEntity, name: kind.materials }
  const { end, res } = await demand<PagedResult>(`${source.path}/list`, { BillGid, PageIndex: 1, PageSize: 200 })
  if (end !== 'success') showToast(`没有带出工单的${source.name}，请重新打开或手动添加。`)
  return { ...source, BillGid, materials: res?.Data?.Collection ?? [] }
}
