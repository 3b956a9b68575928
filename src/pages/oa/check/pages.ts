import { assumed } from '@/common/assumed'
import { sltWorkShift } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { Change, bindDepartment, onChange } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line } from '@/components/card'
import { listPage, recordView } from '@/frames/record'
import type { Action, ActionHost } from '@/frames/types'
import { openPage, target } from '@/shell'
import { badges, factsOf, ofDay, outcomeOptions, recordsOf, withRecord } from './status'

const moduleName = '签到'
const baseApi = 'check'
/** everybody checks in */
const rights = { ...rightCodes.check, create: true as const }

/** Opens a page about one record; what it makes of the record shows in its day. */
function openRecord(name: 'view' | 'modify', { day, ...record }: Rec, host: ActionHost) {
  const hear = onChange({
    changed: changed => host.modifyCb(...Change.to(day ? withRecord(day, changed) : changed)),
    stale: () => host.reload(),
  })
  openPage(target(`/pages/oa/check/${name}`, { cb: 'CheckCb', d: record }), hear)
}

const settle: Action = {
  text: '修改',
  glyph: 'xiugai',
  when: (_, c) => c.R.modify,
  run: (record, host) => openRecord('modify', record, host),
}

const headOf = (record: Rec): Line => [[{ t: record.MemberName, bold: true }, ...badges(record)]]

function recordCard(record: Rec): Card {
  const [number, department, day, workShift, came, went] = factsOf(record).map(([label, t]) => `${label}：${t ?? ''}`)
  return { lines: [headOf(record), [number, department], [day, workShift], [came, went]] }
}

const { isSupplement, isDoubt, shift } = assumed.checkFilters
const all = { value: '', text: '全部' }

export const index = listPage({
  moduleName,
  baseApi,
  rights,
  placeholder: '输入编号、姓名、首拼码',
  requestParams: () => ({ CheckDateStart: '', CheckDateEnd: '' }),
  filters: [
    { title: '全部部门', key: 'DepartmentId', tree: bindDepartment },
    {
      title: '类别',
      key: isSupplement,
      options: [all, { value: 'false', text: '正常签到' }, { value: 'true', text: '补签' }],
    },
    { title: '状态', key: 'CurStatus', options: [all, ...outcomeOptions] },
    {
      title: '筛选',
      panel: [
        {
          is: 'options',
          label: '是否置疑',
          key: isDoubt,
          options: [all, { value: 'true', text: '是' }, { value: 'false', text: '否' }],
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

export const view = recordView({
  moduleName: '考勤',
  ownTitle: true,
  baseApi,
  layout: {},
  fromOpener: ofDay,
  rights,
  facts: record => [headOf(record)],
  foot: record => [...factsOf(record), ['位置', record.Address], ['备注', record.Remark]],
  actions: [settle],
})
