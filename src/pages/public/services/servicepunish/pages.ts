/*
 * Describes the rewards and penalties of an order and makes list, form and view pages from that
 * one description. Both sorts are the same kind of record, told apart by DeductType.
 */
import { assumed } from '@/common/assumed'
import { formatDate, sltDeductReason } from '@/common/globals'
import { formItem } from '@/components/form'
import { partForm, partList, partView, type OrderPart } from '@/frames/order/parts/page'
import { amountProblem, date, day, rest, role, staff, texts, whose } from '../earnings'

/**
 * One layout for form and view; the spread lists end up as a single column of items in the order
 * written.
 */
const layout = {
  UpperList: [
    ...[staff, role, formItem('DeductType', '类别', 'text', { options: texts('奖励', '惩罚') })],
    ...[formItem('Deduct', '金额', 'decimal', { IsMust: true }), date],
    // a known reason says by itself whether it is good or bad
    formItem('DeductReasonId', '事由', 'select', {
      pick: sltDeductReason,
      picked(e, { ReasonType }) {
        // A reason without a type leaves the user's own choice of reward or penalty as it is.
        if (ReasonType) e.DeductType = ReasonType
      },
    }),
    ...rest,
  ],
}

/** Rewards and penalties of the people of an order. */
const punishments: OrderPart = {
  path: assumed.punishments,
  name: '服务奖惩',
  right: 'fwjc',
  placeholder: '输入姓名、事由、备注',
  card: e => ({
    lines: [
      whose(e),
      [`角色：${e.DeductRole ?? ''}`, `类别：${e.DeductType ?? ''}`],
      [`金额：${e.Deduct ?? ''}，日期：${day(e.ChkDate)}`],
      [`事由：${e.DeductReasonName ?? ''}`],
      [`备注：${e.Remark ?? ''}`],
    ],
  }),
  // amountProblem asks for more than 0 for penalties too, so the amount carries no sign and the
  // type alone says which way it counts.
  form: () => ({
    layout,
    start(e) {
      const ChkDate = formatDate(new Date(), 'yyyy-MM-dd')
      // Starts as a reward; both words must match the options offered above.
      Object.assign(e, { DeductRole: '主负责人', DeductType: '奖励', ChkDate })
    },
    check: amountProblem,
  }),
  view: () => ({ layout }),
}

export const index = partList(punishments)
export const create = partForm(punishments)
export const view = partView(punishments)
