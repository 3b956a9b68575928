import { isUnset, same } from '@/common/utils/text'
import type { FieldName, Rec } from '@/common/types'
import type { FormItem } from './layout'
import { isFinance } from './pickers'

const take = (record: Rec, answer: Rec, keys: readonly FieldName[]) => {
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

/** The counterpart that was picked last, and what stood in the place of all that he brought along. */
const lastPartner = new WeakMap<Rec, { answer: Rec; before: Rec }>()

/** What the last one brought along leaves with him, unless it was chosen otherwise since. */
function takePartner(record: Rec, answer: Rec) {
  take(record, answer, ['LinkMan', 'Tel', 'Adr', 'LinkManId'])
  record.CustomerGid = answer.Gid
  const last = lastPartner.get(record)
  const before: Rec = {}
  for (const of of ['CustomerClass', 'Seller'] as const) {
    const pair = [`${of}Id`, `${of}Name`] as const
    const [id] = pair
    if (last?.answer[id] && same(record[id], last.answer[id])) take(record, last.before, pair)
    take(before, record, pair)
    if (answer[id]) take(record, answer, pair)
  }
  lastPartner.set(record, { answer, before })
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
