import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { standIn } from '@/platform/watch'
import { openPage, setTabDot } from '@/shell/stack'
import { version } from '../../../package.json'
import { startPush } from './push'

vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), setTabDot: vi.fn(), relaunch: vi.fn(), overlays: [] }))

const phone = standIn as typeof standIn & { push(type: string, payload: unknown, aps?: unknown): void }
const server = vi.fn()
const runsOn = (agent: string) => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  phone.calls.length = 0
  vi.stubGlobal('fetch', server.mockResolvedValue(Response.json({ Data: null })))
  runsOn('Mozilla/5.0 (Linux; Android 14; M2012K11AC Build/UKQ1)')
})
afterEach(() => vi.useRealTimers())

test('a signed-in phone tells the back end its push address at every start, and hears each message once', async () => {
  phone.clientId = 'c1'
  await startPush()
  expect(server).not.toHaveBeenCalled()
  store.set('token', 't')
  await startPush()
  await vi.waitFor(() => expect(server).toHaveBeenCalledOnce())
  expect(JSON.parse(server.mock.lastCall![1].body)).toMatchObject({
    ClientId: 'c1',
    ClientType: 'Android',
    ClientModel: 'M2012K11AC',
    AppVersion: version,
  })
  phone.push('click', { TargetEntityType: 'StockIn', TargetEntityGid: 'g1', TargetEntityId: 12 })
  vi.runAllTimers()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    '/pages/stocks/stockin/view?d=' + encodeURIComponent('{"Gid":"g1","Id":12}'),
  )
})

test.each([
  ['no payload', undefined],
  ['text that is no record', '12'],
  ['broken text', '{"TargetEntityGid"'],
  ['no record named', { TargetEntityType: 'StockIn' }],
  ['a kind without pages', { TargetEntityType: 'CustomerList', TargetEntityGid: 'g1' }],
])('a tapped message opens nothing with %s', (_, payload) => {
  phone.push('click', payload)
  vi.runAllTimers()
  expect(openPage).not.toHaveBeenCalled()
})

test('a message that arrives becomes a notification whose tap opens the record', () => {
  store.set('token', '')
  phone.push('receive', { Title: '给上一位用户的消息' })
  expect(phone.calls).toEqual([])

  store.set('token', 't')
  phone.push(
    'receive',
    '{"Title":"待审核","Content":"入库单 RK001","TargetEntityType":"StockIn","TargetEntityGid":"g1"}',
  )
  const { title, content, payload } = phone.calls[0]!.value as Record<string, string>
  expect({ title, content }).toEqual({ title: '待审核', content: '入库单 RK001' })
  phone.push('click', payload)
  vi.runAllTimers()
  expect(openPage).toHaveBeenCalledOnce()

  phone.calls.length = 0
  vi.mocked(setTabDot).mockClear()
  runsOn('iPhone')
  phone.push('receive', { Title: '待审核' }, { alert: '待审核' })
  expect(phone.calls).toEqual([])
  expect(setTabDot).toHaveBeenCalledWith(1, true)
})
