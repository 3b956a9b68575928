/*
 * A number that is not set travels as 0: a typed back end has no empty text for it. The store keeps a key that is not
 * set as the empty text, like any other value.
 */

/** `BillId` and its kin are the texts that number documents; `ClientId` is the text by which push messages find a phone. */
const isKey = (field: string) => /.Id$/.test(field) && !/(Bill|Client)Id$/.test(field)
const isAmount = (field: string) =>
  /(Qty|Price\w*|Total|Amount|Money|Fee|Rate|Limit|Warning|^PreCharge|^Postage|^Point|^Dis|^Mileage)$/.test(field)

function changed<T>(data: T, change: (field: string, value: unknown) => unknown): T {
  return JSON.parse(JSON.stringify(data, change))
}

/** On orders and their machines `SupplierId` is a text: the number that the maker gave the job. */
const isText = (field: string, path: string) => field === 'SupplierId' && /^(service|install)(device)?\//.test(path)

export const withZeros = <T>(answer: T, path: string) =>
  changed(answer, (field, value) =>
    value === '' && (isKey(field) || isAmount(field)) && !isText(field, path) ? 0 : value,
  )

export const withoutZeroKeys = <T>(body: T) =>
  changed(body, (field, value) => (value === 0 && isKey(field) ? '' : value))
