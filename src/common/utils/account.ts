import { md5 } from 'js-md5'
import { ref } from 'vue'
import { deviceStore, store, stored } from '@/platform/store'
import { relaunch } from '@/shell/stack'
import { settings } from '../settings'
import { showModal } from './feedback'
import { peek, postRequest } from './request'
import { getUserData } from './session'
import { isNull, isRecord } from './text'

export const workbench = '/pages/tabbar/staging/staging'

/** Keys of answers that a start shows until newer ones come. They belong to one account: a sign-in drops them. */
export const seenPrefix = 'seen.'

/** Rights and settings must be there before a page reads them; the app covers itself until `ready`. */
export const accountState = ref<'ready' | 'loading' | 'failed'>('ready')

/** Fetches rights, modules and settings anew, quietly; the stored ones stay when there is no good answer. */
export async function loadAccountDetail(): Promise<boolean> {
  const token = store.get('token')
  const detail = await peek('member/getaccountdetail', {}, 'POST')
  // another account may have signed in meanwhile
  if (token !== store.get('token') || !isRecord(detail)) return false
  store.set('userdata', JSON.stringify(detail))
  return true
}

/** Opens the workbench: at once when rights are known from before, else as soon as they are. */
export async function enterApp() {
  if (Object.keys(getUserData()).length) loadAccountDetail()
  else {
    accountState.value = 'loading'
    const token = store.get('token')
    const loaded = await loadAccountDetail()
    if (token !== store.get('token')) return void (accountState.value = 'ready')
    accountState.value = loaded ? 'ready' : 'failed'
    if (!loaded) return
  }
  relaunch(workbench)
}

/** The password itself never leaves the phone. */
export const digest = (password: string) => md5(password)

export const showFailed = () => showModal('请求失败，请重试！')

/**
 * Signs in and opens the workbench. The one road into a session; true when it has started.
 * The last handler runs when the user has confirmed the message of an error answer.
 */
export async function signIn(
  username: string,
  password: string,
  team: { teamgid?: string | null } = {},
  onErrorConfirmed?: () => void,
) {
  const { end, res } = await postRequest(
    'account/login',
    {
      username,
      password: digest(password),
      appkey: settings.clientKey,
      granttype: 'password',
      appsecret: settings.clientSecret,
      ...team,
    },
    undefined,
    undefined,
    onErrorConfirmed,
  )
  if (end !== 'success') return false
  if (isNull(res.Data?.Token)) {
    res.Msg ? showModal(res.Msg) : showFailed()
    return false
  }
  store.clear(seenPrefix)
  store.set('username', username)
  store.set('user', JSON.stringify(res.Data.User ?? {}))
  store.set('token', res.Data.Token)
  store.set('islogin', '1')
  store.set('userdata', '')
  rememberLoginName(username)
  await enterApp()
  return true
}

/** Names used on this phone, the newest first; no passwords. */
export const loginNames = () => stored<string[]>(deviceStore.get('loginNames')) ?? []
export const storeLoginNames = (names: string[]) => deviceStore.set('loginNames', JSON.stringify(names))
const rememberLoginName = (name: string) =>
  storeLoginNames([name, ...loginNames().filter(known => known !== name)].slice(0, 20))
