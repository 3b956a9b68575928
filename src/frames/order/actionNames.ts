/** What the catalogue holds, by the label on the screen. */
export type ActionName = StepName | ChangeName | PartName

/**
 * A button reads as its name unless the catalogue gives it a text, so 质检驳回 shows as 驳回.
 */
type StepName =
  | '检测'
  | '报价'
  | '转入下步'
  | '派工'
  | '领取'
  | '确认'
  | '处理'
  | '完工'
  | '质检'
  | '质检通过'
  | '质检驳回'
  | '结算'
  | '取机发货'
  | '回访完毕'
  | '审核关闭'
  | '驳回'
  | '删除'

type ChangeName =
  '修改' | '改约' | '更新进度' | '转派' | '取消' | '退单' | '修改备注' | '签到' | '客户签字' | '分享' | '结算收款'

/**
 * Some names share one list: 服务报价 and 报价明细 open the same page.
 */
type PartName =
  | '备件/耗材'
  | '材料/配件'
  | '服务项目'
  | '机器明细'
  | '派工单'
  | '附件'
  | '费用支出'
  | '服务报价'
  | '报价明细'
  | '提成明细'
  | '服务奖惩'
  | '奖惩明细'
  | '出库单'
  | '领退单'
  | '发货单'
  | '签到记录'
  | '操作日志'
