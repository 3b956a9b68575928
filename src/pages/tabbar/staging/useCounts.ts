import { reactive } from 'vue'
import type { Count } from '@/common/entries'
import type { PagedResult } from '@/common/types'
import { peek } from '@/common/utils'
import { store } from '@/platform/store'

const storeKey = 'counts'
const keyOf = ({ list, query }: Count) => list + JSON.stringify(query ?? {})

function lastCounts(): Record<string, number> {
  try {
    return JSON.parse(store.get(storeKey) || '{}')
  } catch {
    return {}
  }
}

/** Sizes of lists: those of last time at once, each new one as it comes. */
export function useCounts() {
  const counts = reactive(lastCounts())

  async function refresh(wanted: Count[]) {
    const distinct = new Map(wanted.map(count => [keyOf(count), count]))
    const user = store.get('user')
    await Promise.all(
      [...distinct].map(async ([key, { list, query }]) => {
        const found = await peek<PagedResult>(list, { ...query, PageIndex: 1, PageSize: 1 })
        if (found?.TotalCount !== undefined) counts[key] = found.TotalCount
      }),
    )
    if (store.get('user') === user) store.set(storeKey, JSON.stringify(counts))
  }

  return { countOf: (count?: Count) => count && counts[keyOf(count)], refresh }
}
