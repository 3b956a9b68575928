import { computed, onScopeDispose, ref } from 'vue'
import { isNull, permissionHelper, scanBarCode } from '@/common/utils'
import { useScans } from '@/shell'
import { useUnderWay } from './useSaving'

/**
 * The one road of codes into a search bar, whether typed, read by the camera or sent by a hardware scanner. They are
 * looked up in the order in which they came, and a save of the page waits for them.
 * `find` brings in what a code names; false leaves the code in `text`, to be corrected or tried again.
 */
export function useCodes(find: (code: string) => Promise<boolean>) {
  const text = ref('')
  /** the first one is being looked up */
  const waiting = ref<string[]>([])
  const underWay = useUnderWay()
  let last: Promise<unknown> = Promise.resolve()
  let isGone = false
  onScopeDispose(() => (isGone = true))

  function enter(given: string) {
    const code = given.trim()
    if (isNull(code)) return
    text.value = code
    waiting.value.push(code)
    const turn = () => lookUp(code)
    last = underWay(last.then(turn, turn))
  }

  async function lookUp(code: string) {
    if (isGone) return false
    const isFound = await find(code).finally(() => waiting.value.shift())
    const isStillWaiting = waiting.value.includes(text.value)
    if (!isFound && isStillWaiting) text.value = code
    if (isFound && !isStillWaiting && text.value === code) text.value = ''
    return isFound
  }

  /** Two scans of one code mean two pieces, two taps on the search key do not. */
  function enterTyped() {
    if (!waiting.value.includes(text.value.trim())) enter(text.value)
  }

  useScans(enter)

  return {
    text,
    enterTyped,
    scan: () => scanBarCode(permissionHelper, enter),
    /** what to show while codes are looked up; else empty */
    progress: computed(() => {
      const count = waiting.value.length
      return count > 1 ? `正在查找 ${count} 个...` : count ? '正在查找...' : ''
    }),
  }
}
