/*
 * Tests the list of pending work: the badges, the buttons that rights and flags allow, and when a
 * changed document settles its work. Rights are read from the store, so the button tests sign in
 * first.
 */
import { beforeEach, expect, test } from 'vitest'
import { store } from '@/platform/store'
import type { Ctx } from '@/frames/types'
import { actionText, actionsFor } from '@/frames/actions'
import { isDecided, statusBadges, works } from './works'

const c = { R: {} } as Ctx
/**
 * Allows every decision, so that the missing buttons in a row below are due to rights.
 */
const open = { CurStatus: 0, CanModify: true, CanAuditing: true, CanUnAuditing: true }
/**
 * Each work names the right codes that its own buttons ask for.
 */
const codes = { TargetModifyRightCode: 'xg', TargetChkRightCode: 'sh', TargetUnChkRightCode: 'fsh' }

/**
 * The manager flag is kept apart from the permissions, so a manager can be tested with an empty
 * list.
 */
const signIn = (Permissions: string[], IsTeamManager = false) => {
  store.set('user', JSON.stringify({ IsTeamManager }))
  store.set('userdata', JSON.stringify({ Permissions }))
}
beforeEach(() => store.clear())

// Status 0 counts as text too. Approval changes the wording of the waiting badge, and being
// informed adds a badge of its own.
test.each([
  [{ CurStatus: '0', IsEnableApproval: true }, ['待审批']],
  [{ CurStatus: 0, IsInform: true }, ['待审核', '知会']],
  [{ CurStatus: 2, IsEnableApproval: true }, ['被驳回']],
  [{ CurStatus: 1 }, []],
])('badges of %j', (work, texts) => {
  expect(statusBadges(work).flatMap(piece => (piece ? [(piece as { t: string }).t] : []))).toEqual(texts)
})

// The holder of two rights lacks 'fsh' and so gets no third button. Without codes a manager sees
// all three and anybody else none. Someone merely told has every right here, but no Can flag, and
// is left with 确认.
test.each([
  ['a holder of two rights', { ...open, ...codes }, ['xg', 'sh'], false, ['修改', '审核']],
  ['a manager', { ...open, ...codes, IsEnableApproval: true }, [], true, ['修改', '审批', '驳回']],
  ['a manager, without codes', open, [], true, ['修改', '审核', '反审核']],
  ['somebody, without codes', open, ['xg'], false, []],
  ['somebody who is only told', { ...codes, IsInform: true }, ['xg', 'sh', 'fsh'], false, ['确认']],
])('buttons for %s', (_, work, permissions, isManager, texts) => {
  signIn(permissions, isManager)
  expect(actionsFor(works.actions!, work, c, 'row').map(action => actionText(action, c, work))).toEqual(texts)
})

// Each row holds the flags of the work, then those of the document as it came back. A decision
// counts as taken when the work offered it and the document no longer does.
test.each([
  ['corrected, not yet audited', { CanAuditing: true }, { CanAuditing: true }, false],
  ['audited', { CanAuditing: true }, { CanAuditing: false }, true],
  ['un-audited', { CanUnAuditing: true }, { CanAuditing: true }, true],
  ['signed by somebody who is only told of it', { IsInform: true }, { CanUnAuditing: true }, false],
])('a document that was %s', (_, work, document, isDone) => {
  expect(isDecided(work, document)).toBe(isDone)
})
