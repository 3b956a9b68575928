import { utcToLocal } from '@/common/globals'
import { EnableSet, decimalFmt, getRequest, isNull, postRequest, qtyFmt, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { takeFields } from '@/frames/document/goods'
import { linesOf } from '@/frames/document/kind'
import type { Cite } from '@/frames/document/types'
import type { Picker } from '@/frames/types'
import { openPage } from '@/shell'

type CitedKind = Pick<Cite, 'pick' | 'read'>

/** Status 10: documents that still have goods to come in. */
const pickFrom =
  (list: string, title: string): Picker =>
  (event, done) =>
    void openPage(`${list}?cb=${event}&CurStatus=10&t=${encodeURIComponent(title)}`, done)

const read = async (path: string, { Gid }: Rec) => {
  const { res } = await getRequest<Rec>(path, { gid: Gid })
  return res?.Data
}

/** The company's stock-in reason for this kind of source, if it keeps one; nothing when the question failed. */
async function reasonFor(name: string): Promise<Rec | undefined> {
  const { end, res } = await postRequest<Rec>('instockreason/fromto', { name })
  if (end !== 'success') return
  return Number(res.Data?.Id) > 0 ? { InStockReasonId: res.Data.Id, InStockReasonName: res.Data.Name } : {}
}

const contact = (source: Rec) =>
  Object.fromEntries(['CustomerGid', 'LinkMan', 'LinkManId', 'Tel', 'Adr'].map(key => [key, source[key] ?? '']))

/** Fields that the source has filled, the first one deciding for all; what is empty there stays as it was typed. */
const given = (source: Rec, ...fields: string[]) => (isNull(source[fields[0]!]) ? {} : takeFields(source, fields))

const goodsFields = [
  'GoodsGid',
  'DefaultPic',
  'GoodsId',
  'GoodsUnitId',
  'GoodsNo',
  'Name',
  'Spec',
  'UnitName',
  'Remark',
  'Sn',
  'StockInBatchBillId',
  'EnableStockInBatchWithExpired',
]

/** Lines with goods still open, each with that quantity. */
const openLines = (source: Rec, toLine: (line: Rec, open: number) => Rec) =>
  linesOf(source, 'Details').flatMap(line => {
    const open = qtyFmt(toNumber(line.Qty) - toNumber(line.CiteQty))
    const target = { TargetEntityId: line.Id, TargetEntityGid: line.BillGid }
    return open > 0 ? [{ ...takeFields(line, goodsFields), ...target, ...toLine(line, open), Qty: open }] : []
  })

export function purchaseLine(line: Rec, open: number): Rec {
  const amount = toNumber(EnableSet('CostPriceNoTax') ? line.Total : line.GoodsAmount)
  return {
    Price: decimalFmt(amount / line.Qty),
    Total: decimalFmt((amount * open) / line.Qty),
    TargetType: '采购单',
    TargetBillId: line.PurchaseBillId,
    TargetEntityType: 'PurchaseDetail',
  }
}

export function sellReturnLine(line: Rec, open: number): Rec {
  const Price = decimalFmt(toNumber(line.Price) * (1 + toNumber(line.TaxRate)) * (toNumber(line.Dis) || 1))
  return {
    Price,
    Total: decimalFmt(open * Price),
    ...takeFields(line, ['TaxRate', 'TaxAmount', 'GoodsAmount']),
    TargetType: '销售退货单',
    TargetBillId: line.SellBillId,
    TargetEntityType: 'SellReturnDetail',
  }
}

export const purchase: CitedKind = {
  pick: pickFrom('/pages/purchases/purchase/index', '选择采购单'),
  async read(picked, document) {
    const source = await read('purchase/get', picked)
    if (!source) return
    const lines = openLines(source, purchaseLine)
    if (!lines.length) return { head: {}, lines }
    const reason = await reasonFor('采购入库')
    if (!reason) return
    const head = {
      ...(isNull(document.InStockReasonId) && reason),
      ...takeFields(source, ['SupplierId', 'SupplierName']),
      ...given(source, 'Remark'),
      ...given(source, 'StockId', 'StockName'),
      ...given(source, 'ProjectId', 'ProjectName', 'TaskId', 'TaskName'),
      ...contact(source),
      CusType: 1,
      ...(source.ExceptArrivalDate && { ExceptArrivalDate: utcToLocal(source.ExceptArrivalDate, 'yyyy-MM-dd') }),
    }
    return { head, lines }
  },
}

export const sellReturn: CitedKind = {
  pick: pickFrom('/pages/sells/return/index', '选择销售退货单'),
  async read(picked) {
    const source = await read('sellreturn/get', picked)
    if (!source) return
    const lines = openLines(source, sellReturnLine)
    if (!lines.length) return { head: {}, lines }
    const head = {
      ...(await reasonFor('销售退货')),
      ...given(source, 'Remark'),
      ...given(source, 'StockId', 'StockName'),
      ...given(source, 'TaskId', 'TaskName'),
      ...contact(source),
      SupplierId: source.CustomerId,
      SupplierName: source.CustomerName,
      CusType: 1,
      PreMoney: source.PreMoney ?? 0,
    }
    return { head, lines }
  },
}
