import { rightCodes } from '@/common/rightCodes'
import { noteKind } from '../notes'

export const receive = noteKind({
  code: 'Receive',
  name: '收货单',
  confirm: '确认',
  unconfirm: ['反确认', 'untake'],
  states: ['待确认', '已确认'],
  types: ['送修', '返修', '其他'],
  forOrder: '送修',
  rights: rightCodes.receiveNote,
})
