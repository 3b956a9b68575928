/*
 * Lists the maintenance plans and shows a single one; there is no form for them here. CurStatus
 * steers the badge, the actions on offer and whether a plan still fits the chosen filter: open
 * plans (0) can be cancelled or dispatched, cancelled ones (2) deleted. Dispatching opens a page
 * of its own, while cancelling asks and posts from here and then has the host drop the plan.
 */
import { formatShortDate, sellerOperatorName, utcToLocal } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { confirm, isBarred, postRequest, same, showLoading, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Tone } from '@/components/card'
import { formItem } from '@/components/form'
import { recordActions, stepPage } from '@/frames/actions'
import { byStaff } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { recordView } from '@/frames/record'
import { contactLine } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Action, ActionHost, Ctx } from '@/frames/types'

const moduleName = '保养派工'
const baseApi = 'maintenanceallot'
const rights = rightCodes.maintenance

/**
 * CurStatus is the index into this table, so the order of the entries carries meaning: 0 gives a
 * yellow 待派工, 2 a grey 已取消.
 */
const statuses: [text: string, tone: Tone][] = [
  ['待派工', 'yellow'],
  ['已派工', 'green'],
  ['已取消', 'grey'],
  ['将到期', 'yellow'],
]
/** What the list can be narrowed to; 4 is no status, but the open plans of the next days. */
const choices = [
  { value: '0', text: '待派工' },
  { value: '4', text: '7天内将到期' },
  { value: '3', text: '已到期' },
  { value: '1', text: '已派工' },
  { value: '2', text: '已取消' },
]
const isOpen = (r: Rec) => same(r.CurStatus, 0)

/**
 * A refusal, or an end other than 'success', returns early and leaves the plan where it is. The
 * host drops it after the back end has agreed, so the screen doesn't run ahead of the stored
 * state. The back end takes a list of ids, hence the array around one Gid.
 */
async function cancel({ Gid }: Rec, host: ActionHost) {
  if (!(await confirm('确定要取消该保养派工吗？'))) return
  const { end } = await postRequest('maintenanceallot/cancel', { ids: [Gid] }, undefined, showLoading('操作中...'))
  if (end !== 'success') return
  showToast('操作成功！')
  host.delData(Gid!)
}

const dispatch: Action = {
  text: '派工',
  glyph: 'fanshenhe',
  // Needs both the right and an open plan; the two entries made from this action below inherit the
  // test.
  when: (r, c) => c.R.dispatch && isOpen(r),
  run: stepPage('/pages/customers/maintenance/dispatch', 'dispatchCb', moduleName),
}
/**
 * In the first entry `when` follows the spread and so replaces the shared action's own test:
 * deleting is offered for cancelled plans. The dispatch action is entered twice to carry a
 * different text on a row and on the view page.
 */
const actions: Action[] = [
  { ...recordActions[0]!, when: (r, c) => c.R.del && same(r.CurStatus, 2) },
  {
    text: '取消',
    glyph: 'xiugai',
    when: (r, c) => c.R.cancel && isOpen(r),
    run: cancel,
  },
  { ...dispatch, only: 'row' },
  { ...dispatch, text: '分派', only: 'view' },
]

const planCard = (r: Rec, c: Ctx): Card => {
  // A status outside the table falls back to an empty list, which leaves `badge` undefined: the
  // card then goes without a badge instead of failing.
  const [t, badge] = statuses[r.CurStatus] ?? []
  return {
    lines: [
      [{ t: r.CustomerName, bold: true }, badge && { t, badge }],
      contactLine(r, c),
      [`保养日期：${formatShortDate(r.PlanDate)}`, r.ContractTypeName],
    ],
  }
}

/** The visits that contracts ask for; the back end plans them. */
export const index = listPage({
  moduleName,
  baseApi,
  Target: 'MaintenanceAllot',
  rights,
  placeholder: '输入序列号、客户、使用人',
  // A missing or empty status becomes '0', so the list opens on the plans that wait for dispatch.
  requestParams: ({ CurStatus }) => ({ CurStatus: CurStatus || '0' }),
  filters: [
    { title: '待派工', key: 'CurStatus', options: choices, when: c => !c.params.cb },
    byStaff(sellerOperatorName),
    {
      title: '筛选',
      panel: [
        { is: 'date', key: 'BillDateStart', label: '保养日期开始' },
        { is: 'date', key: 'BillDateEnd', label: '保养日期结束' },
      ],
    },
  ],
  // Choice 4 is compared as status 0. With 4 chosen, a plan just dispatched (CurStatus 1) is held
  // against 0 and no longer fits, while with choice 1 it does.
  keeps: (r, { CurStatus }) => same(r.CurStatus, same(CurStatus, 4) ? 0 : CurStatus),
  card: planCard,
  actions,
})

const kind: RecordKind = {
  moduleName,
  baseApi,
  layout: {
    UpperList: [
      formItem('PlanDate', '保养日期', 'date', { shown: plan => utcToLocal(plan.PlanDate, 'yyyy-MM-dd') }),
      formItem('CustomerName', '客户名称'),
      formItem('LinkMan', '联系人'),
      // not named as a telephone: who is barred from them keeps the row, without its number
      formItem('Number', '联系电话', 'text', { dial: true, shown: plan => (isBarred('telephones') ? '' : plan.Tel) }),
      formItem('Adr', '地址'),
      formItem('Technician', '技术员'),
    ],
    CenterList: [
      formItem('ProductBrandName', '品牌'),
      formItem('ProductClassName', '品牌类别'),
      formItem('ProductModelName', '品牌型号'),
      formItem('ProductSn1', '序列号1'),
    ],
  },
  rights,
  // Just 0 and 1 have a tone. For a cancelled plan `tones[2]` is undefined, so no status is
  // returned. The text comes from the record's CurStatusName and not from the list's table.
  status({ CurStatus, CurStatusName }) {
    const tones: Tone[] = ['yellow', 'green']
    return tones[CurStatus] && [CurStatusName, tones[CurStatus]]
  },
  actions,
}
export const view = recordView(kind)
