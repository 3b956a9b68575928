import { assumed } from '@/common/assumed'
import { decimalFmt, getSystemSet, isNull, pickedItem, toNumber } from '@/common/utils'
import type { ChargeStyle } from '@/common/systemSet'
import type { Rec } from '@/common/types'

/** What the picker of service items is told about the order. */
export interface ServiceParams {
  /** who pays for new lines; absent: the customer */
  ChargeStyle?: ChargeStyle
}

/** One hour of a catalogue item. */
function lineOfCatalogue(item: Rec, style: ChargeStyle, TaxRate: unknown): Rec {
  const line: Rec = {
    ItemId: item.Id,
    ItemNo: item.ItemNo,
    Name: item.Name,
    ItemPrice: item.ItemPrice ?? item.Price,
    ItemWarrantyPrice: item.ItemWarrantyPrice ?? item.WarrantyPrice,
    ItemBranchChargePrice: item.ItemBranchChargePrice ?? item[assumed.itemBranchPrice],
    ItemRoyaltyType:
      item.ItemRoyaltyType ?? item.RoyaltyType ?? (item.RoyaltyTypeName === '提成比例' ? '2' : undefined),
    ItemTecDeduct: item.ItemTecDeduct ?? item.TecDeduct,
    Qty: 1,
    Dis: 1,
    TaxRate: toNumber(TaxRate),
    IsComplete: false,
    Remark: '',
  }
  return pickedItem(line, style)
}

/** A row of the catalogue as it goes into the picker's cart, taxed at the company's rate. */
export const itemPick = (item: Rec, style: ChargeStyle = '客付') => lineOfCatalogue(item, style, getSystemSet().TaxRate)

/** A line of the picker's cart, or a hit of the search, as a new line of an order. */
export function GetItemModel(found: Rec): Rec {
  // a hit that names no item is the catalogue's own record
  const record = isNull(found.ItemId) ? lineOfCatalogue(found, '客付', found.TaxRate) : found
  const Total = decimalFmt(record.Total)
  const TaxRate = toNumber(record.TaxRate)
  const TaxAmount = decimalFmt(Total * TaxRate)
  return {
    Id: null,
    ItemId: record.ItemId,
    ItemNo: record.ItemNo,
    Name: record.Name,
    Qty: toNumber(record.Qty) ? record.Qty : 1,
    Price: decimalFmt(record.Price),
    Dis: toNumber(record.Dis) ? record.Dis : 1,
    Total,
    TaxRate,
    TaxAmount,
    GoodsAmount: decimalFmt(Total + TaxAmount),
    TecDeduct: record.TecDeduct || 0,
    ChargeStyle: record.ChargeStyle || '客付',
    IsComplete: record.IsComplete ?? false,
    Remark: record.Remark,
    ItemPrice: record.ItemPrice,
    ItemWarrantyPrice: record.ItemWarrantyPrice,
    ItemBranchChargePrice: record.ItemBranchChargePrice,
    ItemRoyaltyType: record.ItemRoyaltyType,
    ItemTecDeduct: record.ItemTecDeduct,
    ...(record.isStyleChosen && { isStyleChosen: true }),
  }
}
