import { inputVali } from '@/common/utils'
import { isAsking } from '@/common/utils/feedback'
import type { LayoutList, Rec } from '@/common/types'
import { fieldsOf, isAuto } from './layout'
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
  return lists
    .flatMap(fieldsOf)
    .every(item => (item.when && !item.when(record)) || isAuto(item, record) || inputVali(item, record))
}
