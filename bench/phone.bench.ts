/*
 * Times the built app on a throttled page: cold starts, opening pages and forms, typing, scrolling
 * and heap growth. Each test puts rows of text into one array through `note`, and the hook after
 * the tests prints that array as a table. The array lives in the worker process, so one table
 * holds everything only while one worker runs the file. Budgets are printed beside the results and
 * compared with nothing; a test fails when something it waits for does not come.
 */
import type { CDPSession, Page } from '@playwright/test'
import { test, type App } from '../tests/app'
import { median, rounds, slowPhone, tapUntil } from './measure'

// Replaces the reduced motion of the base configuration, so that the times include the app's
// transitions.
test.use({ contextOptions: { reducedMotion: 'no-preference' } })

interface Result {
  what: string
  measured: string
  budget: string
}
const results: Result[] = []
const note = (what: string, measured: string, budget = '') => results.push({ what, measured, budget })
const ms = (time: number) => `${Math.round(time)} ms`

test.afterAll(() => console.table(results))

/** Starts the app again and again without a cache; the median time from its start to the first frame with the selector. */
async function coldStart(page: Page, phone: CDPSession, address: string, selector: string) {
  // Runs in each new document ahead of the page's own scripts, so it is added once, before the
  // rounds. It looks once per frame; a measure with start 0 reaches from the document's time
  // origin to now, so its duration is the start time itself.
  await page.addInitScript(selector => {
    const look = () =>
      requestAnimationFrame(() =>
        document.querySelector(selector) ? performance.measure('shown', { start: 0 }) : look(),
      )
    look()
  }, selector)
  const times = await rounds(async () => {
    // Leaving for about:blank ends the old document and its timeline, so each round finds just its
    // own `shown` entry. `commit` returns as soon as the answer begins; the wait for the entry,
    // whose count of 0 is falsy, decides when the round is over.
    await phone.send('Network.clearBrowserCache')
    await page.goto('about:blank')
    await page.goto(address, { waitUntil: 'commit' })
    await page.waitForFunction(() => performance.getEntriesByName('shown').length)
    return page.evaluate(() => performance.getEntriesByName('shown')[0]!.duration)
  })
  return ms(median(times))
}

test('cold start of the login page', async ({ page, server }) => {
  await page.goto(server.url)
  // Local storage belongs to an origin, so the page is opened once before the key can be set.
  // Clearing the browser cache leaves the key in place for all rounds.
  await page.evaluate(() => localStorage.setItem('device.privacyConsent', '1'))
  const phone = await slowPhone(page)
  note('login page usable', await coldStart(page, phone, server.url, '.sign-in input'), '725 ms')
  // Reads the resource entries of the last round's document, so it must follow `coldStart`.
  // `encodedBodySize` counts a body before decompression: 56,320 bytes would show as 55.0 KB.
  const script = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(entry => entry.name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).encodedBodySize, 0),
  )
  note('compressed script until then', `${(script / 1024).toFixed(1)} KB`, '55 KB')
})

test('cold start of the workbench', async ({ app, page }) => {
  await app.open()
  const phone = await slowPhone(page)
  note('workbench usable', await coldStart(page, phone, app.server.url, '.home-page-content'), '917 ms')
})

/**
 * Starts the app anew at a list, and leaves it the time to fetch ahead that a user's first look takes.
 * The browser keeps files, compiled code and fonts between starts, as a phone does.
 */
async function openIdle(app: App, list: string) {
  // Without this step the app could still be running from the round before; a fresh document makes
  // `app.open` a real start.
  await app.page.goto('about:blank')
  await app.open(list)
  await app.page.locator('article.card').first().waitFor()
  await app.page.waitForTimeout(2000)
}

test('opening an order from its list', async ({ app, page }) => {
  await slowPhone(page)
  const open = () => tapUntil(page, 'article.card .list-row', '[data-page="pages/services/view"] .customer-name')
  const times = await rounds(async () => {
    await openIdle(app, 'pages/services/handle')
    // The second tap happens in the same run of the app, with what the first one loaded still in
    // memory. The pauses keep transitions and late requests out of the next time, and let the
    // opened page go: a selector that already matches would end `tapUntil` at its first frame.
    const first = await open()
    await page.waitForTimeout(1000)
    await page.goBack()
    await page.waitForTimeout(1000)
    return { first, again: await open() }
  })
  note('tap on an order shows its page (app run before)', ms(median(times.map(({ first }) => first))), '100 ms')
  note('… the second time', ms(median(times.map(({ again }) => again))), '85 ms')
})

test('a form of 60 fields', async ({ app, page }) => {
  // Types take turns: F0 is text, F1 decimal, F2 datetime, F3 checkbox, F4 text again, so 15 of
  // each. F0 has to stay a text field, since the typing below goes into it.
  const fields = Array.from({ length: 60 }, (_, i) => ({
    ...{ InputName: 'F' + i, FieldName: 'F' + i, TitleName: '栏目' + i },
    InputType: ['text', 'decimal', 'datetime', 'checkbox'][i % 4],
  }))
  await app.reply('layoutclass/getl', { InputLayout: { UpperList: fields } })
  const create = '[data-page="pages/basics/shippingstyle/create"]'
  await slowPhone(page)
  const openings = await rounds(async () => {
    await openIdle(app, 'pages/basics/shippingstyle/index')
    return tapUntil(page, '.list-fab', `${create} .form-row`)
  })
  note('first screen of a form of 60 fields (app run before)', ms(median(openings)), '100 ms')
  // The times above end at the first row. Waiting for the last title makes sure that typing is
  // measured with the whole form in place.
  await page.locator(create).getByText('栏目59').waitFor()

  const letters = await page.locator(`${create} [data-field=F0] input`).evaluate(async (field: HTMLInputElement) => {
    const times: number[] = []
    // A value set by script fires no event, hence the dispatched one. Each letter starts inside a
    // frame, and the timeout comes after that frame's rendering, so the time covers the handlers,
    // the update and the layout.
    for (let typed = 0; typed < 30; typed++) {
      await new Promise(requestAnimationFrame)
      const start = performance.now()
      field.value += '字'
      field.dispatchEvent(new Event('input', { bubbles: true }))
      await new Promise(done => setTimeout(done))
      times.push(performance.now() - start)
    }
    return times
  })
  note('… the whole form takes a letter', ms(median(letters)), '16 ms')
})

test('a document with 200 lines', async ({ app, page }) => {
  await app.dev('fill', { path: 'stockin', lines: 200 })
  await slowPhone(page)
  const openings = await rounds(async () => {
    await openIdle(app, 'pages/stocks/stockin/stockin')
    // The fourth argument starts the clock at the end of the answer, which leaves the 150 ms of
    // network latency out.
    return tapUntil(page, 'article.card button:text-is("修改")', '.line-row', 'stockin/get')
  })
  note('first screen of 200 lines, from the answer (app run before)', ms(median(openings)), '200 ms')

  await page.locator('.line-row').first().click()
  const editor = page.getByRole('dialog', { name: '编辑明细' })
  await editor.getByRole('textbox').first().fill('98765')
  const shown = await page.evaluate(
    () =>
      new Promise<number>(done => {
        const start = performance.now()
        // Looking for 98 matches 98765 with or without a thousands separator, provided the totals
        // did not show 98 before. The extra frame at the end lets the new totals be drawn before
        // the clock stops.
        const look = () =>
          document.querySelector('.document-totals')!.textContent!.includes('98')
            ? requestAnimationFrame(() => done(performance.now() - start))
            : requestAnimationFrame(look)
        document.querySelector<HTMLElement>('[role=dialog] .ui-footer-btn-ha')!.click()
        look()
      }),
  )
  note('a changed quantity shows in the totals', ms(shown), '100 ms')
})

test('a list of 2,000 rows', async ({ app, page }) => {
  await app.dev('fill', { path: 'stockin', count: 2100 })
  await openIdle(app, 'pages/stocks/stockin/stockin')
  const list = await page.evaluateHandle(() => {
    // Climbs from a card to the nearest ancestor that both overflows and may scroll; the 1 px
    // allows for rounded heights.
    let box = document.querySelector<HTMLElement>('article.card')!
    while (box.scrollHeight <= box.clientHeight + 1 || !/auto|scroll/.test(getComputedStyle(box).overflowY))
      box = box.parentElement!
    return box
  })
  await list.evaluate(async list => {
    // Scrolls to the end until enough rows have been fetched; the 2,100 records leave some to
    // spare. The slow profile comes afterwards, so that filling the list does not take its time.
    while (list.querySelectorAll('article.card').length < 2000) {
      list.scrollTop = list.scrollHeight
      await new Promise(requestAnimationFrame)
    }
  })
  await slowPhone(page)
  const frames = await list.evaluate(async list => {
    const times: number[] = []
    let last = await new Promise(requestAnimationFrame)
    // Moves up 60 px per frame, 10,800 px in all, and takes the time between frame timestamps. The
    // first 5 are dropped as a run-up, which leaves 175.
    for (let frame = 0; frame < 180; frame++) {
      list.scrollTop -= 60
      const now = await new Promise(requestAnimationFrame)
      times.push(now - last)
      last = now
    }
    return times.slice(5)
  })
  // At 60 Hz one skipped frame gives about 33.3 ms and still passes; two skipped give 50 ms and
  // count as late.
  const late = frames.filter(time => time > 34).length
  note('frames over 34 ms while scrolling 2,000 rows', `${late} of ${frames.length}`, '0')
})

test('memory after 50 pages', async ({ app, page, context }) => {
  await openIdle(app, 'pages/stocks/stockin/stockin')
  const phone = await context.newCDPSession(page)
  await phone.send('HeapProfiler.enable')
  const heap = async () => {
    // Collecting first leaves only what is still referenced, so growth means that something holds
    // on to closed pages.
    await phone.send('HeapProfiler.collectGarbage')
    return (await phone.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }
  const openAndClose = async () => {
    await page.locator('article.card .list-row').first().click()
    await app.top('pages/stocks/stockin/view').getByText('单据编号').waitFor()
    await page.goBack()
    await app.top('pages/stocks/stockin/stockin').waitFor()
  }
  // Five openings fill caches and load code before the baseline is taken. The loop's `page` is a
  // mere counter; `openAndClose` keeps using the test's page.
  for (let page = 0; page < 5; page++) await openAndClose()
  const before = await heap()
  for (let page = 0; page < 50; page++) await openAndClose()
  note('heap after 50 pages more', `${(await heap()).toFixed(1)} MB`, `${before.toFixed(1)} MB before`)
})
