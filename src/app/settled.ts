import { ref, watch } from 'vue'

const slide = () => (matchMedia('(prefers-reduced-motion: reduce)').matches ? 50 : 240)

/**
 * How many pages of the stack have come to rest. What lies below them is hidden only then: it shows while the new page
 * slides in, and the browser styles a long list anew when the tapped page already stands.
 */
export function useSettled(count: () => number) {
  const settled = ref(count())
  let timer = 0
  watch(
    count,
    now => {
      clearTimeout(timer)
      if (now <= settled.value) settled.value = now
      else timer = window.setTimeout(() => (settled.value = now), slide())
    },
    { flush: 'sync' },
  )
  return settled
}
