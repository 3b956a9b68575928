import { isNative } from './system'

/** `fetch` for other servers. The packaged app is never of their origin, so there the phone itself asks them. */
export const transport = (address: string, init?: RequestInit): Promise<Response> =>
  isNative() ? import('./phoneHttp').then(phone => phone.request(address, init)) : fetch(address, init)
