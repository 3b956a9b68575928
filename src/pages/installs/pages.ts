/*
 * Builds the pages of installation orders from the one `install` kind: intake, detail and the work
 * lists. Each work list is plain configuration, where `at` holds its statuses and `buttons` pairs
 * a label with a condition on the status. The labels act as keys, so their spelling must stay that
 * of `ActionName`.
 */
import { orderDetail } from '@/frames/order/detail/page'
import { orderIntake } from '@/frames/order/intake/page'
import { install } from '@/frames/order/kinds'
import { having, showing, Status, without } from '@/frames/order/status'
import type { ActionName } from '@/frames/order/types'
import { workList } from '@/frames/order/workList'

export const create = orderIntake(install)
export const view = orderDetail(install)

/**
 * Two statuses are listed here, but the conditions of all three buttons name only
 * `Status.handling`.
 */
export const handle = workList({
  kind: install,
  step: '安装施工',
  at: [Status.handling, Status.unconfirmed],
  search: ['tag'],
  card: ['price'],
  buttons: { 派工: having(Status.handling), 处理: having(Status.handling), 完工: having(Status.handling) },
  wording: { signPath: 'install/sign/create' },
  operate: ['修改', '改约', '更新进度', '取消', '签到', '分享'],
  more: [
    '材料/配件',
    '服务项目',
    '费用支出',
    '机器明细',
    '客户签字',
    '附件',
    '出库单',
    '领退单',
    '签到记录',
    '操作日志',
  ],
})

/**
 * Only the machine list is read-only at this step, so this does not use `linesReadOnly`.
 */
export const settlement = workList({
  kind: install,
  step: '安装结算',
  at: [Status.toSettle],
  card: ['price'],
  buttons: { 结算: showing(Status.toSettle) },
  operate: ['修改', '修改备注', '驳回', '分享'],
  more: [
    '材料/配件',
    '服务项目',
    '费用支出',
    '机器明细',
    '客户签字',
    '附件',
    '出库单',
    '领退单',
    '提成明细',
    '奖惩明细',
    '签到记录',
    '操作日志',
  ],
  readOnly: ['机器明细'],
  barWithoutMenu: ['结算'],
})

/**
 * Shared by the visit, audit and query lists: a label added here becomes read-only in all three.
 * The annotation keeps the labels from widening to plain strings.
 */
const linesReadOnly: ActionName[] = ['材料/配件', '服务项目', '机器明细', '附件']

export const visit = workList({
  kind: install,
  step: '安装回访',
  at: [Status.toVisit],
  card: ['steps', 'price'],
  buttons: { 回访完毕: showing(Status.toVisit), 驳回: showing(Status.toVisit) },
  operate: ['修改备注', '驳回', '分享'],
  more: ['提成明细', '奖惩明细', '材料/配件', '服务项目', '费用支出', '附件', '机器明细', '签到记录', '操作日志'],
  readOnly: linesReadOnly,
})

export const shut = workList({
  kind: install,
  step: '安装审核',
  at: [Status.toAudit],
  card: ['steps', 'price'],
  buttons: { 审核关闭: showing(Status.toAudit), 驳回: showing(Status.toAudit) },
  operate: ['修改备注', '驳回', '分享'],
  more: ['提成明细', '奖惩明细', '材料/配件', '服务项目', '费用支出', '机器明细', '附件', '签到记录', '操作日志'],
  readOnly: linesReadOnly,
})

/**
 * Names no step and no `at`, unlike the lists above, and offers the status as a search instead.
 * 修改备注 and 删除 depend on `Status.cancelled` from opposite sides.
 */
export const query = workList({
  kind: install,
  search: ['status', 'tag'],
  card: ['status', 'steps', 'price'],
  buttons: {
    驳回: without(Status.toTest, Status.unconfirmed),
    修改备注: without(Status.cancelled),
    删除: having(Status.cancelled),
  },
  more: [
    '材料/配件',
    '服务项目',
    '费用支出',
    '出库单',
    '领退单',
    '客户签字',
    '附件',
    '机器明细',
    '提成明细',
    '奖惩明细',
    '签到记录',
    '分享',
    '操作日志',
  ],
  readOnly: [...linesReadOnly, '费用支出', '出库单', '领退单', '提成明细', '奖惩明细'],
})
