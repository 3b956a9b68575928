/*
 * Checks deleting, auditing and un-auditing with the page stack and dialogs mocked, while requests
 * run through the real request code down to a stubbed `fetch`. A test sets the server's answer,
 * calls an action and compares what it resolves with what was sent, asked or opened. The mocks are
 * shared, so `beforeEach` wipes their calls and restores the default answer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/shell/stack'
import { pageMap } from '@/shell/pageMap'
import { auditing, delData, getModulePath, unAuditing, type AuditOptions } from './documents'
import { confirm, showToast } from './feedback'

vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), topPage: vi.fn(), overlays: [], relaunch: vi.fn() }))
/**
 * Mock factories are hoisted above the imports, so the spy that one of them uses is hoisted too.
 */
const hide = vi.hoisted(() => vi.fn())
vi.mock('./feedback', () => ({
  confirm: vi.fn(async () => true),
  showModal: vi.fn(),
  showToast: vi.fn(),
  showLoading: () => hide,
}))

const server = vi.fn()
beforeEach(() => {
  vi.clearAllMocks()
  // A body can be read only once and every call gets this same response, so a test that sends
  // twice sets a new answer in between.
  server.mockResolvedValue(Response.json({ IsError: false, Data: [{ Gid: 'g1', CurStatus: 1 }] }))
  vi.stubGlobal('fetch', server)
})
const sent = () => ({ path: server.mock.lastCall![0], ...JSON.parse(server.mock.lastCall![1].body) })
const stockIn: AuditOptions = { moduleName: '入库单', Target: 'StockIn', baseApi: 'stockin', IsEnableApproval: false }

test('a deleted record is told once the back end has deleted it, a refused one is not', async () => {
  expect(await delData('stockin/delete', 'g1', '入库单')).toBe(true)
  expect(sent()).toMatchObject({ path: '/api/stockin/delete', ids: ['g1'] })
  expect(showToast).toHaveBeenCalledWith('删除成功！')

  vi.mocked(showToast).mockClear()
  server.mockResolvedValue(Response.json({ IsError: true, Msg: '已审核的单据不能删除！' }))
  expect(await delData('stockin/delete', 'g1', '入库单')).toBe(false)
  expect(showToast).not.toHaveBeenCalled()
  // One call for the deleted record and one for the refused: the busy sign goes away either way.
  expect(hide).toHaveBeenCalledTimes(2)

  server.mockClear()
  vi.mocked(confirm).mockResolvedValueOnce(false)
  expect(await delData('stockin/delete', 'g1', '入库单')).toBe(false)
  expect(server).not.toHaveBeenCalled()
})

const audited = { Gid: 'g1', CurStatus: 1 }
// `moveRecord` passes `Data` to `Change.to`: a record comes back as its JSON text, anything else
// here as null and -1.
test.each([
  ['a list', { Data: [audited] }, [JSON.stringify(audited)]],
  ['one record', { Data: audited }, [JSON.stringify(audited)]],
  ['true', { Data: true }, [null, -1]],
  ['an empty list', { Data: [] }, [null, -1]],
  ['an error that counts as done', { IsError: true, ErrorCode: 20001, Data: null }, [null, -1]],
])('a direct audit answered with %s tells the record, or has it read again', async (_, answer, change) => {
  server.mockResolvedValue(Response.json(answer))
  expect(await auditing(stockIn, { Gid: 'g1', CurStatus: 0 }, vi.fn())).toEqual(change)
  expect(sent()).toMatchObject({ path: '/api/stockin/auditing', ids: ['g1'] })
  expect(openPage).not.toHaveBeenCalled()
})

// Only 领退单 is renamed: 领良品 makes it 领料单, any other type 退料单.
test.each([
  ['领良品', '确定要反审核该领料单吗？'],
  ['退废品', '确定要反审核该退料单吗？'],
])('a note of materials is named by its type: %s', async (TypeName, question) => {
  await unAuditing({ ...stockIn, moduleName: '领退单' }, { Gid: 'g1', TypeName }, vi.fn())
  expect(confirm).toHaveBeenCalledWith(question)
})

test('under approval a page takes the decision, without a question or a request', async () => {
  const heard = vi.fn()
  // Unencoded, the & in the remark would cut the record short in the query.
  const record = { Gid: 'g1', Remark: '50% & 更多' }
  const options = { ...stockIn, IsEnableApproval: true }
  expect(await auditing(options, record, heard)).toBeUndefined()
  // `moduleCode` changes only `cb`; without it, as in the call above, `cb` ends in the base path.
  await unAuditing({ ...options, moduleCode: 'pending' }, record, heard)
  const d = encodeURIComponent(JSON.stringify(record))
  expect(vi.mocked(openPage).mock.calls).toEqual([
    [`/pages/public/approval?cb=ModifyCbstockin&baseApi=stockin&d=${d}`, heard],
    [`/pages/public/reject?cb=ModifyCbpending&baseApi=stockin&Target=StockIn&d=${d}`, heard],
  ])
  expect(confirm).not.toHaveBeenCalled()
  expect(server).not.toHaveBeenCalled()
})

test('kinds lead to folders that have a view page', () => {
  expect(getModulePath('ServiceList')).toBe('/pages/services/')
  // `constructor` is inherited by every plain object, so a lookup without the own-property check
  // would find it.
  for (const none of ['CustomerList', 'constructor', '', undefined]) expect(getModulePath(none)).toBe('')
  for (const kind of ['StockIn', 'ArrearageHedging', 'TransferAccount', 'FeedBack', 'ServiceContract'])
    expect(pageMap.has(getModulePath(kind).slice(1) + 'view'), kind).toBe(true)
})
