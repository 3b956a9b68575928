/*
 * Answers the work list of the signed-in user and removes notices once they are read. The list
 * joins two sources: open documents, found afresh in the tables, and stored workinform rows that
 * point to documents already decided. Both go through work, which gives them one shape, and are
 * then filtered, sorted and paged together.
 */
import { addressees } from '../addressees'
import { type Context, type Entity, type Rec, entity, operations, pageOf, present } from '../store'
import { blank, gid, same } from '../values'

/** What waits for the signed-in user: documents to audit, approve or correct, and those they are only told of. */

type Document = Entity & { document: object }
/** The client opens no record by these codes. */
const withoutPage = ['Receive', 'ProjectBom']
/**
 * Keeps entities that have a document and that the client can open, and narrows the type so that
 * callers may read e.document freely.
 */
const documentsOf = (entities: Entity[]) =>
  entities.filter((e): e is Document => !!e.document && !withoutPage.includes(e.document.code))
const pathOf = (e: Entity) => [e.path].flat()[0]

/** Documents that were decided on without the user. */
export const inform = entity({
  path: 'workinform',
  label: '知会',
  // Each addressee gets at most four notices, one for each of the first four kinds of document
  // dealt with, and none for a kind without a fitting audited record.
  records: db =>
    addressees(db).flatMap(({ MemberId, dealsWith, caresFor }) =>
      documentsOf(db.entities)
        .filter(dealsWith)
        .slice(0, 4)
        .flatMap(e => {
          const decided = db.all(pathOf(e)).find(r => same(r.CurStatus, 1) && caresFor(r))
          return decided ? [{ MemberId, TargetEntityType: e.document.code, TargetEntityGid: decided.Gid }] : []
        }),
    ),
})

const first = (right?: string | string[]) => [right ?? ''].flat()[0]

/**
 * Id combines the entity's position with the record's Id: the third entity and record 15 give
 * 30015, unique while record Ids stay below 10000. A WorkCurStatus of 2 overrides the document's
 * own status.
 */
function work(c: Context, e: Document, r: Rec): Rec {
  const document = present(c, e, r)
  const { CanModify, CanAuditing, CanUnAuditing } = document
  const { code } = e.document
  return {
    Id: (c.db.entities.indexOf(e) + 1) * 10_000 + Number(r.Id),
    Gid: gid('work', r.Gid),
    Name: `${e.label} ${r.BillId}`,
    CurStatus: same(r.WorkCurStatus, 2) ? 2 : Number(r.CurStatus),
    IsEnableApproval: c.db.team.EnableApproval.includes(code),
    IsInform: false,
    LastUpdateTime: r.CreateTime,
    WorkContent: r.CustomerName || r.SupplierName || r.StockName || r.OperatorName || '',
    CanModify,
    CanAuditing,
    CanUnAuditing,
    DepartmentId: r.DepartmentId,
    TargetModifyRightCode: first(e.rights?.modify),
    TargetChkRightCode: first(e.rights?.auditing),
    TargetUnChkRightCode: first(e.rights?.unauditing),
    TargetEntityId: r.Id,
    TargetEntityType: code,
    TargetType: e.label,
    FormContent: JSON.stringify(document),
  }
}

/** Worked out anew for each request: whatever is open and in the user's hands. */
const waiting = (c: Context) =>
  documentsOf(c.db.entities)
    .filter(e => c.may(e.rights?.auditing) || c.may(e.rights?.modify))
    .flatMap(e =>
      c.db
        .all(pathOf(e))
        .filter(r => same(r.CurStatus, 0))
        .map(r => work(c, e, r)),
    )

const myInforms = (c: Context) => c.db.all('workinform').filter(w => same(w.MemberId, c.account.MemberId))

const told = (c: Context): Rec[] =>
  myInforms(c).flatMap(({ Gid, TargetEntityType, TargetEntityGid }) => {
    // Always found, as the rows are made from this same list of documents.
    const e = documentsOf(c.db.entities).find(({ document }) => document.code === TargetEntityType)!
    const r = c.db.find(pathOf(e), TargetEntityGid)
    // A notice whose document is gone is dropped. Its own Gid replaces the one from work, because
    // confirming looks the row up by it.
    return r
      ? [{ ...work(c, e, r), Gid, IsInform: true, CanModify: false, CanAuditing: false, CanUnAuditing: false }]
      : []
  })

const ofType: Record<string, (w: Rec) => boolean> = {
  1: w => w.CanAuditing,
  2: w => w.CurStatus === 2,
  3: w => w.IsInform,
}

export const workOperations = operations({
  'work/list'(c) {
    // A blank department or -1 means all; -2 finds work without a department. An unknown DataType
    // filters nothing.
    const { DataType, DepartmentId, Vague = '' } = c.params
    const rows = [...waiting(c), ...told(c)]
      .filter(ofType[DataType] ?? (() => true))
      .filter(w => blank(DepartmentId) || same(DepartmentId, -1) || same(w.DepartmentId || -2, DepartmentId))
      .filter(w => `${w.Name}${w.WorkContent}`.includes(String(Vague).trim()))
      .sort((a, b) => b.LastUpdateTime.localeCompare(a.LastUpdateTime))
    return pageOf(c, rows)
  },
  'msg/confinformbyworkid'(c) {
    const rows = c.db.all('workinform')
    // Relies on all returning the table's own array, since splicing a copy would leave the notice
    // in place.
    rows.splice(rows.indexOf(c.db.get('workinform', c.params.gid)), 1)
    return true
  },
  'msg/allconfinform'(c) {
    const rows = c.db.all('workinform')
    // myInforms returns a new array, so removing rows during the loop skips none.
    for (const seen of myInforms(c)) rows.splice(rows.indexOf(seen), 1)
    return true
  },
})
