import type { Component } from 'vue'
import type { Prohibition } from '@/common/prohibitions'
import type { RightCode, RightName } from '@/common/rightCodes'
import type { Answer, FieldName, IdTextItem, ListQuery, Option, Picker, Rec } from '@/common/types'
import type { Card, Line } from '@/components/card'
import type { PageFolder, PageHandle } from '@/shell'
import type { Pictogram, Sign } from '@/shell/glyphs'

/** The page's parameters, decoded. */
export type Params = Readonly<Record<string, string>>

/** What the functions of a declaration may ask. */
export interface Ctx {
  /** granted rights, by the names that the declaration gives them */
  R: Readonly<Partial<Record<RightName, boolean>>>
  /** the user may not see prices and amounts */
  noMoney: boolean
  noTel: boolean
  /** records of this kind are approved instead of audited */
  approval: boolean
  params: Params
  /** the page was opened to choose one record, or several with a cart */
  picking?: 'one' | 'many'
}

/** What makes up a page's `Ctx`; lists, records and documents all declare it. */
export interface Guarded {
  /** names for the right codes that the page asks; what is true is granted to everybody */
  rights?: Partial<Record<RightName, RightCode | true>>
  /** the prohibition that hides money; any of several */
  barred?: Prohibition | Prohibition[]
  /** record-kind code; decides whether records are approved or audited */
  Target?: string
  /** parameters that say which records the page is about, and travel on to the pages it opens for one of them */
  forwardedParams?: string[]
}

/* The same `Action` objects make the buttons of a list row and the footer of the view page. */

/** Where an action runs: a list, or the view page of the one record. */
export interface ActionHost {
  del(record: Rec): void
  modify(record: Rec): void
  auditing(record: Rec): void
  unAuditing(record: Rec): void
  /** a list opens the view page; on a view page nothing happens */
  goDetail(record: Rec): void
  /** takes the answer of an opened page, or JSON text of the changed record */
  modifyCb: Answer
  /** the record no longer belongs here: its row leaves, its view page closes */
  delData(gid: string): void
  reload(): void
}

export interface Action<R extends Rec = Rec> {
  text: string | ((c: Ctx, record: R) => string)
  /** shown in the footer of a view page */
  glyph?: Pictogram | Sign
  when?(record: R, c: Ctx): unknown
  /** `view`: only in the footer of a view page, `row`: only in a list */
  only?: 'view' | 'row'
  run: 'del' | 'modify' | 'goDetail' | 'auditing' | 'unAuditing' | ((record: R, host: ActionHost, c: Ctx) => void)
}

/** `loadCustomerClass`, `bindDepartment` and the like; resolves false after a failure. */
export type TreeLoader = (done: (nodes: IdTextItem[]) => void) => Promise<boolean>

/**
 * One entry of the filter bar. What the first query holds under `key` is shown as chosen, with the text that the
 * opener gave under the matching name ("CustomerClassId": "CustomerClassName").
 */
export type Filter = { title: string; when?(c: Ctx): unknown } & (
  { key: string; options: Option[] } | { key: string; pick: Picker } | { key: string; tree: TreeLoader } | Panel
)
/**
 * Rows under one title. What is picked there is kept and marks the title; "确定" and "重置" query. A panel of nothing
 * but checks has no buttons and queries at each tap.
 */
export interface Panel {
  panel: PanelRow[]
  /** what the left button says in place of "重置" */
  reset?: string
  /** every pick queries by itself */
  atOnce?: true
  /** its picks count only from "确定" on; absent: they also go out with a choice in the bar's other filters */
  waits?: true
  /** what the bar sends for the panel while nothing is picked; absent: what is usual for each row */
  sends?: ListQuery
  /** only "确定" marks the title, also for these keys of the bar's other filters */
  markedWith?: string[]
}
export type PanelRow = {
  label: string
  key: string
  /** what resetting goes back to; the first query holds it as well */
  usual?: string
} & ({ is: 'date' | 'check' } | { is: 'options'; options: Option[] } | PickRow)
export type PickRow = {
  is: 'pick'
  /** what else a choice sets, by key of the query; asked with an empty record when the choice is cleared */
  brings?(picked: Rec): Record<string, Picked>
} & (
  | { pick: Picker; sends?: undefined }
  /** what other rows hold under these keys is preset in the picker */
  | { pick(event: string, done: Answer, presets: Rec): void; sends: string[] }
)
export interface Picked {
  id: number | string | boolean
  text: string
}

export interface ListPage<R extends Rec = Rec> extends Guarded {
  /** display name: "确定要删除该…吗？", "新建…" */
  moduleName: string
  /** the page's title; absent: what the opener sent as `t`, else that of the page map */
  title?: string
  /** entity base path */
  baseApi: string
  /** operations that are not called as usual, above all `list` */
  apiList?: { list?: string; auditing?: string; unauditing?: string }
  placeholder?: string
  /** false: there is no search bar */
  search?: false
  /** false: the search text is not scanned */
  scan?: false
  /** sends the search text under this name instead of `Vague` */
  searchKey?: FieldName
  /** records are created by a plus in the search bar, in place of the floating button */
  showPlus?: true
  /** folder of the create and view pages; absent: the list's own */
  basePath?: PageFolder
  /** brings all rows at once, in place of paged requests; nothing after a failure */
  loadAll?(params: Params): Promise<R[] | undefined>
  /** the first query; `preset` is the record that the opener sent as `p` */
  requestParams?(params: Params, preset: Rec): ListQuery
  /** what a new record starts with; reads the query in force and the names of the records that it filters by */
  CreateParams?(query: ListQuery, params: Params, names: Readonly<Record<string, string>>): Rec | undefined
  filters?: Filter[]
  /** hears of all rows that are held whenever some have come, to read what they do not tell */
  loaded?(rows: R[], page: PageHandle): void
  /** the rows that stand for one loaded record; absent: the record itself */
  rows?(record: R): Rec[]
  card(record: R, c: Ctx): Card
  /** takes taps on the picture; without it they belong to the row */
  tapPicture?(record: R): void
  /** whether a changed record still belongs here by the query in force; one that does not leaves the list */
  keeps?(record: R, query: ListQuery): unknown
  /** buttons under a row, in screen order */
  actions?: Action<R>[]
  /** a tap on a row while nothing is being chosen; absent: the view page opens; false: rows are not tapped */
  tap?: false | ((record: R, host: ActionHost, c: Ctx) => void)
  /** whether rows end with an arrow; absent: those do that can be tapped */
  arrow?: boolean
  /** present: the page also serves as a picker when it is opened with `cb` */
  picker?: PickerRules<R>
  /** buttons at the bottom, for the record that the list was opened with as `d`; it holds the rows as `Details` */
  forAll?: Action[]
  /** sums over the loaded rows, fixed at the bottom */
  footer?(rows: R[], c: Ctx): Line
}

export interface PickerRules<R extends Rec = Rec> {
  /** false: never offers "空选择"; a function draws it as a row of the list */
  emptyChoice?: false | ((empty: Rec) => Card)
  /** `mode` decides also when nobody waits for an answer */
  always?: true
  /** a bar of their own under each row, while one is being chosen */
  actions?: Action<R>[]
  /** which mode the parameters ask for; absent: "one"; for `m` "true" it is "many", and none without a cart */
  mode?(params: Params): Ctx['picking']
  /** who can be chosen; absent: whoever is not stopped. The others open their view page */
  may?(record: R, c: Ctx): unknown
  /** what a single choice answers; absent: the row as it came */
  answer?(record: R, c: Ctx): unknown
  cart?: Cart<R>
  /** reads what the chosen records lack and makes the answer, always a list; without a result the picker stays as it is */
  complete?(chosen: Rec[]): Promise<Rec[] | undefined>
}

export interface Cart<R extends Rec = Rec, L extends Rec = Rec> {
  /** "已选员工" */
  title: string
  /** what an empty cart says */
  none: string
  /** who can be added; absent: as for a single choice */
  may?(record: R, c: Ctx): unknown
  /** a record is in the cart at most once; a second tap takes it off, or opens its line in the editor */
  once?: true
  /** stands on rows that are not in the cart; absent: a green plus */
  mark?: 'box' | 'bluePlus'
  line?(record: R, c: Ctx): L
  /** adds a line to one that the cart holds already; false when it is something else */
  join?(held: L, added: L): boolean
  card(line: L, c: Ctx): Card
  /** a pop-up that is asked before a line is added, and again at a tap on the line */
  editor?: {
    component: () => Promise<{ default: Component }>
    props?(c: Ctx): Record<string, unknown>
    /** the event that it emits; absent: `DataReceive` */
    event?: string
  }
  /** false: its lines have no "删除" */
  removes?: false
  /** stands under each line in the cart and edits its `line` */
  extra?: Component
  /** the last word before the cart is answered: a text is shown and the list stays */
  check?(lines: L[], c: Ctx): string | undefined | false
  /** beside the cart's icon */
  total?(lines: L[], c: Ctx): string
}

/** A page that serves several lists by its parameters declares a function. */
export type ListDeclaration = ListPage | ((params: Params) => ListPage)
