/*
 * Defines the document that sets a counterpart's receivables off against its payables, and makes
 * its list, form and view. It has two sets of lines, one for each side, and `settling` is given
 * both together with the header's Amount. The same two keys tell the counterpart rule which lines
 * it covers.
 */
import { rightCodes } from '@/common/rightCodes'
import { formItem } from '@/components/form'
import { amount } from '@/components/line/openItem'
import { byStaff, documentForm, documentListPage, documentView } from '@/frames/document/list'
import type { DocumentKind, LineSet } from '@/frames/document/types'
import { financeList } from '../lists'
import { clearedByCounterpart, markStored, settlementLines } from '../settlement'
import { settling } from '../settling'

/**
 * These must match the keys of the two line sets below. A set missing here would be left out both
 * of the clearing by counterpart and of what `settling` is given.
 */
const sides: LineSet['key'][] = ['RecDetails', 'DueDetails']

/**
 * The result of `settling` is spread after the settings above it and can replace them; `list`
 * comes later and stands as written.
 */
const hedging: DocumentKind = {
  code: 'ArrearageHedging',
  name: '往来核销单',
  moduleName: '往来核销',
  rights: rightCodes.hedging,
  upper: ['CustomerId', 'Amount'],
  allLists: true,
  lines: [
    settlementLines('核销应收', { key: 'RecDetails', heading: () => [{ t: '应收明细', bold: true }] }),
    settlementLines('核销应付', { key: 'DueDetails', heading: () => [{ t: '应付明细', bold: true }] }),
  ],
  whole: true,
  fieldsAboveBottom: [formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' })],
  loaded: markStored,
  follows: [clearedByCounterpart(...sides)],
  ...settling({ sides, amount: 'Amount', label: '核销金额', missing: '请选择应收明细和应付明细！' }),
  list: financeList({
    filters: [byStaff('业务员', '申请人')],
    title: r => r.CustomerName,
    // This line bears the counterpart's number, as the title already gives the name.
    about: r => r.CustomerNo,
    amounts: r => amount('核销金额', r.Amount),
    totals: [['核销金额', 'Amount']],
  }),
}

export const index = documentListPage(hedging)
/**
 * `center` is switched off on a copy, so the list and the view keep the kind as defined above.
 */
export const create = documentForm({ ...hedging, center: false })
export const view = documentView(hedging)
