import { computed, ref, watch } from 'vue'
import { stack } from '@/shell/stack'

const slide = () => (matchMedia('(prefers-reduced-motion: reduce)').matches ? 50 : 240)

/**
 * How many pages of the stack have come to rest. What lies below them is hidden and made inert only then: it shows while
 * the new page slides in, and styling a long list anew would hold up the tapped page.
 */
export function useSettled() {
  const newest = () => Math.max(0, ...stack.pages.map(page => page.key))
  const rested = ref(newest())
  let timer = 0
  watch(newest, key => {
    clearTimeout(timer)
    if (key > rested.value) timer = window.setTimeout(() => (rested.value = key), slide())
  })
  return computed(() => stack.pages.findLastIndex(page => page.key <= rested.value) + 1)
}
