/*
 * Remembers a touch that begins near the left edge and calls back() when it ends far enough to the
 * right without drifting up or down. The listeners sit on the given root element.
 */
import { onMounted, onUnmounted, type Ref } from 'vue'
import { isIOS } from '@/common/utils'
import { back } from '@/shell'

const edge = 24
const far = 70

/** On iOS a swipe in from the left edge is the back key. */
export function useEdgeSwipe(root: Readonly<Ref<HTMLElement | null>>) {
  let from: { x: number; y: number } | undefined
  const begin = ({ touches: [touch] }: TouchEvent) => {
    from = touch && touch.clientX < edge ? { x: touch.clientX, y: touch.clientY } : undefined
  }
  // A touch from x 10 must end beyond x 80, less than 70 pixels higher or lower.
  const end = ({ changedTouches: [touch] }: TouchEvent) => {
    if (from && touch && touch.clientX - from.x > far && Math.abs(touch.clientY - from.y) < far) back()
    from = undefined
  }
  onMounted(() => {
    if (!isIOS()) return
    root.value?.addEventListener('touchstart', begin, { passive: true })
    root.value?.addEventListener('touchend', end, { passive: true })
  })
  onUnmounted(() => {
    root.value?.removeEventListener('touchstart', begin)
    root.value?.removeEventListener('touchend', end)
  })
}
