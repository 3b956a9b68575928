import { type Database, refuse } from '../store'

/** Service and installation orders. The company's settings say which steps an order passes. */
export interface Kind {
  api: 'service' | 'install'
  entity: 'ServiceList' | 'InstallList'
  label: string
  right: 'fw_' | 'az_'
  prefix: string
  /** the statuses that orders of this kind can have, in their order */
  flow: number[]
  /** what the work lists ask for */
  steps: Record<string, number[]>
}

export const service: Kind = {
  api: 'service',
  entity: 'ServiceList',
  label: '服务单',
  right: 'fw_',
  prefix: 'FW',
  flow: [0, 1, 2, 3, 5, 6, 7, 8, 9, 10],
  steps: {
    修品检测: [0],
    服务报价: [1],
    调度派工: [2],
    工单处理: [3, 31],
    修品质检: [5],
    客户结算: [6],
    取机发货: [7],
    业务回访: [8],
    审核关闭: [9],
  },
}
export const install: Kind = {
  api: 'install',
  entity: 'InstallList',
  label: '安装单',
  right: 'az_',
  prefix: 'AZ',
  flow: [3, 6, 8, 9, 10],
  steps: { 安装施工: [3, 31], 安装结算: [6], 安装回访: [8], 安装审核: [9] },
}
export const kinds = [service, install]

export const names: Record<string, string> = {
  0: '待检测',
  1: '待报价',
  2: '待派工',
  31: '待确认',
  3: '处理中',
  5: '待质检',
  6: '待结算',
  7: '待取机',
  8: '待回访',
  9: '待审核',
  10: '已结束',
  11: '已取消',
}
const switches: Record<number, string> = {
  0: 'ServiceEnableTest',
  1: 'ServiceEnableOffer',
  2: 'ServiceEnableDispatch',
  5: 'ServiceEnableQuality',
  7: 'ServiceEnablePickup',
  8: 'ServiceEnableCall',
  9: 'ServiceEnableShut',
}

export const exists = (db: Database, status: number) => !switches[status] || db.team.SystemSet[switches[status]]
/** The step after one, or before it: the nearest that the company has. */
export function neighbour(db: Database, kind: Kind, status: number, by: 1 | -1): number {
  const steps = kind.flow.filter(s => exists(db, s) || s === status)
  return steps[steps.indexOf(status === 31 ? 3 : status) + by] ?? refuse('工单已经在第一个环节！')
}
