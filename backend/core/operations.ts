/*
 * Answers the operations that entities share, such as list, get, create, update, delete and audit,
 * by reading the entity's declaration. genericOperation splits a path into entity and operation,
 * and the closure it returns runs the operation and then logs the change. Create and update both
 * end in save; auditing goes through audit, whether asked for on its own or together with saving.
 * Refusals are thrown, sometimes after records have already changed, so the caller must run
 * changes inside db.attempt.
 */
import { blank, fineStamp, gid, same, stamp, without } from '../values'
import { isApproved, isSentBack, listOf, present, tree, truthy, within } from './listing'
import { checkSpelling, fieldsOf } from './spelling'
import { type Context, type Database, type Entity, type Operation, type Rec, refuse } from './types'

/** The operations that every entity has. */

type Generic = (c: Context, e: Entity, path: string) => unknown

const keysOf = (c: Context): unknown[] => {
  const { ids, gids, gid } = c.params
  // An empty ids list still wins over a gid beside it, as ?? passes over null and undefined only,
  // so that request is refused.
  const keys = [ids ?? gids ?? gid ?? []].flat()
  if (!keys.length) refuse('请选择要操作的记录！')
  return keys
}

/** What the back end works out, and flags of one request: never stored. */
const workedOut =
  'CurStatusName CanModify CanDelete CanAuditing CanUnAuditing CanClose CanStart IgnoreDuplicateName IgnoreDuplicateMobile IsFromWeb'.split(
    ' ',
  )

function save(c: Context, e: Entity, path: string, old?: Rec): Rec {
  const { IsAudit, AttachmentIds } = c.params
  const body = without(c.params, 'deviceType', 'IsAudit', 'AttachmentIds')
  checkSpelling(Object.keys(body), fieldsOf(c.db, e), e.label)
  const record: Rec = { ...old, ...body }
  for (const [field, title] of Object.entries(e.required ?? {})) if (blank(record[field])) refuse(`${title}不能为空！`)
  c.db.follow(e.refs, record)

  const lines = e.document ? (e.document.lines ?? ['Details']) : []
  for (const key of lines) {
    // Lines come from the request and replace the stored ones as a whole, so even an update must
    // send them.
    if (!Array.isArray(body[key])) refuse(`${e.label}缺少明细（${key}）！`)
    record[key] = body[key]
  }
  if (lines.length && !e.document?.mayBeEmpty && lines.every(key => !record[key].length))
    refuse(`${e.label}没有明细，不能保存！`)
  if (IsAudit) c.need(e.rights?.auditing)
  if (AttachmentIds) record.Attachments = attachments(c, AttachmentIds, old?.Attachments)
  if (e.tree && within(c.db.all(path), record.Id || NaN).some(id => same(id, record.FatherId)))
    refuse('上级不能是自己或自己的下级！')
  e.check?.(record, c, old)

  // Removed only now because check, just above, may still read flags such as IgnoreDuplicateName.
  for (const key of workedOut) delete record[key]
  // The stored object is changed in place, and the request cannot move its keys or, on a document,
  // its status; that changes through audit.
  if (old)
    Object.assign(old, record, { Id: old.Id, Gid: old.Gid, CurStatus: e.document ? old.CurStatus : record.CurStatus })
  const stored = old ?? create(c, e, path, record)
  for (const key of lines) stored[key] = record[key].map((line: Rec) => c.db.line(e, line))
  // 2 is what sendBackTo gives a document returned to its maker; saving it again counts as handing
  // it in again.
  if (stored.WorkCurStatus === 2) stored.WorkCurStatus = 0
  e.saved?.(stored, c)
  if (IsAudit) audit(c, e, stored)
  return present(c, e, stored)
}

function create(c: Context, e: Entity, path: string, record: Rec): Rec {
  const fresh = without(record, 'Id', 'Gid')
  if (e.document) Object.assign(fresh, { CurStatus: 0, BillId: c.db.nextBillId(e.document.prefix, path) })
  return c.db.add(path, { ...fresh, CreateTime: fineStamp(), CreateMemberName: c.account.MemberName })
}

/** Stored files by their ids; those that the record has keep what is said of them there. */
export function attachments(c: Context, ids: unknown[], had: Rec[] = []) {
  // Earlier entries are searched first. With file 5 already on the record under a type and ids [7,
  // 5], file 7 comes plain from the store, file 5 keeps its type, and a file left out of ids drops
  // off.
  return ids.map(id => [...had, ...c.db.files].find(f => same(f.Id, id)) ?? refuse('附件不存在，请重新上传！'))
}

function audit(c: Context, e: Entity, record: Rec) {
  Object.assign(record, { CurStatus: 1, ChkOperatorName: c.account.MemberName, ChkDate: stamp() })
  e.audited?.(record, c)
}

/** Whom a document goes back to: its maker, who must change it, or a step that has approved it before. */
function sendBackTo(c: Context, record: Rec, step: unknown) {
  if (blank(step)) return 2
  const passed = c.db.all('workapprovallog').some(l => l.WorkGid === record.WorkGid && l.NodeName === step)
  return passed ? 0 : refuse('驳回的节点不存在！')
}

/** Decisions on kinds under approval are kept with the document's approval work. */
function logDecision(c: Context, e: Entity, record: Rec, ApprovalResult: 0 | 1) {
  if (!isApproved(c, e)) return
  // Made once from the document's own Gid and then kept, so that its decisions share one WorkGid
  // and sendBackTo finds them.
  record.WorkGid ||= gid('work', record.Gid)
  // A result of 0 means agreed and 1 sent back. With 1, the name is 驳回 and the next step is
  // RejectTo, or 制单人修改 when that is blank.
  c.db.add('workapprovallog', {
    WorkGid: record.WorkGid,
    OperatorName: c.account.MemberName,
    ApprovalTime: stamp(),
    NodeName: '部门审批',
    ApprovalResult,
    ApprovalResultName: ['同意', '驳回'][ApprovalResult],
    Remark: c.params.Remark ?? '',
    NextNodeName: ApprovalResult ? c.params.RejectTo || '制单人修改' : '结束',
    NotifyMemberName: record.CreateMemberName,
  })
}

const generic: Record<string, Generic> = {
  list: (c, e, path) => (e.tree ? tree(c.db.all(path), truthy(c.params.IsShowStopUse)) : listOf(c, path)),
  all: (c, e, path) => ({
    results: e.tree
      ? tree(c.db.all(path))
      : c.db
          .all(path)
          .filter(r => !r.IsStopUse)
          .map(r => ({ id: r.Id, text: r.Name })),
  }),
  get(c, e, path) {
    const record = c.db.get(path, c.params.gid ?? c.params.Gid ?? c.params.id)
    // whoever opens a record has read what was told about it
    const told = c.db.all('msg').filter(m => m.TargetEntityGid === record.Gid && same(m.MemberId, c.account.MemberId))
    for (const message of told) message.IsRead = true
    return present(c, e, record)
  },
  getbyid: (c, e, path) => present(c, e, c.db.get(path, c.params.id ?? c.params.Id)),
  create(c, e, path) {
    c.need(e.rights?.create)
    if (Number(c.params.Id) > 0) refuse(`${e.label}已经存在，不能重复新建！`)
    return save(c, e, path)
  },
  update(c, e, path) {
    c.need(e.rights?.modify)
    const old = c.db.get(path, c.params.Gid ?? c.params.Id)
    if (e.document && !same(old.CurStatus, 0)) refuse(`${e.label}已审核，不能修改！`)
    return save(c, e, path, old)
  },
  delete(c, e, path) {
    c.need(e.rights?.del)
    const gone = keysOf(c).map(key => c.db.get(path, key))
    if (e.document && gone.some(r => !same(r.CurStatus, 0))) refuse(`${e.label}已审核，不能删除！`)
    const rows = c.db.all(path)
    for (const r of gone) {
      // rows shrinks as the loop runs, so order counts: with class 5 under class 3, [5, 3] deletes
      // both and [3, 5] is refused.
      if (e.tree && rows.some(child => same(child.FatherId, r.Id))) refuse(`“${r.Name}”还有下级，不能删除！`)
      e.removed?.(r, c)
      rows.splice(rows.indexOf(r), 1)
    }
    return true
  },
  auditing(c, e, path) {
    c.need(e.rights?.auditing)
    if (!e.document) refuse(`${e.label}不需要审核！`)
    return keysOf(c).map(key => {
      const record = c.db.get(path, key)
      if (!same(record.CurStatus, 0)) refuse(`${e.label}已审核，不能重复审核！`)
      if (isSentBack(record)) refuse(`${e.label}已驳回，请等待重新提交！`)
      audit(c, e, record)
      logDecision(c, e, record, 0)
      return present(c, e, record)
    })
  },
  unauditing(c, e, path) {
    c.need(e.rights?.unauditing)
    if (!e.document) refuse(`${e.label}不需要审核！`)
    const underApproval = isApproved(c, e)
    return keysOf(c).map(key => {
      const record = c.db.get(path, key)
      if (!same(record.CurStatus, 1) && !underApproval) refuse(`${e.label}未审核，不能反审核！`)
      if (isSentBack(record)) refuse(`${e.label}已驳回！`)
      // A document still waiting for approval can be rejected here too, with CurStatus 0; only an
      // audited one has effects to undo, and the hook runs before the status is cleared.
      if (same(record.CurStatus, 1)) e.unaudited?.(record, c)
      Object.assign(record, { CurStatus: 0, ChkOperatorName: '', ChkDate: '' })
      // Must come before logDecision, which writes an entry under 部门审批 itself: sendBackTo would
      // take this very rejection for a step already passed.
      if (underApproval) record.WorkCurStatus = sendBackTo(c, record, c.params.RejectTo)
      logDecision(c, e, record, 1)
      return present(c, e, record)
    })
  },
  'attachment/get': (c, _, path) => ({ Attachments: c.db.get(path, c.params.gid).Attachments ?? [] }),
  'attachment/create'(c, _, path) {
    const record = c.db.get(path, c.params.Gid ?? c.params.gid)
    const typeId = c.params.AttachTypeId
    const type = blank(typeId) || same(typeId, 0) ? undefined : c.db.get('attachtype', typeId)
    // Copies, so that the type stays with this record and off the shared stored file.
    const added = attachments(c, c.params.FileIds ?? []).map(f => ({
      ...f,
      AttachTypeId: type?.Id ?? 0,
      AttachTypeName: type?.Name ?? '',
    }))
    if (!added.length) refuse('请选择附件！')
    record.Attachments = [...(record.Attachments ?? []), ...added]
    return record.Attachments
  },
  'attachment/delete'(c, _, path) {
    const record = c.db.get(path, c.params.gid ?? c.params.Gid)
    const ids = [c.params.FileIds ?? []].flat()
    record.Attachments = (record.Attachments ?? []).filter((f: Rec) => !ids.some(id => same(id, f.Id)))
    return record.Attachments
  },
}

const changes: Record<string, string> = {
  create: '新建',
  update: '修改',
  delete: '删除',
  auditing: '审核',
  unauditing: '反审核',
}

/** Tells the system log who has changed what. */
function logged(c: Context, e: Entity, name: string, answer: unknown) {
  if (!changes[name]) return answer
  const { MemberId: OperatorId, MemberName: OperatorName } = c.account
  // Auditing answers a list, of which only the first record is named in the log; delete answers
  // true, which has neither field, so the entry holds just action and label.
  const { BillId, Name } = ([answer].flat()[0] ?? {}) as Rec
  const Content = [changes[name] + e.label, BillId ?? Name].filter(Boolean).join(' ')
  c.db.add('systemlog', { Content, OperatorId, OperatorName })
  return answer
}

/** The generic operation behind a path, if an entity offers it. */
export function genericOperation(db: Database, path: string): Operation | undefined {
  // The shorter ending is tried first: for goods/attachment/create, create leaves
  // goods/attachment, and unless that is an entity the loop goes on to attachment/create and tries
  // goods.
  for (const [name, run] of Object.entries(generic)) {
    if (!path.endsWith(`/${name}`)) continue
    const base = path.slice(0, -name.length - 1)
    const e = db.entity(base)
    if (e) return c => logged(c, e, name, run(c, e, base))
  }
  return undefined
}
