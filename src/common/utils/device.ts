import { scanCode } from '@/platform/codes'
import { transport } from '@/platform/http'
import { outside } from '@/platform/outside'
import { currentPosition, type Position } from '@/platform/position'
import { hasSpeech, recognizeSpeech } from '@/platform/speech'
import { store } from '@/platform/store'
import { addPopup } from '@/shell/usePage'
import { mapProvider } from '../mapProvider'
import { settings } from '../settings'
import { confirm, showActionSheet, showModal, showToast } from './feedback'
import { checkPermission, permissionHelper, type PermissionHelper } from './permissions'
import { demand } from './request'
import { isNull } from './text'

/** Back ends what the phone has laid over the page. */
function underBack<T>(run: (signal: AbortSignal) => Promise<T>) {
  const abort = new AbortController()
  const offBack = addPopup(() => abort.abort())
  return run(abort.signal).finally(offBack)
}

/**
 * The first use on Android explains itself before the system asks; iOS asks on its own.
 * True when the feature may start, which it also may after a refusal that is not final.
 */
async function firstUse(
  flag: string,
  helper: PermissionHelper,
  explanation: string,
  check: (helper: PermissionHelper) => Promise<number>,
) {
  const known = store.get(flag) === 'true' || helper.isIOS
  const agreed = known || (await confirm(explanation, undefined, undefined, '去授权', '取消', '权限使用说明'))
  if (!agreed || (await check(helper)) === -1) return false
  store.set(flag, 'true')
  return true
}

export const checkSpeechPermission = (helper: PermissionHelper) =>
  checkPermission(helper, 'record', 'android.permission.RECORD_AUDIO', { title: '', text: '需要麦克风权限' })

/** Speech input; the callback gets all that was understood, once, to be put behind what the field holds. */
export async function startRecognize(helper: PermissionHelper, onText: (text: string) => void) {
  if (!hasSpeech()) return showToast('此浏览器不支持语音输入')
  if ((await checkSpeechPermission(helper)) !== 1) return
  const text = await underBack(recognizeSpeech)
  if (text) onText(text)
}

export const checkScanPermission = (helper: PermissionHelper) =>
  checkPermission(helper, 'camera', 'android.permission.CAMERA', {
    text: '需要相机权限，以便于通过扫码功能查询或者录入货品信息',
  })

/** Reads a code by camera; a cancelled scan calls nothing back. */
export async function scanBarCode(helper: PermissionHelper, onCode: (code: string) => void) {
  const why = '需要获取您的相机权限和存储权限，以确保扫码功能正常使用'
  if (!(await firstUse('hasRightByScanBar', helper, why, checkScanPermission))) return
  const code = await underBack(scanCode)
  if (code) onCode(code)
}

const needsPhone = '需要获取您的拨打电话的权限，以便于在工单中拨打客户电话，请开启电话权限'

export const checkCallPhonePermission = (helper: PermissionHelper) =>
  checkPermission(helper, 'contact', 'android.permission.CALL_PHONE', { text: needsPhone })

export async function callPhone(number: string) {
  const why = needsPhone + '，或在‘设置-应用-Ombrelay-权限管理’开启电话权限'
  if (await firstUse('hasRightByPhone', permissionHelper, why, checkCallPhonePermission)) outside.dial(number)
}

export const checkLocaltionPermission = (helper: PermissionHelper) =>
  checkPermission(helper, 'location', 'android.permission.ACCESS_COARSE_LOCATION', {
    text: '需要定位权限，以便于在考勤或者位置签到时获取位置信息',
  })

const needsPosition =
  '需要获取您的定位权限，用于考勤打卡、位置签到功能，请开启定位权限，或在‘手机设置-应用-Ombrelay-权限管理’开启定位权限，' +
  '如需获取精准定位位置信息，请开启‘精确位置’。'

type OnLocated = (longitude: number, latitude: number, address: string) => void
/** `why` has been shown already; pages that show the state of locating may repeat it. */
type OnRefused = (why: string) => void

/** Asks for the permission, and tells a refusal. */
export const mayLocate = () => firstUse('hasRightByLocation', permissionHelper, needsPosition, checkLocaltionPermission)

/** Where the phone is, without an address; resolves nothing once `onRefused` has run. */
export async function locate(onRefused?: OnRefused): Promise<Position | undefined> {
  if (!(await mayLocate())) {
    onRefused?.('没有定位权限')
    return
  }
  const place = await currentPosition()
  if (place) return place
  const why = '无法获取当前位置，请确认已打开定位服务后重试！'
  showModal(why)
  onRefused?.(why)
}

/** Position with its address. Exactly one of the callbacks runs, in the end. */
async function getLocation(onLocated: OnLocated, onRefused?: OnRefused) {
  const place = await locate(onRefused)
  if (!place) return
  const { longitude, latitude } = place
  const { end, res } = await demand<string | null>('service/getlocationaddress', { longitude, latitude })
  if (end === 'success') onLocated(longitude, latitude, res.Data ?? '')
  else onRefused?.('没有取到当前位置的地址')
}

/** What the map provider knows of the current position, as it answers; failures call nothing back. */
async function getAllLocation(callback: (answer: unknown) => void) {
  const place = await currentPosition()
  if (!place) return
  const query = new URLSearchParams({ key: settings.amapMiniKey, location: `${place.longitude},${place.latitude}` })
  const answer = await transport(`${mapProvider.service}?${query}`)
    .then(response => response.json())
    .catch(() => undefined)
  if (answer) callback(answer)
}

/** Offers to show a place on the map; `position` is longitude, comma, latitude. */
function openLocation(name: string | null | undefined, position: string | null | undefined) {
  if (isNull(name) && isNull(position)) return false
  if (!isNull(position)) offerMap(mapProvider.marker, { name: name ?? '', position: position! })
}

/** Shows a place of which only the address is known. */
const searchLocation = (keyword: string) => offerMap(mapProvider.search, { keyword })

async function offerMap(link: string, query: Record<string, string>) {
  if (await showActionSheet(['高德地图'])) outside.openApp(`${link}?${new URLSearchParams(query)}`)
}

export const mapMethod = { getLocation, getAllLocation, openLocation, searchLocation, isNull, showModal }
