import { nextTick, shallowRef, useTemplateRef, type Component } from 'vue'
import type { Rec } from '@/common/types'
import type { LineSet } from './types'

interface LinePopup {
  show(line: Rec, index: number): void
}

/** The pop-up of a set of lines; its code is fetched with the first line. */
export function useLinePopup(refName: string, which: 'editor' | 'viewer') {
  const popup = useTemplateRef<LinePopup | LinePopup[]>(refName)
  const shown = shallowRef<{ set: LineSet; component: Component }>()
  let latest = 0

  async function open(set: LineSet, line: Rec, index: number) {
    const mine = ++latest
    const { default: component } = await set[which]()
    if (mine !== latest) return
    if (shown.value?.set !== set) shown.value = { set, component }
    await nextTick()
    const instance = popup.value
    ;(Array.isArray(instance) ? instance[0] : instance)?.show(line, index)
  }

  const prefetch = (sets: LineSet[]) => sets.forEach(set => set[which]().catch(() => {}))
  /** One that still waits for its code stays shut. */
  function callOff() {
    latest++
  }
  return { shown, open, prefetch, callOff }
}
