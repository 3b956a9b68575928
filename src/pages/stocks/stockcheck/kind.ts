/*
 * Describes the document that records what was counted in one depot against what the books say.
 * Picked goods become lines through `countedLine`, and `joinCount` decides whether goods picked
 * again are added to a line that is there. `sumQuantity` serves both as `sum` and for a document
 * that has been loaded.
 */
import { rightCodes } from '@/common/rightCodes'
import { getDefaultStock, goodsAmounts, qtyCalculation } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { isOpen } from '@/frames/document/actions'
import {
  addToLine,
  goodsCard,
  goodsHead,
  goodsLine,
  goodsLines,
  isSameGoods,
  outgoingBatch,
  quantity,
  remark,
  sumQuantity,
} from '@/frames/document/goods'
import { fillDefault } from '@/frames/defaults'
import { attachments, operatorAndDate } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow } from '../lists'

/** As it was counted: having found nothing is a result, too. */
function countedLine(picked: Rec): Rec {
  // The price is taken from the picked goods after the spread, so it wins over the one `goodsLine`
  // may have set; the batch is emptied in the same way.
  const line = { ...goodsLine('stockcheck')(picked), Price: picked.Price, StockInBatchExpiredBillId: '' }
  // `??` keeps a count of 0; only a missing quantity becomes 1.
  qtyCalculation(line, goodsAmounts, picked.Qty ?? 1)
  return line
}

/** Goods that lie in two places are counted twice and added up. */
function joinCount(line: Rec, added: Rec) {
  // False is returned before anything is touched, so goods that do not match leave the line as it
  // was.
  if (!isSameGoods(line, added)) return false
  addToLine(line, added)
  return true
}

/**
 * The difference is read from the record and not worked out here; fields without a value stay
 * blank instead of showing 0.
 */
const difference = (l: Rec): Line => [
  {
    t: `账面：${l.Stock ?? ''} ${l.UnitName ?? ''}，实际：${l.Qty ?? ''}，盈亏：${l.ProfitAndLoss ?? ''}`,
    color: 'blue',
  },
]

const counts = goodsLines('stockcheck', {
  depot: 'Stock',
  show: { ShowSn: false },
  toLine: countedLine,
  join: joinCount,
  // a check counts one depot, whichever the line was entered for
  toEditor: (line, { StockId }) => ({ ...line, StockId }),
  // The form shows the quantity being counted, the view the comparison with the books.
  card: (l, on, c) =>
    goodsCard(l, [
      ...goodsHead(l, 'always'),
      on === 'view' ? difference(l) : quantity(l, c),
      l.EnableStockInBatchWithExpired && outgoingBatch(l),
      on === 'view' && remark(l, 'always'),
    ]),
})

export const stockCheck: DocumentKind = {
  code: 'StockCheck',
  name: '盘点单',
  noMoney: true,
  rights: { ...rightCodes.stockCheck, attachmentHandle },
  upper: ['StockId', 'ProjectId'],
  lines: [{ ...counts, barProps: (d, c) => ({ ...counts.barProps!(d, c), counts: true }) }],
  start(d) {
    getDefaultStock(fillDefault(d, 'Stock'))
  },
  sum: sumQuantity,
  loaded: sumQuantity,
  list: {
    ...stockList([byDepot()], r => stockRow(r, { title: r.StockName, when: operatorAndDate(r) })),
    actions: [attachments({ code: 'StockCheck' }, isOpen)],
  },
}
