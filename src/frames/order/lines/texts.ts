import { decimalFmt } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import type { Ctx } from '../../types'

export const tax = (l: Rec, c: Ctx): Line =>
  !c.noMoney && [
    [
      `税率：${l.TaxRate ?? ''}，税额：${decimalFmt(l.TaxAmount)}`,
      { t: `含税金额：${decimalFmt(l.GoodsAmount)}`, color: 'blue' },
    ],
  ]
