/*
 * Mounts the box that adds goods by code or cites other documents, with a stubbed back end that
 * answers by address: units for `GoodsUnit`, otherwise the catalogue. The listeners write each
 * event with a short name into `heard`, so a test can check both what was emitted and that nothing
 * else was.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick, ref, type App } from 'vue'
import type { Rec } from '@/common/types'
import type { Opening } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'
import GoodsSelectedBox from './GoodsSelectedBox.vue'

/**
 * The first number is the beginning of the second, so a match on part of the number would bring in
 * both.
 */
const catalogue = [
  { Id: 1, GoodsNo: 'HP001', BarCode: '690001', Name: '硒鼓' },
  { Id: 2, GoodsNo: 'HP0012', BarCode: '690002', Name: '墨粉' },
]
/**
 * The base unit stands second on purpose: taking simply the first would give 8 instead of the
 * expected 9.
 */
const units = [
  { Id: 8, IsBase: 0 },
  { Id: 9, IsBase: 1 },
]
const heard: unknown[][] = []
let app: App | undefined

beforeEach(() => {
  heard.length = 0
  // the search of the list finds parts of words, too
  vi.stubGlobal('fetch', async (address: string) => ({
    status: 200,
    json: async () => ({ Data: address.includes('GoodsUnit') ? units : { Collection: catalogue } }),
  }))
})
afterEach(() => {
  app?.unmount()
  document.body.innerHTML = ''
})

function mount(props: Rec = {}) {
  const root = document.body.appendChild(document.createElement('div'))
  const listen = (name: string) => (payload: unknown) => heard.push([name, payload])
  app = createApp(GoodsSelectedBox, {
    ...props,
    onGoodsDataReceive: listen('goods'),
    onCiteSlt: listen('cite'),
  })
  app.provide(pageKey, { popups: [], isTop: ref(true), isHeld: ref(false) } as unknown as Opening)
  app.mount(root)
  return root
}

async function search(root: HTMLElement, code: string) {
  const field = root.querySelector('input')!
  field.value = code
  field.dispatchEvent(new Event('input'))
  root.querySelector('form')!.dispatchEvent(new Event('submit'))
  // Submitted again while the first search is still under way; the tests expect a single event all
  // the same.
  root.querySelector('form')!.dispatchEvent(new Event('submit'))
  await nextTick()
  // The status element marks a running search. The tick before lets it be drawn, or this wait
  // could end at once.
  await vi.waitUntil(() => !root.querySelector('[role=status]'), 10_000)
  return field.value
}

// The first code differs from `HP001` in case only, the second is found by its bar code.
test.each([
  ['hp001', 1],
  ['690002', 2],
])('the code %s brings in just the goods that carry it, once', async (code, Id) => {
  expect(await search(mount(), code)).toBe('')
  expect(heard).toEqual([['goods', [expect.objectContaining({ GoodsId: Id, GoodsUnitId: 9, Qty: 1 })]]])
})

test('a code that no goods carry brings in nothing and stays in the field', async () => {
  // `HP00` is part of both numbers but equal to neither.
  expect(await search(mount(), 'HP00')).toBe('HP00')
  expect(heard).toEqual([])
})

test('a short code is found far behind the goods that only resemble it', async () => {
  // The numbers 70 to 7449 all begin with 7, and the only exact one is the last of 451 rows.
  const rows = [...Array.from({ length: 450 }, (_, Id) => ({ Id, GoodsNo: `7${Id}` })), { Id: 999, GoodsNo: '7' }]
  vi.stubGlobal('fetch', async (address: string) => {
    if (address.includes('GoodsUnit')) return Response.json({ Data: [] })
    // this back end has a page size of its own
    const from = (Number(/PageIndex=(\d+)/.exec(address)![1]) - 1) * 100
    // At 100 rows a page the match comes on the fifth, after 400 others. A search that took a page
    // shorter than it asked for as the last would miss it.
    return Response.json({ Data: { Collection: rows.slice(from, from + 100), TotalCount: rows.length } })
  })
  await search(mount(), '7')
  expect(heard).toEqual([['goods', [expect.objectContaining({ GoodsId: 999 })]]])
})

const purchase = { value: '1', text: '采购单' }
const sellReturn = { value: '2', text: '销售退货单' }
// The switch counts as a boolean and as the text `'true'`; a list without the switch offers
// nothing.
test.each([
  ['nothing to cite', { ShowCite: true, CiteList: [] }, false, undefined],
  ['citing switched off', { CiteList: [purchase] }, false, undefined],
  ['one kind, cited at once', { ShowCite: true, CiteList: [purchase] }, true, undefined],
  ['several kinds to choose from', { ShowCite: 'true', CiteList: [purchase, sellReturn] }, true, sellReturn],
])('%s', async (_, props, isOffered, choice) => {
  const root = mount({ CiteName: '引用单据', ...props })
  const tap = (text: string) =>
    [...root.querySelectorAll<HTMLElement>('span')].find(e => e.textContent === text)?.click()
  expect(root.textContent!.includes('引用单据')).toBe(isOffered)
  tap('引用单据')
  await nextTick()
  if (choice) tap(choice.text)
  // A single kind is emitted on the first tap, while several need a second tap on the kind's own
  // text.
  expect(heard).toEqual(isOffered ? [['cite', choice ?? purchase]] : [])
})
