/*
 * Turns an order record into the title, badges and lines of a card. The small builders at the top
 * give false or an empty text for an unset value, so that no label stands alone, and the blocks
 * below are put together from them. serviceCard and installCard ask `has` which optional blocks to
 * include, while serviceFound shows its blocks whatever steps the company has switched on.
 * Telephone numbers are held back by the `noTel` of the context.
 */
import type { Prohibition } from '@/common/prohibitions'
import { formatDur, utcToLocal } from '@/common/globals'
import { EnableSet, isNull, isUnset } from '@/common/utils'
import type { Rec } from '@/common/types'
import { shortestNumber, telephone, text, type Line, type Piece, type Tone } from '@/components/card'
import type { Ctx } from '../types'
import { hasStatus, Status } from './status'
import type { OrderKind } from './types'

type CardOf = OrderKind['card']
type Flags = OrderKind['flags']

/** Whoever is barred from one of these sees no fees. */
export const priceBars: Prohibition[] = ['itemPrices', 'sellingPrices']

/** Unset values come as nothing, empty, zero or false; a text of zeros may well be a serial number. */
const isSet = (value: unknown) => !isNull(value) && value !== false && value !== 0
/**
 * An unset value makes the whole piece false instead of leaving a bare label. A number 0 is
 * dropped, but a text such as '000' stays and gives 'NO:000'.
 */
const labelled = (label: string, value: unknown): Piece => isSet(value) && label + value
/** An amount of nothing may also come as a text. */
const amount = (value: unknown) => (Number(value) ? String(value) : '')
/**
 * Goes through `amount` first, so '0.00' and 0 both leave out the label, while '12.50' keeps its
 * decimals as they came.
 */
const fee = (label: string, value: unknown) => labelled(label, amount(value))
const oneLine = (text: unknown) => String(text ?? '').replace(/\r?\n/g, ' ')
const longText = (label: string, text: unknown): Line => [labelled(label, oneLine(text))]
const time = (value: unknown) => (isSet(value) ? utcToLocal(value as string) : '')
const joined = (...words: unknown[]) => words.filter(isSet).join(' ')
const yesNo = (value: unknown) => (value ? '是' : '否')

/** Cancelled, and waiting for the closing audit. */
const isCancelled = (o: Rec) => hasStatus(o, Status.toAudit) && o.IsCancel

/** Sort and customer: the start of a card. */
export const orderTitle = ({ sort }: OrderKind, o: Rec): Piece => ({
  t: `[${o[sort.name] ?? ''}] ${o.CustomerName ?? ''}`,
  bold: true,
})

/**
 * The `!!` matters: a 0 or an empty text from the record would otherwise come out as the piece
 * itself instead of false.
 */
const flag = (t: string, badge: Tone, isOn: unknown): Piece => !!isOn && { t, badge }
const common = (o: Rec) => [flag('约', 'blue', o.IsSubscribe), flag('超', 'teal', o.IsOverdate)]
const cancelled = [flag('被取消', 'red', true)]

/**
 * Cancellation hides the other badges. 确认报价 is tied to the offer status, so it disappears once the
 * order moves on, although IsConfirmOffer may still be set.
 */
export const serviceFlags: Flags = o =>
  isCancelled(o)
    ? cancelled
    : [
        flag('确认报价', 'red', hasStatus(o, Status.toOffer) && o.IsConfirmOffer),
        ...common(o),
        flag('返', 'brown', o.IsRepair),
        flag('检', 'green', o.IsTestComplete),
        flag('驳', 'red', o.IsReject),
        flag('退', 'yellow', o.IsReturn),
      ]

export const installFlags: Flags = o => (isCancelled(o) ? cancelled : [...common(o), flag('驳', 'red', o.IsReject)])

/**
 * The duration is tested with isNull and not isSet, so a duration of 0 is still shown. Its prefix
 * depends on the status: 已 in the five listed ones, 处理 in the others.
 */
const head = (o: Rec): Line[] => [
  [
    `单号：${o.BillId ?? ''}`,
    [
      !isNull(o.Speding) && {
        t:
          (hasStatus(o, Status.toTest, Status.toOffer, Status.toDispatch, Status.handling, Status.unconfirmed)
            ? '已'
            : '处理') + formatDur(o.Speding),
        color: 'red',
      },
      o.IsUrgent ? { t: o.ServiceLevelName, badge: 'red' } : o.ServiceLevelName,
    ],
  ],
  [`受理：${time(o.BillDate)}`, isSet(o.SubscribeTime) && { t: `预约：${time(o.SubscribeTime)}`, color: 'blue' }],
]

/**
 * The label stays even without a contact name, since callers may rely on the line being there.
 * `least` is handed on to `telephone`; installCard lowers it to 1 for lists that have 'anyNumber'.
 */
const contact = (o: Rec, label: string, noTel: boolean, least = shortestNumber): Line => [
  [label + (o.LinkMan ?? ''), !noTel && isSet(o.Tel) && telephone(o.Tel, least)],
  labelled('保修：', o.WarrantyName),
]

/**
 * An area name counts only when AreaId is set; otherwise the street address stands alone after the
 * label.
 */
const address = (o: Rec): Line => [labelled('地址：', joined(!isUnset(o.AreaId) && o.AreaName, o.Adr))]
/** Beside the machine's numbers there is little room, and a model must not break at its hyphen. */
function machine({ ProductBrandName, ProductClassName, ProductModelName }: Rec): Piece[] {
  // With brand A, class B and model X-1 this gives '机器：A B' and a separate 'X-1' marked `whole`.
  // With neither brand nor class, the model takes the 机器 label itself, so the label appears once
  // in either case.
  const sort = joined(ProductBrandName, ProductClassName)
  if (!sort) return [labelled('机器：', ProductModelName)]
  return [`机器：${sort}`, isSet(ProductModelName) && { t: ProductModelName, whole: true }]
}

const people = (o: Rec): Line => [labelled('主负责人：', o.Technician), labelled('协作人：', o.Collaborator)]

const red = (label: string, text: unknown): Line => isSet(text) && [{ t: label + oneLine(text), color: 'red' }]
/**
 * A reject reason may remain in the record, so IsReject decides whether it is shown.
 */
const reached = (o: Rec): Line[] => [
  !!o.IsReject && red('驳回原因：', o.RejectReason),
  [labelled('进度：', o.ServiceProgressName)],
]
/**
 * A cancelled order shows why it was cancelled in place of its reject reason and progress.
 */
const progress = (o: Rec) => (isCancelled(o) ? [red('取消原因：', o.CancelReason)] : reached(o))

/* What a step found shows while the company has that step, and in the step itself. */
const showsTest = (o: Rec) => EnableSet('ServiceEnableTest') || hasStatus(o, Status.toTest)
const showsOffer = (o: Rec) => EnableSet('ServiceEnableOffer') || hasStatus(o, Status.toOffer)

/**
 * The tester's name goes into the text unchecked and would read 'undefined' when missing, so
 * serviceCard adds these lines only once TestOperatorName is set.
 */
const test = (o: Rec): Line[] => [
  [`检测人：${o.TestOperatorName}`, labelled('检测状态：', o.TestStateName)],
  [`检测完毕：${yesNo(o.IsTestComplete)}`],
  longText('检测备注：', o.TestRemark),
]
/**
 * Needs OfferOperatorName to be set, for the same reason as `test`; serviceCard checks it
 * beforehand.
 */
const offer = (o: Rec): Line[] => [
  [`报价人：${o.OfferOperatorName}  ${time(o.OfferTime)}`, `报价合计：${o.TotalOffer ?? ''}`],
  [`客户确认报价：${yesNo(o.IsConfirmOffer)}  ${time(o.CustomerConfirmTime)}`],
]
const quality = (o: Rec): Line => [
  ['质检', { t: o.QualityStateName, color: 'blue' }, labelled('，', oneLine(o.QualityOpinion))],
]

/**
 * One non-zero amount brings up both labels: a SubscribePrice of 50 with a PreCharge of 0 gives
 * '预报价：50' beside an empty '预收费：'. With neither, the line is false.
 */
const asked = (o: Rec): Line =>
  !!(amount(o.SubscribePrice) || amount(o.PreCharge)) && [
    `预报价：${amount(o.SubscribePrice)}`,
    `预收费：${amount(o.PreCharge)}`,
  ]
/**
 * Falsy parts go before joining, so no stray commas remain: parts fee 80, labour 0 and total 80
 * read '配件费：80，合计：80'.
 */
const fees = (...parts: Piece[]): Line => [parts.filter(Boolean).join('，')]
const paid = (o: Rec) =>
  fees(fee('配件费：', o.MaterailFee), fee('服务费：', o.LaborFee), fee('附加费：', o.AddFee), fee('合计：', o.Total))

/**
 * Test and offer lines need three things: the list asks for them, the step is switched on or
 * current, and somebody is recorded as having done it. Quality lines depend on the company setting
 * alone, without the exception for an order now in that step. The spread blocks add several lines
 * or none.
 */
export const serviceCard: CardOf = (o, c, has) => [
  ...head(o),
  contact(o, '联系人：', c.noTel),
  address(o),
  [labelled('厂商单号：', o.SupplierId)],
  [machine(o), [labelled('NO:', o.DeviceNo), labelled('SN:', o.ProductSn1)]],
  ...progress(o),
  longText('故障：', o.Fault),
  asked(o),
  people(o),
  ...(has('test') && showsTest(o) && isSet(o.TestOperatorName) ? test(o) : []),
  has('quality') &&
    !!EnableSet('ServiceEnableQuality') &&
    (isSet(o.QualityStateName) || isSet(o.QualityOpinion)) &&
    quality(o),
  ...(has('offer') && showsOffer(o) && isSet(o.OfferOperatorName) ? offer(o) : []),
  has('steps') && longText('处理：', o.TakeSteps),
  longText('备注：', o.Remark),
  has('price') &&
    fees(
      fee('预报价：', o.SubscribePrice),
      EnableSet('ServiceEnableOffer') && fee('报价合计：', o.TotalOffer),
      fee('预收费：', o.PreCharge),
    ),
  has('price') && paid(o),
]

/** A service order among search hits: whoever looks for it sees how every step went, whatever steps there are now. */
export const serviceFound = (o: Rec, { noTel, noMoney }: Ctx): Line[] => [
  ...head(o),
  [[labelled('联系人：', o.LinkMan), !noTel && isSet(o.Tel) && telephone(o.Tel)], labelled('保修：', o.WarrantyName)],
  address(o),
  [labelled('厂商单号：', o.SupplierId)],
  [machine(o), labelled('编号：', o.DeviceNo)],
  people(o),
  !!isCancelled(o) && red('取消原因：', o.CancelReason),
  ...reached(o),
  longText('故障：', o.Fault),
  (isSet(o.TestStateName) || isSet(o.TestRemark)) && [
    ['检测：', { t: o.TestStateName, color: 'blue', inText: true }, labelled('，', oneLine(o.TestRemark))],
  ],
  !!(amount(o.SubscribePrice) || amount(o.TotalOffer)) && [
    text`预报价：${o.SubscribePrice}`,
    text`报价合计：${o.TotalOffer}`,
  ],
  longText('处理：', o.TakeSteps),
  longText('备注：', o.Remark),
  !noMoney && fees(fee('预报价：', o.SubscribePrice), fee('预收费：', o.PreCharge)),
  !noMoney && paid(o),
]

/**
 * Without a contact, an empty first piece keeps the warranty in its usual second place. The fee
 * labels at the end are printed even when their amounts are missing, unlike those from `paid`.
 */
export const installCard: CardOf = (o, c, has) => [
  ...head(o),
  isSet(o.LinkMan)
    ? contact(o, '联系：', c.noTel, has('anyNumber') ? 1 : shortestNumber)
    : ['', labelled('保修：', o.WarrantyName)],
  address(o),
  people(o),
  ...progress(o),
  longText('安装内容：', o.Fault),
  has('steps') && longText('施工小结：', o.TakeSteps),
  longText('备注：', o.Remark),
  has('price') && asked(o),
  has('price') &&
    fees(
      `配件费：${o.MaterailFee ?? ''}`,
      `服务费：${o.LaborFee ?? ''}`,
      `附件费：${o.AddFee ?? ''}`,
      `合计：${o.Total ?? ''}`,
    ),
]
