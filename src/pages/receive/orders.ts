import { assumed } from '@/common/assumed'
import { EnableModule, isNull, isUnset } from '@/common/utils'
import type { Rec } from '@/common/types'
import { contact, readDocument } from '@/frames/document/cites'
import { linesOf } from '@/frames/document/kind'
import type { Cite } from '@/frames/document/types'
import { openPage, target } from '@/shell'

/** The machines of a service order as lines; the one machine of an order stands in the order itself. */
export function machinesOf(order: Rec): Rec[] {
  const machines = linesOf(order, 'Details')
  return (machines.length ? machines : [order]).map((m): Rec => ({
    Name: [m.ProductBrandName, m.ProductClassName, m.ProductModelName].filter(Boolean).join(' ') || order.BillId,
    Qty: 1,
    Sn: m.ProductSn1 ?? '',
    Remark: '',
    TargetType: '服务单',
    TargetBillId: order.BillId,
    TargetEntityGid: order.Gid,
    TargetEntityId: m.Id,
    TargetEntityType: m === order ? 'ServiceList' : assumed.citedLineType('ServiceList'),
  }))
}

/** Takes over the machines of a service order that has no such note yet: `without` is the query that finds them. */
export const citeOrder = (without: 'isNoSendId' | 'isNoReceiveId', OperationType: string): Cite => ({
  value: 'ServiceList',
  text: '服务单',
  when: c => c.R.orders && EnableModule('Service'),
  pick: (event, done) =>
    openPage(target('/pages/services/query', { cb: event, [without]: true, t: '选择服务单' }), done),
  async read(picked, note) {
    const order = await readDocument('service', picked)
    if (!order) return
    const { Gid, Id, CustomerId, CustomerName } = order
    const keys = assumed.orderOfDocument
    // without lines it is of none, whichever was cited before
    const hasLines = linesOf(note, 'Details').length > 0
    const isOfAnother = hasLines && !isNull(note[keys.Gid]) && note[keys.Gid] !== Gid
    const head: Rec = {
      ...(!isOfAnother && { [keys.Gid]: Gid, [keys.Id]: Id }),
      ...(isUnset(note.CustomerId) && {
        CustomerId,
        CustomerName,
        CusType: 1,
        ...contact(order, CustomerId, note.CustomerId),
      }),
      // what a new note starts with says nothing yet
      ...(note.OperationType === '其他' && { OperationType }),
    }
    return { head, lines: machinesOf(order) }
  },
})
