import { isNative } from './system'

/**
 * In a browser a test can stand in for the phone, through `window.ombrelayDevice`:
 *
 *   calls                     what the app asked of the phone, oldest first: { what: 'dial', value: '13800000000' }
 *   onlyWatch = true          from now on the browser itself does nothing: no dialler, new tab or share sheet
 *   scan('6901234567892')     a hardware scanner has read a code
 *   read('6901234567892')     the camera has; kept for the next camera scan when none is open
 *   place = { longitude, latitude }    where the phone is; null: it cannot tell
 *   say('漏水')               speech input has understood this; kept in the same way
 *   permissions.location = -1          what a permission check returns: 1 granted, 0 or -1 refused
 *   clientId = 'c1'           the address of this phone for push messages
 *   push('click', payload)    a push message was tapped; 'receive': it arrives while the app runs
 *
 * Values can be there before the app loads: `window.ombrelayDevice = { onlyWatch: true }`.
 * The packaged app has none of this.
 */
interface StandIn {
  calls: { what: string; value: unknown }[]
  onlyWatch: boolean
  place?: { longitude: number; latitude: number } | null
  permissions: Partial<Record<string, number>>
  clientId: string
}

/** What reaches the app by itself, without having been asked for. */
interface Events {
  scan: string
  read: string
  say: string
  push: { type: 'click' | 'receive'; payload: unknown; aps?: unknown }
}
export type PushMessage = Events['push']

type Listener<K extends keyof Events> = (value: Events[K]) => void
const listeners: { [K in keyof Events]: Set<Listener<K>> } = {
  scan: new Set(),
  read: new Set(),
  say: new Set(),
  push: new Set(),
}

/** Returns how to stop listening. */
export function listen<K extends keyof Events>(event: K, listener: Listener<K>) {
  listeners[event].add(listener)
  return () => {
    listeners[event].delete(listener)
  }
}
export const announce = <K extends keyof Events>(event: K, value: Events[K]) =>
  [...listeners[event]].forEach(listener => listener(value))

export const standIn: StandIn = { calls: [], onlyWatch: false, permissions: {}, clientId: '' }

/** What a test held ready before the phone was asked for it, once. */
const held: { read?: string; say?: string } = {}
export function takeHeld(event: 'read' | 'say') {
  const value = held[event]
  delete held[event]
  return value
}
function feed(event: 'read' | 'say', value: string) {
  if (listeners[event].size) announce(event, value)
  else held[event] = value
}

if (!isNative()) {
  const page = window as { ombrelayDevice?: Partial<StandIn> }
  page.ombrelayDevice = Object.assign(standIn, page.ombrelayDevice, {
    scan: (code: string) => announce('scan', code),
    read: (code: string) => feed('read', code),
    say: (text: string) => feed('say', text),
    push: (type: PushMessage['type'], payload: unknown, aps?: unknown) => announce('push', { type, payload, aps }),
  })
}

/** Notes what is asked of the phone; false when a test wants nothing to happen. */
export function note(what: string, value?: unknown) {
  if (isNative()) return true
  standIn.calls.push({ what, value })
  return !standIn.onlyWatch
}
