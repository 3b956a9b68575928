import { computed, ref, shallowRef, type Ref } from 'vue'
import type { PagedResult, Rec } from '@/common/types'

/** `waiting`: for the next page to be asked. */
export type PagingState = 'loading' | 'waiting' | 'end' | 'failed'

/** One page of the list, from 1 on; nothing when there was no good answer. */
type AskPage<R extends Rec> = (pageIndex: number) => Promise<PagedResult<R> | undefined>

const keyOf = (row: Rec) => row.Gid || row.Id
const keysOf = (rows: Rec[]) => new Set(rows.map(keyOf).filter(Boolean))

/**
 * Loads a list page by page while its rows may leave, here and on the back end. Where rows stay in sight after they
 * have left the back end's list, `counts` tells those that it still has.
 */
export function usePaging<R extends Rec>(pageSize: number, ask: AskPage<R>, counts?: (row: R) => unknown) {
  const rows = ref([]) as Ref<R[]>
  const state = shallowRef<PagingState>('loading')
  let query = 0
  /** the last page that was asked, and how many rows were held with it */
  let page = 0
  let held = 0
  /** the rows shown stay until the first page replaces them */
  const refreshing = shallowRef(false)

  /** Begins a new query. `keep` leaves the rows in place until it has answered. */
  function start({ keep = false } = {}) {
    query++
    page = held = 0
    refreshing.value = keep
    if (!keep) rows.value = []
    return load()
  }

  async function next() {
    if (state.value === 'waiting') await load()
  }
  async function retry() {
    if (state.value === 'failed') await load()
  }

  const counted = () => (counts ? rows.value.filter(counts) : rows.value).length

  /** Rows that left have moved later ones forward, on to pages that were already asked. */
  function nextPage() {
    if (counts) return Math.floor(counted() / pageSize) + 1
    const left = Math.max(0, held - rows.value.length)
    return Math.max(0, Math.floor((page * pageSize - left) / pageSize)) + 1
  }

  async function load() {
    const mine = query
    state.value = 'loading'
    for (let index = refreshing.value ? 1 : nextPage(); ; index++) {
      const before = keysOf(rows.value)
      const count = refreshing.value ? 0 : rows.value.length
      const answer = await ask(index)
      if (mine !== query) return
      if (!answer) {
        state.value = 'failed'
        return
      }

      const sent = (answer.Collection ?? []).filter(Boolean)
      const fresh = unknownRows(sent, before)
      if (refreshing.value) rows.value = fresh
      else rows.value.push(...fresh)
      refreshing.value = false
      page = index
      held = count + fresh.length

      const isAll = counted() >= answer.TotalCount || !sent.length
      // known rows only: the next page is asked, but not for ever of a back end that always sends the same
      if (!isAll && !fresh.length && index * pageSize < answer.TotalCount) continue
      state.value = !isAll && fresh.length ? 'waiting' : 'end'
      return
    }
  }

  /** Leaves out what is held, and what left while the answer was on its way. A row without a key is always new. */
  function unknownRows(sent: R[], before: ReturnType<typeof keysOf>) {
    const now = keysOf(rows.value)
    const known = refreshing.value ? new Set([...before].filter(key => !now.has(key))) : new Set([...before, ...now])
    return sent.filter(row => {
      const key = keyOf(row)
      if (!key) return true
      return !known.has(key) && known.add(key)
    })
  }

  /** the rows shown are not the answer to the last question */
  const isStale = computed(() => refreshing.value && rows.value.length > 0)

  return { rows, state, isStale, start, next, retry }
}
