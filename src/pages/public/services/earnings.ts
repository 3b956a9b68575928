/*
 * Gathers the fields, card pieces and amount check that the commission pages and the reward and
 * penalty pages both use, so a change here reaches both.
 */
import { sltStaff, utcToLocal } from '@/common/globals'
import type { Option, Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { formItem } from '@/components/form'

/** What commissions have in common with rewards and penalties. */

export const day = (time: string) => utcToLocal(time, 'yyyy-MM-dd')

/**
 * The word shown is also the value stored.
 */
export const texts = (...words: string[]): Option[] => words.map(text => ({ value: text, text }))

export const whose = (e: Rec): Line => [
  { t: e.StaffName, bold: true },
  !!e.IsCharged && { t: '已结算', badge: 'yellow' },
]

export const staff = formItem('StaffId', '姓名', 'select', {
  IsMust: true,
  pick: (event, done) => sltStaff(event, done, '员工'),
})
export const role = formItem('DeductRole', '角色', 'text', { options: texts('主负责人', '协作人', '其他') })
export const date = formItem('ChkDate', '日期', 'date', { IsMust: true })
export const rest = [
  formItem('IsCharged', '已结算', 'checkbox'),
  formItem('Remark', '备注', 'textarea', { InputTips: '请输入备注...' }),
]

/**
 * Empty text counts as 0 and unreadable text as NaN; neither exceeds 0, so both get the message. A
 * valid amount gives false.
 */
export const amountProblem = (e: Rec) => !(Number(e.Deduct) > 0) && '金额必须大于0！'
