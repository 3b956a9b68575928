/*
 * Supplies everything that makes service items a kind of order line: how they are drawn, gathered,
 * repriced, checked and edited. Picked records pass through toLine, which may reprice them for the
 * payer of the batch, and problem tells why a gathered one cannot be saved. Stored lines go
 * through loaded instead. Commission depends on seesCommission and prices on noMoney, and neither
 * check implies the other.
 */
import { isBarred, completeAmounts, decimalFmt, materialAmounts, pickedItem, rechargedItem } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { formItem } from '@/components/form'
import { lineProblem, styleProblem } from '@/components/line/orderLine'
import type { Ctx } from '../../types'
import type { OrderKind } from '../types'
import { amounts, tax, type Money } from './texts'
import type { Batch, LineKind } from './types'

/** Whether the user may see and set the technician's commission. */
export const seesCommission = () => !isBarred('commission')

/**
 * Only null and undefined become empty, so a 0 stays 0 and a text such as "1.50" keeps its last
 * digit.
 */
const asHeld: Money = value => value ?? ''

/**
 * One formatter is chosen here and handed to amounts and tax too, so that all figures of a card
 * agree. The commission is not tied to noMoney and can show where prices do not.
 */
function card(l: Rec, on: 'list' | 'form', c: Ctx, kind: OrderKind): Card {
  const money = on === 'form' && kind.lines.showsItemsAsHeld ? asHeld : decimalFmt
  return {
    lines: [
      [
        { t: l.Name, bold: true },
        on === 'list' && [{ t: l.ChargeStyle, badge: 'yellow' }, !!l.IsComplete && { t: '已完工', badge: 'red' }],
      ],
      [`编号：${l.ItemNo ?? ''}`, `结算方式：${l.ChargeStyle ?? ''}`],
      [[{ t: `工时：${l.Qty ?? ''}`, color: 'blue' }, !c.noMoney && amounts(l, money)]],
      tax(l, c, money),
      [
        seesCommission() && { t: `提成：${money(l.TecDeduct)}`, color: 'blue' },
        on === 'form' && `是否完工：${l.IsComplete ? '是' : '否'}`,
      ],
    ],
  }
}

/** Where the payer is preset, a new item follows the batch, unless the user has chosen one for it in the picker. */
function toLine(picked: Rec, { ChargeStyle }: Batch, kind: OrderKind): Rec {
  // With a 客付 item and a 厂付 batch the item is priced again; with equal payers the picked record
  // itself is returned, not a copy.
  const follows = kind.lines.presets && !picked.isStyleChosen && picked.ChargeStyle !== ChargeStyle
  return follows ? pickedItem(picked, ChargeStyle) : picked
}

/** What was done for an order. */
export const serviceItems: LineKind = {
  path: 'item',
  name: () => '服务项目',
  right: 'fwxm',
  barred: 'itemPrices',
  placeholder: '输入编号、名称、备注',
  card,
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
  // Changes the line in place and returns nothing. The checkbox needs a real boolean, whatever
  // form the flag was stored in.
  loaded(line) {
    line.IsComplete = !!line.IsComplete
    completeAmounts(line, materialAmounts)
  },

  bar: () => import('@/components/line/ServiceItemSelected.vue'),
  // ServiceParams names the payer only if it is not 客付; otherwise it is an empty object, as it is
  // for kinds without presets.
  barProps: ({ BillGid, ChargeStyle }, c, kind) => ({
    ServiceId: BillGid,
    ShowPrice: !c.noMoney,
    ShowTec: seesCommission(),
    ServiceParams: kind.lines.presets && ChargeStyle !== '客付' ? { ChargeStyle } : {},
  }),
  editor: () => import('@/components/line/ItemDetailEdit.vue'),
  editorProps: c => ({ ShowPrice: !c.noMoney, ShowTec: seesCommission() }),
  toLine,
  recharged: rechargedItem,
  // The payer is checked first, so a line with several faults is told of that one. editProblem
  // leaves this check out.
  problem: line => styleProblem(line) ?? lineProblem(line),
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
  storedBy: 'Gid',
  fields: () => import('./StoredItem.vue'),
  editProblem: lineProblem,
  notForRepairs: true,
}
