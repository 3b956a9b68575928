import type { OpenWebViewOptions } from '@capgo/capacitor-inappbrowser'

export interface WebViewHooks {
  /** each time a page has loaded, with the address that it has by then */
  loaded?(address: string): void
  failed?(): void
  /** what the page has handed to `mobileApp.postMessage` as `detail` */
  message?(detail: Record<string, unknown>): void
  /** the user has closed it with the back key */
  closed?(): void
}

/** A web view of the phone beside the app's own: it can be drawn and scripted whatever the origin of its page. */
export async function openWebView(options: OpenWebViewOptions, hooks: WebViewHooks) {
  const { InAppBrowser, ToolBarType } = await import('@capgo/capacitor-inappbrowser')
  let address = options.url
  let isOpen = true
  let failedId: string | undefined

  // the first events come before the view's id is known
  const ours =
    <Event extends { id?: string }>(hear: (event: Event) => void) =>
    async (event: Event) => {
      const view = await opening.catch(() => undefined)
      if (view && isOpen && (event.id ?? view.id) === view.id) hear(event)
    }
  const listening = Promise.all([
    InAppBrowser.addListener(
      'urlChangeEvent',
      ours(({ url }) => (address = url)),
    ),
    InAppBrowser.addListener(
      'browserPageLoaded',
      ours(() => hooks.loaded?.(address)),
    ),
    InAppBrowser.addListener(
      'pageLoadError',
      ours(() => hooks.failed?.()),
    ),
    InAppBrowser.addListener('pageLoadError', ({ id }) => (failedId = id)),
    InAppBrowser.addListener(
      'messageFromWebview',
      ours(({ detail }) => hooks.message?.(detail ?? {})),
    ),
    InAppBrowser.addListener('closeEvent', ours(closedByUser)),
  ])
  const opening = listening.then(() => InAppBrowser.openWebView({ toolbarType: ToolBarType.BLANK, ...options }))

  async function stopListening() {
    isOpen = false
    for (const listener of await listening) listener.remove()
  }
  function closedByUser() {
    stopListening()
    hooks.closed?.()
  }

  const { id } = await opening.catch(error => {
    stopListening()
    // Android refuses a view whose first page does not load, and shows it all the same
    if (failedId) InAppBrowser.close({ id: failedId, isAnimated: false }).catch(() => {})
    throw error
  })
  return {
    go: (url: string) => InAppBrowser.setUrl({ id, url }),
    run: (code: string) => InAppBrowser.executeScript({ id, code }),
    setVisible: (visible: boolean) => (visible ? InAppBrowser.show({ id }) : InAppBrowser.hide({ id })),
    /** a PNG, as an address that an image can show */
    draw: async () => (await InAppBrowser.takeScreenshot({ id })).dataUrl,
    async close() {
      if (!isOpen) return
      stopListening()
      await InAppBrowser.close({ id, isAnimated: false })
    },
  }
}

export type WebView = Awaited<ReturnType<typeof openWebView>>
