/*
 * Describes the document that scraps goods or retrofits them. The header names two depots, one for
 * each direction, and its `Type` tells the line editor whether goods go out or come in.
 */
import { rightCodes } from '@/common/rightCodes'
import { same } from '@/common/utils'
import { isOpen } from '@/frames/document/actions'
import { goodsLines, sumGoods } from '@/frames/document/goods'
import { attachments, remarkLine } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, stockList, stockRow, sums } from '../lists'

/**
 * With two depots in the header, the lines have to be told which one to use.
 */
const goods = goodsLines('scrapretrofit', { depot: 'StockOut' })

export const scrapRetrofit: DocumentKind = {
  code: 'ScrapRetrofit',
  name: '报废翻新单',
  barred: 'buyingPrices',
  rights: { ...rightCodes.scrapRetrofit, attachmentHandle },
  upper: ['Type', 'StockOutId', 'StockInId'],
  lines: [
    {
      ...goods,
      // what is scrapped leaves the stock, what is retrofitted comes back to it
      editorProps: (d, c) => ({ ...goods.editorProps!(d, c), InOutType: same(d.Type, 1) ? 'out' : 'in' }),
    },
  ],
  // `Type` 1 is the value that `editorProps` tests for, so a new document starts with goods going
  // out. Neither depot is filled in here.
  start(d) {
    Object.assign(d, { Type: '1', TypeName: '报废' })
  },
  sum: sumGoods,
  files: 'EnableStockAtt',
  list: {
    ...stockList([], (r, c) =>
      stockRow(r, {
        title: r.TypeName,
        partner: `出库仓：${r.StockOutName ?? ''}，入库仓：${r.StockInName ?? ''}`,
        sums: sums(r, c),
        about: [remarkLine(r)],
      }),
    ),
    actions: [attachments({ code: 'ScrapRetrofit' }, isOpen)],
  },
}
