/*
 * Lists, adds, changes and removes the machines kept in an order's Details. Orders that have none
 * yet get a first machine built from their own fields, with keys, as soon as their machines are
 * listed or one is added. Changes are written straight to the order record. While there is a
 * single machine, its values are copied back to the order, where lists and searches read them.
 */
import { type Context, type Operation, type Rec, operations, pageOf, refuse } from '../store'
import { blank, same, take, without } from '../values'
import { type Kind, kinds, names } from '../orders/kinds'

/** The machines of an order. They are its `Details`; the only one also stands in the order's own fields. */

const ofOrder =
  'ProductSn1 ProductBrandId ProductBrandName ProductClassId ProductClassName ProductModelId ProductModelName ' +
  'ProductAspectId ProductAspectName WarrantyId WarrantyName ProductAccessoryId ProductAccessoryName TimeLimit ' +
  'Point SupplierId IsRepair Fault'

/**
 * Writes as well as reads: the result is stored in order.Details, because the keys given here must
 * still be there when a client later names a machine by its Gid. Lines that already have Gid and
 * BillGid are left alone.
 */
function machinesOf(c: Context, order: Rec): Rec[] {
  const held: Rec[] = order.Details?.length ? order.Details : [{ ...take(order, ofOrder), IsBase: true }]
  const { Gid: BillGid, CustomerId } = order
  order.Details = held.map(line => (line.Gid && line.BillGid ? line : { ...c.db.lineKeys(line), BillGid, CustomerId }))
  return order.Details
}

/**
 * Searches the Details of all orders of the kind. A line without a Gid can't match, so its keys
 * must have been given before, as listing does.
 */
function find(c: Context, kind: Kind, key: unknown) {
  for (const order of c.db.all(kind.api)) {
    const machine = order.Details?.find((line: Rec) => !blank(line.Gid) && line.Gid === key)
    if (machine) return { order, machine }
  }
  return refuse('机器不存在或已被删除！')
}

function open(order: Rec) {
  const status = Number(order.CurStatus)
  // Bounds are inclusive. Status 31, which a new order gets while a technician has yet to confirm,
  // lies outside and stays open.
  if (status >= 6 && status <= 11) refuse(`${order.BillId} ${names[status]}，不能修改机器！`)
  return order
}

/**
 * With two or more machines the order's own fields stay as they are, since no single machine
 * speaks for it.
 */
function mirror(order: Rec) {
  if (order.Details.length === 1) Object.assign(order, take(order.Details[0], ofOrder))
}

function checked(c: Context, { deviceType: _type, AttachmentIds: _files, ...line }: Rec): Rec {
  const refs = {
    ProductBrand: 'productbrand',
    ProductClass: 'productclass',
    ProductModel: 'productmodel',
    ProductAspect: 'productaspect',
    Warranty: 'warranty',
    ProductAccessory: 'productaccessory',
  }
  c.db.follow(refs, line)
  for (const key of ['TimeLimit', 'Point']) {
    // Blank counts as 0. Text such as "abc" becomes NaN, which fails the negated test together
    // with negative numbers.
    line[key] = Number(line[key] || 0)
    if (!(line[key] >= 0)) refuse('时限和业绩点必须是数字！')
  }
  return line
}

const machines = (kind: Kind): Record<string, Operation> => {
  const path = `${kind.api}device`
  const right = (end: string) => `${kind.right}jqmx_${end}`
  return {
    [`${path}/list`](c) {
      const text = String(c.params.Vague ?? '').trim()
      // An empty search text is contained in every string, so it keeps all machines.
      const found = machinesOf(c, c.db.get(kind.api, c.params.BillGid)).filter(line =>
        [line.ProductBrandName, line.ProductClassName, line.ProductSn1].some(value => String(value).includes(text)),
      )
      return pageOf(c, found)
    },
    [`${path}/get`]: c => find(c, kind, c.params.gid).machine,
    [`${path}/create`](c) {
      c.need(right('tj'))
      const order = open(c.db.get(kind.api, c.params.BillGid))
      // Id and Gid from the client are dropped so that the new line gets keys of its own; IsBase
      // comes last so that an added machine can't claim to be the base one.
      const line = { ...c.db.lineKeys(without(checked(c, c.params), 'Id', 'Gid')), IsBase: false }
      // An order without Details first has its own machine turned into a line, so adding one gives
      // two. With more than one there is nothing to mirror.
      order.Details = [...machinesOf(c, order), line]
      return line
    },
    [`${path}/update`](c) {
      c.need(right('xg'))
      const { order, machine } = find(c, kind, c.params.Gid)
      open(order)
      // Keys, owning order and base flag are not open to change here.
      Object.assign(machine, without(checked(c, c.params), 'Id', 'Gid', 'BillGid', 'IsBase'))
      mirror(order)
      return machine
    },
    [`${path}/delete`](c) {
      c.need(right('sc'))
      for (const key of [c.params.ids ?? []].flat()) {
        const { order, machine } = find(c, kind, key)
        open(order)
        // Tested anew for each key, as earlier rounds of the loop shorten the list.
        if (order.Details.length === 1) refuse('工单至少要有一台机器！')
        order.Details = order.Details.filter((line: Rec) => !same(line.Gid, machine.Gid))
        // The base flag passes to the first machine left, so removing the base doesn't leave the
        // order without one.
        if (machine.IsBase) order.Details[0].IsBase = true
        mirror(order)
      }
      return true
    },
  }
}

export const orderMachines = kinds.map(kind => operations(machines(kind)))
