/*
 * Opens pop-ups the way app code does, then checks that one shows at a time, that Back closes it,
 * and that none outlives its page or the session. Tests start on a staff page opened over a tab
 * page and find pop-ups by their rendered elements. The shared clean-up fails a test that leaves
 * something open, so a test has to close what it opened.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chooseEntry } from '@/components/menu/chooseEntry'
import { back, openPage, overlays, relaunch, topPage } from '@/shell/stack'
import { confirm, isAsking, loadDialogs, showActionSheet, showModal } from '@/common/utils/feedback'
import { openImagePreview } from '@/common/utils/imagePreview'

vi.mock('virtual:pages', () => ({ load: async () => ({ default: {} }) }))

/**
 * `drawOverPage` hides a covered sheet by the `hidden` attribute of its container, which leaves
 * the pop-up's own display style untouched, so both are looked at.
 */
const isShown = (element: HTMLElement) => element.style.display !== 'none' && !element.closest('[hidden]')
const popups = () => [...document.querySelectorAll<HTMLElement>('.van-popup')].filter(isShown)
const shows = (count: number) => vi.waitFor(() => expect(popups()).toHaveLength(count), 10_000)
/**
 * Needs a pop-up that already shows, so wait with `shows(1)` first; otherwise the look-up throws.
 */
const tap = (text: string) =>
  [...popups()[0]!.querySelectorAll('button')].find(button => button.textContent === text)!.click()
const endSession = () => relaunch('/pages/index/index')

beforeEach(async () => {
  await loadDialogs()
  relaunch('/pages/tabbar/me/me')
  openPage('/pages/basics/staff/staff')
})
afterEach(async () => {
  await shows(0)
  expect(isAsking()).toBe(false)
  expect(overlays).toEqual([])
})

test('a question asked twice gets one yes, and the repeat is not taken for a no', async () => {
  const [yes, no] = [vi.fn(), vi.fn()]
  const answers = Promise.all([confirm('删除？', yes, no), confirm('删除？', yes, no)])
  await shows(1)
  tap('确定')
  expect(await answers).toEqual([true, false])
  expect(yes).toHaveBeenCalledOnce()
  expect(no).not.toHaveBeenCalled()
})

test('Back ends the dialog that shows, and the next one has its turn', async () => {
  const answers = Promise.all([confirm('删除？'), confirm('审核？')])
  await shows(1)
  back()
  // Waits for the text, since one pop-up shows both before and after Back and a count could not
  // tell them apart.
  await vi.waitFor(() => expect(popups()[0]?.textContent).toContain('审核？'))
  tap('确定')
  expect(await answers).toEqual([false, true])
})

test.each([
  ['a sheet of choices', () => showActionSheet(['拍照'])],
  ['a preview', () => openImagePreview(['a.png'], 0)],
])('%s opened twice is one pop-up, which one Back closes', async (_, open) => {
  open()
  open()
  await shows(1)
  back()
  await shows(0)
  expect(topPage()!.path).toBe('pages/basics/staff/staff')
})

const menu = () => chooseEntry([{ text: '附件', value: 1 }], vi.fn())

test.each([
  ['dialogs, the waiting ones too,', 'session', () => ['甲', '乙', '丙'].forEach(text => showModal(text)), endSession],
  ['a sheet of choices', 'session', () => showActionSheet(['拍照']), endSession],
  ['a preview', 'session', () => openImagePreview(['a.png'], 0), endSession],
  ['a menu over the page', 'session', menu, endSession],
  ['a menu over the page', 'page', menu, () => topPage()!.close()],
])('%s will not outlive the %s', async (_what, _whose, open, end) => {
  open()
  await shows(1)
  // Nothing is asserted after this: the clean-up finds whatever outlived the end.
  end()
})

test('a menu does not show over a page that covers its own', async () => {
  menu()
  await shows(1)
  openPage('/pages/basics/staff/view')
  await shows(0)
  // The first Back closes the covering page, the second one the menu.
  back()
  await shows(1)
  back()
})
