import { utcToLocal } from '@/common/globals'
import { EnableSet, decimalFmt, getRequest, isNull, postRequest } from '@/common/utils'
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

/** The company's stock-in reason for this kind of source, if it keeps one. */
async function reasonFor(name: string): Promise<Rec> {
  const { end, res } = await postRequest<Rec>('instockreason/fromto', { name })
  if (end !== 'success' || !(Number(res.Data?.Id) > 0)) return {}
  return { InStockReasonId: res.Data.Id, InStockReasonName: res.Data.Name }
}

const contact = (source: Rec) =>
  Object.fromEntries(['LinkMan', 'LinkManId', 'Tel', 'Adr'].map(key => [key, source[key] ?? '']))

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
    const open = (Number(line.Qty) || 0) - (Number(line.CiteQty) || 0)
    const target = { TargetEntityId: line.Id, TargetEntityGid: line.BillGid }
    return open > 0 ? [{ ...takeFields(line, goodsFields), ...target, ...toLine(line, open), Qty: open }] : []
  })

export function purchaseLine(line: Rec, open: number): Rec {
  const amount = Number(EnableSet('CostPriceNoTax') ? line.Total : line.GoodsAmount) || 0
  return {
    Price: decimalFmt(amount / line.Qty),
    Total: decimalFmt((amount * open) / line.Qty),
    TargetType: '采购单',
    TargetBillId: line.PurchaseBillId,
    TargetEntityType: 'PurchaseDetail',
  }
}

export function sellReturnLine(line: Rec, open: number): Rec {
  const Price = decimalFmt((Number(line.Price) || 0) * (1 + (Number(line.TaxRate) || 0)) * (Number(line.Dis) || 1))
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
    const head = {
      ...(isNull(document.InStockReasonId) ? await reasonFor('采购入库') : {}),
      ...takeFields(source, ['SupplierId', 'SupplierName', 'Remark', 'StockId', 'StockName']),
      ...takeFields(source, ['ProjectId', 'ProjectName', 'TaskId', 'TaskName']),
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
      ...takeFields(source, ['Remark', 'StockId', 'StockName', 'TaskId', 'TaskName']),
      ...contact(source),
      SupplierId: source.CustomerId,
      SupplierName: source.CustomerName,
      CusType: 1,
      PreMoney: source.PreMoney ?? 0,
    }
    return { head, lines }
  },
}
