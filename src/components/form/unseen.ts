import { computed, reactive } from 'vue'
import { isNull, same } from '@/common/utils/text'
import type { FieldName, LooseRec, Rec } from '@/common/types'

/** By record, so that it outlasts a row that is folded away. */
const typedOver = reactive(new WeakMap<Rec, { [K in FieldName]?: { typed: unknown; hidden: unknown } }>())

/**
 * A record's value as its input has it. One that is `unseen` reads as empty, also when a pick has brought it, and
 * stays in the record unless another is typed.
 */
export function useEntry(of: () => { record: Rec; key: FieldName; unseen?: boolean }) {
  function standing() {
    const { record, key } = of()
    const entry = typedOver.get(record)?.[key]
    return entry?.typed === record[key] ? entry : undefined
  }

  const value = computed({
    get: () => (of().unseen ? standing()?.typed : of().record[of().key]),
    set(typed: unknown) {
      const { record, key, unseen } = of()
      const { hidden } = standing() ?? { hidden: record[key] }
      if (unseen)
        typedOver.set(record, { ...typedOver.get(record), [key]: isNull(typed) ? undefined : { typed, hidden } })
      record[key] = unseen && isNull(typed) ? hidden : typed
    },
  })
  /** Says that the empty input stands for a value. */
  const hint = computed(() => {
    const { record, key, unseen } = of()
    return unseen && !isNull(record[key]) ? '不显示，可重新输入' : undefined
  })
  return { value, hint }
}

/** What was typed over a value of `before` now hides the one of `after`, which stands again once it is erased. */
export function hideLater(record: Rec, before: LooseRec, after: LooseRec) {
  for (const [key, entry] of Object.entries(typedOver.get(record) ?? {}))
    if (entry && same(entry.hidden, before[key])) entry.hidden = after[key]
}
