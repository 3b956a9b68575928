import { isNative } from './system'
import { openWebView, type WebView } from './webView'

interface Hooks {
  /** what the page has posted to its parent */
  message(data: unknown): void
  failed(): void
  /** on Android the back key goes to the page's own view */
  back(): void
}

export interface EmbeddedPage {
  /** runs a function of the page */
  call(name: string, argument: object): void
  /** on a phone it lies above all that the app draws, and has to make room */
  setCovered(isCovered: boolean): void
  close(): void
}

/** Shows a page of another server in the place of an empty element. */
export const embedPage = (place: HTMLElement, address: URL, hooks: Hooks): EmbeddedPage =>
  isNative() ? inWebView(place, address, hooks) : inFrame(place, address, hooks)

function inFrame(place: HTMLElement, address: URL, hooks: Hooks): EmbeddedPage {
  const frame = Object.assign(document.createElement('iframe'), { src: address.href, title: place.ariaLabel })
  frame.style.cssText = 'display: block; width: 100%; height: 100%; border: 0'
  place.append(frame)
  const hear = ({ source, origin, data }: MessageEvent) => {
    if (source === frame.contentWindow && origin === address.origin) hooks.message(data)
  }
  addEventListener('message', hear)
  return {
    call(name, argument) {
      // a page of another origin shows no document and no functions: it gets { name: argument } as a message
      const reached = frame.contentDocument && Reflect.get(frame.contentWindow!, name)
      if (typeof reached === 'function') reached(argument)
      else frame.contentWindow?.postMessage({ [name]: argument }, address.origin)
    },
    setCovered() {},
    close: () => removeEventListener('message', hear),
  }
}

/** Alone in its view the page is its own parent: what it posts there is passed on to the app. */
const passingOn = (origin: string) => `addEventListener('message', event => {
  if (window === top && event.source === window && event.origin === ${JSON.stringify(origin)})
    mobileApp.postMessage({ detail: { data: event.data } })
})`

function inWebView(place: HTMLElement, address: URL, hooks: Hooks): EmbeddedPage {
  const { top, width, height } = place.getBoundingClientRect()
  const opening = openWebView(
    {
      url: address.href,
      // not the measured left edge: the app's page may still be sliding in
      x: Math.round((innerWidth - width) / 2),
      y: Math.round(top),
      width: Math.round(width),
      height: Math.round(height),
      enabledSafeTopMargin: false,
      isAnimated: false,
      isPresentAfterPageLoad: true,
      preShowScript: passingOn(address.origin),
      preShowScriptInjectionTime: 'documentStart',
    },
    { message: ({ data }) => hooks.message(data), failed: hooks.failed, closed: hooks.back },
  )
  opening.catch(hooks.failed)
  // a view that did not open, or has gone, has nothing left to do
  const withView = (use: (view: WebView) => unknown) => opening.then(use).catch(() => {})
  return {
    call: (name, argument) => withView(view => view.run(`${name}(${JSON.stringify(argument)})`)),
    setCovered: isCovered => withView(view => view.setVisible(!isCovered)),
    close: () => withView(view => view.close()),
  }
}
