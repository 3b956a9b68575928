/*
 * Builds the list, form and view of service items, and the cart that turns picked items into order
 * lines. Prices are guarded twice: one key bars them in the form and list, while `noMoney` and the
 * opener's parameters decide what the cart shows. The page parameters `m` and `single` decide
 * whether one item or many can be picked.
 */
import { sltProductClass, sltServiceItemClass } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { isBarred, decimalFmt, sumMoney } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text } from '@/components/card'
import { formItem } from '@/components/form'
import { RoyaltyTypeList } from '@/components/form/options'
import { itemPick } from '@/components/line/itemLines'
import { recordActions } from '@/frames/actions'
import { recordOf } from '@/frames/context'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped, startsFiltered } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Cart, Params } from '@/frames/types'

/**
 * Form and list use the same key, so whoever is barred from prices is treated alike in both.
 */
const barred = 'itemPrices'

const prices = () => [
  formItem('Price', '保外价格', 'decimal'),
  formItem('WarrantyPrice', '保内价格', 'decimal'),
  formItem('RoyaltyType', '提成方式', 'select', {
    FieldName: 'RoyaltyTypeName',
    IsMust: true,
    options: RoyaltyTypeList,
  }),
  formItem('TecDeduct', '提成金额/比例', 'decimal', { InputTips: '比例：0.1表示10%' }),
]

/**
 * A function rather than a constant, so that `isBarred` is asked when the description is needed
 * and not once while the module loads.
 */
const kind = (): RecordKind => ({
  moduleName: '服务项目',
  baseApi: 'serviceitemlist',
  rights: rightCodes.serviceItem,
  layout: {
    UpperList: [
      formItem('ItemNo', '项目编号', 'text', { IsMust: true, autoBy: 'IsSysDefault' }),
      formItem('Name', '项目名称', 'text', { IsMust: true }),
      formItem('ServiceItemClassId', '项目分类', 'select', { pick: sltServiceItemClass }),
      formItem('ProductClassId', '品牌类别', 'select', { pick: sltProductClass }),
      ...(isBarred(barred) ? [] : prices()),
      formItem('IsStopUse', '停用', 'checkbox'),
    ],
  },
  // This is the field that `autoBy` names for the item number, so a new item starts with it
  // switched on.
  start(item) {
    item.IsSysDefault = true
  },
})

/** What is gathered for an order becomes its lines. */
const cart: Cart = {
  title: '已选服务项目',
  none: '没有选择服务项目，点击加号选择！',
  // The charge style comes from the opener's `sp` record and not from the item, so the lines
  // picked for one order share it.
  line: (item, c) => itemPick(item, recordOf(c.params, 'sp').ChargeStyle),
  card: l => ({ lines: [[{ t: text`${l.ItemNo} ${l.Name}`, bold: true }], [text`工时：${l.Qty}`, l.ChargeStyle]] }),
  editor: {
    component: () => import('@/components/line/ServiceItemDetailEdit.vue'),
    // Both switches are on unless the opener says 'false'; a missing parameter therefore shows the
    // column.
    props: ({ noMoney, params }) => ({ ShowPrice: showsPrice(noMoney, params), ShowTec: params.showtec !== 'false' }),
  },
  // The money part is appended under the same condition that governs the price in the editor, so
  // the total cannot give away what the editor hides.
  total: (lines, { noMoney, params }) =>
    `数量 ${sumMoney(lines, 'Qty')}` + (showsPrice(noMoney, params) ? `，¥ ${sumMoney(lines, 'Total')}` : ''),
}
/**
 * `noMoney` wins over the parameter: `showprice` can hide prices but cannot bring them back. The
 * cart above may refer to this constant because its functions run only after the module has
 * loaded.
 */
const showsPrice = (noMoney: boolean, { showprice }: Params) => !noMoney && showprice !== 'false'

const money = (r: Rec) => [`保外价格：${decimalFmt(r.Price)}`, `保内价格：${decimalFmt(r.WarrantyPrice)}`] as const

/**
 * Many items can be picked when `m` is 'true' and `single` is not. With both 'true' a single item
 * is picked, yet the empty choice stays off, since that depends on `m` alone.
 */
export const index = listPage(({ m, single }) => ({
  moduleName: '服务项目',
  baseApi: 'serviceitemlist',
  rights: rightCodes.serviceItem,
  barred,
  placeholder: '输入编号项目、名称',
  filters: [{ title: '项目分类', key: 'ServiceItemClassId', pick: sltServiceItemClass }, showStopped],
  requestParams: () => ({ IsShowStopUse: false }),
  CreateParams: startsFiltered('ServiceItemClass'),
  // Under `noMoney` the third line becomes false and drops out as a whole.
  card: (r, c) => ({
    lines: [nameLine(r), [text`编号：${r.ItemNo}`, text`类别：${r.ProductClassName}`], !c.noMoney && [...money(r)]],
  }),
  actions: recordActions,
  picker: {
    mode: () => (m === 'true' && single !== 'true' ? 'many' : 'one'),
    ...(m === 'true' && { emptyChoice: false }),
    cart,
  },
}))
export const create = recordForm(kind)
export const view = recordView(kind)
