import { ref } from 'vue'

export type LoadState = 'loading' | 'failed' | 'ready'

/** Reads at once, and again at each `load`. `read` resolves whether it got all that the page needs. */
export function useLoading(read: () => Promise<boolean>) {
  const state = ref<LoadState>('loading')
  let latest = 0

  async function load() {
    const mine = ++latest
    state.value = 'loading'
    let isWhole = false
    try {
      isWhole = await read()
    } finally {
      if (mine === latest) state.value = isWhole ? 'ready' : 'failed'
    }
  }
  load()

  return { state, load }
}
