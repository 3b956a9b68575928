/*
 * Keeps the records of one company in memory, one array for each entity. Reads and writes both
 * reach a table through all, which fills it on first use; complete and follow then give records
 * their keys, defaults and the names of what they refer to. A change run inside attempt either
 * holds as a whole or is undone.
 */
import { blank, date, fineStamp, gid, same, time } from '../values'
import { type Database, type Entity, type Rec, paths, refOf, refuse } from './types'

/** Tables fill with their samples when first asked for, and all before the first change. */
export class MemoryDatabase implements Database {
  private tables = new Map<Entity, Rec[]>()
  private byPath = new Map<string, Entity>()
  private serial = 0
  files: Rec[] = []
  companies: () => Database[] = () => [this]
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

  all(path: string): Rec[] {
    const e = this.entity(path) ?? refuse(`开发后台没有“${path}”`)
    const held = this.tables.get(e)
    if (held) return held
    const rows: Rec[] = []
    // Stored before it is filled, so that a sample looking into its own table finds the rows so
    // far and does not start the filling again.
    this.tables.set(e, rows)
    for (const sample of e.records?.(this) ?? []) rows.push(this.complete(e, sample, rows.length))
    return rows
  }

  names(path: string, field = 'Name'): string[] {
    return this.all(path)
      .filter(r => !r.IsStopUse)
      .map(r => r[field])
  }

  find(path: string, key: unknown): Rec | undefined {
    if (blank(key)) return undefined
    const rows = this.all(path)
    // Keys win over names in the whole table; a name counts only when no Gid or Id fits.
    return rows.find(r => r.Gid === key || same(r.Id, key)) ?? rows.find(r => r.Name === key)
  }

  get(path: string, key: unknown): Rec {
    return this.find(path, key) ?? refuse(`${this.entity(path)?.label ?? '记录'}不存在或已被删除！`)
  }

  change(path: string, key: unknown, values: Rec): Rec {
    return Object.assign(this.get(path, key), values)
  }

  add(path: string, record: Rec): Rec {
    const rows = this.all(path)
    const e = this.entity(path)!
    // The index is one less than the Id, because complete adds one; an Id in the record itself
    // wins.
    const added = this.complete(e, { CreateTime: fineStamp(), ...record }, nextId(rows) - 1)
    rows.push(added)
    return added
  }

  lineKeys(line: Rec): Rec {
    const Id = Number(line.Id) > 0 ? line.Id : 50_000 + ++this.serial
    return { ...line, Id, Gid: line.Gid || gid('line', this.team.TeamId, Id) }
  }

  nextBillId(prefix: string, path: string) {
    const start = prefix + date().replaceAll('-', '')
    const today = this.all(path).filter(r => String(r.BillId).startsWith(start))
    // Takes the highest number of the day, not the count, so a gap left by a deletion is not
    // filled: 0001 and 0003 lead to 0004.
    const last = Math.max(0, ...today.map(r => Number(r.BillId.slice(start.length)) || 0))
    return start + String(last + 1).padStart(4, '0')
  }

  attempt<T>(change: () => T): T {
    // samples are drawn from other tables, where they must not meet what users have made
    for (const e of this.entities) this.all(paths(e)[0])
    // Copies each record but not the lists inside it, so a change must replace such a list and not
    // edit it in place.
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
    record.CreateTime ??= time(-400)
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
      record[key] = (record[key] ?? []).map((line: Rec) => this.line(e, line, true))
    return record
  }

  line(e: Entity, line: Rec, sample = false): Rec {
    const kept = this.lineKeys(line)
    this.follow(e.document?.refs, kept, sample)
    return kept
  }

  follow(refs: Entity['refs'], record: Rec, sample = false) {
    for (const [prefix, ref] of Object.entries(refs ?? {})) {
      const { id, name, from, table, gid: gidField } = refOf(prefix, ref)
      // Samples may name what they refer to; the Id is looked up from the name.
      if (sample && blank(record[id]) && !blank(record[name])) {
        const found = this.all(table).find(r => r[from] === record[name])
        if (found) record[id] = found.Id
      }
      // Blank or 0 means nothing chosen, and the name stays as given.
      if (blank(record[id]) || same(record[id], 0)) continue
      const other = this.all(table).find(r => same(r.Id, record[id]))
      if (!other) {
        if (sample) continue
        refuse(`所选的${this.entity(table)!.label}不存在！`)
      }
      // Overwrites a name that was sent along, so that it agrees with the Id.
      record[name] = other[from]
      if (gidField) record[gidField] = other.Gid
    }
  }
}

const nextId = (rows: Rec[]) => rows.reduce((most, r) => Math.max(most, Number(r.Id) || 0), 0) + 1
