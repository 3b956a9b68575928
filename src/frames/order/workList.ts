/*
 * Turns the declaration of an order step into a list page: its query, search bar, cards and
 * buttons. `declare` puts the parts together from the page's parameters, and `extend` may replace
 * the result. Label, conditions and effect of a button come from the catalogue; the list adds
 * which names appear and for which orders.
 */
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { listPage } from '../list'
import type { Action, ActionHost, Ctx, ListPage, Params } from '../types'
import { orderTitle, priceBars } from './cards'
import { isOffered, labelOf, may, openMenu, run } from './catalogue'
import { searchBar, tagValue } from './search'
import { hasStatus } from './status'
import type { ActionName, Place, WorkList } from './types'

/** The page that lists the orders of one step. `extend` adds what only that list needs. */
export const workList = (list: WorkList, extend?: (page: ListPage, params: Params) => ListPage) =>
  listPage(params => {
    const page = declare(list, params)
    return extend?.(page, params) ?? page
  })

function declare(list: WorkList, params: Params): ListPage {
  const { kind, step: DataType = '', at } = list
  // `dt` is text, so "0" counts as given too and reaches `tagValue` as the number 0.
  const tag = params.dt ? { TagType: tagValue(kind, Number(params.dt)) } : {}
  return {
    moduleName: kind.noun,
    baseApi: kind.api,
    barred: priceBars,
    placeholder: '输入单据编号、客户、机器',
    requestParams: () => ({ DataType, SortField: 'ArrayTimeTamp', SortOrder: 'desc', ...tag }),
    filters: searchBar(kind, list.search),
    card: (order, c) => cardOf(list, order, c),
    keeps: at && (order => hasStatus(order, ...at)),
    actions: buttonsOf(list),
  }
}

/**
 * A listed 'price' is still left out under `noMoney`; a card that lists 'status' shows the badge
 * in place of the flags.
 */
function cardOf({ kind, card = [] }: WorkList, order: Rec, c: Ctx): Card {
  const badge = { t: order.CurStatusName, badge: kind.tone(order.CurStatus) }
  return {
    lines: [
      [orderTitle(kind, order), card.includes('status') ? badge : kind.flags(order)],
      ...kind.card(order, c, part => card.includes(part) && !(part === 'price' && c.noMoney)),
    ],
  }
}

/** The step's own buttons, then the menus. Without an entry in either menu most lists show none of them. */
function buttonsOf(list: WorkList): Action[] {
  const { kind, buttons, operate = [], more, readOnly = [], barWithoutMenu = [], wording, refusal } = list
  const placeOf = (host: ActionHost): Place => ({ kind, host, list: list.step, wording, refusal })
  // An array gives its names the text 'true'; otherwise the value kept under the name is passed on
  // as it is.
  const f = (name: ActionName) =>
    Array.isArray(readOnly) ? (readOnly.includes(name) ? 'true' : undefined) : readOnly[name]

  const hasEntries = (names: ActionName[]) => (order: Rec) => names.some(name => may(name, order, kind))
  // Names in `barWithoutMenu` open no menu but keep the buttons: with both menus empty for an
  // order, one of them passing `may` is enough.
  const hasBar = hasEntries([...operate, ...more, ...barWithoutMenu])

  function isFor(name: ActionName, order: Rec) {
    const test = buttons[name]
    return test === true || !!test?.(order)
  }

  const button = (name: ActionName): Action => ({
    text: (_, order) => labelOf(name, order),
    when: order => isFor(name, order) && isOffered(name, order, kind) && hasBar(order),
    run: (order, host) => run(name, order, placeOf(host), f(name)),
  })
  const menu = (text: string, names: ActionName[], awaitsConfirmation = false): Action => ({
    text,
    when: hasEntries(names),
    run: (order, host) => openMenu(names, order, placeOf(host), { awaitsConfirmation, f }),
  })
  // Key order is screen order, so the order in which a list writes its `buttons` matters.
  const names = Object.keys(buttons) as ActionName[]
  return [...names.map(button), menu('操作', operate, true), menu('更多', more)]
}
