import type { Directive } from 'vue'

const watchers = new WeakMap<Element, IntersectionObserver>()

/** Calls its value as soon as the element comes near the visible part of the box that scrolls it. */
export const vReached: Directive<HTMLElement, () => void> = {
  mounted(element, { value }) {
    const root = element.closest('[data-scroller]')
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && value(), {
      root,
      rootMargin: '800px',
    })
    observer.observe(element)
    watchers.set(element, observer)
  },
  unmounted: element => watchers.get(element)?.disconnect(),
}
