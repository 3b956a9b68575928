import { createApp, type Component } from 'vue'

/** Lays a component over everything until it ends with an answer, or `signal` ends it without one. */
export const openOverlay = (component: Component, signal: AbortSignal) =>
  new Promise<string | undefined>(resolve => {
    const place = document.body.appendChild(document.createElement('div'))
    const end = (answer?: string) => {
      signal.removeEventListener('abort', giveUp)
      app.unmount()
      place.remove()
      resolve(answer)
    }
    const giveUp = () => end()
    const app = createApp(component, { onEnd: end })
    signal.addEventListener('abort', giveUp)
    app.mount(place)
  })
