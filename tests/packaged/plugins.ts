import type { AppPlugin } from '@capacitor/app'
import type { CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner'
import type { BrowserPlugin } from '@capacitor/browser'
import type { CameraPlugin } from '@capacitor/camera'
import type { ClipboardPlugin } from '@capacitor/clipboard'
import type { CapacitorHttp } from '@capacitor/core'
import type { DevicePlugin } from '@capacitor/device'
import type { FileTransferPlugin } from '@capacitor/file-transfer'
import type { FileViewerPlugin } from '@capacitor/file-viewer'
import type { FilesystemPlugin } from '@capacitor/filesystem'
import type { GeolocationPlugin } from '@capacitor/geolocation'
import type { LocalNotificationsPlugin } from '@capacitor/local-notifications'
import type { NetworkPlugin } from '@capacitor/network'
import type { PreferencesPlugin } from '@capacitor/preferences'
import type { PushNotificationsPlugin } from '@capacitor/push-notifications'
import type { SharePlugin } from '@capacitor/share'
import type { InAppBrowserPlugin } from '@capgo/capacitor-inappbrowser'
import type { SpeechRecognitionPlugin } from '@capgo/capacitor-speech-recognition'
import type { NativeSettingsPlugin } from 'capacitor-native-settings'
import type { Phone } from './phone'

/** By their native names. The compiler holds each answer of the stand-in against the plugin's own definitions. */
export interface Plugins {
  App: Pick<AppPlugin, 'getInfo' | 'exitApp'>
  Browser: Pick<BrowserPlugin, 'open'>
  Camera: Pick<CameraPlugin, 'requestPermissions' | 'takePhoto' | 'chooseFromGallery'>
  CapacitorBarcodeScanner: CapacitorBarcodeScannerPlugin
  CapacitorHttp: Pick<typeof CapacitorHttp, 'request'>
  CapgoInAppBrowser: Pick<
    InAppBrowserPlugin,
    'openWebView' | 'setUrl' | 'executeScript' | 'takeScreenshot' | 'show' | 'hide' | 'close'
  >
  Clipboard: ClipboardPlugin
  Device: Pick<DevicePlugin, 'getInfo' | 'getId'>
  Filesystem: Pick<FilesystemPlugin, 'getUri' | 'writeFile'>
  FileTransfer: Pick<FileTransferPlugin, 'downloadFile'>
  FileViewer: Pick<FileViewerPlugin, 'openDocumentFromLocalPath'>
  Geolocation: Pick<GeolocationPlugin, 'requestPermissions' | 'getCurrentPosition'>
  LocalNotifications: Pick<LocalNotificationsPlugin, 'schedule'>
  NativeSettings: Pick<NativeSettingsPlugin, 'open'>
  Network: Pick<NetworkPlugin, 'getStatus'>
  Preferences: Pick<PreferencesPlugin, 'keys' | 'get' | 'set' | 'remove'>
  PushNotifications: Pick<PushNotificationsPlugin, 'requestPermissions' | 'register'>
  Share: Pick<SharePlugin, 'share'>
  SpeechRecognition: Pick<SpeechRecognitionPlugin, 'requestPermissions' | 'start' | 'stop'>
}

/** How a plugin refuses. */
export const refuse = (message: string, code?: string) => () =>
  Promise.reject(Object.assign(new Error(message), { code }))

const done = async () => {}
const cached = (name: string) => `file:///cache/${name}`

/** The plugins know both by one name, and have it only when they have both. */
const declaresStorage = (phone: Phone) =>
  phone.declares('READ_EXTERNAL_STORAGE') && phone.declares('WRITE_EXTERNAL_STORAGE')
const undeclared = refuse('Missing the following permissions in AndroidManifest.xml')

/** A phone whose user allows everything. A walk replaces the method that is to answer otherwise. */
export const pluginsOf = (phone: Phone): Plugins => ({
  App: {
    getInfo: async () => ({ name: 'Ombrelay', id: 'cn.example.service', build: '1', version: '1.2.3' }),
    exitApp: done,
  },
  Browser: { open: done },
  Camera: {
    async requestPermissions(options) {
      const asked: string[] = options?.permissions ?? []
      if (asked.includes('readExternalStorage') && !phone.declares('READ_EXTERNAL_STORAGE')) return undeclared()
      // "photos" stands for no permission of Android's, and is always granted
      return { camera: 'granted', photos: 'granted', readExternalStorage: phone.allowsStorage ? 'granted' : 'denied' }
    },
    takePhoto: async () => phone.picture('照片.png'),
    async chooseFromGallery() {
      if (phone.sdk < 29 && declaresStorage(phone) && !phone.allowsStorage)
        return refuse("Couldn't access your photo gallery", 'OS-PLUG-CAMR-0005')()
      return { results: [phone.picture('a.png'), phone.picture('b.png')] }
    },
  },
  CapacitorBarcodeScanner: { scanBarcode: async ({ hint }) => ({ ScanResult: '6925010000000', format: hint }) },
  CapacitorHttp: {
    async request({ url, method, headers, data, dataType }) {
      const body = dataType === 'file' ? Buffer.from(data, 'base64') : data
      const answer = await fetch(phone.reach(url), { method, headers, body })
      const isJson = answer.headers.get('Content-Type')?.includes('application/json')
      const content = await (isJson ? answer.json() : answer.text())
      return { url, status: answer.status, headers: Object.fromEntries(answer.headers), data: content }
    },
  },
  CapgoInAppBrowser: webViewOf(phone),
  Clipboard: {
    write: async ({ string = '' }) => {
      phone.clipboard = string
    },
    read: async () =>
      phone.clipboard ? { value: phone.clipboard, type: 'text/plain' } : refuse('There is no data on the clipboard')(),
  },
  Device: {
    getId: async () => ({ identifier: 'installation-1' }),
    getInfo: async () => ({
      model: 'DT50',
      manufacturer: 'Maker',
      platform: 'android',
      operatingSystem: 'android',
      osVersion: '13',
      isVirtual: false,
      webViewVersion: '120.0',
    }),
  },
  Filesystem: {
    getUri: async ({ path }) => ({ uri: cached(path) }),
    async writeFile({ path, data }) {
      phone.files.set(cached(path), Buffer.from(data as string, 'base64'))
      return { uri: cached(path) }
    },
  },
  FileTransfer: {
    async downloadFile({ url, path }) {
      // whatever the folder
      if (phone.sdk < 30 && !declaresStorage(phone)) return undeclared()
      const answer = await fetch(phone.reach(url))
      if (!answer.ok) return refuse(`HTTP error: ${answer.status}`, 'OS-PLUG-FLTR-0010')()
      phone.files.set(path, Buffer.from(await answer.arrayBuffer()))
      return { path }
    },
  },
  FileViewer: { openDocumentFromLocalPath: done },
  Geolocation: {
    requestPermissions: async () => ({ location: 'granted', coarseLocation: 'granted' }),
    getCurrentPosition: async () => ({
      timestamp: Date.now(),
      coords: {
        longitude: 116.377817,
        latitude: 39.911954,
        accuracy: 10,
        altitude: null,
        altitudeAccuracy: null,
        heading: null,
        speed: null,
        magneticHeading: null,
        trueHeading: null,
        headingAccuracy: null,
        course: null,
      },
    }),
  },
  LocalNotifications: {
    async schedule({ notifications }) {
      phone.notifications.push(...notifications.map(({ title }) => title))
      return { notifications }
    },
  },
  NativeSettings: { open: async () => ({ status: true }) },
  Network: { getStatus: async () => ({ connected: true, connectionType: 'cellular' }) },
  Preferences: {
    keys: async () => ({ keys: [...phone.preferences.keys()] }),
    get: async ({ key }) => ({ value: phone.preferences.get(key) ?? null }),
    async set({ key, value }) {
      phone.preferences.set(key, value)
    },
    async remove({ key }) {
      phone.preferences.delete(key)
    },
  },
  PushNotifications: {
    requestPermissions: async () => ({ receive: 'granted' }),
    register: () => phone.emit('PushNotifications', 'registration', { value: 'token-1' }),
  },
  Share: { share: async () => ({ activityType: '' }) },
  SpeechRecognition: {
    requestPermissions: async () => ({ speechRecognition: 'granted' }),
    start: async () => ({}),
    stop: () => phone.emit('SpeechRecognition', 'listeningState', { state: 'stopped', reason: 'userStop' }),
  },
})

/** The second web view is a page of its own, which really loads, runs and draws what it is given. */
function webViewOf(phone: Phone): Plugins['CapgoInAppBrowser'] {
  const id = 'view-1'
  const emit = (event: string, data: object = {}) => phone.emit('CapgoInAppBrowser', event, { id, ...data })
  const load = (url: string) =>
    phone.webView!.goto(url).then(
      async () => {
        await emit('urlChangeEvent', { url: phone.webView!.url() })
        await emit('browserPageLoaded')
        return true
      },
      () => emit('pageLoadError').then(() => false),
    )
  return {
    async openWebView({ url, customUserAgent, width = 390, height = 844, preShowScript = '', ...options }) {
      const view = await phone.openWebView({ userAgent: customUserAgent, viewport: { width, height } })
      await view.exposeFunction('toApp', (message: object) => emit('messageFromWebview', message))
      await view.addInitScript(`window.mobileApp = { postMessage: message => toApp(message) }; ${preShowScript}`)
      phone.showsWebView = !options.hidden
      const hasLoaded = await load(url)
      // the view stays all the same, and shows the system's error page
      if (!hasLoaded && options.isPresentAfterPageLoad) return refuse('Initial page load failed')()
      return { id }
    },
    async setUrl({ url }) {
      await load(url)
    },
    async executeScript({ code }) {
      await phone.webView!.evaluate(code)
    },
    async takeScreenshot() {
      const base64 = (await phone.webView!.screenshot()).toString('base64')
      const dataUrl = `data:image/png;base64,${base64}`
      return { format: 'png', mimeType: 'image/png', base64, dataUrl, ...phone.webView!.viewportSize()! }
    },
    async show() {
      phone.showsWebView = true
    },
    async hide() {
      phone.showsWebView = false
    },
    async close() {
      await emit('closeEvent', { url: phone.webView!.url() })
      await phone.closeWebView()
    },
  }
}
