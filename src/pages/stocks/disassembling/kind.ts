/*
 * Describes the document that takes main goods apart into parts or builds them from parts. The
 * header holds the main goods with a quantity and price of their own, while the lines hold the
 * parts. Choosing the main goods or a price is left to `chooseMain` and `choosePrice`, which write
 * into the header through `fieldOf`.
 */
import { rightCodes } from '@/common/rightCodes'
import { decimalFmt, getDefaultStock, same, toNumber } from '@/common/utils'
import { isOpen } from '@/frames/document/actions'
import { goodsCard, goodsLines, goodsName, quantity } from '@/frames/document/goods'
import { fillDefault } from '@/frames/defaults'
import { attachments } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { usePage } from '@/shell'
import { attachmentHandle, byDepot, stockList, stockRow, sums } from '../lists'
import { chooseMain, choosePrice, partSums } from './parts'

const goods = goodsLines('disassembling')

export const disassembling: DocumentKind = {
  code: 'Disassembling',
  name: '拆装单',
  barred: 'buyingPrices',
  rights: { ...rightCodes.disassembling, attachmentHandle },
  upper: ['Type', 'DisassemblingGoodsNo', 'DisassemblingGoodsName', 'DisassemblingSpec', 'DisassemblingPrice'],
  partBelowUpper: () => import('./MainGoods.vue'),
  lines: [
    {
      ...goods,
      // The form gets a shorter card of name and quantity; elsewhere the shared card is used.
      card: (l, on, c) =>
        on === 'form' ? goodsCard(l, [...goodsName(l, 'always'), quantity(l, c)]) : goods.card(l, on, c),
      // what machines are taken apart into comes in, what they are built from goes out
      editorProps: (d, c) => ({ ...goods.editorProps!(d, c), InOutType: same(d.Type, 1) ? 'in' : 'out' }),
      // With 2 in the header and parts of 3 and 4, the heading is given 7. Passing `d` itself
      // would show the 2 of the main goods.
      heading: (d, c) => goods.heading(partSums(d), c),
      totals: (d, c, on) => goods.totals!(partSums(d), c, on),
    },
  ],
  start(d) {
    Object.assign(d, { Type: '1', TypeName: '拆卸', Qty: 1 })
    getDefaultStock(fillDefault(d, 'Stock'))
  },
  // The page handle is taken while the events are set up and kept for `chooseMain`, which looks at
  // it after waiting to see whether the page was closed.
  formEvents(d, fieldOf, awaitLines) {
    const page = usePage()
    return {
      sltDisassemblingGoods: () => chooseMain(page, d, fieldOf, awaitLines),
      sltDisassemblingPrice: () => choosePrice(d, fieldOf),
    }
  },
  // A new document passes this check, since `start` sets the quantity to 1.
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
