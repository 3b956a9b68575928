/*
 * Holds one table that gives each action its right, an optional condition and the function that
 * carries it out, together with the functions that consult it. `may` checks rights alone, and
 * `isOffered` adds the condition on the order. Sheets are built by `openMenu` from the names that
 * `menuOf` lets through, and the chosen one goes to `run`. `run` checks neither rights nor
 * conditions again, so callers must filter the names before offering them.
 */
import { rightCodes, type RightCode } from '@/common/rightCodes'
import { Change, P, showModal, showToast } from '@/common/utils'
import type { Rec } from '@/common/types'
import { chooseEntry } from '@/components/menu/chooseEntry'
import { transition } from './moves'
import { openOrderPage, openPartList, openSharedList, openSignIns, openStep, openStockList } from './opening'
import { assign, changeAppointment, handle, receive, share, sign, updateProgress } from './operations'
import { hasStatus, showsStatus, Status, statusNames } from './status'
import type { ActionName, OrderAction, OrderKind, Place, ReadOnly, Transition, OrderRight } from './types'

/**
 * Wraps a description of a status change into a `run`. The description is made when the action is
 * started, not when the table is built, so its path and wording can depend on the order and the
 * place.
 */
const move =
  (about: (order: Rec, at: Place) => Transition): OrderAction['run'] =>
  (order, at) =>
    transition(order, about(order, at), at)

/**
 * Holding any one of these is enough, because `may` accepts a list as soon as one code passes.
 */
const modify: OrderRight[] = ['xg_jbxx', 'xg_khxx', 'xg_jqxx']

/** Each step has rights of its own to hand an order on and to return it. */
const ofStep = (end: string) => (order: Rec) => {
  // Object keys are texts, so a CurStatus of 1 and one of '1' find the same entry.
  const steps: Record<string, string> = {
    [Status.toTest]: 'xpjc',
    [Status.toOffer]: 'fwbj',
    [Status.toDispatch]: 'ddpg',
  }
  // Statuses outside the table fall back to 'gdcl'. With the end 'zp', an order waiting for
  // dispatch needs 'ddpg_zp' and one being handled needs 'gdcl_zp'.
  return `${steps[order.CurStatus] ?? 'gdcl'}_${end}`
}
/**
 * First dispatch has a right of its own; in any other status, assigning counts as handing the
 * order on and needs the same right as 转派.
 */
const assignRight = (order: Rec) => (hasStatus(order, Status.toDispatch) ? 'ddpg_pg' : ofStep('zp')(order))

/**
 * Kinds that are not handled by a technician pass at once; the others need a technician on the
 * order before 处理 and 完工 are offered.
 */
const hasHandler: OrderAction['when'] = (order, kind) => !kind.handledByTechnician || !!order.Technician

const materials = openPartList('servicematerial/index')
const quotation = openSharedList('/pages/public/services/offeritem/index')
const punishments = openSharedList('/pages/public/services/servicepunish/index')

/**
 * What can be done with an order, by the name on the screen. Work lists and detail pages name what they offer, and for
 * which orders; who may and how it is done stands only here.
 */
export const catalogue: Record<ActionName, OrderAction> = {
  // steps
  检测: { right: 'xpjc_jc', run: openStep('handles/test') },
  报价: {
    right: 'fwbj_bj',
    run: ({ Gid, CustomerId }, at) =>
      openOrderPage(at, [
        '/pages/public/services/offeritem/create',
        { bt: at.kind.bt, p: { BillGid: Gid, CustomerId } },
      ]),
  },
  转入下步: {
    right: ofStep('zrxb'),
    run: move(o => ({
      path: hasStatus(o, Status.toTest) ? 'testtonext' : 'offertonext',
      ask: '确定要转入下步已选择的服务工单吗？',
      busy: '转入中...',
    })),
  },
  派工: {
    // Outside the dispatch status, an order that already has a technician is being reassigned, and
    // the button says so. Only the label changes; the action behind it is `assign` in both cases.
    text: o => (hasStatus(o, Status.toDispatch) || !o.Technician ? '派工' : '转派'),
    right: assignRight,
    run: assign,
  },
  领取: { right: 'ddpg_lq', run: receive },
  确认: {
    right: 'gdcl_qr',
    run: move((_, { kind }) => ({
      path: 'confirm',
      ask: `确定要确认该${kind.one}吗？`,
      busy: '确认中...',
      // The order holds both the status and its name, so both are handed over; changing one alone
      // would leave the host with a label that contradicts the status.
      done({ Gid }, { host }) {
        host.modifyCb(...Change.to({ Gid, CurStatus: Status.handling, CurStatusName: statusNames[Status.handling] }))
        showToast('确认成功！')
      },
    })),
  },
  处理: { right: 'gdcl_cl', when: hasHandler, run: handle },
  完工: {
    right: 'gdcl_wg',
    when: hasHandler,
    run: move((_, { kind, wording }) => ({
      path: 'complete',
      ask: `确定要完工该${kind.one}吗？`,
      busy: wording?.completing ?? '完工中...',
    })),
  },
  质检: { right: 'xpzj_zjtg', run: openStep('handles/qualityop') },
  质检通过: { right: 'xpzj_zjtg', run: openStep('handles/rejectorpass', d => ({ f: 1, d })) },
  质检驳回: { text: () => '驳回', right: 'bh', run: openStep('handles/rejectorpass', d => ({ f: 2, d })) },
  结算: { right: 'khjs_js', run: openStep('settlements/settlement') },
  取机发货: { right: 'qjfh_qjfh', run: openStep('handles/pickup') },
  回访完毕: {
    right: 'ywhf_hfwb',
    run: move((_, { kind }) => ({
      path: 'visitclose',
      ask: `确定要回访完毕已选择的${kind.noun}吗？`,
      busy: kind.visiting,
    })),
  },
  审核关闭: {
    right: 'shgb_shgb',
    run: move((_, { kind }) => ({
      path: 'shut',
      ask: `确定要审核关闭已选择的${kind.noun}吗？`,
      busy: '关闭中...',
    })),
  },
  驳回: { right: 'bh', run: openStep('handles/reject') },
  删除: { right: 'sc', run: (order, { host }) => host.del(order) },

  // changes
  修改: { right: modify, run: (order, { host }) => host.modify(order) },
  改约: { right: 'xg_jbxx', run: changeAppointment },
  更新进度: { right: 'gdcl_cl', run: updateProgress },
  转派: { right: ofStep('zp'), run: assign },
  取消: { right: 'qx', run: openStep('handles/cancel', ({ Gid }) => ({ gid: Gid })) },
  退单: { right: ofStep('td'), run: openStep('handles/return', ({ Gid }) => ({ f: 1, gid: Gid })) },
  修改备注: { right: 'xg_jbxx', run: openStep('handles/modifyremark') },
  签到: { run: openSignIns('signin') },
  客户签字: { right: 'khqz_gl', run: sign },
  分享: { right: 'fx', run: share },
  结算收款: { run: openStep('settlements/settlement') },

  // lines, documents and records
  '备件/耗材': { right: 'bjhc_ll', run: materials },
  '材料/配件': { right: 'bjhc_ll', run: materials },
  服务项目: { right: 'fwxm_ll', run: openPartList('serviceitem/index') },
  机器明细: { right: 'jqmx_ll', run: openPartList('device/index') },
  派工单: { right: 'pgd_ll', run: openPartList('servicebill/index') },
  附件: { right: 'fj_ll', run: openPartList('handles/faultattach') },
  费用支出: { right: 'fyzc_ll', run: openSharedList('/pages/public/services/expense/index') },
  服务报价: { right: 'bjmx_ll', run: quotation },
  报价明细: { right: 'bjmx_ll', run: quotation },
  提成明细: { right: 'tcmx_ll', run: openSharedList('/pages/public/services/servicededuct/index') },
  服务奖惩: { right: 'fwjc_ll', run: punishments },
  奖惩明细: { right: 'fwjc_ll', run: punishments },
  出库单: { right: rightCodes.stockOut.browse, run: openStockList('/pages/stocks/stockout/stockout') },
  领退单: { right: rightCodes.broughtBack.browse, run: openStockList('/pages/stocks/broughtback/broughtback') },
  发货单: {
    right: rightCodes.sendNote.browse,
    // Passes only the Gid, wrapped in `d`, where the log page below receives the whole order.
    run: ({ Gid }, at) => openOrderPage(at, ['/pages/receive/send/index', { d: { Gid } }]),
  },
  签到记录: { right: 'gd_qd', run: openSignIns('signinrecord') },
  操作日志: {
    right: 'czrz_ll',
    run: (order, at) => openOrderPage(at, ['/pages/public/services/log/index', { bt: at.kind.bt, d: order }]),
  },
}

/** Whether the user may do this with an order, wherever it stands. */
export function may(name: ActionName, order: Rec, kind: OrderKind) {
  // An action without a right, such as 签到, is open to everybody. The test for that has to stand
  // apart, because `some` on an empty list gives false.
  const { right } = catalogue[name]
  // Brings the forms of a right to one flat list: 'qx' becomes ['qx'], a function's answer is
  // computed for this order, and a list stays as it is. Each code then gets the kind's prefix, so
  // that with 'fw_' the code 'gdcl_cl' is asked as 'fw_gdcl_cl'.
  const ends = [typeof right === 'function' ? right(order) : (right ?? [])].flat()
  // the codes of other modules come whole
  return !right || ends.some(end => P((/^(ck|fh)_/.test(end) ? end : kind.right + end) as RightCode))
}

/** Whether a button that the order's row or page has for it shows. */
export function isOffered(name: ActionName, order: Rec, kind: OrderKind) {
  // The condition comes first and is optional; rights are looked up only for an order that meets
  // it.
  const { when } = catalogue[name]
  return (!when || !!when(order, kind)) && may(name, order, kind)
}

export const labelOf = (name: ActionName, order: Rec) => catalogue[name].text?.(order) ?? name

/**
 * The place may refuse an action for this order. Its refusal is then shown to the user and nothing
 * is run.
 */
export function run(name: ActionName, order: Rec, at: Place, f?: ReadOnly) {
  const refusal = at.refusal?.(name, order)
  if (refusal) showModal(refusal)
  else catalogue[name].run(order, at, f)
}

/** Before its technician has confirmed it, an order can only be handed on or returned. */
const isGrey = (name: ActionName, order: Rec) =>
  showsStatus(order, Status.unconfirmed) && !['转派', '退单'].includes(name)

/**
 * Looks at rights only, not at `when`: 处理 would pass here for an order without a technician,
 * whereas `isOffered` holds it back. The order of the names is kept.
 */
export const menuOf = (names: ActionName[], order: Rec, kind: OrderKind) => names.filter(name => may(name, order, kind))

interface MenuOptions {
  /** greys what an order awaiting its technician's confirmation does not allow */
  awaitsConfirmation?: boolean
  /** the read-only flag that an action opens with */
  f?(name: ActionName): ReadOnly | undefined
}

/** Offers these actions in a sheet. */
export function openMenu(names: ActionName[], order: Rec, at: Place, { awaitsConfirmation, f }: MenuOptions = {}) {
  // Grey entries stay visible. With `awaitsConfirmation`, an unconfirmed order leaves only 转派 and
  // 退单 enabled, provided the user's rights let them into the sheet at all.
  const entries = menuOf(names, order, at.kind).map(name => ({
    value: name,
    text: name,
    isDisable: awaitsConfirmation && isGrey(name, order),
  }))
  // `f` is asked for the chosen action only, after the choice; without it the action gets
  // undefined.
  chooseEntry(entries, ({ value }) => run(value, order, at, f?.(value)))
}
