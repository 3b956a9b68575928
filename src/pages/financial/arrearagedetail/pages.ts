/*
 * Lists the open items of one counterpart and lets a document gather some of them in a cart. The
 * Type among the page parameters fixes the side for the request, the list's cards and the cart's
 * cards alike.
 */
import { assumed } from '@/common/assumed'
import { sltStaff } from '@/common/globals'
import { lineSum } from '@/common/utils'
import { AdItem, itemAmounts, itemSource, sideOf } from '@/components/line/openItem'
import { listPage } from '@/frames/list'

/** What a counterpart owes or is owed; documents choose here what they settle. */
export const arrearagedetail = listPage(({ Type }) => {
  // Worked out once, when the page's settings are built from its parameters.
  const side = sideOf(Type)
  return {
    moduleName: '应收应付明细',
    title: '应收应付明细',
    baseApi: 'arrearage/detail',
    placeholder: '输入单据编号、类别、备注',
    // The last two keys are computed: `assumed` holds the names under which the back end receives
    // Type and AccountType.
    requestParams: ({ CustomerId, CusType, AccountType }) => ({
      CustomerId,
      CusType,
      [assumed.openItemSide]: Type,
      [assumed.openItemUse]: AccountType,
    }),
    filters: [
      { key: 'OperatorId', title: '经办人', pick: (event, done) => sltStaff(event, done, '经办人') },
      {
        title: '筛选',
        panel: [
          { is: 'date', key: 'CreateTimeStart', label: '日期开始' },
          { is: 'date', key: 'CreateTimeEnd', label: '日期结束' },
          { is: 'date', key: 'RemindDateStart', label: '提醒日期开始' },
          { is: 'date', key: 'RemindDateEnd', label: '提醒日期结束' },
        ],
      },
    ],
    card: r => AdItem(r, side),
    tap: false,
    picker: {
      emptyChoice: false,
      cart: {
        title: '已选明细',
        none: '没有选择明细，点击加号选择！',
        once: true,
        removes: false,
        card: r => ({ lines: [itemSource(r), itemAmounts(r, side, 'blue')] }),
        // Adds up NotChargeAmount, the same field from which a bad-debt line takes its first
        // CancelAmount.
        total: items => `合计：${lineSum(items, 'NotChargeAmount')}`,
      },
    },
  }
})
