import {
  getCurrentInstance,
  inject,
  onScopeDispose,
  watch,
  type ComponentInternalInstance,
  type InjectionKey,
  type Ref,
} from 'vue'
import type { PageHandle } from './page'
import { shieldTaps } from './shield'
import { overlays, type Opening } from './stack'

export const pageKey: InjectionKey<Opening> = Symbol('page')

/** The open page that a component stands in. */
export function usePage(): PageHandle {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage works only inside a page')
  return page
}

/** Lets Back close something that lies over all pages, or over one; returns how to take it off again. */
export function addPopup(close: () => void, over = overlays) {
  over.push(close)
  return () => {
    const at = over.lastIndexOf(close)
    if (at >= 0) over.splice(at, 1)
  }
}

const owners = new WeakMap<() => void, ComponentInternalInstance>()
/** The component that a pop-up registered by `usePopup` belongs to. */
export const popupOwner = (popup: () => void) => owners.get(popup)

/** Registers a pop-up with its page for as long as it is open. */
export function usePopup(open: Ref<boolean>, close: () => void) {
  const page = inject(pageKey, undefined)
  // a callback of its own, since the same `close` may serve several pop-ups
  const popup = () => close()
  const owner = getCurrentInstance()
  if (owner) owners.set(popup, owner)
  let remove: (() => void) | undefined
  const drop = () => {
    remove?.()
    remove = undefined
  }
  watch(open, isOpen => (isOpen ? (remove ??= addPopup(popup, page?.popups)) : drop()), {
    immediate: true,
    flush: 'sync',
  })
  if (open.value) shieldTaps()
  watch(open, shieldTaps)
  onScopeDispose(drop)
}
