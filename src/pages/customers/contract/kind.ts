/*
 * Describes the service contract as a document: its status, its machine lines, and the rules that
 * tie them to the customer. A picked machine is copied into a line, checked against those already
 * there, and dropped again if the customer changes. Lines without a `DeviceId` count as entered by
 * hand and are exempt from both rules. The status function feeds the list card and the record head
 * alike.
 */
import { assumed } from '@/common/assumed'
import { formatShortDate, sellerOperatorName, substr } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { isNull, isUnset, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card, Line, Tone } from '@/components/card'
import { formItem } from '@/components/form'
import { step } from '@/frames/actions'
import { linesOf } from '@/frames/document/kind'
import { lineSheet } from '@/frames/document/lineSheet'
import { byBillDates, byDepartment, byStaff, dated } from '@/frames/document/list'
import type { DocumentKind, LineSet } from '@/frames/document/types'

/**
 * The keys must equal the status names in the records, for they are looked up directly. Their
 * order is also the order of the filter options in the list.
 */
const tones: Record<string, Tone> = {
  待审核: 'yellow',
  将执行: 'brown',
  执行中: 'green',
  已到期: 'red',
  已终止: 'grey',
}

/** The status as it shows: under approval, how far the contract has come. Nothing for a status that nobody knows. */
export function contractStatus({
  CurStatusName,
  WorkflowId,
  WorkflowState,
}: Rec): { t: string; tone: Tone } | undefined {
  const tone = tones[CurStatusName]
  if (!tone) return
  // Only a contract awaiting approval with a workflow id shows its workflow state. An id of 0
  // counts as unset, so the plain status name remains.
  const isUnderWay = CurStatusName === '待审核' && !isUnset(WorkflowId)
  return { t: isUnderWay ? substr(WorkflowState, 18) : CurStatusName, tone }
}

/** What the customer does not pay for a machine. */
const free = (l: Rec) => [!!l.IsRepair && '免维修费', !!l.IsConsumables && '免耗材费', !!l.IsMaterial && '免备件费']

/**
 * Form and view share the card; just the label before the model name differs.
 */
const machineCard = (l: Rec, on: 'form' | 'view'): Card => ({
  lines: [
    [{ t: `${l.ProductBrandName ?? ''} ${l.ProductClassName ?? ''}`.trim(), bold: true }],
    [`${on === 'form' ? '规格' : '品牌型号'}：${l.ProductModelName ?? ''}`, `序列号：${l.ProductSn ?? ''}`],
    [`服务级别：${l.ServiceLevelName ?? ''}`, free(l)],
  ],
})

/**
 * Missing values become '' or false, so a line made from an empty record still has all its fields.
 * The serial number uses || instead of ?? because an empty first number must also give way to the
 * second. Service level and exemptions start blank, as they belong to the contract and not to the
 * machine.
 */
const takeMachine = (m: Rec): Rec => ({
  DeviceId: m.Id ?? '',
  ProductBrandId: m.ProductBrandId ?? '',
  ProductBrandName: m.ProductBrandName ?? '',
  ProductClassId: m.ProductClassId ?? '',
  ProductClassName: m.ProductClassName ?? '',
  ProductModelId: m.ProductModelId ?? '',
  ProductModelName: m.ProductModelName ?? '',
  ProductSn: m.ProductSn1 || m.ProductSn2 || '',
  ServiceLevelId: '',
  ServiceLevelName: '',
  IsRepair: false,
  IsConsumables: false,
  IsMaterial: false,
  Remark: '',
})

/**
 * Brand and serial number are marked as required here and are checked again over all lines by the
 * document's `check`.
 */
const machineFields = [
  formItem('ProductBrandId', '品牌', 'select', { IsMust: true }),
  formItem('ProductClassId', '品牌类别', 'select'),
  formItem('ProductModelId', '品牌型号', 'select'),
  formItem('ProductSn', '序列号', 'text', { IsMust: true }),
  formItem('ServiceLevelId', '服务级别', 'select'),
  formItem('IsRepair', '免维修费', 'checkbox'),
  formItem('IsConsumables', '免耗材费', 'checkbox'),
  formItem('IsMaterial', '免备件费', 'checkbox'),
  formItem('Remark', '备注', 'textarea'),
]

const count = (document: Rec) => linesOf(document, 'Details').length

/**
 * The entries after the `lineSheet` spread replace any of the same name that it supplies, so their
 * order matters. In `join`, the test for an unset id comes first: without it, two lines entered by
 * hand, both with '' as id, would pass for the same machine.
 */
const machines: LineSet = {
  key: 'Details',
  bar: () => import('./MachineBar.vue'),
  barProps: ({ CustomerId }) => ({ CustomerId }),
  ...lineSheet('机器', machineFields),
  toLine: takeMachine,
  // a machine is covered once
  join: (line, added) => !isUnset(added.DeviceId) && same(line.DeviceId, added.DeviceId),
  card: machineCard,
  // The count is left out while the document has no `Details` at all; an empty list still shows
  // it.
  heading: d => [{ t: '机器', bold: true }, d.Details && ['机器数：', { t: count(d), color: 'blue' }]],
  // The totals line belongs to the form; the view gets an empty list, as its heading already
  // carries the count.
  totals: (d, _, on) =>
    on === 'form'
      ? [
          [
            { t: '合计', bold: true },
            { t: `数量：${count(d)}`, color: 'blue' },
          ] satisfies Line,
        ]
      : [],
}

/**
 * An unknown status simply leaves the badge out.
 */
const contractCard = (r: Rec): Card => {
  const status = contractStatus(r)
  return {
    lines: [
      [{ t: r.CustomerName, bold: true }, status && { t: status.t, badge: status.tone }],
      [r.ContractNo, r.ContractTypeName],
      [dated('起始日期：', r.StartDate), dated('终止日期：', r.EndDate)],
      [`合同金额：${r.Amount ?? ''}`, `${r.OperatorName ?? ''} ${formatShortDate(r.ContractDate)}`],
    ],
  }
}

export const serviceContract: DocumentKind = {
  code: 'ServiceContract',
  name: '服务合同',
  rights: rightCodes.serviceContract,
  lines: [machines],
  fields: { Tel: { dial: true } },
  whole: true,
  files: true,
  fieldsBelowCenter: [
    formItem('ContractClause', '合同条款', 'textarea', { InputTips: '请输入合同条款...' }),
    formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' }),
  ],
  // Fills the contract date only when it is empty, so a date already present survives. `BillDate`
  // has to be set before this runs.
  start(d) {
    d.ContractDate ||= d.BillDate
  },
  // another customer has other machines; what was entered by hand stays
  follows: [
    {
      what: d => d.CustomerId,
      // With lines of devices 5, 8 and '', only the last one is left after a change of customer.
      then(d) {
        d.Details = linesOf(d, 'Details').filter(({ DeviceId }) => isUnset(DeviceId))
      },
    },
  ],
  // The tone becomes a style class, such as text-green; for an unknown status both text and class
  // stay undefined.
  head(d) {
    const status = contractStatus(d)
    return [['当前状态', status?.t, status && `text-${status.tone}`]]
  },
  // One incomplete line is enough to return the message; undefined means there is nothing to
  // object to.
  check: d =>
    linesOf(d, 'Details').some(l => isUnset(l.ProductBrandId) || isNull(l.ProductSn))
      ? '机器的品牌和序列号不能为空！'
      : undefined,
  list: {
    placeholder: '输入合同编号、客户、备注',
    filters: [
      {
        title: '状态',
        key: assumed.contractStatus,
        // As the status filter is withdrawn while picking, an opener cannot expect the user to
        // narrow by status there.
        when: c => !c.picking,
        options: [{ value: '', text: '全部' }, ...Object.keys(tones).map(text => ({ value: text, text }))],
      },
      byStaff(sellerOperatorName),
      byDepartment,
      byBillDates,
    ],
    card: contractCard,
    actions: [step('终止', assumed.endContract, '服务合同', r => r.CanEnd)],
  },
}
