import { createApp } from 'vue'
import { openStore } from '@/platform/store'
import { host } from '@/shell/stack'
import { showToast } from '@/common/utils'
import '@/components/style.css'
import App from './App.vue'
import { leaveApp, watchBackKey } from './backKey'
import { start } from './start'

host.sayNotBuilt = () => showToast('该功能还在开发中，敬请期待！')
host.leaveApp = leaveApp

openStore().then(() => {
  // first, since the guard entry takes the address of a linked page away
  start()
  watchBackKey()
  createApp(App).mount('#app')
})
