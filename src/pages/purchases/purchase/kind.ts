import { getDefaultProject, getDefaultStock } from '@/common/utils'
import type { Rec } from '@/common/types'
import { sharing } from '@/frames/document/actions'
import { contact, given, openLines, pickOpen, readDocument, type CitedKind } from '@/frames/document/cites'
import { batch, goodsCard, goodsHead, quantity, remark, takeFields, tax } from '@/frames/document/goods'
import { fillDefault } from '@/frames/document/kind'
import { attachments, more } from '@/frames/document/list'
import {
  citedLine,
  expenses,
  movedBadge,
  tradeDocument,
  tradeLines,
  tradeList,
  tradeRow,
  upper,
} from '@/frames/document/trade'

/** What an order has left to come, at the order's terms. */
const plan: CitedKind = {
  pick: pickOpen('/pages/purchases/plan/index', '选择采购订单', 'SupplierId'),
  async read(picked) {
    const source = await readDocument('purchaseplan', picked)
    if (!source) return
    const head: Rec = {
      ...takeFields(source, ['SupplierId', 'SupplierName']),
      ...contact(source),
      ...given(source, 'ProjectId', 'ProjectName', 'TaskId', 'TaskName'),
      ...given(source, 'Remark'),
    }
    return { head, lines: openLines(source, citedLine('采购订货', 'PurchasePlan')) }
  },
}

const about = { code: 'Purchase', name: '采购单' }

export const purchase = tradeDocument({
  ...about,
  barred: 'sj_jz_ckjhj',
  rights: {
    create: 'cg_r1',
    modify: 'cg_r4',
    del: 'cg_r7',
    auditing: 'cg_r5',
    unauditing: 'cg_r6',
    share: 'cg_fx',
    attachmentHandle: 'cg_fjgl_xj',
    showExpense: 'cg_fyzc_ll',
  },
  upper: upper('StockId', 'SupplierId'),
  lines: [
    tradeLines('purchase', {
      citeName: '采购订单',
      card: (l, on, c) =>
        goodsCard(l, [...goodsHead(l), quantity(l, c), tax(l, c), ...batch(l, on), on === 'view' && remark(l)]),
      cites: [{ value: '1', text: '采购订单', ...plan }],
    }),
  ],
  start(d) {
    getDefaultStock(fillDefault(d, 'Stock'))
    getDefaultProject(fillDefault(d, 'Project'))
  },
  list: {
    ...tradeList('purchase', {
      states: [
        { text: '未入库完成', value: '11' },
        { text: '有未付款', value: '13' },
      ],
      card: (r, c) =>
        tradeRow(r, c, {
          title: r.SupplierName,
          moved: movedBadge(r, '未入库', '部分入库'),
          place: [r.DepartmentName, r.StockName],
        }),
    }),
    detail: true,
    actions: [more([expenses('/pages/purchases/purchase/expense/index', 3), attachments(about), sharing(about)])],
  },
})
