/*
 * Mounts the box under a parent that keeps its value in a ref, so a change travels the whole way:
 * DOM event, onChange, ref, and back as the value property. Vue redraws later than the event,
 * hence the tick awaited before the box is read. One app is mounted per test and the hook removes
 * it.
 */
import { afterEach, expect, test } from 'vitest'
import { createApp, h, nextTick, ref, type App } from 'vue'
import NumberBoxMin from './NumberBoxMin.vue'

let app: App
afterEach(() => app.unmount())

function mount(start: unknown, limits = {}) {
  const qty = ref(start)
  const root = document.createElement('div')
  app = createApp(() =>
    h(NumberBoxMin, { value: qty.value as number, ...limits, onChange: (value: number) => (qty.value = value) }),
  )
  app.mount(root)
  const input = root.querySelector('input')!
  const [less, more] = root.querySelectorAll('button')
  const type = async (text: string) => {
    input.value = text
    input.dispatchEvent(new Event('input'))
    await nextTick()
  }
  const leave = async () => {
    // The root is never attached to the document, so leaving the box has to be imitated by an
    // event.
    input.dispatchEvent(new Event('blur'))
    await nextTick()
  }
  return { qty, input, less, more, type, leave }
}

test('a half typed number stays as it is typed, and is a number once left', async () => {
  const { qty, input, type, leave } = mount(2)
  await type('1.')
  expect([qty.value, input.value]).toEqual([1, '1.'])
  await type('1.50')
  expect([qty.value, input.value]).toEqual([1.5, '1.50'])
  await leave()
  expect(input.value).toBe('1.5')
})

// Text without a number brings back the 2 it started with. -3 is raised to 0 although no minimum
// is passed, and 500 is cut to the maximum of 99.
test.each([
  ['', 2],
  ['abc', 2],
  ['-3', 0],
  ['500', 99],
])('"%s" left in the box makes it %s', async (text, result) => {
  const { qty, input, type, leave } = mount(2, { max: 99 })
  await type(text)
  await leave()
  expect([qty.value, input.value]).toEqual([result, String(result)])
})

test('steps keep decimals exact, end at the limits, and leave what is no number alone', async () => {
  const { qty, more, less } = mount('0.1', { max: 1 })
  // 0.1 + 1 would be 1.1, which the maximum cuts to 1; the next click finds the limit reached and
  // changes nothing.
  more!.click()
  await nextTick()
  expect(qty.value).toBe(1)
  more!.click()
  expect(qty.value).toBe(1)
  qty.value = '若干'
  await nextTick()
  less!.click()
  expect(qty.value).toBe('若干')
})
