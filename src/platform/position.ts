import { isNative } from './system'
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
  const found = await Promise.race([limit, measure(true, 8_000).catch(() => measure(false, 10_000))]).catch(
    () => undefined,
  )
  return found && toMap(found.coords)
}

/** Indoors the exact way finds nothing; masts and networks still give a place. */
async function measure(exact: boolean, timeout: number): Promise<{ coords: Position }> {
  const options = { enableHighAccuracy: exact, timeout, maximumAge: exact ? 5_000 : 60_000 }
  if (isNative()) return (await import('@capacitor/geolocation')).Geolocation.getCurrentPosition(options)
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, options))
}

const { PI, abs, sin, cos, sqrt } = Math

/** Satellites say where on the globe; maps of the mainland are shifted by some hundred metres. */
export function toMap({ longitude, latitude }: Position): Position {
  const abroad = longitude < 72.004 || longitude > 137.8347 || latitude < 0.8293 || latitude > 55.8271
  if (abroad) return { longitude, latitude }
  const x = longitude - 105
  const y = latitude - 35
  const wave = (20 * sin(6 * x * PI) + 20 * sin(2 * x * PI)) * (2 / 3)
  const north =
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.1 * x * y +
    0.2 * sqrt(abs(x)) +
    wave +
    ((20 * sin(y * PI) + 40 * sin((y / 3) * PI) + 160 * sin((y / 12) * PI) + 320 * sin((y * PI) / 30)) * 2) / 3
  const east =
    300 +
    x +
    2 * y +
    0.1 * x * x +
    0.1 * x * y +
    0.1 * sqrt(abs(x)) +
    wave +
    ((20 * sin(x * PI) + 40 * sin((x / 3) * PI) + 150 * sin((x / 12) * PI) + 300 * sin((x / 30) * PI)) * 2) / 3
  const radians = (latitude / 180) * PI
  const radius = 6378245
  const flattening = 0.006693421622965943
  const magic = 1 - flattening * sin(radians) ** 2
  return {
    latitude: latitude + (north * 180) / (((radius * (1 - flattening)) / (magic * sqrt(magic))) * PI),
    longitude: longitude + (east * 180) / ((radius / sqrt(magic)) * cos(radians) * PI),
  }
}
