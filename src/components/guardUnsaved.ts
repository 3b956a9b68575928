import { ref, type Ref } from 'vue'
import { confirm, showToast } from '@/common/utils'
import { usePage } from '@/shell'

/** Asks before Back throws away what the page has not saved: `guardUnsaved('签字', () => strokes.value.length > 0)`. */
export function guardUnsaved(what: string, isUnsaved: () => boolean) {
  const page = usePage()
  page.onBack(() => {
    if (!isUnsaved()) return false
    confirm(`${what}还没有保存，确定要离开吗？`, page.close)
    return true
  })
}

/** The same once something was typed: `const typed = guardTyping('检测备注')`, `<FixedPage @input="typed">`. */
export function guardTyping(what: string) {
  const isTyped = ref(false)
  guardUnsaved(what, () => isTyped.value)
  return () => void (isTyped.value = true)
}

/** Keeps the page open while it saves: a save that is refused must still find what was typed. */
export function holdWhileSaving(saving: Ref<boolean>) {
  usePage().onBack(() => {
    if (saving.value) showToast('正在保存，请稍候！')
    return saving.value
  })
}
