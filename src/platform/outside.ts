import { isNative } from './system'

/** What leaves the app goes through this one object, so that a test can watch it. */
export const outside = {
  /** Shows a web address in the system's browser. */
  async open(address: string) {
    if (!isNative()) return void window.open(address, '_blank', 'noopener')
    const { Browser } = await import('@capacitor/browser')
    await Browser.open({ url: address })
  },
  dial(number: string) {
    location.href = 'tel:' + number
  },
}
