/*
 * Runs the pickers against a faked `openPage` and reads back the address that each one built. One
 * test goes through all exports and checks the page, the event name and the callback. The other
 * feeds sample arguments to single pickers and compares the parameters that come out.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/shell/stack'
import { pageMap } from '@/shell/pageMap'
import { parseTarget } from '@/shell/target'
import type { Picker } from '../types'
import * as pickers from './pickers'

// Vitest lifts this call above the imports, so the pickers already receive the fake when their
// module loads.
vi.mock('@/shell/stack', () => ({ openPage: vi.fn() }))
beforeEach(() => vi.mocked(openPage).mockClear())

/**
 * Reads the latest address, and throws if no page was opened. Values are decoded here so that the
 * cases can hold plain text: 客户 & 100% only survives because it is still encoded at this point.
 */
const opened = () => {
  const { path, query } = parseTarget(vi.mocked(openPage).mock.lastCall![0])
  return { path, query: Object.fromEntries(Object.entries(query).map(([k, v]) => [k, decodeURIComponent(v)])) }
}
const heard = () => {}

test('every picker opens a page of the app and hands over who waits for the answer', () => {
  // Takes in whatever the module exports, so a new picker is covered without being listed, and an
  // export that is no picker would break the loop. No further arguments are given, so each picker
  // has to build an address without them.
  for (const [name, pick] of Object.entries(pickers) as [string, Picker<any[]>][]) {
    pick('Cb' + name, heard)
    const { path, query } = opened()
    expect(pageMap.has(path), `${name} opens ${path}`).toBe(true)
    expect(query.cb).toBe('Cb' + name)
    expect(vi.mocked(openPage).mock.lastCall![1]).toBe(heard)
  }
})

/**
 * Picker, arguments after the callback, expected parameters. Numbers and booleans appear as text
 * because they went through an address, and undefined means that the parameter must be missing.
 * Parameters that a case does not list are not compared.
 */
const cases: [Picker<any[]>, unknown[], Record<string, string | undefined>][] = [
  [pickers.sltStockLoc, [], { api: 'stockloc', mn: '仓位', tn: '仓位名称', t: '选择仓位', m: 'false', p: undefined }],
  [pickers.sltChargeMode, [''], { mn: '收款方式', tn: '收款方式', t: '选择收款方式' }],
  [pickers.sltChargeMode, ['付款方式'], { mn: '付款方式', t: '选择付款方式' }],
  [pickers.sltAccount, [''], { api: 'accountlist', mn: '收款账户', t: '选择收款账户' }],
  [pickers.sltDeductReason, [], { p: '{}' }],
  [pickers.sltContractType, [], { p: '""' }],
  [pickers.sltContractType, [{ Ascription: '采购合同' }], { p: '{"Ascription":"采购合同"}' }],
  [pickers.sltDataDic, [], { p: undefined }],
  [
    pickers.sltTec,
    ['技术员', 'true', { bTechnician: true }],
    { m: 'true', t: '选择技术员', p: '{"bTechnician":true}' },
  ],
  [pickers.sltStaffSelect, [], { m: 'false', t: '选择经办人', p: '""' }],
  [pickers.sltStaff, ['技术员', '', '&btechnician=true'], { m: 'false', t: '选择技术员', btechnician: 'true' }],
  [pickers.sltResources, [0], { t: '1' }],
  [pickers.sltChargeItem, [1, 'true'], { mn: '选择支出项目', m: 'true', t: '1' }],
  [pickers.sltChargeItem, [], { mn: '选择收入项目', m: 'false', t: '0' }],
  [pickers.sltGoods, ['out', 1], { m: 'true', issingle: 'true', inOutType: 'out' }],
  [pickers.sltGoods, ['', 'yes'], { issingle: 'false', inOutType: 'in' }],
  [pickers.sltStock, [], { attr: '', canshow: 'true', canuse: undefined, p: undefined, t: '选择仓库' }],
  [pickers.sltStock, ['', '调入仓', '1', 'false', 'true'], { attr: '1', canshow: 'false', canuse: 'true' }],
  [
    pickers.sltCustomer,
    ['客户 & 100%', true, { CustomerClassName: 'A&B=C' }],
    { t: '选择客户 & 100%', r: 'true', p: '{"CustomerClassName":"A&B=C"}' },
  ],
]
test.each(cases)('arguments become parameters %#', (pick, more, expected) => {
  pick('Slt', heard, ...more)
  for (const [key, value] of Object.entries(expected)) expect(opened().query[key]).toBe(value)
})
