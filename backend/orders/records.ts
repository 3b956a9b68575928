import type { Context, Database, Rec } from '../store'
import { type Kind, names } from './kinds'

/** Notes who did what with an order. */
export function log(c: Context, kind: Kind, o: Rec, Content: string) {
  const entry = {
    BillGid: o.Gid,
    OperatorName: c.account.MemberName,
    Content: `${kind.label}${Content}，${names[o.CurStatus]}`,
  }
  c.db.add('servicelog', entry)
}

/** The order's current sheet; the first look makes it. */
export function sheetOf(db: Database, kind: Kind, o: Rec): Rec {
  const path = `${kind.api}bill`
  return (
    db.all(path).findLast(s => s.BillGid === o.Gid) ??
    db.add(path, {
      ...{
        BillGid: o.Gid,
        BillId: o.BillId,
        Technician: o.Technician,
        Collaborator: o.Collaborator,
        TakeSteps: o.TakeSteps ?? '',
      },
      ...{ TroubleReasonName: o.TroubleReasonName ?? '', ServiceProgressName: o.ServiceProgressName ?? '' },
      ...{ ItemRecordCount: 0, MaterialRecordCount: 0, TroubleReasonAttachmentsList: [], TakeStepsAttachmentsList: [] },
    })
  )
}
