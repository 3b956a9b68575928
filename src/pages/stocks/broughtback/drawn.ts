/*
 * Lets a returning document cite drawn lines and supplies the list page they are picked on. `pick`
 * opens that page for one operator and passes the chosen rows on as a JSON string; `read` has
 * `openLines` make document lines of them through `toLine`. A line made there carries the
 * `TargetEntityType` by which `isDrawn` knows it again later.
 */
import { assumed } from '@/common/assumed'
import { broughtBackOperatorName, formatShortDate } from '@/common/globals'
import { onPicked, qtyFmt, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { openLines } from '@/frames/document/cites'
import { byStaff } from '@/frames/document/list'
import type { Cite } from '@/frames/document/types'
import type { ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'

/** Goods that were drawn from a depot and have not come back: what is returned is chosen among them. */

const TargetEntityType = assumed.drawnLineType
export const isDrawn = (line: Rec) => line.TargetEntityType === TargetEntityType

/**
 * A row with `Qty` 5 and `CiteQty` 2 shows 3. The list card and the cart card both call this, so
 * they agree.
 */
const stillOut = (line: Rec) => qtyFmt(toNumber(line.Qty) - toNumber(line.CiteQty))

const toLine = (line: Rec): Rec => ({
  Sn: line.Sn,
  EnableStockInBatchWithExpired: line.EnableStockInBatchWithExpired,
  StockInBatchExpiredBillId: line.StockInBatchExpiredBillId,
  Price: line.Price,
  TargetType: '领料单',
  TargetBillId: line.BroughtBackBillId,
  TargetEntityType,
})

export const drawn: Pick<Cite, 'pick' | 'read'> = {
  // `Id` is that of the first row; `JSON.stringify` leaves the key out when there is no row.
  pick(event, done, { OperatorId, OperatorName }) {
    openPage(
      target('/pages/stocks/broughtback/select', { cb: event, m: true, p: { OperatorId, OperatorName } }),
      onPicked<Rec[]>(Details => done(JSON.stringify({ Id: Details[0]?.Id, Details }))),
    )
  },
  // The empty `head` means that cited lines change nothing in the document's header.
  read: async picked => ({ head: {}, lines: openLines(picked, toLine) }),
}

export const drawnLines: ListPage = {
  moduleName: '领料明细',
  baseApi: 'broughtback',
  apiList: { list: assumed.drawnLines },
  placeholder: '输入单号/货品编号、名称',
  requestParams: (_, { OperatorId = '' }) => ({ OperatorId }),
  filters: [byStaff(broughtBackOperatorName)],
  card: l => ({
    lines: [
      [{ t: l.Name, bold: true }, l.BroughtBackBillId],
      [`编号：${l.GoodsNo ?? ''}`, l.Spec && `规格：${l.Spec}`],
      [{ t: `未退：${stillOut(l)} ${l.UnitName ?? ''}`, color: 'blue' }, `领料：${l.Qty ?? 0}`],
      [`${l.OperatorName ?? ''} ${formatShortDate(l.BillDate)}`, l.StockName],
    ],
  }),
  tap: false,
  picker: {
    cart: {
      title: '已选领料明细',
      none: '没有选择领料明细，请勾选！',
      once: true,
      mark: 'box',
      card: l => ({ lines: [[{ t: l.Name, bold: true }, `${stillOut(l)} ${l.UnitName ?? ''}`]] }),
    },
  },
}
