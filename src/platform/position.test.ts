/*
 * Checks the shift from measured to map coordinates: three places must move, Paris must come back
 * unchanged.
 */
import { expect, test } from 'vitest'
import { toMap } from './position'

test.each([
  ['Shanghai', [121.5272106, 31.1774276], [121.531541859215, 31.17530398364597]],
  ['Shenzhen', [113.912316, 22.543847], [113.9171764808363, 22.540796131694766]],
  ['Beijing', [116.377817, 39.911954], [116.38404722455657, 39.91334545536069]],
  ['Paris, where maps follow the satellites', [2.35, 48.85], [2.35, 48.85]],
] as const)('a measured place lies on the map: %s', async (_, [longitude, latitude], [east, north]) => {
  const place = await toMap({ longitude, latitude })
  // Five digits allow a difference below 0.000005 degrees, about half a metre.
  expect(place.longitude).toBeCloseTo(east, 5)
  expect(place.latitude).toBeCloseTo(north, 5)
})
