import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { standIn } from '@/platform/watch'
import { callPhone, checkScanPermission, mapMethod, scanBarCode, startRecognize } from './device'
import { confirm, showActionSheet, showModal } from './feedback'
import { permissionHelper } from './permissions'

vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), topPage: vi.fn(), relaunch: vi.fn(), overlays: [] }))
vi.mock('./feedback', () => ({
  // agrees to everything but trying again
  confirm: vi.fn(async (...args: unknown[]) => args[3] !== '重试'),
  showModal: vi.fn(async () => {}),
  showToast: vi.fn(),
  showActionSheet: vi.fn(async () => '高德地图'),
}))

const phone = standIn as typeof standIn & { read(code: string): void; say(text: string): void }
const server = vi.fn()
/**
 * The sixth argument of `confirm` is the dialog's title, which tells the explanation before a
 * first use from the notice after a refusal.
 */
const asked = () => vi.mocked(confirm).mock.calls.map(call => call[5])

// A response body can be read only once, so each test gets a new one. Android is the default
// because `firstUse` skips its explanation on iOS.
beforeEach(() => {
  vi.clearAllMocks()
  store.clear()
  Object.assign(phone, { calls: [], permissions: {}, onlyWatch: true, place: undefined })
  vi.stubGlobal('fetch', server.mockResolvedValue(Response.json({ Data: '上海市黄浦区人民大道200号' })))
  vi.stubGlobal('webkitSpeechRecognition', class {})
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (Linux; Android 14)')
})

// Declining the explanation returns before the permission is checked and before the flag is
// stored, so the second scan explains itself again. The third finds the flag, which makes two
// dialogs for three scans.
test('the first scan on Android says why the camera is needed; consent is remembered', async () => {
  const onCode = vi.fn()
  vi.mocked(confirm).mockResolvedValueOnce(false)
  await scanBarCode(permissionHelper, onCode)
  expect(phone.calls).toEqual([])
  expect(store.get('hasRightByScanBar')).toBe('')

  phone.read('6901')
  await scanBarCode(permissionHelper, onCode)
  expect(onCode).toHaveBeenCalledWith('6901')
  expect(store.get('hasRightByScanBar')).toBe('true')

  phone.read('6902')
  await scanBarCode(permissionHelper, onCode)
  expect(asked()).toEqual(['权限使用说明', '权限使用说明'])
})

// Only -1 stops the call. An answer of 0 still shows the failure dialog, but `firstUse` goes on
// and the number is dialled.
test.each([
  ['Android', 1, ['权限使用说明'], 1],
  ['Android', 0, ['权限使用说明', '授权失败'], 1],
  ['Android', -1, ['权限使用说明', '授权失败'], 0],
  ['iPhone', 1, [], 1],
])('dialling on %s with the permission answered %i', async (system, permission, dialogs, dialled) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(system)
  phone.permissions.contact = permission
  await callPhone('13800000000')
  expect(asked()).toEqual(dialogs)
  expect(phone.calls).toHaveLength(dialled)
})

test('only speech input blames the microphone switch', async () => {
  phone.permissions.camera = 2
  await checkScanPermission(permissionHelper)
  expect(showModal).not.toHaveBeenCalled()
  expect(confirm).toHaveBeenCalledOnce()
})

// Speech is stricter than scanning or dialling: `startRecognize` goes on only with exactly 1, so 0
// ends it here although it would not stop a call.
test('speech starts only with a microphone that may be used', async () => {
  const onText = vi.fn()
  phone.permissions.record = 2
  await startRecognize(permissionHelper, onText)
  expect(showModal).toHaveBeenCalledWith('系统麦克风已关闭', undefined, '')
  phone.permissions.record = 0
  await startRecognize(permissionHelper, onText)
  expect(phone.calls).toEqual([])

  phone.permissions.record = 1
  phone.say('压缩机不启动')
  await startRecognize(permissionHelper, onText)
  expect(onText.mock.calls).toEqual([['压缩机不启动']])
})

const place = { longitude: 121.47, latitude: 31.23 }
// In each row exactly one callback runs, once. A missing address still counts as located and
// becomes an empty text, while a failed request for it ends in a refusal. The rows without a place
// or permission give no server answer, since `getLocation` returns before asking for an address.
test.each([
  [
    'a place with its address',
    place,
    1,
    () => Response.json({ Data: '人民大道' }),
    [121.47, 31.23, '人民大道'],
    undefined,
  ],
  ['a place without an address', place, 1, () => Response.json({ Data: null }), [121.47, 31.23, ''], undefined],
  ['no place', null, 1, undefined, undefined, expect.stringContaining('无法获取当前位置')],
  ['no permission', place, -1, undefined, undefined, '没有定位权限'],
  ['no answer about the address', place, 1, () => Promise.reject(new TypeError()), undefined, expect.any(String)],
])('locating ends in every case: %s', async (_, where, permission, answer, located, refused) => {
  Object.assign(phone, { place: where, permissions: { location: permission } })
  if (answer) server.mockImplementation(async () => answer())
  const [onLocated, onRefused] = [vi.fn(), vi.fn()]
  await mapMethod.getLocation(onLocated, onRefused)
  expect(onLocated.mock.calls).toEqual(located ? [located] : [])
  expect(onRefused.mock.calls).toEqual(refused ? [[refused]] : [])
})

test('a place opens in the map, whatever its name holds', async () => {
  expect(mapMethod.openLocation(' ', '')).toBe(false)
  expect(mapMethod.openLocation('A座', '')).toBeUndefined()
  expect(showActionSheet).not.toHaveBeenCalled()
  mapMethod.openLocation('A&B座 #2', '121.47,31.23')
  // `openLocation` does not hand back the promise of the map choice, so the test has to wait for
  // the call to reach the phone.
  await vi.waitFor(() => expect(phone.calls).toHaveLength(1))
  // Unescaped, the `&` would end the name at `A` and the `#` would cut off the position; parsing
  // the link shows that both values arrive whole.
  const opened = new URL(phone.calls[0]!.value as string)
  expect(Object.fromEntries(opened.searchParams)).toEqual({ name: 'A&B座 #2', position: '121.47,31.23' })
})
