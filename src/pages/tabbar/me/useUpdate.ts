import { ref } from 'vue'
import { AppGid, AppleId, confirm, hostUrl, isAndroid, showToast, verCode } from '@/common/utils'
import { transport } from '@/platform/http'
import { outside } from '@/platform/outside'

interface UpdateInfo {
  HasUpdate: boolean
  Changelog: string
  Version: string
  ClientPath: string
}

/** Whether a newer version of the app exists, and the offer to fetch it. */
export function useUpdate() {
  const hasNew = ref(false)
  let updateInfo: UpdateInfo | undefined

  /** Asked without a session; a failure is no news. */
  async function checkUpdate() {
    const query = { currentVersionCode: verCode, clientType: isAndroid() ? '1' : '2', appGid: AppGid() }
    try {
      const { Data } = await (await transport(`${hostUrl()}cu/check?${new URLSearchParams(query)}`)).json()
      if (!Data) return
      hasNew.value = Data.HasUpdate === true
      if (hasNew.value) updateInfo = Data
    } catch {
      // offline, or no answer of the update service
    }
  }

  async function clickUpdate() {
    if (!hasNew.value || !updateInfo) {
      showToast('已是最新版本啦！')
      return
    }
    const { Changelog, Version, ClientPath } = updateInfo
    const { title, cancel, address } = isAndroid()
      ? { title: `发现新版本 ${Version}`, cancel: '以后再说', address: ClientPath }
      : { title: '有新版本啦', cancel: '取　　消', address: `https://apps.apple.com/cn/app/id${AppleId}` }
    if (await confirm(Changelog, undefined, undefined, '立即更新', cancel, title)) outside.open(address)
  }

  return { hasNew, checkUpdate, clickUpdate }
}
