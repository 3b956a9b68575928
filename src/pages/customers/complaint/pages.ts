/*
 * Builds the list, form and view of customer complaints. A complaint is open, handled or
 * cancelled, and this status decides its badge, the actions offered and the rows that the list
 * keeps. Actions and status texts are defined once and shared by the list and the record pages.
 */
import { assumed } from '@/common/assumed'
import { createOperatorName, formatShortDate, substr, utcToLocal } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { isNull, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Tone } from '@/components/card'
import { recordActions, step, stepPage } from '@/frames/actions'
import { beginBill } from '@/frames/beginBill'
import { byBillDates, byStaff } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Ctx } from '@/frames/types'

const moduleName = '客户投诉'
const baseApi = assumed.complaints
const rights = rightCodes.complaint

/**
 * The position is the status code: 0 open, 1 handled, 2 cancelled. Badges, filter options and
 * record pages all look it up by index, so entries must not be reordered.
 */
const statuses: [text: string, tone: Tone][] = [
  ['待处理', 'yellow'],
  ['已处理', 'green'],
  ['已取消', 'grey'],
]
const isOpen = (r: Rec) => same(r.CurStatus, 0)
/**
 * An unknown code falls back to an empty pair, so no badge is drawn instead of an error being
 * thrown.
 */
const statusBadge = ({ CurStatus }: Rec) => {
  const [t, badge] = statuses[CurStatus] ?? []
  return badge && { t, badge }
}

/**
 * Relies on `recordActions` starting with delete, then modify; the cast hides a change of that
 * order from the type checker.
 */
const [del, modify] = recordActions as [Action, Action]
/**
 * Each action needs both a right and a fitting status: an open complaint can be changed,
 * cancelled, handled or deleted, a cancelled one only deleted, and a handled one none of these. In
 * the cancel entry, `only` and `glyph` must follow the spread to replace what `step` returns.
 */
const actions: Action[] = [
  { ...del, when: (r, c) => c.R.del && (isOpen(r) || same(r.CurStatus, 2)) },
  { ...modify, when: (r, c) => c.R.modify && isOpen(r) },
  {
    ...step('取消', assumed.cancelComplaint, moduleName, (r, c) => c.R.cancel && isOpen(r)),
    only: undefined,
    glyph: 'guanbi',
  },
  {
    text: '处理',
    glyph: 'shenhe',
    when: (r, c) => c.R.handle && isOpen(r),
    run: stepPage('/pages/customers/complaint/handle', 'handleCb', '客户投诉处理'),
  },
]

const complaintCard = (r: Rec, c: Ctx): Card => ({
  lines: [
    [{ t: r.CustomerName, bold: true }, statusBadge(r)],
    [[`联系人：${r.LinkMan ?? ''}`, !c.noTel && r.Tel]],
    [substr(r.Content, 50)],
    [`${r.OperatorName ?? ''} ${formatShortDate(r.BillDate)}`, `处理人：${r.HandleOperatorName ?? ''}`],
  ],
})

export const index = listPage({
  moduleName,
  baseApi,
  Target: assumed.complaintCode,
  rights,
  placeholder: '输入客户、联系人、投诉内容',
  filters: [
    {
      title: '状态',
      key: 'CurStatus',
      // While picking, the status filter is not offered.
      when: c => !c.picking,
      options: [{ value: '', text: '全部' }, ...statuses.map(([text], value) => ({ value: String(value), text }))],
    },
    byStaff(createOperatorName),
    byBillDates,
  ],
  // With no status chosen every row stays. With '1' chosen, a row of status 0 does not; `same` is
  // used because the filter holds text while the code may be a number.
  keeps: (r, { CurStatus }) => isNull(CurStatus) || same(r.CurStatus, CurStatus),
  card: complaintCard,
  actions,
  picker: { emptyChoice: false },
})

const kind: RecordKind = {
  moduleName,
  baseApi,
  layout: assumed.layouts.complaint,
  Target: assumed.complaintCode,
  rights,
  start: complaint => beginBill(complaint, 'yyyy-MM-dd'),
  // Passes the text and tone pair as it is; an unknown code gives undefined.
  status: r => statuses[r.CurStatus],
  foot: r => [
    ['处理结果', r.HandleResult],
    ['处理说明', r.HandleContent],
    ['处理人', r.HandleOperatorName],
    ['处理时间', utcToLocal(r.HandleTime)],
  ],
  actions,
}
export const create = recordForm(kind)
export const view = recordView(kind)
