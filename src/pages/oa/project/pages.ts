/*
 * Lists projects and gives them their form and view. The actions follow the project's state: a
 * running one can be ended, completed or modified, and one that is over can be restarted, in each
 * case only with the matching right. List, form and view share the same `actions` array.
 */
import { assumed } from '@/common/assumed'
import { formatDate } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import { text, type Card, type Piece } from '@/components/card'
import { recordActions, step } from '@/frames/actions'
import { attachments, closable, statusBadge } from '@/frames/document/list'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import type { Action } from '@/frames/types'

const { running, completed, closed } = assumed.projectStatus
const statuses = [
  { value: String(running), text: '进行中' },
  { value: String(completed), text: '已完成' },
  { value: String(closed), text: '已终止' },
]
/**
 * `Number` lets a status that arrives as text match, since both this test and `includes` below
 * compare strictly.
 */
const isRunning = (p: Rec) => Number(p.CurStatus) === running
const isOver = (p: Rec) => [completed, closed].includes(Number(p.CurStatus))

/**
 * Relies on the order of `recordActions`, delete before modify. If that order changed, the running
 * condition below would end up on deleting.
 */
const [del, modify] = recordActions as [Action, Action]
const actions: Action[] = [
  step('终止', assumed.closeProject, '项目', (p, c) => c.R.close && isRunning(p)),
  step('完成', assumed.completeProject, '项目', (p, c) => c.R.complete && isRunning(p)),
  step('重启', assumed.restartProject, '项目', (p, c) => c.R.restart && isOver(p)),
  del,
  { ...modify, when: (p, c) => c.R.modify && isRunning(p) },
  { ...attachments({ code: 'Project' }), only: 'row' },
]

/**
 * An absent date becomes empty text, so a project with only a start reads like "2024-03-01 至 ".
 */
const day = (date: unknown) => (date ? formatDate(date as string, 'yyyy-MM-dd') : '')

/**
 * `type` can be replaced by false to leave that piece out, as the picker's empty choice does.
 */
const projectCard = (p: Rec, type: Piece = text`项目类型：${p.ProjectTypeName}`): Card => ({
  lines: [
    [{ t: text`[${p.ProjectNo}]${p.Name}`, bold: true }, statusBadge(p, closable)],
    [type, (p.StartDate || p.EndDate) && `${day(p.StartDate)} 至 ${day(p.EndDate)}`],
    [p.ManagerName && `项目负责人：${p.ManagerName}`, p.MemberName && `项目成员：${p.MemberName}`],
    [p.Remark && `备注：${p.Remark}`],
  ],
})

const kind: RecordKind = {
  moduleName: '项目',
  baseApi: 'project',
  layout: assumed.layouts.project,
  rights: { ...rightCodes.project, ...rightCodes.officeFiles },
  actions,
}

export const project = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入项目名称、首拼码、备注',
  // The list starts on status '0', not on the empty value that the filter uses for 全部.
  requestParams: () => ({ CurStatus: '0' }),
  filters: [{ title: '状态', key: 'CurStatus', options: [{ value: '', text: '全部' }, ...statuses] }],
  // Wrapped so that a further argument from the caller cannot land in `type`.
  card: p => projectCard(p),
  actions,
  picker: { emptyChoice: empty => projectCard(empty, false) },
})
export const create = recordForm(kind)
export const view = recordView(kind)
