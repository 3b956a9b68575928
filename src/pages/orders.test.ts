/*
 * Checks order lists through their page definitions: the buttons under a row, the texts on a card
 * and the parameters of the list's request. Rights and settings come from the store, so each test
 * signs in first and then opens a list by folder and page name. The opened list is handed a plain
 * order together with a context made from that same list. Nothing is rendered; the tests compare
 * joined button texts, card lines as JSON and the request object.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Rec } from '@/common/types'
import { actionText, actionsFor } from '@/frames/actions'
import { contextOf } from '@/frames/context'
import type { ListPage } from '@/frames/types'
import { store } from '@/platform/store'
import type { FramedPage } from '@/shell'
import * as installs from './installs/pages'
import * as services from './services/pages'

/**
 * 'manager' sets IsTeamManager and is stored as the permissions too, in place of an array. With an
 * array the flag is false and the codes in it have to earn the buttons. SystemSet holds company
 * settings and stays empty unless a test names one.
 */
const signIn = (Permissions: string[] | 'manager', SystemSet = {}) => {
  store.set('user', JSON.stringify({ IsTeamManager: Permissions === 'manager' }))
  store.set('userdata', JSON.stringify({ Permissions, SystemSet }))
}
// Rights and settings left by one test would otherwise still stand in the store for the next.
beforeEach(() => store.clear())

const lists: Record<string, Record<string, FramedPage>> = { services, installs }
/**
 * Splits 'services/handle' into folder and export name, takes the page function out of that
 * export's props and calls it with the page parameters. An unknown folder or name throws, so a
 * misspelt row fails instead of passing with no buttons.
 */
function open(path: string, params = {}) {
  const [folder, name] = path.split('/')
  return (lists[folder!]![name!]!.props.page as (params: object) => ListPage)(params)
}

/** The buttons under a row. */
function buttons(name: string, order: Rec) {
  const list = open(name)
  const c = contextOf(list, {})
  // A button's text may depend on context and order, so it is worked out for each action. Joining
  // with a blank fixes the order of the buttons as well, and a row without buttons gives ''.
  return actionsFor(list.actions!, order, c, 'row')
    .map(action => actionText(action, c, order))
    .join(' ')
}

/**
 * Named like the field so that rows can write it in shorthand. Whether it is present decides
 * between 派工 and 转派 处理 完工 for a service order in status 3.
 */
const Technician = '王建国'

// Each row gives list, order, rights and the expected buttons. A status may come as number or
// text, hence 2 and '2'. Several rows differ in one right alone: on the dispatch list 'fw_ddpg_pg'
// by itself yields nothing, but together with 'fw_xg_jqxx' it yields 派工 修改.
test.each<[string, Rec, string[] | 'manager', string]>([
  ['services/dispatch', { CurStatus: 2 }, 'manager', '派工 领取 修改 操作 更多'],
  ['services/dispatch', { CurStatus: '2' }, ['fw_ddpg_pg', 'fw_czrz_ll'], '派工 更多'],
  ['services/dispatch', { CurStatus: 2 }, ['fw_ddpg_pg', 'fw_xg_jqxx'], '派工 修改'],
  ['services/dispatch', { CurStatus: 2 }, ['fw_ddpg_pg'], ''],
  ['services/handle', { CurStatus: 31, CurStatusName: '待确认', Technician }, 'manager', '确认 操作 更多'],
  ['services/handle', { CurStatus: 3, Technician }, 'manager', '转派 处理 完工 操作 更多'],
  ['services/handle', { CurStatus: 3 }, 'manager', '派工 操作 更多'],
  ['services/handle', { CurStatus: 3, Technician }, [], '操作'],
  ['services/settlement', { CurStatus: 6 }, ['fw_khjs_js'], '结算'],
  ['services/visit', { CurStatus: 8 }, ['fw_ywhf_hfwb', 'fw_bh'], ''],
  ['services/visit', { CurStatus: 8 }, ['fw_ywhf_hfwb', 'fw_bh', 'fw_fx'], '回访完毕 驳回 更多'],
  ['services/shut', { CurStatus: 9 }, 'manager', '审核关闭 驳回 更多'],
  ['services/query', { CurStatus: 31 }, 'manager', '更多'],
  ['services/query', { CurStatus: 10 }, 'manager', '驳回 更多'],
  ['services/query', { CurStatus: 11 }, 'manager', '驳回 删除 更多'],
  ['services/query', { CurStatus: 11 }, ['fw_bh', 'fw_sc'], ''],
  ['services/test', { CurStatus: 0 }, 'manager', '检测 转入下步 操作 更多'],
  ['services/offer', { CurStatus: 1 }, ['fw_fwbj_bj', 'fw_fwbj_zrxb'], ''],
  ['services/quality', { CurStatus: 5 }, ['fw_xpzj_zjtg'], '质检'],
  ['services/pickup', { CurStatus: 7 }, ['fw_qjfh_qjfh', 'fw_bh'], ''],
  // a row that stands in another step than its list
  ['services/dispatch', { CurStatus: 3, CurStatusName: '处理中', Technician }, 'manager', '操作 更多'],
  ['services/pickup', { CurStatus: 7, CurStatusName: '处理中' }, 'manager', '更多'],
  ['services/visit', { CurStatus: 3, CurStatusName: '处理中' }, 'manager', '更多'],
  ['services/quality', { CurStatus: 3 }, 'manager', '质检 驳回 更多'],
  ['installs/shut', { CurStatus: 8, CurStatusName: '待回访' }, 'manager', '操作 更多'],
  ['installs/shut', { CurStatusName: '待审核' }, 'manager', '审核关闭 驳回 操作 更多'],
  ['installs/handle', { CurStatus: 3 }, 'manager', '派工 处理 完工 操作 更多'],
  ['installs/handle', { CurStatus: 31, Technician }, 'manager', '操作 更多'],
  ['installs/settlement', { CurStatus: 6 }, ['az_khjs_js'], '结算'],
  ['installs/visit', { CurStatus: 8 }, ['az_ywhf_hfwb', 'az_bh'], '回访完毕 驳回 操作'],
  ['installs/shut', { CurStatus: 9 }, ['az_shgb_shgb'], ''],
  ['installs/query', { CurStatus: 11 }, 'manager', '驳回 删除 更多'],
])('%s offers %o to %o: %s', (name, order, rights, expected) => {
  // Signing in comes before the list is opened, so that rights are in place whether they are read
  // while the list is built or while its actions are chosen.
  signIn(rights)
  expect(buttons(name, order)).toBe(expected)
})

/**
 * Card lines are nested arrays of strings and pieces; as JSON a text is found wherever it stands,
 * and neighbours can be matched together with their brackets.
 */
const texts = (name: string, order: Rec, rights: string[], settings = {}) => {
  signIn(rights, settings)
  const list = open(name)
  return JSON.stringify(list.card(order, contextOf(list, {})).lines)
}
/**
 * Status 3 with telephone, fee and estimate filled in, so that a text missing from the card is due
 * to rights and not to an empty field.
 */
const order = { CurStatus: 3, LinkMan: '张秀英', Tel: '13971000000', LaborFee: 80, SubscribePrice: 120 }

// These codes work the other way round from those above: holding one takes something away, and an
// empty list shows everything checked here.
test('a card hides telephone and fees from whoever is barred from them', () => {
  const all = texts('services/handle', order, [])
  expect(all).toContain(order.Tel)
  expect(all).toContain('服务费：80')
  expect(texts('services/handle', order, ['sj_jz_cktelno'])).not.toContain(order.Tel)
  // Either code alone hides the fee of 80, while the estimate of 120 stays visible to both.
  for (const barred of ['sj_jz_ckckj', 'sj_jz_ckfwxmjg']) {
    const shown = texts('services/handle', order, [barred])
    expect(shown).not.toContain('服务费')
    expect(shown).toContain('预报价：120')
  }
})

test('a card leaves out amounts of nothing, but not a serial number of zeros', () => {
  const shown = texts('services/handle', { ...order, PreCharge: 0, AddFee: '0.00', ProductSn1: '0000' }, [])
  // The estimate is printed with its value, but PreCharge 0 leaves its label with nothing behind
  // it. AddFee '0.00' drops out together with its label, although it is a non-empty string.
  expect(shown).toContain('["预报价：120","预收费："]')
  expect(shown).toContain('SN:0000')
  expect(shown).not.toContain('附加费')
})

// The same order is shown twice, and the setting alone makes the difference.
test('a card tells the quality check only while the company has that step', () => {
  const checked = { CurStatus: 5, QualityStateName: '合格' }
  expect(texts('services/quality', checked, [])).not.toContain('合格')
  expect(texts('services/quality', checked, [], { ServiceEnableQuality: true })).toContain('合格')
})

test('an order cancelled before its audit shows nothing but that, with its reason', () => {
  // Cancelled and rejected at once, to show that the cancellation wins: neither a word with 驳 nor
  // the reason for the rejection may appear.
  const cancelled = { CurStatus: 9, IsCancel: true, IsReject: true, CancelReason: '重复报修', RejectReason: '资料不全' }
  const shown = texts('services/shut', cancelled, [])
  expect(shown).toContain('被取消')
  expect(shown).toContain('取消原因：重复报修')
  expect(shown).not.toMatch(/驳|资料不全/)
})

test('a list opens with the tag that its opener names', () => {
  signIn('manager')
  // The opener's dt of '6' becomes the tag 被驳回; without dt the request carries no TagType at all.
  expect(open('services/handle', { dt: '6' }).requestParams!({}, {})).toMatchObject({
    DataType: '工单处理',
    TagType: '被驳回',
  })
  expect(open('services/handle').requestParams!({}, {})).not.toHaveProperty('TagType')
})
