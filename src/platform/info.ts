/*
 * Tells which device, app version and network the app runs on. On a phone the plugins answer, each
 * loaded only when asked; in a browser the user agent and `navigator` do, and what they don't
 * reveal becomes an empty string or 'unknown'.
 */
import { isNative, systemName } from './system'

export interface DeviceInfo {
  system: string
  systemVersion: string
  vendor: string
  model: string
  /** an id of this installation: systems no longer tell apps the phone's own number */
  imei: string
  /** version of the web view that draws the app */
  webView: string
}

export async function deviceInfo(): Promise<DeviceInfo> {
  if (!isNative()) return fromUserAgent(navigator.userAgent)
  const { Device } = await import('@capacitor/device')
  const [info, id] = await Promise.all([Device.getInfo(), Device.getId()])
  return {
    system: systemName(),
    systemVersion: info.osVersion,
    vendor: info.manufacturer,
    model: info.model,
    imei: id.identifier,
    webView: info.webViewVersion,
  }
}

function fromUserAgent(agent: string): DeviceInfo {
  // "Android 13; X1 Build/A)" gives "13" and "X1 Build/A", which is cut to "X1" below; without a
  // match both stay empty.
  const [, android = '', model = ''] = /Android ([\d.]+)(?:; ([^;)]+))?/.exec(agent) ?? []
  // "iPhone OS 17_4 like Mac" gives "17.4".
  const apple = /OS (\d+(?:_\d+)*) like Mac/.exec(agent)?.[1]?.replaceAll('_', '.') ?? ''
  const isAndroid = systemName() === 'Android'
  return {
    system: systemName(),
    systemVersion: isAndroid ? android : apple,
    vendor: isAndroid ? '' : 'Apple',
    model: isAndroid ? model.replace(/ Build.*/, '') : (/iPhone|iPad/.exec(agent)?.[0] ?? ''),
    imei: '',
    webView: /(?:Chrome|Version)\/([\d.]+)/.exec(agent)?.[1] ?? '',
  }
}

/** The version of the installed app; a browser has none. */
export const installedVersion = async () =>
  isNative() ? (await (await import('@capacitor/app')).App.getInfo()).version : ''

type NetworkType = 'wifi' | 'cellular' | 'none' | 'unknown'

export async function networkType(): Promise<NetworkType> {
  if (isNative()) return (await (await import('@capacitor/network')).Network.getStatus()).connectionType
  if (!navigator.onLine) return 'none'
  // Not every browser has `connection`; a missing one, or another type such as ethernet, ends as
  // 'unknown'.
  const { type } = (navigator as { connection?: { type?: string } }).connection ?? {}
  return type === 'wifi' || type === 'cellular' ? type : 'unknown'
}
