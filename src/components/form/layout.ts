import { flatItems } from '@/common/utils/layout'
import type { FieldName, LayoutItem, LayoutList, Option, Picker, Rec } from '@/common/types'

/** A field of a form: one that the server laid out, or one written here, which may say more. */
export interface FormItem extends LayoutItem {
  /** offered in place of the choices that the field's name stands for */
  options?: Option[]
  /** opened in place of the picker that the field's name stands for */
  pick?: Picker
  /** runs after the picker's answer has been written; an empty `Id` means that the field was cleared */
  picked?(record: Rec, answer: Rec): void
  /** runs after each change that the user types */
  typed?(record: Rec): void
  /** runs after a scanned serial number has brought its machine */
  scanned?(record: Rec, machine: Rec): void
  /** the field is drawn and checked only while this holds */
  when?(record: Rec): unknown
  /** a button at the end of a typed field; without a text it is the search glyph */
  action?: { text?: string; run(record: Rec): void; rests?(): boolean }
  /** a picked field ends in the search glyph, not in an arrow */
  searched?: true
  /** a flag of the record: while it is set, the back end fills the field by itself */
  autoBy?: FieldName
  /** keypad of a text field */
  keys?: 'tel' | 'email' | 'url' | 'numeric' | 'decimal'
  /** what a reader sees in place of the value */
  shown?(record: Rec): unknown
  /** a telephone number, dialled by a tap where the record is shown */
  dial?: true
  /** the user is barred from the value: it shows nowhere, but another can be typed in its place */
  unseen?: true
}

/** A picked record shows the text under its key with "Name" in place of "Id". */
const shownKey = ({ InputName, InputType }: Pick<LayoutItem, 'InputName' | 'InputType'>) =>
  InputType === 'select' ? (InputName.replace(/Id$/, 'Name') as FieldName) : InputName

/** A field of a layout written here: `formItem('CustomerId', '客户', 'select', { IsMust: true })`. */
export const formItem = (
  InputName: FieldName,
  TitleName: string,
  InputType: LayoutItem['InputType'] = 'text',
  more: Partial<FormItem> = {},
): FormItem => ({ InputName, FieldName: shownKey({ InputName, InputType }), TitleName, InputType, ...more })

/** The fields of a list in order; entries that name no field are left out. */
export const fieldsOf = (list: LayoutList | null | undefined): FormItem[] =>
  flatItems(list)
    .filter((item): item is LayoutItem => !!item?.InputName)
    .map(item => (item.FieldName ? item : { ...item, FieldName: shownKey(item) }))

/** Whether the back end fills the field when the record is saved. */
export const isAuto = ({ autoBy }: FormItem, record: Rec) => !!autoBy && !!record[autoBy]
