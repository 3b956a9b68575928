import { createApp, shallowRef, type Ref, type VNode } from 'vue'
import { topPage } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'

/**
 * Draws a sheet over the current page, which needs nothing in its template for it. `render` binds the control to
 * `sheet`, which is answered, and calls `leave` when the sheet has gone.
 */
export function drawOverPage<Sheet>(render: (sheet: Ref<Sheet | undefined>, leave: () => void) => VNode) {
  const page = topPage()
  const place = document.body.appendChild(document.createElement('div'))
  const sheet = shallowRef<Sheet>()
  const leave = () => {
    app.unmount()
    place.remove()
  }
  const app = createApp(() => render(sheet, leave))
  if (page) app.provide(pageKey, page)
  app.mount(place)
  return sheet.value
}
