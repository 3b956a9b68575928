import { utcToLocal } from '@/common/globals'
import { getSystemSet, isNull, isUnset, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import type { FormItem } from '@/components/form'

/** The machines of an order: one in the order's own fields, or several as its lines. */

const take = (source: Rec, keys: string[]): Rec => Object.fromEntries(keys.map(key => [key, source[key] ?? '']))
const empty = (keys: string[]): Rec => Object.fromEntries(keys.map(key => [key, '']))

const onFile = [
  ...['DeviceNo', 'ProductSn1', 'ProductSn2', 'ProductBrandId', 'ProductBrandName', 'ProductClassId'],
  ...['ProductClassName', 'ProductModelId', 'ProductModelName', 'WarrantyId', 'WarrantyName', 'ProductAspect'],
  ...['BuyFrom', 'BuyInvoice'],
]
const perOrder = ['Accessory', 'FactoryDate', 'ContractNo', 'RepairBillId', 'RepairTecOperator', 'RepairServiceId']
const user = ['UsePerson', 'UsePersonTel', 'UsePersonDept']
const customer = ['CustomerId', 'CustomerName', 'CustomerGid']
const contact = ['LinkMan', 'Tel', 'Adr', 'AreaId', 'AreaName']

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

/** The fields that describe a machine: those of the layout, and what only its file knows. */
const machineKeys = (layout: FormItem[]) => [
  ...new Set([
    ...['DeviceId', ...onFile, 'BuyDate', ...user, ...perOrder, 'GoodsNo'],
    ...layout.flatMap(({ InputName, FieldName }) => [InputName, FieldName]),
  ]),
]

const usualTime = () => getSystemSet().ServiceTimeLimit ?? ''

export const blankMachine = (layout: FormItem[]): Rec => ({
  ...empty(machineKeys(layout)),
  IsRepair: false,
  TimeLimit: usualTime(),
})

/** Takes the machine out of the order; what the customer told of the fault stays. */
export const dropMachine = (order: Rec, layout: FormItem[]) =>
  void Object.assign(order, { ...blankMachine(layout), Fault: order.Fault })

export const hasMachine = ({ ProductSn1, DeviceId, Fault }: Rec) =>
  !isNull(ProductSn1) || Number(DeviceId) > 0 || !isNull(Fault)

/** An equal machine: the stored line, its file, serial number and fault are the other one's own. */
export const copyOfLine = (line: Rec): Rec => ({
  ...line,
  Id: '',
  Gid: undefined,
  DeviceNo: '',
  ProductSn1: '',
  Fault: '',
  TimeLimit: usualTime(),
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
  if (!isUnset(owner.CustomerId) && !same(owner.CustomerId, order.CustomerId))
    return void Object.assign(order, owner, { LinkManId: '' })
  const { LinkMan, Tel, Adr, AreaId, AreaName } = owner
  if (!same(order.LinkMan, LinkMan) && join(order, { LinkMan, Tel })) order.LinkManId = ''
  if (join(order, { Adr })) Object.assign(order, { AreaId, AreaName })
}

/** Whole values replace those of the order, others fill its gaps; tells whether they replaced them. */
function join(order: Rec, values: Rec) {
  const isWhole = Object.values(values).every(value => !isNull(value))
  for (const key in values) if (isWhole || isNull(order[key])) order[key] = values[key] ?? ''
  return isWhole
}

/** How a machine shows in a list of lines and on the order. */
export function machineLines(m: Rec): Line[] {
  const isGoods = [m.GoodsNo, m.GoodsId, m.GoodsName].some(Boolean)
  const texts = isGoods ? [m.GoodsNo, m.GoodsName] : [m.ProductBrandName, m.ProductClassName, m.ProductModelName]
  const known = texts.filter(text => !isNull(text)).join(' ')
  return [
    [[{ t: `${isGoods ? '货品' : '机器'}信息：${known}`, bold: true }, !known && { t: '点击填写', color: 'blue' }]],
    m.GoodsProductBrandName || m.GoodsSpec
      ? [`货品品牌：${m.GoodsProductBrandName ?? ''}`, `货品规格：${m.GoodsSpec ?? ''}`]
      : [`序列号：${m.ProductSn1 ?? ''}`],
  ]
}
