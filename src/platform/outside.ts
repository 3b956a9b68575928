import { isNative } from './system'
import { note } from './watch'

/** What leaves the app goes through this one object, so that a test can watch it. */
export const outside = {
  /** Shows a web address in the system's browser. */
  async open(address: string) {
    if (!note('open', address) || !isWebAddress(address)) return
    if (!isNative()) {
      window.open(address, '_blank', 'noopener')
      return
    }
    const { Browser } = await import('@capacitor/browser')
    await Browser.open({ url: address })
  },
  dial(number: string) {
    if (note('dial', number)) location.href = 'tel:' + dialled(number)
  },
  /** Hands an address to the app that it belongs to: the map, the app shop. */
  openApp(address: string) {
    if (!note('openApp', address)) return
    // on phones the shell gives every foreign address to the system
    if (isNative() || !isWebAddress(address)) location.href = address
    else window.open(address, '_blank', 'noopener')
  },
  /** The system's share sheet; false when there is none, throws when sharing fails. `files` lie on the phone. */
  async share(content: { title?: string; text?: string; url?: string; files?: string[] }): Promise<boolean> {
    if (!note('share', content)) return true
    try {
      if (isNative()) await (await import('@capacitor/share')).Share.share(content)
      else if (navigator.share) await navigator.share({ ...content, files: undefined })
      else return false
    } catch (error) {
      // the user closed the sheet
      if (!/abort|cancel/i.test(`${(error as Error).name} ${(error as Error).message}`)) throw error
    }
    return true
  },
  async copy(text: string): Promise<void> {
    note('copy', text)
    if (isNative()) return (await import('@capacitor/clipboard')).Clipboard.write({ string: text })
    if (navigator.clipboard) return navigator.clipboard.writeText(text)
    copyBySelection(text)
  },
  /** The clipboard's text; empty when it holds none or may not be read. */
  async paste(): Promise<string> {
    note('paste')
    if (!isNative()) return (await navigator.clipboard?.readText().catch(() => '')) ?? ''
    const { Clipboard } = await import('@capacitor/clipboard')
    return (await Clipboard.read().catch(() => undefined))?.value ?? ''
  },
}

/** Addresses come from records: none of them may run as a script. */
export function isWebAddress(address: string) {
  try {
    return /^https?:$/.test(new URL(address, location.href).protocol)
  } catch {
    return false
  }
}

/** An extension ("转801") is dialled after a pause. */
const dialled = (number: string) => number.replace(/转|ext\.?/i, ',').replace(/[^\d+,]/g, '')

/** Pages without encryption have no clipboard of their own. */
function copyBySelection(text: string) {
  const area = document.body.appendChild(document.createElement('textarea'))
  area.value = text
  area.select()
  const copied = document.execCommand('copy')
  area.remove()
  if (!copied) throw new Error('copy')
}
