import { createApp, onScopeDispose, shallowRef, watchEffect, type Ref, type VNode } from 'vue'
import { topPage } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'

/**
 * Draws a sheet over a page, which needs nothing in its template for it. `render` binds the control to `sheet`, which
 * is answered, and calls `leave` when the sheet has gone. It shows only while its page is in front, and ends with it.
 */
export function drawOverPage<Sheet>(
  render: (sheet: Ref<Sheet | undefined>, leave: () => void) => VNode,
  page = topPage(),
) {
  if (page?.isClosed) return undefined
  const place = document.body.appendChild(document.createElement('div'))
  const sheet = shallowRef<Sheet>()
  const leave = () => {
    if (place.isConnected) app.unmount()
  }
  const app = createApp({
    setup() {
      watchEffect(() => {
        if (page?.isClosed) leave()
        else place.hidden = page?.isTop.value === false
      })
      onScopeDispose(() => place.remove())
      return () => render(sheet, leave)
    },
  })
  if (page) app.provide(pageKey, page)
  app.mount(place)
  return sheet.value
}
