import { CapacitorHttp } from '@capacitor/core'
import { base64Of } from './base64'
import { unlessAborted } from './unlessAborted'

/** Ends a dead connection that nobody waits for any more; the caller's signal is the limit that counts. */
const silence = { connectTimeout: 65_000, readTimeout: 300_000 }

/** The framework's own replacement of `fetch` hears no signal, and garbles Chinese file names in a form. */
export async function request(url: string, { method = 'GET', headers, body, signal }: RequestInit = {}) {
  const content = await contentOf(body)
  signal?.throwIfAborted()
  const call = CapacitorHttp.request({
    url,
    method,
    ...content,
    ...silence,
    headers: { 'User-Agent': navigator.userAgent, ...content.headers, ...(headers as Record<string, string>) },
  })
  const { status, data } = await unlessAborted(call, signal)
  // the phone has parsed what was labelled as JSON
  const text = typeof data === 'string' ? data : JSON.stringify(data)
  return new Response(text || null, { status })
}

/** The web view writes a form, so that the same bytes leave as from a browser. */
async function contentOf(body: RequestInit['body']) {
  if (!(body instanceof FormData)) return { data: body ?? undefined }
  const form = new Response(body)
  const headers = { 'Content-Type': form.headers.get('Content-Type')! }
  return { headers, dataType: 'file' as const, data: await base64Of(await form.blob()) }
}
