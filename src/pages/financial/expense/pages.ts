/*
 * Defines the expense claim and makes its list, form and view. `charged` supplies the expense
 * lines and keeps their sum in DueMoney, the field that the list shows and totals. The header
 * fields and the list's card are set here in place of the shared ones.
 */
import { formatShortDate } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import { amount } from '@/components/line/openItem'
import {
  byDepartment,
  byStaff,
  documentForm,
  documentListPage,
  documentView,
  statusBadge,
} from '@/frames/document/list'
import type { StatusTones } from '@/frames/document/types'
import { charged } from '../charges'
import { financeList } from '../lists'

/** 7: what it claims has been paid out. */
const statuses: StatusTones = { 7: 'blue' }
const claimed = (r: Rec) => amount('报销金额', r.DueMoney)

/**
 * `upper` replaces the default of `charged`, so neither business type nor customer is among the
 * header fields named here.
 */
const expense = charged({
  code: 'Expense',
  name: '费用报销单',
  moduleName: '费用报销',
  rights: rightCodes.expense,
  statuses,
  side: '支出',
  total: 'DueMoney',
  upper: ['ProjectId', 'Summary'],
  fields: { Summary: { TitleName: '报销摘要', InputType: 'textarea', InputTips: '请输入报销摘要...' } },
  list: {
    ...financeList({
      filters: [byStaff('申请人'), byDepartment],
      title: r => r.OperatorName,
      amounts: claimed,
      totals: [['报销金额', 'DueMoney']],
      files: 'Expense',
    }),
    // Stands after the spread and so replaces a card from `financeList`; moved above it, it could
    // be overridden. A claim without a summary gives a falsy last line, not a bare label.
    card: r => ({
      lines: [
        [{ t: r.OperatorName, bold: true }, statusBadge(r, statuses)],
        [r.BillId, claimed(r)],
        [r.DepartmentName, formatShortDate(r.BillDate)],
        r.Summary && [`报销摘要：${r.Summary}`],
      ],
    }),
  },
})

export const index = documentListPage(expense)
export const create = documentForm(expense)
export const view = documentView(expense)
