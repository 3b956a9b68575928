import { noteKind } from '../notes'

export const receive = noteKind({
  code: 'Receive',
  name: '收货单',
  confirm: '确认',
  unconfirm: ['反确认', 'untake'],
  states: ['待确认', '已确认'],
  types: ['送修', '返修', '其他'],
  forOrder: '送修',
  rights: {
    create: 'sh_r1',
    modify: 'sh_r_xg',
    del: 'sh_r5',
    auditing: 'sh_r2',
    unauditing: 'sh_r3',
    cancel: 'sh_r4',
  },
})
