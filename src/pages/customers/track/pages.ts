/*
 * Makes the page that lists customers under follow-up. From it a customer can be handed to another
 * salesman, closed, or opened for its follow-up records. Closing runs through the shared
 * `lastStep`, which asks, posts and, on success, has the host drop the customer. The follow-up
 * choices are both label and request value under DataType.
 */
import { formatShortDate, sltCustomerCurStatus, sltCustomerFrom } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { loadCustomerClass } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { shortestNumber } from '@/components/card'
import { listPage } from '@/frames/record'
import { contactLine } from '@/frames/record/catalogue'
import type { Action, Ctx } from '@/frames/types'
import { openPage } from '@/shell'
import { distribution, trackLine } from '../customers'
import { lastStep } from '../steps'

/** The back end reads these texts as they stand. */
const followUps = ['我要跟进的', '我当天要跟进的', '当天要跟进的', '过期未跟踪的', '今日客户生日', '停用的客户']

/**
 * Source and seller fall back to empty text when they are missing; the number of follow-ups and
 * the time of the last one come from the shared `trackLine`.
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

const close: Action = {
  text: '关闭',
  // The right alone decides here; the state of the customer plays no part.
  when: (_, c) => c.R.closetrack,
  // one text, not a list of them
  run: lastStep('customerlist/closetrack', '确定要关闭跟进该客户吗？', ({ Gid }) => Gid),
}
/**
 * Unlike closing, this leaves the customer on the list and just opens another page.
 */
const records: Action = {
  text: '跟进记录',
  // This right is merged in by the list below, from the browse right of the follow-up records.
  when: (_, c) => c.R.trackview,
  // `void` discards what `openPage` returns, so `run` itself gives nothing back.
  run: ({ Gid }, host) => void openPage(`/pages/customers/track/trackview/index?gid=${Gid}`, host.modifyCb),
}

/** The customers that are under follow-up. */
export const index = listPage({
  moduleName: '客户',
  baseApi: 'customerlist',
  basePath: '/pages/customers/customer/',
  Target: 'CustomerList',
  rights: { ...rightCodes.customerFile, trackview: rightCodes.track.browse },
  placeholder: '输入名称、首拼码、联系人、联系电话',
  // DataType '' equals the choice 全部, so the first request isn't narrowed to one follow-up group.
  requestParams: () => ({ IsShowTrack: true, DataType: '' }),
  // Gives a customer created here the follow-up mark from the start.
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
  actions: [...recordActions, distribution('转派'), close, records],
})
