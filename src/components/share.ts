import { h } from 'vue'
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

/** Opens the share sheet over the current page; lists and view pages need nothing in their templates for it. */
export async function openShare(target: ShareTarget) {
  const { default: ShareLink } = await import('./ShareLink.vue')
  drawOverPage<{ open(): void }>((sheet, leave) => h(ShareLink, { ...target, ref: sheet, onClosed: leave }))?.open()
}
