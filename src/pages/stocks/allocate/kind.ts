/*
 * Describes the transfer of goods from one depot to another, for the pages to build on. The pair
 * `StockOutId` and `StockInId` runs through it, as upper fields and as list filters, while the
 * goods lines are tied to the giving side, `StockOut`.
 */
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { goodsLines, sumGoods } from '@/frames/document/goods'
import { attachments, remarkLine } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, sums } from '../lists'

/**
 * Without either project the result is falsy instead of a line. With just `ProjectInName` set to
 * B, the first entry is falsy and the second reads '调入项目：B'.
 */
const projects = (r: Rec): Line =>
  (r.ProjectName || r.ProjectInName) && [
    r.ProjectName && `调出项目：${r.ProjectName}`,
    r.ProjectInName && `调入项目：${r.ProjectInName}`,
  ]

export const allocate: DocumentKind = {
  code: 'Allocate',
  name: '调拨单',
  barred: 'buyingPrices',
  rights: { ...rightCodes.allocate, attachmentHandle },
  upper: ['StockOutId', 'StockInId'],
  lines: [goodsLines('allocate', { depot: 'StockOut' })],
  sum: sumGoods,
  files: 'EnableStockAtt',
  list: {
    ...stockList([byDepot('StockOutId', '调出仓'), byDepot('StockInId', '调入仓')], (r, c) =>
      stockRow(r, {
        title: `[${r.StockOutName ?? ''}] 调入 [${r.StockInName ?? ''}]`,
        sums: sums(r, c),
        about: [projects(r), remarkLine(r)],
      }),
    ),
    actions: [attachments({ code: 'Allocate' })],
  },
}
