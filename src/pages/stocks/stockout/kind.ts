import { rightCodes } from '@/common/rightCodes'
import { EnableModule, getDefaultOutStockReason, getDefaultStock } from '@/common/utils'
import {
  goodsCard,
  goodsHead,
  goodsLines,
  incomingBatch,
  outgoingBatch,
  quantity,
  remark,
  sumGoods,
} from '@/frames/document/goods'
import { fillDefault } from '@/frames/defaults'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, startLines, stockList, stockRow, sums, words } from '../lists'
import { supplyOrder } from '../orderSupply'
import * as cites from './cites'

export const stockOut: DocumentKind = {
  code: 'StockOut',
  name: '出库单',
  barred: 'sellingPrices',
  rights: {
    ...rightCodes.stockOut,
    sell: rightCodes.sell.browse,
    purchaseReturn: rightCodes.purchaseReturn.create,
    attachmentHandle,
  },
  upper: ['StockId', 'OutStockReasonId', 'ProjectId', 'TaskId'],
  lines: [
    goodsLines('stockout', {
      depot: 'Stock',
      card: (l, on, c) =>
        goodsCard(l, [
          ...goodsHead(l, 'always'),
          quantity(l, c),
          on === 'view' && remark(l),
          outgoingBatch(l),
          on === 'form' && incomingBatch(l),
        ]),
      cites: [
        { value: '1', when: c => c.R.sell && EnableModule('Sell'), ...cites.sell },
        { value: '2', when: c => c.R.purchaseReturn && EnableModule('Purchase'), ...cites.purchaseReturn },
      ],
    }),
  ],
  async start(d, { params }) {
    startLines(d, params, 'stockout')
    getDefaultOutStockReason(fillDefault(d, 'OutStockReason'))
    await supplyOrder(d, 'stockout', params)
    getDefaultStock(fillDefault(d, 'Stock'))
  },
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
