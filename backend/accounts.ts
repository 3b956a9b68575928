import { type Account, type Context, type Database, type Rec, refuse } from './store'
import { same } from './values'

/** Tokens outlive a restart, so that a page under work stays signed in. */
export const tokenOf = (db: Database, account: Rec) => db.team.TeamGid.slice(0, 16) + account.Gid

/** An account with the rights that its role gives. */
export function accountOf(db: Database, row: Rec): Account {
  const role = db.find('role', row.RoleId)
  return { ...row, Permissions: row.Permissions ?? role?.Permissions ?? [] } as Account
}

interface Accounts {
  accounts(): { db: Database; account: Account }[]
}

/** The accounts that a login name or mobile number names, one for each company. */
export const findAccounts = (among: Accounts, login: unknown, teamGid?: unknown) =>
  among.accounts().filter(({ db, account }) => {
    if (teamGid && !same(db.team.TeamGid, teamGid)) return false
    return same(account.LoginName, login) || same(account.Mobile, login)
  })

export function contextOf(db: Database, account: Account, path: string, params: Rec): Context {
  const may = (right?: string | string[]) =>
    !right || account.IsTeamManager || [right].flat().some(code => account.Permissions.includes(code))
  const need = (right?: string | string[]) => {
    if (!may(right)) refuse('您没有该操作的权限！')
  }
  return { db, account, path, params, may, need }
}
