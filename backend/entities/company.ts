/*
 * Serves the company's own details and settings, and keeps its projects. The team operations work
 * on `c.db.team` directly, while projects are rows of an entity. A project's status is 0 while it
 * runs, 1 or 2 once it has ended, and the three project operations move it through `turnProject`.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { type Context, entity, operations, present, refuse } from '../store'
import { blank, date, many, pick, same } from '../values'

/** The company itself, its projects and their tasks. */

const info = ({ db }: Context) => {
  // Callers see `Name` and `Icon` where the team stores `TeamName` and `TeamIcon`; `team/update`
  // maps them back.
  const { TeamName, LinkMan, Tel, Adr, SystemName, TeamIcon } = db.team
  return { Name: TeamName, LinkMan, Tel, Adr, SystemName, Icon: TeamIcon }
}

export const companyOperations = operations({
  'team/getset': c => c.db.team.SystemSet,
  'team/updateset'(c) {
    if (!c.account.IsTeamManager) c.need(rightCodes.system.settings)
    const set = c.db.team.SystemSet
    for (const key in c.params) {
      // Sent along with the settings without being one, so it is passed over before the test for
      // unknown keys.
      if (key === 'deviceType') continue
      // Only a key that the set already holds can be written; a new setting has to be put there
      // first.
      if (!(key in set)) refuse(`没有系统设置“${key}”！`)
      set[key] = c.params[key]
    }
    return set
  },
  /** The companies in which the user has an account. */
  'team/getteamlist': c =>
    c.db
      .companies()
      .filter(db => db.all('useraccount').some(a => same(a.LoginName, c.account.LoginName)))
      .map(({ team }) => ({ Id: team.TeamId, Gid: team.TeamGid, Name: team.TeamName })),
  'team/getdefault'(c) {
    // The first entry is the default, so the order of the table decides and the table must not be
    // empty. The prefix `TakeStyle` gives `TakeStyleId` and `TakeStyleName`.
    const first = (path: string, prefix: string) => {
      const [entry] = c.db.all(path)
      return { [`${prefix}Id`]: entry.Id, [`${prefix}Name`]: entry.Name }
    }
    return {
      ...first('servicetype', 'ServiceType'),
      ...first('takestyle', 'TakeStyle'),
      ...first('servicelevel', 'ServiceLevel'),
    }
  },
  'team/get': info,
  'team/update'(c) {
    if (!c.account.IsTeamManager) c.need(rightCodes.system.company)
    const { Name, LinkMan, Tel, Adr, SystemName, Icon } = c.params
    if (blank(Name)) refuse('公司名称不能为空！')
    // Only the icon survives being left out; the other fields are overwritten, so a caller sends
    // them all.
    Object.assign(c.db.team, { TeamName: Name, LinkMan, Tel, Adr, SystemName, TeamIcon: Icon ?? c.db.team.TeamIcon })
    return info(c)
  },
})

/**
 * The position is the value of `CurStatus`.
 */
const projectStatus = ['进行中', '已完成', '已终止']
const works = ['中央空调改造', '监控系统升级', '年度维保', '净水系统安装', '弱电工程', '空压站安装', '电梯大修']

export const project = entity({
  path: 'project',
  label: '项目',
  required: { Name: '项目名称' },
  search: ['Name', 'ProjectNo', 'Remark'],
  refs: { ProjectType: 'projecttype', Manager: 'member' },
  rights: rightCodes.project,
  records: db =>
    many(26, i => ({
      ProjectNo: `XM${String(i + 1).padStart(3, '0')}`,
      Name: pick(db.names('customer'), i * 3) + pick(works, i),
      CurStatus: i % 6 === 4 ? 1 : i % 6 === 5 ? 2 : 0,
      ProjectTypeName: pick(['安装工程', '改造工程', '维保项目', '弱电工程'], i),
      ManagerName: pick(['郑凯', '张伟', '王建国'], i),
      MemberName: pick(['何军、马超', '孙立新、吴磊', '陈志强'], i),
      StartDate: date(-60 + i * 4),
      EndDate: date(30 + i * 7),
      Remark: i % 4 ? '' : '按合同节点分三期验收',
    })),
  show: p => ({ CurStatusName: projectStatus[p.CurStatus] }),
  // With 26 projects, the next one without a number becomes XM027.
  check(record, c) {
    record.CurStatus ??= 0
    record.ProjectNo ||= `XM${String(c.db.all('project').length + 1).padStart(3, '0')}`
  },
})

/** Ends a project, or takes it up again. */
const turnProject = (right: string, to: 0 | 1 | 2) => (c: Context) => {
  c.need(right)
  return [c.params.ids].flat().map(key => {
    const { CurStatus } = c.db.get('project', key)
    // Compares running with ended, not the exact status: going from 1 to 2 is refused, as is 0 to
    // 0, while 2 to 0 passes.
    if (!CurStatus === !to) refuse(to ? '项目已经结束！' : '项目没有结束！')
    return present(c, project, c.db.change('project', key, { CurStatus: to }))
  })
}
export const projectOperations = operations({
  'project/complete': turnProject(rightCodes.project.complete, 1),
  'project/close': turnProject(rightCodes.project.close, 2),
  'project/start': turnProject(rightCodes.project.restart, 0),
})
