/** Field layouts of forms, as `layoutclass/getl` answers them. A file in `layouts/` exports records of layouts by name. */
export interface LayoutItem {
  InputName: string
  FieldName: string
  TitleName: string
  InputType: string
  IsMust: boolean
  IsReadOnly: boolean
  CanInput: boolean
  ExtraFlag: number
  InputTips: string
  DicTypeId: number
  Array: number
}
type ListName = 'TopList' | 'UpperList' | 'CenterList' | 'BottomList' | 'UpperBottomList' | 'CenterBottomList'
export type InputLayout = Partial<Record<ListName, LayoutItem[]>>

type More = Partial<LayoutItem>

/** One field: its key, its label (with a leading "*" when required), its kind. */
export function field(InputName: string, title: string, InputType = 'text', more: More = {}): LayoutItem {
  const must = title.startsWith('*')
  return {
    InputName,
    FieldName: InputName,
    TitleName: must ? title.slice(1) : title,
    InputType,
    IsMust: must,
    IsReadOnly: false,
    CanInput: false,
    ExtraFlag: 0,
    InputTips: '',
    DicTypeId: 0,
    Array: 0,
    ...more,
  }
}

/** A picked record: `CustomerId` shows `CustomerName`. */
export const choice = (InputName: string, title: string, more: More = {}) =>
  field(InputName, title, 'select', { FieldName: InputName.replace(/Id$/, 'Name'), ...more })
export const money = (InputName: string, title: string, more?: More) => field(InputName, title, 'decimal', more)
export const day = (InputName: string, title: string, more?: More) => field(InputName, title, 'date', more)
export const moment = (InputName: string, title: string, more?: More) => field(InputName, title, 'datetime', more)
export const note = (InputName: string, title: string, more?: More) => field(InputName, title, 'textarea', more)
export const flag = (InputName: string, title: string, more?: More) => field(InputName, title, 'checkbox', more)
/** The contact: picked from the customer's, or typed. */
export const linkMan = (title = '联系人', more?: More) =>
  field('LinkManId', title, 'select', { FieldName: 'LinkMan', CanInput: true, ...more })

/** Numbers the items of each list in their order. */
export function layout(lists: InputLayout): InputLayout {
  for (const list of Object.values(lists)) list?.forEach((item, i) => (item.Array ||= i + 1))
  return lists
}
