import { isBarred, chargeGatheredItem, completeAmounts, decimalFmt, materialAmounts } from '@/common/utils'
import type { Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { lineProblem } from '@/components/line/orderLine'
import type { Ctx } from '../../types'
import { tax } from './texts'
import type { LineKind } from './types'

/** Whether the user may see and set the technician's commission. */
export const seesCommission = () => !isBarred('commission')

const hours = (l: Rec, c: Ctx) => [
  { t: `工时：${l.Qty ?? ''}`, color: 'blue' as const },
  !c.noMoney && `单价：${decimalFmt(l.Price)}，折扣：${l.Dis ?? ''}，金额：${decimalFmt(l.Total)}`,
]

/** What was done for an order. */
export const serviceItems: LineKind = {
  path: 'item',
  name: () => '服务项目',
  right: 'fwxm',
  barred: 'itemPrices',
  placeholder: '输入编号、名称、备注',
  card: (l, on, c) => ({
    lines: [
      [
        { t: l.Name, bold: true },
        on === 'list' && [{ t: l.ChargeStyle, badge: 'yellow' }, !!l.IsComplete && { t: '已完工', badge: 'red' }],
      ],
      [`编号：${l.ItemNo ?? ''}`, `结算方式：${l.ChargeStyle ?? ''}`],
      [hours(l, c)],
      tax(l, c),
      [
        seesCommission() && { t: `提成：${decimalFmt(l.TecDeduct)}`, color: 'blue' },
        on === 'form' && `是否完工：${l.IsComplete ? '是' : '否'}`,
      ],
    ],
  }),
  layout: () => ({
    UpperList: [
      formItem('ItemNo', '项目编号'),
      formItem('Name', '名称'),
      formItem('ChargeStyle', '结算方式'),
      formItem('Qty', '工时'),
      formItem('Price', '单价'),
      formItem('Dis', '折扣'),
      formItem('Total', '金额'),
      formItem('TaxRate', '税率'),
      formItem('TaxAmount', '税额'),
      formItem('GoodsAmount', '含税金额'),
      formItem('IsComplete', '已完工', 'checkbox'),
      formItem('Remark', '备注', 'textarea'),
    ],
  }),
  loaded(line) {
    line.IsComplete = !!line.IsComplete
    completeAmounts(line, materialAmounts)
  },

  bar: () => import('@/components/line/ServiceItemSelected.vue'),
  barProps: ({ BillGid }, c) => ({ ServiceId: BillGid, ShowPrice: !c.noMoney, ShowTec: seesCommission() }),
  editor: () => import('@/components/line/ServiceItemDetailEdit.vue'),
  editorProps: c => ({ ShowPrice: !c.noMoney, ShowTec: seesCommission() }),
  charge: chargeGatheredItem,
  problem: lineProblem,
  preset: 'ServiceItemChargeStyle',

  begin: {
    Qty: 1,
    Price: 0,
    Dis: 1,
    Total: 0,
    TaxRate: 0,
    TaxAmount: 0,
    GoodsAmount: 0,
    TecDeduct: 0,
    ChargeStyle: '客付',
    IsComplete: false,
    Remark: '',
  },
  fields: () => import('./StoredItem.vue'),
  notForRepairs: true,
}
