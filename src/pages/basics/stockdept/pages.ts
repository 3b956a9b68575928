import { assumed } from '@/common/assumed'
import { qtyFmt } from '@/common/utils'
import { listPage } from '@/frames/list'

/** The depots that hold the goods item `GoodsGid`; a material line takes one of them. */
export const stock = listPage({
  moduleName: '仓库',
  baseApi: assumed.depotStock,
  search: false,
  requestParams: ({ GoodsGid }) => ({ GoodsGid }),
  card: s => ({
    lines: [
      [
        { t: s.StockName, bold: true },
        { t: `库存：${qtyFmt(s.StockQty)} ${s.UnitName ?? ''}`, color: 'blue' },
      ],
      [s.StockLocName && `仓位：${s.StockLocName}`],
    ],
  }),
  tap: false,
  picker: { emptyChoice: false, answer: ({ StockId, StockName }) => ({ StockId, StockName }) },
})
