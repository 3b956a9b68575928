import { showConfirmDialog, closeDialog } from 'vant/es/dialog/function-call'
import { allowMultipleToast, showLoadingToast, showToast as showVantToast } from 'vant/es/toast/function-call'
import 'vant/es/style/base.css'
import 'vant/es/overlay/index.css'
import 'vant/es/popup/index.css'
import 'vant/es/loading/index.css'
import 'vant/es/button/index.css'
import 'vant/es/toast/index.css'
import 'vant/es/dialog/index.css'
import './feedback.css'
import { addPopup } from '@/shell/usePage'

allowMultipleToast()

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

const show = (question: Question) =>
  new Promise<boolean>(resolve => {
    const offBack = addPopup(() => end(false))
    const end = (confirmed: boolean) => {
      offBack()
      closeDialog()
      resolve(confirmed)
    }
    showConfirmDialog({
      ...question,
      showCancelButton: question.cancelButtonText !== undefined,
      closeOnPopstate: false,
      lockScroll: false,
    }).then(
      () => end(true),
      () => end(false),
    )
  })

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

let toast: { close?: () => void } | undefined

export function showToast(text: string) {
  toast?.close?.()
  toast = showVantToast({ message: text, position: 'bottom' })
}

/** Blocks every touch until the answered function is called. */
export function showLoading(text = ''): () => void {
  const overlay = showLoadingToast({ message: text, duration: 0, forbidClick: true })
  return () => overlay.close()
}

/** A sheet of choices with a cancel entry; resolves the chosen text, or nothing. */
export async function showActionSheet(texts: string[], title?: string): Promise<string | undefined> {
  const { openActionSheet } = await import('./actionSheet')
  return openActionSheet(texts, title)
}
