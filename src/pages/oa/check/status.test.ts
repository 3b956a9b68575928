/*
 * Checks how a check-in record is badged, and how a day is split into rows and put together again
 * after a change.
 */
import { expect, test } from 'vitest'
import type { StyledPiece } from '@/components/card'
import { badges, recordsOf, withRecord } from './status'

// '7' as a string still finds its outcome, 0 is not taken for a missing status, and the unnamed
// code 4 leaves only the doubt badge.
test.each([
  [{ IsSupplement: true, IsDoubt: true, CurStatus: 3 }, ['补', '疑', '迟到早退']],
  [{ CurStatus: '7' }, ['缺勤']],
  [{ CurStatus: 0 }, ['考勤中']],
  [{ CurStatus: 4, IsDoubt: true }, ['疑']],
  [{}, []],
])('%j is marked %j', (record, marks) =>
  expect(badges(record).flatMap(piece => (piece ? [(piece as StyledPiece).t] : []))).toEqual(marks),
)

test('each record of a day is a row, and finds its day again', () => {
  const day = {
    Gid: 'd',
    MemberName: '周敏',
    CheckDeatils: [
      { Gid: 'a', CurStatus: 1 },
      { Gid: 'b', CurStatus: 7 },
    ],
  }
  const [first, second] = recordsOf(day)
  expect([first, second]).toMatchObject([
    { MemberName: '周敏', CurStatus: 1 },
    { MemberName: '周敏', CurStatus: 7 },
  ])
  // The change is matched by `Gid`: b goes from 7 to 6 while a keeps its 1.
  expect(withRecord(second!.day, { Gid: 'b', CurStatus: 6 }).CheckDeatils).toMatchObject([
    { CurStatus: 1 },
    { CurStatus: 6 },
  ])
  expect(recordsOf({ MemberName: '周敏', CheckDeatils: [] })).toEqual([])
})
