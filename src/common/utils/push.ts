import { deviceInfo } from '@/platform/info'
import { notify, onPush, registerPush, type PushMessage } from '@/platform/push'
import { openPage, setTabDot } from '@/shell/stack'
import { pageIn, parseRecord, target, type Target } from '@/shell/target'
import { AppId, verStr } from './constants'
import { getModulePath, type TargetRef } from './documents'
import { isRecord } from './records'
import { peek } from './request'
import { isIOS, isLogin } from './session'

interface PushPayload extends TargetRef {
  Title?: string
  Content?: string
}

/** The payload comes as a record or as its JSON text, whatever the system. */
function payloadOf({ payload }: PushMessage): PushPayload | undefined {
  if (typeof payload === 'string') return parseRecord<PushPayload>(payload)
  return isRecord(payload) ? (payload as PushPayload) : undefined
}

type Open = (target: Target) => unknown

/** A tapped message opens the view page of the record that it names. */
export function handlePushWithClickEvent(message: PushMessage, open: Open = openPage) {
  const { TargetEntityType, TargetEntityGid, TargetEntityId } = payloadOf(message) ?? {}
  const folder = getModulePath(TargetEntityType)
  if (!folder || !TargetEntityGid) return
  const d = { Gid: TargetEntityGid, Id: TargetEntityId }
  // the phone is still bringing the app to the front
  setTimeout(() => open(target(pageIn(folder, 'view'), { d })), 300)
}

/** A message that arrives while the app runs becomes a notification, unless the phone has shown it already. */
export function handlePushMsgWithReceiveEvent(message: PushMessage) {
  if (isIOS() && message.type !== 'receive') return
  const record = payloadOf(message)
  // it may be meant for an account that has signed out
  if (!record || !isLogin()) return
  setTabDot(1, true)
  if (message.aps) return
  notify({ title: record.Title ?? '', content: record.Content ?? '', payload: JSON.stringify(record) })
}

async function clientRecord(clientId: string) {
  const { system, vendor, model, imei } = await deviceInfo()
  return {
    ClientId: clientId,
    ClientType: system,
    ClientVendor: vendor,
    ClientModel: model,
    Imei: imei,
    AppVersion: verStr,
    AppId: AppId(),
  }
}

/** The end of the last session, which must not arrive after the next one's registration. */
let ended: Promise<unknown> = Promise.resolve()

/** Ends the messages for this user; resolves as soon as the request is on its way, while the session still stands. */
export async function endPush() {
  ended = peek('useraccount/updateclient', await clientRecord(''), 'POST')
}

let isListening = false

/** Runs each time the workbench comes up, at a start as after a sign-in. */
export async function startPush(open?: Open) {
  if (!isListening)
    onPush(message =>
      message.type === 'click' ? handlePushWithClickEvent(message, open) : handlePushMsgWithReceiveEvent(message),
    )
  isListening = true
  const clientId = await registerPush().catch(() => '')
  if (!clientId) return
  const record = await clientRecord(clientId)
  await ended
  if (isLogin()) peek('useraccount/updateclient', record, 'POST')
}
