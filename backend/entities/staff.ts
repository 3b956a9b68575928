/*
 * Declares staff, roles and login accounts with their sample data and checks, and answers what
 * signed-in users ask or change about themselves. An account points to one member and one role,
 * and its listing reads name, mobile and status from the member. Passwords are stored and compared
 * as 32 hexadecimal digits, so the caller has to send the digest and not the plain text.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { allRights } from '../../src/common/rightNames'
import { sampleRoles } from '../rights'
import { classTree } from '../classes'
import { type Context, type Rec, entity, listOf, operations, refuse } from '../store'
import { blank, many, md5, pick, same } from '../values'

/** Staff with departments and positions, roles, accounts, and what the signed-in user asks about themselves. */

export const department = classTree('department', '部门', '部门名称', [
  '总经办',
  '服务部: 维修一组 维修二组 安装组',
  '客服中心',
  '仓储部',
  '销售部',
  '财务部',
])

const statusNames: Rec = { 0: '在职', 3: '停职', 4: '离职' }

/** Name, department, position, technician. */
const people: [string, string, string, boolean?][] = [
  ['周敏', '总经办', '总经理'],
  ['王建国', '维修一组', '高级技术员', true],
  ['李晓燕', '客服中心', '客服文员'],
  ['赵德柱', '仓储部', '仓库管理员'],
  ['陈志强', '维修一组', '技术员', true],
  ['刘海波', '维修一组', '技术员', true],
  ['张伟', '维修二组', '高级技术员', true],
  ['孙立新', '维修二组', '技术员', true],
  ['吴磊', '维修二组', '技术员', true],
  ['郑凯', '安装组', '安装组长', true],
  ['何军', '安装组', '安装工', true],
  ['马超', '安装组', '安装工', true],
  ['林雪', '客服中心', '调度员'],
  ['黄丽娟', '客服中心', '客服文员'],
  ['徐静', '财务部', '会计'],
  ['宋佳', '财务部', '出纳'],
  ['高峰', '销售部', '销售经理'],
  ['罗婷', '销售部', '业务员'],
  ['梁斌', '销售部', '业务员'],
  ['谢宇', '仓储部', '仓库管理员'],
  ['韩冰', '维修一组', '技术员', true],
  ['唐杰', '维修二组', '技术员', true],
  ['冯涛', '安装组', '安装工', true],
  ['董洁', '客服中心', '客服文员'],
  ['程浩', '维修一组', '实习技术员', true],
  ['曹阳', '维修二组', '技术员', true],
]

export const member = entity({
  path: 'member',
  label: '员工',
  required: { Name: '姓名' },
  search: ['Name', 'MemberNo', 'Mobile'],
  refs: { Department: 'department', Position: 'position', ReportTo: 'member' },
  rights: rightCodes.staff,
  fields: ['Sex', 'Email', 'Birthday', 'EntryDate', 'IdCard', 'Adr'],
  // The position in the list matters: everyone after the first reports to member 1, entry 18 has
  // no department, entry 23 no mobile, and entries 24 and 25 are 停职 and 离职. The sample accounts
  // also pick people by position, so a row inserted in the middle shifts all of this.
  records: () =>
    people.map(([Name, DepartmentName, PositionName, bTechnician = false], i) => ({
      Name,
      MemberNo: `YG${String(i + 1).padStart(3, '0')}`,
      Mobile: i === 23 ? '' : `138${String(27_650_000 + i * 137)}`,
      DepartmentName: i === 18 ? '' : DepartmentName,
      PositionName,
      bTechnician,
      ReportToId: i ? 1 : '',
      ReportToName: i ? '周敏' : '',
      CurStatus: i === 24 ? 3 : i === 25 ? 4 : 0,
      FacePic: '',
    })),
  show: r => ({ CurStatusName: statusNames[r.CurStatus] }),
  check(record, c, old) {
    // A missing or non-numeric status becomes 0, which is 在职.
    record.CurStatus = Number(record.CurStatus) || 0
    // Only a new member without a number gets one proposed: with 26 on file it is YG027.
    if (!old) record.MemberNo ||= `YG${String(c.db.all('member').length + 1).padStart(3, '0')}`
    // The comparison with old is by identity, so a member being edited doesn't clash with their
    // own stored record. Blank mobiles may repeat.
    if (!blank(record.Mobile) && c.db.all('member').some(m => m !== old && same(m.Mobile, record.Mobile)))
      refuse('该手机号码已被其他员工使用！')
  },
})

/** Orders that a technician has under way. */
function openOrders(c: Context, id: unknown) {
  // A database without a service entity counts as having no orders, so the technician list still
  // works there.
  const orders = c.db.entity('service') ? c.db.all('service') : []
  // Wrapping and flattening lets TechnicianList be an array, a single object or missing
  // altogether.
  return orders.filter(
    o => [3, 31].includes(Number(o.CurStatus)) && [o.TechnicianList ?? []].flat().some((t: Rec) => same(t.Id, id)),
  ).length
}

export const memberLists = operations({
  'member/all/list': c => listOf(c, 'member'),
  'member/tec/list': c =>
    listOf(c, 'member', {
      // Only technicians in status 0 are offered; those suspended or gone are left out.
      where: m => m.bTechnician && same(m.CurStatus, 0),
      show: m => ({ ...m, No: m.MemberNo, ServicesCount: openOrders(c, m.Id) }),
    }),
  'member/getmemberbaseinfo': c => c.db.get('member', blank(c.params.gid) ? c.account.MemberId : c.params.gid),
})

export const role = entity({
  path: 'role',
  label: '角色',
  required: { Name: '角色名称' },
  rights: rightCodes.role,
  records: () => [...sampleRoles(), { Name: '实习生', Permissions: [], IsStopUse: true }],
  check(record, c, old) {
    // Role names must be unique, apart from the record's own earlier state.
    if (c.db.all('role').some(r => r !== old && same(r.Name, record.Name))) refuse('该角色已存在！')
    if (!Array.isArray(record.Permissions)) refuse('请选择角色的权限！')
    // The rights come in groups keyed by code, so the codes are flattened into one list first. A
    // single unknown code refuses the whole role.
    const known = Object.values(allRights()).flatMap(rights => Object.keys(rights))
    for (const code of record.Permissions) if (!known.includes(code)) refuse(`没有权限“${code}”！`)
  },
  removed(record, c) {
    // Removing a role still in use would leave accounts pointing at nothing.
    if (c.db.all('useraccount').some(a => same(a.RoleId, record.Id))) refuse('该角色正在使用，不能删除！')
  },
})

/** Everybody's password in the sample company, as it travels. */
const password = md5('123456')

export const userAccount = entity({
  path: 'useraccount',
  label: '员工账号',
  required: { LoginName: '账号', MemberId: '员工', RoleId: '角色' },
  search: ['Name', 'MemberNo', 'Mobile', 'LoginName'],
  refs: { Member: 'member', Role: 'role' },
  rights: rightCodes.userAccount,
  filters: {
    // A member without a department, or an account whose member isn't found, is compared as -2.
    // The id -2 therefore selects exactly the accounts without a department, while -1 selects all.
    DepartmentId: (a, id, c) => same(id, -1) || same(c.db.find('member', a.MemberId)?.DepartmentId || -2, id),
    CurStatus: (a, status, c) => same(c.db.find('member', a.MemberId)?.CurStatus, status),
  },
  records: db => {
    const manager = {
      LoginName: 'admin',
      MemberName: '周敏',
      RoleName: '系统管理员',
      IsTeamManager: true,
      Password: password,
    }
    // Only company 1001 gets the full set of sample accounts; any other starts with its manager
    // alone.
    if (db.team.TeamId !== 1001) return [manager]
    const user = (LoginName: string, MemberName: string, RoleName: string) => ({
      LoginName,
      MemberName,
      RoleName,
      IsTeamManager: false,
      Password: password,
    })
    return [
      manager,
      user('wang', '王建国', '技术员'),
      user('li', '李晓燕', '客服文员'),
      user('zhao', '赵德柱', '仓库管理员'),
      { ...manager, LoginName: '13900000000', Password: md5('46175052') },
      ...many(18, i => user(`user${i + 1}`, people[i + 4][0], pick(['技术员', '技术员', '客服文员'], i))),
    ]
  },
  show(a, c) {
    // Looking the member up at display time means that a changed name or status shows at once,
    // with no copy on the account to update. The optional access lets an account without a member
    // still be listed.
    const m = c.db.find('member', a.MemberId)
    return {
      Name: m?.Name,
      MemberNo: m?.MemberNo,
      Mobile: m?.Mobile,
      CurStatus: m?.CurStatus,
      CurStatusName: statusNames[m?.CurStatus],
      AppModuleName: 'Ombrelay',
      Password: undefined,
      Permissions: undefined,
    }
  },
  removed(record, c) {
    // Users can't delete the account that they are signed in with, which would lock them out.
    if (same(record.Id, c.account.Id)) refuse('不能删除自己的账号！')
  },
  check(record, c, old) {
    if (c.db.all('useraccount').some(a => a !== old && same(a.LoginName, record.LoginName))) refuse('该账号已存在！')
    // Checks the form only: 32 lowercase hexadecimal digits, as an MD5 digest is written. A plain
    // password or a missing one is refused.
    if (!/^[0-9a-f]{32}$/.test(record.Password ?? '')) refuse('请输入密码！')
    record.IsTeamManager ??= false
  },
})

export const own = operations({
  'member/getaccountdetail'(c) {
    const { TeamId, TeamName, TeamGid, SystemSet, EnableModules, EnableApproval } = c.db.team
    return {
      Permissions: c.account.Permissions,
      EnableModules,
      EnableApproval,
      Team: { TeamId, TeamName, TeamGid },
      SystemSet,
    }
  },
  'member/getmyinfo': c => ({
    ...c.db.get('member', c.account.MemberId),
    LoginName: c.account.LoginName,
    TeamName: c.db.team.TeamName,
  }),
  'member/updatemyinfo'(c) {
    const { Name, Mobile, Sex, Email, Adr, Remark, FacePic } = c.params
    // Fields left out of the request stay as they are, while an empty string counts as given, so a
    // mobile can be cleared. Anything not named here, such as department or status, is ignored and
    // can't be changed this way.
    const given = Object.entries({ Name, Mobile, Sex, Email, Adr, Remark, FacePic }).filter(
      ([, value]) => value !== undefined,
    )
    // The name is the one field that may be omitted but not emptied.
    if (Name !== undefined && blank(Name)) refuse('姓名不能为空！')
    return c.db.change('member', c.account.MemberId, Object.fromEntries(given))
  },
  'member/modifypwd'(c) {
    const { OldPassword, Password, ConfirmPassword } = c.params
    if (OldPassword !== c.account.Password) refuse('原密码错误！')
    if (!/^[0-9a-f]{32}$/.test(Password ?? '') || Password !== ConfirmPassword) refuse('两次输入的密码不一致！')
    // The same login name may exist in several companies. All of its accounts change together, so
    // one password goes on serving them all.
    for (const db of c.db.companies())
      for (const a of db.all('useraccount')) if (same(a.LoginName, c.account.LoginName)) a.Password = Password
    return true
  },
  'useraccount/updateclient': () => true,
})
