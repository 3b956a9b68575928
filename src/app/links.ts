import { openPage, pageMap, switchTab, type Target } from '@/shell'
import { stack } from '@/shell/stack'
import { parseTarget } from '@/shell/target'

let waiting = ''

/** Opens a page that a link, a push message or a test names; without a session it waits for the sign-in. */
export function openLink(target: string) {
  waiting = target
  followLink()
}

export function followLink() {
  // it comes from outside: the stack says so when it names no page
  const target = waiting as Target
  if (!target || !stack.currentTab.value) return
  waiting = ''
  if (pageMap.get(parseTarget(target).path)?.tab === undefined) openPage(target)
  else switchTab(target)
}

/** `#/pages/…?…` names one page to open; the address then forgets it, so that it shows no records. */
export function takeLink() {
  const link = location.hash.startsWith('#/pages/') ? location.hash.slice(1) : ''
  if (link) history.replaceState(history.state, '', location.pathname + location.search)
  return link
}
