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

/** The records of one company. */
export interface Database {
  readonly team: Rec
  readonly entities: Entity[]
  /** Stored files of the whole back end. */
  files: Rec[]
  /** All companies of this back end, for users with accounts in several. */
  companies(): Database[]
  /** Fields of the form layout of that name. */
  layoutFields(name: string): string[]
  entity(path: string): Entity | undefined
  /** All records of an entity, newest last as stored; change them in place. */
  all(path: string): Rec[]
  /** Names of the records in use, to draw samples from. */
  names(path: string, field?: string): string[]
  /** A record by Gid, Id or name. */
  find(path: string, key: unknown): Rec | undefined
  /** The same, or a refusal when there is none. */
  get(path: string, key: unknown): Rec
  change(path: string, key: unknown, values: Rec): Rec
  /** Stores a new record as it stands: for what follows from other operations. */
  add(path: string, record: Rec): Rec
  /** A line as its document keeps it. */
  line(e: Entity, line: Rec): Rec
  /** A line or sub-record gets its own keys. */
  lineKeys(line: Rec): Rec
  /** The number after today's highest. */
  nextBillId(prefix: string, path: string): string
  /** Fills names after ids; in samples also ids after names. */
  follow(refs: Entity['refs'], record: Rec, sample?: boolean): void
  /** Runs a change and takes back what it stored when it is refused half-way. */
  attempt<T>(change: () => T): T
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
/** The code of a refusal for an operation or a layout that does not exist. */
export const notKnown = 404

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
