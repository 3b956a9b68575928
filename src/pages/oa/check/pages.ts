/*
 * Lists check-in records with their filters and opens or edits one of them. The server answers in
 * days, which `recordsOf` spreads into one row per record, so a day can give several rows or none.
 * Each row keeps its day, through which `openRecord` hands a change back to the list.
 */
import { assumed } from '@/common/assumed'
import { sltWorkShift } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { bindDepartment } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text, type Card } from '@/components/card'
import { listPage } from '@/frames/list'
import { openRecord, settle } from './actions'
import { factsOf, headOf, outcomeOptions, recordsOf } from './status'

function recordCard(record: Rec): Card {
  // Taken by position: the order must stay that of the pairs in `factsOf`, or values land on the
  // wrong line. A pair such as ['编号', '007'] reads 编号：007.
  const [number, department, day, workShift, came, went] = factsOf(record).map(([label, t]) => text`${label}：${t}`)
  return { lines: [headOf(record), [number, department], [day, workShift], [came, went]] }
}

const { isSupplement, outcome, shift } = assumed.checkFilters
const all = { value: '', text: '全部' }

export const index = listPage({
  moduleName: '签到',
  baseApi: 'check',
  // everybody checks in
  rights: { ...rightCodes.check, create: true },
  placeholder: '输入编号、姓名、首拼码',
  // These keys are the ones that the two date filters below write to; empty means no limit chosen
  // yet.
  requestParams: () => ({ CheckDateStart: '', CheckDateEnd: '' }),
  filters: [
    { title: '全部部门', key: 'DepartmentId', tree: bindDepartment },
    {
      title: '类别',
      key: isSupplement,
      options: [all, { value: 'false', text: '正常签到' }, { value: 'true', text: '补签' }],
    },
    { title: '状态', key: outcome, options: [all, ...outcomeOptions] },
    {
      title: '筛选',
      panel: [
        {
          is: 'options',
          label: '是否置疑',
          key: 'CurStatus',
          options: [all, { value: assumed.checkDoubt.yes, text: '是' }, { value: assumed.checkDoubt.no, text: '否' }],
        },
        { is: 'pick', label: '作息班次', key: shift, pick: sltWorkShift },
        { is: 'date', label: '考勤开始日期', key: 'CheckDateStart' },
        { is: 'date', label: '考勤结束日期', key: 'CheckDateEnd' },
      ],
    },
  ],
  rows: recordsOf,
  card: recordCard,
  tap: (record, host) => openRecord('view', record, host),
  actions: [settle],
})
