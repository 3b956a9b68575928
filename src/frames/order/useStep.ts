import { readonly, ref } from 'vue'
import { getRequest, postRequest, showModal, showToast } from '@/common/utils'
import { holdWhileSaving } from '@/components/guardUnsaved'
import { usePage, type PageHandle } from '@/shell'
import { firstOrder, offerNextList } from './moves'
import type { OrderKind, StepResult } from './types'

/**
 * The one save of all step pages: sends once, tells the opener, then goes back or offers the order's next list.
 * After an error, or without any answer, the page is free again and keeps what was typed.
 */
export function useStep(kind: OrderKind) {
  const page = usePage()
  const busy = ref(false)

  const sending = ref(false)
  holdWhileSaving(sending)

  /**
   * `path` follows the kind's own, as in "cancel"; resolves false when nothing was stored.
   * Without a `result` the page stays, for the request that follows.
   */
  async function send(path: string, body: unknown, result?: StepResult | ((data: any) => StepResult)) {
    if (busy.value) return false
    busy.value = sending.value = true
    const { end, res } = await postRequest(`${kind.api}/${path}`, body as object)
    sending.value = false
    if (end !== 'success') return (busy.value = false)
    if (!result) {
      busy.value = false
      return true
    }
    const { answer, toast, then } = typeof result === 'function' ? result(res.Data) : result
    if (answer) await tell(page, kind, answer)
    if (toast) showToast(toast)
    if (then === 'offer' && (await offerNextList(kind, firstOrder(res.Data)))) return true
    if (typeof then === 'object') await showModal(then.notice)
    page.close()
    return true
  }

  return { busy: readonly(busy), send }
}

async function tell(page: PageHandle, kind: OrderKind, answer: NonNullable<StepResult['answer']>) {
  if ('gone' in answer) return page.answer(null, String(answer.gone))
  if ('order' in answer) return page.answer(JSON.stringify(answer.order))
  const { end, res } = await getRequest(`${kind.api}/get`, { gid: answer.reread })
  // the work is stored all the same: the opener reads for itself
  if (end === 'success' && res.Data) page.answer(JSON.stringify(res.Data))
  else page.answer(null, -1)
}
