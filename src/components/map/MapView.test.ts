/*
 * Mounts MapView in the page and watches the addresses it reports after changeMsg. The back end
 * and the map provider are stubs, and time is faked, so that late answers and the time limit can
 * be played through at once. Each test calls open first, because that sets the view and the close
 * function which the clean-up uses.
 */
import { createApp, h, ref } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/common/settings'
import MapView from './MapView.vue'

const server = vi.fn()
const heard = vi.fn()
let view: { changeMsg(place: string): void }
let close: () => void

function open() {
  const map = ref()
  const app = createApp(() => h(MapView, { ref: map, onGetAddress: heard }))
  app.mount(document.body.appendChild(document.createElement('div')))
  view = map.value
  close = () => app.unmount()
}
beforeEach(() => {
  // Timers are faked before the component is mounted, so those it starts are under the test's
  // control.
  vi.useFakeTimers()
  heard.mockClear()
  vi.stubGlobal('fetch', server)
})
afterEach(() => {
  close()
  // The settings are shared between tests; a key left here would send the next one to the
  // provider.
  settings.mapKey = ''
  vi.useRealTimers()
})

test('without a map provider the back end names each place; only the newest one counts', async () => {
  open()
  const answers: ((answer: Response) => void)[] = []
  server.mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  view.changeMsg('')
  view.changeMsg('121.47,31.23')
  view.changeMsg('120.15,30.28')
  // Of the three calls just two reach fetch, and both are held open so the test can choose the
  // order of the answers.
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]!(Response.json({ Data: '杭州' }))
  // The older request answers last, and its 上海 must not be reported over 杭州.
  answers[0]!(Response.json({ Data: '上海' }))
  await vi.advanceTimersByTimeAsync(0)
  expect(heard.mock.calls).toEqual([[{ status: 'success', address: '杭州' }]])
  expect(document.body.textContent).toContain('杭州')
})

test('locating ends when no address comes', async () => {
  open()
  // The request never settles, so only the passing of time can produce the failure.
  server.mockReturnValue(new Promise(() => {}))
  view.changeMsg('121.47,31.23')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(heard.mock.calls).toEqual([[{ status: 'fail' }]])
})

test('the provider draws the place and names it, each time it is handed over', async () => {
  settings.mapKey = 'k'
  const marked: unknown[] = []
  let status = 'complete'
  vi.stubGlobal('AMap', {
    Map: class {
      /**
       * Clearing empties the list of markers, so marked holds what would be visible now, not all
       * that was ever drawn.
       */
      clearMap = () => marked.splice(0)
      setZoomAndCenter() {}
      destroy() {}
    },
    Marker: class {
      constructor({ position }: { position: unknown }) {
        marked.push(position)
      }
    },
    Geocoder: class {
      /**
       * The status is read at each call, which lets the test change the second answer from
       * complete to no_data.
       */
      getAddress = (_: unknown, answer: (...args: unknown[]) => void) =>
        answer(status, { regeocode: { formattedAddress: '人民广场' } })
    },
    plugin: (_: string, ready: () => void) => ready(),
  })
  open()
  view.changeMsg('121.47,31.23')
  await vi.advanceTimersByTimeAsync(0)
  status = 'no_data'
  // The same place again must be resolved anew: two reports are expected, but one marker, as the
  // first was cleared.
  view.changeMsg('121.47,31.23')
  await vi.advanceTimersByTimeAsync(0)
  expect(marked).toEqual([[121.47, 31.23]])
  expect(heard.mock.calls).toEqual([[{ status: 'success', address: '人民广场' }], [{ status: 'fail' }]])
})
