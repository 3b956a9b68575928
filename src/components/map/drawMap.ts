/*
 * Loads the map provider's script on demand and draws places with it. Calls of drawMap share one
 * load through a module-level promise, while each creates a map of its own. The returned object
 * marks places on that map and must be used to destroy it.
 */
import { mapProvider } from '@/common/mapProvider'
import { settings } from '@/common/settings'

/** The part of the provider's script that we use. */
interface Provider {
  Map: new (
    element: HTMLElement,
    options: object,
  ) => {
    clearMap(): void
    setZoomAndCenter(zoom: number, center: [number, number]): void
    destroy(): void
  }
  Marker: new (options: object) => unknown
  Geocoder: new (options: object) => { getAddress(place: [number, number], answer: OnAddress): void }
  plugin(name: string, ready: () => void): void
}
type OnAddress = (status: string, result?: { regeocode?: { formattedAddress?: string } }) => void

/**
 * Both globals are optional: AMap is there only once the script has run.
 */
const page = window as { AMap?: Provider; _AMapSecurityConfig?: { securityJsCode: string } }

let loading: Promise<Provider> | undefined

/** Loads the provider's script once; after a failure the next map tries again. */
function loadProvider() {
  // Maps that open during the load get the same promise, so the script is added once.
  loading ??= new Promise<Provider>((resolve, reject) => {
    if (page.AMap) return resolve(page.AMap)
    // The provider's script reads this global, so it has to be set before the script is added.
    page._AMapSecurityConfig = { securityJsCode: settings.mapSecurity }
    const script = document.createElement('script')
    script.src = `${mapProvider.script}?${new URLSearchParams({ v: '1.4.15', key: settings.mapKey })}`
    // A script can load and still not define AMap; that counts as a failure too.
    script.onload = () => (page.AMap ? resolve(page.AMap) : reject(new Error('no map')))
    script.onerror = () => reject(new Error('no map'))
    document.head.append(script)
  }).catch(error => {
    // Forgetting the failed promise allows another attempt, while rethrowing lets those already
    // waiting hear of the failure.
    loading = undefined
    throw error
  })
  return loading
}

export interface DrawnMap {
  /** Marks a place, centres on it and resolves its address, when the provider knows one. */
  show(place: [longitude: number, latitude: number]): Promise<string | undefined>
  destroy(): void
}

export async function drawMap(element: HTMLElement): Promise<DrawnMap> {
  const provider = await loadProvider()
  const map = new provider.Map(element, { resizeEnable: true })
  return {
    show(position) {
      // Removes the marker of the previous place, so that one remains.
      map.clearMap()
      new provider.Marker({ map, position, icon: mapProvider.markerImage })
      // The map moves before the address is looked up, so the place shows even when no address is
      // found.
      map.setZoomAndCenter(16, position)
      // A lookup without success resolves to undefined and does not reject. The promise settles
      // only when the provider calls back.
      return new Promise(resolve =>
        provider.plugin('AMap.Geocoder', () =>
          new provider.Geocoder({ city: '010', radius: 500 }).getAddress(position, (status, result) =>
            resolve(status === 'complete' ? result?.regeocode?.formattedAddress : undefined),
          ),
        ),
      )
    },
    destroy: () => map.destroy(),
  }
}
