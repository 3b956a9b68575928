import { type Database, type Entity, paths, refOf, refuse } from './types'

/** What a list query holds beside its filters. */
export const paging = ['PageIndex', 'PageSize', 'Vague', 'SortField', 'SortOrder', 'DataType', 'deviceType']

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
  // one id and a list of ids are two fields
  if (a + 's' === b || b + 's' === a) return false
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
