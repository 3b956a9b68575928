import { rightCodes } from '@/common/rightCodes'
import { offsetAmount, spreadMoney } from '@/common/utils'
import type { Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { amount } from '@/components/line/openItem'
import { linesOf } from '@/frames/document/kind'
import { byStaff, documentForm, documentListPage, documentView } from '@/frames/document/list'
import type { DocumentKind } from '@/frames/document/types'
import { financeList } from '../lists'
import { clearedByCounterpart, settlementLines, takeSpread, tell } from '../settlement'

const sides = ['RecDetails', 'DueDetails'] as const
const isOneSided = (d: Rec) => sides.some(key => !linesOf(d, key).length)

/** Both sides settle the same amount. */
function spread(d: Rec) {
  if (isOneSided(d)) return '请选择应收明细和应付明细！'
  return takeSpread(d, ...sides.map(key => ({ key, ...spreadMoney(linesOf(d, key), d.Amount) })))
}

const hedging: DocumentKind = {
  code: 'ArrearageHedging',
  name: '往来核销单',
  moduleName: '往来核销',
  rights: rightCodes.hedging,
  lines: [
    settlementLines('核销应收', { key: 'RecDetails', heading: () => [{ t: '应收明细', bold: true }] }),
    settlementLines('核销应付', { key: 'DueDetails', heading: () => [{ t: '应付明细', bold: true }] }),
  ],
  whole: true,
  fieldsAboveBottom: [formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' })],
  sum(d) {
    if (!isOneSided(d)) d.Amount = offsetAmount(d.RecDetails, d.DueDetails)
  },
  follows: [clearedByCounterpart(...sides)],
  formEvents: d => ({ autoCalc: () => tell(spread(d)) }),
  check: spread,
  list: financeList({
    filters: [byStaff('业务员', '申请人')],
    title: r => r.CustomerName,
    about: r => r.CustomerNo,
    amounts: r => amount('核销金额', r.Amount),
    totals: [['核销金额', 'Amount']],
  }),
}

export const index = documentListPage(hedging)
export const create = documentForm({ ...hedging, center: false })
export const view = documentView(hedging)
