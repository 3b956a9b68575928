import { rightCodes } from '@/common/rightCodes'
import { goodsCard, goodsHead, goodsLines, outgoingBatch, quantity, remark, sumGoods } from '@/frames/document/goods'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, sums, words } from '../lists'

export const stockOut: DocumentKind = {
  code: 'StockOut',
  name: '出库单',
  barred: 'sj_jz_ckckj',
  rights: { ...rightCodes.stockOut, attachmentHandle },
  upper: ['StockId', 'OutStockReasonId', 'ProjectId', 'TaskId'],
  lines: [
    goodsLines('stockout', {
      depot: 'Stock',
      card: (l, on, c) =>
        goodsCard(l, [...goodsHead(l, 'always'), quantity(l, c), on === 'view' && remark(l), outgoingBatch(l)]),
    }),
  ],
  sum: sumGoods,
  sign: 'EnableStockSign',
  files: 'EnableStockAtt',
  list: {
    ...stockList([byDepot()], (r, c) =>
      stockRow(r, { title: words(r.StockName, r.OutStockReasonName), partner: r.CustomerName, sums: sums(r, c) }),
    ),
    detail: true,
    actions: [attachments({ code: 'StockOut' })],
  },
}
