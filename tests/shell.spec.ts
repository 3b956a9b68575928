/*
 * Drives the running app in a browser to check what surrounds its pages: the stack they lie on,
 * Back, deep links, the session and failing starts. Pages are found in the DOM by `data-page`, and
 * the covered staff page and workbench are expected to stay there as `inert`; `app.top` addresses
 * the one in front. Tests usually enter through `app.open`, act like a user and then look at the
 * stack, `localStorage` or the requests that left. Failures are set up before the step that should
 * meet them, since a request already answered can't be made to fail.
 */
import { expect, test } from './app'

// The browser reports no wish for less motion, so animations that depend on that media query run
// here, and the checks below have to hold while pages move.
test.use({ contextOptions: { reducedMotion: 'no-preference' } })

const workbench = 'pages/tabbar/staging/staging'
const staff = 'pages/basics/staff/staff'
const loginPage = 'pages/index/index'

test('a link opens its page once, above the workbench, and Back uncovers what lies below', async ({ app, page }) => {
  await app.open(staff)
  // The workbench stays in the DOM below the staff page, but `inert` keeps focus and clicks away
  // from it.
  await expect(page.locator(`[data-page="${workbench}"]`)).toHaveAttribute('inert', '')
  // `page.url()` is read once without retrying, so it has to follow an assertion that has waited
  // for the page to open.
  expect(page.url()).not.toContain('pages')

  await page.goBack()
  await expect(app.top(workbench)).toBeVisible()
  // Back has to take the page out of the DOM; hiding it would still leave a count of 1.
  await expect(page.locator(`[data-page="${staff}"]`)).toHaveCount(0)

  // With the link used up, a reload starts at the workbench and doesn't open the staff page a
  // second time.
  await page.reload()
  await expect(app.top(workbench)).toBeVisible()
})

test('the entry that catches Back is made anew by a tap, since WebKit skips others, and does not pile up', async ({
  app,
  page,
}) => {
  // The fake clock goes in before the app starts, so that timers the app sets are already under it
  // when `fastForward` jumps.
  await page.clock.install()
  await app.open(staff)
  await page.evaluate(() => {
    const { pushState } = history
    history.pushState = (...given) => {
      // `window.event` is the event being handled at the moment of the push. A push outside a
      // handler writes the text "undefined" and so fails the check for "click".
      document.body.dataset.pushedAt = window.event?.type
      // Taken off its object, `pushState` has lost its receiver and would throw, hence the `apply`
      // with `history`.
      pushState.apply(history, given)
    }
  })
  const before = await page.evaluate(() => history.length)
  for (let round = 0; round < 3; round++) {
    // Clears the mark, or the click of the round before would satisfy the check in this one.
    await page.evaluate(() => delete document.body.dataset.pushedAt)
    await app.tapRow(staff, '周敏')
    await expect(app.top('pages/basics/staff/view')).toBeVisible()
    await expect(page.locator('body')).toHaveAttribute('data-pushed-at', 'click')
    // Eleven seconds pass on the page's clock without a real wait, so Back comes long after the
    // tap.
    await page.clock.fastForward(11_000)
    await page.goBack()
    await expect(app.top(staff)).toBeVisible()
  }
  // A push made after going back replaces the forward entries. If `before` is 3, the length is 4
  // after the first round and still 4 after the third; entries that piled up would make it 6.
  expect(await page.evaluate(() => history.length)).toBe(before + 1)

  await page.goBack()
  await expect(app.top(workbench)).toBeVisible()
  // A tap in the corner is a gesture on the workbench itself. The next Back must still leave the
  // app, for about:blank, where a new tab begins.
  await app.top().click({ position: { x: 1, y: 1 } })
  await page.goBack()
  await expect(page).toHaveURL('about:blank')
})

test('a page opened from a list goes back to it by the arrow', async ({ app }) => {
  await app.open(staff)
  const row = app.top(staff).getByText('周敏').first()
  await row.click()
  await expect(app.top('pages/basics/staff/view')).toBeVisible()
  await app.top().getByRole('button', { name: '返回' }).click()
  await expect(app.top(staff)).toBeVisible()
})

test('Back closes a question before the page that a link has opened under it', async ({ app, page }) => {
  await app.open('pages/tabbar/me/me')
  await app.top().getByRole('button', { name: '退出系统' }).click()
  const question = page.getByRole('dialog').filter({ hasText: '确定要退出系统吗？' })
  await expect(question).toBeVisible()
  // Changing the hash inside the page keeps the app running with its question open; `goto` is not
  // needed for a link to arrive.
  await page.evaluate(target => (location.hash = target), `#/${staff}`)
  await expect(app.top(staff)).toBeVisible()

  // Two layers came after the "me" page, so two Backs are needed: the first takes the question and
  // leaves the staff page in front, the second takes the staff page.
  await page.goBack()
  await expect(question).toBeHidden()
  await expect(app.top(staff)).toBeVisible()
  await page.goBack()
  await expect(app.top('pages/tabbar/me/me')).toBeVisible()
})

test('a page that does not exist says so and changes nothing', async ({ app, page }) => {
  await app.open()
  await page.evaluate(() => (location.hash = '#/pages/of/nobody'))
  await expect(page.getByText('该功能还在开发中，敬请期待！')).toBeVisible()
  await expect(app.top(workbench)).toBeVisible()
})

test('without a session the login page comes first, then the page of the link', async ({ app, page, server }) => {
  // Init scripts run before the page's own, so the consent is already stored when the app first
  // looks for it.
  await page.addInitScript(() => localStorage.setItem('device.privacyConsent', '1'))
  await page.goto(`${server.url}/#/${staff}`)
  const login = app.top(loginPage)
  await login.getByPlaceholder('账号/手机号').fill('admin')
  await login.getByPlaceholder('输入密码').fill('123456')
  await login.getByRole('button', { name: '登录' }).click()
  await expect(app.top(staff)).toBeVisible()
})

test('the end of the session leaves only the login page and an empty store', async ({ app, page }) => {
  await app.open(staff)
  await expect(app.top(staff).getByText('王建国')).toBeVisible()
  // Has to be set before the search below, which is what sends the next `member/list` and meets
  // this error.
  await app.fail('member/list', 'error', { ErrorCode: 10000 })
  await app.top(staff).getByRole('searchbox').fill('王')
  await page.keyboard.press('Enter')
  await expect(app.top(loginPage)).toBeVisible()
  // A count of 1 means that the staff page and the workbench are gone from the DOM too, so nothing
  // of the old session lies under the login page.
  await expect(page.locator('[data-page]')).toHaveCount(1)
  // `getItem` gives null for a missing key, so a token merely emptied to '' would fail here.
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

/** Rights that cannot be fetched are never taken for "no rights". */
for (const [what, userdata, opens] of [
  ['opens at once with the rights of last time', undefined, true],
  ['waits when it has never had any', '', false],
  ['waits when they are damaged', 'null', false],
] as const)
  test(`a start without a network ${what}`, async ({ app, page }) => {
    await app.open()
    // Waits until the app has written its rights; a later write would replace the value that the
    // test puts there.
    await expect.poll(() => page.evaluate(() => localStorage.getItem('userdata'))).toBeTruthy()
    // `undefined` leaves the stored rights alone. The text 'null' parses without an error, yet
    // holds no rights, so a check for broken JSON alone would let it through.
    if (userdata !== undefined) await page.evaluate(text => localStorage.setItem('userdata', text), userdata)
    // Cuts off the back end but not the app's own files, which the reload still needs.
    await page.route('**/api/**', route => route.abort())
    await page.reload()
    const retry = page.getByRole('button', { name: '重试' })
    // Where the app opens at once, the route stays cut to the end, so the workbench below can come
    // from stored rights alone. In the other cases the network returns before the retry.
    if (!opens) {
      await expect(retry).toBeVisible()
      await page.unroute('**/api/**')
      await retry.click()
    }
    await expect(app.top(workbench)).toBeVisible()
    await expect(app.top(workbench).getByText('工单处理')).toBeVisible()
  })

test("the back end's reason for refusing the rights is shown", async ({ app, page }) => {
  await app.open()
  // Without stored rights the next start has to ask for them and so meets the failure set below.
  await page.evaluate(() => localStorage.setItem('userdata', ''))
  await app.fail('member/getaccountdetail', 'error', { Msg: '企业已到期，请续费' })
  await page.reload()
  await expect(page.getByRole('dialog')).toContainText('企业已到期，请续费')
  await app.agree()
  await page.getByRole('button', { name: '重试' }).click()
  await expect(app.top(workbench)).toBeVisible()
})

test('a part of a form whose code did not come says so, and can be fetched again', async ({ app, page }) => {
  // The pattern fits the built file whatever follows the hyphen in its name, and must be in place
  // before the form asks for it.
  await page.route('**/GoodsSelectedBox-*.js', route => route.abort())
  await app.open('pages/stocks/stockin/create')
  // The alert is looked for inside the front page: the form itself has opened, and one part of it
  // is missing.
  const retry = app.top().getByRole('alert').getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  await page.unroute('**/GoodsSelectedBox-*.js')
  await retry.click()
  await expect(app.top().getByRole('button', { name: '点击选择货品' })).toBeVisible()
})

test('exactly one page is in front at every moment', async ({ app, page }) => {
  await app.open(staff)
  // The handle keeps the Set alive in the browser, where the observer goes on filling it. Loading
  // a new document would destroy it, so the walk below stays within one.
  const counts = await page.evaluateHandle(() => {
    const seen = new Set<number>()
    const count = () => seen.add(document.querySelectorAll('[data-top]').length)
    // Observers are called after a batch of changes, so the count is taken of the states between
    // scripts, not halfway through one.
    new MutationObserver(count).observe(document.body, { subtree: true, childList: true, attributes: true })
    return seen
  })
  await app.tapRow(staff, '周敏')
  await expect(page.locator(`[data-page="${staff}"]`)).toHaveAttribute('inert', '')
  await page.goBack()
  await app.top(staff).getByRole('button', { name: '返回' }).click()
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await app.top().getByRole('button', { name: '退出系统' }).click()
  await app.agree()
  await expect(app.top(loginPage)).toBeVisible()
  // A moment with no front page or with two would add 0 or 2 to the Set, and [1] would no longer
  // match.
  expect(await counts.evaluate(seen => [...seen])).toEqual([1])
})

test('another sign-in ends the push messages of the old session, and registers the new one', async ({ app, page }) => {
  // Puts a device id on `window` before the app starts, as the app expects to find one there to
  // report.
  await page.addInitScript(() => Object.assign(window, { ombrelayDevice: { clientId: 'c1' } }))
  const reports: string[][] = []
  page.on('request', request => {
    if (request.url().includes('updateclient'))
      reports.push([request.headers().authorization!, request.postDataJSON().ClientId])
  })
  const token = () => page.evaluate(() => `OAuth ${localStorage.getItem('token')}`)
  await app.open('pages/tabbar/me/me')
  await expect.poll(() => reports).toHaveLength(1)
  // Read before the switch, because signing in to the other company replaces the stored token.
  const old = await token()
  await app.top().getByRole('button', { name: '切换企业' }).click()
  await app.top().getByLabel('输入密码').fill('123456')
  // Without `exact` the name would also match '切换企业', as names are compared by substring.
  await app.top().getByRole('button', { name: '切换', exact: true }).click()
  await expect.poll(() => reports).toHaveLength(3)
  // The order matters: the old session's token clears its id first, then the new token registers
  // the same device.
  expect(reports).toEqual([
    [old, 'c1'],
    [old, ''],
    [await token(), 'c1'],
  ])
})

test('the stored key "HostUrl" moves all requests to another back end', async ({ app, page, server }) => {
  await app.open()
  // The same server under another host name, so requests still get answers while their addresses
  // tell which setting was used.
  const other = server.url.replace('localhost', '127.0.0.1') + '/api/'
  await page.evaluate(address => localStorage.setItem('HostUrl', address), other)
  const asked: string[] = []
  page.on('request', request => request.url().includes('/api/') && asked.push(request.url()))
  await page.reload()
  await expect(app.top(workbench)).toBeVisible()
  // Waits for several requests first; the filter below would pass on an empty list.
  await expect.poll(() => asked.length).toBeGreaterThan(3)
  expect(asked.filter(address => !address.startsWith(other))).toEqual([])
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15' })

  test('a swipe in from the left edge goes back, one from further in does not', async ({ app }) => {
    await app.open(staff)
    const list = app.top(staff)
    // made by hand: real touches would also set off the test browser's own swipe
    const swipe = (from: number) =>
      list.evaluate((target, from) => {
        // This function runs in the browser and can't see the test's variables, so `from` is
        // handed over as an argument.
        const touch = (type: string, clientX: number) => {
          const touches = [new Touch({ identifier: 1, target, clientX, clientY: 300 })]
          target.dispatchEvent(new TouchEvent(type, { touches, changedTouches: touches, bubbles: true }))
        }
        touch('touchstart', from)
        // Both swipes cover 160 pixels, 80 to 240 and 6 to 166, so the starting point alone
        // decides.
        touch('touchend', from + 160)
      }, from)
    await swipe(80)
    // Gives a wrongly accepted swipe time to take effect before the list is checked.
    await app.settled()
    await expect(list).toBeVisible()
    await swipe(6)
    await expect(app.top(workbench)).toBeVisible()
  })
})
