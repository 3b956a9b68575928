import { rightCodes } from '@/common/rightCodes'
import { decimalFmt, getDefaultStock, same, sumMoney, sumQty, toNumber } from '@/common/utils'
import { isOpen } from '@/frames/document/actions'
import { goodsHeading, goodsLines } from '@/frames/document/goods'
import { fillDefault, linesOf } from '@/frames/document/kind'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { attachmentHandle, byDepot, stockList, stockRow, sums } from '../lists'
import { chooseMain, choosePrice, sumParts } from './parts'

const goods = goodsLines('disassembling', {
  // the header's quantity is that of the goods taken apart or built
  heading(d, c) {
    const parts = linesOf(d, 'Details')
    return goodsHeading(sumQty(parts, 'Qty'), sumMoney(parts, 'Total'), c)
  },
})

export const disassembling: DocumentKind = {
  code: 'Disassembling',
  name: '拆装单',
  barred: 'sj_jz_ckjhj',
  hidden: { DisassemblingPrice: 'sj_jz_ckjhj' },
  rights: { ...rightCodes.disassembling, attachmentHandle },
  upper: ['Type', 'DisassemblingGoodsNo', 'DisassemblingGoodsName', 'DisassemblingSpec', 'DisassemblingPrice'],
  under: () => import('./MainGoods.vue'),
  lines: [
    {
      ...goods,
      // what machines are taken apart into comes in, what they are built from goes out
      editorProps: (d, c) => ({ ...goods.editorProps!(d, c), InOutType: same(d.Type, 1) ? 'in' : 'out' }),
      totals: ({ TotalQty: Qty, TotalAmount: Total }, c, on) => goods.totals!({ Qty, Total }, c, on),
    },
  ],
  start(d) {
    Object.assign(d, { Type: '1', TypeName: '拆卸', Qty: 1 })
    getDefaultStock(fillDefault(d, 'Stock'))
  },
  formEvents: d => ({ sltDisassemblingGoods: () => chooseMain(d), sltDisassemblingPrice: () => choosePrice(d) }),
  sum: sumParts,
  check: d => (toNumber(d.Qty) > 0 ? undefined : '数量必须大于0！'),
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
