import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick, ref, type App } from 'vue'
import { isAsking, showActionSheet } from '@/common/utils/feedback'
import type { Rec } from '@/common/types'
import type { Opening } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'
import GoodsDetailEdit from './GoodsDetailEdit.vue'

/**
 * `vi.mock` is moved above the imports, so the array that its factory fills has to be hoisted as
 * well.
 */
const { opened } = vi.hoisted(() => ({ opened: [] as { target: string; answer(json?: string | null): void }[] }))
vi.mock(import('@/shell/stack'), async original => ({
  ...(await original()),
  // `push` returns the new length, so the comparison holds each time and the editor hears that the
  // page was opened.
  openPage: (target, answer) => opened.push({ target, answer: answer! }) > 0,
}))
vi.mock(import('@/common/utils/feedback'), async original => ({ ...(await original()), showActionSheet: vi.fn() }))

/** Answers of the back end wait here until a test lets them come. */
const waiting: (() => void)[] = []
const units = [
  { Id: 7, UnitName: '个', IsBase: 1, PriceCost: 4 },
  { Id: 8, UnitName: '箱', IsBase: 0, PriceCost: 40 },
]
const heard: unknown[][] = []
let app: App | undefined

beforeEach(() => {
  // Emptied in place, because the mocks and listeners keep hold of these same arrays.
  opened.length = waiting.length = heard.length = 0
  vi.stubGlobal('fetch', async () => {
    await new Promise<void>(resolve => waiting.push(resolve))
    return { status: 200, json: async () => ({ IsError: false, Data: units }) }
  })
})
afterEach(() => {
  app?.unmount()
  document.body.innerHTML = ''
})

/**
 * A timer fires only after the pending promise callbacks, so what follows a released answer has
 * run by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))
async function answer() {
  while (waiting.length) waiting.shift()!()
  await settled()
}

/** Closes the one dialog that there must be. */
async function dismiss(message: string) {
  // A closed dialog may stay in the document hidden, so only visible ones count.
  const dialogs = () =>
    [...document.querySelectorAll<HTMLElement>('.van-dialog')].filter(d => d.style.display !== 'none')
  await vi.waitUntil(() => dialogs().length, 10_000)
  expect(dialogs().map(d => d.querySelector('.van-dialog__message')!.textContent)).toEqual([message])
  dialogs()[0]!.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  // Without waiting for the closing, a second `dismiss` could find the old dialog and take it for
  // a new one.
  await vi.waitUntil(() => !isAsking() && !dialogs().length, 10_000)
}

const goods = { GoodsGid: 'g', GoodsUnitId: 8, UnitName: '箱', Qty: 2, Price: 30, Total: 60 }

async function open(line: Rec = goods, props: object = {}) {
  const root = document.body.appendChild(document.createElement('div'))
  app = createApp(GoodsDetailEdit, {
    targetType: 'stockin',
    ShowSn: true,
    ...props,
    // Keeps the whole argument list, so an event without arguments shows up as `[]`.
    onGoodsEditDataReceive: (...payload: unknown[]) => heard.push(payload),
  })
  app.provide(pageKey, { popups: [], isTop: ref(true), isHeld: ref(false) } as unknown as Opening)
  const editor = app.mount(root) as unknown as { show(line: Rec, index: number): void; close(): void }
  editor.show(line, 3)
  await nextTick()
  const button = (text: string) => [...root.querySelectorAll('button')].find(b => b.textContent!.trim() === text)!
  const type = (hint: string, text: string) => {
    const field = root.querySelector<HTMLInputElement>(`[placeholder="${hint}"]`)!
    field.focus()
    field.value = text
    field.dispatchEvent(new Event('input'))
  }
  return { root, editor, button, type }
}

test('hands back what was saved, removed or only closed, and never touches the line itself', async () => {
  const { editor, button, type } = await open()
  type('请输入单价', '25')
  button('保存').click()
  button('保存').click()
  await nextTick()
  // Two taps give one save: 2 × 25 = 50 at index 3, then the bare event of the closing.
  expect(heard).toEqual([[expect.objectContaining({ Price: 25, Total: 50, Qty: 2 }), 3], []])

  heard.length = 0
  editor.show(goods, 1)
  button('删除').click()
  await nextTick()
  expect(heard).toEqual([[null, 1], []])

  heard.length = 0
  editor.show(goods, 1)
  await nextTick()
  type('请输入单价', '1')
  editor.close()
  editor.close()
  await nextTick()
  // The typed price 1 is dropped, and closing twice is told once.
  expect(heard).toEqual([[]])
  expect(goods.Price).toBe(30)
})

test('a wrong amount is told once and keeps the sheet open, also at the next tap', async () => {
  const { button, type } = await open({ ...goods, TaxRate: 0.1 }, { ShowTax: true, ShowDis: true })
  type('请输入单价', '-5')
  button('保存').click()
  await dismiss('输入单价必须大于0！')
  button('保存').click()
  await dismiss('输入单价必须大于0！')
  type('请输入单价', '5')
  // The price is valid by now, so the check gets as far as the discount, where 8 exceeds 1.
  type('如0.8表示8折', '8')
  button('保存').click()
  await dismiss('折扣不能大于1，如0.8表示8折！')
  expect(heard).toEqual([])
})

test.each([
  ['its own unit', 8, { GoodsUnitId: 8, UnitName: '箱' }],
  ['the base unit when its own is gone', 99, { GoodsUnitId: 7, UnitName: '个' }],
  ['the base unit when it had none', '', { GoodsUnitId: 7, UnitName: '个' }],
])('an opened line has %s', async (_, GoodsUnitId, unit) => {
  const { button } = await open({ ...goods, GoodsUnitId })
  await answer()
  button('保存').click()
  // A unit put in for a missing one leaves the price alone: 30 stays, though the base unit's
  // `PriceCost` is 4.
  expect(heard[0]![0]).toMatchObject({ ...unit, Price: 30 })
})

// The units list 箱 at 40, so a price of 30 shows that choosing the same unit again did not fetch
// its price.
test.each([
  ['another unit brings its price', '个', 4],
  ['its own unit again keeps the price of the line', '箱', 30],
])('%s', async (_, unit, Price) => {
  const { button } = await open(goods, { targetType: 'disassembling' })
  vi.mocked(showActionSheet).mockResolvedValueOnce(unit)
  button('箱').click()
  await answer()
  button('保存').click()
  expect(heard[0]![0]).toMatchObject({ UnitName: unit, Price })
})

test('answers for a line that is no longer open are dropped', async () => {
  // Unit 99 is not among the units, so a late answer would have a reason to change the line.
  const { editor, button } = await open({ ...goods, GoodsUnitId: 99, Sn: 'A&1,B#2' })
  button('编辑').click()
  const { target, answer: answerSn } = opened[0]!
  // Unencoded, the `&` and `#` would cut the serial numbers short in the address.
  expect(new URLSearchParams(target.split('?')[1]).get('Sn')).toBe('A&1,B#2')

  editor.show(goods, 0)
  answerSn('["X"]')
  await answer()
  button('保存').click()
  // Neither the serial number X nor the base unit 7 has reached the line opened second.
  expect(heard[0]).toEqual([goods, 0])
})
