import type { RightCode } from '@/common/rightCodes'
import type { SettingName } from '@/common/systemSet'
import type { Body, FieldName, Option, Picker, Rec } from '@/common/types'
import type { StatusPlace } from '@/common/globals'
import type { Line, Piece, Tone } from '@/components/card'
import type { PagePath, PathIn } from '@/shell'
import type { ActionHost, Ctx } from '../types'
import type { ActionName } from './actionNames'
import type { Status } from './status'

export type { ActionName }

/** All that differs between service and installation orders. Nothing else asks which of them it has. */
export interface OrderKind {
  /** sent to the pages that serve both */
  bt: 0 | 1
  /** what the pickers and pages that don't read `bt` are sent instead */
  selectors: { fileTypes: Rec; progress: Rec; signIn?: object; appointment?: Rec }
  api: 'service' | 'install'
  folder: '/pages/services/' | '/pages/installs/'
  /** 操作成功！服务工单转入"待结算"状态！ */
  noun: '服务工单' | '安装单'
  /** in questions about one order: 确定要完工该服务单吗？ */
  one: '服务单' | '安装单'
  entity: 'ServiceList' | 'InstallList'
  materialEntity: string
  /** stores the customer's signature */
  signPath: string
  /** start of the right codes whose ends both kinds share */
  right: 'fw_' | 'az_'
  /** event name that the step pages are given */
  cb: string
  /** told after an order went to other people */
  transferred: string
  /** shown while a return visit is being closed */
  visiting: string
  statusMap: Record<string, StatusPlace | undefined>
  tone(status: unknown): Tone
  /** the sorts of orders: a drop-down of the search bar, and the start of a card */
  sort: { title: string; key: string; name: FieldName; pick: Picker }
  /** small marks at the end of a card's title */
  flags(order: Rec): Piece[]
  /** the card's lines below its title */
  card(order: Rec, c: Ctx, has: (part: CardPart) => boolean): Line[]
  statuses(): Option[]
  /** their places are the numbers that openers send as `dt` */
  tags: string[]
  /** its lists ask for staff by id as well as by name */
  staffIds?: true
  /** where a reject can send the order, by the status that it then takes */
  earlierSteps(order: Rec): Option[]
  /** pages that each kind has under a name of its own; relative to `folder` */
  pages: { assign(order: Rec, list?: string): OrderPage; progress(order: Rec): OrderPage }
  /** only a technician's order can be handled and completed */
  handledByTechnician: boolean
  intake: Intake
  machines: Machines
  detail: Detail
  /** fields of the settlement about warranty and handover */
  settles: FieldName[]
  /** the settlement's fees lead to the lines that they come from */
  feesOpenLines?: true
  /** the setting that asks for a sign-in on site before the handling */
  signInSetting?: SettingName
  /** what the parts and consumables of an order are called */
  materials: '备件/耗材' | '材料/配件'
  lines: Lines
}

/** How a kind's service items and materials are added. */
export interface Lines {
  /** who pays for new lines, and their depot, follow the company's settings and the order's warranty */
  presets?: true
  /** an order for a machine that has come back takes no new service items from their list */
  locksRepairs?: true
  /** gathered service items show their amounts as they will be sent: 30.00, not 30 */
  showsItemsAsHeld?: true
}

/** How orders of a kind are taken in and changed. */
export interface Intake {
  /** name of the server's layout */
  layout: string
  /** title of the page that changes a stored order */
  changing: string
  /** fields of the first form */
  upper: FieldName[]
  /** heading and hint of the text about a machine */
  text: string
  files: string
  /** that text and the remark are headed as the layout says */
  titledByLayout?: true
  /** that text can be chosen from known faults */
  picksFaults?: true
  /** of a picked machine it is asked whether it has come back after a repair */
  asksLastRepair?: true
  /** sent with each machine line */
  IsInstall: boolean
  /** what a new machine line holds in place of empty texts */
  newLine?: Rec
  /** the order itself names its technicians and collaborators */
  namesPeople?: true
  /** where a new order can be sent at once; absent: all take the same way */
  firstSteps?(): Option[]
}

/** How the machines of a stored order show on their own pages. */
export interface Machines {
  /** a row ends in the text about the machine, or in the dates when it was made and installed */
  rowEnd: 'text' | 'dates'
  /** the order's main machine has a badge */
  marksMain?: true
  /** 返修 can be ticked in the form */
  entersRepair?: true
}

/** What a kind's detail page shows and offers. Actions stand by their names in the catalogue, in screen order. */
export interface Detail extends Pick<Place, 'wording'> {
  /** name of the server's layout */
  layout: string
  /** fields of the machine that are not told again behind 显示更多, beside those of both kinds */
  own: FieldName[]
  /** customer, contact and address have rows as the layout names them, or as the order holds them */
  customerRows: 'laidOut' | 'held'
  /** who made the order, and when, stands behind 显示更多 */
  foldsMaker?: true
  /** the title bar's menu, for the order as the page was opened with it */
  menu(order: Rec): ActionName[]
  /** by status; without operations there is no button 更多 */
  offers: Record<string, { buttons: Names; more?: Names } | undefined>
}
export type Names = ActionName[] | ((order: Rec) => ActionName[])

export type OrderPage = [path: PagePath | PathIn<OrderKind['folder']>, query: Record<string, unknown>]

/** Lines of an order's card that only some lists show; `anyNumber`: even the shortest telephone number dials. */
export type CardPart = 'status' | 'test' | 'offer' | 'quality' | 'steps' | 'price' | 'anyNumber'

/** Where an action is started: a work list, or the detail page. */
export interface Place {
  kind: OrderKind
  host: ActionHost
  /** name of the work list's step */
  list?: string
  wording?: Wording
  /** why an action that is offered here cannot be done with this order now */
  refusal?(name: ActionName, order: Rec): string | undefined
  /** what happens after a move to another status; absent: the row leaves and the next list is offered */
  moved?(changed: Rec | undefined): void
}

/** What one list or detail page words or spells unlike the others. */
export interface Wording {
  /** shown while an order is being completed */
  completing?: string
  /** refuses the handling before a sign-in on site */
  notSignedIn?: string
  signPath?: string
}

/** Something that can be done with an order. */
export interface OrderAction {
  /** what the button says, where it is not the action's name */
  text?(order: Rec): string
  /** end of the right code, or a whole one; any of several; absent: everybody may */
  right?: OrderRight | OrderRight[] | RightCode | ((order: Rec) => string)
  /** what it needs wherever it is offered; for which statuses that is, each list and detail page says itself */
  when?(order: Rec, kind: OrderKind): unknown
  /** `f` is the read-only flag that some places send to the order's sub-pages */
  run(order: Rec, at: Place, f?: ReadOnly): unknown
}
export type ReadOnly = 'true' | 'false'

/** A move to another status: question, overlay, one request. */
export interface Transition {
  /** as that of a `StepRequest` */
  path: string
  ask: string
  busy: string
  /** absent: the order's Gid as `ids` */
  body?: Body
  /** in place of what the place does after a move */
  done?(order: Rec, at: Place): void
}

/** One list of orders that wait for the same step. Actions stand by their names in the catalogue, in screen order. */
export interface WorkList extends Pick<Place, 'wording' | 'refusal'> {
  kind: OrderKind
  /** name of the step, which the back end knows as `DataType`; absent: all orders */
  step?: string
  /** statuses that belong here: an order that has left them leaves the list; absent: none leaves */
  at?: Status[]
  /** drop-downs and panel rows of the search bar beside those that all lists have */
  search?: SearchPart[]
  card?: CardPart[]
  /** left of 操作 and 更多, each with the orders that show it */
  buttons: Partial<Record<ActionName, true | ((order: Rec) => boolean)>>
  operate?: ActionName[]
  more: ActionName[]
  /** of the actions above, those that open read-only; or the flag that each sends */
  readOnly?: ActionName[] | Partial<Record<ActionName, ReadOnly>>
  /** whoever may do one of these sees the buttons even when both menus are empty; else nobody does */
  barWithoutMenu?: ActionName[]
}
export type SearchPart = 'status' | 'tag' | 'test' | 'progress' | 'quality' | 'posted'

/** How a step page ends after its request has succeeded. */
export interface StepResult {
  toast?: string
  /** what the opener hears: the order left its status, changed, or has to be read again */
  answer?: { gone: unknown } | { order: Rec } | { reread: unknown }
  /** absent: back at once; else the list of the order's new status is offered, or a notice is shown, before that */
  then?: 'offer' | { notice: string }
}

export interface StepRequest {
  /** follows the kind's own ("cancel"), unless it is whole ("Service/ModifyProgress") */
  path: string
  body: Body | unknown[]
  /** a second request, which may depend on the order as the first has left it */
  next?(changed: Rec | undefined): StepRequest | undefined
}

/** The request of a step page, with how the page ends. */
export type Step = StepRequest & StepResult

/** What follows "fw_" or "az_" in a right code. */
export type OrderRight<Code = RightCode> = Code extends `${OrderKind['right']}${infer End}` ? End : never
