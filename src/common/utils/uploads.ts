import { createApp, h, ref } from 'vue'
import { transport } from '@/platform/http'
import { topPage } from '@/shell/stack'
import { addPopup } from '@/shell/usePage'
import type { ApiResponse, Attachment } from '../types'
import { hostFileUrl, hostUrl } from './constants'
import { endSessionOf, endsSession } from './request'
import { getToken } from './session'
import UploadOverlay from './UploadOverlay.vue'

/** The record that an uploaded file belongs to. */
export interface FileOwner {
  TargetEntityGid?: string
  TargetEntityType?: string
  AttachTypeId?: number | string
}

export interface Upload {
  /** an address that this phone can read: of a picked picture, a blob or a drawing ("data:…") */
  filePath: string
  fileName: string
  /** "local": the API's own host takes the file instead of the file server */
  targetType?: string
  fileParams?: FileOwner
}

/** Stored; failed, with what to tell the user; or stopped, by the user or the end of the session. */
export type UploadEnd =
  { end: 'stored'; res: ApiResponse<Attachment[]> } | { end: 'failed'; why: string } | { end: 'stopped' }

/** More would share a slow line so thinly that none arrives before it breaks. */
const atOnce = 3
const webTimeout = 60_000
const failed: UploadEnd = { end: 'failed', why: '上传失败' }
const stopped: UploadEnd = { end: 'stopped' }

/** Pages that are drawn in a web view have ways of their own: a time limit, other names for "none", no toast. */
export const isWebPage = () => !!topPage()?.entry.web

/** Sends files, a few at a time, under an overlay by which the user can stop them. Tells nothing of how they ended. */
export async function sendFiles(uploads: Upload[]): Promise<UploadEnd[]> {
  const ends = uploads.map((): UploadEnd => stopped)
  const sent = ref(0)
  const stop = new AbortController()
  const waiting = [...uploads.entries()]

  async function sendWaiting() {
    while (waiting.length && !stop.signal.aborted) {
      const [index, upload] = waiting.shift()!
      ends[index] = await send(upload, stop.signal)
      if (ends[index].end === 'stored') sent.value++
    }
  }

  const onStop = () => stop.abort()
  const offBack = addPopup(onStop)
  const place = document.body.appendChild(document.createElement('div'))
  const overlay = createApp(() => h(UploadOverlay, { sent: sent.value, total: uploads.length, onStop }))
  overlay.mount(place)
  await Promise.all(Array.from({ length: atOnce }, sendWaiting))
  overlay.unmount()
  place.remove()
  offBack()
  return ends
}

async function send(upload: Upload, stop: AbortSignal): Promise<UploadEnd> {
  const token = getToken()
  const address =
    upload.targetType === 'local' ? hostUrl() + 'FileUploader.ashx' : hostFileUrl() + 'FileUploader4zevq.ashx'
  const signal = isWebPage() ? limited(stop, webTimeout) : stop
  try {
    const answer = await transport(address, { method: 'POST', body: await formOf(upload, token), signal })
    const res: ApiResponse<Attachment[]> | undefined = answer.status === 200 ? await answer.json() : undefined
    if (endsSession(res)) {
      endSessionOf(token)
      return stopped
    }
    if (res?.IsError) return res.Msg ? { end: 'failed', why: res.Msg } : failed
    return res?.Data?.[0] ? { end: 'stored', res } : failed
  } catch {
    return stop.aborted ? stopped : failed
  }
}

function limited(stop: AbortSignal, milliseconds: number) {
  const both = new AbortController()
  for (const signal of [stop, AbortSignal.timeout(milliseconds)]) signal.addEventListener('abort', () => both.abort())
  return both.signal
}

async function formOf({ filePath, fileName, fileParams = {} }: Upload, token: string) {
  const { TargetEntityGid, TargetEntityType, AttachTypeId } = fileParams
  const web = isWebPage()
  const form = new FormData()
  form.append(fileName, await (await fetch(filePath)).blob(), fileName)
  form.append('chunk', '0')
  form.append('chunks', '1')
  form.append('realfilename', fileName)
  form.append('accesstoken', token)
  form.append('AttachTypeId', String(AttachTypeId ?? (web ? '' : 0)))
  form.append('TargetEntityGid', TargetEntityGid ?? (web ? '0' : ''))
  form.append('TargetEntityType', TargetEntityType ?? '')
  return form
}
