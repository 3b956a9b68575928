import { md5 } from 'js-md5'
import { ref } from 'vue'
import { deviceStore, store, stored } from '@/platform/store'
import { relaunch } from '@/shell/stack'
import { settings } from '../settings'
import { showModal } from './feedback'
import { isRecord } from './records'
import { postRequest, quietRequest } from './request'
import { getUserData, isLogin } from './session'
import { isNull } from './text'

export const workbench = '/pages/tabbar/staging/staging'

/** Keys of answers that a start shows until newer ones come. They belong to one account: a sign-in drops them. */
export const seenPrefix = 'seen.'

/** Rights and settings must be there before a page reads them; the app covers itself until `ready`. */
export const accountState = ref<'ready' | 'loading' | 'failed' | 'refused'>('ready')

/** Fetches rights, modules and settings anew, quietly; the stored ones stay when there is no good answer. */
export async function loadAccountDetail(onRefused?: (message: string) => void): Promise<boolean> {
  const token = store.get('token')
  const { end, res } = await quietRequest('member/getaccountdetail', {}, 'POST')
  // another account may have signed in meanwhile
  if (token !== store.get('token')) return false
  if (end === 'error' && res.Msg) onRefused?.(res.Msg)
  if (end !== 'success' || !isRecord(res.Data)) return false
  store.set('userdata', JSON.stringify(res.Data))
  return true
}

/** Covers the app until the rights are there, or says why they are not. */
async function awaitAccountDetail() {
  accountState.value = 'loading'
  const token = store.get('token')
  let refusal = ''
  const loaded = await loadAccountDetail(message => (refusal = message))
  if (loaded || token !== store.get('token')) accountState.value = 'ready'
  else accountState.value = refusal ? 'refused' : 'failed'
  if (refusal) showModal(refusal)
  return loaded
}

/** Opens the workbench: at once when rights are known from before, else as soon as they are. */
export async function enterApp() {
  if (Object.keys(getUserData()).length) loadAccountDetail()
  else if (!(await awaitAccountDetail())) return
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
    if (res.Msg) showModal(res.Msg)
    else showFailed()
    return false
  }
  // with the old token, or the phone would go on getting that account's messages
  if (isLogin()) await import('./push').then(push => push.endPush()).catch(console.error)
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
