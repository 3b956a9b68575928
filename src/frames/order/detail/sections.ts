import { utcToLocal } from '@/common/globals'
import type { FieldName, InputLayout, LayoutItem, Rec } from '@/common/types'
import { fieldsOf, type FormItem } from '@/components/form'
import { isMoney, isTelephone } from '../../hidden'
import type { Ctx } from '../../types'
import type { Detail } from '../types'

const summary: FieldName[] = ['ServiceLevelName', 'SubscribeTime', 'WarrantyName', 'Technician', 'Collaborator']
/** The page draws these itself. */
// prettier-ignore
const machine: FieldName[] = [
  'GoodsNo', 'GoodsId', 'GoodsName', 'ProductBrandName', 'ProductClassName', 'ProductModelName',
  'GoodsProductBrandName', 'GoodsSpec', 'ProductSn1',
]
// prettier-ignore
const head: FieldName[] = [
  'CustomerName', 'LinkMan', 'Tel', 'Adr', 'BillId', 'CurStatusName', 'Remark', 'CreateMemberName', 'CreateTime',
  ...summary,
]

const times: FieldName[] = ['BillDate', 'CreateTime', 'SubscribeTime', 'CustomerConfirmTime']

/** The order with its times as they are read, to the second, whatever type the layout gives them. */
export const withShownTimes = (order: Rec): Rec => ({
  ...order,
  ...Object.fromEntries(times.map(key => [key, utcToLocal(order[key], 'yyyy-MM-dd HH:mm:ss')])),
})
// a row of the type datetime would cut the seconds off again
const keepingSeconds = (item: FormItem): FormItem =>
  times.includes(item.FieldName) && item.InputType === 'datetime' ? { ...item, InputType: 'text' } : item

// what the customer was told beforehand is no secret
const isFee = (name: string) => isMoney(name) && name !== 'SubscribePrice'

/** The server's layout of an order, in the groups of the detail page. */
export function detailSections(
  { own }: Detail,
  layout: InputLayout,
  { noTel, noMoney }: Pick<Ctx, 'noTel' | 'noMoney'>,
) {
  const { TopList, CenterList, UpperList, BottomList } = layout
  const isBarred = ({ FieldName }: LayoutItem) => (noTel && isTelephone(FieldName)) || (noMoney && isFee(FieldName))
  const fields = (...lists: InputLayout['TopList'][]) =>
    lists
      .flatMap(fieldsOf)
      .filter(item => !isBarred(item))
      .map(keepingSeconds)
  const all = fields(TopList, CenterList, UpperList, BottomList)

  return {
    summary: all.filter(item => summary.includes(item.FieldName)),
    /** behind 显示更多 of the machine */
    machine: fields(CenterList).filter(item => ![...machine, ...own].includes(item.FieldName)),
    /** behind 显示更多 of the order */
    more: fields(TopList, UpperList, BottomList).filter(item => !head.includes(item.FieldName)),
    has: (name: FieldName) => all.some(item => item.FieldName === name),
  }
}
