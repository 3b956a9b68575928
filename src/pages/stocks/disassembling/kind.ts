import { rightCodes } from '@/common/rightCodes'
import { decimalFmt, sumMoney, sumQty, toNumber } from '@/common/utils'
import { isOpen } from '@/frames/document/actions'
import { goodsHeading, goodsLines } from '@/frames/document/goods'
import { linesOf } from '@/frames/document/kind'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, sums } from '../lists'

export const disassembling: DocumentKind = {
  code: 'Disassembling',
  name: '拆装单',
  barred: 'sj_jz_ckjhj',
  rights: { ...rightCodes.disassembling, attachmentHandle },
  upper: ['Type', 'DisassemblingGoodsNo', 'DisassemblingGoodsName', 'DisassemblingSpec', 'DisassemblingPrice'],
  lines: [
    goodsLines('disassembling', {
      // the header's quantity is that of the goods taken apart or built
      heading(d, c) {
        const parts = linesOf(d, 'Details')
        return goodsHeading(sumQty(parts, 'Qty'), sumMoney(parts, 'Total'), c)
      },
    }),
  ],
  list: {
    ...stockList([byDepot()], (r, c) =>
      stockRow(r, {
        title: r.Name,
        partner: `${r.TypeName ?? ''}单`,
        sums: sums(r, c, decimalFmt(toNumber(r.Qty) * toNumber(r.Price))),
      }),
    ),
    actions: [attachments({ code: 'Disassembling' }, isOpen)],
  },
}
