import { confirm } from '@/common/utils'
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
