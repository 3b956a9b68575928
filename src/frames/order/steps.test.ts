/*
 * Checks where an order can be sent back to and where it can be sent on, by status and by the
 * company's settings. The settings are written to the store under 'userdata' before the steps are
 * asked for, so each case sets them first. Option texts are joined with blanks, which makes their
 * order part of what is checked.
 */
import { expect, test } from 'vitest'
import { store } from '@/platform/store'
import { install, service } from './kinds'
import { nextSteps, presetOf, stepAfter } from './nextSteps'

const steps = ['Test', 'Offer', 'Dispatch', 'Quality', 'Pickup', 'Call', 'Shut'].map(name => 'ServiceEnable' + name)
const setUp = (on: boolean) => {
  const SystemSet = Object.fromEntries(steps.map(name => [name, on]))
  store.set('userdata', JSON.stringify({ SystemSet }))
}
const words = (options: { text: string }[]) => options.map(({ text }) => text).join(' ')

/**
 * Shared tail of the rows below; status 7 is spelled out because it says 调度派工 where this says
 * 调度中心.
 */
const before6 = '工单处理 调度中心 修品检测 服务报价'
// Columns: status, targets with every setting on, targets with every setting off. The second call
// passes the status as a string, which has to work like the number.
test.each([
  [0, '', ''],
  [1, '修品检测', ''],
  [2, '修品检测 服务报价', ''],
  [31, '', ''],
  [3, '调度中心 修品检测 服务报价', ''],
  [5, before6, '工单处理'],
  [6, '修品质检 ' + before6, '工单处理'],
  [7, '客户结算 修品质检 工单处理 调度派工 修品检测 服务报价', '客户结算 工单处理'],
  [8, '取机发货 客户结算 修品质检 ' + before6, '客户结算 工单处理'],
  [9, '业务回访 取机发货 客户结算 修品质检 ' + before6, '客户结算 工单处理'],
  [10, '审核关闭 业务回访 取机发货 客户结算 修品质检 ' + before6, '客户结算 工单处理'],
  [11, '', ''],
])('an order in status %i goes back to', (CurStatus, all, least) => {
  setUp(true)
  expect(words(service.earlierSteps({ CurStatus }))).toBe(all)
  setUp(false)
  expect(words(service.earlierSteps({ CurStatus: String(CurStatus) }))).toBe(least)
})

// The text outranks a conflicting number: 待结算 with 9 offers only what precedes settlement.
test.each([
  [{ CurStatusName: '待审核' }, '安装施工 安装结算 安装回访'],
  [{ CurStatusName: '待结算', CurStatus: 9 }, '安装施工'],
  [{ CurStatusName: '已取消', CurStatus: 10 }, ''],
  [{}, ''],
])('the status text says where %o goes back to', (order, targets) => {
  expect(words(install.earlierSteps(order))).toBe(targets)
})

test('installation orders go back by a table of their own, whatever the settings', () => {
  setUp(false)
  expect(install.earlierSteps({ CurStatus: 9 })).toEqual([
    { text: '安装施工', value: '处理中' },
    { text: '安装结算', value: '待结算' },
    { text: '安装回访', value: '待回访' },
  ])
  expect(install.earlierSteps({ CurStatus: 3 })).toEqual([])
})

// Status 2 has no 默认当前环节, so its preset moves on to 3; the others keep the status as given, '3'
// remaining a string.
test.each([
  [0, '默认当前环节 工单处理 服务报价 调度中心', 0],
  [1, '默认当前环节 工单处理 修品检测 调度中心', 1],
  [2, '工单处理 修品检测 服务报价', 3],
  ['3', '默认当前环节 修品检测 服务报价 调度中心', '3'],
])('an order in status %s is sent on to', (status, offered, first) => {
  setUp(true)
  const options = nextSteps(status)
  expect(words(options)).toBe(offered)
  expect(stepAfter(presetOf(options), status)).toBe(first)
})
