import { EnableModule, EnableSet } from '@/common/utils'
import type { Detail, Names } from './types'

/** Only while the company has the step. */
const having =
  (setting: string, names: string[]): Names =>
  () =>
    EnableSet(setting) ? names : []

export const serviceDetail: Detail = {
  layout: 'serviceview',
  own: ['Fault'],
  menu: () => [
    ...['派工单', '备件/耗材', '服务项目', '服务报价', '费用支出', '结算收款', '附件', '客户签字'],
    ...(EnableModule('Receive') ? ['发货单'] : []),
    ...['分享', '操作日志'],
  ],
  offers: {
    0: {
      buttons: ['检测', '转入下步'],
      more: having('ServiceEnableTest', ['修改', '改约', '转派', '取消', '退单']),
    },
    1: { buttons: ['报价', '转入下步'], more: having('ServiceEnableOffer', ['修改', '转派', '退单', '取消']) },
    2: { buttons: ['派工'], more: having('ServiceEnableDispatch', ['修改', '取消', '改约']) },
    31: { buttons: ['确认'] },
    3: {
      buttons: ['派工', '处理', '完工'],
      more: order => ['修改', '更新进度', '取消', '退单', '改约', ...(order.Technician ? ['签到'] : [])],
    },
    5: { buttons: having('ServiceEnableQuality', ['质检驳回', '质检通过']) },
    6: { buttons: ['结算'], more: ['修改', '驳回'] },
    7: { buttons: ['驳回', '取机发货'] },
    8: { buttons: having('ServiceEnableCall', ['驳回', '回访完毕']) },
    9: { buttons: having('ServiceEnableShut', ['驳回', '审核关闭']) },
    10: { buttons: ['驳回'] },
    11: { buttons: ['驳回'] },
  },
}

export const installDetail: Detail = {
  layout: 'installview',
  own: [],
  menu: ({ CurStatusName }) => [
    ...['材料/配件', '服务项目', '费用支出'],
    ...(CurStatusName === '待结算' ? [] : ['结算收款']),
    ...(CurStatusName === '处理中' ? [] : ['提成明细', '奖惩明细']),
    ...['客户签字', '附件', '分享', '操作日志'],
  ],
  offers: {
    3: { buttons: ['处理', '完工'], more: ['修改', '取消'] },
    6: { buttons: ['结算'], more: ['修改', '驳回'] },
    8: { buttons: ['驳回', '回访完毕'] },
    9: { buttons: ['驳回', '审核关闭'] },
    10: { buttons: ['驳回'] },
    11: { buttons: ['驳回'] },
  },
}
