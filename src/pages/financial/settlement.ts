import { toRaw } from 'vue'
import { decimalFmt, isNull, same, settlementLine } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Piece } from '@/components/card'
import { amount, itemAmounts, lineHead, shareWords, sideOf, type SettlementType } from '@/components/line/openItem'
import { linesOf } from '@/frames/document/kind'
import type { LineSet } from '@/frames/document/types'

/** What documents have in common that settle a counterpart's open items. */

function settlementCard(l: Rec, type: SettlementType, on: 'form' | 'view'): Card {
  const { clearZero, money } = shareWords[type]!
  const share = (label: string, value: unknown): Piece => ({ t: amount(label, value), color: 'blue' })
  const head = lineHead(l, type, on)
  const [settled, open] = itemAmounts(l, sideOf(type))
  if (clearZero) return { lines: [...head, [settled, open], [share(clearZero, l.ClearZero), share(money, l.Money)]] }
  if (on === 'view') return { lines: [...head, settled, [open, share(money, l.Money)]] }
  return { lines: [...head, [settled, open], ['', share(money, decimalFmt(l.Money))]] }
}

const storedLines = new WeakSet<Rec>()

export function markStored(document: Rec) {
  for (const key of ['Details', 'RecDetails', 'DueDetails'] as const)
    for (const line of linesOf(document, key)) storedLines.add(line)
}

export const isStored = (line: Rec) => storedLines.has(toRaw(line))

/** A line picked in this form has its item's `Id`. A stored one has its own, and is known by where it arose from. */
function holdsItem(line: Rec, item: Rec) {
  if (!isStored(line)) return same(line.Id, item.Id)
  return !isNull(item.TargetBillId) && same(line.TargetBillId, item.TargetBillId) && line.TargetType === item.TargetType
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
    join: holdsItem,
    card: (l, on) => settlementCard(l, type({}), on),
    missing: '请选择往来明细！',
    ...more,
  }
}

/** Open items belong to their counterpart: another one clears the lines. */
export const clearedByCounterpart = (...keys: LineSet['key'][]) => ({
  what: (d: Rec) => `${d.CusType ?? ''} ${d.CustomerId ?? ''}`,
  then(d: Rec) {
    for (const key of keys) d[key] = []
  },
})
