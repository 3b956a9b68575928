import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { openPage, relaunch } from '@/shell/stack'
import { confirm, showActionSheet, showModal } from './feedback'
import { demand, getRequest, handleResponseStatus, postRequest } from './request'

vi.mock('@/shell/stack', () => ({ openPage: vi.fn(), relaunch: vi.fn(), overlays: [], topPage: () => front }))
vi.mock('./feedback', () => ({ confirm: vi.fn(), showModal: vi.fn(), showActionSheet: vi.fn() }))

let front: { worker: { isClosed: boolean } }

let sent: { address: string; authorization: string; body: any }[]
let answers: (() => Response | Promise<Response>)[]
let steps: string[]

const envelope =
  (body: object, status = 200) =>
  () =>
    Response.json(body, { status })
const timedOut = () => Promise.reject(new DOMException('', 'TimeoutError'))
/** As WebKit and older Chromes end a request whose time is up. */
const cutOff = () => Promise.reject(new DOMException('Fetch is aborted', 'AbortError'))
const offline = () => Promise.reject(new TypeError('Failed to fetch'))
const proxyPage = () => new Response('<html>', { status: 502 })

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  store.set('token', 't1')
  front = { worker: { isClosed: false } }
  sent = []
  steps = []
  vi.stubGlobal('fetch', (address: string, { headers, body }: RequestInit) => {
    const { Authorization } = headers as Record<string, string>
    sent.push({ address, authorization: Authorization!, body: body && JSON.parse(String(body)) })
    return answers.shift()!()
  })
  for (const dialog of [confirm, showModal])
    vi.mocked(dialog as (text: string) => unknown).mockImplementation(text => {
      steps.push(text)
      return Promise.resolve(true)
    })
})

const onSuccess = () => steps.push('success')
const onComplete = () => steps.push('complete')

test.each([
  ['a result', envelope({ IsError: false, Data: 1 }), ['success'], ['success']],
  ['a result with a bad status', envelope({ IsError: false, Data: 1 }, 500), ['success'], ['success']],
  ['the end of the session', envelope({ IsError: true, ErrorCode: 10000, Msg: 'x' }), [], []],
  ['work already done', envelope({ IsError: true, ErrorCode: 20001, Msg: 'x' }), ['x'], ['success']],
  ['a refusal', envelope({ IsError: true, ErrorCode: 7, Msg: 'a<br>b<br>c' }), ['a<br>b<br>c'], ['a\nb<br>c']],
  ['no network', offline, ['网络未连接，请检查网络设置！'], ['网络未连接，请检查网络设置！']],
  ['no answer in time', timedOut, [], ['请求超时，请稍后重试！']],
  ['a time-out by another name', cutOff, [], ['请求超时，请稍后重试！']],
  ['the page of a proxy', proxyPage, [], ['请求失败，请重试！']],
  ["a gateway's own JSON", envelope({ message: 'Bad Gateway' }, 502), [], ['请求失败，请重试！']],
  ['no body', () => new Response(''), [], ['请求失败，请重试！']],
])('%s is told, and completes once', async (_, answer, read, written) => {
  answers = [answer, answer]
  await getRequest('a/get', { gid: 'g 1' }, onSuccess, onComplete)
  expect(steps).toEqual([...read, 'complete'])
  steps = []
  store.set('token', 't1')
  await postRequest('a/update', { Id: 1 }, onSuccess, onComplete)
  expect(steps).toEqual([...written, 'complete'])
  expect(sent.map(({ address }) => address)).toEqual(['/api/a/get?gid=g+1', '/api/a/update'])
  expect(sent[1]).toMatchObject({ authorization: 'OAuth t1', body: { Id: 1, deviceType: 'OmbrelayiPhone版' } })
})

const refusal = envelope({ IsError: true, ErrorCode: 7, Msg: '系统繁忙' })

test.each([
  ['no network', offline, '网络未连接，请检查网络设置！', 'success'],
  ['no answer in time', timedOut, '请求超时，请稍后重试！', 'success'],
  ['the page of a proxy', proxyPage, '请求失败，请重试！', 'success'],
  ['a refusal', refusal, '系统繁忙', 'error'],
])('who waits for a read hears of %s; what got no answer is tried again', async (_, failure, message, end) => {
  answers = [failure, envelope({ Data: 1 })]
  expect(await demand('a/get')).toMatchObject({ end })
  expect(steps).toEqual([message])
})

test.each([
  [true, 'success'],
  [false, 'none'],
])('reads that fail side by side ask once: %s', async (isRetried, end) => {
  answers = [timedOut, timedOut, envelope({ Data: 1 }), envelope({ Data: 2 })]
  vi.mocked(confirm).mockImplementation(() => new Promise(resolve => setTimeout(resolve, 0, isRetried)))
  expect(await Promise.all([demand('a/get'), demand('b/get')])).toMatchObject([{ end }, { end }])
  expect(confirm).toHaveBeenCalledOnce()
})

test.each([
  ['no network', offline],
  ['a refusal', refusal],
])('%s is not told once the page that read has been left', async (_, failure) => {
  answers = [failure, failure]
  const reads = [getRequest('a/get', {}, onSuccess, onComplete), demand('a/get')]
  front.worker.isClosed = true
  front = { worker: { isClosed: false } }
  await Promise.all(reads)
  expect(steps).toEqual(['complete'])
})

test('the end of the session empties the store once; a late answer spares the next session', async () => {
  store.set('HostUrl', 'https://other/')
  answers = [envelope({ IsError: true, ErrorCode: 10000 })]
  await getRequest('a/get')
  expect(localStorage).toHaveLength(0)
  expect(relaunch).toHaveBeenCalledWith('/pages/index/index')

  store.set('token', 't1')
  answers = [
    () => {
      store.set('token', 't2')
      return Response.json({ IsError: true, ErrorCode: 10000 })
    },
  ]
  await getRequest('a/get')
  expect(store.get('token')).toBe('t2')
})

test('a caller that stumbles over its answer is told that the request has ended', async () => {
  answers = [envelope({ Data: null })]
  const crash = getRequest('a/get', {}, ({ Data }) => Data.Name, onComplete)
  await expect(crash).rejects.toThrow()
  expect(steps).toEqual(['complete'])
})

const duplicate = (ErrorCode: number) => envelope({ IsError: true, ErrorCode, Msg: '已存在' })

test('a second customer of the same name and number is stored when the user insists on both', async () => {
  answers = [duplicate(-20000120), duplicate(-20000121), envelope({ Data: {} })]
  vi.mocked(showActionSheet).mockResolvedValue('确定')
  const { end } = await postRequest('customer/create', { Name: '王 & 李' }, onSuccess, onComplete)
  expect(end).toBe('success')
  expect(steps).toEqual(['complete', 'complete', 'success', 'complete'])
  expect(sent.map(({ body }) => [body.IgnoreDuplicateName, body.IgnoreDuplicateMobile])).toEqual([
    [undefined, undefined],
    [true, undefined],
    [true, true],
  ])
})

test.each([
  [-20000120, '/pages/customers/customer/index?f=1&d=%E7%8E%8B%20%26'],
  [-20000121, '/pages/customers/customer/index?f=2&d=139'],
  [-20000122, '/pages/basics/goods/goods?f=1&d=%E7%8E%8B%20%26'],
])('the records that a duplicate %i resembles can be looked at', async (code, list) => {
  answers = [duplicate(code)]
  vi.mocked(showActionSheet).mockResolvedValue('查看详情')
  const { end } = await postRequest('any/create', { Name: '王 &', Tel: '139' })
  expect(end).toBe('error')
  expect(sent).toHaveLength(1)
  expect(openPage).toHaveBeenCalledWith(list)
})

test.each([
  [204, true, '…'],
  [404, true, '请求的资源未找到。'],
  [502, true, '服务器内部错误。'],
  [302, true, '未知错误，状态码：302'],
  [500, false, '数据加载失败，请重试。'],
  [undefined, false, '数据加载失败，请重试。'],
])('a list says what status %s means', (statusCode, hasBody, text) => {
  const list = { loadingText: '…' }
  handleResponseStatus({ statusCode, errMsg: '', ...(hasBody && { data: { Data: null } }) }, list)
  expect(list.loadingText).toBe(text)
})
