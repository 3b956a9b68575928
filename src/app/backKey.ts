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
  guard()
  addEventListener('popstate', () => {
    const link = takeLink()
    if (link) return openLink(link)
    guard()
    back()
  })
}

const guard = () => history.pushState('guard', '', location.pathname + location.search)

export function leaveApp() {
  // iOS lets no app end itself
  if (isNative()) import('@capacitor/app').then(({ App }) => App.exitApp().catch(() => {}))
  else history.go(-2)
}
