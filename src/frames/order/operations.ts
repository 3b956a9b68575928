/*
 * Carries out what a user can do with an order, from handling and signing to receiving and
 * assigning. Most operations open a page through openOrderPage or openStep, and some then store
 * its answer and refresh the host or the order. Receiving goes through transition instead. Paths,
 * pages and settings that differ between kinds come from at.kind, while at.wording can replace
 * some of them.
 */
import { demand, EnableSet, onPicked, showModal, showToast, storeOne } from '@/common/utils'
import type { Answer, PagedResult, Rec } from '@/common/types'
import { chooseEntry } from '@/components/menu/chooseEntry'
import { openShare } from '@/components/share'
import { transition } from './moves'
import { openOrderPage, openStep } from './opening'
import type { Place } from './types'

/** Where the company asks for it, nobody handles an order without having signed in on site. */
async function hasSignedIn(order: Rec, { kind, wording }: Place) {
  // A kind without such a setting, or with it switched off, passes without a request.
  if (!kind.signInSetting || !EnableSet(kind.signInSetting)) return true
  const query = { TargetEntityType: kind.entity, TargetEntityGId: order.Gid }
  const { end, res } = await demand<PagedResult | null>('Legwork/list', query, '')
  // A failed request blocks handling as well, but without the message, as it does not show that a
  // sign-in is absent.
  if (end !== 'success') return false
  if (res.Data?.Collection?.length) return true
  showModal(wording?.notSignedIn ?? '系统设置中设置了‘手机端处理服务工单时必须先签到’，请先签到！')
  return false
}

/**
 * The sign-in check must be awaited before the page opens; when it fails, nothing opens.
 */
export async function handle(order: Rec, at: Place) {
  if (await hasSignedIn(order, at)) openStep('handles/dealwith', d => ({ f: 1, d }))(order, at)
}

export function changeAppointment({ SubscribeTime, SubChangeReason, Gid }: Rec, at: Place) {
  async function store(changed: Rec) {
    const body = { ids: [Gid], subscribeTime: changed.SubscribeTime, subChangeReason: changed.SubChangeReason }
    if (await storeOne('预约', `${at.kind.api}/ModifySubscribeTime`, body)) at.host.reload()
  }
  // The kind's selectors are spread last, so they win over a field of the order with the same
  // name.
  const d = { SubscribeTime, SubChangeReason, Gid, ...at.kind.selectors.appointment }
  // this page alone answers percent-encoded
  const heard: Answer = encoded => onPicked(store)(decodeURIComponent(encoded ?? ''))
  openOrderPage(at, ['/pages/public/services/subscribe', { cb: 'changeSubScribeTimeCb', d }], heard)
}

export function sign(order: Rec, at: Place) {
  async function store({ Id: CustomerSignId, DownloadUrl: CustomerSign }: Rec) {
    // An order without a key has nothing to attach a signature to, so the answer is dropped
    // without a request.
    if (!order.Gid) return
    const path = at.wording?.signPath ?? at.kind.signPath
    const body = { gid: order.Gid, customerSignId: CustomerSignId, customerSign: CustomerSign }
    // The order in hand is changed only once the signature is stored, and the host is not
    // reloaded.
    if (await storeOne('客户签字', path, body)) Object.assign(order, { CustomerSignId, CustomerSign })
  }
  const d = { ...order, TargetEntityType: at.kind.entity }
  openOrderPage(at, ['/pages/public/sign/sign', { cb: 'SignCb', d }], onPicked(store))
}

export const share = ({ BillId = '', Gid = '', Id = 0 }: Rec, { kind }: Place) =>
  openShare({
    TargetBillId: BillId,
    TargetEntityGid: Gid,
    TargetEntityId: Id,
    TargetEntityType: kind.api,
    targetType: kind.one,
  })

/** Takes an order over, to do with it what the company has a step for. */
export function receive(order: Rec, at: Place) {
  // 我要处理 has no setting and is always offered, so the list cannot be empty; with both settings off
  // it is the only choice.
  const choices = [
    { value: '0', text: '我要检测', setting: 'ServiceEnableTest' as const },
    { value: '1', text: '我要报价', setting: 'ServiceEnableOffer' as const },
    { value: '2', text: '我要处理' },
  ].filter(({ setting }) => !setting || EnableSet(setting))
  chooseEntry(choices, ({ value }) =>
    transition(
      order,
      {
        path: 'Service/BatchReceive',
        ask: `确定要领取该${at.kind.one}吗？`,
        busy: '领取中...',
        body: { gids: [order.Gid], nextProcedure: value },
        // With its own done, transition returns before it would remove the order from the list and
        // offer the next one, so the reload has to happen here.
        done(_, { host }) {
          showToast('领取成功！')
          host.reload()
        },
      },
      at,
    ),
  )
}

export function assign(order: Rec, at: Place) {
  // The query replaces the default of openStep, which would pass the order as d, so the kind has
  // to supply whatever its page needs.
  const [page, query] = at.kind.pages.assign(order, at.list)
  openStep(page, () => query)(order, at)
}

/**
 * Works like assign, except that the kind decides from the order alone, without the list it was
 * opened from.
 */
export function updateProgress(order: Rec, at: Place) {
  const [page, query] = at.kind.pages.progress(order)
  openStep(page, () => query)(order, at)
}
