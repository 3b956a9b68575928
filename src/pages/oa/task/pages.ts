/*
 * Lists tasks, gives them their form and view, and offers two ways of choosing them: the main list
 * gathers tasks in a cart, while `preposetask` answers with one task that comes earlier. What may
 * be done with a task is decided by flags on the task itself, not by the user's rights in `c.R`.
 * List, form and view share `actions` and the `barred` prohibition.
 */
import { assumed } from '@/common/assumed'
import { utcToLocal } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { same, sumMoney } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text, type Card, type Piece } from '@/components/card'
import { recordActions, step, stepPage } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Cart } from '@/frames/types'
import type { Pictogram } from '@/shell/glyphs'

/** the prohibition that hides what a task is worth */
const barred = 'listPrices'

/**
 * Taken by position, so `recordActions` must keep delete first and modify second, or each would
 * get the other's flag.
 */
const [del, modify] = recordActions as [Action, Action]
/**
 * Builds on `step`, then clears its `only` limit and sets a glyph; both must follow the spread to
 * take effect.
 */
const move = (label: string, path: string, glyph: Pictogram, when: Action['when']): Action => ({
  ...step(label, path, '任务', when),
  only: undefined,
  glyph,
})

/** The back end says of each task what this user may do with it. */
const actions: Action[] = [
  move('接受', assumed.acceptTask, 'shenhe', t => t.CanAccept),
  { ...del, when: t => t.CanDelete },
  { ...modify, when: t => t.CanModify },
  {
    text: '分派',
    glyph: 'diaodupaigong',
    // Assigning needs more input than the plain moves, so it opens a page instead of running a
    // step.
    when: t => t.CanDispatch,
    run: stepPage('/pages/oa/task/assign', 'dispatchCb', '任务分派'),
  },
  move('取消', assumed.cancelTask, 'guanbi', t => t.CanCancel),
  move('完成', assumed.completeTask, 'renwu', t => t.CanComplete),
]

const day = (time: string): Piece => ({ t: utcToLocal(time, 'yyyy-MM-dd'), whole: true, inText: true })
const status = (t: Rec) => text`状态：${t.CurStatusName}`

const taskCard = (t: Rec): Card => ({
  lines: [
    [{ t: t.Name, bold: true }, t.ExecutorName],
    [[t.TaskNo, text`所属项目：${t.ProjectName}`], status(t)],
    [t.StartDate && ['起始日期：', day(t.StartDate), '至', day(t.EndDate)], text`工期（天）：${t.Speding}`],
  ],
})

/** Tasks gathered for a document, each with its amount. */
const cart: Cart = {
  title: '已选项目',
  none: '没有选择项目，点击加号选择！',
  once: true,
  removes: false,
  mark: 'bluePlus',
  // `noMoney` has to be heeded in three places, here, in the editor's `ShowPrice` and in `total`,
  // or an amount would show after all.
  card: (t, c) => ({ lines: [[{ t: t.Name, bold: true }, !c.noMoney && text`金额：${t.Total}`]] }),
  editor: {
    component: () => import('./BuildTaskEdit.vue'),
    props: c => ({ ShowPrice: !c.noMoney }),
    event: 'taskReceive',
  },
  total: (tasks, c) => (c.noMoney ? '' : `合计：${sumMoney(tasks, 'Total')}`),
}

const kind: RecordKind = {
  moduleName: '任务',
  baseApi: 'task',
  layout: assumed.layouts.task,
  rights: rightCodes.task,
  barred,
  fields: {
    // other tasks that it refers to belong to the same project
    ProjectId: {
      // Changes the task in place and clears the names with the ids, so that no name of the former
      // project's tasks stays in the form.
      picked(t) {
        Object.assign(t, { FatherId: '', FatherName: '', PreposeTaskId: '', PreposeTaskName: '' })
      },
    },
  },
  // Returns the complaint, or something falsy when there is none. Dates are compared only if both
  // are set, and equal ones pass: a task may start and end on 2024-05-01.
  check(t) {
    if (t.StartDate && t.EndDate && t.EndDate < t.StartDate) return '结束日期不能早于开始日期！'
    // A new task has no positive `Id`. Without that test an `Id` of 0 would match a `FatherId` of
    // 0 and a task without a parent would be refused.
    const isOwn = (id: unknown) => Number(t.Id) > 0 && same(id, t.Id)
    return (isOwn(t.FatherId) || isOwn(t.PreposeTaskId)) && '上级任务和前置任务不能是任务自己！'
  },
  actions,
}

export const index = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  barred,
  placeholder: '输入名称查找',
  searchKey: 'Name',
  showPlus: true,
  card: taskCard,
  actions,
  picker: { cart },
})
export const create = recordForm(kind)
export const view = recordView({
  ...kind,
  facts: t => [[{ t: t.TaskNo, bold: true }, status(t)]],
})

/** Chooses the task that must be done before another of its project. */
export const preposetask = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  apiList: { list: assumed.earlierTasks },
  placeholder: '输入任务名称、首拼码',
  searchKey: 'text',
  // The page's parameter is spelled in lower case and sent on as `ProjectId`, empty when it was
  // not given.
  requestParams: ({ projectid }) => ({ ProjectId: projectid ?? '' }),
  // These rows carry their name in `text`, so the search and card use that key, and `answer`
  // copies it to `Name` for the page that asked.
  card: task => ({ lines: [[{ t: task.text, bold: true }]] }),
  tap: false,
  picker: { answer: task => ({ ...task, Name: task.text }) },
})
