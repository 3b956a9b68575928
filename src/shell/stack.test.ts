/*
 * Drives the page stack through its exported functions and checks which pages stay open, who hears
 * an answer and what Back does. The stack is module state that all tests share, so each starts
 * from a relaunch that leaves the home tab as the only page. Nothing is rendered: page code is
 * mocked, while paths go through the real page map.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import type { Target } from './target'
import { addPopup } from './usePage'
import { back, host, openPage, relaunch, stack, switchTab, topPage } from './stack'

const home = 'pages/tabbar/staging/staging'
const me = 'pages/tabbar/me/me'
const order = 'pages/services/view'
const staff = 'pages/basics/staff/staff'

// Vitest hoists this above the imports, so the stack already loads its pages from here. Without a
// `frame` the module's default is taken as the component.
vi.mock('virtual:pages', () => ({ load: async () => ({ default: {} }) }))

/** Tab pages that live, then those above the current one. */
const open = () => [...stack.tabs, ...stack.pages].map(page => page.path)

beforeEach(() => {
  host.sayNoSuchPage = vi.fn()
  host.leaveApp = vi.fn()
  relaunch('/pages/index/index')
  relaunch(`/${home}`)
})

test.each([
  ['./handles/reject', 'pages/services/handles/reject'],
  ['./../public/services/subscribe', 'pages/public/services/subscribe'],
  ['../public/signins/signin', 'pages/public/signins/signin'],
])('%s starts from the folder of the page in front', (target, path) => {
  // The folder is that of `pages/services/view`, so `./../public` climbs from `pages/services` to
  // `pages/public`.
  openPage(`/${order}`)
  openPage(target as Target)
  expect(topPage()!.path).toBe(path)
})

test.each([
  ['opening', openPage],
  ['replacing by', (target: Target) => topPage()!.replace(target)],
  ['switching to', switchTab],
  ['starting anew with', relaunch],
])('%s a page that does not exist says so and changes nothing', (_, go) => {
  // Replacing needs a page above the tab: a tab page is not in `pages`, and `replace` would return
  // false before looking the target up.
  openPage(`/${order}`)
  expect(go('/pages/of/nobody' as Target)).toBe(false)
  expect(host.sayNoSuchPage).toHaveBeenCalledOnce()
  expect(open()).toEqual([home, order])
})

test.each([
  ['a tab closes all that is no tab', () => switchTab(`/${me}`), [home, me], 0],
  ['a relaunch closes the tabs too', () => relaunch('/pages/index/index'), ['pages/index/index'], 0],
  ['a tab page is not opened on top', () => openPage(`/${me}`), [home, order, order], 2],
])('%s', (_, go, expected, alive) => {
  openPage(`/${order}`)
  openPage(`/${order}`)
  // A copy, because closing all pages empties the list itself.
  const closed = [...stack.pages]
  go()
  expect(open()).toEqual(expected)
  expect(closed.filter(page => !page.isClosed)).toHaveLength(alive)
})

test('a tab lives on, and hears of every later visit', () => {
  const first = topPage()!
  const shown = vi.fn()
  first.onShow(shown)
  switchTab(`/${me}`)
  switchTab(`/${home}`)
  openPage(`/${order}`)
  back()
  expect(topPage()).toBe(first)
  // Once for switching back to the tab, once when the page above it closes; its first opening runs
  // no hook.
  expect(shown).toHaveBeenCalledTimes(2)
})

test('Back closes what lies over all pages, then a pop-up, then asks the page, then leaves', () => {
  openPage(`/${order}`)
  const page = topPage()!
  const steps: string[] = []
  const popup = (name: string, over?: typeof page.popups) => {
    // Back only calls the closer, so the pop-up has to take itself off its list.
    const remove = addPopup(() => (steps.push(name), remove()), over)
  }
  let isUnsaved = true
  page.onBack(() => isUnsaved)
  popup('sheet', page.popups)
  popup('dialog')
  openPage(`/${staff}`)
  // The dialog goes first although the staff page was opened after it; the next two close that
  // page and then the sheet.
  back()
  expect(topPage()!.path).toBe(staff)
  back()
  back()
  expect(steps).toEqual(['dialog', 'sheet'])
  // Refused by the `onBack` hook, which still returns true.
  back()
  expect(topPage()).toBe(page)
  isUnsaved = false
  back()
  expect(host.leaveApp).not.toHaveBeenCalled()
  back()
  expect(host.leaveApp).toHaveBeenCalledOnce()
  expect(open()).toEqual([home])
})

test('a page closes itself once, wherever it lies, and never the one below', () => {
  openPage(`/${order}`)
  const page = topPage()!
  openPage(`/${staff}`)
  page.close()
  // The page is no longer in the list, and splicing at index -1 would remove the staff page.
  page.close()
  expect(open()).toEqual([home, staff])
})

test('a page is replaced where it lies, and not once it has closed', () => {
  openPage(`/${order}`)
  const page = topPage()!
  openPage(`/${staff}`)
  // Resolved from the replaced page's own folder, not from that of the staff page in front.
  expect(page.replace('./handles/reject')).toBe(true)
  expect(page.replace('./handles/reject')).toBe(false)
  expect(page.isClosed).toBe(true)
  expect(open()).toEqual([home, 'pages/services/handles/reject', staff])
})

test('a search confirmed before the page listens is kept for it', async () => {
  openPage(`/${order}`)
  const page = topPage()!
  const confirm = vi.fn()
  page.searchText = '打印机'
  page.search('input')
  // Overwrites the remembered `input`, as only the last event is kept.
  page.search('confirm')
  page.onSearch({ confirm })
  await nextTick()
  expect(confirm.mock.calls).toEqual([['打印机']])
})

test('an error in the opener is reported, and the answering page goes on', () => {
  const reportError = vi.fn()
  vi.stubGlobal('reportError', reportError)
  const fault = new Error('no record')
  openPage(`/${staff}`, () => {
    throw fault
  })
  topPage()!.answer('true')
  expect(reportError).toHaveBeenCalledWith(fault)
})

test('an answer reaches the page that opened, once, and only while it lives', () => {
  openPage(`/${order}`)
  const opener = topPage()!
  const heard = vi.fn()
  openPage(`/${staff}`, heard)
  const picker = topPage()!
  picker.close()
  // Closing the picker does not silence it; what counts is whether its opener is still open.
  picker.answer('first')
  picker.answer('second')
  openPage(`/${staff}`, heard)
  const late = topPage()!
  opener.close()
  late.answer('third')
  expect(heard.mock.calls).toEqual([['first', undefined]])
})

test('a record travels encoded and arrives whole', () => {
  const record = { Name: '100% & 半价?', Gid: 'g=1' }
  // The bare "%" is no valid escape, so `text` returns it as written.
  openPage(`/${order}?t=50%&d=${encodeURIComponent(JSON.stringify(record))}` as Target)
  const page = topPage()!
  expect(JSON.parse(decodeURIComponent(page.query.d!))).toEqual(record)
  expect(page.record()).toEqual(record)
  expect(page.text('t')).toBe('50%')
})
