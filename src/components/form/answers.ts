import { isUnset, same } from '@/common/utils/text'
import type { FieldName, Rec } from '@/common/types'
import type { FormItem } from './layout'
import { isFinance } from './pickers'

const take = (record: Rec, answer: Rec, keys: FieldName[]) => {
  for (const key of keys) record[key] = answer[key]
}

/** Machines of an order that is under way have time limit and points of their own, and were asked about at its intake. */
export const isOrderMachine = (kind: string) => kind === 'servicedevice' || kind === 'installdevice'

const modelKeys: FieldName[] = ['ProductBrandId', 'ProductBrandName', 'ProductClassId', 'ProductClassName']

/** The kind of counterpart, where a document tells customers and suppliers apart. */
function counterpartKind(name: string, kind: string, answer: Rec, none: boolean) {
  if (name === 'SupplierId' && kind === 'stockin') return none ? '' : 1
  if (name !== 'CustomerId') return
  if (kind === 'stockout') return 1
  if (isFinance(kind)) return none ? '' : answer.CusType
}

/** What the counterpart of a record brought along: it leaves with him, unless it was chosen otherwise since. */
const broughtAlong = new WeakMap<Rec, Rec>()

function takePartner(record: Rec, answer: Rec) {
  take(record, answer, ['LinkMan', 'Tel', 'Adr', 'LinkManId'])
  record.CustomerGid = answer.Gid
  const before = broughtAlong.get(record)
  const brought: Rec = {}
  for (const of of ['CustomerClass', 'Seller'] as const) {
    const [id, name] = [`${of}Id`, `${of}Name`] as const
    if (before?.[id] && same(record[id], before[id])) Object.assign(record, { [id]: '', [name]: '' })
    if (!answer[id]) continue
    // what stood there already was the user's own choice
    if (!same(record[id], answer[id])) brought[id] = answer[id]
    take(record, answer, [id, name])
  }
  broughtAlong.set(record, brought)
}

/** Writes a picked record into its field and the fields that follow it. */
export function applyPick(record: Rec, item: FormItem, kind: string, answer: Rec) {
  const { InputName: name, FieldName } = item
  const none = isUnset(answer.Id)
  const isPartner = name === 'SupplierId' || name === 'CustomerId'

  record[name] = answer.Id
  record[FieldName] = none ? '' : answer.Name
  const cusType = counterpartKind(name, kind, answer, none)
  if (cusType !== undefined) record.CusType = cusType

  if (none) {
    if (isPartner) Object.assign(record, { LinkMan: '', Tel: '', Adr: '' })
    return
  }
  if (isPartner) takePartner(record, answer)
  if (name === 'ProductModelId') {
    take(record, answer, isOrderMachine(kind) ? modelKeys : [...modelKeys, 'Point', 'TimeLimit'])
    record.ProductModelName = answer.Name
  }
}

/** A device found by its serial number brings its model, and its owner where there is no customer yet. */
export function applyDevice(record: Rec, device: Rec, withOwner = !record.CustomerId) {
  if (withOwner) {
    const owner: FieldName[] = [
      'CustomerClassId',
      'CustomerClassName',
      'CustomerNo',
      'CustomerId',
      'CustomerGid',
      'CustomerName',
    ]
    take(record, device, [...owner, 'LinkMan', 'Tel', 'Adr', 'UsePersonAdr'])
  }
  take(record, device, [...modelKeys, 'ProductModelId', 'ProductModelName'])
}
