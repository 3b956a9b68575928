import { decimalFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import type { Ctx } from '../../types'

/** How a row shows money. */
export type Money = (value: unknown) => unknown

/** What follows the quantity of a line. */
export const amounts = (l: Rec, money: Money = decimalFmt) =>
  `，单价：${money(l.Price)}，折扣：${l.Dis ?? ''}，金额：${money(l.Total)}`

export const tax = (l: Rec, c: Ctx, money: Money = decimalFmt): Line =>
  !c.noMoney && [
    [
      `税率：${l.TaxRate ?? ''}，税额：${money(l.TaxAmount)}，`,
      { t: `含税金额：${money(l.GoodsAmount)}`, color: 'blue' },
    ],
  ]
