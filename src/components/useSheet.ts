import { nextTick, readonly, ref, toRaw, watch, type Ref } from 'vue'
import type { Rec } from '@/common/types'

interface Ends<Line> {
  saved?(line: Line, index?: number): void
  removed?(index?: number): void
  /** after each way of closing, also after the two above */
  closed?(): void
}

/** All ends as one event: the saved line, null for a removed one, nothing at all when the sheet has closed. */
export const lineEnds = (tell: (line?: Rec | null, index?: number) => void): Ends<Rec> => ({
  saved: tell,
  removed: index => tell(null, index),
  closed: () => tell(),
})

/**
 * What a pop-up editor knows: a copy of the line that it was opened for, and how it ends.
 * A second tap on a button that has already ended it does nothing.
 */
export function useSheet<Line extends object>(ends: Ends<Line> = {}) {
  const isOpen = ref(false)
  const line = ref() as Ref<Line | undefined>
  const index = ref<number>()
  let opening = 0
  watch(isOpen, open => open || nextTick(() => ends.closed?.()), { flush: 'sync' })

  function show(original: Line, at?: number) {
    opening++
    line.value = JSON.parse(JSON.stringify(original))
    index.value = at
    isOpen.value = true
  }

  function end(tell: () => void) {
    if (!isOpen.value) return
    isOpen.value = false
    tell()
  }

  return {
    isOpen,
    line,
    index: readonly(index),
    show,
    close() {
      isOpen.value = false
    },
    save: () => end(() => ends.saved?.(toRaw(line.value!), index.value)),
    remove: () => end(() => ends.removed?.(index.value)),
    /** Wraps the taker of an answer: one that comes after the sheet was closed or opened anew is dropped. */
    whileOpen<Answer extends unknown[]>(take: (...answer: Answer) => void) {
      const mine = opening
      return (...answer: Answer) => {
        if (isOpen.value && mine === opening) take(...answer)
      }
    },
  }
}
