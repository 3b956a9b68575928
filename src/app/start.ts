import { watch } from 'vue'
import { relaunch } from '@/shell'
import { stack } from '@/shell/stack'
import { enterApp, isLogin, loginPage } from '@/common/utils'
import { followLink, openLink, takeLink } from './links'

const startPush = () => import('@/common/utils/push').then(push => push.startPush(openLink))

/** Each session has a workbench of its own, also one that follows another without the login page between. */
function sessionChanged() {
  if (!stack.tabs.length) return
  followLink()
  // not before the workbench has what it needs itself
  setTimeout(() => startPush().catch(console.error), 1000)
}

export function start() {
  openLink(takeLink())
  watch(() => stack.tabs[0], sessionChanged)
  if (isLogin()) enterApp()
  else relaunch(loginPage)
}
