/*
 * Turns a field's name, the page's record kind and the record's values into a picker call: a tuple
 * of the picker's name and the arguments after event and callback. `pickerOf` builds the tuple,
 * running the entry on the current record where it is a function, and `openPicker` carries it out.
 * A choice can so be compared as plain data without opening anything. Class trees have a table of
 * their own, which `pickerOf` does not consult.
 */
import * as globals from '@/common/globals/pickers'
import { onPicked } from '@/common/utils/answers'
import { showModal } from '@/common/utils/feedback'
import { same } from '@/common/utils/text'
import type { Picker, Rec } from '@/common/types'

type PickerName = keyof typeof globals
/** A picker function by name, with what it takes after event and callback. */
type PickerCall = {
  /**
   * Indexing the mapped type by its own keys yields a union of tuples, so each name is checked
   * against the arguments of its own function. A function whose parameters do not begin with event
   * and callback drops out as `never`.
   */
  [P in PickerName]: Parameters<(typeof globals)[P]> extends [any, any, ...infer More] ? [P, ...More] : never
}[PickerName]
type ByKind = (kind: string, record: Rec) => PickerCall | undefined

/**
 * `bind` keeps the array as `this`, which a detached `includes` would lose. The result still
 * accepts a start index, so wrap it before handing it to `filter` or `some`, which pass the
 * position second.
 */
const oneOf = (...kinds: string[]) => kinds.includes.bind(kinds)

const isExpense = oneOf('expense', 'purchase', 'purchaseplan')
const isOutgoing = oneOf('advancepay', 'payable')
const isScrap = (record: Rec) => same(record.Type, 1)

/** Finance documents choose among counterparts of these kinds, all others among customers. */
const counterparts: Record<string, number> = {
  otherrec: 8,
  otherdue: 2,
  advancepay: 6,
  advancerec: 6,
  otherin: 6,
  otherpay: 6,
  arrearagehedging: 5,
  payable: 2,
  receivable: 1,
  baddebt: 1,
}
const isSettling = oneOf('arrearagehedging', 'payable', 'receivable', 'baddebt')
export const isFinance = (kind: string) => kind in counterparts

const counterpart: ByKind = (kind, record) => {
  if (!isFinance(kind)) {
    // The defaults replace only undefined; a null class is passed on as null.
    const { CustomerClassId = '', CustomerClassName = '' } = record
    return ['sltCustomer', '客户', undefined, { CustomerClassId, CustomerClassName }]
  }
  // The record can override the table here: 'baddebt' stands for 1, but with `BadDebtType` '1' it
  // asks for 2. Kinds outside `isSettling`, such as 'otherpay', keep their number whatever the
  // record holds.
  const writesOffPayables = isSettling(kind) && same(record.BadDebtType, 1)
  return ['sltResources', writesOffPayables ? 2 : counterparts[kind]]
}

/**
 * Kinds other than these two get undefined, so the field opens nothing.
 */
const leavingDepot: ByKind = (kind, record) => {
  if (kind === 'allocate') return ['sltStock', {}, '调出仓', '', 'true', 'false']
  // Must stay the reverse of `enteringDepot`: with `Type` 1 goods leave a '0' depot and enter a
  // '1' depot, with any other `Type` they go from '1' to '0'.
  if (kind === 'scrapretrofit') return ['sltStock', {}, '出库仓库', isScrap(record) ? '0' : '1', 'true', 'false']
}
const ownDepot: ByKind = (kind, record) => {
  // Only 'broughtback' with `Type` 1 takes goods out, which swaps the last two flags to those of
  // `leavingDepot`; a `Type` of 1 on another kind changes nothing.
  const draws = kind === 'broughtback' && same(record.Type, 1)
  return ['sltStock', {}, '仓库', '', draws ? 'true' : 'false', draws ? 'false' : 'true']
}
const enteringDepot: ByKind = (kind, record) => {
  if (kind === 'allocate') return ['sltStock', {}, '调入仓', '', 'false', 'true']
  // An empty attribute goes along for the kinds that do not tell depots apart by it.
  const attribute = kind !== 'scrapretrofit' ? '' : isScrap(record) ? '1' : '0'
  return ['sltStock', {}, '入库仓库', attribute, 'false', 'true']
}

const contracts: Record<string, string> = { servicecontract: '服务合同', purchasecontract: '采购合同' }

/** The picker behind each field that refers to another record. */
const pickers: Record<string, PickerCall | ByKind> = {
  UnitId: ['sltUnit'],
  StockLocId: ['sltStockLoc'],
  SupplierId: ['sltSupplier'],
  PositionId: ['sltPosition'],
  ProjectTypeId: ['sltProjectType'],
  InStockReasonId: ['sltInStockReason'],
  OutStockReasonId: ['sltOutStockReason'],
  InvoiceClassId: ['sltInvoiceClass'],
  PayAccountId: ['sltAccount'],
  RecAccountId: ['sltAccount'],
  CustomerStatusId: ['sltCustomerCurStatus'],
  CustomerMemberId: ['sltCustomerMember'],
  CustomerFromId: ['sltCustomerFrom'],
  ProductBrandId: ['sltProductBrand'],
  ProductClassId: ['sltProductClass'],
  ProductAspectId: ['sltProductAspect'],
  WarrantyId: ['sltWarranty'],
  TrackStyleId: ['sltTrackStyle'],
  TrackTypeId: ['sltTrackType'],
  ServiceTypeId: ['sltServiceType'],
  TakeStyleId: ['sltTakeStyle'],
  ServiceLevelId: ['sltServiceLevel'],
  ProductAccessoryId: ['sltProductAccessory'],
  InstallStyleId: ['sltInstallType'],
  SndStyleId: ['sltShippingStyle'],
  ShippingStyleId: ['sltShippingStyle'],
  DicTypeId: ['sltDicType'],

  CorpName: ['sltResources', 6],
  CustomerId: counterpart,
  ReportToId: ['sltStaffSelect', '直属主管', 'false'],
  OperatorId: ['sltStaff', '经办人', 'false'],
  ReceiveMemberId: ['sltStaff', '收货人', 'false'],
  ManagerId: ['sltStaff', '项目负责人', 'false'],
  SellerId: ['sltStaff', '业务员', 'false'],
  ExecutorId: ['sltStaff', '执行人', 'false'],
  StockId: ownDepot,
  StockOutId: leavingDepot,
  StockInId: enteringDepot,
  ChargeModeId: kind => (isExpense(kind) ? ['sltChargeMode', '付款方式'] : ['sltChargeMode']),
  AccountId: kind => (isExpense(kind) ? ['sltAccount', '付款账户'] : ['sltAccount']),
  PreChargeModeId: ['sltChargeMode', '预收款方式'],
  PreAccountId: ['sltAccount', '预收款账户'],
  ContractTypeId: kind =>
    contracts[kind] ? ['sltContractType', { Ascription: contracts[kind] }] : ['sltContractType'],
  ChargeItemId: kind => ['sltChargeItem', isOutgoing(kind) ? 1 : 0],
  ProductModelId: (_kind, { ProductBrandId, ProductBrandName, ProductClassId, ProductClassName }) => [
    'sltProductModel',
    { ProductBrandId, ProductBrandName, ProductClassId, ProductClassName },
  ],
  WarrantyCorpId: ['sltSupplier', '结算厂商'],
  ProjectId: ['sltProject'],
  ProjectInId: ['sltProject'],
  // Without a project the message appears and undefined comes back, the same answer as for a name
  // without a picker. Since the lookup itself raises the message, ask for this field only on a
  // tap, not while drawing.
  PreposeTaskId: (_kind, { ProjectId }) => {
    if (ProjectId) return ['sltPreposeTask', ProjectId]
    showModal('请先选择项目！')
  },
  GoodsId: ['sltGoods', 'in', 1],
}

const classTrees: Record<string, PickerCall> = {
  GoodsClassId: ['sltGoodsClass'],
  DepartmentId: ['sltDepartment'],
  CustomerClassId: ['sltCustomerClass'],
  SupplierClassId: ['sltSupplierClass'],
}

/** What a tap on the field opens; nothing for a name without a picker. */
export function pickerOf(name: string, kind: string, record: Rec): PickerCall | undefined {
  // The own-key check keeps inherited names out: 'toString' would otherwise find the method of
  // `Object.prototype` and be called as if it were an entry.
  const picker = Object.hasOwn(pickers, name) ? pickers[name] : undefined
  return typeof picker === 'function' ? picker(kind, record) : picker
}
export const classTreeOf = (name: string) => classTrees[name]

/** Opens the picker; its answer comes parsed, and only when something was chosen. */
export function openPicker<T = Rec>([name, ...more]: PickerCall, event: string, chosen: (answer: T) => void) {
  // The cast is needed because the compiler cannot match a union of functions with a union of
  // argument lists; `PickerCall` has already checked the pair.
  const open = globals[name] as Picker<unknown[]>
  open(event, onPicked(chosen), ...more)
}
