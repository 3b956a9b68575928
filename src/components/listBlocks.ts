import { computed, defineComponent, h, type PropType, type Ref } from 'vue'
import type { Rec } from '@/common/types'

const size = 10

/** Cuts rows into blocks. One whose rows have stayed is the same array as before: it needs no new look. */
export function useBlocks(rows: Ref<Rec[]>) {
  let last: Rec[][] = []
  return computed(() => {
    const count = Math.ceil(rows.value.length / size)
    return (last = Array.from({ length: count }, (_, index) => {
      const block = rows.value.slice(index * size, (index + 1) * size)
      const known = last[index]
      return known?.length === block.length && block.every((row, i) => row === known[i]) ? known : block
    }))
  })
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
