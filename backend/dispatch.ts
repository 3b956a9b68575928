/*
 * Takes one request to its operation and wraps what comes out, or the refusal, in one envelope.
 * Development paths go first, then sign-in; both do without a session. The others need one, and a
 * special operation goes before the generic one of the same path. Changes run inside db.attempt,
 * so that a refusal half-way takes back what was stored.
 */
import { contextOf } from './accounts'
import type { Backend } from './backend'
import { withZeros, withoutZeroKeys } from './core/unset'
import { layouts, special } from './definitions'
import { devOperations } from './dev'
import { signInOperations } from './signIn'
import { Answer, type Rec, Refusal, fieldsOf, genericOperation, notKnown, refuse } from './store'

export interface Call {
  method: string
  path: string
  params: Rec
  token: string
}

export const refusal = (Msg: string, ErrorCode = 1): Rec => ({ IsError: true, ErrorCode, Msg, Data: null })
const success = (Data: unknown): Rec => ({ IsError: false, ErrorCode: 0, Msg: '', Data })

/** Runs one operation and answers the envelope. */
export function answer(backend: Backend, call: Call): Rec {
  try {
    const data = run(backend, { ...call, path: call.path.toLowerCase() })
    return data instanceof Answer ? { ...success(null), ...data.body } : success(data ?? null)
  } catch (error) {
    // A refusal is a normal answer with its own code; other errors are logged and answered with
    // 500.
    if (error instanceof Refusal) return refusal(error.message, error.code)
    console.error(`[backend] ${call.path}:`, error)
    return refusal(`开发后台出错：${(error as Error).message}`, 500)
  }
}

/** How the operations that change nothing are named. */
const reads =
  /(list|\/get\w*|\/all|\/tree|\/fromto|summary|summarystat)$|^(serviceprogress|attachtype|datadic|cu\/check)$/

const saves = /\/(batchcreate|create|update|auditing|unauditing)$/
/**
 * goods/attachment/create matches saves as well, and this exception makes it answer true instead
 * of the attachments.
 */
const bareSaves = /(attachment|sign)\/create$|material\/update$/
const moves =
  /^(service|install)\/(complete|visitclose|shut|reject|quality|customercharge|pickup|\w+tonext)$|^install\/handle$/

/** The changes that are known to answer what they have changed; all others answer true. */
const tellsResult = (path: string) => (saves.test(path) && !bareSaves.test(path)) || moves.test(path)

function run(backend: Backend, { method, path, params, token }: Call): unknown {
  if (Object.hasOwn(devOperations, path)) return devOperations[path](backend, params)
  if (method === 'POST' && !Array.isArray(params) && !params.deviceType) refuse('请求缺少 deviceType！')
  if (method !== 'POST' && !reads.test(path)) refuse(`“${path}”只接受 POST 请求！`, notKnown)
  if (Object.hasOwn(signInOperations, path)) return signInOperations[path](backend, params)

  const { db, account } = backend.session(token) ?? refuse('登录已过期，请重新登录！', 10000)
  if (path === 'layoutclass/getl') return layoutOf(params.name)
  const operation = special.get(path) ?? genericOperation(db, path) ?? refuse(`开发后台还没有操作“${path}”`, notKnown)
  // The request is copied with its zero keys blanked, and blank keys and amounts of the answer
  // turn into 0. An operation without a result gives null, since JSON cannot carry undefined
  // through that copy.
  const operate = () => withZeros(operation(contextOf(db, account, path, withoutZeroKeys(params))) ?? null, path)
  // copying all records for a read would take longer than the read
  if (reads.test(path)) return operate()
  const result = db.attempt(operate)
  return tellsResult(path) ? result : true
}

function layoutOf(name: unknown) {
  const layout = layouts.get(String(name).toLowerCase()) ?? refuse(`没有表单布局“${name}”！`, notKnown)
  // A copy, so that no change to an answer reaches the shared layout.
  return { InputLayout: structuredClone(layout) }
}

/** Fields of a request that nobody knows: told in the log, as a page may have misnamed them. */
export function unknownFields({ companies: [db] }: Backend, path: string, params: Rec): string[] {
  const lower = path.toLowerCase()
  const e = db.entity(lower.slice(0, lower.lastIndexOf('/')))
  // Special operations may take fields of their own, so they are not judged by the entity's.
  if (!e || special.has(lower) || Array.isArray(params)) return []
  const known = fieldsOf(db, e)
  return Object.keys(params).filter(key => !known.has(key))
}
