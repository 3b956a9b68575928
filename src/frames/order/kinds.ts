import { installPUMap, servicePUMap, sltInstallType, sltServiceType } from '@/common/globals'
import type { SettingName } from '@/common/systemSet'
import { EnableSet, same } from '@/common/utils'
import type { Option, Rec } from '@/common/types'
import type { Tone } from '@/components/card'
import { installCard, installFlags, serviceCard, serviceFlags } from './cards'
import { installDetail, serviceDetail } from './details'
import { firstSteps } from './nextSteps'
import type { OrderKind } from './types'

const tones = (known: Record<string, Tone>) => (status: unknown) => known[String(status)] ?? 'yellow'

/** Of these only the ones whose step the company has switched on. */
const statusNames: [code: string, name: string, setting?: SettingName][] = [
  ['0', '待检测', 'ServiceEnableTest'],
  ['1', '待报价', 'ServiceEnableOffer'],
  ['2', '待派工', 'ServiceEnableDispatch'],
  ['31', '待确认', 'DispatchNeedTechnicianConfirm'],
  ['3', '处理中'],
  ['5', '待质检', 'ServiceEnableQuality'],
  ['6', '待结算'],
  ['7', '待取机', 'ServiceEnablePickup'],
  ['8', '待回访', 'ServiceEnableCall'],
  ['9', '待审核', 'ServiceEnableShut'],
  ['10', '已结束'],
  ['11', '已取消'],
]
const statuses =
  (without: string[] = []) =>
  (): Option[] =>
    statusNames
      .filter(([code, , setting]) => !without.includes(code) && (!setting || EnableSet(setting)))
      .map(([value, text]) => ({ value, text }))

/** Steps by the place that they have in the order's way, with the status that an order takes there. */
type Step = [place: number, text: string, value: string, setting?: SettingName]

/** The steps before the one that an order stands in. Cancelled and unconfirmed orders have none. */
const earlier =
  (steps: Step[]) =>
  ({ CurStatus }: Rec): Option[] =>
    steps
      .filter(([place, , , setting]) => place < CurStatus && CurStatus <= 10 && (!setting || EnableSet(setting)))
      .map(([, text, value]) => ({ text, value }))

const earlierServiceSteps = earlier([
  [9, '审核关闭', '待审核', 'ServiceEnableShut'],
  [8, '业务回访', '待回访', 'ServiceEnableCall'],
  [7, '取机发货', '待取机', 'ServiceEnablePickup'],
  [6, '客户结算', '待结算'],
  [5, '修品质检', '待质检', 'ServiceEnableQuality'],
  [3, '工单处理', '处理中'],
  [2, '调度中心', '待派工', 'ServiceEnableDispatch'],
  [0, '修品检测', '待检测', 'ServiceEnableTest'],
  [1, '服务报价', '待报价', 'ServiceEnableOffer'],
])

const customerFields = ['CustomerClassId', 'CustomerId', 'LinkManId']

const tags = ['', '待我处理', '有预约', '预约超期', '处理超期', '紧急', '被驳回']

export const service: OrderKind = {
  bt: 0,
  api: 'service',
  folder: '/pages/services/',
  noun: '服务工单',
  one: '服务单',
  entity: 'ServiceList',
  right: 'fw_',
  cb: 'ModifyCbserviceslist',
  transferred: '转派成功！',
  visiting: '完工中...',
  statusMap: servicePUMap,
  tone: tones({
    0: 'red',
    1: 'red',
    2: 'red',
    3: 'blue',
    31: 'blue',
    6: 'brown',
    9: 'teal',
    10: 'green',
    11: 'grey',
  }),
  flags: serviceFlags,
  card: serviceCard,
  sort: { title: '类别', key: 'ServiceTypeId', name: 'ServiceTypeName', pick: sltServiceType },
  statuses: statuses(),
  tags: [...tags, '返修'],
  staffIds: true,
  earlierSteps: order =>
    earlierServiceSteps(order).map(step =>
      step.value === '待派工' && same(order.CurStatus, 7) ? { ...step, text: '调度派工' } : step,
    ),
  pages: {
    assign: ({ Gid, CustomerId, CurStatus }, list) => [
      'handles/dispatch',
      {
        p: { BillGid: Gid, CustomerId, CurStatus },
        t: list && !same(CurStatus, 2) ? `${list}--转派` : undefined,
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
  unconfirmed: '请先确认服务工单',
}

export const install: OrderKind = {
  bt: 1,
  api: 'install',
  folder: '/pages/installs/',
  noun: '安装单',
  one: '安装单',
  entity: 'InstallList',
  right: 'az_',
  cb: 'ModifyCbinstalllist',
  transferred: '操作成功！',
  visiting: '回访完毕中...',
  statusMap: installPUMap,
  tone: tones({ 3: 'red', 31: 'red', 6: 'brown', 8: 'blue', 9: 'teal', 10: 'green', 11: 'grey' }),
  flags: installFlags,
  card: installCard,
  sort: { title: '安装方式', key: 'InstallStyleId', name: 'InstallStyleName', pick: sltInstallType },
  statuses: statuses(['0', '1', '2', '31', '5', '7']),
  tags,
  earlierSteps: earlier([
    [3, '安装施工', '处理中'],
    [6, '安装结算', '待结算'],
    [8, '安装回访', '待回访'],
    [9, '安装审核', '待审核'],
  ]),
  pages: {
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
export const kindOf = (bt: unknown) => (same(bt, 1) ? install : service)
