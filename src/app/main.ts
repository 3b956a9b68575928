import { loadRest } from 'virtual:pages'
import { createApp, watch } from 'vue'
import { openStore } from '@/platform/store'
import { watchTaps } from '@/shell/shield'
import { atHand, host, prefetchPage, topPage } from '@/shell/stack'
import { accountState, loadDialogs, showToast, workbench } from '@/common/utils'
import '@/components/style.css'
import login from '@/pages/index/index.vue'
import App from './App.vue'
import { leaveApp, watchBackKey } from './backKey'
import { start } from './start'

host.sayNoSuchPage = () => showToast('该功能还在开发中，敬请期待！')
host.sayBadLink = () => showToast('链接无效，无法打开！')
host.leaveApp = leaveApp
atHand.set('pages/index/index', { component: login, props: {} })

/** What the first page can do without, but the next tap may want. */
function loadBehind() {
  loadDialogs()
  loadRest().catch(() => {})
  prefetchPage(workbench)
}

/** The start screen stays until there is something to see. */
const isShowing = () => {
  const page = topPage()
  return accountState.value !== 'ready' || !!page?.content.value || !!page?.failed.value
}
const endStartScreen = () => document.getElementById('start')?.remove()

openStore().then(() => {
  // first, since the guard entry takes the address of a linked page away
  start()
  watchBackKey()
  watchTaps()
  const app = createApp(App)
  // Vue would only log them; as errors of the window they reach whoever watches it
  app.config.errorHandler = error => reportError(error)
  app.mount('#app')
  watch(isShowing, showing => showing && endStartScreen(), { immediate: true, flush: 'post' })
  setTimeout(loadBehind, 500)
})
