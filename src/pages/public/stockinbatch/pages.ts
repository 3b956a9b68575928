import { assumed } from '@/common/assumed'
import { utcToLocal } from '@/common/globals'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { byGoodsClass, bySomeDepot } from '@/frames/goodsFilters'
import type { ListPage } from '@/frames/types'
import { page } from '@/shell'

const day = (time: string) => utcToLocal(time, 'yyyy-MM-dd')

const batchCard = (b: Rec, noMoney: boolean): Card => ({
  lines: [
    [{ t: `[${b.StockInBatchBillId ?? ''}]${b.Name ?? ''}`, bold: true }],
    [[`编 号：${b.GoodsNo ?? ''}`, `质保期：${b.WarrantyPeriodUnitName ?? ''}`], `规格：${b.Spec ?? ''}`],
    [[`入库数量：${b.InQty ?? ''}`, `出库数量：${b.OutQty ?? ''}`], `剩余数量：${b.RestQty ?? ''}`],
    [`生产日期：${day(b.ProductCreatedTime)}`, `过期日期：${day(b.ProductExpiredTime)}`],
    [!noMoney && `入库价： ${b.CostPrice ?? ''}`, `入库日期：${day(b.CreateTime)}`],
  ],
})

/** Incoming batches of goods that are tracked by batch and expiry; lines of other documents take one of them. */
const batches: ListPage = {
  moduleName: '入库批次',
  baseApi: 'stock',
  apiList: { list: assumed.stockInBatches },
  barred: 'buyingPrices',
  placeholder: '  输入批次号、货品编号、货品名称',
  requestParams: (_, preset) => ({ ...preset }),
  filters: [byGoodsClass, { ...bySomeDepot, when: ({ picking }) => picking === 'many' }],
  card: (b, { noMoney }) => batchCard(b, noMoney),
  tap: false,
  picker: {
    emptyChoice: false,
    cart: {
      title: '已选批次货品',
      none: '没有选择批次货品，点击加号选择！',
      once: true,
      card: ({ Name }) => ({ lines: [[{ t: Name, bold: true }]] }),
    },
  },
}

export const index = page(() => import('@/frames/ListFrame.vue'), { page: batches })
