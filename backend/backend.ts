import { readdirSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { accountOf, contextOf, tokenOf } from './accounts'
import { teams } from './company'
import { devOperations, type Fault, type Seen } from './dev'
import type { InputLayout } from './layout'
import { signInOperations } from './signIn'
import {
  type Account,
  Answer,
  Database,
  type Entity,
  type Operation,
  type Operations,
  type Rec,
  Refusal,
  fieldsOf,
  genericOperation,
  refuse,
} from './store'

const here = dirname(fileURLToPath(import.meta.url))

/** All exports of the files of a folder. A file that does not load is told and left out: others may be writing it. */
async function exportsOf(folder: string): Promise<unknown[]> {
  const found: unknown[] = []
  const files = readdirSync(join(here, folder)).filter(f => f.endsWith('.ts') && !f.endsWith('.test.ts'))
  for (const file of files.sort()) {
    try {
      found.push(...Object.values(await import(/* @vite-ignore */ pathToFileURL(join(here, folder, file)).href)).flat())
    } catch (error) {
      console.error(`[backend] ${folder}/${file}:`, error)
    }
  }
  return found
}

const definitions = (await exportsOf('entities')) as (Entity | Operations)[]
const entities = definitions.filter((d): d is Entity => !!d && typeof d === 'object' && 'path' in d)
const declared = entities.flatMap(e => [e.path].flat())
for (const path of declared.filter((p, i) => declared.indexOf(p) !== i))
  console.warn(`[backend] “${path}” is declared twice; the file that comes last by name counts`)
const special = new Map(
  definitions
    .filter((d): d is Operations => !!d && typeof d === 'object' && 'operations' in d)
    .flatMap(d => Object.entries(d.operations))
    .map(([path, run]) => [path.toLowerCase(), run]),
)
const layouts: Record<string, InputLayout> = Object.assign({}, ...(await exportsOf('layouts')))

/** One back end with its companies, files, faults and log. Nothing is shared between two of them. */
export class Backend {
  companies: Database[] = []
  /** Stored files as records show them, and their contents by id. */
  files: Rec[] = []
  contents = new Map<number, { content: Buffer; type: string }>()
  faults: Fault[] = []
  log: Seen[] = []

  constructor() {
    this.reset()
  }

  reset() {
    this.files = []
    this.contents.clear()
    this.faults = []
    this.log = []
    this.companies = teams().map(team => this.company(team))
  }

  keep(file: Rec, content: Buffer, type: string) {
    this.files.push(file)
    this.contents.set(file.Id, { content, type })
  }

  company(team: Rec) {
    const db = new Database(team, entities)
    db.files = this.files
    db.companies = () => this.companies
    db.layoutFields = name => fieldsIn(layouts[name])
    return db
  }

  /** Accounts over all companies, each with its company. */
  accounts(): { db: Database; account: Account }[] {
    return this.companies.flatMap(db => db.all('useraccount').map(row => ({ db, account: accountOf(db, row) })))
  }

  session(token: string) {
    return this.accounts().find(({ db, account }) => tokenOf(db, account) === token)
  }

  /** Runs one operation and answers the envelope. */
  async answer(path: string, params: Rec, token: string): Promise<Rec> {
    try {
      const data = await this.run(path.toLowerCase(), params, token)
      return data instanceof Answer ? { ...ok(null), ...data.body } : ok(data ?? null)
    } catch (error) {
      if (error instanceof Refusal) return { IsError: true, ErrorCode: error.code, Msg: error.message, Data: null }
      console.error(`[backend] ${path}:`, error)
      return { IsError: true, ErrorCode: 500, Msg: `开发后台出错：${(error as Error).message}`, Data: null }
    }
  }

  private run(path: string, params: Rec, token: string): unknown {
    const dev = devOperations[path]
    if (dev) return dev(this, params)
    const signIn = signInOperations[path]
    if (signIn) return signIn(this, params)
    const session = this.session(token) ?? refuse('登录已过期，请重新登录！', 10000)
    if (path === 'layoutclass/getl') return layoutOf(params.name)
    const operation: Operation =
      special.get(path) ?? genericOperation(session.db, path) ?? refuse(`开发后台还没有操作“${path}”`)
    const run = () => operation(contextOf(session.db, session.account, path, params))
    // copying all records for a read would take longer than the read
    return readsOnly.test(path) ? run() : session.db.attempt(run)
  }

  /** Fields of a request that nobody knows: told in the log, as a page may have misnamed them. */
  unknown(path: string, params: Rec): string[] {
    const db = this.companies[0]
    const lower = path.toLowerCase()
    const base = lower.slice(0, lower.lastIndexOf('/'))
    const e = db.entity(base)
    if (!e || special.has(lower) || Array.isArray(params)) return []
    const known = fieldsOf(db, e)
    return Object.keys(params).filter(key => !known.has(key))
  }
}

const readsOnly = /\/(list|get\w*|all)$/

const ok = (Data: unknown) => ({ IsError: false, ErrorCode: 0, Msg: '', Data })

function layoutOf(name: unknown) {
  const layout = layouts[String(name).toLowerCase()] ?? refuse(`没有表单布局“${name}”！`)
  return { InputLayout: structuredClone(layout) }
}

const fieldsIn = (layout?: InputLayout) =>
  Object.values(layout ?? {}).flatMap(list => list!.flatMap(i => [i.InputName, i.FieldName]))
