import { entity, listOf, operations } from '../store'
import { date, many, stamp, take } from '../values'

/** Incoming batches of the goods that are tracked by batch and expiry. */
export const stockInBatch = entity({
  path: 'stockinbatch',
  label: '入库批次',
  search: ['StockInBatchBillId', 'GoodsNo', 'Name'],
  refs: { Goods: { table: 'goods', gid: 'GoodsGid' }, GoodsClass: 'goodsclass', Stock: 'stocklist' },
  records: db =>
    db
      .all('goods')
      .filter(g => g.EnableStockInBatchWithExpired)
      .flatMap((g, i) =>
        many(4, n => ({
          StockInBatchBillId: `PC${date(-200 + n * 45).replaceAll('-', '')}${i + 1}`,
          GoodsId: g.Id,
          ...take(g, 'GoodsNo Name Spec GoodsClassId CostPrice'),
          StockName: n % 2 ? '维修备件库' : '中心仓库',
          WarrantyPeriodUnitName: `${g.WarrantyPeriod}${g.WarrantyPeriodUnit}`,
          InQty: 20 + n * 10,
          OutQty: 18 - n * 4,
          RestQty: 2 + n * 14,
          ProductCreatedTime: date(-230 + n * 45),
          ProductExpiredTime: date(500 + n * 45),
          CreateTime: stamp(Date.now() - (200 - n * 45) * 86_400_000),
        })),
      ),
})

export const batchOperations = operations({ 'stock/batchlist': c => listOf(c, 'stockinbatch') })
