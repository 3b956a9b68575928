import type { Answer } from '@/shell'
import type { FieldName, ParameterName } from './fields'

export type { FieldName }

/** A back-end record: PascalCase fields as the server names them. */
export interface Rec extends Partial<Record<FieldName, any>> {
  Id?: number | string
  Gid?: string
}

/** What a request sends. */
export type Body = Partial<Record<FieldName | ParameterName, any>>

/** A record whose fields are named, or put together, while the app runs. */
export type LooseRec = Record<string, any>

/** What a record keeps as a pair: "Customer" stands for `CustomerId` and `CustomerName`. */
export type Reference = {
  [F in FieldName]: F extends `${infer Of}Id` ? (`${Of}Name` extends FieldName ? Of : never) : never
}[FieldName]

/** The envelope of every answer. */
export interface ApiResponse<T = any> {
  IsError?: boolean
  ErrorCode?: number
  Msg?: string
  Data: T
  [more: string]: unknown
}

/** The `Data` of a paged list. */
export interface PagedResult<T = Rec> {
  Collection: T[]
  TotalCount: number
}

/** Parameters of a list request; PageIndex, PageSize and Vague are the list control's. */
export interface ListQuery {
  PageIndex?: number
  PageSize?: number
  Vague?: string
  SortField?: string
  SortOrder?: string
  DataType?: string
  [filter: string]: unknown
}

/** A node of trees, class lists and default look-ups. */
export interface IdTextItem {
  id: number | string
  text: string
  [more: string]: unknown
}

/** One choice of an option list. */
export interface Option {
  value: number | string
  text: string
  [more: string]: unknown
}

/** A stored file. */
export interface Attachment {
  Id: number
  FileName: string
  DownloadUrl: string
  Extension?: string
  FileSize?: number
  AttachTypeId?: number
  AttachTypeName?: string
  AttachType?: unknown
}

/** One field of a form that the server lays out. */
export interface LayoutItem {
  InputName: FieldName
  FieldName: FieldName
  TitleName: string
  InputType: 'text' | 'textarea' | 'decimal' | 'int' | 'date' | 'datetime' | 'time' | 'select' | 'checkbox' | string
  IsMust?: boolean | number
  IsReadOnly?: boolean | number
  CanInput?: boolean | number
  ExtraFlag?: number
  InputTips?: string
  DicTypeId?: number
  Array?: number
}

export type LayoutList = (LayoutItem | LayoutList | null)[]

export interface InputLayout {
  TopList?: LayoutList
  UpperList?: LayoutList
  CenterList?: LayoutList
  BottomList?: LayoutList
  UpperBottomList?: LayoutList
  CenterBottomList?: LayoutList
}

export type { Answer }

/**
 * Opens a page on which one record, or several, are chosen: any `slt…` function. One that needs more arguments is
 * wrapped: `(event, done) => sltStaff(event, done, '业务员')`.
 */
export type Picker<More extends unknown[] = []> = (event: string, done: Answer, ...more: More) => void
