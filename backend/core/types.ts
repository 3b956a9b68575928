import type { Database } from './database'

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
  /** May be stored without any line. */
  mayBeEmpty?: true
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

/** Base paths in lower case. */
export const paths = (e: Entity) => [e.path].flat().map(p => p.toLowerCase())
/** The fields of a pair like CustomerId and CustomerName, and where they come from. */
export const refOf = (prefix: string, ref: string | Ref) => {
  const r = typeof ref === 'string' ? { table: ref } : ref
  return { id: `${prefix}Id`, name: `${prefix}Name`, from: 'Name', ...r }
}
