import type { Prohibition } from '@/common/prohibitions'
import { isBarred } from '@/common/utils'
import type { FieldName, LayoutItem } from '@/common/types'
import type { FormItem } from '@/components/form'
import { rowOf } from '@/components/form/rules'
import type { Guarded } from './types'

// a company lays out its own forms, so fields are known by their names, not by their places
export const isTelephone = (name: string) => /(Tel|Mobile|Phone)\d?$/.test(name)
export const isMoney = (name: string) =>
  /Total|Amount|(Price|Money|Fee|Cash)$|^(Dis|TaxRate|ClearZero|Postage)$/.test(name)

/** The prices that goods and their units carry: what they are called, and what bars from them. */
export const goodsPrices: Partial<Record<FieldName, { name: string; barred: Prohibition }>> = {
  PriceDetail: { name: '出库价', barred: 'sellingPrices' },
  PriceCost: { name: '进货价', barred: 'buyingPrices' },
  ZOutPrice: { name: '最近出库价', barred: 'sellingPrices' },
  ZInPrice: { name: '最近入库价', barred: 'buyingPrices' },
  CostPrice: { name: '成本均价', barred: 'buyingPrices' },
  PriceInner: { name: '内部价', barred: 'sellingPrices' },
  PriceWholesale1: { name: '预设价1', barred: 'sellingPrices' },
  PriceWholesale2: { name: '预设价2', barred: 'sellingPrices' },
  PriceWholesale3: { name: '预设价3', barred: 'sellingPrices' },
}

/**
 * Whether a prohibition keeps a field of a layout from the user: a telephone number or a price of goods on any page,
 * other money where the kind is `barred`.
 */
export function isHidden({ barred = [] }: Pick<Guarded, 'barred'>, { InputName }: LayoutItem) {
  if (isTelephone(InputName)) return isBarred('telephones')
  if (InputName in goodsPrices) return isBarred(goodsPrices[InputName]!.barred)
  return isMoney(InputName) && [barred].flat().some(isBarred)
}

/**
 * What is left of a field under the prohibitions, for `flatMap`. A hidden one that the user may have to enter is a
 * row of forms that starts empty; any other is neither drawn nor required. Either way the record keeps its value.
 */
export function veiled(
  kind: Pick<Guarded, 'barred'>,
  field: FormItem,
  isEntered = isTelephone(field.InputName),
): FormItem[] {
  if (!isHidden(kind, field)) return [field]
  return isEntered && rowOf(field).is === 'input' ? [{ ...field, unseen: true }] : []
}
