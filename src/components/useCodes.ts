import { computed, onScopeDispose, ref } from 'vue'
import { isNull, permissionHelper, scanBarCode, showModal } from '@/common/utils'
import { useScans } from '@/shell'
import { useUnderWay } from './useSaving'

/** Says that the answer to a scan came after the user had chosen otherwise; its false calls a waiting save off. */
export function dropScan(code: string) {
  showModal(`已另作选择，“${code}”的查找结果没有采用。`)
  return false
}

/** Brings in what a code names, if `holds` once the answer has come. */
export type Find = (code: string, holds: () => boolean) => Promise<boolean>

/**
 * The one road of codes into a search bar, whether typed, read by the camera or sent by a hardware scanner. They are
 * looked up in the order in which they came, and a save of the page waits for them.
 * When `find` resolves false the code stays in `text`, to be corrected or tried again. A code holds only as long as
 * `chosen` gives what it gave when the code came.
 */
export function useCodes(find: Find, chosen?: () => unknown) {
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
    const before = chosen?.()
    const turn = () => lookUp(code, () => chosen?.() === before || dropScan(code))
    last = underWay(last.then(turn, turn))
  }

  async function lookUp(code: string, holds: () => boolean) {
    if (isGone) return false
    const isFound = await find(code, holds).finally(() => waiting.value.shift())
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
