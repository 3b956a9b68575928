import { demand, isNull, peek, previewGoodsImage, qtyFmt, same, toNumber } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'

/** A catalogue row under the names that documents and orders know; `withUnits` makes the pick whole. */
export const goodsPick = (r: Rec): Rec => ({
  GoodsId: r.Id,
  GoodsGid: r.Gid,
  ...r,
  Qty: toNumber(r.Qty) || 1,
  Dis: r.Dis ?? 1,
  TaxRate: r.TaxRate ?? 0,
})

/** Tells the first of these goods of which there is nothing. */
export function missingQty(lines: Rec[]) {
  const line = lines.find(({ Qty }) => qtyFmt(Qty) <= 0)
  return line && `“${line.Name}”的数量必须大于0！`
}

/** Goods without a picture may get one here; the line then shows it. */
export const showPictures = (line: Rec, GoodsGid = line.GoodsGid) =>
  previewGoodsImage({ ...line, GoodsGid }, async gid => {
    const { res } = await demand<Rec>('goods/get', { gid })
    if (res?.Data) line.DefaultPic = res.Data.DefaultPic
  })

const unitsPath = 'GoodsUnit/GetByGoodsGid'
/** The units in which the line's goods are counted, each with its prices; nothing after a failure, which has been told. */
export async function loadUnits({ GoodsGid }: Rec) {
  const { end, res } = await demand<Rec[] | null>(unitsPath, { GoodsGid })
  return end === 'success' ? (res.Data ?? []) : undefined
}

async function withUnit(pick: Rec) {
  const units = await loadUnits(pick)
  return units && { ...pick, GoodsUnitId: units.find(({ IsBase }) => same(IsBase, 1))?.Id }
}

/** Picks count in their goods' base unit, whose key the catalogue does not tell. Nothing after a failure. */
export async function withUnits(picks: Rec[]): Promise<Rec[] | undefined> {
  const whole = await Promise.all(picks.map(pick => (pick.GoodsUnitId ? pick : withUnit(pick))))
  return whole.every(pick => !!pick) ? whole : undefined
}

/** For each line a price of the unit that it counts in; nothing when one of them could not be read. */
export async function unitPrices(lines: Rec[], priceType: FieldName) {
  const units = await Promise.all(lines.map(loadUnits))
  if (units.includes(undefined)) return undefined
  return lines.map((line, at) => units[at]?.find(({ Id }) => same(Id, line.GoodsUnitId))?.[priceType])
}

/** Looks quietly whether the line's unit is still one of its goods; only else the base unit takes its place. */
export async function missingUnit({ GoodsGid, GoodsUnitId }: Rec) {
  if (isNull(GoodsGid)) return
  const units = (await peek<Rec[]>(unitsPath, { GoodsGid })) ?? []
  return units.some(({ Id }) => same(Id, GoodsUnitId)) ? undefined : units.find(({ IsBase }) => same(IsBase, 1))
}

type Direction = 'in' | 'out'
const incoming = [
  'stockin',
  'purchase',
  'purchaseapply',
  'purchasecontract',
  'purchaseplan',
  'sellreturn',
  'stockcheck',
]
/** Whether goods enter or leave with a document of this kind; a stock check may find what the books do not hold. */
export const directionOf = (targetType: string): Direction => (incoming.includes(targetType) ? 'in' : 'out')

const takesBatch = ['stockin', 'purchase']
const choosesBatch = ['stockout', 'sell', 'sellreturn', 'purchasereturn', 'stockcheck', 'broughtback']
/** How the batch of goods that are tracked by batch and expiry comes into a line of this kind of document. */
export function batchOf(targetType: string, line: Rec): 'typed' | 'chosen' | undefined {
  if (!line.EnableStockInBatchWithExpired) return
  if (takesBatch.includes(targetType)) return 'typed'
  return choosesBatch.includes(targetType) ? 'chosen' : undefined
}

const returns = ['sellreturn', 'purchasereturn']
/** A return holds its batch under both names: stock-outs read the first, stock-ins the second. */
export function takeBatch(targetType: string, line: Rec, batch: string) {
  line.StockInBatchExpiredBillId = batch
  if (returns.includes(targetType)) line.StockInBatchBillId = batch
}
