import { sltGoods } from '@/common/globals'
import type { Answer, Rec } from '@/common/types'
import { onPicked } from '@/common/utils'

/** Picks the one goods item of a form's field; the goods picker itself always answers a list. */
export const pickGoods = (event: string, done: Answer) =>
  sltGoods(
    event,
    onPicked<Rec[]>(([goods]) => done(JSON.stringify(goods))),
    'in',
    true,
  )
