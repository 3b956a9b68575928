import { billStatus, formatShortDate, sltStaff, substr } from '@/common/globals'
import { bindDepartment, prefetchLayout, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line, Piece } from '@/components/card'
import { chooseEntry } from '@/components/menu/chooseEntry'
import { openPage, page, target } from '@/shell'
import type { Action, ActionHost, Ctx, Filter, ListPage, PanelRow } from '../types'
import { documentActions } from './actions'
import { baseOf, moduleNameOf, statusTone } from './kind'
import type { DocumentKind, StatusTones } from './types'

const [del, modify, unAuditing, auditing] = documentActions as [Action, Action, Action, Action]

/** The list of a document kind; it also serves as a picker of one document. */
export const documentList = (kind: DocumentKind): ListPage => {
  const { title, barred = kind.barred, detail, actions = [], ...list } = kind.list
  return {
    Target: kind.code,
    moduleName: moduleNameOf(kind),
    title,
    baseApi: baseOf(kind),
    rights: kind.rights,
    barred,
    placeholder: '输入单号/货品/备注/项目等',
    picker: { emptyChoice: false, may: () => true },
    ...list,
    actions: [
      ...(detail ? [{ text: '详情', run: 'goDetail' } as Action] : []),
      del,
      modify,
      auditing,
      unAuditing,
      ...actions,
    ],
  }
}

/** List, form and view page of a kind, each an export of its own: pages are found by these names. */
export const documentListPage = (kind: DocumentKind) =>
  page(() => import('../ListFrame.vue'), { page: documentList(kind) })
const ahead = (kind: DocumentKind) => () => prefetchLayout(baseOf(kind))
export const documentForm = (kind: DocumentKind) => page(() => import('./DocumentForm.vue'), { kind }, ahead(kind))
export const documentView = (kind: DocumentKind) => page(() => import('./DocumentView.vue'), { kind }, ahead(kind))

export const byStatus: Filter = { key: 'CurStatus', title: '状态', options: billStatus }
/** `label` is what the picker calls whom it offers. */
export const byStaff = (title: string, label = title): Filter => ({
  key: 'OperatorId',
  title,
  pick: (event, done) => sltStaff(event, done, label),
})
export const byOperator = byStaff('经办人')
export const byDepartment: Filter = { key: 'DepartmentId', title: '部门', tree: bindDepartment }
const billDates: PanelRow[] = [
  { is: 'date', key: 'BillDateStart', label: '业务日期开始' },
  { is: 'date', key: 'BillDateEnd', label: '业务日期结束' },
]
export const byBillDates: Filter = { title: '筛选', panel: billDates }
export const byDates: Filter = {
  title: '筛选',
  panel: [
    ...billDates,
    { is: 'date', key: 'CheckDateStart', label: '审核日期开始' },
    { is: 'date', key: 'CheckDateEnd', label: '审核日期结束' },
  ],
}

/** The status as a badge; texts of open documents may be long. */
export function statusBadge(r: Rec, own?: StatusTones): Piece {
  const badge = statusTone(r, own)
  return badge && { t: same(r.CurStatus, 0) ? substr(r.CurStatusName, 18) : r.CurStatusName, badge }
}

/** Orders and projects can be brought to an end. */
export const closable: StatusTones = { 2: 'grey' }

export const operatorAndDate = (r: Rec) => `${r.OperatorName ?? ''} ${formatShortDate(r.BillDate)}`

/** Where two dates do not fit into a line, each goes under its label in one piece. */
export const dated = (label: string, day: string): Piece[] => [
  label,
  { t: formatShortDate(day), whole: true, inText: true },
]

export const remarkLine = (r: Rec): Line => r.Remark && [`备注：${r.Remark}`]

/** Project, task and remark, each only when there is one. */
export const projectAndRemark = (r: Rec): Line[] => [
  (r.ProjectName || r.TaskName) && [
    r.ProjectName && `所属项目：${r.ProjectName}`,
    r.TaskName && `关联任务：${r.TaskName}`,
  ],
  remarkLine(r),
]

/** The page of a document's files; `when` narrows down the documents that offer it. */
export const attachments = (kind: { code: string }, when: (r: Rec) => unknown = () => true): Action => ({
  text: '附件',
  when: (r, c) => c.R.attachmentHandle && when(r),
  run: d => openPage(target('/pages/public/billfaultattach', { modeName: kind.code.toLowerCase(), d })),
})

/** "更多": what stands behind it opens from a sheet. */
export const more = (entries: Action[]): Action => {
  const offered = (r: Rec, c: Ctx) => entries.filter(({ when }) => !when || when(r, c))
  return {
    text: '更多',
    when: (r, c) => offered(r, c).length,
    run(r: Rec, host: ActionHost, c: Ctx) {
      const actions = offered(r, c)
      const menu = actions.map(({ text }, value) => ({ text: text as string, value }))
      chooseEntry(menu, ({ value }) => {
        const { run } = actions[Number(value)]!
        if (typeof run === 'function') run(r, host, c)
      })
    },
  }
}
