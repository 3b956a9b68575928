import { transport } from '@/platform/http'
import type { PagePath } from '@/shell/pageMap'
import { openPage, topPage } from '@/shell/stack'
import { target } from '@/shell/target'
import type { ApiResponse, Body } from '../types'
import { AppModuleName, AppName, hostUrl } from './constants'
import { confirm, showActionSheet, showLoading, showModal } from './feedback'
import { endSession, getToken, isAndroid } from './session'
import { same } from './text'

/** What became of one request, as the completion callback sees it. `data` is absent when no answer came. */
export interface TransportResult {
  statusCode?: number
  data?: ApiResponse
  errMsg: string
}

/** How a request ended: as asked, refused by the back end, or without any answer. */
export type Outcome<T = any> =
  | { end: 'success'; res: ApiResponse<T>; result: TransportResult }
  | { end: 'error'; res: ApiResponse<T>; result: TransportResult }
  | { end: 'none'; res?: undefined; result: TransportResult }

type OnSuccess<T> = (res: ApiResponse<T>) => void
type OnComplete = (result: TransportResult) => void

const timeout = 60_000
const sessionEnded = 10000
/** The back end reports these as errors although the work is done. */
const doneAllTheSame = [20001, 10000002]

const lostConnection = '网络未连接，请检查网络设置！'

interface Duplicate {
  list: PagePath
  /** by which field the list looks for the twins */
  f: 1 | 2
  key: 'Name' | 'Tel'
  hint: string
  allow: Record<string, boolean>
}
const toCustomers = (what: string) =>
  `点击‘查看详情’将跳转到客户档案界面，点击‘确定’将新建${what}客户，点击‘取消’按钮，停留当前页面`
const duplicates: Record<number, Duplicate> = {
  [-20000120]: {
    list: '/pages/customers/customer/index',
    f: 1,
    key: 'Name',
    hint: toCustomers('同名'),
    allow: { IgnoreDuplicateName: true },
  },
  [-20000121]: {
    list: '/pages/customers/customer/index',
    f: 2,
    key: 'Tel',
    hint: toCustomers('联系电话相同'),
    allow: { IgnoreDuplicateMobile: true },
  },
  [-20000122]: {
    list: '/pages/basics/goods/goods',
    f: 1,
    key: 'Name',
    hint: '点击‘查看详情’将跳转到货品目录界面，点击‘确定’将新建同名货品，点击‘取消’按钮，停留当前页面',
    allow: { IsFromWeb: false },
  },
}

/** A proxy's error page or an empty body is no answer of the back end. */
const isEnvelope = (body: unknown): body is ApiResponse =>
  !!body && typeof body === 'object' && ('IsError' in body || 'Data' in body || 'ErrorCode' in body)

async function exchange(path: string, init: RequestInit, token: string): Promise<TransportResult> {
  const headers = { 'Content-Type': 'application/json', Authorization: 'OAuth ' + token }
  try {
    const answer = await transport(hostUrl() + path, { ...init, headers, signal: AbortSignal.timeout(timeout) })
    const body = await answer.json().catch(error => {
      if (error instanceof SyntaxError) return undefined
      throw error
    })
    return isEnvelope(body)
      ? { statusCode: answer.status, data: body, errMsg: 'request:ok' }
      : { errMsg: 'request:fail no envelope' }
  } catch (error) {
    // only the time limit aborts a request, but WebKit and older Chromes do not give that as the reason
    return ['TimeoutError', 'AbortError'].includes((error as Error).name)
      ? { errMsg: 'request:fail timeout' }
      : { statusCode: 0, errMsg: 'request:fail socket hang up' }
  }
}

const queryText = (params: Record<string, unknown>) => {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null)
  return given.length ? '?' + new URLSearchParams(given.map(([key, value]) => [key, String(value)])) : ''
}

export const endsSession = (res?: ApiResponse) => !!res?.IsError && same(res.ErrorCode, sessionEnded)

/** An answer to an older session must not end the one that has started since. */
export function endSessionOf(token: string) {
  if (token === getToken()) endSession()
}

async function read<T>(path: string, params: object | null | undefined, token: string) {
  const outcome = judge<T>(await exchange(path + queryText({ ...params }), { method: 'GET' }, token), [])
  if (endsSession(outcome.res)) endSessionOf(token)
  return outcome
}

/** Returns a test of whether the user has left the page that reads now; nobody wants to hear of its failures then. */
function watchReader() {
  const reader = topPage()?.worker
  return () => !!reader?.isClosed
}

function tellRefusal(outcome: Outcome) {
  if (outcome.end === 'error' && !endsSession(outcome.res)) confirm(outcome.res.Msg ?? '')
}

/**
 * Reads for a page that shows a failure itself: a timeout or a proxy's error page is not told here.
 * Callbacks and the answered promise say the same; use what reads better.
 */
export async function getRequest<T = any>(
  path: string,
  params?: object | null,
  onSuccess?: OnSuccess<T>,
  onComplete?: OnComplete,
  anonymous?: number | string,
): Promise<Outcome<T>> {
  const hasLeft = watchReader()
  const outcome = await read<T>(path, params, Number(anonymous) === 1 ? '' : getToken())
  try {
    if (outcome.end === 'success') onSuccess?.(outcome.res)
    else if (hasLeft()) return outcome
    else if (outcome.result.statusCode === 0) showModal(lostConnection)
    else tellRefusal(outcome)
  } finally {
    onComplete?.(outcome.result)
  }
  return outcome
}

/** Reads that fail side by side share one question, and its answer. */
let retrying: Promise<boolean> | undefined
function askRetry({ errMsg }: TransportResult) {
  retrying ??= confirm(transportMessage(errMsg), undefined, undefined, '重试').finally(() => (retrying = undefined))
  return retrying
}

/**
 * Reads what the user waits for where no page shows a failure: each one is told, and a read without an answer can be
 * tried again. With `busy`, which may be empty, an overlay with that text covers the page meanwhile.
 */
export async function demand<T = any>(path: string, params?: object, busy?: string): Promise<Outcome<T>> {
  const hasLeft = watchReader()
  for (;;) {
    const hide = busy === undefined ? undefined : showLoading(busy)
    const outcome = await read<T>(path, params, getToken()).finally(hide)
    if (hasLeft()) return outcome
    tellRefusal(outcome)
    if (outcome.end !== 'none' || !(await askRetry(outcome.result))) return outcome
  }
}

/** Reads beside the user's work: a failure says nothing, and the caller keeps what it has. */
export async function peek<T = any>(path: string, params?: object, method?: 'GET' | 'POST'): Promise<T | undefined> {
  const { end, res } = await quietRequest<T>(path, params, method)
  return end === 'success' ? res.Data : undefined
}

/** Shows no failure: that is left to the caller. */
export async function quietRequest<T = any>(path: string, params?: object, method: 'GET' | 'POST' = 'GET') {
  const token = getToken()
  const result =
    method === 'POST'
      ? await exchange(path, { method, body: bodyText({ ...params }) }, token)
      : await exchange(path + queryText({ ...params }), { method, priority: 'low' }, token)
  const outcome = judge<T>(result, [])
  if (endsSession(outcome.res)) endSessionOf(token)
  return outcome
}

function bodyText(record: Record<string, unknown>) {
  if (!Array.isArray(record)) record.deviceType = AppModuleName + (isAndroid() ? 'Android' : 'iPhone') + AppName()
  return JSON.stringify(record)
}

/** Writes. `deviceType` and the answers to duplicate questions stay on the given record. */
export async function postRequest<T = any>(
  path: string,
  body?: Body | unknown[] | null,
  onSuccess?: OnSuccess<T>,
  onComplete?: OnComplete,
  onErrorConfirmed?: OnSuccess<T>,
): Promise<Outcome<T>> {
  const record = (body ?? {}) as Record<string, unknown>
  const token = getToken()
  const result = await exchange(path, { method: 'POST', body: bodyText(record) }, token)
  const outcome = judge<T>(result, doneAllTheSame)
  const duplicate = outcome.end === 'error' && duplicates[outcome.res.ErrorCode!]
  try {
    if (outcome.end === 'success') onSuccess?.(outcome.res)
    // the failures of a session that has ended concern nobody
    else if (token !== getToken()) return outcome
    else if (outcome.end === 'none') showModal(transportMessage(result.errMsg))
    else if (endsSession(outcome.res)) endSessionOf(token)
    else if (!duplicate) confirm((outcome.res.Msg ?? '').replace('<br>', '\n'), () => onErrorConfirmed?.(outcome.res))
  } finally {
    onComplete?.(result)
  }
  if (duplicate && (await askDuplicate(duplicate, outcome.res?.Msg, record)))
    return postRequest(path, record, onSuccess, onComplete, onErrorConfirmed)
  return outcome
}

function judge<T>(result: TransportResult, treatedAsDone: number[]): Outcome<T> {
  const res = result.data
  if (!res) return { end: 'none', result }
  const failed = res.IsError && !treatedAsDone.includes(Number(res.ErrorCode))
  return { end: failed ? 'error' : 'success', res, result }
}

function transportMessage(errMsg: string) {
  if (errMsg.includes('request:fail socket hang up')) return lostConnection
  if (errMsg.includes('request:fail timeout')) return '请求超时，请稍后重试！'
  return '请求失败，请重试！'
}

/** The back end found a record of the same name or number; true when the user wants another one anyway. */
async function askDuplicate(
  { list, f, key, hint, allow }: Duplicate,
  msg: string | undefined,
  record: Record<string, unknown>,
) {
  const message = msg ? [`${msg}\n${hint}`] : []
  const chosen = await showActionSheet([...message, '查看详情', '确定'])
  if (chosen === '查看详情') openPage(target(list, { f, d: record[key] ?? '' }))
  if (chosen !== '确定') return false
  Object.assign(record, allow)
  return true
}

const statusTexts: Record<number, string> = {
  400: '客户端错误，请求的语法错误或无法完成请求。',
  401: '未授权，请登录。',
  403: '禁止访问。',
  404: '请求的资源未找到。',
}

/** Writes the footer text of a list whose request did not succeed. */
export function handleResponseStatus(result: TransportResult, list: { loadingText: string }) {
  const status = result.statusCode
  if (status !== undefined && status >= 200 && status < 300) return
  if (!result.data) list.loadingText = '数据加载失败，请重试。'
  else if (status! >= 500) list.loadingText = '服务器内部错误。'
  else list.loadingText = statusTexts[status!] ?? `未知错误，状态码：${status}`
}
