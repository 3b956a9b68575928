import { deviceStore, stored } from '@/platform/store'
import { target, type Target } from '@/shell/target'
import { openFigures, openGroups, type Entry, type Figure, type ShownEntry } from './entries'
import { getMemberId, getUser } from './utils/session'

/** What a user has put on the workbench, by page. It belongs to the person and the phone, so it outlives the session. */
const choice = (name: string) => {
  // members are numbered within their company
  const key = () => `${name}.${getUser().TeamId ?? ''}.${getMemberId() ?? ''}`
  return {
    read: () => stored<string[]>(deviceStore.get(key())),
    store: (entries: Entry[]) => deviceStore.set(key(), JSON.stringify(entries.map(entry => entry.page))),
    /** back to what everybody starts with */
    forget: () => deviceStore.set(key(), ''),
  }
}

export const functionChoice = choice('functions')
export const figureChoice = choice('figures')

const usualFunctions: Target[] = [
  '/pages/services/handle',
  '/pages/services/dispatch',
  '/pages/services/create',
  '/pages/services/query',
  '/pages/installs/handle',
  '/pages/customers/customer/index',
  '/pages/customers/device/index',
  '/pages/stocks/currentstock/currentstock',
  '/pages/oa/check/location',
  '/pages/public/staging/pending',
  '/pages/stocks/stockout/stockout',
  '/pages/stocks/broughtback/broughtback',
  '/pages/stocks/stockin/stockin',
  '/pages/sells/sell/index',
  '/pages/purchases/purchase/index',
  '/pages/financial/receivable/index',
  '/pages/oa/task/index',
  '/pages/stats/stat',
  '/pages/public/notice/notice',
]

const usualFigures: Target[] = [
  target('/pages/services/handle', { dt: 1 }),
  '/pages/services/dispatch',
  target('/pages/services/handle', { dt: 2 }),
  target('/pages/services/handle', { dt: 3 }),
  target('/pages/services/handle', { dt: 4 }),
  target('/pages/services/handle', { dt: 5 }),
  target('/pages/installs/handle', { dt: 1 }),
  '/pages/public/staging/pending',
]

const pick = <T extends Entry>(pages: string[], from: T[]) =>
  pages.flatMap(page => from.find(entry => entry.page === page) ?? [])

/** The functions on the workbench, in the user's order; until they choose, those that most people use. */
export function chosenFunctions(): ShownEntry[] {
  const open = openGroups().flatMap(group => group.entries)
  const chosen = functionChoice.read()
  return chosen ? pick(chosen, open) : [...new Set([...pick(usualFunctions, open), ...open])].slice(0, 11)
}

/** What can be counted, the most pressing first. */
export function figuresToChoose(): Figure[] {
  const open = openFigures()
  return [...new Set([...pick(usualFigures, open), ...open])]
}

/** Until the user chooses: the first that the role allows. */
export function chosenFigures(): Figure[] {
  const open = figuresToChoose()
  const chosen = figureChoice.read()
  return chosen ? open.filter(entry => chosen.includes(entry.page)) : open.slice(0, usualFigures.length)
}
