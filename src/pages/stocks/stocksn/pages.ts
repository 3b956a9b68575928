import { assumed } from '@/common/assumed'
import {
  screen,
  sltProductBrand,
  sltProductClass,
  sltProductModel,
  sltStock,
  statusName,
  stockName,
} from '@/common/globals'
import type { Option, Rec } from '@/common/types'
import { byGoodsClass } from '@/frames/goodsFilters'
import { listPage } from '@/frames/list'
import type { Ctx, Filter, ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'
import { snItem } from './snItem'

const { inStock, gone, expected, unknownGoods } = assumed.serialStatus
const states: Option[] = [
  { value: '', text: '全部' },
  { value: inStock, text: '在库' },
  { value: gone, text: '已出库' },
  { value: expected, text: '待入库' },
  { value: unknownGoods, text: '未关联货品' },
]

const filters: Filter[] = [
  { title: statusName, key: 'CurStatus', options: states },
  byGoodsClass,
  { title: stockName, key: 'StockId', pick: (event, done) => sltStock(event, done) },
  {
    title: screen,
    panel: [
      { label: '品牌', key: 'ProductBrandId', is: 'pick', pick: sltProductBrand },
      { label: '品牌类别', key: 'ProductClassId', is: 'pick', pick: sltProductClass },
      {
        label: '品牌型号',
        key: 'ProductModelId',
        is: 'pick',
        sends: ['ProductBrandId', 'ProductClassId'],
        pick: sltProductModel,
      },
    ],
  },
]

const chosenOf = (numbers: Rec[], { params }: Ctx) =>
  params.IsLease === 'true' ? '' : `已选择${numbers.length}个，需选择${params.Qty || 0}个`

const library: ListPage = {
  moduleName: '序列号',
  baseApi: 'stocksn',
  placeholder: '输入序列号查找',
  requestParams: (_, preset) => ({ ...preset }),
  filters,
  card: snItem,
  tap: d => openPage(target('./viewsn', { d })),
  picker: {
    cart: {
      title: '已选序列号',
      none: '没有选择序列号，点击加号选择！',
      once: true,
      card: ({ Sn }) => ({ lines: [[{ t: Sn, bold: true }]] }),
      total: chosenOf,
    },
  },
}

/** Every serial number that the company knows, with its goods and depot. */
export const index = listPage(library)
