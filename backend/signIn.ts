/*
 * Answers the calls that need no session. For a code by message, getgraphiccode issues a picture
 * with an id, getverifycode uses that id up, and register or resetpwd then checks the message
 * code. Login compares the password and lets sessionFor build the token and user. One login may
 * match accounts in several companies, so most operations work on the list from findAccounts.
 */
import { findAccounts, tokenOf } from './accounts'
import type { Backend } from './backend'
import { company } from './company'
import { env } from './env'
import { digitsPicture } from './picture'
import { Answer, type Database, type Rec, refuse } from './store'
import { blank, gid, same } from './values'

/** Operations without a session: sign-in, registration, password recovery, the update check. */

const graphicCode = '5208'
const smsCode = '246810'
/**
 * Passwords arrive as 32 lower-case hexadecimal digits, and login compares them in that form.
 */
const isDigest = (text: unknown) => /^[0-9a-f]{32}$/.test(String(text))

/** What a successful sign-in answers. */
export function sessionFor(backend: Backend, login: unknown, teamGid?: unknown) {
  // Only the first match counts, so a caller who needs a particular company must pass its teamGid.
  const [found] = findAccounts(backend, login, teamGid)
  if (!found) return undefined
  const { db, account } = found
  const member = db.find('member', account.MemberId)
  const { TeamId, TeamName, TeamGid, TeamIcon } = db.team
  const User = {
    IsTeamManager: account.IsTeamManager,
    TeamId,
    TeamName,
    TeamGid,
    TeamIcon,
    MemberId: account.MemberId,
    MemberName: account.MemberName,
    FacePic: member?.FacePic ?? '',
  }
  return { Token: tokenOf(db, account), User }
}

/** Seen codes of pictures, so that an old picture is refused. */
const pictures = new WeakMap<Backend, Set<string>>()

function checkPicture(backend: Backend, p: Rec) {
  const given = pictures.get(backend)
  // delete both tests the id and uses it up. It runs only if the code is right, so after a wrong
  // code the same picture can be tried again.
  if (!same(p.validateCode, graphicCode) || !given?.delete(String(p.vid))) refuse('校验码错误，请重新输入！')
}

function checkNewPassword(p: Rec) {
  if (!same(p.ValidCode, smsCode)) refuse('验证码错误！')
  if (!isDigest(p.Password) || p.Password !== p.ConfirmPassword) refuse('两次输入的密码不一致！')
}

/** Who registers becomes the manager of the new company's samples, with its only account. */
function handOver(db: Database, p: Rec) {
  // The first member is changed in place and keeps its Id, to which the new account is then tied.
  // The sample accounts are removed before that account is added.
  const manager = db.all('member')[0]
  Object.assign(manager, { Name: p.LinkMan, Mobile: p.Mobile })
  const accounts = db.all('useraccount')
  accounts.splice(0)
  db.add('useraccount', {
    LoginName: p.Mobile,
    Mobile: p.Mobile,
    Password: p.Password,
    MemberId: manager.Id,
    MemberName: p.LinkMan,
    Name: p.LinkMan,
    IsTeamManager: true,
  })
}

export const signInOperations: Record<string, (backend: Backend, p: Rec) => unknown> = {
  'account/login'(backend, p) {
    if (p.granttype !== 'password' || typeof p.appkey !== 'number' || blank(p.appsecret)) refuse('客户端未授权！')
    // The client's key and secret are compared only where the environment sets them.
    if (env.VITE_CLIENT_KEY && !same(p.appkey, env.VITE_CLIENT_KEY)) refuse('客户端未授权！')
    if (env.VITE_CLIENT_SECRET && p.appsecret !== env.VITE_CLIENT_SECRET) refuse('客户端未授权！')
    // With accounts in several companies, the first one whose password fits is used.
    const mine = findAccounts(backend, p.username, p.teamgid).filter(({ account }) => account.Password === p.password)
    if (!mine.length) refuse('账号或密码错误！')
    const { db, account } = mine[0]
    if (same(db.find('member', account.MemberId)?.CurStatus, 4)) refuse('该员工已离职，不能登录！')
    // The company's own Gid is passed on so that sessionFor doesn't settle on an account
    // elsewhere.
    return sessionFor(backend, account.LoginName, db.team.TeamGid)
  },
  'account/getgraphiccode'(backend) {
    const Vid = gid(Date.now(), Math.random())
    const given = pictures.get(backend) ?? new Set<string>()
    pictures.set(backend, given.add(Vid))
    return new Answer({ Vid, Code: digitsPicture(graphicCode).toString('base64') })
  },
  'account/getverifycode'(backend, p) {
    // The picture is used up before the number is looked at, so a refusal below calls for a new
    // picture.
    checkPicture(backend, p)
    const known = findAccounts(backend, p.sndTo)
    // Type 1 needs a registered number and lists its companies; any other type needs a number
    // still unknown.
    if (!same(p.type, 1)) return known.length ? refuse('该手机号已注册，请直接登录！') : true
    if (!known.length) refuse('该手机号还没有注册！')
    return known.map(({ db }) => ({ Id: db.team.TeamId, Gid: db.team.TeamGid, Name: db.team.TeamName }))
  },
  'account/register'(backend, p) {
    checkNewPassword(p)
    for (const [key, title] of [
      ['TeamName', '企业名称'],
      ['LinkMan', '管理员姓名'],
      ['Mobile', '手机号码'],
      ['AppModuleGid', '产品模块'],
    ])
      if (blank(p[key])) refuse(`${title}不能为空！`)
    if (findAccounts(backend, p.Mobile).length) refuse('该手机号已注册，请直接登录！')
    // The number follows from the count: with two companies present the next is 1003. The new one
    // joins the list only after handOver has replaced its sample accounts.
    const db = backend.company(
      company(1001 + backend.companies.length, { TeamName: p.TeamName, LinkMan: p.LinkMan, Tel: p.Mobile }),
    )
    db.attempt(() => handOver(db, p))
    backend.companies.push(db)
    return true
  },
  'account/resetpwd'(backend, p) {
    checkNewPassword(p)
    const mine = findAccounts(backend, p.Mobile)
    if (!mine.length) refuse('该手机号还没有注册！')
    // The new password applies in every company where the number has an account.
    for (const { db, account } of mine) db.change('useraccount', account.Gid, { Password: p.Password })
    return true
  },
  'cu/check': () => ({ HasUpdate: false, Changelog: '', Version: '', ClientPath: '' }),
}
