import { computed, defineComponent, h, ref, watch, type PropType, type Ref } from 'vue'
import type { Rec } from '@/common/types'

/** Enough for a screen in most lists. */
const size = 5

/**
 * Cuts rows into blocks. One whose rows have stayed is the same array as before: it needs no new look.
 * The first rows of a list are painted before the others are made, so that they show without a wait.
 */
export function useBlocks(rows: Ref<Rec[]>) {
  let last: Rec[][] = []
  const blocks = computed(() => {
    const count = Math.ceil(rows.value.length / size)
    last = Array.from({ length: count }, (_, index) => {
      const block = rows.value.slice(index * size, (index + 1) * size)
      const known = last[index]
      return known?.length === block.length && block.every((row, i) => row === known[i]) ? known : block
    })
    return last
  })

  const isWhole = ref(true)
  watch(
    () => rows.value.length > size,
    isLong => {
      isWhole.value = !isLong
      if (isLong) requestAnimationFrame(() => setTimeout(() => (isWhole.value = true)))
    },
    { flush: 'sync' },
  )
  return { blocks: computed(() => (isWhole.value ? blocks.value : blocks.value.slice(0, 1))), isWhole }
}

/** The browser lays out and draws a block only near the screen, so that thousands of rows scroll like twenty. */
export const ListBlock = defineComponent({
  props: { items: { type: Array as PropType<Rec[]>, required: true } },
  setup:
    (props, { slots }) =>
    () =>
      h(
        'div',
        { class: 'list-block', style: { '--rows': props.items.length } },
        slots.default?.({ items: props.items }),
      ),
})
