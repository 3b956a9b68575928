import { watch } from 'vue'
import { openPage, pageMap, relaunch, switchTab } from '@/shell'
import { stack } from '@/shell/stack'
import { enterApp, isLogin, loginPage } from '@/common/utils'
import { takeLink } from './backKey'

let link = ''

/** Opens a page that a link, a push message or a test names; without a session it waits for the sign-in. */
export function openLink(target: string) {
  link = target
  if (stack.currentTab.value) followLink()
}

function followLink() {
  const target = link
  link = ''
  if (!target) return
  const tab = pageMap.get(target.slice(1).split('?')[0]!)?.tab !== undefined
  tab ? switchTab(target) : openPage(target)
}

const startPush = () => import('@/common/utils/push').then(push => push.startPush(openLink))

export function start() {
  link = takeLink()
  watch(stack.currentTab, followLink)
  watch(
    () => !!stack.currentTab.value,
    // not before the workbench has what it needs itself
    isWorking => isWorking && setTimeout(startPush, 1000),
  )
  if (isLogin()) enterApp()
  else relaunch(loginPage)
}
