/*
 * Learns how long lists are by asking each for page one with a single entry and reading only its
 * total. Totals live in one reactive object, filled from the store at the start and written back
 * after a refresh.
 */
import { reactive } from 'vue'
import type { Count } from '@/common/entries'
import type { PagedResult } from '@/common/types'
import { peek, seenPrefix } from '@/common/utils'
import { store, stored } from '@/platform/store'
import { usePage } from '@/shell'

const storeKey = seenPrefix + 'counts'
const keyOf = ({ list, query }: Count) => list + JSON.stringify(query ?? {})

/** Sizes of lists: those of last time at once, each new one as it comes. */
export function useCounts() {
  const page = usePage()
  const counts = reactive(stored<Record<string, number>>(store.get(storeKey)) ?? {})

  async function refresh(wanted: Count[]) {
    // Equal list and query share one key, so duplicates cost one request.
    const distinct = new Map(wanted.map(count => [keyOf(count), count]))
    await Promise.all(
      [...distinct].map(async ([key, { list, query }]) => {
        const found = await peek<PagedResult>(list, { ...query, PageIndex: 1, PageSize: 1 })
        // An answer without a total leaves the earlier count standing; zero is a total and
        // replaces it.
        if (found?.TotalCount !== undefined) counts[key] = found.TotalCount
      }),
    )
    if (!page.isClosed) store.set(storeKey, JSON.stringify(counts))
  }

  return { countOf: (count?: Count) => count && counts[keyOf(count)], refresh }
}
