import { assumed } from '@/common/assumed'
import { sltChargeItem, utcToLocal } from '@/common/globals'
import { rightCodes, type RightName } from '@/common/rightCodes'
import { decimalFmt, toNumber } from '@/common/utils'
import type { Rec } from '@/common/types'
import { text } from '@/components/card'
import { formItem } from '@/components/form'
import { openPage, target, type PagePath } from '@/shell'
import type { Pictogram } from '@/shell/glyphs'
import type { Action } from '../types'
import type { OwnedRecords } from './owned'

/** What no finance document has taken up yet. */
const openMoney = ({ Money, CiteMoney }: Rec) => decimalFmt(toNumber(Money) - toNumber(CiteMoney))

/** Begins a finance document with the expenses that are still open. */
const pay = (text: string, glyph: Pictogram, right: RightName, page: PagePath): Action => ({
  text,
  glyph,
  when: ({ Details }, c) => c.R[right] && Details.some((expense: Rec) => openMoney(expense) > 0),
  run({ Details }, host) {
    const lines = Details.filter((expense: Rec) => openMoney(expense) > 0).map((expense: Rec) => ({
      ChargeItemId: expense.ChargeItemId,
      ChargeItemName: expense.ChargeItemName,
      Money: openMoney(expense),
      Remark: expense.Remark,
      TargetEntityId: expense.Id,
      TargetEntityGid: expense.Gid,
    }))
    openPage(target(page, { d: { Details: lines } }), () => host.reload())
  },
})

const fields = [
  formItem('ChargeItemId', '支出项目', 'select', {
    IsMust: true,
    pick: (event, done) => sltChargeItem(event, done, 1),
  }),
  formItem('Money', '金额', 'decimal', { IsMust: true }),
]
const remark = formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' })

/** What was spent on an order or on a trade document, and how much of it has been paid. */
export const expenses: OwnedRecords = {
  path: assumed.expenses,
  name: '费用支出',
  right: 'fyzc',
  rights: { otherpay: rightCodes.otherPay.create, expense: rightCodes.expense.create },
  placeholder: '输入支出项目、备注',
  card: e => ({
    lines: [
      [{ t: e.ChargeItemName, bold: true }],
      [
        [text`金额：${e.Money}`, '引用金额：' + (e.CiteMoney ?? 0), '已结算：' + (e.SettledMoney ?? 0)].map(t => ({
          t,
          color: 'blue',
        })),
      ],
      !!e.OperationIds && [`关联单号：${e.OperationIds}`],
      [`备注：${e.Remark ?? ''}`],
      [`${e.CreateMemberName ?? ''} ${utcToLocal(e.CreateTime)}`],
    ],
  }),
  forAll: [
    pay('费用支付', 'qitazhichu', 'otherpay', '/pages/financial/otherpay/create'),
    pay('费用报销', 'baoxiaoshenqing', 'expense', '/pages/financial/expense/create'),
  ],
  form: () => ({
    layout: { UpperList: [...fields, remark] },
    check: e => !(Number(e.Money) > 0) && '金额必须大于0！',
  }),
  view: () => ({
    layout: {
      UpperList: [
        ...fields,
        formItem('CiteMoney', '引用金额'),
        formItem('SettledMoney', '已结算'),
        formItem('OperationIds', '关联单号'),
        remark,
      ],
    },
    foot: e => [
      ['登记人', e.CreateMemberName],
      ['登记时间', utcToLocal(e.CreateTime)],
    ],
  }),
}
