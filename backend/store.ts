import { blank, date, gid, initials, same, stamp, without } from './values'

/*
 * The generic store of the development back end.
 *
 * Every file in `backend/entities/` is picked up by itself; whatever it exports under any name is registered:
 *
 *   export const ticket = entity({
 *     path: 'ticket',                         // or several: one set of records under all of them
 *     label: '工单',                           // names the record in messages
 *     records: db => many(25, i => ({ Name: `工单${i}`, CustomerName: pick(db.names('customer'), i) })),
 *     refs: { Customer: 'customer' },         // CustomerId must exist; CustomerName follows it (in samples, id follows name)
 *     required: { Name: '名称' }, search: ['Name'], rights: rightCodes.ticket,
 *   })
 *   export const steps = operations({ 'ticket/close': c => c.db.change('ticket', c.params.gid, { CurStatus: 9 }) })
 *
 * An entity answers list, get, getbyid, create, update, delete, auditing, unauditing, all and attachment/get|create|delete.
 * Filters are plain equality on the record's fields, -1/-2 on classes, XxxStart/XxxEnd on dates; `filters` adds others.
 * `document` makes it a document with lines, number, status and action flags. An operation returns the answer's `Data`
 * or stops with `refuse(message)`. Try it: /api/dev/log shows each request with the fields nobody knows.
 */

export type Rec = Record<string, any>
/** Named as on the pages, so that the client's own tables of right codes fit. */
export type Action = 'create' | 'modify' | 'del' | 'auditing' | 'unauditing'

/** Where a pair like CustomerId and CustomerName comes from, when the plain naming does not fit. */
export interface Ref {
  table: string
  /** Field that takes the name; `XxxName` when absent. */
  name?: string
  /** Field of the other record that holds its name; `Name` when absent. */
  from?: string
  /** Field that takes the other record's Gid. */
  gid?: string
}

export interface DocumentKind {
  /** Record-kind code, such as "StockIn": approval switch, messages, citing. */
  code: string
  /** Start of its numbers, such as "RK". */
  prefix: string
  /** Sets of lines; ['Details'] when absent, [] for a document without lines. */
  lines?: string[]
  refs?: Record<string, string | Ref>
}

export interface Entity {
  path: string | string[]
  label: string
  records?: (db: Database) => Rec[]
  /** Field and its title, in the order in which a missing one is told. */
  required?: Record<string, string>
  /** Fields that the search text looks at, also by pinyin initials. */
  search?: string[]
  filters?: Record<string, (record: Rec, value: any, c: Context) => boolean>
  refs?: Record<string, string | Ref>
  /** A list of codes means that one of them is enough. */
  rights?: Partial<Record<Action, string | string[]>>
  /** Fields that no sample record shows, so that they are not taken for misspelt ones. */
  fields?: string[]
  /** Classes: `list` answers nested { id, text, children }; records hold FatherId. */
  tree?: boolean
  document?: DocumentKind
  /** Before a record is stored: complete it, or refuse. `old` is the stored one on update. */
  check?: (record: Rec, c: Context, old?: Rec) => void
  /** After it is stored, audited or un-audited: what follows in other records. */
  saved?: (record: Rec, c: Context) => void
  audited?: (record: Rec, c: Context) => void
  unaudited?: (record: Rec, c: Context) => void
  removed?: (record: Rec, c: Context) => void
  /** Fields that are worked out when a record leaves. */
  show?: (record: Rec, c: Context) => Rec
}

/** The signed-in user: an account of the company with its member of staff. */
export interface Account extends Rec {
  LoginName: string
  IsTeamManager: boolean
  MemberId: number
  Permissions: string[]
}

export interface Context {
  db: Database
  /** Query or body, keys as sent. */
  params: Rec
  account: Account
  path: string
  /** Whether the user holds a right; managers hold all. */
  may(right?: string | string[]): boolean
  /** Refuses a user without the right. */
  need(right?: string | string[]): void
}

export type Operation = (c: Context) => unknown
export interface Operations {
  operations: Record<string, Operation>
}

export const entity = (definition: Entity) => definition
export const operations = (list: Record<string, Operation>): Operations => ({ operations: list })

export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 1,
  ) {
    super(message)
  }
}
/** Ends the operation; the user reads the message. */
export function refuse(message: string, code?: number): never {
  throw new Refusal(message, code)
}

/** A whole answer in place of its `Data`, for the few operations that answer beside it. */
export class Answer {
  constructor(readonly body: Rec) {}
}

const paths = (e: Entity) => [e.path].flat().map(p => p.toLowerCase())
const refOf = (prefix: string, ref: string | Ref) => {
  const r = typeof ref === 'string' ? { table: ref } : ref
  return { id: `${prefix}Id`, name: `${prefix}Name`, from: 'Name', ...r }
}

/** The records of one company. Tables fill with their samples when first asked for. */
export class Database {
  private tables = new Map<Entity, Rec[]>()
  private byPath = new Map<string, Entity>()
  private serial = 0
  /** Stored files of the whole back end. */
  files: Rec[] = []
  /** All companies of this back end, for users with accounts in several. */
  companies: () => Database[] = () => [this]
  /** Fields of the form layout of that name. */
  layoutFields: (name: string) => string[] = () => []

  constructor(
    readonly team: Rec,
    readonly entities: Entity[],
  ) {
    for (const e of entities) for (const path of paths(e)) this.byPath.set(path, e)
  }

  entity(path: string) {
    return this.byPath.get(path.toLowerCase())
  }

  /** All records of an entity, newest last as stored; change them in place. */
  all(path: string): Rec[] {
    const e = this.entity(path) ?? refuse(`开发后台没有“${path}”`)
    const held = this.tables.get(e)
    if (held) return held
    const rows: Rec[] = []
    this.tables.set(e, rows)
    for (const sample of e.records?.(this) ?? []) rows.push(this.complete(e, sample, rows.length))
    return rows
  }

  /** Names of the records in use, to draw samples from. */
  names(path: string, field = 'Name'): string[] {
    return this.all(path)
      .filter(r => !r.IsStopUse)
      .map(r => r[field])
  }

  /** A record by Gid, Id or name. */
  find(path: string, key: unknown): Rec | undefined {
    if (blank(key)) return undefined
    const rows = this.all(path)
    return rows.find(r => r.Gid === key || same(r.Id, key)) ?? rows.find(r => r.Name === key)
  }

  /** The same, or a refusal when there is none. */
  get(path: string, key: unknown): Rec {
    return this.find(path, key) ?? refuse(`${this.entity(path)?.label ?? '记录'}不存在或已被删除！`)
  }

  change(path: string, key: unknown, values: Rec): Rec {
    return Object.assign(this.get(path, key), values)
  }

  /** Stores a new record as it stands: for what follows from other operations. */
  add(path: string, record: Rec): Rec {
    const rows = this.all(path)
    const e = this.entity(path)!
    const added = this.complete(e, { CreateTime: stamp(), ...record }, nextId(rows) - 1)
    rows.push(added)
    return added
  }

  /** A line or sub-record gets its own keys. */
  lineKeys(line: Rec): Rec {
    const Id = Number(line.Id) > 0 ? line.Id : 50_000 + ++this.serial
    return { ...line, Id, Gid: line.Gid || gid('line', this.team.TeamId, Id) }
  }

  nextBillId(kind: DocumentKind, path: string, day = date()) {
    const start = kind.prefix + day.replaceAll('-', '')
    const taken = this.all(path).filter(r => String(r.BillId).startsWith(start)).length
    return start + String(taken + 1).padStart(4, '0')
  }

  /** Runs a change and takes back what it stored when it is refused half-way. */
  attempt<T>(change: () => T): T {
    const before = [...this.tables].map(([e, rows]) => [e, rows.map(r => ({ ...r }))] as const)
    try {
      return change()
    } catch (error) {
      this.tables = new Map(before)
      throw error
    }
  }

  private complete(e: Entity, sample: Rec, index: number): Rec {
    const record: Rec = { Id: index + 1, ...sample }
    record.Gid ??= gid(this.team.TeamId, paths(e)[0], record.Id)
    record.CreateTime ??= stamp(Date.now() - 400 * 86_400_000)
    record.CreateMemberName ??= '周敏'
    this.follow(e.refs, record, true)
    if (!e.document) {
      record.IsStopUse ??= false
      return record
    }
    record.CurStatus ??= 0
    record.BillDate ??= record.CreateTime.slice(0, 10)
    record.BillId ??= e.document.prefix + record.BillDate.replaceAll('-', '') + String(record.Id).padStart(4, '0')
    for (const key of e.document.lines ?? ['Details'])
      record[key] = (record[key] ?? []).map((line: Rec) => this.line(e, record, line, true))
    return record
  }

  line(e: Entity, bill: Rec, line: Rec, sample = false): Rec {
    const kept = { ...this.lineKeys(line), BillGid: bill.Gid }
    this.follow(e.document?.refs, kept, sample)
    return kept
  }

  /** Fills names after ids; in samples also ids after names. */
  follow(refs: Entity['refs'], record: Rec, sample = false) {
    for (const [prefix, ref] of Object.entries(refs ?? {})) {
      const { id, name, from, table, gid: gidField } = refOf(prefix, ref)
      if (sample && blank(record[id]) && !blank(record[name])) {
        const found = this.all(table).find(r => r[from] === record[name])
        if (found) record[id] = found.Id
      }
      if (blank(record[id]) || same(record[id], 0)) continue
      const other = this.all(table).find(r => same(r.Id, record[id]))
      if (!other) {
        if (sample) continue
        refuse(`所选的${this.entity(table)!.label}不存在！`)
      }
      record[name] = other[from]
      if (gidField) record[gidField] = other.Gid
    }
  }
}

const nextId = (rows: Rec[]) => rows.reduce((most, r) => Math.max(most, Number(r.Id) || 0), 0) + 1

// ---------- listing ----------

const paging = ['PageIndex', 'PageSize', 'Vague', 'SortField', 'SortOrder', 'DataType', 'deviceType']
const truthy = (value: unknown) => value === true || value === 'true' || value === 1 || value === '1'

export interface ListOptions {
  where?: (record: Rec) => unknown
  show?: (record: Rec) => Rec
}

/** One page of an entity's records by the query in `c.params`; for operations that list in a way of their own. */
export function listOf(c: Context, path: string, { where, show }: ListOptions = {}) {
  const e = c.db.entity(path) ?? refuse(`开发后台没有“${path}”`)
  const { Vague, SortField, SortOrder, ...filters } = c.params
  const known = fieldsOf(c.db, e)
  checkSpelling(Object.keys(filters), known, e.label)

  let rows = c.db.all(path).filter(r => (where ? where(r) : true))
  if (!truthy(filters.IsShowStopUse)) rows = rows.filter(r => !r.IsStopUse)
  for (const [key, value] of Object.entries(filters)) {
    if (blank(value) || key === 'IsShowStopUse' || (paging.includes(key) && !e.filters?.[key])) continue
    rows = rows.filter(r => matches(c, e, r, key, value) ?? !known.has(key))
  }
  if (!blank(Vague)) rows = rows.filter(r => found(e, r, String(Vague).trim().toLowerCase()))

  const by = rows.some(r => SortField in r) ? SortField : 'CreateTime'
  const sign = by === SortField && SortOrder !== 'desc' ? 1 : -1
  rows = [...rows].sort((a, b) => sign * compare(a[by], b[by]))

  const size = Number(c.params.PageSize) || 20
  const start = (Math.max(1, Number(c.params.PageIndex) || 1) - 1) * size
  const page = rows.slice(start, start + size).map(r => withoutLines(e, present(c, e, r)))
  return { Collection: show ? page.map(show) : page, TotalCount: rows.length }
}

function compare(a: any, b: any) {
  if (typeof a === 'number' && typeof b === 'number') return a - b
  return String(a ?? '').localeCompare(String(b ?? ''))
}

function found(e: Entity, record: Rec, text: string) {
  const fields = e.search ?? ['Name', 'BillId', 'Remark']
  const lines = (e.document?.lines ?? ['Details']).flatMap(key => (e.document && record[key]) || [])
  const texts = [...fields.map(f => record[f]), ...lines.map((l: Rec) => l.Name)].filter(v => !blank(v)).map(String)
  return texts.some(t => t.toLowerCase().includes(text) || initials(t).includes(text))
}

/** Whether a record passes a filter; nothing when it has no such field. */
function matches(c: Context, e: Entity, record: Rec, key: string, value: any): boolean | undefined {
  const own = e.filters?.[key]
  if (own) return own(record, value, c)
  const [, named, end] = /^(.+?)(Start|End)$/.exec(key) ?? []
  const dateField = named === 'CheckDate' ? 'ChkDate' : named
  if (dateField && dateField in record) return inRange(record[dateField], value, end === 'End')
  if (key === 'StartDate' || key === 'EndDate')
    return inRange(record.BillDate ?? record.CreateTime, value, key === 'EndDate')
  const ref = e.refs?.[key.replace(/Id$/, '')]
  const table = ref ? c.db.entity(refOf('', ref).table) : undefined
  if (same(value, -1)) return true
  if (same(value, -2)) return blank(record[key])
  if (table?.tree) return within(c.db.all(paths(table)[0]), value).some(id => same(id, record[key]))
  if (!(key in record)) return undefined
  if (typeof record[key] === 'boolean') return record[key] === truthy(value)
  return String(value)
    .trim()
    .split(',')
    .some(one => same(one, record[key]))
}

/** Dates compare by the company's day. */
const inRange = (moment: string, value: string, end: boolean) => {
  if (blank(moment)) return false
  const day = moment.length > 10 ? stamp(Date.parse(moment + 'Z') + 8 * 3_600_000).slice(0, 10) : moment
  return end ? day <= value.slice(0, 10) : day >= value.slice(0, 10)
}

/** A class and all below it. */
function within(rows: Rec[], id: unknown): unknown[] {
  return [id, ...rows.filter(r => same(r.FatherId, id)).flatMap(r => within(rows, r.Id))]
}

/** Classes as nested { id, text, children }. */
export function tree(rows: Rec[], father: unknown = ''): Rec[] {
  const at = rows.filter(r => !r.IsStopUse && same(r.FatherId || '', father))
  return at
    .sort((a, b) => (a.Array ?? 0) - (b.Array ?? 0))
    .map(r => {
      const children = tree(rows, r.Id)
      return { id: r.Id, text: r.Name, ...(children.length ? { children } : {}) }
    })
}

// ---------- what leaves ----------

const statusNames: Rec = { 0: '待审核', 1: '已审核' }

/** A record as the user gets it: worked-out fields and, on documents, what they may do with it now. */
export function present(c: Context, e: Entity, record: Rec): Rec {
  const out = { ...record, ...e.show?.(record, c) }
  if (!e.document) return out
  const open = same(record.CurStatus, 0)
  return {
    CurStatusName: statusNames[record.CurStatus],
    CanModify: open && c.may(e.rights?.modify),
    CanDelete: open && c.may(e.rights?.del),
    CanAuditing: open && c.may(e.rights?.auditing),
    CanUnAuditing: same(record.CurStatus, 1) && c.may(e.rights?.unauditing),
    ...out,
  }
}

/** Lists leave out lines and files; `get` has them. */
function withoutLines(e: Entity, record: Rec) {
  if (!e.document) return record
  const row = { ...record }
  for (const key of [...(e.document.lines ?? ['Details']), 'Attachments']) delete row[key]
  return row
}

// ---------- spelling ----------

const common = (
  'Id Gid ids gids gid IsAudit AttachmentIds Attachments deviceType IgnoreDuplicateName IgnoreDuplicateMobile IsFromWeb ' +
  'IsShowStopUse StartDate EndDate WorkGid WorkCurStatus CurStatusName CanModify CanDelete CanAuditing CanUnAuditing ' +
  'Remark Array IsStopUse CreateTime CreateMemberName'
).split(' ')

/** Every field that samples, declaration and layout of an entity name. */
export function fieldsOf(db: Database, e: Entity): Set<string> {
  const known = new Set([...common, ...paging, ...(e.fields ?? []), ...Object.keys(e.required ?? {})])
  for (const r of db.all(paths(e)[0]).slice(0, 40)) for (const key in r) known.add(key)
  for (const [prefix, ref] of Object.entries(e.refs ?? {})) {
    const r = refOf(prefix, ref)
    known.add(r.id).add(r.name)
  }
  for (const key in e.filters ?? {}) known.add(key)
  for (const key of db.layoutFields(paths(e)[0])) known.add(key)
  return known
}

/** Refuses a field that is plainly a known one misspelt; a real back end would drop its value in silence. */
export function checkSpelling(keys: string[], known: Set<string>, label: string) {
  for (const key of keys) {
    if (known.has(key)) continue
    const meant = [...known].find(k => misspelt(key, k))
    if (meant) refuse(`${label}没有字段“${key}”，应为“${meant}”！`)
  }
}

function misspelt(a: string, b: string) {
  if (a.toLowerCase() === b.toLowerCase()) return true
  if (Math.min(a.length, b.length) < 7 || Math.abs(a.length - b.length) > 1 || /\d/.test(a + b)) return false
  let start = 0
  while (start < a.length && a[start] === b[start]) start++
  const rest = (s: string, from: number) => s.slice(from)
  const swapped = a[start] === b[start + 1] && a[start + 1] === b[start] && rest(a, start + 2) === rest(b, start + 2)
  return (
    swapped ||
    [
      rest(a, start + 1) === rest(b, start),
      rest(a, start) === rest(b, start + 1),
      rest(a, start + 1) === rest(b, start + 1),
    ].some(Boolean)
  )
}

// ---------- the operations that every entity has ----------

type Generic = (c: Context, e: Entity, path: string) => unknown

const keysOf = (c: Context): unknown[] => {
  const { ids, gids, gid } = c.params
  const keys = [ids ?? gids ?? gid ?? []].flat()
  if (!keys.length) refuse('请选择要操作的记录！')
  return keys
}

function save(c: Context, e: Entity, path: string, old?: Rec): Rec {
  const { IsAudit, AttachmentIds } = c.params
  const body = without(c.params, 'deviceType', 'IsAudit', 'AttachmentIds')
  checkSpelling(Object.keys(body), fieldsOf(c.db, e), e.label)
  const record: Rec = { ...old, ...body }
  for (const [field, title] of Object.entries(e.required ?? {})) if (blank(record[field])) refuse(`${title}不能为空！`)
  c.db.follow(e.refs, record)

  const lines = e.document ? (e.document.lines ?? ['Details']) : []
  for (const key of lines) {
    if (!Array.isArray(body[key])) refuse(`${e.label}缺少明细（${key}）！`)
    record[key] = body[key]
  }
  if (lines.length && lines.every(key => !record[key].length)) refuse(`${e.label}没有明细，不能保存！`)
  if (IsAudit) c.need(e.rights?.auditing)
  if (AttachmentIds) record.Attachments = attachments(c, AttachmentIds)
  e.check?.(record, c, old)

  // What the back end works out is never taken from the client.
  for (const key of [
    'CurStatusName',
    'CanModify',
    'CanDelete',
    'CanAuditing',
    'CanUnAuditing',
    'IgnoreDuplicateName',
    'IgnoreDuplicateMobile',
    'IsFromWeb',
  ])
    delete record[key]
  if (old)
    Object.assign(old, record, { Id: old.Id, Gid: old.Gid, CurStatus: e.document ? old.CurStatus : record.CurStatus })
  const stored = old ?? create(c, e, path, record)
  for (const key of lines) stored[key] = record[key].map((line: Rec) => c.db.line(e, stored, line))
  if (stored.WorkCurStatus === 2) stored.WorkCurStatus = 0
  e.saved?.(stored, c)
  if (IsAudit) audit(c, e, stored)
  return present(c, e, stored)
}

function create(c: Context, e: Entity, path: string, record: Rec): Rec {
  const fresh = without(record, 'Id', 'Gid')
  if (e.document) Object.assign(fresh, { CurStatus: 0, BillId: c.db.nextBillId(e.document, path) })
  return c.db.add(path, { ...fresh, CreateTime: stamp(), CreateMemberName: c.account.MemberName })
}

function attachments(c: Context, ids: unknown[]) {
  return ids.map(id => c.db.files.find(f => same(f.Id, id)) ?? refuse('附件不存在，请重新上传！'))
}

function audit(c: Context, e: Entity, record: Rec) {
  Object.assign(record, { CurStatus: 1, ChkOperatorName: c.account.MemberName, ChkDate: stamp() })
  e.audited?.(record, c)
}

/** Decisions on kinds under approval are kept with the document's approval work. */
function logDecision(c: Context, e: Entity, record: Rec, ApprovalResult: 0 | 1) {
  if (!c.db.team.EnableApproval.includes(e.document!.code)) return
  record.WorkGid ||= gid('work', record.Gid)
  c.db.add('workapprovallog', {
    ...{ WorkGid: record.WorkGid, OperatorName: c.account.MemberName, ApprovalTime: stamp(), NodeName: '部门审批' },
    ...{ ApprovalResult, ApprovalResultName: ['同意', '驳回'][ApprovalResult], Remark: c.params.Remark ?? '' },
    ...{ NextNodeName: ApprovalResult ? '制单人修改' : '结束', NotifyMemberName: record.CreateMemberName },
  })
}

const generic: Record<string, Generic> = {
  list: (c, e, path) => (e.tree ? tree(c.db.all(path)) : listOf(c, path)),
  all: (c, e, path) => ({
    results: e.tree
      ? tree(c.db.all(path))
      : c.db
          .all(path)
          .filter(r => !r.IsStopUse)
          .map(r => ({ id: r.Id, text: r.Name })),
  }),
  get: (c, e, path) => present(c, e, c.db.get(path, c.params.gid ?? c.params.Gid ?? c.params.id)),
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
      audit(c, e, record)
      logDecision(c, e, record, 0)
      return present(c, e, record)
    })
  },
  unauditing(c, e, path) {
    c.need(e.rights?.unauditing)
    if (!e.document) refuse(`${e.label}不需要审核！`)
    const underApproval = c.db.team.EnableApproval.includes(e.document.code)
    return keysOf(c).map(key => {
      const record = c.db.get(path, key)
      if (!same(record.CurStatus, 1) && !underApproval) refuse(`${e.label}未审核，不能反审核！`)
      if (same(record.CurStatus, 1)) e.unaudited?.(record, c)
      // Under approval the maker gets it back for change.
      Object.assign(record, { CurStatus: 0, ChkOperatorName: '', ChkDate: '' }, underApproval && { WorkCurStatus: 2 })
      logDecision(c, e, record, 1)
      return present(c, e, record)
    })
  },
  'attachment/get': (c, _, path) => ({ Attachments: c.db.get(path, c.params.gid).Attachments ?? [] }),
  'attachment/create'(c, _, path) {
    const record = c.db.get(path, c.params.Gid ?? c.params.gid)
    const typeId = c.params.AttachTypeId
    const type = blank(typeId) || same(typeId, 0) ? undefined : c.db.get('attachtype', typeId)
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

/** The generic operation behind a path, if an entity answers it. */
export function genericOperation(db: Database, path: string): Operation | undefined {
  for (const [name, run] of Object.entries(generic)) {
    if (!path.endsWith(`/${name}`)) continue
    const base = path.slice(0, -name.length - 1)
    const e = db.entity(base)
    if (e) return c => run(c, e, base)
  }
  return undefined
}
