import { prohibitions, type Prohibition } from '../prohibitions'
import type { RightCode } from '../rightCodes'
import type { InPriceType, OutPriceType, SettingName, SystemSet } from '../systemSet'
import type { IdTextItem, Rec } from '../types'
import { getRequest } from './request'
import { getSystemSet, getUser, getUserData } from './session'
import { same } from './text'

const isManager = () => !!getUser().IsTeamManager
const holds = (code?: string) => !!getUserData().Permissions?.some(held => held === code)

/** Whether the user may do what the right code names. */
export const P = (code?: RightCode) => isManager() || holds(code)

/** Whether the user is barred from what the prohibition code names; without a list of rights, from everything. */
export const PJ = (code?: string) => !isManager() && (!getUserData().Permissions || holds(code))

export const isBarred = (from: Prohibition) => PJ(prohibitions[from])

/** A page's own names with their codes. */
type Codes<Code = string> = Partial<Record<string, Code>>

const mapOf = <Name extends string>(names: readonly Name[], test: (name: Name) => boolean) =>
  Object.fromEntries(names.map(name => [name, test(name)])) as Record<Name, boolean>

/** A page's action names with whether each is granted. */
export const convertRight = <Name extends string>(rightCodes: Codes<RightCode>, rightList: readonly Name[]) =>
  mapOf(rightList, name => P(rightCodes[name]))

/** A page's names for hidden values, true where the user may see them. */
export const convertProhibitRight = <Name extends string>(rightCodesJ: Codes, rightListJ: readonly Name[]) =>
  mapOf(rightListJ, name => !PJ(rightCodesJ[name]))

export const EnableModule = (code: string) => !!getUserData().EnableModules?.includes(code)

/** Whether the company runs this kind of document through the approval workflow. */
export const IsEnableApproval = (code: string) => !!getUserData().EnableApproval?.includes(code)

/** The setting as stored, to be taken as a flag. */
export function EnableSet<Name extends SettingName>(key: Name): Partial<SystemSet>[Name] | false {
  const set = getUserData().SystemSet
  return set ? set[key] : false
}

const priceSettings = {
  stockin: 'StockInPriceType',
  allocate: 'StockInPriceType',
  scrapretrofit: 'StockInPriceType',
  broughtback: 'StockInPriceType',
  stockout: 'StockOutPriceType',
  sell: 'SellPriceType',
  sellplan: 'SellPriceType',
  purchase: 'PurchasePriceType',
  purchaseplan: 'PurchasePriceType',
} as const

/** The price field of a goods record that a document of this kind takes as unit price. */
export const getPriceType = (kind: string): InPriceType | OutPriceType | undefined =>
  Object.hasOwn(priceSettings, kind) ? getSystemSet()[priceSettings[kind as keyof typeof priceSettings]] : 'PriceCost'

/** The same for a line's first price: offers and returns start at what goods are sold or bought for, not at their cost. */
export const firstPriceType = (kind: string) => getPriceType(/^(sell|purchase)/.exec(kind)?.[0] ?? kind)

type OnDefault = (found?: IdTextItem) => void

/** Asks for what the user's previous document had. */
function askPrevious(path: string, callback: OnDefault) {
  getRequest<Rec | null>(path, {}, ({ Data }) => callback(Data ? { id: Data.Id!, text: Data.Name } : undefined))
}

/** The depot that a new document starts with. Without a preset the callback never runs. */
export function getDefaultStock(callback: OnDefault, path?: string) {
  const preset = getSystemSet().BillWithDefaultStock
  if (same(preset, 1) && path) askPrevious(path, callback)
  if (same(preset, 2))
    getRequest<IdTextItem | null>('stocklist/getfirststock', { StockAttr: 0 }, ({ Data }) =>
      callback(Data ?? undefined),
    )
}

export function getDefaultProject(callback: OnDefault, path?: string) {
  if (same(getSystemSet().BillWithDefaultProject, 1) && path) askPrevious(path, callback)
}

function askFirst(path: string, callback: OnDefault) {
  getRequest<{ results?: IdTextItem[] } | null>(path, {}, ({ Data }) => callback(Data?.results?.[0]))
}

export const getDefaultInStockReason = (callback: OnDefault) => askFirst('InStockReason/all', callback)
export const getDefaultOutStockReason = (callback: OnDefault) => askFirst('OutStockReason/all', callback)
