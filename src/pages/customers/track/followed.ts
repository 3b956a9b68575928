/*
 * Builds the settings for the list of customers under follow-up and leaves it to the caller to
 * make a page of them. The caller's `onClosed` reaches the close action, which calls it once the
 * back end has agreed and the host has dropped the customer. The follow-up choices go out under
 * DataType as their own text, so rewording one changes the request.
 */
import { formatShortDate, sltCustomerCurStatus, sltCustomerFrom } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { confirm, loadCustomerClass, postRequest, showLoading, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import { shortestNumber, type Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { contactLine } from '@/frames/record/catalogue'
import type { Action, Ctx, ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'
import { distribution, trackLine } from '../customers'

/** The back end reads these texts as they stand. */
const followUps = ['我要跟进的', '我当天要跟进的', '当天要跟进的', '过期未跟踪的', '今日客户生日', '停用的客户']

/**
 * Missing source and seller names become empty text, so the card doesn't print 'undefined'.
 */
const customerCard = (r: Rec, c: Ctx): Card => ({
  lines: [
    [
      { t: r.Name, bold: true },
      { t: r.CustomerStatusName, color: 'yellow' },
    ],
    contactLine(r, c, { least: shortestNumber }),
    [`客户来源：${r.CustomerFromName ?? ''}`, `${r.SellerName ?? ''} ${formatShortDate(r.CreateTime)}`],
    trackLine(r),
  ],
})

const closing = (onClosed: () => void): Action => ({
  text: '关闭',
  when: (_, c) => c.R.closetrack,
  // Each step depends on the one before: a refusal or a failed post leaves both the row and
  // `onClosed` alone. The host is told first, so `onClosed` runs after the call that drops the
  // customer.
  async run({ Gid }, host) {
    if (!(await confirm('确定要关闭跟进该客户吗？'))) return
    // one text, not a list of them
    const { end } = await postRequest('customerlist/closetrack', { ids: Gid }, undefined, showLoading('操作中...'))
    if (end !== 'success') return
    showToast('操作成功！')
    host.delData(Gid!)
    onClosed()
  },
})

const records: Action = {
  text: '跟进记录',
  // `trackview` is no right of the customer file itself; the settings below add it from the browse
  // right of the follow-up records.
  when: (_, c) => c.R.trackview,
  // The customer's Gid travels as `gid`, the parameter by which the list of follow-up records
  // picks its customer.
  run: ({ Gid }, host) => openPage(target('/pages/customers/track/trackview/index', { gid: Gid }), host.modifyCb),
}

/** The customers that are under follow-up. */
export const followed = (onClosed: () => void): ListPage => ({
  moduleName: '客户',
  baseApi: 'customerlist',
  basePath: '/pages/customers/customer/',
  Target: 'CustomerList',
  rights: { ...rightCodes.customerFile, trackview: rightCodes.track.browse },
  placeholder: '输入名称、首拼码、联系人、联系电话',
  // The empty DataType is the value of the choice 全部, so the list starts without a narrower
  // follow-up group.
  requestParams: () => ({ IsShowTrack: true, DataType: '' }),
  // A customer created from this list starts out marked for follow-up.
  CreateParams: () => ({ IsTrack: true }),
  filters: [
    { title: '全部分类', key: 'CustomerClassId', tree: loadCustomerClass },
    {
      title: '全部',
      key: 'DataType',
      options: [{ value: '', text: '全部' }, ...followUps.map(text => ({ value: text, text }))],
    },
    { title: '状态', key: 'CustomerStatusId', pick: sltCustomerCurStatus },
    { title: '来源', key: 'CustomerFromId', pick: sltCustomerFrom },
  ],
  card: customerCard,
  actions: [...recordActions, distribution('转派'), closing(onClosed), records],
})
