import { isNative, systemName } from './system'
import { note, standIn } from './watch'

/** Decimal degrees as the maps of this country count them. */
export interface Position {
  longitude: number
  latitude: number
}

const patience = 20_000

/** Where the phone is; nothing when it cannot tell in time or may not. */
export async function currentPosition(): Promise<Position | undefined> {
  note('position')
  if (standIn.place !== undefined) return standIn.place ?? undefined
  // a browser's own time limit stands still while it waits for the user's permission
  const limit = new Promise<undefined>(resolve => setTimeout(resolve, patience))
  const found = measure(true, 8_000)
    .catch(() => measure(false, 10_000))
    .then(({ coords }) => toMap(coords))
  return Promise.race([limit, found]).catch(() => undefined)
}

/** Indoors the exact way finds nothing; masts and networks still give a place. */
async function measure(exact: boolean, timeout: number): Promise<{ coords: Position }> {
  const options = { enableHighAccuracy: exact, timeout, maximumAge: exact ? 5_000 : 60_000 }
  // on Android before 12 without Google's services the plugin asks only the satellites; the web view asks the networks
  const byPlugin = isNative() && (exact || systemName() !== 'Android')
  if (byPlugin) return (await import('@capacitor/geolocation')).Geolocation.getCurrentPosition(options)
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, options))
}

/** Satellites say where on the globe; maps of the mainland are shifted by some hundred metres. */
export async function toMap(measured: Position): Promise<Position> {
  const { default: gcoord } = await import('gcoord')
  const [longitude, latitude] = gcoord.transform([measured.longitude, measured.latitude], gcoord.WGS84, gcoord.GCJ02)
  return { longitude, latitude }
}
