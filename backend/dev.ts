import type { Backend, Fault } from './backend'
import { sessionFor } from './signIn'
import { type Database, type Rec, refuse } from './store'
import { without } from './values'

/**
 * Controls for development and tests under /api/dev/; a real back end has none of them, and no page of another
 * origin may use them.
 * All take a query or a JSON body, without a token:
 *   session?user=wang                         what account/login would answer; also &teamgid=
 *   reset                                     all records, faults and the log as at the start
 *   faults {path, kind, times, ms, Msg, ErrorCode, status}   the next `times` (1) requests whose path contains `path`:
 *                                             kind delay | error | garbage (no JSON) | drop; `faults` alone clears them
 *   log?path=goods                            requests received, newest last, secrets left out
 *   set {settings, approval, modules, user, permissions, manager}   company settings and switches, rights of a user
 *   fill {path, count, lines}                 copies records until there are `count`, and lines of the first until there are `lines`
 */
export const devOperations: Record<string, (backend: Backend, p: Rec) => unknown> = {
  'dev/session': (backend, p) => sessionFor(backend, p.user ?? 'admin', p.teamgid) ?? refuse(`没有账号“${p.user}”`),
  'dev/reset'(backend) {
    backend.reset()
    return true
  },
  'dev/faults'(backend, p) {
    const fault = without(p, 'deviceType')
    if (!fault.kind) backend.faults = []
    else
      backend.faults.push({
        ...fault,
        path: String(fault.path ?? '').toLowerCase(),
        times: Number(fault.times) || 1,
      } as Fault)
    return backend.faults
  },
  'dev/log': (backend, p) =>
    backend.log.filter(seen => seen.path.toLowerCase().includes(String(p.path ?? '').toLowerCase())),
  'dev/fill': ({ companies: [db] }, p) => db.attempt(() => fill(db, p)),
  'dev/set'(backend, p) {
    const team = backend.companies[0].team
    Object.assign(team.SystemSet, p.settings)
    if (p.approval) team.EnableApproval = p.approval
    if (p.modules) team.EnableModules = p.modules
    for (const { db, account } of backend.accounts()) {
      if (account.LoginName !== p.user) continue
      if (p.permissions) db.change('useraccount', account.Gid, { Permissions: p.permissions })
      if (p.manager !== undefined) db.change('useraccount', account.Gid, { IsTeamManager: p.manager })
    }
    return { SystemSet: team.SystemSet, EnableApproval: team.EnableApproval, EnableModules: team.EnableModules }
  },
}

/** More would keep the server from answering anybody. */
const most = 5000

/** Large lists and long documents, for measuring. */
function fill(db: Database, { path, count = 0, lines = 0 }: Rec) {
  if ([count, lines].some(size => Number(size) > most)) refuse(`最多 ${most} 条！`)
  const rows = db.all(path)
  const samples = [...rows]
  // documents number themselves
  const own = db.entity(path)?.document ? ['Id', 'Gid', 'BillId'] : ['Id', 'Gid']
  while (rows.length < Number(count)) db.add(path, without(samples[rows.length % samples.length], ...own))
  const [first] = rows
  const few = first.Details ?? []
  if (few.length)
    while (first.Details.length < Number(lines)) first.Details.push(db.lineKeys(without(few[0], 'Id', 'Gid')))
  return { count: rows.length, first: first.Gid }
}

/** The fault that the next request to a path meets, if any; used up by being met. */
export function nextFault(backend: Backend, path: string): Fault | undefined {
  const fault = backend.faults.find(f => path.toLowerCase().includes(f.path))
  if (fault && --fault.times <= 0) backend.faults.splice(backend.faults.indexOf(fault), 1)
  return fault
}

const secret = /password|secret|token|validcode|validatecode/i
export const withoutSecrets = (params: Rec) =>
  Array.isArray(params)
    ? params
    : Object.fromEntries(Object.entries(params).map(([k, v]) => [k, secret.test(k) ? '***' : v]))
