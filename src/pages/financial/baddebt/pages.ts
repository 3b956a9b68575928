/*
 * Defines the document that writes off bad debts and makes its list, form and view. BadDebtType
 * chooses between receivables and payables, and with that the title of the lines and what their
 * picker offers. The amounts of the lines add up to the header's CancelAmount, which the lines'
 * heading and the list show. A change of side empties the counterpart.
 */
import { rightCodes } from '@/common/rightCodes'
import { lineSum, same, settlementLine } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { amount, lineHead } from '@/components/line/openItem'
import { fillEmpty } from '@/frames/defaults'
import { linesOf } from '@/frames/document/kind'
import { byOperator, documentForm, documentListPage, documentView } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { financeList } from '../lists'
import { clearedByCounterpart, markStored, settlementLines } from '../settlement'

/**
 * 1 is the payable side; whatever doesn't match it is handled as receivable by the title and the
 * picker.
 */
const isPayable = (d: Rec) => same(d.BadDebtType, 1)

/**
 * The form shows what is still open on the item, the view what the stored document cancelled.
 */
const writtenOff = (l: Rec, on: 'form' | 'view'): Card => ({
  lines: [
    ...lineHead(l, '注销应收', on),
    [
      [amount('总金额', l.Amount), amount('已收金额', l.HaveAmount)],
      amount('注销金额', on === 'form' ? l.NotChargeAmount : l.CancelAmount),
    ],
  ],
})

const counterpart: FieldName[] = [
  'CustomerId',
  'CustomerName',
  'CustomerGid',
  'CusType',
  'LinkManId',
  'LinkMan',
  'Tel',
  'Adr',
]
/**
 * Empties the contact, telephone and address along with the customer, so that no detail of the old
 * counterpart stays beside a new one.
 */
function clearCounterpart(d: Rec) {
  for (const key of counterpart) d[key] = ''
}

const badDebt: DocumentKind = {
  code: 'BadDebt',
  name: '坏账注销单',
  moduleName: '坏账注销',
  rights: rightCodes.badDebt,
  upper: ['BadDebtType', 'CustomerId', 'CancelAmount'],
  allLists: true,
  lines: [
    settlementLines(d => (isPayable(d) ? '注销应付' : '注销应收'), {
      barProps: d => ({
        Type: isPayable(d) ? '应付' : '应收',
        AccountType: 'baddebt',
        CusType: d.CusType,
        CustomerId: d.CustomerId,
      }),
      // Proposes the whole open amount: an item with NotChargeAmount 80 becomes a line with
      // CancelAmount 80. The key follows the spread, so it wins over a CancelAmount from
      // `settlementLine`.
      toLine: item => ({ ...settlementLine(item), CancelAmount: item.NotChargeAmount }),
      card: writtenOff,
      heading: d => [{ t: '注销明细', bold: true }, `合计：¥${d.CancelAmount ?? ''}`],
      missing: '请选择要注销的明细！',
    }),
  ],
  files: true,
  // Starts on receivables; id and name are set together, as the header keeps both.
  start: d => fillEmpty(d, { BadDebtType: '0', BadDebtTypeName: '注销应收' }),
  loaded: markStored,
  // Lines of 80 and 20 give 100. Without lines the field becomes '' and not 0, so the header stays
  // blank.
  sum(d) {
    const lines = linesOf(d, 'Details')
    d.CancelAmount = lines.length ? lineSum(lines, 'CancelAmount') : ''
  },
  // the other side has other counterparts
  follows: [{ what: isPayable, then: clearCounterpart }, clearedByCounterpart('Details')],
  list: financeList({
    filters: [byOperator],
    title: r => r.CustomerName,
    about: r => r.BadDebtTypeName,
    amounts: r => amount('注销金额', r.CancelAmount),
    totals: [
      ['注销应收', 'CancelAmount', r => same(r.BadDebtType, 0)],
      ['注销应付', 'CancelAmount', isPayable],
    ],
  }),
}

export const index = documentListPage(badDebt)
export const create = documentForm(badDebt)
export const view = documentView(badDebt)
