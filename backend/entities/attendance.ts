/*
 * Records when staff check in and out and judges each record against its shift and the permitted
 * places. `check/create` opens a record on arrival and completes the same one on leaving, with
 * `outcome` setting the status and `isInReach` the doubt mark. `check/list` groups the stored
 * records into days per member, and `check/handle` lets an authorised user overrule status and
 * doubt. Dates and times are ISO-like text that is cut and compared as strings, so their fixed,
 * zero-padded form matters.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { getDisance } from '../../src/common/utils/distance'
import { type Context, type Rec, entity, listOf, operations, pageOf, present, refuse } from '../store'
import { blank, date, gid, many, pick, same, stamp, time } from '../values'

/** Who came and went when, and the places where staff check in. */

export const checkPosition = entity({
  path: 'checkposition',
  label: '考勤地点',
  required: { Name: '名称', Coordinate: '位置' },
  search: ['Name'],
  // whoever corrects a place stores nothing but its position
  rights: { ...rightCodes.checkPosition, modify: [rightCodes.checkPosition.modify, rightCodes.checkPosition.adjust] },
  // Coordinates are text with longitude first, then latitude; `isInReach` splits them in that
  // order.
  records: () =>
    [
      ['公司总部', '114.3655,30.5279', '武汉市洪山区珞喻路129号'],
      ['江北分仓', '114.2214,30.6301', '武汉市东西湖区金山大道58号'],
      ['光谷项目部', '114.4041,30.5062', '武汉市洪山区光谷大道77号'],
    ].map(([Name, Coordinate, Address]) => ({ Name, Coordinate, Address, Range: 300, Remark: '' })),
})

/** Name and times of each shift that the samples use. */
const shifts = [
  { CheckWorkShiftId: 1, CheckWorkShiftName: '白班 9:00-18:00', from: '09:00', to: '18:00' },
  { CheckWorkShiftId: 2, CheckWorkShiftName: '早班 7:30-15:30', from: '07:30', to: '15:30' },
]

/** Late, left early or both; 7 when nobody came. */
function outcome({ InTime, OutTime, CheckWorkShiftId }: Rec) {
  // An unknown shift is judged by the first one.
  const shift = shifts.find(s => same(s.CheckWorkShiftId, CheckWorkShiftId)) ?? shifts[0]
  // Characters 11 to 15 are the hours and minutes. Seconds are dropped, so arriving at 09:00:59
  // for 09:00 is still in time.
  const isLate = InTime.slice(11, 16) > shift.from
  // While the member has not left, only lateness can be told.
  if (blank(OutTime)) return isLate ? 1 : 0
  const leftEarly = OutTime.slice(11, 16) < shift.to
  // Against 9:00 to 18:00, 09:26 to 17:31 gives 3, 09:18 to 18:02 gives 1, 08:55 to 17:10 gives 2
  // and 08:52 to 18:06 gives 6.
  return isLate && leftEarly ? 3 : isLate ? 1 : leftEarly ? 2 : 6
}

const samples: [came?: string, went?: string][] = [
  ['08:52', '18:06'],
  ['08:47', '18:31'],
  ['09:18', '18:02'],
  ['08:55', '17:10'],
  ['09:26', '17:31'],
  [],
  ['08:58', '18:20'],
]

export const check = entity({
  path: 'check',
  label: '考勤记录',
  refs: { Member: 'member', Department: 'department', CheckWorkShift: 'workshift' },
  search: ['MemberName', 'MemberNo'],
  filters: {
    // The parameter `CurStatus` asks for the doubt mark; the status itself is filtered by
    // `CheckStatus`. The strict comparison needs `IsDoubt` to be a real boolean.
    CurStatus: (r, doubt) => r.IsDoubt === same(doubt, 1),
    CheckStatus: (r, status) => same(r.CurStatus, status),
    // Only the day part is compared, so both ends of the range are included.
    CheckDateStart: (r, day) => r.CheckDate.slice(0, 10) >= day,
    CheckDateEnd: (r, day) => r.CheckDate.slice(0, 10) <= day,
  },
  // The samples begin yesterday, so `check/create` finds none of them for today.
  records: db =>
    many(9, day =>
      db
        .all('member')
        .slice(1, 9)
        .flatMap((m, i) => {
          const n = day * 3 + i
          const [came, went] = pick(samples, n)
          // `from` and `to` are kept out of the record; `outcome` looks them up by the shift's Id.
          const { from: _from, to: _to, ...shift } = pick(shifts, i === 3 ? 1 : 0)
          const times = { InTime: came ? time(-day - 1, came) : '', OutTime: went ? time(-day - 1, went) : '' }
          // A day on which nobody came gets 7 directly, as `outcome` would take its empty times
          // for a punctual arrival and return 0.
          return {
            MemberId: m.Id,
            MemberName: m.Name,
            MemberNo: m.MemberNo,
            DepartmentName: m.DepartmentName,
            CheckDate: time(-day - 1, '00:00'),
            CreateTime: time(-day - 1, came ?? '09:00'),
            ...shift,
            ...times,
            CurStatus: came ? outcome({ ...shift, ...times }) : 7,
            IsSupplement: n % 11 === 4,
            IsDoubt: n % 7 === 2,
            Remark: '',
            Attachments: [],
            Coordinate: came ? '114.3655,30.5279' : '',
            Address: came ? '武汉市洪山区珞喻路129号' : '',
          }
        }),
    ).flat(),
})

/** A member's day with its records. */
const dayOf = (record: Rec, CheckDeatils: Rec[]) => {
  const { MemberId, MemberName, MemberNo, DepartmentName, CheckDate } = record
  // A day is not stored, so its key is made from the member and the date.
  const Gid = gid('day', MemberId, CheckDate)
  return { Gid, MemberName, MemberNo, DepartmentName, CheckDate, CheckDeatils }
}

/** Whether a position lies in reach of a place where staff may check in. */
function isInReach(c: Context, Coordinate: string) {
  // The text has longitude first, while `getDisance` is given latitude first.
  const [lng, lat] = Coordinate.split(',').map(Number)
  return c.db.all('checkposition').some(place => {
    const [placeLng, placeLat] = place.Coordinate.split(',').map(Number)
    // A range that is missing or 0 counts as 300.
    return getDisance(lat, lng, placeLat, placeLng) <= Number(place.Range || 300)
  })
}

export const attendance = operations({
  'check/list'(c) {
    // Fetches all matching records on one page, because paging has to count days; cutting the
    // records first could split a day between two pages.
    const all = { ...c, params: { ...c.params, PageIndex: 1, PageSize: 99_999 } }
    const days = new Map<string, Rec[]>()
    for (const record of listOf(all, 'check').Collection) {
      const key = `${record.CheckDate}/${record.MemberId}`
      // A Map keeps the order of insertion, so the days appear in the order of their first
      // records.
      days.set(key, [...(days.get(key) ?? []), record])
    }
    return pageOf(
      c,
      [...days.values()].map(records => dayOf(records[0], records)),
    )
  },
  'check/create'(c) {
    const { CheckType, Coordinate, Address, Remark, AttachmentIds } = c.params
    if (!/^-?[\d.]+,-?[\d.]+$/.test(Coordinate ?? '')) refuse('没有位置信息，不能签到！')
    if (!Array.isArray(AttachmentIds)) refuse('缺少图片（AttachmentIds）！')
    // Each Id must belong to an uploaded file; an empty list is accepted.
    const Attachments = AttachmentIds.map(
      (id: unknown) => c.db.files.find(f => same(f.Id, id)) ?? refuse('图片不存在，请重新上传！'),
    )
    const { MemberId } = c.account
    const today = c.db.all('check').filter(r => same(r.MemberId, MemberId) && r.CheckDate.startsWith(date()))
    const IsDoubt = !isInReach(c, Coordinate)
    // A record of today without a leaving time is still running: type 1 must close it, and type 0
    // may only start a new one. After leaving, a member can check in again, so a day may hold
    // several records.
    const begun = today.find(r => blank(r.OutTime))
    if (begun && !same(CheckType, 1)) refuse('您已经上班签到，不能重复签到！')
    if (!begun && !same(CheckType, 0)) refuse('您还没有上班签到！')
    if (begun) {
      // Doubt from the arrival is kept even if the member leaves from a permitted place. The
      // leaving time must be set before `outcome` runs below, or leaving early would go unnoticed.
      Object.assign(begun, { OutTime: stamp(), IsDoubt: begun.IsDoubt || IsDoubt })
      begun.Attachments = [...begun.Attachments, ...Attachments]
      return present(c, check, Object.assign(begun, { CurStatus: outcome(begun) }))
    }
    const { Name: MemberName, MemberNo, DepartmentId, DepartmentName } = c.db.get('member', MemberId)
    // New records use the first shift, whoever checks in.
    const { CheckWorkShiftId, CheckWorkShiftName } = shifts[0]
    const record: Rec = {
      MemberId,
      MemberName,
      MemberNo,
      DepartmentId,
      DepartmentName,
      CheckWorkShiftId,
      CheckWorkShiftName,
      CheckDate: `${date()}T00:00:00`,
      InTime: stamp(),
      OutTime: '',
      IsSupplement: false,
      IsDoubt,
      Coordinate,
      Address,
      Remark,
      Attachments,
    }
    // Set afterwards because `outcome` reads the finished record; without a leaving time the
    // result is 0 or 1.
    record.CurStatus = outcome(record)
    return present(c, check, c.db.add('check', record))
  },
  'check/handle'(c) {
    c.need(rightCodes.check.modify)
    const { ids, CurStatus, IsDoubt, Remark } = c.params
    if (blank(CurStatus)) refuse('请选择考勤结果！')
    // `IsDoubt` is made a boolean for the strict comparison in the list's filter.
    const settled = { CurStatus: Number(CurStatus), IsDoubt: !!IsDoubt, Remark }
    // `ids` may be a single key or a list; wrapping and flattening makes a list of either.
    return [ids].flat().map(key => present(c, check, c.db.change('check', key, settled)))
  },
})
