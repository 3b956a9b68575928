import { truthy } from '../core/listing'
import { type Rec, entity, listOf, operations } from '../store'
import { date, many, take, time } from '../values'

/** Days from today to when each batch was made; they keep for two years, so the first has just expired. */
const made = [-735, -185, -140, -95]

/** Incoming batches of the goods that are tracked by batch and expiry. */
export const stockInBatch = entity({
  path: 'stockinbatch',
  label: '入库批次',
  search: ['StockInBatchBillId', 'GoodsNo', 'Name'],
  refs: { Goods: { table: 'goods', gid: 'GoodsGid' }, GoodsClass: 'goodsclass', Stock: 'stocklist' },
  fields: ['DateType', 'IsShowAll'],
  show: b => {
    const isExpired = b.ProductExpiredTime < date()
    return { CurStatus: isExpired ? 0 : 1, CurStatusName: isExpired ? '已过期' : '正常' }
  },
  records: db =>
    db
      .all('goods')
      .filter(g => g.EnableStockInBatchWithExpired)
      .flatMap((g, i) =>
        many(4, n => ({
          StockInBatchBillId: `PC${date(made[n] + 30).replaceAll('-', '')}${i + 1}`,
          GoodsId: g.Id,
          ...take(g, 'GoodsNo Name Spec GoodsClassId CostPrice'),
          StockName: n % 2 ? '维修备件库' : '中心仓库',
          WarrantyPeriodUnitName: `${g.WarrantyPeriod}${g.WarrantyPeriodUnit}`,
          InQty: 20 + n * 10,
          OutQty: n === 1 ? 30 : 18 - n * 4,
          RestQty: n === 1 ? 0 : 2 + n * 14,
          ProductCreatedTime: date(made[n]),
          ProductExpiredTime: date(made[n] + 730),
          CreateTime: time(made[n] + 30),
        })),
      ),
})

export const batchOperations = operations({
  'stock/batchlist'(c) {
    const { DateType, StartDate, EndDate, IsShowAll, ...params } = c.params
    const isAsked = (b: Rec) => {
      const day = String(b[DateType] ?? '').slice(0, 10)
      return !DateType || ((!StartDate || day >= StartDate) && (!EndDate || day <= EndDate))
    }
    // pickers ask for none of this
    const hidesSpent = IsShowAll !== undefined && !truthy(IsShowAll)
    return listOf({ ...c, params }, 'stockinbatch', { where: b => isAsked(b) && !(hidesSpent && b.RestQty <= 0) })
  },
})
