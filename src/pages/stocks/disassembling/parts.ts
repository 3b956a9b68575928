import { toRaw, watch } from 'vue'
import { assumed } from '@/common/assumed'
import {
  confirm,
  demand,
  goodsAmounts,
  isUnset,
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
import type { AwaitLines, FieldOf } from '@/frames/document/types'
import type { PageHandle } from '@/shell'

/** The header's own quantity is that of the main goods. */
export function partSums(document: Rec) {
  const parts = linesOf(document, 'Details')
  return { Qty: sumQty(parts, 'Qty'), Total: sumMoney(parts, 'Total') }
}

/** A part's unrounded number for one machine, none if it was counted by hand; it holds while the part has that `Qty`. */
const shares = new WeakMap<Rec, { each?: number; Qty: unknown }>()

function countPart(part: Rec, each: number | undefined, machines: number) {
  if (each !== undefined) qtyCalculation(part, goodsAmounts, each * machines)
  shares.set(toRaw(part), { each, Qty: part.Qty })
}

/**
 * The parts of three machines are three times those of one. A part whose number does not divide evenly was counted by
 * hand and stays as it is.
 */
export function followMain(parts: Rec[], before: unknown, now: unknown) {
  const [from, to] = [toNumber(before), toNumber(now)]
  if (!(from > 0 && to > 0)) return
  for (const part of parts) {
    const share = shares.get(toRaw(part))
    const each = qtyFmt(toNumber(part.Qty) / from)
    if (share && same(share.Qty, part.Qty)) countPart(part, share.each, to)
    else countPart(part, qtyFmt(each * from) === qtyFmt(part.Qty) ? each : undefined, to)
  }
}

const priceType = 'PriceCost'

/** What one of the goods is made of; no parts when nobody has written that down, nothing after a failure that was told. */
async function partsOf({ GoodsId, GoodsNo }: Rec) {
  const { end, res } = await demand<PagedResult>('goodsassembling/list', {
    GoodsId,
    Vague: GoodsNo,
    PageIndex: 1,
    PageSize: 50,
  })
  if (end !== 'success') return
  // a filter that the back end does not know lets the relations of other goods through
  const listed = res.Data?.Collection?.find(relation => same(relation.GoodsNo, GoodsNo))
  if (!listed) return []
  const relation = (await demand<Rec>('goodsassembling/get', { gid: listed.Gid })).res?.Data
  if (!relation) return
  const parts = linesOf(relation, 'Details')
  const prices = await unitPrices(parts, priceType)
  if (!prices) return
  return parts.map((part, at) => ({
    line: goodsLine('disassembling')({ ...part, [priceType]: prices[at] }),
    each: (toNumber(part.Qty) || 1) / (toNumber(relation.Qty) || 1),
  }))
}

/** A stored note can be given other goods while its parts are on their way. */
const storedParts = (document: Rec) => new Promise(resolve => watch(() => document.Details, resolve, { once: true }))

/** The goods that are taken apart or built bring their parts; false when they have failed to, or were not let. */
async function takeMain(page: PageHandle, document: Rec, fieldOf: FieldOf, goods: Rec) {
  // a stored note has main goods, though its row need not name them
  const isFirst = isUnset(document.GoodsId) && isUnset(document.Id)
  const isExchanged = !isFirst && !same(document.GoodsId, goods.GoodsId)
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
  const parts = await partsOf(goods)
  if (!document.Details) await storedParts(document)
  const isOvertaken = () => page.isClosed || !same(document.GoodsId, goods.GoodsId)
  if (isOvertaken()) return true
  // lines that were not those of other goods stay when there are no parts to take their place
  if (!parts?.length && !isExchanged) return !!parts
  const question = parts?.length
    ? `要把明细换成“${goods.Name}”的零件吗？`
    : `没有带出“${goods.Name}”的零件，要清空明细吗？`
  if (document.Details.length && !(await confirm(question))) return false
  if (isOvertaken()) return true
  for (const { line, each } of parts ?? []) countPart(line, each, toNumber(document.Qty) || 1)
  document.Details = (parts ?? []).map(({ line }) => line)
  return !!parts
}

export const chooseMain = (page: PageHandle, document: Rec, fieldOf: FieldOf, awaitLines: AwaitLines) =>
  pickGoods(
    'DisassemblingSltGoods',
    onPicked(goods => awaitLines('正在读取零件...', takeMain(page, document, fieldOf, goods))),
  )

/** One of the prices that the main goods have. */
export function choosePrice(document: Rec, fieldOf: FieldOf) {
  if (!document.GoodsGid) return
  sltPrice(document, assumed.incomingPrices, ({ Price }) => {
    document[fieldOf('DisassemblingPrice')] = Price
  })
}
