import { utcToLocal } from '@/common/globals'
import { getSystemSet, isNull, isUnset, same } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { Line } from '@/components/card'
import type { FormItem } from '@/components/form'
import { fillEmpty } from '../../defaults'
import { ownKeys } from './machineRows'

/* The machines of an order: one in the order's own fields, or several as its lines. */

const take = (source: Rec, keys: FieldName[]): Rec => Object.fromEntries(keys.map(key => [key, source[key] ?? '']))
const empty = (keys: FieldName[]): Rec => Object.fromEntries(keys.map(key => [key, '']))

// prettier-ignore
const onFile: FieldName[] = [
  'DeviceNo', 'ProductSn1', 'ProductSn2', 'ProductBrandId', 'ProductBrandName', 'ProductClassId',
  'ProductClassName', 'ProductModelId', 'ProductModelName', 'WarrantyId', 'WarrantyName', 'ProductAspect',
  'BuyFrom', 'BuyInvoice',
]
const perOrder: FieldName[] = [
  'Accessory',
  'FactoryDate',
  'ContractNo',
  'RepairBillId',
  'RepairTecOperator',
  'RepairServiceId',
]
const user: FieldName[] = ['UsePerson', 'UsePersonTel', 'UsePersonDept']
const customer: FieldName[] = ['CustomerId', 'CustomerName', 'CustomerGid']
const contact: FieldName[] = ['LinkMan', 'Tel', 'Adr', 'AreaId', 'AreaName']

/** What an order takes over from a customer's machine file. */
export const GetDeviceModel = (file: Rec): Rec => ({
  ...take(file, [...customer, ...contact, ...onFile]),
  DeviceId: file.Id,
  UsePerson: file.LinkMan,
  UsePersonTel: file.Tel,
  UsePersonDept: file.CustomerDept,
  BuyDate: utcToLocal(file.BuyDate, 'yyyy-MM-dd'),
  ...empty(perOrder),
  IsAgain: false,
  IsRepair: false,
})

const keysOf = (layout: FormItem[]) => layout.flatMap(({ InputName, FieldName }) => [InputName, FieldName])

/** The fields that describe a machine: those of the layout, and what only its file knows. */
const machineKeys = (layout: FormItem[]): FieldName[] => [
  ...new Set<FieldName>(['DeviceId', ...onFile, 'BuyDate', ...user, ...perOrder, 'GoodsNo', ...keysOf(layout)]),
]

export const usualTimeLimit = () => getSystemSet().ServiceTimeLimit ?? ''

/** The back end locks a machine by `CanEdit`; most records come without it. */
export const canEdit = ({ CanEdit }: Rec) => Number(CanEdit ?? 1) !== 0

/** A machine with nothing in the fields of the layout. */
export const emptyMachine = (layout: FormItem[]): Rec => ({ ...empty(keysOf(layout)), IsRepair: false })

/** What a line holds in the fields that its record lacks. */
export const blankLine = (layout: FormItem[]): Rec => ({
  ...empty(ownKeys),
  ...emptyMachine(layout),
  ProductModelId: ' ',
  TimeLimit: 0,
  Point: 0,
})

/** Takes the machine out of the order, with all that its file brought but the customer. */
export function dropMachine(order: Rec, layout: FormItem[]) {
  const none = empty(machineKeys(layout))
  Object.assign(order, none, { IsRepair: false }, 'TimeLimit' in none && { TimeLimit: usualTimeLimit() })
}

export const hasMachine = ({ ProductSn1, DeviceId, Fault }: Rec) =>
  !isNull(ProductSn1) || Number(DeviceId) > 0 || !isNull(Fault)

/** A line for another machine of the kind, not stored yet, and without the text and the time limit. */
export const newLineFrom = ({ Gid: _Gid, DeviceId: _DeviceId, ...line }: Rec): Rec => ({
  ...line,
  Id: '',
  ProductSn1: '',
  DeviceNo: '',
  Fault: '',
  TimeLimit: usualTimeLimit(),
})

/** An order with one line is edited without lines, so the line's machine goes where the order has none of its own. */
export function unfoldLine(order: Rec, line: Rec, layout: FormItem[]) {
  for (const key of machineKeys(layout))
    if ((!order[key] || isNull(order[key])) && !isNull(line[key])) order[key] = line[key]
}

/**
 * A picked machine brings its customer with contact and address. For the customer that the order has already,
 * incomplete ones only fill gaps: what was typed while the customer spoke is never lost.
 */
export function takeMachine(order: Rec, machine: Rec, keepsCustomer = false) {
  const owner = take(machine, [...customer, ...contact])
  const rest = Object.entries(machine).filter(([key]) => !(key in owner))
  Object.assign(order, Object.fromEntries(rest))
  if (keepsCustomer) return
  if (!isUnset(owner.CustomerId) && !same(owner.CustomerId, order.CustomerId)) {
    Object.assign(order, owner, { LinkManId: '' })
    return
  }
  const { LinkMan, Tel, Adr, AreaId, AreaName } = owner
  if (!isNull(Adr)) Object.assign(order, { Adr, AreaId, AreaName })
  if (same(order.LinkMan, LinkMan) || isNull(LinkMan) || isNull(Tel)) fillEmpty(order, { LinkMan }, { Tel })
  else Object.assign(order, { LinkMan, Tel, LinkManId: '' })
}

export const isGoods = ({ GoodsNo, GoodsId, GoodsName }: Rec) => !!(GoodsNo || GoodsId || GoodsName)

/** How a machine shows in a list of lines and on the order. */
export function machineLines(m: Rec, hint?: string): Line[] {
  const texts = isGoods(m) ? [m.GoodsNo, m.GoodsName] : [m.ProductBrandName, m.ProductClassName, m.ProductModelName]
  const known = texts.filter(text => !isNull(text)).join(' ')
  return [
    [
      [
        { t: `${isGoods(m) ? '货品' : '机器'}信息：${known}`, bold: true },
        !known && !!hint && { t: hint, color: 'blue' },
      ],
    ],
    m.GoodsProductBrandName || m.GoodsSpec
      ? [`货品品牌：${m.GoodsProductBrandName ?? ''}`, `货品规格：${m.GoodsSpec ?? ''}`]
      : [`序列号：${m.ProductSn1 ?? ''}`],
  ]
}
