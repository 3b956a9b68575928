/*
 * Sets up intake, detail view and work lists for service orders. Each list is a set of options for
 * `workList`: `at` names the statuses it covers, while `buttons`, `operate` and `more` name the
 * actions it offers. An order thus turns up in the list for its present status and moves to
 * another when that status changes. The `query` list has no `at`, and a second argument adapts its
 * finished page for choosing an order.
 */
import { orderDetail } from '@/frames/order/detail/page'
import { orderIntake } from '@/frames/order/intake/page'
import { service } from '@/frames/order/kinds'
import { hasStatus, having, showing, Status, without } from '@/frames/order/status'
import type { ActionName } from '@/frames/order/types'
import { workList } from '@/frames/order/workList'
import type { ListPage, Params } from '@/frames/types'

export const create = orderIntake(service)
export const view = orderDetail(service)

export const dispatch = workList({
  kind: service,
  step: '调度派工',
  at: [Status.toDispatch],
  search: ['tag'],
  card: ['test', 'offer'],
  buttons: { 派工: having(Status.toDispatch), 领取: having(Status.toDispatch), 修改: having(Status.toDispatch) },
  operate: ['改约', '取消'],
  more: ['机器明细', '附件', '服务报价', '操作日志'],
  barWithoutMenu: ['修改'],
})

/**
 * Shared by the test and offer lists, so a change here alters both.
 */
const benchOperations: ActionName[] = ['修改', '改约', '转派', '取消', '退单', '分享']

export const test = workList({
  kind: service,
  step: '修品检测',
  at: [Status.toTest],
  search: ['tag', 'test'],
  card: ['test'],
  buttons: { 检测: having(Status.toTest), 转入下步: having(Status.toTest) },
  operate: benchOperations,
  more: ['备件/耗材', '服务项目', '机器明细', '附件', '操作日志'],
  barWithoutMenu: ['修改'],
})

export const offer = workList({
  kind: service,
  step: '服务报价',
  at: [Status.toOffer],
  search: ['tag'],
  card: ['test', 'offer'],
  buttons: { 报价: having(Status.toOffer), 转入下步: having(Status.toOffer) },
  operate: benchOperations,
  more: ['备件/耗材', '服务项目', '报价明细', '机器明细', '附件', '操作日志'],
  barWithoutMenu: ['修改'],
})

/**
 * The one list here with two statuses, so its buttons divide them: an `unconfirmed` order meets
 * the condition of 确认, a `handling` one those of 派工, 处理 and 完工.
 */
export const handle = workList({
  kind: service,
  step: '工单处理',
  at: [Status.handling, Status.unconfirmed],
  search: ['tag', 'progress'],
  card: ['test', 'price'],
  buttons: {
    确认: having(Status.unconfirmed),
    派工: having(Status.handling),
    处理: having(Status.handling),
    完工: having(Status.handling),
  },
  // Returns the text that refuses an action, or undefined to let it go on. 客户签字 on an unconfirmed
  // order is refused until the order is confirmed; on a `handling` order it passes, as do other
  // actions in either status.
  refusal: (name, order) =>
    name === '客户签字' && hasStatus(order, Status.unconfirmed) ? '请先确认服务工单' : undefined,
  operate: ['修改', '改约', '更新进度', '转派', '取消', '退单', '签到', '分享'],
  more: [
    '备件/耗材',
    '服务项目',
    '费用支出',
    '机器明细',
    '客户签字',
    '附件',
    '派工单',
    '出库单',
    '领退单',
    '服务报价',
    '签到记录',
    '操作日志',
  ],
})

/**
 * Both buttons are plain `true`, with no status condition of their own; `at` alone ties them to
 * orders that wait for the check.
 */
export const quality = workList({
  kind: service,
  step: '修品质检',
  at: [Status.toCheck],
  search: ['quality'],
  card: ['quality', 'steps'],
  buttons: { 质检: true, 质检驳回: true },
  more: ['分享', '派工单', '备件/耗材', '服务项目', '费用支出', '机器明细', '客户签字', '附件', '签到记录', '操作日志'],
  readOnly: ['派工单', '备件/耗材', '服务项目', '机器明细'],
  barWithoutMenu: ['质检', '质检驳回'],
})

export const pickup = workList({
  kind: service,
  step: '取机发货',
  at: [Status.toPickUp],
  buttons: { 取机发货: showing(Status.toPickUp), 驳回: showing(Status.toPickUp) },
  more: ['机器明细', '费用支出', '客户签字', '签到记录', '操作日志', '分享'],
  readOnly: ['费用支出', '机器明细'],
})

/**
 * Here `readOnly` is a map instead of a list and gives each action its flag as a string. 服务报价 is
 * named with 'false', while actions left out have no entry at all.
 */
export const settlement = workList({
  kind: service,
  step: '客户结算',
  at: [Status.toSettle],
  search: ['posted'],
  card: ['price'],
  buttons: { 结算: showing(Status.toSettle) },
  operate: ['修改', '驳回'],
  more: [
    '备件/耗材',
    '服务项目',
    '费用支出',
    '机器明细',
    '客户签字',
    '附件',
    '派工单',
    '出库单',
    '领退单',
    '提成明细',
    '服务奖惩',
    '服务报价',
    '签到记录',
    '分享',
    '操作日志',
  ],
  readOnly: { 机器明细: 'true', 服务报价: 'false' },
  barWithoutMenu: ['结算'],
})

/**
 * Shared by the visit, shut and query lists. 费用支出 is not among these names, so visit and shut
 * don't mark it read-only; query adds it along with four others.
 */
const linesReadOnly: ActionName[] = ['备件/耗材', '服务项目', '机器明细', '派工单', '服务报价', '附件']

export const visit = workList({
  kind: service,
  step: '业务回访',
  at: [Status.toVisit],
  card: ['price'],
  buttons: { 回访完毕: showing(Status.toVisit), 驳回: showing(Status.toVisit) },
  more: [
    '提成明细',
    '服务奖惩',
    '派工单',
    '备件/耗材',
    '服务项目',
    '费用支出',
    '附件',
    '机器明细',
    '服务报价',
    '客户签字',
    '分享',
    '签到记录',
    '操作日志',
  ],
  readOnly: linesReadOnly,
})

export const shut = workList({
  kind: service,
  step: '审核关闭',
  at: [Status.toAudit],
  card: ['price'],
  buttons: { 审核关闭: showing(Status.toAudit), 驳回: showing(Status.toAudit) },
  more: [
    '提成明细',
    '服务奖惩',
    '派工单',
    '备件/耗材',
    '服务项目',
    '费用支出',
    '机器明细',
    '服务报价',
    '客户签字',
    '分享',
    '签到记录',
    '附件',
    '操作日志',
  ],
  readOnly: linesReadOnly,
})

/** Send and receive notes choose their order from the list of all. */
function forNotes(list: ListPage, { isNoSendId, isNoReceiveId }: Params): ListPage {
  // Both flags are sent in either case. A non-empty string counts as true, even the text 'false';
  // an absent or empty parameter becomes false.
  const flags = { isNoSendId: !!isNoSendId, isNoReceiveId: !!isNoReceiveId }
  return {
    ...list,
    // The list's own parameters are worked out first and the flags laid over them, so a flag wins
    // over an equal key. The `!` relies on `workList` having supplied `requestParams`; without it
    // this call would throw.
    requestParams: (...opened) => ({ ...list.requestParams!(...opened), ...flags }),
    picker: {
      emptyChoice: false,
      always: true,
      // With either parameter set the page opens to choose one order. With neither the mode is
      // undefined, and the page asks for no choice by itself.
      mode: () => (isNoSendId || isNoReceiveId ? 'one' : undefined),
      may: () => true,
      actions: [{ text: '详情', run: 'goDetail' }],
    },
  }
}

/**
 * Without `at` this list can hold orders in various statuses, so the status is both a search field
 * and part of the card. The buttons narrow it again: 驳回 leaves out orders in `toTest` and
 * `unconfirmed`, and 删除 asks for `cancelled`.
 */
export const query = workList(
  {
    kind: service,
    search: ['status', 'tag', 'test', 'progress', 'quality', 'posted'],
    card: ['status', 'test', 'steps', 'price'],
    buttons: { 驳回: without(Status.toTest, Status.unconfirmed), 删除: having(Status.cancelled) },
    more: [
      '派工单',
      '备件/耗材',
      '服务项目',
      '费用支出',
      '出库单',
      '领退单',
      '机器明细',
      '提成明细',
      '服务奖惩',
      '服务报价',
      '客户签字',
      '签到记录',
      '附件',
      '操作日志',
      '分享',
    ],
    readOnly: [...linesReadOnly, '费用支出', '出库单', '领退单', '提成明细', '服务奖惩'],
  },
  forNotes,
)
