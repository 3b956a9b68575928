import {
  screen,
  sltProductBrand,
  sltProductClass,
  sltProductModel,
  sltStock,
  statusName,
  stockName,
  substr,
} from '@/common/globals'
import type { Option, Rec } from '@/common/types'
import type { Line, Tone } from '@/components/card'
import { byGoodsClass } from '@/frames/goodsFilters'
import { listPage } from '@/frames/record'
import type { Ctx, Filter, ListPage } from '@/frames/types'

const unknownGoods = 100
const tones: Record<number, Tone> = { 1: 'green', 2: 'grey', [unknownGoods]: 'grey', 101: 'yellow' }
const states: Option[] = [
  { value: '', text: '全部' },
  { value: 1, text: '在库' },
  { value: 2, text: '已出库' },
  { value: 101, text: '待入库' },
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

const labelled = (label: string, value: unknown) => `${label}：${value ?? ''}`
const goodsOf = (r: Rec): Line[] => [
  [labelled('名称', r.Name)],
  [labelled('编号', r.GoodsNo), labelled('品牌', r.ProductBrandName)],
  [labelled('类别', r.ProductClassName), labelled('规格', substr(r.Spec, 16))],
  [labelled('仓库', r.StockName)],
]

const chosenOf = (numbers: Rec[], { params }: Ctx) =>
  params.IsLease === 'true' ? '' : `已选择${numbers.length}个，需选择${params.Qty || 0}个`

const library: ListPage = {
  moduleName: '序列号',
  baseApi: 'stocksn',
  placeholder: '输入序列号查找',
  requestParams: (_, preset) => ({ ...preset }),
  filters,
  card: r => {
    const status = Number(r.CurStatus)
    const tag = tones[status] && { t: r.CurStatusName, badge: tones[status] }
    return { lines: [[{ t: r.Sn, bold: true }, tag], ...(status === unknownGoods ? [] : goodsOf(r))] }
  },
  tap: false,
  arrow: true,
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
