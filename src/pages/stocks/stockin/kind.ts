import { rightCodes } from '@/common/rightCodes'
import { EnableModule, getDefaultInStockReason, getDefaultProject, getDefaultStock } from '@/common/utils'
import { batch, goodsCard, goodsHead, goodsLines, quantity, remark, sumGoods } from '@/frames/document/goods'
import { fillDefault } from '@/frames/defaults'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, startLines, stockList, stockRow, sums, words } from '../lists'
import * as cites from './cites'

export const stockIn: DocumentKind = {
  code: 'StockIn',
  name: '入库单',
  barred: 'buyingPrices',
  rights: {
    ...rightCodes.stockIn,
    purchase: rightCodes.purchase.browse,
    sellreturn: rightCodes.sellReturn.browse,
    attachmentHandle,
  },
  upper: ['StockId', 'InStockReasonId', 'ProjectId', 'TaskId'],
  lines: [
    goodsLines('stockin', {
      card: (l, on, c) => goodsCard(l, [...goodsHead(l), quantity(l, c), ...batch(l, on), on === 'view' && remark(l)]),
      cites: [
        { value: '1', text: '采购单', when: c => c.R.purchase && EnableModule('Purchase'), ...cites.purchase },
        { value: '2', text: '销售退货单', when: c => c.R.sellreturn && EnableModule('Sell'), ...cites.sellReturn },
      ],
    }),
  ],
  start(d, { params }) {
    d.CusType = ''
    startLines(d, params, 'stockin')
    getDefaultStock(fillDefault(d, 'Stock'), 'stockin/getbillstock')
    getDefaultProject(fillDefault(d, 'Project'), 'stockin/getbillproject')
    getDefaultInStockReason(fillDefault(d, 'InStockReason'))
  },
  sum: sumGoods,
  files: 'EnableStockAtt',
  list: {
    ...stockList([byDepot()], (r, c) =>
      stockRow(r, { title: words(r.StockName, r.InStockReasonName), partner: r.SupplierName, sums: sums(r, c) }),
    ),
    detail: true,
    actions: [attachments({ code: 'StockIn' })],
  },
}
