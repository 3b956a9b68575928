import { blank, initials, same, without } from '../values'
import { checkSpelling, fieldsOf, paging } from './spelling'
import { type Context, type Entity, type Rec, paths, refOf, refuse } from './types'

export const truthy = (value: unknown) => value === true || value === 'true' || value === 1 || value === '1'

interface ListOptions {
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

  const leave = (r: Rec) => asRow(e, present(c, e, r))
  return pageOf(c, rows, show ? r => show(leave(r)) : leave)
}

/** The rows of the page that the query asks for; only these are worked out. */
export function pageOf(c: Context, rows: Rec[], show = (r: Rec) => r) {
  const size = Number(c.params.PageSize) || 20
  const start = (Math.max(1, Number(c.params.PageIndex) || 1) - 1) * size
  return { Collection: rows.slice(start, start + size).map(r => show(r)), TotalCount: rows.length }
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
  if (key === 'Name') return found({ ...e, search: ['Name'] }, record, String(value).trim().toLowerCase())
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

const inRange = (moment: string, value: string, end: boolean) => {
  if (blank(moment)) return false
  const day = moment.slice(0, 10)
  return end ? day <= value.slice(0, 10) : day >= value.slice(0, 10)
}

/** A class and all below it. */
export function within(rows: Rec[], id: unknown): unknown[] {
  return [id, ...rows.filter(r => same(r.FatherId, id)).flatMap(r => within(rows, r.Id))]
}

/** Classes as nested { id, text, children }. */
export function tree(rows: Rec[], stopped = false, father: unknown = ''): Rec[] {
  const at = rows.filter(r => (stopped || !r.IsStopUse) && same(r.FatherId || '', father))
  return at
    .sort((a, b) => (a.Array ?? 0) - (b.Array ?? 0))
    .map(r => {
      const children = tree(rows, stopped, r.Id)
      return { id: r.Id, text: r.Name, ...(children.length ? { children } : {}) }
    })
}

const statusNames: Rec = { 0: '待审核', 1: '已审核' }

/** Kinds under approval are approved or sent back, where others are audited and un-audited. */
export const isApproved = (c: Context, e: Entity) => c.db.team.EnableApproval.includes(e.document?.code)
/** Its maker must change it and hand it in again. */
export const isSentBack = (record: Rec) => same(record.WorkCurStatus, 2)

/** A record as the user gets it: worked-out fields and, on documents, what they may do with it now. */
export function present(c: Context, e: Entity, record: Rec): Rec {
  const unchosen = Object.entries(e.refs ?? {}).map(([prefix, ref]) => [refOf(prefix, ref).id, 0])
  const out = { ...Object.fromEntries(unchosen), ...record, ...e.show?.(record, c) }
  if (!e.document) return out
  const open = same(record.CurStatus, 0)
  const canGoBack = same(record.CurStatus, 1) || (open && isApproved(c, e) && !isSentBack(record))
  return {
    CurStatusName: statusNames[record.CurStatus],
    CanModify: open && c.may(e.rights?.modify),
    CanDelete: open && c.may(e.rights?.del),
    CanAuditing: open && !isSentBack(record) && c.may(e.rights?.auditing),
    CanUnAuditing: canGoBack && c.may(e.rights?.unauditing),
    ...out,
  }
}

/** Lists leave out lines, files, rights and the owner's key; `get` has them. */
function asRow({ document }: Entity, record: Rec) {
  const ofDocument = document ? [...(document.lines ?? []), 'Attachments'] : []
  return without(record, 'Details', 'Permissions', 'BillGid', ...ofDocument)
}
