import { rightCodes } from '@/common/rightCodes'
import { choiceOf, noteKind } from '../notes'

export const send = noteKind({
  code: 'Send',
  name: '发货单',
  confirm: '发货',
  unconfirm: ['反发货', 'unsndconfirm'],
  states: ['待发货', '已发货'],
  types: ['维修发货', '送修', '出库', '其他'],
  forOrder: '维修发货',
  fields: [choiceOf('SendType', '公司类型', ['客户', '厂商', '其他'])],
  rights: rightCodes.sendNote,
})
