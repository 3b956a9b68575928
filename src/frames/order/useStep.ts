import { Change, peek, postRequest, showModal, showToast } from '@/common/utils'
import { useSaving } from '@/components/useSaving'
import { usePage } from '@/shell'
import { movedOrder, offerNextList, pathOf } from './moves'
import type { OrderKind, Step, StepResult } from './types'

/**
 * The save of a step page: sends the step, tells the opener, then goes back or offers the order's next list.
 * In place of a step `prepare` may return the text that says what is missing, or nothing when that has been said.
 */
export function useStep(kind: OrderKind, prepare: () => Step | string | undefined) {
  const page = usePage()

  async function send({ path, body, next, ...result }: Step): Promise<void> {
    const { end, res } = await postRequest(pathOf(kind, path), body)
    if (end !== 'success') return
    const changed = movedOrder(res.Data)
    const following = next?.(changed)
    if (following) return send({ ...following, ...result })

    const { answer, toast, then } = result
    // the work is stored: Back need not wait for the order to be read again
    page.hold(() => page.close())
    if (answer) page.answer(...(await changeOf(kind, answer)))
    if (toast) showToast(toast)
    if (then === 'offer') await offerNextList(page, kind, changed)
    else if (then) await showModal(then.notice)
    page.close()
  }

  return useSaving(() => {
    const step = prepare()
    return typeof step === 'object' ? send(step) : step
  })
}

async function changeOf(kind: OrderKind, answer: NonNullable<StepResult['answer']>): Promise<Change> {
  if ('gone' in answer) return Change.gone(String(answer.gone))
  if ('order' in answer) return Change.to(answer.order)
  return Change.to(await peek(`${kind.api}/get`, { gid: answer.reread }))
}
