import { getCurrentInstance, inject, onScopeDispose, type ComponentInternalInstance } from 'vue'
import { onHardwareScan } from '@/platform/codes'
import { overlays } from './stack'
import { pageKey, popupOwner } from './usePage'

/**
 * Hears the codes of hardware scanners for as long as the component lives: only while it is on the visible page
 * and nothing is open over it, so that one scan never fills two forms.
 */
export function useScans(handler: (code: string) => void) {
  const page = inject(pageKey, undefined)
  const component = getCurrentInstance()!
  const off = onHardwareScan(code => {
    const popup = page?.popups.at(-1)
    const isCovered = overlays.length > 0 || (popup && !isInside(component, popupOwner(popup)))
    if (page?.isTop.value && !page.isHeld.value && !isCovered && isDrawn(component)) handler(code)
  })
  onScopeDispose(off)
}

function isInside(component: ComponentInternalInstance, owner: ComponentInternalInstance | undefined) {
  let place: ComponentInternalInstance | null = component
  while (place && place !== owner) place = place.parent
  return !!place
}

/** A closed pop-up keeps its content, hidden. */
function isDrawn({ proxy }: ComponentInternalInstance) {
  const root: Node = proxy!.$el
  const element = root instanceof Element ? root : root.parentElement
  return !!element?.getClientRects().length
}
