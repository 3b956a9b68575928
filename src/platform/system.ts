/** Which system the phone runs; a browser tells it by its user agent. Everything that is not Android counts as iOS. */
export const systemName = () => (/Android/i.test(navigator.userAgent) ? 'Android' : 'iOS')

/** True inside the packaged app, false in a browser. */
export const isNative = () =>
  (globalThis as { Capacitor?: { isNativePlatform?(): boolean } }).Capacitor?.isNativePlatform?.() ?? false
