import { sltStock } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import { byDates, byOperator, byStatus, operatorAndDate, projectAndRemark, statusBadge } from '@/frames/document/list'
import { goodsLine } from '@/frames/document/goods'
import type { DocumentKind } from '@/frames/document/types'
import type { Ctx, Filter, Params } from '@/frames/types'
import { parseRecord } from '@/shell/target'

/** What the lists of all warehouse documents share. */

/** the right to keep the files of warehouse documents */
export const { attachmentHandle } = rightCodes.stockFiles

export const byDepot = (key = 'StockId', title = '仓库'): Filter => ({
  key,
  title,
  pick: (event, done) => (title === '仓库' ? sltStock(event, done) : sltStock(event, done, {}, title)),
})

export const stockList = (depots: Filter[], card: DocumentKind['list']['card']): DocumentKind['list'] => ({
  requestParams: () => ({ CurStatus: '', BillDateStart: '', BillDateEnd: '', CheckDateStart: '', CheckDateEnd: '' }),
  filters: [byStatus, byOperator, ...depots, byDates],
  card,
})

/** Goods that the opener sent as `gd` make the first line. */
export function startLines(d: Rec, { gd }: Params, targetType: string) {
  const goods = parseRecord(gd)
  if (goods) d.Details.push(goodsLine(targetType)({ ...goods, Qty: 1 }))
}

export const words = (...parts: unknown[]) => parts.filter(Boolean).join(' ')

export const sums = (r: Rec, { noMoney }: Ctx, total: unknown = r.Total) =>
  `数量：${r.Qty ?? 0}${noMoney ? '' : `，合计：¥${total ?? 0}`}`

interface Row {
  title: string
  /** beside the number */
  partner?: Piece
  /** beside the date */
  sums?: Piece
  /** in place of operator and date */
  when?: string
  /** in place of project, task and remark */
  about?: Line[]
}
export const stockRow = (r: Rec, { title, partner, sums, when, about }: Row): Card => ({
  lines: [
    [{ t: title, bold: true }, statusBadge(r)],
    [r.BillId, partner],
    [when ?? operatorAndDate(r), sums],
    ...(about ?? projectAndRemark(r)),
  ],
})
