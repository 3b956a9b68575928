import { assumed } from '@/common/assumed'
import { decimalFmt, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { citable, contact, given, openLines, partyOf, pickOpen, readDocument } from '@/frames/document/cites'
import { takeFields } from '@/frames/document/goods'
import type { Cite } from '@/frames/document/types'
import type { PagePath } from '@/shell'
import { reasonFor } from '../reasons'

interface Source {
  /** the kind's name, and its code */
  text: string
  code: string
  list: PagePath
  status: number
  /** whom the goods go to: "Customer" */
  partner: 'Customer' | 'Supplier'
  reason: string
}

/** What a trade document has not yet sent on its way, at its amounts with tax. */
function citeLeaving({ text, code, list, status, partner, reason }: Source): Omit<Cite, 'value'> {
  const toLine = (line: Rec, open: number, source: Rec): Rec => ({
    ...takeFields(line, ['Sn', 'EnableStockInBatchWithExpired', 'StockInBatchExpiredBillId']),
    Price: decimalFmt(toNumber(line.GoodsAmount) / line.Qty),
    Total: decimalFmt((toNumber(line.GoodsAmount) * open) / line.Qty),
    TargetType: text,
    TargetBillId: source.BillId,
    TargetEntityType: assumed.citedLineType(code),
  })
  return {
    text,
    pick: pickOpen(list, '选择' + text, status),
    async read(picked, document) {
      const source = await readDocument(code.toLowerCase(), picked)
      if (!source) return
      const lines = openLines(source, toLine)
      if (!lines.length) return { head: {}, lines }
      const head: Rec = {
        ...given(source, 'Remark'),
        ...given(source, 'StockId', 'StockName'),
        ...given(source, 'ProjectId', 'ProjectName', 'TaskId', 'TaskName'),
        ...contact(source, partyOf(source, partner), partyOf(document, 'Customer')),
        CustomerId: source[`${partner}Id`],
        CustomerName: source[`${partner}Name`],
        CusType: 1,
      }
      return { head, lines, lateHead: reasonFor('OutStockReason', reason) }
    },
  }
}

export const sell = citeLeaving({
  text: '销售单',
  code: 'Sell',
  list: '/pages/sells/sell/index',
  status: citable.saleToSend,
  partner: 'Customer',
  reason: '销售出库',
})
export const purchaseReturn = citeLeaving({
  text: '采购退货单',
  code: 'PurchaseReturn',
  list: '/pages/purchases/return/index',
  status: citable.returnToSend,
  partner: 'Supplier',
  reason: '采购退货',
})
