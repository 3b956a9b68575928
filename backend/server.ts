/*
 * Serves a Backend over HTTP, either as middleware that passes on whatever isn't under /api/, or
 * through startBackend as a server that also delivers the built app. A request runs through serve
 * in a fixed order: development controls, preflight, planned faults, files and pages, uploads, and
 * last the JSON calls. Only these last are dispatched with the caller's token and written to the
 * backend's log.
 */
import { readFile } from 'node:fs/promises'
import { type IncomingMessage, type ServerResponse, createServer } from 'node:http'
import { dirname, extname, join, normalize } from 'node:path'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { Backend } from './backend'
import { nextFault, withoutSecrets } from './dev'
import { type Call, answer, refusal, unknownFields } from './dispatch'
import { isFileRequest, sendFile, storeUpload } from './files'
import type { Rec } from './store'

const folder = dirname(fileURLToPath(import.meta.url))

type Next = () => void
export type Middleware = (req: IncomingMessage, res: ServerResponse, next: Next) => void

/** A back end and the middleware that serves it under /api/. */
export function createBackend() {
  // Each call makes its own Backend, so servers started side by side share no records.
  const backend = new Backend()
  const middleware: Middleware = (req, res, next) => {
    if (!req.url?.startsWith('/api/')) return next()
    // The answer may already be partly sent when an error arrives, so the connection is cut
    // instead of a status being set.
    serve(backend, req, res).catch(error => {
      console.error('[backend]', error)
      res.destroy()
    })
  }
  return { backend, middleware }
}

async function serve(backend: Backend, req: IncomingMessage, res: ServerResponse) {
  const url = new URL(req.url!, `http://${req.headers.host ?? 'localhost'}`)
  const path = decoded(url.pathname.slice('/api/'.length))
  // Handled before the headers and faults below, so the controls answer without cross-origin
  // headers and no planned fault can block them.
  if (/^dev\//i.test(path)) return send(res, await control(backend, req, path, url), url.origin)
  res.setHeader('Access-Control-Allow-Origin', '*')
  res.setHeader('Access-Control-Allow-Headers', 'Authorization, Content-Type')
  if (req.method === 'OPTIONS') return res.end()

  const fault = nextFault(backend, path)
  // The delay combines with the other effects: a fault with only ms is answered late but normally,
  // and one of kind drop waits first and then cuts the connection.
  if (fault?.ms) await new Promise(done => setTimeout(done, fault.ms))
  if (fault?.kind === 'drop') return req.socket.destroy()
  // Files and pages leave here, so garbage and error faults don't reach them; delay and drop do.
  if (isFileRequest(path)) return sendFile(backend, path, res)
  if (path.startsWith('web/')) return sendPage(path, res)

  const body = await bodyOf(req)
  if (fault?.kind === 'garbage') {
    res.statusCode = fault.status ?? 502
    return res.end('<html><body>Bad Gateway</body></html>')
  }
  if (fault?.kind === 'error') {
    // By default an error fault is a refusal inside a successful response, unlike garbage, which
    // defaults to 502 and isn't JSON.
    res.statusCode = fault.status ?? 200
    return send(res, refusal(fault.Msg ?? '系统繁忙，请稍后重试！', fault.ErrorCode), url.origin)
  }
  // Uploads must branch off before parse, which would take their body for broken JSON.
  if (/fileuploader\w*\.ashx$/i.test(path)) return send(res, storeUpload(backend, req, body), url.origin)

  const token = /^OAuth (.*)$/.exec(req.headers.authorization ?? '')?.[1]?.trim() ?? ''
  // Only POST takes its parameters from the body; other methods use the query. An unreadable body
  // gives undefined and is refused without being dispatched, yet still logged with empty
  // parameters.
  const params = req.method === 'POST' ? parse(body) : Object.fromEntries(url.searchParams)
  const call = { method: req.method!, path, params: params ?? {}, token }
  const envelope = params ? answer(backend, call) : refusal('请求内容不是 JSON！')
  log(backend, call, envelope)
  send(res, envelope, url.origin)
}

/** The controls hand out sessions, so a page of another site must not reach them through its visitor's browser. */
async function control(backend: Backend, req: IncomingMessage, path: string, url: URL) {
  // A missing Origin header counts as the own origin, so scripts outside a browser get through.
  // The second header covers cross-site browser requests that send no Origin.
  const { origin = url.origin, 'sec-fetch-site': site } = req.headers
  if (origin !== url.origin || site === 'cross-site') return refusal('其它网站不能使用开发接口！')
  // Values in the body win over those in the query, and an unreadable body adds nothing.
  const params = { ...Object.fromEntries(url.searchParams), ...parse(await bodyOf(req)) }
  return answer(backend, { method: req.method!, path, params, token: '' })
}

function log(backend: Backend, { method, path, params, token }: Call, envelope: Rec) {
  const unknown = unknownFields(backend, path, params)
  backend.log.push({
    path,
    method,
    user: backend.session(token)?.account.LoginName ?? '',
    params: withoutSecrets(params),
    ...(envelope.IsError && { refused: envelope.Msg, code: envelope.ErrorCode }),
    ...(unknown.length && { unknown }),
  })
  // One entry is added per call, so removing one is enough to keep the last 2000.
  if (backend.log.length > 2000) backend.log.shift()
}

/** A path with a broken escape stays as it is, and names nothing. */
function decoded(path: string) {
  try {
    return decodeURIComponent(path)
  } catch {
    return path
  }
}

/** Web pages that the app shows in itself lie in `web/`. */
async function sendPage(path: string, res: ServerResponse) {
  const page = await readFile(join(folder, 'web', normalize(path.slice('web'.length)))).catch(() => undefined)
  if (!page) res.statusCode = 404
  res.setHeader('Content-Type', types['.html'])
  res.end(page)
}

async function bodyOf(req: IncomingMessage) {
  const parts: Buffer[] = []
  for await (const part of req) parts.push(part as Buffer)
  return Buffer.concat(parts)
}

function parse(body: Buffer): Rec | undefined {
  try {
    // An empty body counts as {}. Numbers, strings and null are turned down, but an array passes
    // as an object.
    const parsed = JSON.parse(body.toString() || '{}')
    return parsed && typeof parsed === 'object' ? parsed : undefined
  } catch {
    return undefined
  }
}

/** Addresses of files leave complete, so that a client of another host can open them. */
function send(res: ServerResponse, envelope: Rec, origin: string) {
  res.setHeader('Content-Type', 'application/json; charset=utf-8')
  // Works on the finished JSON text, so it finds addresses at any depth, but only where a string
  // begins with one.
  res.end(JSON.stringify(envelope).replaceAll('"/api/files/', `"${origin}/api/files/`))
}

const dist = join(folder, '..', 'dist')
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.json': 'application/json',
}

/** A server of its own, with the built app beside the back end: one for each worker of the end-to-end tests. */
export async function startBackend(port = 0) {
  const { backend, middleware } = createBackend()
  const server = createServer((req, res) =>
    middleware(req, res, () => {
      serveApp(req, res)
    }),
  )
  // With port 0 the system chooses a free port, so the real one can be read only after listening
  // has begun. A port already in use rejects the promise.
  await new Promise<void>((done, failed) => server.once('error', failed).listen(port, done))
  const address = server.address()
  const bound = typeof address === 'object' && address ? address.port : port
  const close = () =>
    new Promise<void>(done => {
      // close waits for open connections, and kept-alive ones could hold it up; ending them right
      // afterwards lets the promise resolve.
      server.close(() => done())
      server.closeAllConnections()
    })
  return { backend, port: bound, url: `http://localhost:${bound}`, close }
}

async function serveApp(req: IncomingMessage, res: ServerResponse) {
  const path = normalize(decoded(req.url!.split('?')[0]))
  const file = path === '/' || path.startsWith('..') ? '/index.html' : path
  try {
    const content = await readFile(join(dist, file))
    const type = types[extname(file)] ?? 'application/octet-stream'
    res.setHeader('Content-Type', type)
    // as any web server does; the bench measures what a phone would download
    const isText = /text|json|svg/.test(type) && /gzip/.test(String(req.headers['accept-encoding']))
    // Compressed only for text types and only if the client accepts gzip.
    if (isText) res.setHeader('Content-Encoding', 'gzip')
    res.end(isText ? gzipSync(content) : content)
  } catch {
    res.statusCode = 404
    res.end()
  }
}
