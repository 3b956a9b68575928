/*
 * Drives picking and uploading pictures against a `fetch` that leaves each upload pending until
 * the test settles it. A test starts a run without awaiting it, waits until `sent` holds the
 * expected number of uploads, answers them by file name through `finish`, and only then awaits the
 * run. Awaiting earlier would hang. The dialogs are mocked, but the progress display is the real
 * one in `document.body`. `page`, `sent` and `finish` are renewed before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { takePictures } from '@/platform/pictures'
import { overlays } from '@/shell/stack'
import { confirm, showActionSheet, showSuccess } from './feedback'
import { chooseImage, uploadFile } from './files'
import type { PermissionHelper } from './permissions'

// `topPage` reads `page` when it is called, so a test can switch to a web view page by assigning
// it.
vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), relaunch: vi.fn(), topPage: () => page, overlays: [] }))
// Pictures pass through unshrunk and keep their names, which serve as the keys of `finish`.
vi.mock('@/platform/pictures', () => ({ takePictures: vi.fn(), shrinkPictures: async (picked: unknown) => picked }))
// By default `confirm` says yes, which after a failed upload means sending again; a test that
// wants to give up must queue a false.
vi.mock('./feedback', () => ({
  confirm: vi.fn(async () => true),
  showSuccess: vi.fn(),
  showActionSheet: vi.fn(async () => '从相册选择'),
  showLoading: () => () => {},
}))

let page: { entry: { web?: true } }
let sent: Record<string, string>[]
/** Lets the upload of one file end. */
let finish: Record<string, (answer: Response | Error) => void>

beforeEach(() => {
  vi.clearAllMocks()
  store.clear()
  store.set('token', 't1')
  page = { entry: {} }
  sent = []
  finish = {}
  vi.stubGlobal('fetch', (address: string, init?: RequestInit) => {
    // A call without options is the upload code reading the picture itself from its blob address;
    // it is answered at once and not counted in `sent`.
    if (!init) return Promise.resolve(new Response(new Blob(['picture'])))
    const { ...fields } = Object.fromEntries(init.body as FormData) as Record<string, string>
    // The form carries the file under its own name, so `realfilename` tells which part is the
    // file. That part is taken out below, leaving plain text fields to compare.
    const name = fields.realfilename!
    expect((init.body as FormData).get(name)).toBeInstanceOf(Blob)
    delete fields[name]
    sent.push({ address, ...fields })
    return new Promise((resolve, reject) => {
      // Like the real `fetch`, an abort rejects the pending request; without this, the tests that
      // stop or time out an upload would never go on.
      init.signal!.addEventListener('abort', reject)
      // Sending a file again replaces its entry, so the same `finish` call then settles the newer
      // request.
      finish[name] = answer => (answer instanceof Error ? reject(answer) : resolve(answer))
    })
  })
})

/**
 * `More` is a field that `asAttachment` must drop from the result.
 */
const stored = (Id: number) =>
  Response.json({ Data: [{ Id, FileName: `${Id}.jpg`, DownloadUrl: '/bgimg/1', More: 1 }] })
const pictures = ['a.jpg', 'b.jpg', 'c.jpg', 'd.jpg'].map(name => ({ path: 'blob:' + name, name }))
const phone = (over: Partial<PermissionHelper> = {}) =>
  ({ isIOS: false, requestAndroid: async () => 1, gotoAppSetting() {}, ...over }) as PermissionHelper

/**
 * `sent` only grows, so one upload too many before the check also fails the wait.
 */
const started = (count: number) => vi.waitUntil(() => sent.length === count, 10_000)
const asked = () => vi.mocked(confirm).mock.calls.map(([message]) => message)
function choose(count: number) {
  vi.mocked(takePictures).mockResolvedValue(pictures.slice(0, count))
  // On iOS the explanation before the first pick is skipped, so `asked()` holds only questions
  // about the uploads.
  return chooseImage({ permision: phone({ isIOS: true }) })
}

test('pictures go a few at a time, and come back in the order in which they were chosen', async () => {
  const run = choose(4)
  await started(3)
  expect(Object.keys(finish)).toEqual(['a.jpg', 'b.jpg', 'c.jpg'])
  // Three run at once; the end of c makes room for d, the fourth request. The answers arrive as 3,
  // 4, 2, 1, yet the result must be 1, 2, 3, 4.
  finish['c.jpg']!(stored(3))
  await started(4)
  expect(document.body.textContent).toContain('上传中... 1/4')
  finish['d.jpg']!(stored(4))
  finish['b.jpg']!(stored(2))
  finish['a.jpg']!(stored(1))
  const files = await run
  expect(files.map(({ Id }) => Id)).toEqual([1, 2, 3, 4])
  expect(files).not.toHaveProperty('0.More')
  expect(document.body.textContent).toBe('')
})

const left = '还有 1 张图片没有上传。'
test.each([
  ['no network', () => finish['b.jpg']!(new Error('no network')), `上传失败\n${left}`],
  ['a server error', () => finish['b.jpg']!(new Response('', { status: 502 })), `上传失败\n${left}`],
  ['a refusal', () => finish['b.jpg']!(Response.json({ IsError: true, Msg: '系统繁忙' })), `系统繁忙\n${left}`],
  ['a stop by the button', () => document.querySelector('button')!.click(), left],
  ['a stop by Back', () => overlays.at(-1)!(), left],
])('after %s the missing picture is offered again, until it is given up', async (_, mishap, question) => {
  // Yes to the first question sends the missing picture again, no to the second ends the loop with
  // what is stored.
  vi.mocked(confirm).mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  const run = choose(2)
  await started(2)
  finish['a.jpg']!(stored(1))
  mishap()
  await started(3)
  // a.jpg is stored already, so the second round holds b.jpg alone.
  expect(sent[2]!.realfilename).toBe('b.jpg')
  mishap()
  expect(await run).toMatchObject([{ Id: 1 }])
  // A stop is no failure and adds no reason, so its question has just the line with the count.
  expect(asked()).toEqual([question, question])
  expect(showSuccess).not.toHaveBeenCalled()
})

test('an upload that finds the session ended leads to the login page without a word', async () => {
  const run = choose(1)
  await started(1)
  finish['a.jpg']!(Response.json({ IsError: true, ErrorCode: 10000, Msg: '登录已过期' }))
  expect(await run).toEqual([])
  // The loop compares the token with the one it began with; 't1' has become empty, so it breaks
  // off before asking.
  expect(store.get('token')).toBe('')
  expect(asked()).toEqual([])
})

test.each([
  ['an ordinary page waits, and says that it is done', undefined, [], 1],
  ['a page drawn in a web view gives up, and never says so', true, [`上传失败\n${left}`], 0],
] as const)('an upload that takes more than a minute: %s', async (_, web, questions, toasts) => {
  page = { entry: { web } }
  const minute = new AbortController()
  // Only the first timeout is under the test's control; a repeated upload gets a real one.
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(minute.signal)
  const run = choose(1)
  await started(1)
  minute.abort()
  // The web view page asks once and, told yes, sends again: two requests. The ordinary page
  // ignores the abort and stays at one.
  await started(1 + questions.length)
  finish['a.jpg']!(stored(1))
  expect(await run).toHaveLength(1)
  expect(asked()).toEqual(questions)
  expect(showSuccess).toHaveBeenCalledTimes(toasts)
  // Clearing mocks in `beforeEach` does not undo a spy, so the real timeout is put back here.
  vi.mocked(AbortSignal.timeout).mockRestore()
})

test.each([
  ['an ordinary page', undefined, { AttachTypeId: '0', TargetEntityGid: '' }],
  ['a page drawn in a web view', true, { AttachTypeId: '', TargetEntityGid: '0' }],
] as const)('a file without an owner: %s', async (_, web, owner) => {
  page = { entry: { web } }
  const done = vi.fn()
  const run = uploadFile({ filePath: 'blob:1', fileName: 's.png', t: 1 }, done)
  // The entry appears only after the picture has been read, so it cannot be answered straight
  // away.
  await vi.waitFor(() => expect(finish['s.png']).toBeDefined())
  finish['s.png']!(stored(1))
  await run
  expect(done).toHaveBeenCalledOnce()
  expect(sent).toEqual([
    expect.objectContaining({
      address: '/api/files/FileUploader4zevq.ashx',
      chunk: '0',
      chunks: '1',
      accesstoken: 't1',
      TargetEntityType: '',
      ...owner,
    }),
  ])
})

// Only a refusal brings its own message; the other answers fall back to the general one.
test.each([
  ['a refusal', () => Response.json({ IsError: true, Msg: '文件太大' }), '文件太大'],
  ['a server error', () => new Response('', { status: 502 }), '上传失败'],
  ['a page of a proxy', () => new Response('<html>'), '上传失败'],
  ['a success without a file', () => Response.json({ Data: null }), '上传失败'],
])('%s is shown and calls nothing back', async (_, answer, message) => {
  const done = vi.fn()
  const run = uploadFile({ filePath: 'blob:1', fileName: 's.png', targetType: 'local' }, done)
  await vi.waitFor(() => expect(finish['s.png']).toBeDefined())
  finish['s.png']!(answer())
  await run
  expect(sent[0]!.address).toBe('/api/FileUploader.ashx')
  expect(done).not.toHaveBeenCalled()
  expect(asked()).toEqual([message])
})

test('the first pick on Android says why; the explanation is remembered once pictures came', async () => {
  vi.mocked(takePictures).mockResolvedValue([])
  vi.mocked(confirm).mockResolvedValueOnce(false)
  await chooseImage({ permision: phone() })
  // Declining the explanation ends the attempt before any source is chosen.
  expect(takePictures).not.toHaveBeenCalled()

  vi.mocked(takePictures).mockRejectedValueOnce(new Error('refused'))
  // The pick fails and the permission is refused (-1), so nothing is remembered and the next
  // attempt explains again.
  await chooseImage({ permision: phone({ requestAndroid: async () => -1 }) })
  expect(confirm).toHaveBeenLastCalledWith(
    '需要从您的相机或相册获取图片，请在设置界面打开相关权限',
    expect.anything(),
    undefined,
    '设置',
    '取消',
    '授权失败',
  )
  expect(store.get('hasRightByCamera')).toBe('')

  vi.mocked(takePictures).mockRejectedValueOnce(new Error('refused'))
  // Permission granted after a failed pick is remembered as well, even though no picture came.
  await chooseImage({ permision: phone() })
  expect(store.get('hasRightByCamera')).toBe('true')

  vi.mocked(confirm).mockClear()
  vi.mocked(showActionSheet).mockClear()
  // The stored consent skips the question, and a fixed source, 0 for the camera, skips the sheet.
  await chooseImage({ sourceTypeIndex: 0, count: 1 })
  expect(confirm).not.toHaveBeenCalled()
  expect(showActionSheet).not.toHaveBeenCalled()
  expect(takePictures).toHaveBeenLastCalledWith('camera', 1)
})
