import type { Database, Entity, Rec } from './store'
import { same } from './values'

/** Somebody with an account, for whom sample messages and work are made. */
export interface Addressee {
  MemberId: number
  /** whether records of this kind belong to their job */
  dealsWith(e: Entity): boolean
  /** technicians hear only of what they have a hand in */
  caresFor(record: Rec): boolean
}

function addressee(db: Database, { MemberId, RoleId, IsTeamManager }: Rec): Addressee {
  const { Name, bTechnician } = db.get('member', MemberId)
  const held: string[] = db.get('role', RoleId).Permissions
  const isOrder = (e: Entity) => !e.document
  return {
    MemberId,
    dealsWith: e =>
      IsTeamManager || (bTechnician && isOrder(e)) || [e.rights?.create ?? []].flat().some(code => held.includes(code)),
    caresFor: r => !bTechnician || Name === (r.Technician ?? r.OperatorName),
  }
}

export const addressees = (db: Database) =>
  db
    .all('useraccount')
    .filter((account, at, all) => all.findIndex(other => same(other.MemberId, account.MemberId)) === at)
    .map(account => addressee(db, account))
