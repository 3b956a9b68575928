import { showImagePreview } from 'vant/es/image-preview/function-call'
import 'vant/es/swipe/index.css'
import 'vant/es/swipe-item/index.css'
import 'vant/es/image/index.css'
import 'vant/es/image-preview/index.css'
import { shieldTaps } from '@/shell/shield'
import { addPopup } from '@/shell/usePage'

let isOpen = false

/** There is one preview for the whole app: while it is open, a second call does nothing. */
export function openImagePreview(images: string[], startPosition: number) {
  if (isOpen) return
  isOpen = true
  shieldTaps()
  const preview = showImagePreview({ images, startPosition, closeable: true, closeOnPopstate: false, onClose })
  const offBack = addPopup(() => preview?.close())
  addEventListener('keydown', closeOnEscape)

  function closeOnEscape({ key }: KeyboardEvent) {
    if (key === 'Escape') preview?.close()
  }

  function onClose() {
    isOpen = false
    removeEventListener('keydown', closeOnEscape)
    offBack()
    shieldTaps()
  }
}
