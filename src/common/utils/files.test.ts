import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { takePictures } from '@/platform/pictures'
import { confirm, showActionSheet, showModal } from './feedback'
import { chooseImage, uploadFile } from './files'
import type { PermissionHelper } from './permissions'

vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), relaunch: vi.fn(), topPage: () => page }))
vi.mock('@/platform/pictures', () => ({ takePictures: vi.fn() }))
vi.mock('./feedback', () => ({
  confirm: vi.fn(async () => true),
  showModal: vi.fn(),
  showToast: vi.fn(),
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
    if (!init) return Promise.resolve(new Response(new Blob(['picture'])))
    const { ...fields } = Object.fromEntries(init.body as FormData) as Record<string, string>
    const name = fields.realfilename!
    expect((init.body as FormData).get(name)).toBeInstanceOf(Blob)
    delete fields[name]
    sent.push({ address, ...fields })
    return new Promise((resolve, reject) => {
      finish[name] = answer => (answer instanceof Error ? reject(answer) : resolve(answer))
    })
  })
})

const stored = (Id: number) =>
  Response.json({ Data: [{ Id, FileName: `${Id}.jpg`, DownloadUrl: '/bgimg/1', More: 1 }] })
const pictures = ['a.jpg', 'b.jpg', 'c.jpg'].map(name => ({ path: 'blob:' + name, name }))
const phone = (over: Partial<PermissionHelper> = {}) =>
  ({ isIOS: false, requestAndroid: async () => 1, gotoAppSetting() {}, ...over }) as PermissionHelper

test('a pick has ended when all its uploads have, in any order and with any outcome', async () => {
  vi.mocked(takePictures).mockResolvedValue(pictures)
  const startCb = vi.fn()
  const heard: number[] = []
  let files: unknown
  const run = chooseImage({ startCb, permision: phone() }, file => heard.push(file.Id)).then(all => (files = all))
  await vi.waitFor(() => expect(Object.keys(finish)).toHaveLength(3))
  expect(startCb).toHaveBeenCalledOnce()

  finish['c.jpg']!(stored(3))
  await vi.waitFor(() => expect(heard).toEqual([3]))
  expect(files).toBeUndefined()
  finish['b.jpg']!(new Error('no network'))
  finish['a.jpg']!(Response.json({ IsError: true, Msg: '文件太大' }))
  await vi.waitFor(() => expect(sent).toHaveLength(4))
  expect(confirm).toHaveBeenLastCalledWith('上传失败', undefined, undefined, '重新上传')
  expect(showModal).toHaveBeenCalledWith('文件太大')
  finish['b.jpg']!(stored(2))
  await run
  expect(files).toMatchObject([{ Id: 2 }, { Id: 3 }])
  expect(files).not.toHaveProperty('0.More')
})

test('pictures that do not get through can be given up', async () => {
  vi.mocked(takePictures).mockResolvedValue(pictures.slice(0, 1))
  vi.mocked(confirm).mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  const run = chooseImage({ permision: phone() })
  await vi.waitFor(() => expect(finish['a.jpg']).toBeDefined())
  finish['a.jpg']!(new Response('', { status: 502 }))
  expect(await run).toEqual([])
})

test.each([
  ['an ordinary page', undefined, { AttachTypeId: '0', TargetEntityGid: '' }],
  ['a page drawn in a web view', true, { AttachTypeId: '', TargetEntityGid: '0' }],
] as const)('a file without an owner: %s', async (_, web, owner) => {
  page = { entry: { web } }
  const done = vi.fn()
  const run = uploadFile({ filePath: 'blob:1', fileName: 's.png', t: 1 }, done)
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
  expect(vi.mocked(showModal).mock.calls).toEqual([[message]])
})

test('the first pick on Android says why; the explanation is remembered once pictures came', async () => {
  vi.mocked(takePictures).mockResolvedValue([])
  vi.mocked(confirm).mockResolvedValueOnce(false)
  await chooseImage({ permision: phone() })
  expect(takePictures).not.toHaveBeenCalled()

  vi.mocked(takePictures).mockRejectedValueOnce(new Error('refused'))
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
  await chooseImage({ permision: phone() })
  expect(store.get('hasRightByCamera')).toBe('true')

  vi.mocked(confirm).mockClear()
  vi.mocked(showActionSheet).mockClear()
  await chooseImage({ sourceTypeIndex: 0, count: 1 })
  expect(confirm).not.toHaveBeenCalled()
  expect(showActionSheet).not.toHaveBeenCalled()
  expect(takePictures).toHaveBeenLastCalledWith('camera', 1)
})
