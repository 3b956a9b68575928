import { sltServiceProgress } from '@/common/globals'
import type { Answer } from '@/common/types'
import type { OrderKind } from './types'

/** Offers the texts that the company has for how far an order of this kind has come. */
export const progressPicker = (kind: OrderKind) => (event: string, done: Answer) =>
  sltServiceProgress(event, done, kind.selectors.progress)
