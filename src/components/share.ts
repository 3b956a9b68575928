import { createApp, h, shallowRef } from 'vue'
import { pageKey } from '@/shell/usePage'
import { topPage } from '@/shell/stack'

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

/** Opens the share sheet over the current page; lists and view pages need nothing in their templates for it. */
export async function openShare(target: ShareTarget) {
  const { default: ShareLink } = await import('./ShareLink.vue')
  const page = topPage()
  const place = document.body.appendChild(document.createElement('div'))
  const sheet = shallowRef<{ open(): void }>()
  const leave = () => {
    app.unmount()
    place.remove()
  }
  const app = createApp(() => h(ShareLink, { ...target, ref: sheet, onClosed: leave }))
  if (page) app.provide(pageKey, page)
  app.mount(place)
  sheet.value?.open()
}
