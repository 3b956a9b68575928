import { assumed } from '@/common/assumed'
import { getRequest } from '@/common/utils'
import type { Rec } from '@/common/types'

/** The whole record from the back end; one that came without its `Gid`, such as a class, is found by its `Id`. */
export const readStored = (baseApi: string, { Gid, Id }: Rec) =>
  Gid
    ? getRequest<Rec | null>(`${baseApi}/get`, { gid: Gid })
    : getRequest<Rec | null>(`${baseApi}/${assumed.readClass}`, { id: Id })
