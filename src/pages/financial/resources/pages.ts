/*
 * Defines the searchable list of counterparties, which can also be opened as a picker and has no
 * tap action on its cards.
 */
import { assumed } from '@/common/assumed'
import type { Option } from '@/common/types'
import { listPage } from '@/frames/list'

const typeList: Option[] = [{ value: '', text: '全部' }, ...assumed.counterpartTypes]
const dataTypeList: Option[] = [
  { value: '', text: '全部' },
  { value: 1, text: '有往来余额' },
]

/** The parties that a finance document can be made out to; `t` says which kinds of them. */
export const resources = listPage({
  moduleName: '往来单位',
  title: '往来单位',
  baseApi: 'resources',
  placeholder: '输入名称、联系人、电话',
  // A `t` that is absent, 0 or not a number falls back to kind 1. The empty type matches the first
  // option, 全部.
  requestParams: ({ t }) => ({ [assumed.counterpartKind]: Number(t) || 1, [assumed.counterpartType]: '' }),
  filters: [
    { key: assumed.counterpartType, title: '类别', options: typeList },
    { key: assumed.counterpartsWith, title: '筛选', options: dataTypeList },
  ],
  // With `noTel` set the phone number is left out of the card, while the contact's name stays.
  card: (r, { noTel }) => ({
    lines: [
      [{ t: r.Name, bold: true }],
      [`编 号：${r.No ?? ''}`],
      [`联系人：${r.LinkMan ?? ''}`, !noTel && `电话：${r.Tel ?? ''}`],
    ],
  }),
  tap: false,
  picker: { may: () => true },
})
