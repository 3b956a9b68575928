/*
 * Describes the quotations of an order once and makes list, form and view pages from it. Form and
 * view share the items for who offered what and for the customer's consent. They differ in the
 * amounts: the view shows them as plain items, while the form's layout has none and brings in an
 * extra component. A new quotation is given its defaults by start and is held against
 * quotationProblem by check.
 */
import { assumed } from '@/common/assumed'
import { formatDate, sltOfferItem, sltStaff, utcToLocal } from '@/common/globals'
import { decimalFmt, getMemberId, getMemberName } from '@/common/utils'
import type { Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { fillEmpty } from '@/frames/defaults'
import { partForm, partList, partView, type OrderPart } from '@/frames/order/parts/page'
import { typedOrPicked } from '@/frames/order/typedOrPicked'
import { quotationProblem } from './amounts'

const day = (time: string) => utcToLocal(time, 'yyyy-MM-dd')
/**
 * Worked out at each call, so a form started after midnight gets the new date.
 */
const today = () => formatDate(new Date(), 'yyyy-MM-dd')

const offered = [
  formItem('OfferOperatorId', '姓名', 'select', {
    IsMust: true,
    pick: (event, done) => sltStaff(event, done, '报价人'),
  }),
  formItem('OfferTime', '日期', 'date', { IsMust: true }),
  {
    ...typedOrPicked('OfferItemId', '报价项目', sltOfferItem),
    IsMust: true,
    // what is typed over an item of the catalogue is no longer that item
    typed(quotation: Rec) {
      quotation.OfferItemId = ''
    },
  },
]
/**
 * The date of consent is asked for once IsConfirm is ticked; the card follows the same condition.
 */
const confirmed = [
  formItem('IsConfirm', '客户确认', 'checkbox'),
  formItem('ConfirmTime', '客户确认日期', 'date', { when: q => q.IsConfirm }),
  formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' }),
]

/** What was offered to an order's customer, at which price, and whether the customer has agreed. */
const quotations: OrderPart = {
  path: assumed.quotations,
  name: '报价明细',
  right: 'bjmx',
  placeholder: '输入报价项目、备注',
  // Missing quantity, discount or operator leave a blank behind their label instead of the word
  // "undefined".
  card: q => ({
    lines: [
      [{ t: q.OfferItemName, bold: true }, !!q.IsConfirm && { t: '已确认', badge: 'yellow' }],
      [[`数量：${q.Qty ?? ''}`, `单价：${decimalFmt(q.Price)}，折扣：${q.Dis ?? ''}`], `金额：${decimalFmt(q.Total)}`],
      [`${q.OfferOperatorName ?? ''} ${day(q.OfferTime)}`, !!q.IsConfirm && `客户确认时间：${day(q.ConfirmTime)}`],
    ],
  }),
  form: () => ({
    layout: { UpperList: offered, CenterList: confirmed },
    // Loaded on demand, when the form needs it.
    extra: () => import('./QuotationAmounts.vue'),
    start(q) {
      // These agree with each other, as 1 × 0 × 1 = 0. Quantity starts at 1 because the check
      // refuses 0, whereas a price of 0 passes.
      Object.assign(q, { Qty: 1, Price: 0, Dis: 1, Total: 0, IsConfirm: false })
      fillEmpty(q, { OfferTime: today() }, { OfferOperatorId: getMemberId(), OfferOperatorName: getMemberName() })
    },
    check: quotationProblem,
  }),
  // Reuses the form's items, with the four amounts placed after them.
  view: () => ({
    layout: {
      UpperList: [
        ...offered,
        formItem('Qty', '数量'),
        formItem('Price', '单价'),
        formItem('Dis', '折扣'),
        formItem('Total', '金额'),
      ],
      CenterList: confirmed,
    },
  }),
}

export const index = partList(quotations)
export const create = partForm(quotations)
export const view = partView(quotations)
