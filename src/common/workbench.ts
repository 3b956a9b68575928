import { deviceStore, stored } from '@/platform/store'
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

const usualFunctions = [
  'services/handle',
  'services/dispatch',
  'services/create',
  'services/query',
  'installs/handle',
  'customers/customer/index',
  'customers/device/index',
  'stocks/currentstock/currentstock',
  'oa/check/location',
  'public/staging/pending',
  'stocks/stockout/stockout',
  'stocks/broughtback/broughtback',
  'stocks/stockin/stockin',
  'sells/sell/index',
  'purchases/purchase/index',
  'financial/receivable/index',
  'oa/task/index',
  'stats/stat',
  'public/notice/notice',
].map(page => '/pages/' + page)

const usualFigures = [
  'services/handle?dt=1',
  'services/dispatch',
  'services/handle?dt=2',
  'services/handle?dt=3',
  'services/handle?dt=4',
  'services/handle?dt=5',
  'installs/handle?dt=1',
  'public/staging/pending',
].map(page => '/pages/' + page)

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
