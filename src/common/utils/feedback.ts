import { addPopup } from '@/shell/usePage'

type Dialogs = typeof import('./dialogs')

/** Kept out of the first load. Without a network the browser's own dialogs must do. */
let loaded: Promise<Dialogs | undefined> | undefined
export const loadDialogs = () =>
  (loaded ??= import('./dialogs').catch(() => {
    loaded = undefined
    return undefined
  }))

interface Question {
  title: string
  message: string
  confirmButtonText: string
  cancelButtonText?: string
}

const waiting = new Map<string, Promise<boolean>>()
let last: Promise<unknown> = Promise.resolve()

/** Whether a dialog is shown or about to be. */
export const isAsking = () => waiting.size > 0

/** One dialog at a time; the same message asked twice while it waits shows once. */
function ask(question: Question): Promise<boolean> {
  const key = JSON.stringify(question)
  const known = waiting.get(key)
  if (known) return known
  const answer = last.then(() => show(question)).finally(() => waiting.delete(key))
  waiting.set(key, answer)
  last = answer
  return answer
}

async function show(question: Question) {
  const dialogs = await loadDialogs()
  const showCancelButton = question.cancelButtonText !== undefined
  if (!dialogs) return showCancelButton ? window.confirm(question.message) : (window.alert(question.message), true)
  return new Promise<boolean>(resolve => {
    const offBack = addPopup(() => end(false))
    const end = (confirmed: boolean) => {
      offBack()
      dialogs.closeDialog()
      resolve(confirmed)
    }
    dialogs.showConfirmDialog({ ...question, showCancelButton, closeOnPopstate: false, lockScroll: false }).then(
      () => end(true),
      () => end(false),
    )
  })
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
  else onCancel?.()
  return confirmed
}

/** One button. */
export async function showModal(content: string, onClose?: () => void, title = '提示') {
  await ask({ title, message: content, confirmButtonText: '确定' })
  onClose?.()
}

type Overlay = { close(): void } | undefined
let toast: Promise<Overlay> = Promise.resolve(undefined)

export function showToast(text: string) {
  toast = toast.then(async shown => {
    const dialogs = await loadDialogs()
    shown?.close()
    return dialogs?.showToast({ message: text, position: 'bottom' })
  })
}

/** Blocks every touch, and Back, until the answered function is called. */
export function showLoading(text = ''): () => void {
  const offBack = addPopup(() => {})
  const overlay = loadDialogs().then(dialogs =>
    dialogs?.showLoadingToast({ message: text, duration: 0, forbidClick: true }),
  )
  return () => {
    offBack()
    overlay.then(shown => shown?.close())
  }
}

/** A sheet of choices with a cancel entry; resolves the chosen text, or nothing. */
export async function showActionSheet(texts: string[], title?: string): Promise<string | undefined> {
  const { openActionSheet } = await import('./actionSheet')
  return openActionSheet(texts, title)
}
