import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { MediaResult } from '@capacitor/camera'
import type { BrowserContextOptions, Page, Route } from '@playwright/test'
import { type App, expect, test as base } from '../app'
import { androidMain, backEnd, packagedApp } from './build'
import { pluginsOf, type Plugins } from './plugins'

const origin = 'https://localhost'
const bridge = readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8')
export const photo = readFileSync('public/static/logo.png')

/** What the bridge posts to the native side. */
interface Call {
  callbackId: string
  pluginId: keyof Plugins
  methodName: string
  options: any
}

/** The native side of an Android phone, below the packaged app and the framework's own bridge. */
export class Phone {
  readonly plugins = pluginsOf(this)
  readonly preferences = new Map([['device.privacyConsent', '1']])
  readonly files = new Map<string, Buffer>()
  /** pages of other servers by their address, for the second web view */
  readonly web = new Map<string, string>()
  /** what the notification shade holds, by title */
  readonly notifications: string[] = []
  /** Android 13 */
  sdk = 33
  allowsStorage = true
  clipboard = ''
  installed = packagedApp.withPush
  webView?: Page
  showsWebView = false
  /** a walk must not end while a view that the app has closed is still going */
  private closing: Promise<unknown> = Promise.resolve()
  private calls: Call[] = []
  private listeners: Call[] = []

  constructor(private readonly app: App) {}

  async connect() {
    const { page } = this.app
    await page.route('**', route => this.serve(route))
    await page.exposeFunction('toNative', (call: string) => this.receive(JSON.parse(call)))
    const headers = Object.entries(this.plugins).map(([name, methods]) => ({
      name,
      methods: [
        ...Object.keys(methods).map(name => ({ name, rtype: 'promise' })),
        { name: 'addListener' },
        { name: 'removeListener' },
      ],
    }))
    await page.addInitScript(`
      window.androidBridge = { postMessage: call => toNative(call) }
      window.WEBVIEW_SERVER_URL = '${origin}'
      window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} }
      ${bridge}`)
  }

  /** A cold start: nothing of the web view's own is left, only what the phone has kept. */
  async start(target = '') {
    const { page } = this.app
    if (page.url().startsWith(origin)) await page.evaluate(() => localStorage.clear())
    await page.goto('about:blank')
    this.listeners = []
    await page.goto(`${origin}/${target && '#/' + target}`)
  }

  /** Starts as the manager, who has read why the app wants its permissions, with a target on top of the workbench. */
  async open(target = '') {
    const { Token, User } = await this.app.dev('session?user=admin')
    const session = { token: Token, user: JSON.stringify(User), username: 'admin', islogin: '1' }
    for (const [key, value] of Object.entries(session)) this.preferences.set(key, value)
    for (const use of ['Camera', 'ScanBar', 'Phone', 'Location']) this.preferences.set(`hasRightBy${use}`, 'true')
    await this.start(target)
    await expect(this.app.top(target.split('?')[0])).toBeVisible()
  }

  /** The options of each call of a method, oldest first. */
  asked = <Name extends keyof Plugins>(plugin: Name, method: keyof Plugins[Name]) =>
    this.calls.filter(call => call.pluginId === plugin && call.methodName === method).map(call => call.options)

  listenersOf = (plugin: keyof Plugins, event?: string) =>
    this.listeners.filter(({ pluginId, options }) => pluginId === plugin && (!event || options.eventName === event))

  async emit(plugin: keyof Plugins, event: string, data: object) {
    for (const listener of this.listenersOf(plugin, event))
      await this.answer(listener, { success: true, data, save: true })
  }

  async pressBack() {
    await expect.poll(() => this.listenersOf('App', 'backButton')).toHaveLength(1)
    await this.emit('App', 'backButton', { canGoBack: false })
  }

  /** What our receiver does with a handheld reader's broadcast. */
  broadcast = (extras: { barocode: number[]; value?: string }) =>
    this.app.page.evaluate(`Capacitor.triggerEvent('scanBroadcast', 'window', ${JSON.stringify(extras)})`)

  /** Whether the project's manifest names a permission for this version of Android. */
  declares(permission: string) {
    const manifest = readFileSync(join(androidMain, 'AndroidManifest.xml'), 'utf8')
    const entry = new RegExp(`permission\\.${permission}"(?: android:maxSdkVersion="(\\d+)")?`).exec(manifest)
    return !!entry && this.sdk <= Number(entry[1] ?? Infinity)
  }

  /** A message arrives in the open app. Its own text, if it has one, the plugin shows as the project tells it to. */
  async push(data: object, text?: { title: string; body: string }) {
    const { plugins } = JSON.parse(readFileSync(join(androidMain, 'assets/capacitor.config.json'), 'utf8'))
    if (text && /alert|banner|list/.test(plugins.PushNotifications?.presentationOptions))
      this.notifications.push(text.title)
    await this.emit('PushNotifications', 'pushNotificationReceived', { id: '1', data, ...text })
  }

  /** The file comes as it is: size and quality among the options shape only its thumbnail. */
  picture(name: string, content: Buffer = photo): MediaResult {
    const uri = `file:///cache/${name}`
    this.files.set(uri, content)
    return { type: 0, saved: false, uri, webPath: `${origin}/_capacitor_file_/cache/${name}` }
  }

  reach = (address: string) => address.replace(backEnd, this.app.server.url)

  async openWebView(options: BrowserContextOptions) {
    const view = await this.app.page.context().browser()!.newPage(options)
    await view.route('**', async route => {
      const address = route.request().url()
      if (this.web.has(address)) return route.fulfill({ contentType: 'text/html', body: this.web.get(address) })
      if (!address.startsWith(backEnd)) return route.abort()
      const response = await route.fetch({ url: this.reach(address) }).catch(() => undefined)
      return response ? route.fulfill({ response }) : route.abort()
    })
    this.webView = view
    return view
  }

  async closeWebView() {
    const view = this.webView
    this.webView = undefined
    this.showsWebView = false
    this.closing = Promise.all([this.closing, view?.close()])
    await this.closing
  }

  /** The web view reaches the package and the phone's files, and no server: none lets another origin read it. */
  private serve(route: Route) {
    const address = new URL(route.request().url())
    if (address.origin !== origin) return route.abort()
    const path = decodeURIComponent(address.pathname)
    const file = this.files.get(path.replace('/_capacitor_file_', 'file://'))
    if (file) return route.fulfill({ body: file, contentType: 'image/png' })
    return route.fulfill({ path: join(this.installed, path === '/' ? 'index.html' : path) })
  }

  private async receive(call: Call) {
    const { pluginId, methodName, options } = call
    if (methodName === 'addListener') {
      this.listeners.push(call)
    } else if (methodName === 'removeListener') {
      this.listeners = this.listeners.filter(listener => listener.callbackId !== options.callbackId)
    } else {
      this.calls.push(call)
      const result = await Reflect.get(
        this.plugins[pluginId],
        methodName,
      )(options).then(
        (data: unknown) => ({ success: true, data }),
        ({ message, code }: Error & { code?: string }) => ({ success: false, error: { message, code } }),
      )
      await this.answer(call, { ...result, save: false })
    }
  }

  private answer({ callbackId, pluginId, methodName }: Call, result: object) {
    const data = JSON.stringify({ callbackId, pluginId, methodName, ...result })
    // the app may have ended meanwhile
    return this.app.page.evaluate(`androidBridge.onmessage(${JSON.stringify({ data })})`).catch(() => {})
  }
}

export const test = base.extend<{ phone: Phone }>({
  phone: async ({ app }, use) => {
    const phone = new Phone(app)
    await phone.connect()
    await use(phone)
    await phone.closeWebView()
  },
})

export { expect }
