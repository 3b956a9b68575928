/*
 * Signs a user in through the store and asks `mayOpen` about the same entry twice, once as a
 * member and once as a team manager.
 */
import { beforeEach, expect, test } from 'vitest'
import { store } from '@/platform/store'
import { mayOpen } from './entries'
import type { RightCode } from './rightCodes'

const signIn = (IsTeamManager: boolean, detail: object) => {
  store.set('user', JSON.stringify({ IsTeamManager }))
  store.set('userdata', JSON.stringify(detail))
}
beforeEach(() => store.clear())

/**
 * Two held rights in different areas, one module and one step of each state are enough for the
 * rows below.
 */
const detail = {
  Permissions: ['fw_gdcl_ll', 'kh_khda_xj'],
  EnableModules: ['Service'],
  SystemSet: { ServiceEnableTest: false, ServiceEnableCall: true },
}

// The columns after the entry are the answers for member and manager. They differ only where a
// right is missing: a lacking module or a step switched off refuses both.
test.each<[string, Parameters<typeof mayOpen>[0], boolean, boolean]>([
  ['a right that is held', { right: 'fw_gdcl_ll' }, true, true],
  ['a right that is not', { right: 'fw_ddpg_ll' }, false, true],
  ['any right of an area', { right: 'kh_' }, true, true],
  ['the beginning of a held right', { right: 'fw_gdcl' as RightCode }, false, true],
  ['a module that the company lacks', { module: 'Sell' as const }, false, false],
  ['a step that is switched off', { setting: 'ServiceEnableTest' as const }, false, false],
  ['a step that is on', { setting: 'ServiceEnableCall' as const, module: 'Service' as const }, true, true],
])('%s', (_, entry, member, manager) => {
  signIn(false, detail)
  expect(mayOpen(entry)).toBe(member)
  signIn(true, detail)
  expect(mayOpen(entry)).toBe(manager)
})
