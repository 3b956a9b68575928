import { ref } from 'vue'

export type LoadState = 'loading' | 'failed' | 'ready'

/**
 * Reads at once, and again at each `load`. `read` resolves whether it got all that the page needs; where reads can
 * overlap, it takes its answer only while `isLatest`.
 */
export function useLoading(read: (isLatest: () => boolean) => Promise<boolean>) {
  const state = ref<LoadState>('loading')
  let latest = 0

  async function load() {
    const mine = ++latest
    state.value = 'loading'
    let isWhole = false
    try {
      isWhole = await read(() => mine === latest)
    } finally {
      if (mine === latest) state.value = isWhole ? 'ready' : 'failed'
    }
  }
  load()

  return { state, load }
}
