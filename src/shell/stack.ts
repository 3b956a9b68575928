import { computed, nextTick, reactive, ref, shallowReactive, shallowRef, type Component } from 'vue'
import { load } from 'virtual:pages'
import type { Answer, PageHandle, SearchHooks, TitleButton } from './page'
import { appName, pageMap, type PageEntry } from './pageMap'
import { hasPlainBases, parseRecord, parseTarget, type Target } from './target'

interface Content {
  component: Component
  props: Record<string, unknown>
  ahead?(): void
}

/** Pages whose code has come open in the frame of the tap, without waiting for any import. */
export const atHand = new Map<string, Content>()

async function fetchContent(path: string) {
  const module = await load(path)
  const content: Content =
    'frame' in module
      ? { ...module, component: (await module.frame()).default }
      : { component: module.default, props: {} }
  atHand.set(path, content)
  return content
}

/** One opened page: its place in the stack and what its content has told the shell. */
export class Opening implements PageHandle {
  private static count = 0
  readonly key = ++Opening.count
  readonly path: string
  readonly entry: PageEntry
  readonly content = shallowRef<Content>()
  readonly failed = ref(false)
  readonly popups = shallowReactive<(() => void)[]>([])
  readonly buttons = shallowRef<TitleButton[]>([])
  readonly isTop = computed(() => topPage() === this)
  private readonly insteadOfBack = shallowRef<() => void>()
  readonly isHeld = computed(() => !!this.insteadOfBack.value)
  pullDown?: () => unknown
  private searchHooks?: SearchHooks
  private earlySearch?: keyof SearchHooks
  private backHooks: (() => boolean | void)[] = []
  private showHooks: (() => void)[] = []
  private hasAnswered = false
  private state = reactive({ title: '', searchText: '', isClosed: false })

  constructor(
    entry: PageEntry,
    readonly query: Readonly<Record<string, string>>,
    private readonly opener?: Opening,
    private onAnswer?: Answer,
  ) {
    this.path = entry.path
    this.entry = entry
    this.state.title = entry.title ?? appName
    this.content.value = atHand.get(this.path)
    if (!this.content.value) this.load()
  }

  async load() {
    this.failed.value = false
    try {
      this.content.value = await fetchContent(this.path)
    } catch (error) {
      console.error(error)
      this.failed.value = true
    }
  }

  get isClosed() {
    return this.state.isClosed
  }
  set isClosed(closed: boolean) {
    this.state.isClosed = closed
  }
  get title() {
    return this.state.title
  }
  set title(text: string) {
    this.state.title = text
  }
  get searchText() {
    return this.state.searchText
  }
  set searchText(text: string) {
    this.state.searchText = text
  }

  text(name: string) {
    return decode(this.query[name] ?? '')
  }
  record<T>(name = 'd'): T | undefined {
    return parseRecord<T>(this.text(name))
  }
  setButtons(buttons: TitleButton[]) {
    this.buttons.value = buttons
  }

  answer: Answer = (first, second) => {
    const tell = this.onAnswer
    this.onAnswer = undefined
    this.hasAnswered = true
    if (this.opener?.isClosed) return
    try {
      tell?.(first, second)
    } catch (error) {
      // the opener's fault must not keep this page from closing
      reportError(error)
    }
  }
  close() {
    closeOpening(this)
  }
  replace(target: Target): boolean {
    const at = pages.indexOf(this)
    const found = at < 0 ? undefined : find(target, this)
    if (!found || found.entry.tab !== undefined) return false
    this.isClosed = true
    pages.splice(at, 1, new Opening(found.entry, found.query))
    return true
  }
  onBack(hook: () => boolean | void) {
    this.backHooks.push(hook)
  }
  hold(instead: () => void) {
    this.insteadOfBack.value = instead
  }
  release() {
    this.insteadOfBack.value = undefined
  }
  onShow(hook: () => void) {
    this.showHooks.push(hook)
  }
  onPullDown(hook: () => unknown) {
    this.pullDown = hook
  }
  onSearch(hooks: SearchHooks) {
    this.searchHooks = hooks
    const early = this.earlySearch
    // once the page's own set-up has run to its end
    if (early) nextTick(() => this.search(early))
  }

  /** The search field stands before the page's code has come: the last thing done in it waits for `onSearch`. */
  search(event: keyof SearchHooks) {
    if (this.searchHooks) this.searchHooks[event]?.(this.searchText)
    else this.earlySearch = event
  }

  /** Whose work goes on while this page is in front: once it has answered, that of its opener. */
  get worker(): Opening {
    return this.hasAnswered && this.opener ? this.opener.worker : this
  }
  wantsToStay() {
    this.insteadOfBack.value?.()
    return this.isHeld.value || this.backHooks.some(hook => hook() === true)
  }
  shown() {
    this.showHooks.forEach(hook => hook())
  }
}

/** Values reach a page as written; a stray "%" must not keep it from opening. */
function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Tab pages live from their first visit on; `pages` are those opened above the current tab. */
const tabs = shallowReactive<Opening[]>([])
const pages = shallowReactive<Opening[]>([])
const currentTab = ref('')

export const stack = { tabs, pages, currentTab }

/** How to close what lies over all pages: dialogs, sheets of choices, the camera; the newest last. */
export const overlays = shallowReactive<(() => void)[]>([])

export const topPage = (): Opening | undefined => pages.at(-1) ?? tabs.find(tab => tab.path === currentTab.value)

/** For what opens once an answer has come: returns a test of whether the user still is where they asked for it. */
export function watchPlace() {
  const page = topPage()
  const popup = page?.popups.at(-1)
  return () => topPage() === page && page?.popups.at(-1) === popup && !page?.isHeld.value
}

/** Set by the app: how to say that a page cannot be opened, and how to leave the app. */
export const host = {
  sayNoSuchPage() {},
  sayBadLink() {},
  leaveApp() {},
}

function find(target: Target, from = topPage()) {
  const { path, query } = parseTarget(target, from?.path)
  const entry = pageMap.get(path)
  if (!entry) host.sayNoSuchPage()
  else if (!hasPlainBases(query)) host.sayBadLink()
  else return { entry, query }
}

/** Opens a page on top; `answer` hears it once, as long as the page that opens it lives. */
export function openPage(target: Target, answer?: Answer): boolean {
  const found = find(target)
  if (!found || found.entry.tab !== undefined) return false
  pages.push(new Opening(found.entry, found.query, topPage(), answer))
  return true
}

/** Shows a tab page and closes every page that is not one. */
export function switchTab(target: Target): boolean {
  const found = find(target)
  if (found?.entry.tab === undefined) return false
  closeAll(pages)
  currentTab.value = found.entry.path
  const known = tabs.find(tab => tab.path === found.entry.path)
  if (known) known.shown()
  else tabs.push(new Opening(found.entry, found.query))
  return true
}

/** Closes everything, tab pages included, and opens the target as the only page. */
export function relaunch(target: Target): boolean {
  const found = find(target)
  if (!found) return false
  const only = pages.length === 1 && !tabs.length && pages[0]!.path === found.entry.path
  if (only) return true
  // their questions were about pages that go now
  for (const close of [...overlays]) close()
  closeAll(pages)
  closeAll(tabs)
  currentTab.value = ''
  if (found.entry.tab === undefined) pages.push(new Opening(found.entry, found.query))
  else switchTab(target)
  return true
}

/** What the back key does: the newest pop-up first, then the page, then the app. */
export function back() {
  const top = topPage()
  const popup = overlays.at(-1) ?? top?.popups.at(-1)
  if (popup) return popup()
  if (!top) return host.leaveApp()
  if (top.wantsToStay()) return
  if (isRoot(top)) host.leaveApp()
  else top.close()
}

export const isRoot = (page: Opening) => page.entry.tab !== undefined || (pages[0] === page && !tabs.length)

/** Fetches the code of a page that will probably be opened next, and what it needs ahead. */
export const prefetchPage = (target: Target) => {
  const { path } = parseTarget(target, topPage()?.path)
  if (!pageMap.has(path)) return
  fetchContent(path)
    .then(({ ahead }) => ahead?.())
    .catch(() => {})
}

function closeOpening(page: Opening) {
  const at = pages.indexOf(page)
  if (at < 0 || isRoot(page)) return
  const wasTop = at === pages.length - 1
  page.isClosed = true
  pages.splice(at, 1)
  if (wasTop) topPage()?.shown()
}

function closeAll(list: Opening[]) {
  for (const page of list.splice(0)) page.isClosed = true
}

/** Red dots of the tab bar, by the tab's index. */
export const tabDots = reactive<Record<number, boolean>>({})
export function setTabDot(index: number, on: boolean) {
  tabDots[index] = on
}
