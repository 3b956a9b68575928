/** As long as a page or a sheet slides, and as the two halves of a double tap lie apart. */
const lasts = 250

let lastTap: { x: number; y: number } | undefined
let shield: HTMLElement | undefined

/** Without motion the shield covers only the place of the last tap (App.vue). */
export function watchTaps() {
  addEventListener('pointerdown', ({ clientX: x, clientY: y }) => (lastTap = { x, y }), { capture: true })
}

/** For whatever comes or goes: the second half of a double tap must not hit what then lies under the finger. */
export function shieldTaps() {
  if (!lastTap) return
  shield?.remove()
  const raised = document.createElement('div')
  raised.className = 'tap-shield'
  raised.style.cssText = `--x: ${lastTap.x}px; --y: ${lastTap.y}px`
  // a field that has just got the focus keeps it
  raised.onmousedown = event => event.preventDefault()
  shield = document.body.appendChild(raised)
  // counted from the first frame, which a slow phone draws late
  requestAnimationFrame(() => setTimeout(() => raised.remove(), lasts))
}
