import { createApp, type App, defineComponent, h, ref, shallowReactive, type Ref } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import type { Opening } from './stack'
import { addPopup, pageKey, usePopup } from './usePage'
import { useScans } from './useScans'

// `addPopup` and `useScans` both get this one array, so a dialog pushed by the first covers the
// page for the second.
vi.mock('./stack', () => ({ overlays: [] }))

const phone = () => (window as unknown as { ombrelayDevice: { scan(code: string): void } }).ombrelayDevice
const heard: string[] = []
const apps: App[] = []

const Form = defineComponent({
  props: { name: { type: String, required: true } },
  setup(props) {
    useScans(code => heard.push(`${props.name} ${code}`))
    return () => h('form')
  },
})
const Sheet = defineComponent({
  props: { open: Boolean },
  setup(props, { slots }) {
    // The outer sheet is set up before the one in its slot, so the inner callback lands last in
    // `popups` and counts as the newest.
    usePopup(ref(props.open), () => {})
    return () => h('div', slots.default?.())
  },
})

function openPage(content: () => unknown, isTop: Ref<boolean> = ref(true)) {
  const page = { popups: shallowReactive<(() => void)[]>([]), isTop, isHeld: ref(false) }
  const app = createApp({ render: content })
  app.provide(pageKey, page as unknown as Opening)
  app.mount(document.body.appendChild(document.createElement('div')))
  apps.push(app)
  return { page, app }
}
afterEach(() => {
  apps.splice(0).forEach(app => app.unmount())
  heard.length = 0
})

test('only the page on top hears a scan, and no longer than it lives', () => {
  const covered = openPage(() => h(Form, { name: 'below' }), ref(false))
  const top = openPage(() => h(Form, { name: 'top' }))
  phone().scan('A')
  expect(heard).toEqual(['top A'])

  top.app.unmount()
  // Already unmounted above, so `afterEach` must not find it again.
  apps.pop()
  covered.page.isTop.value = true
  phone().scan('B')
  expect(heard).toEqual(['top A', 'below B'])
})

test('only the newest pop-up hears a scan; a dialog over it keeps it quiet', () => {
  openPage(() => [
    h(Form, { name: 'page' }),
    h(Sheet, { open: true }, () => [
      h(Form, { name: 'sheet' }),
      h(Sheet, { open: true }, () => h(Form, { name: 'sheet over sheet' })),
    ]),
    h(Sheet, { open: false }, () => h(Form, { name: 'closed sheet' })),
  ])
  phone().scan('A')
  expect(heard).toEqual(['sheet over sheet A'])

  // Without a second argument this goes to `overlays`, which outlives the test: `closed()` has to
  // empty it again.
  const closed = addPopup(() => {})
  phone().scan('B')
  closed()
  expect(heard).toHaveLength(1)
})

test.each([
  ['bytes', { barocode: [65, 66, 67], value: 'text' }, 'ABC'],
  ['text', { barocode: [32], value: 'text' }, 'text'],
  ['neither', {}, ''],
])('handheld terminals send %s', (_, extras, code) => {
  openPage(() => h(Form, { name: 'form' }))
  dispatchEvent(Object.assign(new Event('scanBroadcast'), extras))
  expect(heard).toEqual([`form ${code}`])
})
