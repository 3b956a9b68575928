import { isNative } from './system'
import { announce, listen, note, standIn, type PushMessage } from './watch'

export type { PushMessage }

/** Hears messages that arrive or are tapped; returns how to stop. */
export const onPush = (listener: (message: PushMessage) => void) => listen('push', listener)

let clientId: Promise<string> | undefined

/** Registers with the push service, once; resolves this phone's address there, empty when it has none. */
export function registerPush() {
  clientId ??= isNative() ? register() : Promise.resolve(standIn.clientId)
  return clientId
}

async function register() {
  // packaged without a push service: the plugin would call it all the same, and end the app
  if (!import.meta.env.VITE_PUSH) return ''
  const [{ PushNotifications }, { LocalNotifications }] = await Promise.all([
    import('@capacitor/push-notifications'),
    import('@capacitor/local-notifications'),
  ])
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
    announce('push', { type: 'click', payload: notification.data }),
  )
  await PushNotifications.addListener('pushNotificationReceived', ({ title, body, data }) =>
    // a message with a text of its own has been shown already, on Android too
    announce('push', { type: 'receive', payload: data, aps: title || body }),
  )
  await LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) =>
    announce('push', { type: 'click', payload: notification.extra }),
  )
  const { receive } = await PushNotifications.requestPermissions()
  if (receive !== 'granted') return ''
  const address = new Promise<string>(resolve => {
    PushNotifications.addListener('registration', ({ value }) => resolve(value))
    PushNotifications.addListener('registrationError', () => resolve(''))
  })
  await PushNotifications.register()
  return address
}

/** Shows a notification of our own; a tap on it comes back as a tapped message with its payload. */
export async function notify(notification: { title: string; content: string; payload: string }) {
  note('notify', notification)
  if (!isNative()) return
  const { LocalNotifications } = await import('@capacitor/local-notifications')
  const { title, content, payload } = notification
  // ids are 32 bits wide
  const id = Date.now() % 2 ** 31
  // an exact one would first send the user to Android's settings for alarms
  const shown = { id, title, body: content, extra: payload, isExactNotification: false }
  // the user may have switched notifications off
  await LocalNotifications.schedule({ notifications: [shown] }).catch(() => {})
}
