import { nextTick } from 'vue'
import { inputVali } from '@/common/utils'
import { isAsking } from '@/common/utils/feedback'
import type { LayoutList, Rec } from '@/common/types'
import { fieldsOf, isAuto, type FormItem } from './layout'
import { commitTyping } from './typing'

export { fieldsOf, formItem, type FormItem } from './layout'
export { commitTyping } from './typing'

/**
 * Whether a page may save: `if (!formIsReady(model, upper, center)) return`. What is being typed is committed first;
 * then the shown lists are checked in order. At most one message shows, also when leaving the field has raised one.
 */
export function formIsReady(record: Rec, ...lists: (LayoutList | null | undefined)[]) {
  commitTyping()
  if (isAsking()) return false
  const isReady = (item: FormItem) =>
    (item.when && !item.when(record)) || isAuto(item, record) || inputVali(item, record)
  const missing = lists.flatMap(fieldsOf).find(item => !isReady(item))
  if (missing) reveal(missing.InputName)
  return !missing
}

/** Brings a field into sight, below the message that names it. Pages mark rows of their own with `data-field`. */
async function reveal(name: string) {
  await nextTick()
  const field = `[data-field~=${JSON.stringify(name)}]`
  const place = document.querySelector(`[data-top] ${field}`)
  if (!place) return
  // a fold that holds the field opens
  place.dispatchEvent(new Event('reveal'))
  await nextTick()
  const row = place.querySelector(field) ?? place
  row.scrollIntoView({ block: 'center' })
}
