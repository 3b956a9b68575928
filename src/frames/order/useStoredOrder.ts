import { getRequest } from '@/common/utils'
import type { Rec } from '@/common/types'
import { useLoading } from '@/components/useLoading'
import { usePage } from '@/shell'
import { useDraft, withoutLists } from '../useDraft'
import type { OrderKind } from './types'

interface Options {
  /** false: the step needs no more than the opener gave */
  isRead?: boolean
  /** values that the step works out from the order's own */
  presets?(order: Rec): Rec
}

/** The order that a step edits: first what the opener gave, then as it is stored. */
export function useStoredOrder(kind: OrderKind, { isRead = true, presets }: Options = {}) {
  const page = usePage()
  const given = withoutLists(page.record<Rec>())
  const Gid = given.Gid ?? page.text('gid')
  const completed = (order: Rec): Rec => ({ ...order, Gid, ...presets?.(order) })
  const { record: order, take } = useDraft(completed(given))

  const { state, load } = useLoading(async () => {
    if (!Gid || !isRead) return true
    const { end, res } = await getRequest<Rec | null>(`${kind.api}/get`, { gid: Gid })
    if (end !== 'success' || !res.Data) return false
    take(completed(res.Data))
    return true
  })

  return { order, state, load }
}
