import { assumed } from '@/common/assumed'
import {
  confirm,
  demand,
  goodsAmounts,
  onPicked,
  qtyCalculation,
  qtyFmt,
  same,
  sumMoney,
  sumQty,
  toNumber,
} from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import { pickGoods } from '@/components/form/pickGoods'
import { unitPrices } from '@/components/line/goods'
import { sltPrice } from '@/components/line/pickers'
import { goodsLine } from '@/frames/document/goods'
import { linesOf } from '@/frames/document/kind'
import type { FieldOf } from '@/frames/document/types'

/** The header's own quantity is that of the main goods. */
export function partSums(document: Rec) {
  const parts = linesOf(document, 'Details')
  return { Qty: sumQty(parts, 'Qty'), Total: sumMoney(parts, 'Total') }
}

/**
 * The parts of three machines are three times those of one. A part whose number does not divide evenly was counted by
 * hand and stays as it is.
 */
export function followMain(parts: Rec[], before: unknown, now: unknown) {
  const [from, to] = [toNumber(before), toNumber(now)]
  if (!(from > 0 && to > 0)) return
  for (const part of parts) {
    const each = qtyFmt(toNumber(part.Qty) / from)
    if (qtyFmt(each * from) === qtyFmt(part.Qty)) qtyCalculation(part, goodsAmounts, qtyFmt(each * to))
  }
}

const priceType = 'PriceCost'

/** What the goods are made of, as lines; none when nobody has written that down, or after a failure that was told. */
async function partsOf({ GoodsId, GoodsNo }: Rec, Qty: unknown): Promise<Rec[]> {
  const { res } = await demand<PagedResult>('goodsassembling/list', {
    GoodsId,
    Vague: GoodsNo,
    PageIndex: 1,
    PageSize: 50,
  })
  // a filter that the back end does not know lets the relations of other goods through
  const listed = res?.Data?.Collection?.find(relation => same(relation.GoodsNo, GoodsNo))
  if (!listed) return []
  const relation = (await demand<Rec>('goodsassembling/get', { gid: listed.Gid })).res?.Data
  const times = toNumber(Qty) / (toNumber(relation?.Qty) || 1)
  const parts: Rec[] = relation?.Details ?? []
  const prices = await unitPrices(parts, priceType)
  if (!prices) return []
  return parts.map((part, at) =>
    goodsLine('disassembling')({ ...part, Qty: qtyFmt(part.Qty * times), [priceType]: prices[at] }),
  )
}

/** The goods that are taken apart or built bring their parts. */
async function takeMain(document: Rec, fieldOf: FieldOf, goods: Rec) {
  Object.assign(document, {
    GoodsId: goods.GoodsId,
    GoodsGid: goods.GoodsGid,
    GoodsUnitId: goods.GoodsUnitId,
    Sn: '',
    [fieldOf('DisassemblingGoodsNo')]: goods.GoodsNo,
    [fieldOf('DisassemblingGoodsName')]: goods.Name,
    [fieldOf('DisassemblingSpec')]: goods.Spec,
    [fieldOf('DisassemblingPrice')]: goods[priceType] ?? '',
  })
  const parts = await partsOf(goods, document.Qty)
  const isStill = () => same(document.GoodsId, goods.GoodsId)
  if (!parts.length || !isStill()) return
  if (document.Details.length && !(await confirm(`要把明细换成“${goods.Name}”的零件吗？`))) return
  if (!isStill()) return
  document.Details = parts
}

export const chooseMain = (document: Rec, fieldOf: FieldOf) =>
  pickGoods(
    'DisassemblingSltGoods',
    onPicked(goods => takeMain(document, fieldOf, goods)),
  )

/** One of the prices that the main goods have. */
export function choosePrice(document: Rec, fieldOf: FieldOf) {
  if (!document.GoodsGid) return
  sltPrice(document, assumed.incomingPrices, ({ Price }) => {
    document[fieldOf('DisassemblingPrice')] = Price
  })
}
