/*
 * Defines the table of serial numbers and builds sixty sample records for goods whose Attr is 整机.
 * Most records copy details of their goods, while those with status 100 carry nothing but number
 * and status.
 */
import { entity } from '../store'
import { many, pick, take } from '../values'

const names: Record<number, string> = { 1: '在库', 2: '已出库', 100: '未关联货品', 101: '待入库' }
const classes: Record<string, string> = {
  激光打印机: '打印机',
  数码复合机: '复印机',
  螺杆空压机: '空压机',
  'UPS 主机': 'UPS电源',
  网络摄像机: '监控设备',
  硬盘录像机: '监控设备',
  商用净饮机: '饮水设备',
}

/** Serial numbers of whole machines; a few are known without their goods. */
export const serialNumber = entity({
  path: 'stocksn',
  label: '序列号',
  search: ['Sn'],
  refs: {
    Goods: { table: 'goods', gid: 'GoodsGid' },
    GoodsClass: 'goodsclass',
    Stock: 'stocklist',
    ProductBrand: 'productbrand',
    ProductClass: 'productclass',
    ProductModel: 'productmodel',
  },
  records: db => {
    const machines = db.all('goods').filter(g => g.Attr === '整机')
    return many(60, i => {
      const g = pick(machines, i)
      // Records 19, 39 and 59 get status 100; the others take theirs from the list.
      const CurStatus = i % 20 === 19 ? 100 : pick([1, 1, 1, 2, 1, 101], i)
      // The step per record keeps the numbers distinct and at six digits: record 0 gives
      // SN26100000, record 1 gives SN26107919.
      const status = { Sn: `SN26${String(i * 7919 + 100_000)}`, CurStatus, CurStatusName: names[CurStatus] }
      if (CurStatus === 100) return status
      return {
        ...status,
        ...take(g, 'GoodsNo Name Spec GoodsClassId ProductBrandName'),
        GoodsId: g.Id,
        ProductClassName: classes[g.Name],
        StockName: pick(['中心仓库', '江北分仓', '维修备件库'], i),
      }
    })
  },
})
