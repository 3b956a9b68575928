import { expect, test } from 'vitest'
import { actionText, actionsFor } from '@/frames/actions'
import type { Ctx } from '@/frames/types'
import { noteList } from './notes'
import { send } from './send/kind'

const note = { CanDelete: true, CanModify: true, CanCancel: true, CanRejectConfirm: true, CanConfirm: true }
const all = { del: true, modify: true, cancel: true, unauditing: true, auditing: true }

test.each([
  ['row', 'all rights', all, false, '删除 修改 取消 反发货 发货'],
  ['row', 'all rights, under approval', all, true, '删除 修改 取消 反发货 发货'],
  ['row', 'no right', {}, false, ''],
  ['view', 'no right', {}, false, '删除 修改 反发货 发货'],
  ['view', 'no right, under approval', {}, true, '删除 修改 驳回 审批'],
] as const)("the buttons of a note's %s with %s", (place, _, R, approval, texts) => {
  const c: Ctx = { R, approval, noMoney: false, noTel: false, params: {} }
  const actions = place === 'row' ? noteList(send).actions! : send.actions!
  const offered = actionsFor(actions, note, c, place).map(action => actionText(action, c, note))
  expect(offered.join(' ')).toBe(texts)
})
