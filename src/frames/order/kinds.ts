/*
 * Describes service orders and installations as two objects of one type, so that shared pages can
 * read the differences instead of branching on them. `orderKindOf` picks one, and whatever isn't 1
 * is a service order. Both take their cards, flags and details from neighbouring modules, and
 * their tones, status lists and earlier steps from the helpers here. What depends on settings or
 * on an order is given as a function and worked out at the call.
 */
import { assumed } from '@/common/assumed'
import { installPUMap, servicePUMap, sltInstallType, sltServiceType } from '@/common/globals'
import type { SettingName } from '@/common/systemSet'
import { EnableSet, same } from '@/common/utils'
import type { FieldName, Option, Rec } from '@/common/types'
import type { Tone } from '@/components/card'
import { installCard, installFlags, serviceCard, serviceFlags } from './cards'
import { installDetail, serviceDetail } from './details'
import { firstSteps } from './nextSteps'
import { showsStatus, Status, statusNames } from './status'
import type { OrderKind } from './types'

/**
 * The key is made a string first, so a status matches as number or text. One that is not in the
 * table is yellow, as 取机发货 and 业务回访 are for a service order.
 */
const tones = (known: Record<string, Tone>) => (status: unknown) => known[String(status)] ?? 'yellow'

/** The settings that switch a service order's optional steps on. */
const switches: Partial<Record<Status, SettingName>> = {
  [Status.toTest]: 'ServiceEnableTest',
  [Status.toOffer]: 'ServiceEnableOffer',
  [Status.toDispatch]: 'ServiceEnableDispatch',
  [Status.unconfirmed]: 'DispatchNeedTechnicianConfirm',
  [Status.toCheck]: 'ServiceEnableQuality',
  [Status.toPickUp]: 'ServiceEnablePickup',
  [Status.toVisit]: 'ServiceEnableCall',
  [Status.toAudit]: 'ServiceEnableShut',
}
function isSwitchedOn(status: Status) {
  const setting = switches[status]
  // A status without a switch, such as handling or toSettle, is always on.
  return !setting || !!EnableSet(setting)
}

/**
 * Returns a function, so the settings are read when the options are asked for and not when the
 * module loads.
 */
const statusOptions = (statuses: Status[]) => (): Option[] =>
  statuses.filter(isSwitchedOn).map(status => ({ value: String(status), text: statusNames[status] }))

/** A step by the status that an order has in it, and by its name. */
type Step = [status: Status, text: string]

/** The statuses that an order passes, in their order. Cancelled and unconfirmed orders stand outside. */
const way = Object.values(Status).filter(status => status !== Status.unconfirmed && status !== Status.cancelled)

/** Those of the steps that lie before the order's own; the back end takes them by their status text. */
function stepsBefore(order: Rec, steps: Step[]): Option[] {
  // The order's own step is not among the passed ones: at index 3 only the indexes 0 to 2 count.
  const reached = way.findIndex(status => showsStatus(order, status))
  // An order that shows none of these statuses gives -1. Passed on to `slice`, that would mean all
  // but the last, so it is raised to 0 and no step is offered.
  const passed: Status[] = way.slice(0, Math.max(reached, 0))
  return steps
    .filter(([status]) => passed.includes(status))
    .map(([status, text]) => ({ text, value: statusNames[status] }))
}

/**
 * The options keep the order of this list, since `stepsBefore` filters without sorting. The
 * dispatch step has another text while the order waits for pick-up.
 */
function earlierServiceSteps(order: Rec) {
  const steps: Step[] = [
    [Status.toAudit, '审核关闭'],
    [Status.toVisit, '业务回访'],
    [Status.toPickUp, '取机发货'],
    [Status.toSettle, '客户结算'],
    [Status.toCheck, '修品质检'],
    [Status.handling, '工单处理'],
    [Status.toDispatch, showsStatus(order, Status.toPickUp) ? '调度派工' : '调度中心'],
    [Status.toTest, '修品检测'],
    [Status.toOffer, '服务报价'],
  ]
  // Steps that the company has switched off are removed first, so an order can't be sent back to
  // one of them.
  return stepsBefore(
    order,
    steps.filter(([status]) => isSwitchedOn(status)),
  )
}

/**
 * Serves twice: as the steps to go back to, and through its statuses as the first part of the
 * installation's status list.
 */
const installSteps: Step[] = [
  [Status.handling, '安装施工'],
  [Status.toSettle, '安装结算'],
  [Status.toVisit, '安装回访'],
  [Status.toAudit, '安装审核'],
]

/**
 * Shared by both kinds. It is spread last into their tables, so a status entered there as well
 * would take its tone from here.
 */
const lateTones: Record<string, Tone> = {
  [Status.toSettle]: 'brown',
  [Status.toAudit]: 'teal',
  [Status.ended]: 'green',
  [Status.cancelled]: 'grey',
}

/**
 * Both kinds put their own type field before these. The sequence has no effect on the page,
 * because `intakeSections` filters the layout and keeps the layout's order.
 */
const customerFields: FieldName[] = ['CustomerClassId', 'CustomerId', 'LinkManId']

const tags = ['', '待我处理', '有预约', '预约超期', '处理超期', '紧急', '被驳回']

/**
 * Having `firstSteps` but not `namesPeople`, a new service order sends its people only inside the
 * first step. `asksLastRepair` lets a picked machine with a serial number ask for its last repair,
 * which can tick IsRepair.
 */
export const service: OrderKind = {
  bt: 0,
  selectors: { fileTypes: { BillType: 1 }, progress: { BillType: 2 } },
  api: 'service',
  folder: '/pages/services/',
  noun: '服务工单',
  one: '服务单',
  entity: 'ServiceList',
  materialEntity: assumed.materialEntity.service,
  signPath: 'Service/Sign/Create',
  right: 'fw_',
  cb: 'ModifyCbserviceslist',
  transferred: '转派成功！',
  visiting: '完工中...',
  statusMap: servicePUMap,
  tone: tones({
    [Status.toTest]: 'red',
    [Status.toOffer]: 'red',
    [Status.toDispatch]: 'red',
    [Status.unconfirmed]: 'blue',
    [Status.handling]: 'blue',
    ...lateTones,
  }),
  flags: serviceFlags,
  card: serviceCard,
  sort: { title: '类别', key: 'ServiceTypeId', name: 'ServiceTypeName', pick: sltServiceType },
  statuses: statusOptions(Object.values(Status)),
  tags: [...tags, '返修'],
  staffIds: true,
  earlierSteps: earlierServiceSteps,
  pages: {
    // The title is built only for an order opened from a list and already in another status than
    // toDispatch: a list named 工单 gives '工单--转派'. Otherwise it stays undefined.
    assign: ({ Gid, CustomerId, CurStatus }, list) => [
      'handles/dispatch',
      {
        p: { BillGid: Gid, CustomerId, CurStatus },
        t: list && !same(CurStatus, Status.toDispatch) ? `${list}--转派` : undefined,
      },
    ],
    progress: ({ Gid }) => ['handles/modifyprogress', { d: { Gid } }],
  },
  handledByTechnician: true,
  intake: {
    layout: 'serviceaccept',
    changing: '修改服务工单',
    upper: ['ServiceTypeId', 'TakeStyleId', ...customerFields],
    text: '故障描述',
    files: '故障附件',
    titledByLayout: true,
    picksFaults: true,
    asksLastRepair: true,
    IsInstall: false,
    firstSteps,
  },
  machines: { rowEnd: 'text', marksMain: true, entersRepair: true },
  detail: serviceDetail,
  settles: ['ExtraCost', 'WarrantyEndDate', 'WarrantyBound', 'GoodsGoneId', 'ConnectDate'],
  feesOpenLines: true,
  materials: '备件/耗材',
  lines: { presets: true, locksRepairs: true },
  signInSetting: 'ServiceNeedSign',
}

/**
 * Without `firstSteps` nothing about a next step is sent on saving. `namesPeople` makes
 * technicians and collaborators fields of the order itself, with their required marks checked from
 * the layout. `IsInstall` is written onto a line whenever `setLine` stores it.
 */
export const install: OrderKind = {
  bt: 1,
  selectors: {
    fileTypes: { BillType: 2 },
    progress: { BillType: 3 },
    signIn: { f: 1 },
    appointment: { BillType: 'install' },
  },
  api: 'install',
  folder: '/pages/installs/',
  noun: '安装单',
  one: '安装单',
  entity: 'InstallList',
  materialEntity: assumed.materialEntity.install,
  signPath: 'install/Sign/Create',
  right: 'az_',
  cb: 'ModifyCbinstalllist',
  transferred: '操作成功！',
  visiting: '回访完毕中...',
  statusMap: installPUMap,
  tone: tones({ [Status.unconfirmed]: 'red', [Status.handling]: 'red', [Status.toVisit]: 'blue', ...lateTones }),
  flags: installFlags,
  card: installCard,
  sort: { title: '安装方式', key: 'InstallStyleId', name: 'InstallStyleName', pick: sltInstallType },
  statuses: statusOptions([...installSteps.map(([status]) => status), Status.ended, Status.cancelled]),
  tags,
  // Unlike those of a service order, these steps are not filtered by settings.
  earlierSteps: order => stepsBefore(order, installSteps),
  pages: {
    // Hands over the whole order beside its Gid, while the progress page gets the Gid alone.
    assign: order => ['handles/transfer', { gid: order.Gid, d: order }],
    progress: ({ Gid }) => ['handles/progress', { gid: Gid }],
  },
  handledByTechnician: false,
  settles: ['WarrantyEndDate'],
  materials: '材料/配件',
  lines: { showsItemsAsHeld: true },
  intake: {
    layout: 'installaccept',
    changing: '修改安装单',
    upper: ['InstallStyleId', ...customerFields],
    text: '安装内容',
    files: '附件',
    IsInstall: true,
    newLine: { ProductModelId: ' ', Point: 0 },
    namesPeople: true,
  },
  machines: { rowEnd: 'dates' },
  detail: installDetail,
}

/** Pages that serve both kinds are told by a number. */
export const orderKindOf = (bt: unknown) => (same(bt, 1) ? install : service)
