/*
 * Checks how a contract's status is worded and coloured, and when two machine lines count as the
 * same machine.
 */
import { expect, test } from 'vitest'
import { contractStatus, serviceContract } from './kind'

// The two long states mark the limit: 18 characters show whole, while 19 are cut to 18 with dots
// added. A workflow id of 0 counts as none, and statuses without a tone give nothing at all.
test.each([
  [{ CurStatusName: '待审核' }, '待审核', 'yellow'],
  [{ CurStatusName: '待审核', WorkflowId: 0, WorkflowState: '等待' }, '待审核', 'yellow'],
  [
    { CurStatusName: '待审核', WorkflowId: 7, WorkflowState: '一二三四五六七八九十一二三四五六七八' },
    '一二三四五六七八九十一二三四五六七八',
    'yellow',
  ],
  [
    { CurStatusName: '待审核', WorkflowId: 7, WorkflowState: '一二三四五六七八九十一二三四五六七八九' },
    '一二三四五六七八九十一二三四五六七八...',
    'yellow',
  ],
  [{ CurStatusName: '待审核', WorkflowId: 7 }, '', 'yellow'],
  [{ CurStatusName: '将执行' }, '将执行', 'brown'],
  [{ CurStatusName: '已到期', WorkflowId: 7, WorkflowState: '完成' }, '已到期', 'red'],
  [{ CurStatusName: '草稿' }, undefined, undefined],
  [{}, undefined, undefined],
])('the status of %j shows as %s', (contract, text, tone) => {
  // Optional chaining turns a missing status into two undefined values, matching the last rows of
  // the table.
  const status = contractStatus(contract)
  expect([status?.t, status?.tone]).toEqual([text, tone])
})

test('a machine is covered once; lines entered by hand are never taken for one another', () => {
  // The empty first serial number must give way to the second, 'B2'. The ids 5 and '5' must match
  // although their types differ, whereas two lines without any device id must not.
  const { toLine, join } = serviceContract.lines[0]!
  const machine = { Id: 5, ProductSn1: '', ProductSn2: 'B2', ProductBrandId: 1, ProductBrandName: '远川' }
  const line = toLine(machine, {})
  expect(line).toMatchObject({ DeviceId: 5, ProductSn: 'B2', ProductBrandName: '远川', ProductModelName: '' })
  expect(join!(line, toLine({ ...machine, Id: '5' }, {}), {})).toBe(true)
  expect(join!(toLine({}, {}), toLine({}, {}), {})).toBe(false)
})
