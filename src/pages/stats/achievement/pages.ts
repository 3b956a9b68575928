/*
 * Reports staff commission twice: entry by entry, and as one total per person. A tap on a total
 * opens the entries behind it, taking along the query in force. Both reports share `filters` and
 * `period`, so the keys of that query mean the same on either side; changing them for one report
 * alone would break this handover.
 */
import { assumed } from '@/common/assumed'
import { staffName } from '@/common/globals'
import { decimalFmt, sumMoney } from '@/common/utils'
import type { Line } from '@/components/card'
import { byDepartment, byStaff } from '@/frames/document/list'
import type { Filter } from '@/frames/types'
import { target } from '@/shell'
import { report, sum, uiStatList } from '../report'

/** What members of staff have earned with service orders. */

const filters: Filter[] = [{ ...byDepartment, title: '全部部门' }, { ...byStaff(staffName), key: 'MemberId' } as Filter]
/**
 * The first type is the one a report begins with, here the business date. As `always` is not set,
 * the period starts as the current month so far: on 17 May it runs from 1 May to 17 May.
 */
const period = {
  typeLabel: '日期类型',
  types: [
    [assumed.reportDates.business, '业务日期'],
    [assumed.reportDates.settlement, '结算日期'],
  ] as [string, string][],
}

export const deductdetail = report({
  moduleName: '员工提成明细表',
  baseApi: 'servicestat/deductdetail',
  placeholder: '  输入员工编号、姓名、备注',
  scan: false,
  filters,
  period,
  // With `noTel` the telephone number is left blank, while the contact's name stays.
  card: (r, { noTel }) => ({
    lines: [
      [{ t: `[${r.MemberNo ?? ''}]${r.Name ?? ''}`, bold: true }],
      [`单号：${r.TargetBillId ?? ''}`, `业务类型：${r.TargetType ?? ''}`],
      [`所属部门：${r.DepartmentName ?? ''}`],
      [`角色：${r.DeductRole ?? ''}`, { t: `提成金额：${decimalFmt(r.Deduct)}`, color: 'blue' }],
      [`客户名称：${r.CustomerName ?? ''}`, `${r.CustomerLinkMan ?? ''} ${noTel ? '' : (r.CustomerTel ?? '')}`],
      [`服务类别：${r.ServiceTypeName ?? ''}`, `已结算：${r.IsCharged ? '是' : '否'}`],
      [`备注：${r.Remark ?? ''}`],
    ],
  }),
  footer: rows => [sum('合计提成金额:', `¥ ${sumMoney(rows, 'Deduct')}`)],
})

/**
 * The tap drops `DepartmentId` from the query and keeps the rest. `MemberId` is written after the
 * spread, so the tapped person replaces one chosen in the filter. `MemberName` just labels the
 * choice: `report` keeps keys ending in 'Name' out of the request.
 */
export const deductsummary = uiStatList({
  moduleName: '员工提成汇总表',
  requestApi: 'servicestat/deductsummarystat',
  search: false,
  filters,
  period,
  card: r => ({
    lines: [
      [{ t: `[${r.MemberNo ?? ''}]${r.Name ?? ''}`, bold: true }],
      [`所属部门：${r.DepartmentName ?? ''}`, { t: `提成金额：${decimalFmt(r.DeductTotal)}`, color: 'blue' }],
    ],
  }),
  // the entries of the same days that make up the total
  opens: ({ Id, Name }, { DepartmentId: _, ...days }) =>
    target('./deductdetail', { p: { ...days, MemberId: Id, MemberName: Name } }),
  footer: (rows): Line => [[{ t: '合计', color: 'blue' }, ...sum('提成金额:', sumMoney(rows, 'DeductTotal'))]],
})
