import type { Component } from 'vue'
import type { Prohibition } from '@/common/prohibitions'
import type { SettingName } from '@/common/systemSet'
import type { Answer, FieldName, LayoutItem, Rec } from '@/common/types'
import type { Card, Line, Tone } from '@/components/card'
import type { FormItem } from '@/components/form'
import type { Fact } from '../FactRows.vue'
import type { Action, Ctx, Guarded, ListPage } from '../types'

type Loader = () => Promise<{ default: Component }>

/** Colours by the code of a status. */
export type StatusTones = Partial<Record<number, Tone>>

/**
 * One kind of document: a header that the server lays out, and no, one or two sets of lines.
 * `documentListPage`, `documentForm` and `documentView` make its three pages.
 */
export interface DocumentKind extends Guarded {
  /** "StockIn": the record-kind code; in lower case it is base path, layout name, form and share type */
  code: string
  /** "入库单": title of changes, and in confirmations unless `moduleName` differs */
  name: string
  moduleName?: string
  /** what auditing is called, where the kind has a word of its own: "发货" */
  auditing?: string
  /** the kind whose forms it shares: what a picked counterpart brings, which depots are offered */
  formsOf?: string
  /** the field with the number that shared documents go by; absent or empty: `BillId` */
  number?: FieldName
  /** prices and amounts never show, whoever looks */
  noMoney?: true
  /** what is said of single fields beyond the layout, such as a label of their own */
  fields?: Partial<Record<FieldName, Partial<FormItem>>>
  /**
   * layout items that stay above the lines, the rest of the server's upper list taking the place of its centre list;
   * absent: both lists stay as they are
   */
  upper?: FieldName[]
  /** those of `upper` come from whichever list holds them, and the server's centre list shows, too */
  allLists?: true
  /** false: the page has no centre form; what the server lays out there joins the last one */
  center?: false
  /** its statuses beyond open and audited */
  statuses?: StatusTones
  lines: LineSet[]
  /** forms and files below the lines show from the start, not only with the first line */
  whole?: true
  /**
   * presets beyond date, operator and department. Lines and save wait for its promise, so it awaits only what the
   * document is made from; defaults come when they come, through `fillEmpty`
   */
  start?(document: Rec, c: Ctx): void | Promise<void>
  /**
   * Works totals out of the lines alone, after each change of theirs and before a save. The fields that it writes, also
   * into an empty document, cannot be typed.
   */
  sum?(document: Rec): void
  /** for a header that the user types too; `edited` is the line that its editor has just saved */
  linesChanged?(document: Rec, edited?: Rec): void
  /** what a stored document needs before it is edited */
  loaded?(document: Rec): void
  /** the document stands in its form, a stored one with its lines: what follows is the user's doing */
  ready?(document: Rec): void
  /** what a change by the user brings with it, such as another counterpart; loading a document is no change */
  follows?: { what(document: Rec): unknown; then(document: Rec): void }[]
  /** listeners for the events of the form above the lines */
  formEvents?(document: Rec, fieldOf: FieldOf, awaitLines: AwaitLines): Record<string, (...payload: any[]) => void>
  /** the first rows of the view page; absent: number and status */
  head?(document: Rec): Fact[]
  /** the last word before a save; a text is shown and nothing is sent */
  check?(document: Rec): string | undefined
  /** fields of our own above the server's first list, in place of fields that it lays out by the same names */
  fieldsAboveUpper?: LayoutItem[]
  /** the form's own fields below the server's centre list, in place of fields that it lays out by the same names */
  fieldsBelowCenter?: LayoutItem[]
  /** fields of our own above the server's last list, in place of fields that it lays out by the same names */
  fieldsAboveBottom?: LayoutItem[]
  /** edits whole-document amounts; stands under the lines and gets `document`, `c` and `rests`, tells `change` */
  amounts?: Loader
  /** a part that no other kind has, under the first form; gets `document`, and in the form `edits` */
  partBelowUpper?: Loader
  /** a part that no other kind has, above the files; gets `document`, and on the view page its `host` */
  partAboveFiles?: Loader
  /** setting that switches the operator's signature */
  sign?: SettingName
  /** whether documents have files: a setting's name, or always */
  files?: SettingName | true
  /** buttons of the view page, in place of those that documents have */
  actions?: Action[]
  list: Pick<ListPage, 'filters' | 'card' | 'footer' | 'placeholder' | 'requestParams' | 'CreateParams' | 'picker'> & {
    title?: string
    /** what its confirmations call a document, where the view page's say it differently */
    moduleName?: string
    /** prohibition that hides the list's money, where it differs from the document's */
    barred?: Prohibition
    /** opens the view page from a button, too */
    detail?: true
    /** entries behind "更多", or buttons of their own */
    actions?: Action[]
  }
}

export interface LineSet {
  key: 'Details' | 'RecDetails' | 'DueDetails'
  /**
   * the entry bar; emits `GoodsDataReceive` or `DataReceive` with what was picked, `ClearDetail`, `CiteSlt`,
   * `addRow` for a line by hand, and `searching` when it begins and ends to look codes up
   */
  bar: Loader
  barProps?(document: Rec, c: Ctx): Record<string, unknown>
  /** pop-ups with `show(line, index)`; the editor emits (line, index), (null, index) or nothing */
  editor: Loader
  editorProps?(document: Rec, c: Ctx): Record<string, unknown>
  /** what the editor gets in place of the line itself; what it saves is laid over the line */
  toEditor?(line: Rec, document: Rec): Rec
  viewer: Loader
  viewerProps?(document: Rec, c: Ctx): Record<string, unknown>
  /** documents whose lines can be taken over */
  cites?: Cite[]
  toLine(picked: Rec, document: Rec): Rec
  /** true when a line that was there before has taken the new one in */
  join?(line: Rec, added: Rec, document: Rec): boolean
  card(line: Rec, on: 'form' | 'view', c: Ctx, document?: Rec): Card
  /** heading of the view page, with its sums at the right */
  heading(document: Rec, c: Ctx): Line
  /** rows under the lines */
  totals?(document: Rec, c: Ctx, on: 'form' | 'view'): Line[]
  /** what a save without lines says; absent: the set may stay empty */
  missing?: string
}

export interface Cite {
  value: string
  text: string
  when?(c: Ctx): unknown
  pick(event: string, done: Answer, document: Rec): void
  /**
   * Reads the picked document: header values and lines to take over; nothing when that failed. Without lines that are
   * new to the document nothing changes. The lines do not wait for the values of `lateHead`; a save does.
   */
  read(
    picked: Rec,
    document: Rec,
  ): Promise<{ head: Rec; lines: Rec[]; lateHead?: Promise<Rec | undefined> } | undefined>
}

/** The lines rest under `text` until `work` has brought theirs; a save waits, and is called off when it resolves false. */
export type AwaitLines = (text: string, work: Promise<boolean>) => void

/** Where the layout's item of this name shows its value from. */
export type FieldOf = (InputName: FieldName) => FieldName
