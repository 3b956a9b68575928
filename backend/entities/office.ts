/*
 * Keeps project tasks with their status changes, and serves the approval log, share templates and
 * short links. A task starts at 0, is accepted to 1 and completed to 2, or cancelled to 3 from
 * either open status. Form saves go through check, while the task operations write by change after
 * testing the stored status themselves.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { type Context, entity, listOf, operations, present, refuse, tree } from '../store'
import { blank, date, gid, pick, same, time } from '../values'

/** What the office runs on: tasks, steps of approvals, shared links. */

export const task = entity({
  path: 'task',
  label: '任务',
  required: { Name: '任务名称', ProjectId: '所属项目' },
  search: ['Name', 'TaskNo'],
  refs: { Project: 'project', Executor: 'member', Father: 'task', PreposeTask: 'task' },
  rights: rightCodes.task,
  fields: ['Content'],
  // Projects with a status other than 0 get no tasks. Numbers run on across projects, four to
  // each: the third task of the second project has i = 1 and n = 2, so 1 * 4 + 2 + 1 gives RW0007.
  // The first task of each is already under way.
  records: db =>
    db
      .all('project')
      .filter(p => !p.CurStatus)
      .flatMap((p, i) =>
        ['现场勘查', '材料进场', '设备安装', '调试验收'].map((Name, n) => ({
          TaskNo: `RW${String(i * 4 + n + 1).padStart(4, '0')}`,
          Name,
          ProjectName: p.Name,
          CurStatus: n ? 0 : 1,
          ExecutorName: pick(['郑凯', '何军', '马超', '冯涛'], i + n),
          StartDate: time(n * 5 - 8),
          EndDate: time(n * 5 - 3),
          Speding: 5,
          Total: 800 + n * 350,
          FatherId: '',
          FatherName: '',
          PreposeTaskId: '',
          PreposeTaskName: '',
          CreateTime: time(-20 + (i % 9), '14:00'),
        })),
      ),
  check(t, c, old) {
    // Once accepted, a task can't be edited by saving it; its status then moves through the
    // operations below.
    if (old && !same(old.CurStatus, 0)) refuse('任务已经开始，不能修改！')
    // Either date may be missing, and equal dates pass.
    if (!blank(t.EndDate) && !blank(t.StartDate) && t.EndDate < t.StartDate) refuse('结束日期不能早于开始日期！')
    for (const [key, title] of Object.entries({ FatherId: '上级任务', PreposeTaskId: '前置任务' })) {
      if (blank(t[key])) continue
      if (same(t[key], t.Id)) refuse(`${title}不能是任务自己！`)
      // Parent and predecessor have to lie in the same project, because task/tree gathers the
      // tasks of a single project.
      if (!same(c.db.get('task', t[key]).ProjectId, t.ProjectId)) refuse(`${title}不属于该项目！`)
    }
    t.CurStatus ??= 0
    t.TaskNo ||= `RW${String(c.db.all('task').length + 1).padStart(4, '0')}`
  },
  show(t, c) {
    // The flags follow the same statuses as the operations: dispatch needs 0, completion 1, and
    // cancelling 0 or 1. Keep them in step, or clients offer buttons that are refused.
    const open = same(t.CurStatus, 0)
    const mine = same(t.ExecutorId, c.account.MemberId)
    return {
      CurStatusName: ['待接受', '进行中', '已完成', '已取消'][t.CurStatus],
      CanAccept: open && mine,
      CanDelete: open,
      CanModify: open,
      CanDispatch: open,
      CanCancel: t.CurStatus < 2,
      CanComplete: same(t.CurStatus, 1),
    }
  },
})

/**
 * Makes an operation for one gid or a list of ids. The statuses in from are those a task may
 * leave, tested against the stored record and not against what the client sent.
 */
const moveTask = (from: number[], to: number) => (c: Context) =>
  [c.params.ids ?? c.params.gid].flat().map(key => {
    if (!from.includes(Number(c.db.get('task', key).CurStatus))) refuse('任务的当前状态不能进行该操作！')
    return present(c, task, c.db.change('task', key, { CurStatus: to }))
  })

export const taskOperations = operations({
  'task/tree': c => tree(c.db.all('task').filter(t => same(t.ProjectId, c.params.ProjectId))),
  'task/preposelist'(c) {
    // The picker sends its search as text, while listOf is given it as Vague. Rows are cut down to
    // the Id and text that a picker shows.
    const { text, ...params } = c.params
    const named = { ...c, params: { ...params, Vague: text } }
    return listOf(named, 'task', { show: ({ Id, Name }) => ({ Id, text: Name }) })
  },
  'task/dispatch'(c) {
    // Read once before the loop, so the member is looked up before the first task changes.
    // Dispatching leaves the status at 0, and the executor still has to accept.
    const { Id: ExecutorId, Name: ExecutorName } = c.db.get('member', c.params.ExecutorId)
    return [c.params.ids].flat().map(key => {
      if (!same(c.db.get('task', key).CurStatus, 0)) refuse('任务的当前状态不能分派！')
      return present(c, task, c.db.change('task', key, { ExecutorId, ExecutorName }))
    })
  },
  'task/accept': moveTask([0], 1),
  'task/complete': moveTask([1], 2),
  'task/cancel': moveTask([0, 1], 3),
})

/** Steps of approvals: written by auditing and un-auditing a kind under approval. */
export const approvalLog = entity({
  path: 'workapprovallog',
  label: '审批记录',
  search: ['Remark', 'OperatorName'],
  fields: ['WorkGid'],
})

export const sharing = operations({
  'sharetmp/gettmplist': () => [
    { Id: 1, TmpName: '标准模板' },
    { Id: 2, TmpName: '简洁模板（不含价格）' },
  ],
  'shorturl/create'(c) {
    if (blank(c.params.targetEntityGid)) refuse('没有要分享的单据！')
    // Today itself passes, since just earlier values are refused.
    if (blank(c.params.expiredTime) || c.params.expiredTime < date()) refuse('有效期不能早于今天！')
    return `https://s.ombrelay.example/${gid(c.params.targetEntityGid, c.params.ShareTmpId, c.params.accessCode).slice(0, 8)}`
  },
})
