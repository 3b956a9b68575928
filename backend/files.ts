/*
 * Stores uploaded files and sends them back over HTTP. storeUpload splits the raw multipart body
 * with partsOf, checks session and content, and hands the bytes to the backend with a DownloadUrl
 * that carries the new Id. sendFile later reads that Id from the path to find the bytes, or draws
 * an SVG when the path says sample instead.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname } from 'node:path'
import type { Backend } from './backend'
import type { Rec } from './store'

/** Uploaded files live in memory and are served again; sample pictures are drawn when asked for. */

const refusal = (Msg: string): Rec => ({ IsError: true, ErrorCode: 1, Msg, Data: null })

/** Takes one multipart upload and answers the stored file as `Data[0]`. */
export function storeUpload(backend: Backend, req: IncomingMessage, body: Buffer): Rec {
  const boundary = /boundary="?([^";]+)/.exec(req.headers['content-type'] ?? '')?.[1]
  if (!boundary) return refusal('上传内容不正确！')
  const { fields, file } = partsOf(body, boundary)
  // The access token travels as a form field, so the body has to be parsed before the session can
  // be checked. ErrorCode comes after the spread to replace the general 1.
  if (!backend.session(fields.accesstoken ?? '')) return { ...refusal('登录已过期，请重新登录！'), ErrorCode: 10000 }
  if (!file?.content.length) return refusal('请选择要上传的文件！')
  // Only a file sent whole, as chunk 0 of 1, is taken.
  if (fields.chunk !== '0' || fields.chunks !== '1') return refusal('不支持分块上传！')

  const name = fields.realfilename || file.name
  // Ids count from 1 and stay unique as long as files only ever grows.
  const Id = backend.files.length + 1
  const stored = {
    Id,
    FileName: name,
    Extension: extname(name),
    FileSize: file.content.length,
    AttachTypeId: Number(fields.AttachTypeId) || 0,
    DownloadUrl: `/api/files/bgimg/${Id}/${encodeURIComponent(name)}`,
  }
  backend.keep(stored, file.content, file.type)
  return { IsError: false, ErrorCode: 0, Msg: '', Data: [stored] }
}

interface Part {
  name: string
  type: string
  content: Buffer
}

function partsOf(body: Buffer, boundary: string) {
  const fields: Record<string, string> = {}
  let file: Part | undefined
  const mark = Buffer.from(`--${boundary}`)
  // Each part lies between two marks. The closing mark has none after it, which ends the loop.
  for (let from = body.indexOf(mark); from >= 0;) {
    const to = body.indexOf(mark, from + mark.length)
    if (to < 0) break
    // Cuts the line break of two bytes after the mark and the one before the next mark, which
    // belong to the format and not to the content.
    const part = body.subarray(from + mark.length + 2, to - 2)
    const split = part.indexOf('\r\n\r\n')
    const head = part.subarray(0, split).toString()
    const content = part.subarray(split + 4)
    // The leading semicolon or space keeps this from matching inside filename=.
    const name = /[; ]name="([^"]*)"/.exec(head)?.[1] ?? ''
    const fileName = /filename="([^"]*)"/.exec(head)?.[1]
    // A part with a filename is the file, and the last one wins. Its content is copied, since a
    // subarray would keep the whole request body in memory.
    if (fileName === undefined) fields[name] = content.toString()
    else
      file = {
        name: fileName,
        type: /Content-Type: *(\S+)/i.exec(head)?.[1] ?? 'application/octet-stream',
        content: Buffer.from(content),
      }
    from = to
  }
  return { fields, file }
}

export const isFileRequest = (path: string) => /^files\/\w*bgimg\//.test(path)

/** files/bgimg/<id>/<name>; the preview and list sizes are the same picture. */
export function sendFile(backend: Backend, path: string, res: ServerResponse) {
  const [, size, id, name] = path.split('/')
  res.setHeader('Cache-Control', 'max-age=3600')
  // Comes before the lookup, because sample is no number and would end in a 404.
  if (size.endsWith('bgimg') && id === 'sample') {
    res.setHeader('Content-Type', 'image/svg+xml')
    res.end(samplePicture(name))
    return
  }
  const file = backend.contents.get(Number(id))
  if (!file) {
    res.statusCode = 404
    res.end()
    return
  }
  res.setHeader('Content-Type', file.type)
  // What users upload never runs as a page of this host.
  res.setHeader('Content-Security-Policy', "default-src 'none'; style-src 'unsafe-inline'; sandbox")
  // Makes browsers keep to the stored type instead of guessing one from the content.
  res.setHeader('X-Content-Type-Options', 'nosniff')
  res.end(file.content)
}

/** Address of a drawn picture with a word on it, for sample goods, people and sites. */
export const picture = (word: string) => `/api/files/bgimg/sample/${encodeURIComponent(word)}.svg`

function samplePicture(name: string) {
  // The word is placed inside SVG markup, so characters with a meaning there are removed.
  const word = name.replace(/\.svg$/, '').replace(/[<>&"']/g, '')
  // The same word always gets the same colour: A gives (7 * 31 + 65) % 360 = 282.
  const hue = [...word].reduce((h, char) => (h * 31 + char.codePointAt(0)!) % 360, 7)
  // Longer words get smaller letters: 2 characters are capped at 150, 4 give 115 and 10 give 46.
  // The lower bound of 2 also prevents a division by zero.
  const size = Math.min(150, 460 / Math.max(2, word.length))
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 480"><defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="hsl(${hue} 45% 62%)"/><stop offset="1" stop-color="hsl(${(hue + 40) % 360} 50% 42%)"/></linearGradient></defs><rect width="480" height="480" fill="url(#g)"/><text x="240" y="250" text-anchor="middle" dominant-baseline="middle" font-family="sans-serif" font-size="${size}" font-weight="600" fill="#fff">${word}</text></svg>`
}
