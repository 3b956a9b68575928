/*
 * Sets up the list, form and view of machine records, which share the `devicelist` path and the
 * machine rights. The list serves the machines of many customers or, given a `customerid`, of one,
 * and it doubles as a picker whose choices gather in a cart. In the form, choosing goods also
 * copies their number, name and specification onto the machine record.
 */
import { assumed } from '@/common/assumed'
import { sltProductBrand, sltProductClass, sltProductModel, sltWarranty } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { loadCustomerClass } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { pickGoods } from '@/components/form/pickGoods'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { contactLine, nameLine, startsFiltered } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Cart, Ctx } from '@/frames/types'

/**
 * Drops empty parts before joining, so a brand without a class leaves no stray space, and no parts
 * at all give ''. A numeric 0 would be dropped as well.
 */
const joined = (...texts: unknown[]) => texts.filter(Boolean).join(' ')

const deviceCard = (d: Rec, c: Ctx): Card => ({
  lines: [
    nameLine(d, joined(d.ProductBrandName, d.ProductClassName)),
    [`型号：${d.ProductModelName ?? ''}`, `序列号：${d.ProductSn1 ?? ''}`],
    contactLine(d, c),
  ],
})

const cart: Cart = {
  title: '已选机器',
  none: '没有选择机器，点击加号选择！',
  once: true,
  // The number and serial number lead here, while customer and contact are left out, unlike on the
  // list's own card.
  card: d => ({
    lines: [
      [{ t: joined(d.DeviceNo, d.ProductSn1), bold: true }],
      [joined(d.ProductBrandName, d.ProductClassName, d.ProductModelName)],
    ],
  }),
}

const rights = rightCodes.machine

/** The machines that customers own, or one customer's. */
export const index = listPage({
  moduleName: '机器档案',
  baseApi: 'devicelist',
  rights,
  placeholder: '输入机器编号、序列号、客户、联系人',
  // Without a customerid the CustomerId key is missing altogether, not sent empty, because
  // spreading undefined adds nothing. IsShowStopUse starts as false under the same key as the
  // check in the filter panel.
  requestParams: ({ customerid }) => ({ ...(customerid && { CustomerId: customerid }), IsShowStopUse: false }),
  CreateParams: startsFiltered('ProductBrand', 'ProductClass', 'ProductModel'),
  filters: [
    { title: '全部分类', key: 'CustomerClassId', tree: loadCustomerClass },
    { title: '品牌', key: 'ProductBrandId', pick: sltProductBrand },
    { title: '类别', key: 'ProductClassId', pick: sltProductClass },
    {
      title: '筛选',
      atOnce: true,
      panel: [
        {
          label: '品牌型号',
          key: 'ProductModelId',
          is: 'pick',
          pick: sltProductModel,
          sends: ['ProductBrandId', 'ProductClassId'],
        },
        { label: '保修情况', key: 'WarrantyId', is: 'pick', pick: sltWarranty },
        { label: '维保截至', key: 'RepairWarrantyEnd', is: 'date' },
        { label: '显示停用', key: 'IsShowStopUse', is: 'check' },
      ],
    },
  ],
  card: deviceCard,
  actions: recordActions,
  picker: { cart },
})

/**
 * Changes the machine in place and renames on the way: the goods' Name becomes GoodsName and Spec
 * becomes GoodsSpec. A value the goods lack overwrites the old one with undefined, so nothing
 * stays behind from goods chosen earlier.
 */
function takeGoods(machine: Rec, { GoodsNo, Name, Spec }: Rec) {
  Object.assign(machine, { GoodsNo, GoodsName: Name, GoodsSpec: Spec })
}

const kind: RecordKind = {
  moduleName: '机器',
  baseApi: 'devicelist',
  layout: assumed.layouts.machine,
  Target: assumed.machineCode,
  rights,
  fields: { GoodsId: { pick: pickGoods, picked: takeGoods } },
  blocks: [['UpperList']],
  more: '显示更多',
}
export const create = recordForm(kind)
export const view = recordView(kind)
