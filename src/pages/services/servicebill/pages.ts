/*
 * Lists the dispatch sheets that belong to one service order. The page parameters name that order
 * and, through `guarded`, settle the rights: with `f` equal to 'true' there is none to modify or
 * delete.
 */
import { utcToLocal } from '@/common/globals'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { service } from '@/frames/order/kinds'
import { ownerIn } from '@/frames/record/owned'
import { guarded } from './sheet'

/** Each time that an order was handed to technicians, and what came of it. */
export const index = listPage(params => ({
  ...guarded(params),
  moduleName: '派工单',
  baseApi: `${service.api}bill`,
  placeholder: '输入派工单号、技术员、故障原因',
  // Limits the list to the owning order by its `Gid`; an owner without one sends an empty string.
  requestParams: () => ({ BillGid: ownerIn(params).Gid ?? '' }),
  card: s => ({
    lines: [
      [
        { t: s.BillNo, bold: true },
        { t: s.CurStatusName, badge: 'yellow' },
      ],
      [`技术员：${s.Technician ?? ''}`, `完成时间：${utcToLocal(s.FinishTime)}`],
      [`故障原因：${s.TroubleReasonName ?? ''}`],
      [`处理措施/结果：${s.TakeSteps ?? ''}`],
      [`${s.DispatchOperatorName ?? ''} ${utcToLocal(s.DispatchTime)}`],
    ],
  }),
  actions: recordActions,
}))
