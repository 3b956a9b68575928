import { isNative } from '@/platform/system'
import { back } from '@/shell/stack'
import { openLink, takeLink } from './links'

/**
 * The page stack is the only truth. The browser holds one guard entry above the first one: Back consumes it,
 * the shell decides what closes, and the entry is renewed.
 */
export function watchBackKey() {
  if (isNative()) {
    import('@capacitor/app').then(({ App }) => App.addListener('backButton', () => back()))
    return
  }
  push('guard')
  addEventListener('click', tapped, { capture: true })
  addEventListener('popstate', () => {
    const link = takeLink()
    if (link) return openLink(link)
    guard()
    back()
  })
}

const push = (entry: 'guard' | 'tapped') => history.pushState(entry, '', location.pathname + location.search)

/** WebKit's Back skips an entry, and so leaves the app, unless it was pushed within ten seconds of a tap. */
const tapCounts = 9000
let tappedAt = 0

function guard() {
  if (Date.now() - tappedAt < tapCounts) push('tapped')
  // an older guard serves until the next tap, so that they do not pile up
  else if (!history.state) push('guard')
}

function tapped() {
  tappedAt = Date.now()
  if (history.state !== 'tapped') guard()
}

export function leaveApp() {
  // iOS lets no app end itself
  if (isNative()) import('@capacitor/app').then(({ App }) => App.exitApp().catch(() => {}))
  // from above an older guard this reaches the first entry, where it counts as one more Back
  else history.go(-2)
}
