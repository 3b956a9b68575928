import { openAppSettings, requestPermission, type PermissionResult } from '@/platform/permissions'
import { confirm, showModal, showToast } from './feedback'
import { isIOS } from './session'

export type { PermissionResult }

const microphoneOff = 2

/** Kinds as iOS asks for them. */
export type IOSPermission = 'camera' | 'record' | 'location' | 'contact'

const androidKinds = {
  'android.permission.CAMERA': 'camera',
  'android.permission.READ_EXTERNAL_STORAGE': 'album',
  'android.permission.RECORD_AUDIO': 'record',
  'android.permission.ACCESS_COARSE_LOCATION': 'location',
  'android.permission.CALL_PHONE': 'contact',
} as const
export type AndroidPermission = keyof typeof androidKinds

/** Asks the system for permissions; every device feature gets it handed in. */
export const permissionHelper = {
  get isIOS() {
    return isIOS()
  },
  requestIOS: (kind: IOSPermission): Promise<PermissionResult> => requestPermission(kind),
  requestAndroid: (name: AndroidPermission): Promise<PermissionResult> => requestPermission(androidKinds[name]),
  async gotoAppSetting() {
    if (!(await openAppSettings())) showToast('请在浏览器的网站设置中打开相关权限')
  },
}
export type PermissionHelper = typeof permissionHelper

/** Asks, and returns 1 for granted. A refusal is explained, with the way to the settings, and returned as it came. */
export async function checkPermission(
  helper: PermissionHelper,
  ios: IOSPermission,
  android: AndroidPermission,
  refusal: { title?: string; text: string },
): Promise<number> {
  const result = await (helper.isIOS ? helper.requestIOS(ios) : helper.requestAndroid(android))
  if (result === undefined || result === 1) return 1
  const { title = '授权失败', text } = refusal
  if (result === microphoneOff && ios === 'record') {
    await showModal('系统麦克风已关闭', undefined, '')
    return result
  }
  await confirm(text, helper.gotoAppSetting, undefined, '设置', '取消', title)
  return result
}
