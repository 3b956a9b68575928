import { type Context, type Entity, type Rec, entity, listOf, operations, pageOf, present, refuse } from '../store'
import { blank, date, gid, many, pick, same, time } from '../values'

/** What the office runs on: tasks, waiting approvals, messages, shared links. */

export const task = entity({
  path: 'task',
  label: '任务',
  required: { Name: '任务名称', ProjectId: '所属项目' },
  search: ['Name', 'TaskNo'],
  refs: { Project: 'project', Executor: 'member' },
  rights: { create: 'oa_rw_xj' },
  fields: ['FatherId', 'PreposeTaskId', 'PreposeTaskName', 'Content'],
  records: db =>
    db
      .all('project')
      .filter(p => !p.CurStatus)
      .flatMap((p, i) =>
        ['现场勘查', '材料进场', '设备安装', '调试验收'].map((Name, n) => ({
          ...{ TaskNo: `RW${String(i * 4 + n + 1).padStart(4, '0')}`, Name, ProjectName: p.Name, CurStatus: n ? 0 : 1 },
          ExecutorName: pick(['郑凯', '何军', '马超', '冯涛'], i + n),
          ...{ StartDate: time(n * 5 - 8), EndDate: time(n * 5 - 3), Speding: 5, Total: 800 + n * 350 },
          CreateTime: time(-20 + (i % 9), '14:00'),
        })),
      ),
  show(t, c) {
    const open = same(t.CurStatus, 0)
    const mine = same(t.ExecutorId, c.account.MemberId)
    return {
      CurStatusName: ['待接受', '进行中', '已完成', '已取消'][t.CurStatus],
      ...{ CanAccept: open && mine, CanDelete: open, CanModify: open, CanDispatch: open },
      ...{ CanCancel: t.CurStatus < 2, CanComplete: same(t.CurStatus, 1) },
    }
  },
})

const moveTask = (from: number[], to: number) => (c: Context) =>
  [c.params.ids ?? c.params.gid].flat().map(key => {
    if (!from.includes(Number(c.db.get('task', key).CurStatus))) refuse('任务的当前状态不能进行该操作！')
    return c.db.change('task', key, { CurStatus: to })
  })

export const taskOperations = operations({
  'task/tree': c =>
    c.db
      .all('task')
      .filter(t => same(t.ProjectId, c.params.ProjectId))
      .map(t => ({ id: t.Id, text: t.Name })),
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

const documentsOf = (c: Context) => c.db.entities.filter((e): e is Entity & { document: object } => !!e.document)

/** Work items are worked out: every open document that the user may audit or must correct. */
function works(c: Context): Rec[] {
  const kinds = documentsOf(c).filter(e => c.may(e.rights?.auditing) || c.may(e.rights?.modify))
  return kinds.flatMap(e => {
    const { code } = e.document!
    const right = (r?: string | string[]) => [r ?? ''].flat()[0]
    return c.db
      .all([e.path].flat()[0])
      .filter(r => same(r.CurStatus, 0))
      .map(r => {
        const row = present(c, e, r)
        return {
          ...{
            Id: r.Id,
            Gid: gid('work', r.Gid),
            Name: `${e.label} ${r.BillId}`,
            CurStatus: r.WorkCurStatus === 2 ? 2 : 0,
          },
          ...{
            IsEnableApproval: c.db.team.EnableApproval.includes(code),
            IsInform: false,
            LastUpdateTime: r.CreateTime,
          },
          WorkContent: r.CustomerName || r.SupplierName || r.StockName || r.OperatorName || '',
          ...{
            CanModify: row.CanModify,
            CanAuditing: row.CanAuditing,
            CanUnAuditing: row.CanUnAuditing,
            DepartmentId: r.DepartmentId,
          },
          ...{ TargetModifyRightCode: right(e.rights?.modify), TargetChkRightCode: right(e.rights?.auditing) },
          TargetUnChkRightCode: right(e.rights?.unauditing),
          ...{ TargetEntityId: r.Id, TargetEntityType: code, TargetType: e.label, FormContent: JSON.stringify(row) },
        }
      })
  })
}

export const workOperations = operations({
  'work/list'(c) {
    const { DataType, DepartmentId, Vague = '' } = c.params
    const rows = works(c)
      .filter(w => (same(DataType, 1) ? w.CanAuditing : same(DataType, 2) ? w.CurStatus === 2 : !same(DataType, 3)))
      .filter(w => blank(DepartmentId) || same(DepartmentId, -1) || same(w.DepartmentId || -2, DepartmentId))
      .filter(w => `${w.Name}${w.WorkContent}`.includes(String(Vague).trim()))
      .sort((a, b) => b.LastUpdateTime.localeCompare(a.LastUpdateTime))
    return pageOf(c, rows)
  },
  'msg/confinformbyworkid': () => true,
  'msg/allconfinform': () => true,
})

export const message = entity({
  path: 'msg',
  label: '消息',
  search: ['Title', 'Content'],
  records: db => {
    const about = db.entities.filter(e => e.document).slice(0, 12)
    return about.flatMap((e, k) =>
      many(k % 3 ? 4 : 14, i => {
        const target = pick(db.all([e.path].flat()[0]), i)
        const { Id, Gid, BillId } = target
        return {
          ...{ TargetEntityType: e.document!.code, TargetEntityId: Id, PayLoad: JSON.stringify({ Id, Gid }) },
          ...{
            Title: `${e.label}${BillId}`,
            Content: i % 2 ? `${e.label}已审核，请查看` : `有新的${e.label}等待您审核`,
          },
          ...{ IsRead: i > 2, CreateTime: time(-i - k, '08:45') },
        }
      }),
    )
  },
})

const mark =
  (which: (m: Rec, c: Context) => boolean, remove = false) =>
  (c: Context) => {
    const all = c.db.all('msg')
    for (const m of all.filter(m => which(m, c))) remove ? all.splice(all.indexOf(m), 1) : (m.IsRead = true)
    return true
  }
const named = (m: Rec, c: Context) => [c.params.ids].flat().includes(m.Gid)
const ofKind = (m: Rec, c: Context) => m.TargetEntityType === c.params.TargetType

export const messageOperations = operations({
  'msg/msgsummary'(c) {
    const kinds = [...new Set(c.db.all('msg').map(m => m.TargetEntityType))]
    return kinds.map(TargetEntityType => {
      const { Collection, TotalCount } = listOf(c, 'msg', { where: m => m.TargetEntityType === TargetEntityType })
      const UnReadCount = c.db.all('msg').filter(m => m.TargetEntityType === TargetEntityType && !m.IsRead).length
      return {
        TargetEntityType,
        TotalCount,
        UnReadCount,
        Content: Collection[0].Content,
        LastTime: Collection[0].CreateTime,
      }
    })
  },
  'msg/read': mark(named),
  'msg/delete': mark(named, true),
  'msg/readall': mark(() => true),
  'msg/allclear': mark(() => true, true),
  'msg/readallbytarget': mark(ofKind),
  'msg/allclearbytarget': mark(ofKind, true),
})

export const sharing = operations({
  'sharetmp/gettmplist': () => [
    { Id: 1, TmpName: '标准模板' },
    { Id: 2, TmpName: '简洁模板（不含价格）' },
  ],
  'shorturl/create'(c) {
    if (blank(c.params.targetEntityGid)) refuse('没有要分享的单据！')
    if (blank(c.params.expiredTime) || c.params.expiredTime < date()) refuse('有效期不能早于今天！')
    return `https://s.ombrelay.example/${gid(c.params.targetEntityGid, c.params.ShareTmpId, c.params.accessCode).slice(0, 8)}`
  },
  'service/getlocationaddress'(c) {
    const [lng, lat] = [Number(c.params.longitude), Number(c.params.latitude)]
    if (!lng || !lat) refuse('没有位置信息！')
    return `湖北省武汉市洪山区珞喻路${Math.round((Math.abs(lng * 1000) % 900) + 1)}号`
  },
})
