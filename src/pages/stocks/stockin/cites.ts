import { utcToLocal } from '@/common/globals'
import { EnableSet, decimalFmt, isUnset, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import {
  citable,
  contact,
  given,
  openLines,
  partyOf,
  pickOpen,
  readDocument,
  type CitedKind,
} from '@/frames/document/cites'
import { takeFields } from '@/frames/document/goods'
import { linesOf } from '@/frames/document/kind'
import { reasonFor } from '../reasons'

/** What arrived is tracked by these. */
const tracking = (line: Rec) => takeFields(line, ['Sn', 'StockInBatchBillId', 'EnableStockInBatchWithExpired'])

function purchaseLine(line: Rec, open: number): Rec {
  const amount = toNumber(EnableSet('CostPriceNoTax') ? line.Total : line.GoodsAmount)
  return {
    ...tracking(line),
    Price: decimalFmt(amount / line.Qty),
    Total: decimalFmt((amount * open) / line.Qty),
    TargetType: '采购单',
    TargetBillId: line.PurchaseBillId,
    TargetEntityType: 'PurchaseDetail',
  }
}

function sellReturnLine(line: Rec, open: number): Rec {
  const Price = decimalFmt(toNumber(line.Price) * (1 + toNumber(line.TaxRate)) * (toNumber(line.Dis) || 1))
  return {
    ...tracking(line),
    Price,
    Total: decimalFmt(open * Price),
    ...takeFields(line, ['TaxRate', 'TaxAmount', 'GoodsAmount']),
    TargetType: '销售退货单',
    TargetBillId: line.SellBillId,
    TargetEntityType: 'SellReturnDetail',
  }
}

export const purchase: CitedKind = {
  pick: pickOpen('/pages/purchases/purchase/index', '选择采购单', citable.toTakeIn),
  async read(picked, document) {
    const source = await readDocument('purchase', picked)
    if (!source) return
    const lines = openLines(source, purchaseLine)
    if (!lines.length) return { head: {}, lines }
    const reason = await reasonFor('InStockReason', '采购入库')
    if (!reason) return
    const head: Rec = {
      ...(isUnset(document.InStockReasonId) && reason),
      ...takeFields(source, ['SupplierId', 'SupplierName']),
      ...given(source, 'Remark'),
      ...given(source, 'StockId', 'StockName'),
      ...given(source, 'ProjectId', 'ProjectName', 'TaskId', 'TaskName'),
      ...contact(source, partyOf(source, 'Supplier'), partyOf(document, 'Supplier')),
      CusType: 1,
      // that of a return whose lines have gone
      ...(document.PreMoney && !linesOf(document, 'Details').length && { PreMoney: 0 }),
      ...(source.ExceptArrivalDate && { ExceptArrivalDate: utcToLocal(source.ExceptArrivalDate, 'yyyy-MM-dd') }),
    }
    return { head, lines }
  },
}

export const sellReturn: CitedKind = {
  pick: pickOpen('/pages/sells/return/index', '选择销售退货单', citable.toTakeIn),
  async read(picked, document) {
    const source = await readDocument('sellreturn', picked)
    if (!source) return
    const lines = openLines(source, sellReturnLine)
    if (!lines.length) return { head: {}, lines }
    const head: Rec = {
      ...given(source, 'Remark'),
      ...given(source, 'StockId', 'StockName'),
      ...given(source, 'TaskId', 'TaskName'),
      ...contact(source, partyOf(source, 'Customer'), partyOf(document, 'Supplier')),
      SupplierId: source.CustomerId,
      SupplierName: source.CustomerName,
      CusType: 1,
      PreMoney: source.PreMoney ?? 0,
    }
    return { head, lines, lateHead: reasonFor('InStockReason', '销售退货') }
  },
}
