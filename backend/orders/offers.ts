import type { Rec } from '../store'
import { many, pick, round, sum, time } from '../values'

/** What an order tells of the lines of its quotation. */
export function offerTotals(lines: Rec[]) {
  const { OfferOperatorName = '', OfferTime = '', ConfirmTime = '' } = lines.at(-1) ?? {}
  const IsConfirmOffer = lines.length > 0 && lines.every(line => line.IsConfirm)
  const CustomerConfirmTime = IsConfirmOffer ? ConfirmTime : ''
  return { OfferOperatorName, OfferTime, IsConfirmOffer, CustomerConfirmTime, TotalOffer: sum(lines, 'Total') }
}

/** The quotation of the sample order with this running number; it was accepted where the repair has gone on. */
export const sampleOffers = (status: number, i: number): Rec[] =>
  many([1, 5, 7].includes(status) ? 1 + (i % 2) : 0, n => {
    const IsConfirm = status > 1 || i % 2 === 0
    const [Qty, Price] = [1 + n, pick([180, 120, 99.5], i + n)]
    const day = status > 1 ? -3 : 0
    return {
      OfferItemName: pick(['人工费', '配件费'], n),
      Qty,
      Price,
      Dis: 1,
      Total: round(Qty * Price),
      OfferOperatorName: '林雪',
      OfferTime: time(day, '17:10'),
      IsConfirm,
      ConfirmTime: IsConfirm ? time(day, '17:45') : '',
      Remark: '',
    }
  })
