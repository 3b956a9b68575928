import type { Params } from '../../types'
import { ownedForm, ownedList, ownedView, type OwnedRecords } from '../../record/owned'
import { orderKindOf } from '../kinds'
import type { OrderKind } from '../types'

export type OrderPart = OwnedRecords<OrderKind>

/** Pages that serve both kinds of orders are told which one by `bt`. */
const kindFor =
  (own?: OrderKind) =>
  ({ bt }: Params) =>
    own ?? orderKindOf(bt)

export const partList = (of: OrderPart, own?: OrderKind) => ownedList(of, kindFor(own))
export const partForm = (of: OrderPart, own?: OrderKind) => ownedForm(of, kindFor(own))
export const partView = (of: OrderPart, own?: OrderKind) => ownedView(of, kindFor(own))
