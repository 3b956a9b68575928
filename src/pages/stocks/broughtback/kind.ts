/*
 * Describes the document that hands goods out of a depot or takes them back. The header's `Type`
 * sets the direction, and bar, editor and check all ask `draws` for it, so they cannot disagree.
 * The lines start from the shared `goods` and override what depends on that direction.
 */
import { formatShortDate } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { getDefaultStock, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import { goodsCard, goodsHead, goodsLines, outgoingBatch, quantity, remark, sumQuantity } from '@/frames/document/goods'
import { fillDefault } from '@/frames/defaults'
import { linesOf } from '@/frames/document/kind'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, words } from '../lists'
import { supplyOrder } from '../orderSupply'
import { drawn, isDrawn } from './drawn'

/** All other types bring goods back. */
const draws = ({ Type }: Rec) => same(Type, 1)

const goods = goodsLines('broughtback', {
  card: (l, on, c) =>
    goodsCard(l, [
      ...goodsHead(l, 'always'),
      quantity(l, c),
      on === 'view' && remark(l, 'always'),
      l.EnableStockInBatchWithExpired && outgoingBatch(l),
    ]),
  cites: [{ value: '1', text: '领料明细', ...drawn }],
})

export const broughtBack: DocumentKind = {
  code: 'BroughtBack',
  name: '领退单',
  noMoney: true,
  rights: { ...rightCodes.broughtBack, attachmentHandle },
  upper: ['Type', 'StockId', 'ProjectId', 'TaskId'],
  lines: [
    {
      ...goods,
      // The direction's values are spread last so that they win. `ShowCite` is set just for
      // drawing; when goods come back it keeps what `goods.barProps` gave.
      barProps: (d, c) => ({
        ...goods.barProps!(d, c),
        // only what a depot hands out has to lie in it, and only what was drawn comes back
        ...(draws(d) ? { StockId: d.StockId, StockName: d.StockName, ShowCite: false } : { StockId: 0, StockName: '' }),
      }),
      editorProps: (d, c) => ({ ...goods.editorProps!(d, c), InOutType: draws(d) ? 'out' : 'in' }),
    },
  ],
  // The type goes in first because `supplyOrder` may write the opener's values over it. It is
  // awaited before the default depot is asked for, so that the depot of the order's materials gets
  // in first.
  async start(d, { params }) {
    Object.assign(d, { Type: '1', TypeName: '领良品' })
    await supplyOrder(d, 'broughtback', params)
    getDefaultStock(fillDefault(d, 'Stock'))
  },
  // The type can be changed after lines were cited, so one cited line under `Type` 1 is enough for
  // the message.
  check: d =>
    draws(d) && linesOf(d, 'Details').some(isDrawn) ? '引用的领料明细只能退料，请修改类型或删除这些明细！' : undefined,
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
