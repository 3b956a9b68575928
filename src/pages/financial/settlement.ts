import { decimalFmt, isSameItem, settlementLine, showModal, type Spread } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { amount, itemAmounts, itemHead, shareWords, sideOf, type SettlementType } from '@/components/line/openItem'
import type { LineSet } from '@/frames/document/types'

/** What documents have in common that settle a counterpart's open items. */

function settlementCard(l: Rec, type: SettlementType): Card {
  const { clearZero, money } = shareWords[type]!
  const paid = clearZero ? l.Money : decimalFmt(l.Money)
  return {
    lines: [
      ...itemHead(l),
      itemAmounts(l, sideOf(type)),
      [clearZero && { t: amount(clearZero, l.ClearZero), color: 'blue' }, { t: amount(money, paid), color: 'blue' }],
    ],
  }
}

/** Lines on one side of the accounts; a write-off's side depends on the document. */
export const settlementLines = (
  typeOf: SettlementType | ((document: Rec) => SettlementType),
  more: Pick<LineSet, 'heading'> & Partial<LineSet>,
): LineSet => {
  const type = (document: Rec) => (typeof typeOf === 'function' ? typeOf(document) : typeOf)
  const popupProps = (document: Rec) => ({ Type: type(document) })
  return {
    key: 'Details',
    bar: () => import('@/components/line/ArrearageSelectedBox.vue'),
    barProps: d => ({ Type: type(d), TypeName: `应${sideOf(type(d))}`, CusType: d.CusType, CustomerId: d.CustomerId }),
    editor: () => import('@/components/line/ArrearageDetailEdit.vue'),
    editorProps: popupProps,
    viewer: () => import('@/components/line/ArrearageDetailView.vue'),
    viewerProps: popupProps,
    toLine: settlementLine,
    join: isSameItem,
    card: l => settlementCard(l, type({})),
    missing: '请选择往来明细！',
    ...more,
  }
}

/** Open items belong to their counterpart: another one clears the lines. */
export const clearedByCounterpart = (...keys: LineSet['key'][]) => ({
  what: (d: Rec) => `${d.CusType ?? ''} ${d.CustomerId ?? ''}`,
  then: (d: Rec) => keys.forEach(key => (d[key] = [])),
})

/** Takes over lines among which an amount was spread; what found no place there is told, and nothing changes. */
export function takeSpread(document: Rec, ...spreads: ({ key: LineSet['key'] } & Spread)[]): string | undefined {
  const left = spreads.find(({ rest }) => rest)
  if (left) return `金额与所选明细相差 ${Math.abs(left.rest)}，请修改金额或明细！`
  for (const { key, lines } of spreads) document[key] = lines
}

export const tell = (problem?: string) => problem && showModal(problem)
