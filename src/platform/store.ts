import { isNative } from './system'

/**
 * The persistent key-value store. Reading and writing are synchronous: in a browser it is the local storage,
 * on a phone a map that is filled from the system's preferences before the first page and written through.
 */
interface Backing {
  get(key: string): string | null
  set(key: string, value: string): void
  remove(key: string): void
  keys(): string[]
}

const browser: Backing = {
  get: key => localStorage.getItem(key),
  set: (key, value) => localStorage.setItem(key, value),
  remove: key => localStorage.removeItem(key),
  keys: () => Object.keys(localStorage),
}

let backing = browser

/** To be awaited before anything is read. */
export async function openStore() {
  if (!isNative()) return
  const { Preferences } = await import('@capacitor/preferences')
  const values = new Map<string, string>()
  const { keys } = await Preferences.keys()
  await Promise.all(keys.map(async key => values.set(key, (await Preferences.get({ key })).value ?? '')))
  backing = {
    get: key => values.get(key) ?? null,
    set(key, value) {
      values.set(key, value)
      Preferences.set({ key, value })
    },
    remove(key) {
      values.delete(key)
      Preferences.remove({ key })
    },
    keys: () => [...values.keys()],
  }
}

/** A record that was stored as text; nothing when it is missing or damaged. */
export function stored<T>(text: string): T | undefined {
  try {
    return JSON.parse(text || 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** What belongs to the phone and not to a session carries this prefix and outlives `store.clear`. */
const devicePrefix = 'device.'

export const store = {
  get: (key: string) => backing.get(key) ?? '',
  set: (key: string, value: string) => backing.set(key, value),
  /** All keys, or those that begin so. */
  clear(prefix = '') {
    for (const key of backing.keys()) if (key.startsWith(prefix) && !key.startsWith(devicePrefix)) backing.remove(key)
  },
}

/** Survives logout: names used on this phone, the privacy consent. */
export const deviceStore = {
  get: (key: string) => backing.get(devicePrefix + key) ?? '',
  set: (key: string, value: string) => backing.set(devicePrefix + key, value),
}
