import { formatShortDate } from '@/common/globals'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { sharing } from '@/frames/document/actions'
import { goodsCard, goodsHead, outgoingBatch, quantity, remark } from '@/frames/document/goods'
import { attachments, more, projectAndRemark, statusBadge } from '@/frames/document/list'
import { expenses, movedBadge, tradeDocument, tradeLines, tradeList, upper } from '@/frames/document/trade'
import type { DocumentKind } from '@/frames/document/types'
import type { Ctx } from '@/frames/types'

const about = { code: 'SellReturn', name: '销售退货' }

const returnCard = (r: Rec, c: Ctx): Card => ({
  lines: [
    [{ t: r.CustomerName, bold: true }, [statusBadge(r), movedBadge(r, '未入库', '部分入库')]],
    [[r.BillId, formatShortDate(r.BillDate)], [r.DepartmentName, r.OperatorName].filter(Boolean).join('/')],
    [`数量：${r.Qty ?? 0}，入库量：${r.InQty ?? 0}${c.noMoney ? '' : `，合计：¥${r.RealAmount ?? 0}`}`],
    ...projectAndRemark(r),
  ],
})

/** Goods that customers bring back; stock-in notes take them over. */
export const sellReturn: DocumentKind = tradeDocument({
  ...about,
  barred: 'sj_jz_ckckj',
  rights: {
    create: 'xs_th_xj',
    modify: 'xs_th_xg',
    del: 'xs_th_sc',
    auditing: 'xs_th_sh',
    unauditing: 'xs_th_fsh',
    attachmentHandle: 'xs_fjgl_xj',
    showExpense: 'xs_fyzc_ll',
    share: 'xs_th_fx',
  },
  upper: upper('CustomerId', 'StockId'),
  lines: [
    tradeLines('sellreturn', {
      card: (l, on, c) =>
        goodsCard(l, [
          ...goodsHead(l, 'always'),
          quantity(l, c),
          on === 'view' ? remark(l, 'always') : remark(l),
          on === 'form' && outgoingBatch(l),
        ]),
    }),
  ],
  list: tradeList('sell', {
    states: [
      { value: '12', text: '未入库完成' },
      { value: '13', text: '有未付款' },
    ],
    card: returnCard,
    actions: [more([expenses('/pages/sells/sell/expense/index', 4), attachments(about), sharing(about)])],
  }),
})
