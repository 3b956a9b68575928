import { service } from '@/frames/order/kinds'
import { workList } from '@/frames/order/workList'

export const dispatch = workList({
  kind: service,
  step: '调度派工',
  at: [2],
  search: ['tag'],
  card: ['test', 'offer'],
  buttons: ['派工', '领取', '修改'],
  operate: ['改约', '取消'],
  more: ['机器明细', '附件', '服务报价', '操作日志'],
  barWithoutMenu: (_, may) => may('修改'),
})

export const handle = workList({
  kind: service,
  step: '工单处理',
  at: [3, 31],
  search: ['tag', 'progress'],
  card: ['test', 'price'],
  buttons: ['确认', '派工', '处理', '完工'],
  operate: ['修改', '改约', '更新进度', '转派', '取消', '退单', '签到', '分享'],
  more: [
    ...['备件/耗材', '服务项目', '费用支出', '机器明细', '客户签字', '附件', '派工单', '出库单', '领退单'],
    ...['服务报价', '签到记录', '操作日志'],
  ],
})
