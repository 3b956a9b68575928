import { shieldTaps } from '@/shell/shield'
import { addPopup } from '@/shell/usePage'

type Dialogs = typeof import('./dialogs')

/** Kept out of the first load. Without a network the browser's own dialogs must do. */
let loaded: Promise<Dialogs | undefined> | undefined
export function loadDialogs() {
  loaded ??= import('./dialogs').catch(() => {
    loaded = undefined
    return undefined
  })
  return loaded
}

interface Question {
  title: string
  message: string
  confirmButtonText: string
  cancelButtonText?: string
}

interface Asked {
  question: Question
  answer: Promise<boolean>
  end(confirmed: boolean): void
}

/** One dialog at a time: the first of these is shown. */
const queue: Asked[] = []

/** Whether a dialog is shown or about to be. */
export const isAsking = () => queue.length > 0

/** The same question asked again while it waits shows once, and only the first caller is answered. */
function ask(question: Question): Promise<boolean | undefined> {
  const known = queue.find(asked => JSON.stringify(asked.question) === JSON.stringify(question))
  if (known) return known.answer.then(() => undefined)
  let resolve: (confirmed: boolean) => void
  const answer = new Promise<boolean>(settle => (resolve = settle))
  // each counts as a pop-up, so that Back ends the shown one and the end of the session all
  const offBack = addPopup(() => queue[0]?.end(false))
  const asked: Asked = {
    question,
    answer,
    end(confirmed) {
      if (queue[0] !== asked) return
      queue.shift()
      offBack()
      resolve(confirmed)
      if (queue[0]) show(queue[0])
    },
  }
  queue.push(asked)
  if (queue.length === 1) show(asked)
  return answer
}

async function show(asked: Asked) {
  const { question, answer, end } = asked
  const dialogs = await loadDialogs()
  if (queue[0] !== asked) return
  const showCancelButton = question.cancelButtonText !== undefined
  if (!dialogs) return end(askBrowser(question.message, showCancelButton))
  shieldTaps()
  dialogs.showConfirmDialog({ ...question, showCancelButton, closeOnPopstate: false, lockScroll: false }).then(
    () => end(true),
    () => end(false),
  )
  await answer
  dialogs.closeDialog()
  shieldTaps()
}

function askBrowser(message: string, canCancel: boolean) {
  if (canCancel) return window.confirm(message)
  window.alert(message)
  return true
}

/** Two buttons; resolves true on the confirming one. */
export async function confirm(
  content: string,
  onConfirm?: () => void,
  onCancel?: () => void,
  confirmText = '确定',
  cancelText = '取消',
  title = '提示',
) {
  const confirmed = await ask({ title, message: content, confirmButtonText: confirmText, cancelButtonText: cancelText })
  if (confirmed) onConfirm?.()
  if (confirmed === false) onCancel?.()
  return confirmed === true
}

/** One button. */
export async function showModal(content: string, onClose?: () => void, title = '提示') {
  await ask({ title, message: content, confirmButtonText: '确定' })
  onClose?.()
}

type Overlay = { close(): void } | undefined
let toast: Promise<Overlay> = Promise.resolve(undefined)

function replaceToast(options: { message: string; type?: 'success'; position?: 'bottom'; duration?: number }) {
  toast = toast.then(async shown => {
    const dialogs = await loadDialogs()
    shown?.close()
    return dialogs?.showToast(options)
  })
}

export const showToast = (text: string) => replaceToast({ message: text, position: 'bottom' })

/** A toast with a tick. */
export const showSuccess = (text: string, duration = 2000) => replaceToast({ message: text, type: 'success', duration })

/** Shows until the returned function is called; while `masked` it blocks every touch, and Back. */
export function showLoading(text = '', { masked = true } = {}): () => void {
  const offBack = masked ? addPopup(() => {}) : undefined
  const overlay = loadDialogs().then(dialogs =>
    dialogs?.showLoadingToast({ message: text, duration: 0, forbidClick: masked }),
  )
  return () => {
    offBack?.()
    overlay.then(shown => shown?.close())
  }
}

/** Sheets of choices that are shown or wait for their code. */
const offered = new Set<string>()

/** A sheet of choices with a cancel entry; resolves the chosen text, or nothing. A double tap opens it once. */
export async function showActionSheet(texts: string[], title?: string): Promise<string | undefined> {
  const key = JSON.stringify([texts, title])
  if (offered.has(key)) return undefined
  offered.add(key)
  const giveUp = new AbortController()
  const offBack = addPopup(() => {
    offBack()
    giveUp.abort()
  })
  try {
    const dialogs = await loadDialogs()
    if (giveUp.signal.aborted) return undefined
    if (dialogs) return await dialogs.openActionSheet(texts, title, giveUp.signal)
    showModal('加载失败，请检查网络后重试！')
    return undefined
  } finally {
    offBack()
    offered.delete(key)
  }
}
