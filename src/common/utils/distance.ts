const earthRadius = 6378137

export const rad = (degrees: number) => (degrees * Math.PI) / 180

const pointOf = (latitude: number, longitude: number) => {
  const polar = rad(90 - latitude)
  const azimuth = rad(longitude)
  return [
    earthRadius * Math.cos(azimuth) * Math.sin(polar),
    earthRadius * Math.sin(azimuth) * Math.sin(polar),
    earthRadius * Math.cos(polar),
  ]
}

/** Metres between two positions in decimal degrees, along the earth's surface. */
export function getDisance(latitude1: number, longitude1: number, latitude2: number, longitude2: number) {
  const [x1, y1, z1] = pointOf(latitude1, longitude1)
  const [x2, y2, z2] = pointOf(latitude2, longitude2)
  const chord = Math.hypot(x1 - x2, y1 - y2, z1 - z2)
  const doubleSquare = 2 * earthRadius ** 2
  // rounding may carry opposite points beyond the arccosine's range
  return earthRadius * Math.acos(Math.max(-1, (doubleSquare - chord ** 2) / doubleSquare))
}
