import { PJ, decimalFmt, getRequest, isNull, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { ListPage, Params } from '@/frames/types'

const notBuying = 'sj_jz_ckjhj'
const notSelling = 'sj_jz_ckckj'

/** The prices that a goods unit carries: their fields, what they are called, and who may not see them. */
const prices: [field: string, name: string, barred: string][] = [
  ['PriceDetail', '出库价', notSelling],
  ['PriceCost', '进货价', notBuying],
  ['ZOutPrice', '最近出库价', notSelling],
  ['ZInPrice', '最近入库价', notBuying],
  ['CostPrice', '成本均价', notBuying],
  ['PriceInner', '内部价', notSelling],
  ['PriceWholesale1', '预设价1', notSelling],
  ['PriceWholesale2', '预设价2', notSelling],
  ['PriceWholesale3', '预设价3', notSelling],
]

/** Goods that come in are offered the buying prices first. */
async function loadPrices(params: Params): Promise<Rec[] | undefined> {
  const { GoodsGid, GoodsUnitId } = params
  const { end, res } = await getRequest<Rec[] | null>('GoodsUnit/GetByGoodsGid', { GoodsGid })
  if (end !== 'success') return undefined
  const units = res.Data ?? []
  const unit = units.find(({ Id }) => same(Id, GoodsUnitId)) ?? units.find(({ IsBase }) => same(IsBase, 1))
  const first = params.InOrOut === '1' ? notBuying : notSelling
  return prices
    .filter(([field, , barred]) => !isNull(unit?.[field]) && !PJ(barred))
    .sort(([, , a], [, , b]) => Number(b === first) - Number(a === first))
    .map(([Id, Name]) => ({ Id, Name, Price: unit![Id], UnitName: unit!.UnitName }))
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
        { t: `¥ ${decimalFmt(r.Price)} / ${r.UnitName}`, color: 'blue' },
      ],
    ],
  }),
  picker: { emptyChoice: false },
}
