import { labelled, utcToLocal } from '@/common/globals'
import {
  EnableSet,
  decimalFmt,
  firstPriceType,
  goodsAmounts,
  isNull,
  isUnset,
  qtyCalculation,
  same,
  sumMoney,
  sumQty,
  toNumber,
} from '@/common/utils'
import type { FieldName, LooseRec, Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import type { Ctx } from '../types'
import { linesOf } from './kind'
import type { LineSet } from './types'

/** What a goods pick brings into a line; everything else about the goods stays with them. */
const pickedFields: FieldName[] = [
  'GoodsGid',
  'DefaultPic',
  'StockLocName',
  'GoodsId',
  'GoodsUnitId',
  'GoodsNo',
  'Name',
  'Spec',
  'UnitName',
  'StockInBatchBillId',
  'ProductCreatedTime',
  'ProductExpiredTime',
  'EnableStockInBatchWithExpired',
]
const notCited: Rec = {
  TargetBillId: '',
  TargetEntityId: '',
  TargetEntityGid: '',
  TargetEntityType: '',
  TargetType: '',
}

export const takeFields = (from: Rec, fields: FieldName[]): Rec =>
  Object.fromEntries(fields.map(key => [key, from[key]]))

/** A line of goods just picked, priced by the company's settings for this kind of document. */
export const goodsLine =
  (targetType: string) =>
  (picked: Rec): Rec => {
    const line: Rec = { ...takeFields(picked, pickedFields), ...notCited, Remark: '' }
    line.Price = picked[firstPriceType(targetType)!]
    qtyCalculation(line, goodsAmounts, Number(picked.Qty) || 1)
    return line
  }

const joinKeys: FieldName[] = [
  'GoodsId',
  'GoodsUnitId',
  'StockInBatchBillId',
  'StockInBatchExpiredBillId',
  'TargetEntityId',
]
/** Two boxes and three pieces are not five: lines join only within one unit, batch and cited line. */
export const isSameGoods = (a: Rec, b: Rec) =>
  joinKeys.every(key => (isUnset(a[key]) && isUnset(b[key])) || same(a[key], b[key]))

export const addToLine = (line: Rec, added: Rec) =>
  qtyCalculation(line, goodsAmounts, toNumber(line.Qty) + toNumber(added.Qty))

const joinBySetting = (line: Rec, added: Rec) => {
  if (!EnableSet('NoAllowGoodsRepeat') || !isSameGoods(line, added)) return false
  addToLine(line, added)
  return true
}

/** Goods without a picture keep its place: a tap there offers to add one. */
export const goodsCard = (l: Rec, lines: Line[]): Card => ({ pic: l.DefaultPic ?? '', lines })

/** One that stands alone stands at the left. */
const ends = (left: Piece, right: Piece): Line => (left ? [left, right] : [right])

/** Name and number; `spec` "always" shows the label without a value, too. */
export const goodsName = (l: Rec, spec?: 'always'): Line[] => [
  [{ t: l.Name, bold: true }, isNull(l.TargetBillId) ? labelled('仓位', l.StockLocName) : l.TargetBillId],
  [`编号：${l.GoodsNo ?? ''}`, spec ? `规格：${l.Spec ?? ''}` : labelled('规格', l.Spec)],
]

/** The same with brand and model. */
export const goodsHead = (l: Rec, spec?: 'always'): Line[] => [
  ...goodsName(l, spec),
  ends(labelled('品牌', l.ProductBrandName), labelled('品牌类别', l.ProductClassName)),
  ends(labelled('品牌型号', l.ProductModelName), labelled('属性', l.Attr)),
]

export const quantity = (l: Rec, c: Ctx): Line => {
  const money = c.noMoney ? '' : `，单价：${decimalFmt(l.Price)}，金额：${decimalFmt(l.Total)}`
  return [{ t: `数量：${l.Qty ?? ''} ${l.UnitName ?? ''}${money}`, color: 'blue' }]
}

export const tax = (l: Rec, c: Ctx): Line =>
  !c.noMoney && [
    [
      `税率：${l.TaxRate ?? ''}，税额：${decimalFmt(l.TaxAmount)}，`,
      { t: `含税金额：${decimalFmt(l.GoodsAmount)}`, whole: true },
    ],
  ]

export const incomingBatch = (l: Rec): Line => !isNull(l.StockInBatchBillId) && [`批次号：${l.StockInBatchBillId}`]

/** An incoming batch with its dates; the form shows them only for goods that are managed by batch. */
export const batch = (l: Rec, on: 'form' | 'view'): Line[] => {
  if (on === 'form' && !l.EnableStockInBatchWithExpired) return []
  return [
    incomingBatch(l),
    (l.ProductCreatedTime || l.ProductExpiredTime) && [
      labelled('生产日期', utcToLocal(l.ProductCreatedTime, 'yyyy-MM-dd')),
      labelled('过期日期', utcToLocal(l.ProductExpiredTime, 'yyyy-MM-dd')),
    ],
  ]
}

export const outgoingBatch = (l: Rec): Line =>
  !isNull(l.StockInBatchExpiredBillId) && [`批次号：${l.StockInBatchExpiredBillId}`]

/** `empty` "always" shows the label without a text, too. */
export const remark = (l: Rec, empty?: 'always'): Line => (empty || !isNull(l.Remark)) && [`备注：${l.Remark ?? ''}`]

/** Heading of the goods on a view page. */
export const goodsHeading = (qty: unknown, total: unknown, c: Ctx): Line => [
  { t: '货品', bold: true },
  `合计数量：${qty ?? 0}${c.noMoney ? '' : `，合计金额：¥${decimalFmt(total)}`}`,
]

interface GoodsLineSet extends Partial<LineSet> {
  show?: { ShowTax?: true; ShowDis?: true; EditPrice?: true; ShowSn?: false }
  /** the header's depot that the goods are taken from; the picker shows what it holds */
  depot?: 'Stock' | 'StockOut'
  /** what the button for citing says */
  citeName?: string
}

/** Goods lines as every stock, purchase and sales document has them; a kind says what it does differently. */
export const goodsLines = (
  targetType: string,
  { show = {}, depot, citeName = '引用单据', ...more }: GoodsLineSet = {},
): LineSet => {
  const { ShowSn, ...shown } = show
  const offered = (d: LooseRec) => depot && { StockId: d[depot + 'Id'], StockName: d[depot + 'Name'] }
  const popupProps = (_: Rec, c: Ctx) => ({
    targetType,
    ShowPrice: !c.noMoney,
    ShowSn: ShowSn !== false && !!EnableSet('EnableStockSn'),
    ...shown,
  })
  return {
    key: 'Details',
    bar: () => import('@/components/line/GoodsSelectedBox.vue'),
    barProps: (d, c) => ({
      targetType,
      ShowPrice: !c.noMoney,
      ShowCite: true,
      CiteName: citeName,
      ...offered(d),
    }),
    editor: () => import('@/components/line/GoodsDetailEdit.vue'),
    editorProps: (d, c) => ({ ...popupProps(d, c), StockId: d[`${depot ?? 'Stock'}Id`] }),
    viewer: () => import('@/components/line/GoodsDetailView.vue'),
    viewerProps: popupProps,
    toLine: goodsLine(targetType),
    join: joinBySetting,
    card: (l, on, c) => goodsCard(l, [...goodsHead(l, 'always'), quantity(l, c), on === 'view' && remark(l, 'always')]),
    heading: ({ Qty, Total }, c) => goodsHeading(Qty, Total, c),
    // the view page has them in its heading
    totals: (d, c, on) =>
      on === 'form'
        ? [[{ t: '合计', bold: true }, `数量：${d.Qty ?? 0}${c.noMoney ? '' : `，金额：¥ ${decimalFmt(d.Total)}`}`]]
        : [],
    missing: '请选择货品！',
    ...more,
  }
}

/** Quantity of the header, from the lines. */
export function sumQuantity(d: Rec) {
  d.Qty = sumQty(linesOf(d, 'Details'), 'Qty')
}

/** Quantity and amount. */
export function sumGoods(d: Rec) {
  sumQuantity(d)
  d.Total = sumMoney(linesOf(d, 'Details'), 'Total')
}
