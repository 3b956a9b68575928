/*
 * Defines one list of counterparts with their receivables, payables, advances and balance, and a
 * footer that adds up the rows.
 */
import { sumMoney } from '@/common/utils'
import { amount } from '@/components/line/openItem'
import { listPage } from '@/frames/list'

/** What counterparts owe and are owed. */
export const index = listPage({
  moduleName: '往来余额',
  title: '往来余额',
  baseApi: 'arrearage',
  placeholder: '输入编号、名称、联系人、电话',
  filters: [{ title: '筛选', panel: [{ label: '显示全部', key: 'IsShowAll', is: 'check' }] }],
  // Starts with the panel's 显示全部 check off.
  requestParams: () => ({ IsShowAll: false }),
  card: (r, c) => ({
    lines: [
      [{ t: r.Name, bold: true }],
      [amount('编号', r.CustomerNo)],
      [[amount('联系人', r.LinkMan), !c.noTel && r.Tel && `电话：${r.Tel}`]],
      [amount('应收款', r.Rec), amount('预付款', r.AdvancePay)],
      [amount('应付款', r.Due), amount('预收款', r.AdvanceRec)],
      [{ t: amount('往来余额', r.Balance), color: 'blue' }],
    ],
  }),
  // The 余额 sum adds the rows' own Balance; it is not worked out from the two sums beside it.
  footer: rows => [
    [`应收:${sumMoney(rows, 'Rec')}`, `应付:${sumMoney(rows, 'Due')}`, `余额:${sumMoney(rows, 'Balance')}`],
  ],
})
