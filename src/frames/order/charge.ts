import { formatDate } from '@/common/globals'
import { decimalFmt, getMemberId, getMemberName, getSystemSet, isNull, isUnset, toNumber } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'

const today = () => formatDate(new Date(), 'yyyy-MM-dd')

function addDays(days: number) {
  const day = new Date()
  day.setDate(day.getDate() + days)
  return formatDate(day, 'yyyy-MM-dd')
}

// prettier-ignore
const empty: FieldName[] = [
  'AddFee', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount', 'RealMoney', 'InCash', 'InvoiceAmount', 'ExtraCost',
  'ChargeModeId', 'ChargeModeName', 'AccountId', 'AccountName', 'InvoiceClassId', 'InvoiceClassName',
  'InvoiceNo', 'VoucherNo', 'InvoiceDate', 'dPoint', 'WarrantyEndDate', 'WarrantyBound', 'CareCardNo', 'Remark',
  'GoodsGoneId', 'GoodsGoneName',
]

/** A settlement as it starts: today, by the signed-in member, with what the company has preset. */
export function newCharge({ Gid }: Rec): Rec {
  const set = getSystemSet()
  const me = { id: getMemberId(), name: getMemberName() }
  const payee = isNull(set.ServicePayeeName) ? me : { id: set.ServicePayeeId, name: set.ServicePayeeName }
  const days = isNull(set.RepairWarrantyDay) ? -1 : toNumber(set.RepairWarrantyDay)
  return {
    ...Object.fromEntries(empty.map(key => [key, ''])),
    Id: 0,
    Gid,
    PreMoney: 0,
    ChargeTime: today(),
    ConnectDate: today(),
    OperatorId: me.id,
    OperatorName: me.name,
    ChargeOperatorId: payee.id,
    ChargeOperatorName: payee.name,
    ...(!isUnset(set.ServiceChargeStyleId) && {
      ChargeModeId: set.ServiceChargeStyleId,
      ChargeModeName: set.ServiceChargeStyle,
    }),
    ...(!isUnset(set.ServiceGoneTypeId) && { GoodsGoneId: set.ServiceGoneTypeId, GoodsGoneName: set.ServiceGoneType }),
    ...(days >= 0 && { WarrantyEndDate: addDays(days) }),
  }
}

/** What an earlier step has entered into the order already. */
// prettier-ignore
const fromOrder: FieldName[] = [
  'AddFee', 'TaxRate', 'PreMoney', 'InCash', 'ChargeModeId', 'ChargeModeName', 'AccountId', 'AccountName',
  'ExtraCost', 'dPoint', 'WarrantyBound',
]

/** A settlement as it starts once the stored order is known. */
export function chargeOf(order: Rec): Rec {
  const charge = newCharge(order)
  for (const key of fromOrder) charge[key] = order[key] ?? ''
  fillBlanks(charge)
  return charge
}

export function fillBlanks(charge: Rec) {
  for (const key of ['AddFee', 'TaxRate', 'PreMoney'] as const) if (isNull(charge[key])) charge[key] = 0
}

/** The totals, from the fees of the order's lines and what is added and let off here. */
export function sumCharge(charge: Rec, { MaterailFee, LaborFee }: Rec) {
  const sum = toNumber(MaterailFee) + toNumber(LaborFee) + toNumber(charge.AddFee)
  charge.Total = decimalFmt(sum)
  charge.TaxAmount = decimalFmt(sum * toNumber(charge.TaxRate))
  charge.GoodsAmount = decimalFmt(sum + charge.TaxAmount)
  charge.RealMoney = decimalFmt(charge.GoodsAmount - toNumber(charge.PreMoney))
}

/** Why a settlement cannot be sent, in the user's words. */
export function chargeProblem(charge: Rec): string | undefined {
  const cash = toNumber(charge.InCash)
  if (isNull(charge.Gid)) return '无效操作！'
  if (isNull(charge.InCash)) return '请输入本次现收！'
  if (cash > charge.RealMoney) return '本次现收金额不能大于实际应收金额！'
  if (cash > 0 && !charge.ChargeModeId) return '本次现收大于0，请选择收款方式！'
  if (cash > 0 && !charge.AccountId) return '本次现收大于0，请选择收款账户！'
  if (isNull(charge.ChargeTime)) return '请选择收款日期！'
  if (isUnset(charge.OperatorId)) return '请选择收款人！'
}
