/*
 * Checks how a save holds its page, waits for work under way and lets the page go again. The save
 * and the work tracker are created for the same page, so work registered through one delays the
 * other. Promises that the test settles by hand fix the order of events.
 */
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { Opening } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'
import { useSaving, useUnderWay } from './useSaving'

vi.mock('@/common/utils/feedback', () => ({ showToast: vi.fn() }))
vi.mock('virtual:pages', () => ({ built: new Set(), load: async () => ({ default: {} }) }))

function later<Result>() {
  // Also takes a promise, so a rejected one makes the whole thing reject.
  let resolve!: (result: Result | Promise<Result>) => void
  return { promise: new Promise<Result>(done => (resolve = done)), resolve }
}

function savingPage(run: () => Promise<void>) {
  const page = new Opening({ path: 'pages/form', title: '表单' }, {})
  const app = createApp({}).provide(pageKey, page)
  // `inject` works inside `runWithContext`, so no component has to be mounted.
  return app.runWithContext(() => ({ page, save: useSaving(run), underWay: useUnderWay() }))
}

test('a save runs once, holds Back, and frees the page however it ends', async () => {
  const answer = later<void>()
  const run = vi.fn(() => answer.promise)
  const { page, save } = savingPage(run)
  const ownQuestion = vi.fn()
  page.onBack(ownQuestion)

  const first = save()
  // Returns at once because the page is already held; the first save is still waiting for its
  // answer.
  await save()
  expect(page.wantsToStay()).toBe(true)
  expect(ownQuestion).not.toHaveBeenCalled()
  answer.resolve(Promise.reject(new Error('broken')))
  await expect(first).rejects.toThrow('broken')
  expect(run).toHaveBeenCalledOnce()
  expect(page.wantsToStay()).toBe(false)
})

test.each([
  ['is done', true, 1],
  ['has no result', undefined, 1],
  ['came to nothing', false, 0],
])('a save waits for work that began while it waited, which %s', async (_how, result, saves) => {
  const run = vi.fn()
  const { page, save, underWay } = savingPage(run)
  const [first, second] = [later(), later()]
  underWay(first.promise)
  const saved = save()
  // Added after the save began to wait, so it is caught only because the set of running work is
  // read again once the first has ended.
  underWay(second.promise)
  first.resolve(true)
  await new Promise(resolve => setTimeout(resolve))
  expect(run).not.toHaveBeenCalled()
  expect(page.isHeld.value).toBe(true)

  second.resolve(result)
  await saved
  expect(run).toHaveBeenCalledTimes(saves)
  expect(page.isHeld.value).toBe(false)
})

test('Back calls off a save that still waits, and the page stays', async () => {
  const run = vi.fn()
  const { page, save, underWay } = savingPage(run)
  // This work never settles, so Back alone can end the wait: it resolves the wait to false, and
  // the save returns without running.
  underWay(later().promise)
  const saved = save()
  expect(page.wantsToStay()).toBe(true)
  await saved
  expect(run).not.toHaveBeenCalled()
  expect(page.isHeld.value).toBe(false)
})
