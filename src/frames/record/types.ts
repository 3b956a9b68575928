import type { Component } from 'vue'
import type { SettingName } from '@/common/systemSet'
import type { FieldName, InputLayout, Rec } from '@/common/types'
import type { Line, Tone } from '@/components/card'
import type { FormItem } from '@/components/form'
import type { NearPath } from '@/shell'
import type { Fact } from '../FactRows.vue'
import type { Action, Ctx, Guarded, Params } from '../types'

/** The lists of a layout; `RestOfTop` is what `head` leaves of the top list. */
export type ListName = 'TopList' | 'RestOfTop' | 'UpperList' | 'CenterList' | 'BottomList' | 'CenterBottomList'

/** A record without lines: its form and its view page. */
export interface RecordKind extends Guarded {
  /** "客户": confirmations, "修改客户" */
  moduleName: string
  baseApi: string
  /** name of the server's layout, or a layout written with `formItem` */
  layout: string | InputLayout
  /** what is said of single fields beyond the layout, such as a label of their own */
  fields?: Partial<Record<FieldName, Partial<FormItem>>>
  /** the page keeps its own title, whatever is done with the record; `new`: only its form changes it, for stored ones */
  ownTitle?: true | 'new'
  /** what the saving button says */
  saveText?: string
  /** telephone numbers show also to who is barred from them: they are the company's own */
  ownTel?: true
  /** the lists of the layout that show beside `more` and `marks`, in blocks; absent: all, top and upper as one */
  blocks?: ListName[][]
  /** folds the centre list under this heading */
  more?: string
  /** heading over the folded last block */
  marks?: string
  /** the top list is only these */
  head?: FieldName[]
  /** where the view page differs from the form */
  view?: Pick<RecordKind, 'blocks' | 'head'>
  /** the view page begins with "当前状态"; the row stays empty for a status that has no text */
  status?(record: Rec): [text: string, tone: Tone] | undefined
  /** rows of our own above the blocks of the view page */
  facts?(record: Rec, c: Ctx): Line[]
  /** rows of our own at the end of the view page */
  foot?(record: Rec): Fact[]
  /** a new record's first values; `preset` is what the opener sent as `p` */
  start?(record: Rec, preset: Rec, params: Params): void
  loaded?(record: Rec): void
  check?(record: Rec): string | undefined | false
  /** what is sent in place of values as they were typed, such as a digest */
  sends?(record: Rec): Rec
  /** setting that switches files, or always */
  files?: SettingName | true
  /** the page that changes the record; absent: "./create" */
  createPath?: NearPath
  /** buttons of the view page; absent: delete and modify by their rights */
  actions?: Action[]
  /** a part of the page that no other kind has, below the first block; gets `record`, `c` and whether it is edited */
  extra?: () => Promise<{ default: Component }>
}

/** A page that serves several kinds by its parameters declares a function. */
export type RecordDeclaration = RecordKind | ((params: Params) => RecordKind)
