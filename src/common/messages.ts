import type { Pictogram } from '@/shell/glyphs'
import { setTabDot } from '@/shell/stack'
import { assumed } from './assumed'
import type { Rec } from './types'
import type { EntityTypeCode } from './utils/documents'
import { peek } from './utils/request'

/** Kinds of records that messages tell of, as the messages tab shows them. */
export interface MessageType {
  type: EntityTypeCode
  typeName: string
  typeIcon: Pictogram
  typeIconColor: string
}
/** What the back end tells of all messages about one kind. */
export type MessageSummary = Rec & MessageType

const area = (typeIconColor: string, ...kinds: [EntityTypeCode, string, Pictogram][]): MessageType[] =>
  kinds.map(([type, typeName, typeIcon]) => ({ type, typeName, typeIcon, typeIconColor }))

const types = [
  ...area(
    '#326eb9',
    ['StockIn', '入库单', 'ruku'],
    ['StockOut', '出库单', 'chuku'],
    ['BroughtBack', '领退单', 'lingliao'],
    ['Allocate', '调拨单', 'diaobo'],
    ['StockCheck', '盘点单', 'pandian'],
  ),
  ...area('#a42a2a', ['Lack', '用料申请', 'yongliao']),
  ...area(
    '#feb008',
    ['PurchaseApply', '采购申请', 'caigoudankaidan'],
    ['PurchaseContract', '采购合同', 'fuwuhetong'],
    ['PurchasePlan', '采购订货', 'caigoudingdan'],
    ['Purchase', '采购单', 'caigoudan'],
    ['PurchaseReturn', '采购退货', 'caigoutuihuo'],
  ),
  ...area('#4cd964', ['Task', '施工任务', 'renwu'], ['FeedBack', '问题反馈', 'fankui']),
  ...area(
    '#ff8902',
    ['SellOffer', '销售报价', 'xiaoshoukaidan'],
    ['SellPlan', '销售订货', 'xiaoshoudingdan'],
    ['Sell', '销售单', 'xiaoshou'],
    ['SellReturn', '销售退货', 'xiaoshoutuihuo'],
  ),
  ...area(
    '#00cbfc',
    ['Payable', '付款单', 'yingfukuan'],
    ['AdvancePay', '预付款单', 'yufukuan'],
    ['Receivable', '收款单', 'yingshoukuan'],
    ['OtherIn', '其它收入', 'qitashouru'],
    ['OtherPay', '其它支出', 'qitazhichu'],
    ['ArrearageHedging', '往来核销', 'wanglaihexiao'],
    ['BadDebt', '坏账注销', 'huaizhangzhuxiao'],
    ['TransferAccount', '账户转账', 'zhanghuzhuanzhuang'],
  ),
  ...area('#326eb9', ['ServiceList', '服务工单', 'gongdan1']),
  ...area('#0f79cd', ['InstallList', '安装单', 'anzhuang']),
]

/** The kinds that can be shown, in the order of the answer. */
export const knownKinds = (answer: Rec[] | null | undefined): MessageSummary[] =>
  (answer ?? []).flatMap(row => {
    const known = types.find(({ type }) => type === row.TargetEntityType)
    return known ? [{ ...row, ...known }] : []
  })

export const unreadOf = (row: Rec) => Number(row[assumed.messageSummary.unread]) || 0

export const setUnreadDot = (isShown: boolean) => setTabDot(1, isShown)

/** The messages tab has a red dot while there is something to read. */
export const showUnread = (kinds: MessageSummary[]) => setUnreadDot(kinds.some(unreadOf))

/** Looks quietly whether there is. */
export async function lookForUnread() {
  const answer = await peek<Rec[]>('msg/msgsummary')
  if (answer) showUnread(knownKinds(answer))
}
