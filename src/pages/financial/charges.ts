/*
 * Turns a short description of an income or expense document into a full document kind, and offers
 * two list layouts for such documents. The lines stand under `Details`, and their Money adds up to
 * the header field that the caller names as `total`. `side` sets the wording of the lines and
 * reaches their picker and editor as Type.
 */
import { sumMoney } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { amount } from '@/components/line/openItem'
import { fillEmpty } from '@/frames/defaults'
import { linesOf } from '@/frames/document/kind'
import { byDepartment } from '@/frames/document/list'
import { lineSheet } from '@/frames/document/lineSheet'
import type { DocumentKind, LineSet } from '@/frames/document/types'
import type { Filter } from '@/frames/types'
import { accountAndOrders, attachmentHandle, byAccount, financeList } from './lists'

/** Documents that book money on the company's income and expense items. */

type Side = '收入' | '支出'

const shownFields = [formItem('ChargeItemName', '项目名称'), formItem('Money', '金额'), formItem('Remark', '备注')]

/**
 * Both the header's total and the form's bottom line come from here, so they follow the same
 * lines.
 */
const moneyOf = (d: Rec) => sumMoney(linesOf(d, 'Details'), 'Money')

/**
 * `total` is the name of a header field and not an amount; the heading looks it up on the
 * document.
 */
const chargeLines = (side: Side, total: FieldName): LineSet => {
  // Shows the amount held in the header, or 0 while that is null or undefined.
  const sum = (d: Rec) => `合计：¥${d[total] ?? 0}`
  const title = `${side}项目`
  return {
    ...lineSheet(title, shownFields),
    key: 'Details',
    // Picker and editor are imported when called for, not together with this module.
    bar: () => import('@/components/line/ChargeItemSelectedBox.vue'),
    barProps: () => ({ Type: side }),
    editor: () => import('@/components/line/ChargeItemDetailEdit.vue'),
    editorProps: () => ({ Type: side }),
    // A picked item becomes a line unchanged, so it must already bear the field names that the
    // card reads, such as ChargeItemName.
    toLine: picked => picked,
    card: l => ({
      lines: [
        [
          { t: l.ChargeItemName, bold: true },
          { t: `金额：${l.Money ?? ''}`, color: 'blue' },
        ],
        [`备注：${l.Remark ?? ''}`],
      ],
    }),
    heading: d => [{ t: title, bold: true }, sum(d)],
    // Appears on the form alone and is added up afresh from the lines, where the heading reads the
    // header field.
    totals: (d, _, on) => (on === 'form' ? [[{ t: '合计', bold: true }, `¥${moneyOf(d)}`]] : []),
    missing: `请选择${title}！`,
  }
}

/**
 * Callers can't pass `lines`, because `charged` makes them from `side` and `total`.
 */
type Charged = Omit<DocumentKind, 'lines'> & {
  side: Side
  /** the header's field for what the lines come to */
  total: FieldName
}

/**
 * The caller's other settings are spread last and replace the defaults, as the expense claim does
 * with `upper`. `rights` is taken out beforehand, since spreading it with the rest would lose
 * `attachmentHandle`. A caller's own `sum` would also switch off the total kept here.
 */
export function charged({ side, total, rights, ...kind }: Charged): DocumentKind {
  return {
    rights: { ...rights, attachmentHandle },
    upper: ['OperationType', 'CustomerId', 'ProjectId', 'TaskId'],
    allLists: true,
    lines: [chargeLines(side, total)],
    files: true,
    // A document without an OperationType field is left as it is, so the default doesn't add a
    // field that it doesn't have.
    start(d) {
      if ('OperationType' in d) fillEmpty(d, { OperationType: '5', OperationTypeName: '其他' })
    },
    // Writes the sum into the field named by `total`: with 'DueMoney', lines of 30 and 20 set
    // DueMoney to 50.
    sum(d) {
      d[total] = moneyOf(d)
    },
    ...kind,
  }
}

/** Money that has moved: the list tells for what business, and on which account. */
export const movedList = (code: string, total: FieldName) =>
  financeList({
    filters: [byAccount('AccountId', '账户', '收款账户'), byDepartment],
    title: r => r.OperationTypeName,
    about: accountAndOrders,
    amounts: r => amount('总金额', r[total]),
    totals: [['合计金额', total]],
    files: code,
  })

/** Money that is owed: the list tells by whom, or to whom. */
export const owedList = (code: string, operator: Filter, label: string) =>
  financeList({
    filters: [operator, byDepartment],
    title: r => r.CustomerName,
    about: r => r.OperationIds,
    // The amount is read from a fixed field here, whereas `movedList` is told which one to use.
    amounts: r => amount('总金额', r.Amount),
    totals: [[label, 'Amount']],
    files: code,
  })
