import { utcToLocal } from '@/common/globals'
import { same } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { Line, Piece, Tone } from '@/components/card'
import type { Fact } from '@/frames/FactRows.vue'

/** How a check record came out; other codes have no name. */
const outcomes: [code: number, text: string, tone: Tone][] = [
  [0, '考勤中', 'teal'],
  [1, '迟到', 'yellow'],
  [2, '早退', 'yellow'],
  [3, '迟到早退', 'red'],
  [6, '正常', 'green'],
  [7, '缺勤', 'brown'],
]
export const outcomeOptions = outcomes.map(([code, text]) => ({ value: String(code), text }))

/** What is said of a record beside its member's name. */
export function badges({ IsSupplement, IsDoubt, CurStatus }: Rec): Piece[] {
  const [, t, badge] = outcomes.find(([code]) => same(code, CurStatus)) ?? []
  return [!!IsSupplement && { t: '补', badge: 'blue' }, !!IsDoubt && { t: '疑', badge: 'red' }, !!badge && { t, badge }]
}

export const headOf = (record: Rec): Line => [[{ t: record.MemberName, bold: true }, ...badges(record)]]

/** What a record's day says of it. */
export const ofDay: FieldName[] = ['MemberName', 'MemberNo', 'DepartmentName', 'CheckDate']

/** Each record of a member's day is a row of its own, which knows the `day` that it belongs to. */
export const recordsOf = (day: Rec): Rec[] =>
  (day.CheckDeatils ?? []).map((record: Rec) => ({
    ...record,
    ...Object.fromEntries(ofDay.map(key => [key, day[key]])),
    day,
  }))

/** The day as it is after one of its records has changed. */
export const withRecord = (day: Rec, changed: Rec): Rec => ({
  ...day,
  CheckDeatils: day.CheckDeatils.map((record: Rec) =>
    record.Gid === changed.Gid ? { ...record, ...changed } : record,
  ),
})

const clock = (time?: string) => utcToLocal(time, 'HH:mm:ss')

/** Whose record it is and when it was made, in pairs for the rows of a list. */
export const factsOf = (record: Rec): Fact[] => [
  ['编号', record.MemberNo],
  ['部门', record.DepartmentName],
  ['日期', utcToLocal(record.CheckDate, 'yyyy-MM-dd')],
  ['班次', record.CheckWorkShiftName],
  ['上班', clock(record.InTime)],
  ['下班', clock(record.OutTime)],
]
