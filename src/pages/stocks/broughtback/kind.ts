import { formatShortDate } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { goodsCard, goodsHead, goodsLines, outgoingBatch, quantity, remark, sumQuantity } from '@/frames/document/goods'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, words } from '../lists'

export const broughtBack: DocumentKind = {
  code: 'BroughtBack',
  name: '领退单',
  noMoney: true,
  rights: { ...rightCodes.broughtBack, attachmentHandle },
  upper: ['Type', 'StockId', 'ProjectId', 'TaskId'],
  lines: [
    goodsLines('broughtback', {
      card: (l, on, c) =>
        goodsCard(l, [
          ...goodsHead(l, 'always'),
          quantity(l, c),
          on === 'view' && remark(l, 'always'),
          l.EnableStockInBatchWithExpired && outgoingBatch(l),
        ]),
    }),
  ],
  sum: sumQuantity,
  sign: 'EnableStockSign',
  files: 'EnableStockAtt',
  list: {
    ...stockList([byDepot()], r =>
      stockRow(r, {
        title: words(r.OperatorName, r.StockName, r.TypeName),
        partner: r.SupplierName,
        when: formatShortDate(r.BillDate),
        sums: `数量：${r.Qty ?? 0}`,
      }),
    ),
    actions: [attachments({ code: 'BroughtBack' })],
  },
}
