/*
 * Plays the part of the phone through an object on window, so that scans, messages, dialling and
 * the position can be tried in a plain browser. Settings are put on that object before the page's
 * own scripts run. A test then drives the page with scan and push, and reads from calls what the
 * page asked of the phone. What went to the back end is read through app.sent.
 */
import { expect, test } from './app'

const stockIn = 'pages/stocks/stockin/create'

/** Stands in for the phone; lives in the page. */
declare const ombrelayDevice: {
  calls: { what: string; value: any }[]
  scan(code: string): void
  push(type: 'click' | 'receive', payload: unknown): void
}

// An init script runs ahead of the page's own scripts at every load, so clientId is there when the
// page starts.
test.beforeEach(({ page }) =>
  page.addInitScript(() => Object.assign(window, { ombrelayDevice: { onlyWatch: true, clientId: 'phone-1' } })),
)

test('a hardware scan fills the page in front, and none below it', async ({ app, page }) => {
  await app.open(stockIn)
  await expect(app.top(stockIn).getByText('点击选择货品')).toBeVisible()
  await page.evaluate(target => (location.hash = target), `#/${stockIn}`)
  await expect(page.locator(`[data-page="${stockIn}"]`)).toHaveCount(2)
  await expect(app.top(stockIn).getByText('点击选择货品')).toBeVisible()

  const scan = () => page.evaluate(() => ombrelayDevice.scan('6925010000000'))
  await scan()
  await expect(app.top(stockIn).getByText('HP0001')).toBeVisible()
  // One scan, one request: if the page below had listened too, there would be two. The record
  // keeps growing, so the count after the second scan is 2.
  expect(await app.sent('goods/list')).toHaveLength(1)

  await page.goBack()
  await expect(page.locator(`[data-page="${stockIn}"]`)).toHaveCount(1)
  await expect(app.top(stockIn).getByText('HP0001')).toHaveCount(0)
  await scan()
  await expect(app.top(stockIn).getByText('HP0001')).toBeVisible()
  expect(await app.sent('goods/list')).toHaveLength(2)
})

test('a message that arrives is announced, and its tap opens the record', async ({ app, page }) => {
  await app.open()
  // The page must have reported its client id before the message is pushed. Until then the list is
  // empty, and ?. lets the poll go on instead of throwing.
  await expect.poll(async () => (await app.sent('updateclient'))[0]?.params).toMatchObject({ ClientId: 'phone-1' })
  const message = JSON.stringify({
    Title: '待审核',
    Content: '入库单',
    TargetEntityType: 'StockIn',
    TargetEntityGid: 'g',
    TargetEntityId: 0,
  })
  await page.evaluate(message => ombrelayDevice.push('receive', message), message)
  await expect
    .poll(() => page.evaluate(() => ombrelayDevice.calls[0]))
    .toMatchObject({ what: 'notify', value: { title: '待审核', content: '入库单' } })

  // The tap hands back the very payload that notify was given, so that payload has to hold enough
  // to find the page of the record.
  await page.evaluate(() => ombrelayDevice.push('click', ombrelayDevice.calls[0]!.value.payload))
  await expect(app.top('pages/stocks/stockin/view')).toBeVisible()
})

test('a number is dialled after a word about why', async ({ app, page }) => {
  await app.open('pages/basics/staff/staff')
  const number = app
    .top()
    .getByText(/^1\d{10}$/)
    .first()
  const dialled = (await number.textContent())!.trim()
  await number.click()
  await app.agree('去授权')
  // The whole list is compared, so this one dial is all that may have been asked of the phone.
  await expect.poll(() => page.evaluate(() => ombrelayDevice.calls)).toEqual([{ what: 'dial', value: dialled }])
  await expect(app.top('pages/basics/staff/staff')).toBeVisible()
})

test('a browser says that it cannot draw a share page', async ({ app, page }) => {
  const sales = 'pages/sells/sell/index'
  await app.open(sales)
  await app.tapRow(sales, '')
  await page.getByRole('button', { name: '分享', exact: true }).click()
  await expect(page.getByText(/^https:/)).toBeVisible()
  await page.getByRole('button', { name: '分享图片' }).click()
  await expect(page.getByText('浏览器无法生成图片')).toBeVisible()
})

test('a map page that offers only its function gets the position', async ({ app, page }) => {
  // The stub reports a failure at once and leaves customerMsgFromApp as the way in, which posts
  // back the place it is given, marked as a success.
  const body = `<script>
    window.customerMsgFromApp = place => parent.postMessage([{ status: 'success', ...place, address: 'here' }], '*')
    parent.postMessage([{ result: 'fail' }], '*')
  </script>`
  await page.route('**/customerlocation.html', route => route.fulfill({ contentType: 'text/html', body }))
  await page.addInitScript(() => {
    const place = { longitude: 114.36, latitude: 30.53 }
    Object.assign(window, { ombrelayDevice: { place, permissions: { location: 1 } } })
  })
  await app.open('pages/customers/customer/location')
  await app.agree('去授权')
  await expect(app.top()).toContainText('坐标：114.36,30.53')
})
