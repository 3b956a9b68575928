import { h } from 'vue'
import { showToast } from '@/common/utils'
import { topPage } from '@/shell/stack'
import { drawOverPage } from './overPage'

/** The document to share, under the names that the back end knows. */
export interface ShareTarget {
  /** "stockin", "service" … */
  TargetEntityType?: string
  TargetEntityGid?: string
  TargetEntityId?: number | string
  TargetBillId?: string
  /** "入库单" */
  targetType?: string
}

/** The access code that a page has switched on stays on for whatever it shares next. */
export const accessCodes = new WeakMap<object, string>()

/** Pages whose sheet is shown, or waits for its code or its templates. */
const sharing = new WeakSet<object>()

/** Opens the share sheet over the current page, once; lists and view pages need nothing in their templates for it. */
export async function openShare(target: ShareTarget) {
  const page = topPage()
  if (!page || sharing.has(page)) return
  sharing.add(page)
  const code = await import('./ShareLink.vue').catch(() => undefined)
  if (!code) {
    sharing.delete(page)
    return showToast('加载失败，请检查网络后重试！')
  }
  const onClosed = (leave: () => void) => () => {
    sharing.delete(page)
    leave()
  }
  drawOverPage<{ open(): void }>(
    (sheet, leave) => h(code.default, { ...target, ref: sheet, onClosed: onClosed(leave) }),
    page,
  )?.open()
}
