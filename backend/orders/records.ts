import { type Context, type Database, type Rec, refuse } from '../store'
import { same, stamp, take } from '../values'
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

/** What a dispatch writes on a new sheet. */
export const newSheet = (o: Rec): Rec => ({
  BillGid: o.Gid,
  BillId: o.BillId,
  BillNo: `PG${String(o.BillId).slice(2)}`,
  ...take(o, 'Technician Collaborator'),
  DispatchOperatorName: o.OperatorName,
  DispatchTime: o.BillDate,
  FinishTime: '',
  ArriveTime: '',
  TakeSteps: o.TakeSteps ?? '',
  TroubleReasonName: o.TroubleReasonName ?? '',
  ServiceProgressName: o.ServiceProgressName ?? '',
  ItemRecordCount: 0,
  MaterialRecordCount: 0,
  TroubleReasonAttachmentsList: [],
  TakeStepsAttachmentsList: [],
})

export const pictures = ['TroubleReasonAttachments', 'TakeStepsAttachments']

/** Clients name the files of a sheet by their ids; it keeps the files. */
export function takePictures(c: Context, sheet: Rec, old?: Rec) {
  for (const key of pictures) {
    const stored = [...(old?.[`${key}List`] ?? []), ...c.db.files]
    if (Array.isArray(sheet[key]))
      sheet[`${key}List`] = sheet[key].map(id => stored.find(file => same(file.Id, id)) ?? refuse('附件不存在！'))
    delete sheet[key]
  }
}

const latest = (db: Database, kind: Kind, o: Rec) => db.all(`${kind.api}bill`).findLast(s => s.BillGid === o.Gid)

/** The order's current sheet; the first look makes it. */
export const sheetOf = (db: Database, kind: Kind, o: Rec): Rec =>
  latest(db, kind, o) ?? db.add(`${kind.api}bill`, newSheet(o))

/** Whoever gets an order gets a sheet; one on which nothing was done goes on to the next. */
export function handSheet(c: Context, kind: Kind, o: Rec) {
  if (!o.Technician) return
  const dispatch = {
    ...take(o, 'Technician Collaborator'),
    DispatchOperatorName: c.account.MemberName,
    DispatchTime: stamp(),
  }
  const last = latest(c.db, kind, o)
  if (last && !last.FinishTime) {
    Object.assign(last, dispatch)
    return
  }
  const again = { TakeSteps: '', TroubleReasonName: '', ServiceProgressName: '' }
  c.db.add(`${kind.api}bill`, { ...newSheet(o), ...(last && again), ...dispatch })
}
