import { isNative } from './system'
import { note, standIn } from './watch'

type PermissionKind = 'camera' | 'album' | 'record' | 'location' | 'contact'

/** 1 granted; 2 the system's microphone is off; -1 refused, nothing may start; 0 refused, yet it may work. */
export type PermissionResult = number | undefined

type State = 'granted' | 'denied' | 'limited' | 'prompt' | 'prompt-with-rationale'
const resultOf = (state: State): PermissionResult =>
  state === 'granted' || state === 'limited' ? 1 : state === 'denied' ? -1 : 0

/** Asks the system once more when it lets us ask. */
export async function requestPermission(kind: PermissionKind): Promise<PermissionResult> {
  if (standIn.permissions[kind] !== undefined) return standIn.permissions[kind]
  return isNative() ? askPhone(kind) : askBrowser(kind)
}

async function askPhone(kind: PermissionKind): Promise<PermissionResult> {
  switch (kind) {
    case 'camera': {
      const { Camera } = await import('@capacitor/camera')
      return resultOf((await Camera.requestPermissions({ permissions: ['camera'] })).camera)
    }
    case 'album': {
      const { Camera } = await import('@capacitor/camera')
      // only Android is asked, where "photos" is always granted; the plugin's types lack the name that counts
      const storage = 'readExternalStorage' as 'photos'
      const state = await Camera.requestPermissions({ permissions: [storage] }).catch(() => undefined)
      // from Android 13 there is no such permission to ask for
      return state ? resultOf(state[storage]) : 1
    }
    case 'location': {
      const { Geolocation } = await import('@capacitor/geolocation')
      const state = await Geolocation.requestPermissions().catch(() => undefined)
      // with the phone's positioning switched off the plugin refuses to ask at all
      return state ? Math.max(resultOf(state.location)!, resultOf(state.coarseLocation)!) : 0
    }
    case 'record': {
      const { SpeechRecognition } = await import('@capgo/capacitor-speech-recognition')
      return resultOf((await SpeechRecognition.requestPermissions()).speechRecognition)
    }
    // the dialler opens with the number filled in; the user places the call
    case 'contact':
      return 1
  }
}

/** A browser asks by itself as soon as the feature starts, but tells when it no longer asks. */
async function askBrowser(kind: PermissionKind): Promise<PermissionResult> {
  const name = { location: 'geolocation', record: 'microphone', camera: '', album: '', contact: '' }[kind]
  if (!name) return 1
  const state = await navigator.permissions?.query({ name: name as PermissionName }).catch(() => undefined)
  return state?.state === 'denied' ? -1 : 1
}

/** The app's page of the system settings; false when there is none, as in a browser. */
export async function openAppSettings(): Promise<boolean> {
  note('settings')
  if (!isNative()) return false
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App })
  return true
}
