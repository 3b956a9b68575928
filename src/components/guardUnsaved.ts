import type { Ref } from 'vue'
import { confirm, showToast } from '@/common/utils'
import { usePage } from '@/shell'

/** Asks before Back throws away a long text: `guardUnsaved('记事', () => written.value !== begun)`. */
export function guardUnsaved(what: string, isUnsaved: () => boolean) {
  const page = usePage()
  page.onBack(() => {
    if (!isUnsaved()) return false
    confirm(`${what}还没有保存，确定要离开吗？`, () => page.close())
    return true
  })
}

/** Keeps the page open while it saves: a save that is refused must still find what was typed. */
export function holdWhileSaving(saving: Ref<boolean>) {
  usePage().onBack(() => {
    if (saving.value) showToast('正在保存，请稍候！')
    return saving.value
  })
}
