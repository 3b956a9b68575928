/*
 * Offers the prices of one goods unit as rows to pick from. The rows come from a single unit
 * record: each price field that may be shown becomes a row of its own, so the list is loaded whole
 * by its own function instead of the usual request.
 */
import { assumed } from '@/common/assumed'
import { isBarred, decimalFmt, getRequest, isNull, same } from '@/common/utils'
import type { LooseRec, Rec } from '@/common/types'
import { text } from '@/components/card'
import { goodsPrices } from '@/frames/hidden'
import type { ListPage, Params } from '@/frames/types'

/** Goods that come in are offered the buying prices first. */
async function loadPrices(params: Params): Promise<Rec[] | undefined> {
  const { GoodsGid, GoodsUnitId } = params
  const { end, res } = await getRequest<Rec[] | null>('GoodsUnit/GetByGoodsGid', { GoodsGid })
  // Undefined tells a failed request from an item without prices, which gives an empty list.
  if (end !== 'success') return undefined
  const units: LooseRec[] = res.Data ?? []
  // An unknown or missing unit id falls back to the base unit.
  const unit = units.find(({ Id }) => same(Id, GoodsUnitId)) ?? units.find(({ IsBase }) => same(IsBase, 1))
  const first = Number(params.InOrOut) === assumed.incomingPrices ? 'buyingPrices' : 'sellingPrices'
  // The filter must leave nothing when no unit was found, since the last step reads `unit`
  // unchecked. Subtracting the two booleans moves the favoured group to the front, and the stable
  // sort keeps the order of `goodsPrices` within each group.
  return Object.entries(goodsPrices)
    .filter(([field, { barred }]) => !isNull(unit?.[field]) && !isBarred(barred))
    .sort(([, a], [, b]) => Number(b.barred === first) - Number(a.barred === first))
    .map(([Id, { name }]) => ({ Id, Name: name, Price: unit![Id], UnitName: unit!.UnitName }))
}

/** The prices of one goods unit, to choose from. */
export const priceList: ListPage = {
  moduleName: '货品价格',
  baseApi: 'goodsunit',
  loadAll: loadPrices,
  search: false,
  tap: false,
  card: r => ({
    lines: [
      [
        { t: r.Name, bold: true },
        { t: text`¥ ${decimalFmt(r.Price)} / ${r.UnitName}`, color: 'blue' },
      ],
    ],
  }),
  picker: { emptyChoice: false },
}
