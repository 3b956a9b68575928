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
    if (!hasNew.value || !updateInfo) return showToast('已是最新版本啦！')
    const { Changelog, Version, ClientPath } = updateInfo
    const ask = (title: string, cancel: string) => confirm(Changelog, undefined, undefined, '立即更新', cancel, title)
    if (isAndroid()) (await ask(`发现新版本 ${Version}`, '以后再说')) && outside.open(ClientPath)
    else (await ask('有新版本啦', '取　　消')) && outside.open(`https://apps.apple.com/cn/app/id${AppleId}`)
  }

  return { hasNew, checkUpdate, clickUpdate }
}
