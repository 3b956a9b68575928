import { sltGoods } from '@/common/globals'
import type { Answer } from '@/common/types'

/** Picks the one goods item of a form's field; the goods picker itself always answers a list. */
export const pickGoods = (event: string, done: Answer) =>
  sltGoods(event, json => done(json && JSON.stringify(JSON.parse(json)[0])), 'in', true)
