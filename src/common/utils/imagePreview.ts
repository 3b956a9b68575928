import { showImagePreview } from 'vant/es/image-preview/function-call'
import 'vant/es/swipe/index.css'
import 'vant/es/swipe-item/index.css'
import 'vant/es/image/index.css'
import 'vant/es/image-preview/index.css'
import { addPopup } from '@/shell/usePage'

export function openImagePreview(images: string[], startPosition: number) {
  const preview = showImagePreview({ images, startPosition, closeOnPopstate: false, onClose: () => offBack() })
  const offBack = addPopup(() => preview?.close())
}
