import { accountOf, tokenOf } from './accounts'
import { teams } from './company'
import { MemoryDatabase } from './core/database'
import { entities, layouts } from './definitions'
import type { InputLayout } from './layout'
import type { Account, Database, Rec } from './store'

export interface Fault {
  path: string
  kind: 'delay' | 'error' | 'garbage' | 'drop'
  times: number
  ms?: number
  Msg?: string
  ErrorCode?: number
  status?: number
}

export interface Seen {
  path: string
  method: string
  user: string
  params: unknown
  /** The message of a refusal, and its code. */
  refused?: string
  code?: number
  /** Fields that no record, filter or layout of the entity has. */
  unknown?: string[]
}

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

  company(team: Rec): Database {
    const db = new MemoryDatabase(team, entities)
    db.files = this.files
    db.companies = () => this.companies
    db.layoutFields = name => fieldsIn(layouts.get(name))
    return db
  }

  /** Accounts over all companies, each with its company. */
  accounts(): { db: Database; account: Account }[] {
    return this.companies.flatMap(db => db.all('useraccount').map(row => ({ db, account: accountOf(db, row) })))
  }

  session(token: string) {
    return this.accounts().find(({ db, account }) => tokenOf(db, account) === token)
  }
}

const fieldsIn = (layout?: InputLayout) =>
  Object.values(layout ?? {}).flatMap(list => list!.flatMap(i => [i.InputName, i.FieldName]))
