/*
 * Two tables tell a shared detail page what it can offer for a service order and for an
 * installation: the entries of its menu, and for a status the buttons and the further actions
 * behind them. A list that depends on a setting, a module or the order itself is a function, so it
 * is worked out when the page asks and not once at import. The others are plain arrays.
 */
import type { SettingName } from '@/common/systemSet'
import { EnableModule, EnableSet } from '@/common/utils'
import { Status } from './status'
import type { ActionName, Detail, Names } from './types'

/** Only while the company has the step. */
const having =
  (setting: SettingName, names: ActionName[]): Names =>
  () =>
    EnableSet(setting) ? names : []

/**
 * Runs at once, unlike `having`, and gives an empty array for a falsy condition, so that spreading
 * the result adds nothing to the list.
 */
const only = (isOn: unknown, ...names: ActionName[]) => (isOn ? names : [])

export const serviceDetail: Detail = {
  layout: 'serviceview',
  wording: { notSignedIn: '系统设置中设置了‘手机端处理服务工单时必须先签到’，请先签到' },
  own: ['Fault'],
  customerRows: 'laidOut',
  menu: () => [
    '派工单',
    '备件/耗材',
    '服务项目',
    '服务报价',
    '费用支出',
    '结算收款',
    '附件',
    '客户签字',
    ...only(EnableModule('Receive'), '发货单'),
    '分享',
    '操作日志',
  ],
  offers: {
    [Status.toTest]: {
      buttons: ['检测', '转入下步'],
      more: having('ServiceEnableTest', ['修改', '改约', '转派', '取消', '退单']),
    },
    [Status.toOffer]: {
      buttons: ['报价', '转入下步'],
      more: having('ServiceEnableOffer', ['修改', '转派', '退单', '取消']),
    },
    [Status.toDispatch]: { buttons: ['派工'], more: having('ServiceEnableDispatch', ['修改', '取消', '改约']) },
    [Status.unconfirmed]: { buttons: ['确认'] },
    [Status.handling]: {
      buttons: ['派工', '处理', '完工'],
      // An order whose Technician is empty gets the five fixed actions, one with a technician also
      // 签到 as the sixth.
      more: order => ['修改', '更新进度', '取消', '退单', '改约', ...only(order.Technician, '签到')],
    },
    [Status.toCheck]: { buttons: having('ServiceEnableQuality', ['质检驳回', '质检通过']) },
    [Status.toSettle]: { buttons: ['结算'], more: ['修改', '驳回'] },
    [Status.toPickUp]: { buttons: ['驳回', '取机发货'] },
    [Status.toVisit]: { buttons: having('ServiceEnableCall', ['驳回', '回访完毕']) },
    [Status.toAudit]: { buttons: having('ServiceEnableShut', ['驳回', '审核关闭']) },
    [Status.ended]: { buttons: ['驳回'] },
    [Status.cancelled]: { buttons: ['驳回'] },
  },
}

export const installDetail: Detail = {
  layout: 'installview',
  wording: { completing: '操作中...' },
  own: [],
  customerRows: 'held',
  foldsMaker: true,
  // The conditions compare the status's name, not a `Status` value. At 待结算 the entry 结算收款 is left
  // out while both 明细 entries show; at 处理中 it is the other way round; at other names all three are
  // there.
  menu: ({ CurStatusName }) => [
    '材料/配件',
    '服务项目',
    '费用支出',
    ...only(CurStatusName !== '待结算', '结算收款'),
    ...only(CurStatusName !== '处理中', '提成明细', '奖惩明细'),
    '客户签字',
    '附件',
    '分享',
    '操作日志',
  ],
  offers: {
    [Status.handling]: { buttons: ['处理', '完工'], more: ['修改', '取消'] },
    [Status.toSettle]: { buttons: ['结算'], more: ['修改', '驳回'] },
    [Status.toVisit]: { buttons: ['驳回', '回访完毕'] },
    [Status.toAudit]: { buttons: ['驳回', '审核关闭'] },
    [Status.ended]: { buttons: ['驳回'] },
    [Status.cancelled]: { buttons: ['驳回'] },
  },
}
