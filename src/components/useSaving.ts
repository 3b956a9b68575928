import { inject, ref, watch, type Ref } from 'vue'
import { showModal, showToast } from '@/common/utils/feedback'
import { usePage, type PageHandle } from '@/shell'
import { pageKey } from '@/shell/usePage'
import { commitTyping } from './form/typing'

type Missing = string | void

/** By page; each resolves whether a save that waits for it may go on. */
const workOfPages = new WeakMap<PageHandle, Set<Promise<boolean>>>()

function workOf(page: PageHandle) {
  if (!workOfPages.has(page)) workOfPages.set(page, new Set())
  return workOfPages.get(page)!
}

/**
 * For work whose result belongs into what the page saves, such as an upload or the look-up of a scanned code:
 * `const underWay = useUnderWay()`, then `await underWay(find(code))`. A save waits for it, and is called off when
 * the work resolves false or throws: the user first has to see what is missing.
 */
export function useUnderWay() {
  const page = inject(pageKey, undefined)
  const running = page && workOf(page)

  return <Result>(work: Promise<Result>) => {
    const ended: Promise<boolean> = work
      .then(
        result => result !== false,
        () => false,
      )
      .finally(() => running?.delete(ended))
    running?.add(ended)
    return work
  }
}

/** Work may begin more work: `running` is asked again until there is none. */
async function allHasEnded(running: () => Promise<boolean>[]) {
  while (running().length) {
    const ends = await Promise.all(running())
    if (ends.includes(false)) return false
  }
  return true
}

/** The confirm of a sheet waits, like a save, for the work that began since the sheet opened, and for no other. */
export function useConfirming(isOpen: Ref<boolean>, run: () => void) {
  const page = inject(pageKey, undefined)
  const running = page ? workOf(page) : []
  const isWaiting = ref(false)
  let earlier: Promise<boolean>[]
  function begin() {
    earlier = [...running]
    isWaiting.value = false
  }
  watch(isOpen, begin, { immediate: true, flush: 'sync' })

  async function confirm() {
    const mine = earlier
    const own = () => [...running].filter(work => !mine.includes(work))
    if (!own().length) return run()
    isWaiting.value = true
    const goesOn = await allHasEnded(own)
    // the sheet has been closed meanwhile
    if (mine !== earlier) return
    isWaiting.value = false
    if (goesOn) run()
  }
  return { confirm, isWaiting }
}

/**
 * The save of a page: `const save = useSaving(async () => { check; post; page.close() })`. It begins once the work
 * under way has ended, and runs one at a time. Meanwhile the page takes no input and stays, so that a refusal still
 * finds what was entered; `SaveBar` shows that it runs. A text that `run` returns is shown: what is still missing.
 */
export function useSaving<Args extends unknown[]>(run: (...args: Args) => Missing | Promise<Missing>) {
  const page = usePage()
  const running = workOf(page)

  /** Nothing has been sent yet, so Back may call the save off. */
  async function waitForWork() {
    const goesOn = await new Promise<boolean>(resolve => {
      page.hold(() => {
        showToast('已取消保存')
        resolve(false)
      })
      allHasEnded(() => [...running]).then(resolve)
    })
    return goesOn && !page.isClosed
  }

  return async (...args: Args) => {
    if (page.isHeld.value || page.isClosed) return
    commitTyping()
    try {
      if (running.size && !(await waitForWork())) return
      page.hold(() => showToast('正在保存，请稍候！'))
      const missing = await run(...args)
      if (missing) showModal(missing)
    } finally {
      page.release()
    }
  }
}
