/*
 * Declares the expenses kept under an owner record, with their row, form and view, and two buttons
 * that carry the open ones into a finance document. A tap on such a button reads the owner's
 * expenses page by page, keeps those with money left and hands them to the create page as
 * `Details`. `openMoney` serves both the choice and the lines, so the two agree.
 */
import { assumed } from '@/common/assumed'
import { sltChargeItem, utcToLocal } from '@/common/globals'
import { rightCodes, type RightName } from '@/common/rightCodes'
import { decimalFmt, demand, showToast, toNumber } from '@/common/utils'
import type { PagedResult, Rec } from '@/common/types'
import { text } from '@/components/card'
import { formItem } from '@/components/form'
import { openPage, target, type PagePath } from '@/shell'
import type { Pictogram } from '@/shell/glyphs'
import type { Action } from '../types'
import type { OwnedRecords } from './owned'

/** What no finance document has taken up yet. */
const openMoney = ({ Money, CiteMoney }: Rec) => decimalFmt(toNumber(Money) - toNumber(CiteMoney))

/** All expenses of their owner: its list may show only the first ones, or those that a search found. */
async function readAll(baseApi: string, BillGid: unknown) {
  const PageSize = 200
  const all: Rec[] = []
  for (let PageIndex = 1; ; PageIndex++) {
    const { end, res } = await demand<PagedResult | null>(`${baseApi}/list`, { BillGid, PageIndex, PageSize }, '')
    // A failure on a later page drops the rows read so far, so no document starts from part of the
    // expenses.
    if (end !== 'success') return undefined
    const rows = res.Data?.Collection ?? []
    all.push(...rows)
    // Only a short page ends the loop: 400 expenses take three requests, the last bringing no
    // rows.
    if (rows.length < PageSize) return all
  }
}

/**
 * `Money` is what is left, not the whole sum: 100 with 30 cited gives 70. The target ids tie the
 * line to its expense.
 */
const lineOf = (expense: Rec): Rec => ({
  ChargeItemId: expense.ChargeItemId,
  ChargeItemName: expense.ChargeItemName,
  Money: openMoney(expense),
  Remark: expense.Remark,
  TargetEntityId: expense.Id,
  TargetEntityGid: expense.Gid,
})

/** Begins a finance document with the expenses that are still open. */
const pay = (baseApi: string, text: string, glyph: Pictogram, right: RightName, page: PagePath): Action => ({
  text,
  glyph,
  // Asks only whether rows are held; whether one is still open shows after the tap.
  when: ({ Details }, c) => c.R[right] && Details.length > 0,
  async run({ Gid }, host) {
    // Undefined after a failed read ends the action, while an empty array, with everything cited,
    // brings the message.
    const open = (await readAll(baseApi, Gid))?.filter(expense => openMoney(expense) > 0)
    if (!open) return
    if (open.length) openPage(target(page, { d: { Details: open.map(lineOf) } }), () => host.reload())
    else showToast('没有未引用的费用')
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
  forAll: baseApi => [
    pay(baseApi, '费用支付', 'qitazhichu', 'otherpay', '/pages/financial/otherpay/create'),
    pay(baseApi, '费用报销', 'baoxiaoshenqing', 'expense', '/pages/financial/expense/create'),
  ],
  form: () => ({
    layout: { UpperList: [...fields, remark] },
    // Written as a negated `>` so that text that is no number is refused too: `NaN > 0` is false,
    // just as `0 > 0` is for an emptied field.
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
