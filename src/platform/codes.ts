import { openOverlay } from './overlay'
import { isNative } from './system'
import { announce, listen, note, takeHeld } from './watch'

/**
 * Reads one bar code or QR code by camera; nothing when the user gives up or `signal` ends it.
 * A browser that cannot read codes lets the user type one.
 */
export async function scanCode(signal: AbortSignal): Promise<string | undefined> {
  note('scanCode')
  if (isNative()) return scanOnPhone()
  const { default: CodeReader } = await import('./CodeReader.vue')
  return takeHeld('read') ?? openOverlay(CodeReader, signal)
}

async function scanOnPhone() {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner')
  const options = { hint: CapacitorBarcodeScannerTypeHint.ALL }
  const read = await CapacitorBarcodeScanner.scanBarcode(options).catch(() => undefined)
  return read?.ScanResult || undefined
}

/** What a handheld terminal's built-in reader broadcasts: the bytes of the code, or its text. */
interface Broadcast extends Event {
  barocode?: number[]
  value?: string
}
function codeOf({ barocode, value }: Broadcast) {
  const text = String.fromCharCode(...(barocode ?? []).map(byte => byte & 255))
  return text.trim() ? text : (value ?? '')
}

// phone/scanner hands on "scan.rcv.message" and "android.intent.action.SCANRESULT" under this name
addEventListener('scanBroadcast', event => announce('scan', codeOf(event)))

/** Hears the codes of hardware scanners; returns how to stop. */
export const onHardwareScan = (listener: (code: string) => void) => listen('scan', listener)
