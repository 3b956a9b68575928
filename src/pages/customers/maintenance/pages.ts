import { formatShortDate, sellerOperatorName } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Tone } from '@/components/card'
import { formItem } from '@/components/form'
import { recordActions, stepPage } from '@/frames/actions'
import { byStaff } from '@/frames/document/list'
import { listPage, recordView } from '@/frames/record'
import { contactLine } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Ctx } from '@/frames/types'
import { lastStep } from '../steps'

const moduleName = '保养派工'
const baseApi = 'maintenanceallot'
const rights = rightCodes.maintenance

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

const dispatch: Action = {
  text: '派工',
  glyph: 'fanshenhe',
  when: (r, c) => c.R.dispatch && isOpen(r),
  run: stepPage('/pages/customers/maintenance/dispatch', 'dispatchCb', moduleName),
}
const actions: Action[] = [
  { ...recordActions[0]!, when: (r, c) => c.R.del && same(r.CurStatus, 2) },
  {
    text: '取消',
    glyph: 'xiugai',
    when: (r, c) => c.R.cancel && isOpen(r),
    run: lastStep('maintenanceallot/cancel', '确定要取消该保养派工吗？'),
  },
  { ...dispatch, only: 'row' },
  { ...dispatch, text: '分派', only: 'view' },
]

const planCard = (r: Rec, c: Ctx): Card => {
  const [t, badge] = statuses[Number(r.CurStatus)] ?? []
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
  keeps: (r, { CurStatus }) => same(r.CurStatus, same(CurStatus, 4) ? 0 : CurStatus),
  card: planCard,
  actions,
})

const kind: RecordKind = {
  moduleName,
  baseApi,
  layout: {
    UpperList: [
      formItem('PlanDate', '保养日期', 'date'),
      formItem('CustomerName', '客户名称'),
      formItem('LinkMan', '联系人'),
      formItem('Tel', '联系电话'),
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
  facts({ CurStatus, CurStatusName }) {
    const color = (['yellow', 'green'] as const)[Number(CurStatus)]
    return [['当前状态', color && { t: CurStatusName, color }]]
  },
  actions,
}
export const view = recordView(kind)
