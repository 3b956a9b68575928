/*
 * Drives the messages, search, pending work, scanning and feedback pages in a browser, and checks
 * what the user sees and what the server was sent. Locators are looked up anew at each use, so a
 * list held in a variable can be used again after going to another page and back. Slow, broken or
 * special answers are arranged through the `app` fixture or with `page.route`, before the step
 * that asks for them. Steps within a test build on each other: counts such as 3, then 2, follow
 * from what was read, deleted or confirmed before.
 */
import { expect, test, version } from './app'

const staging = 'pages/public/staging/'
/**
 * Playwright matches a role's name as a substring by default, so '审核' would also find a button
 * named '保存并审核'. This asks for the whole name.
 */
const exact = (name: string) => ({ name, exact: true })

test('a message is unread until its record was opened, and the red dot stays until all are read', async ({
  app,
  page,
}) => {
  await app.open()
  const tab = page.getByRole('navigation').getByRole('button', { name: '消息' })
  await expect(tab.getByLabel('有未读')).toBeVisible()
  await tab.click()
  const kinds = app.top('pages/tabbar/msg/msg')
  const stockIn = kinds.getByRole('button', { name: /^入库单/ })
  await expect(stockIn.getByLabel('3条未读')).toBeVisible()

  await stockIn.click()
  const list = app.top('pages/public/msg/msglist')
  await expect(list.locator('.unread')).toHaveCount(3)
  await list.locator('.msg-item-body').first().click()
  await expect(app.top('pages/stocks/stockin/view').getByText('单据编号')).toBeVisible()
  await page.goBack()
  await expect(list.locator('.unread')).toHaveCount(2)
  // The message just read keeps its row: 3 items, of which 2 are still unread.
  await expect(list.locator('.msg-item')).toHaveCount(3)
  await page.goBack()
  await expect(stockIn.getByLabel('2条未读')).toBeVisible()

  await kinds.getByRole('button', { name: '更多功能' }).click()
  await page.getByRole('menuitem', { name: '全部已读' }).click()
  await app.agree()
  await expect(tab.getByLabel('有未读')).toHaveCount(0)
  await expect(stockIn).toBeVisible()
})

test('the kinds of messages say at their top that they could not be renewed', async ({ app, page }) => {
  // With so little room a notice further down would be outside the screen. `toBeInViewport` then
  // fails, where `toBeVisible` would still pass.
  await page.setViewportSize({ width: 320, height: 400 })
  await app.open('pages/tabbar/msg/msg')
  await app.tap(/^入库单/)
  await expect(app.top('pages/public/msg/msglist').locator('.unread')).toHaveCount(3)
  // Set only after the list has loaded, because the kinds must first arrive properly for one to be
  // tapped. The failure then meets the renewal on going back.
  await app.fail('msg/msgsummary', 'garbage', { times: 9 })
  await page.goBack()
  await expect(app.top().getByText('点击重试')).toBeInViewport()
})

test('a deleted message leaves every tab; one without a record is marked read by its tap', async ({ app, page }) => {
  await app.open('pages/tabbar/msg/msg')
  await page.getByRole('button', { name: /^采购单/ }).click()
  const list = app.top('pages/public/msg/msglist')
  // Tabs that are not shown stay in the DOM as `inert`; without this condition their items would
  // be counted too. The locator follows whichever tab is open.
  const shown = list.locator('.msg-tab:not([inert]) .msg-item')
  await expect(shown).toHaveCount(3)
  await list.getByRole('tab', { name: '全部' }).click()
  await expect(shown).toHaveCount(4)
  await shown.first().getByRole('button', { name: /^删除/ }).click()
  await app.agree()
  await expect(shown).toHaveCount(3)
  await list.getByRole('tab', { name: '未读' }).click()
  // The unread tab had 3 before the deletion was made in the other tab, where 4 became 3. So the
  // deleted message was an unread one, and it is gone here as well.
  await expect(shown).toHaveCount(2)
  await page.goBack()

  await page.getByRole('button', { name: /^施工任务/ }).click()
  // There is no `.first()` here, so strict mode lets the tap through only if the list has exactly
  // one message.
  await list.locator('.msg-item-body').click()
  await expect.poll(() => app.sent('msg/read')).toHaveLength(1)
  await expect(list).toBeVisible()
})

test('one word finds an order and opens it; the word is offered again', async ({ app, page }) => {
  await app.open()
  await app.top().getByRole('button', { name: /^搜索/ }).click()
  const search = app.top(staging + 'search')
  const field = search.getByRole('searchbox')
  await field.fill('城东印刷厂')
  await field.press('Enter')
  await expect(search.getByRole('heading', { name: '服务单(Top3)' })).toBeVisible()
  await expect(search.getByRole('heading', { name: '销售单(Top3)' })).toBeVisible()
  await search.getByRole('radio', { name: '服务' }).click()
  await expect(search.getByRole('heading', { name: '销售单(Top3)' })).toHaveCount(0)
  await search.locator('.list-row').first().click()
  await expect(app.top('pages/services/view').getByText('城东印刷厂')).toBeVisible()

  await page.goBack()
  await field.fill('')
  await search.getByRole('button', exact('城东印刷厂')).click()
  await expect(search.locator('.list-row')).not.toHaveCount(0)
  const savedTypes = async () => (await app.sent('membersearch/create')).map(({ params }) => params.SearchType)
  // One entry for each search: the word under 全部, the change to 服务, and the word offered again,
  // which keeps 服务. Opening the order saves none.
  await expect.poll(savedTypes).toEqual(['全部', '服务', '服务'])
})

test('late answers of an earlier search are dropped', async ({ app, page }) => {
  await app.open(staging + 'search')
  const search = app.top(staging + 'search')
  const field = search.getByRole('searchbox')
  const earlier = /purchase\/list.*打印/
  const release = await app.hold(earlier)
  // Not awaited here, since the answer comes only after `release()` and the test would hang.
  // Listening has to start before that, or the answer could be missed. The address is decoded
  // because the word in it is percent-encoded.
  const late = page.waitForResponse(answer => earlier.test(decodeURI(answer.url())))
  await field.fill('打印')
  await field.press('Enter')
  await expect(search.getByRole('heading', { name: '库存信息(Top3)' })).toBeVisible()
  await field.fill('没有这样的货品')
  await field.press('Enter')
  await expect(search.getByText('没有找到搜索的信息！')).toBeVisible()
  release()
  // The text checked below is on the screen already, so the check would pass at once. It means
  // something only after the late answer has fully arrived and the page has dealt with it.
  await (await late).finished()
  await app.settled()
  await expect(search.getByText('没有找到搜索的信息！')).toBeVisible()
})

test('a decided document leaves the list of pending work, and so does a confirmed notification', async ({
  app,
  page,
}) => {
  await app.open(staging + 'pending')
  const list = app.top(staging + 'pending')
  const work = list.locator('article', { hasText: '付款单' }).first()
  // Read before the decision: once the row leaves, `work` points to the next payment document, so
  // its absence can only be checked by name.
  const name = (await work.locator('.card-bold').textContent())!.trim()
  // the row leaves by itself; the next page may be asked for meanwhile, but the list does not start anew
  const release = await app.hold('work/list')
  await work.getByRole('button', exact('审核')).click()
  await app.agree()
  await expect(list.getByText(name, { exact: true })).toHaveCount(0)
  // With `work/list` held, no further page can fill the gap, so a first page of 20 shows 19.
  await expect(list.locator('article')).toHaveCount(19)
  await expect(list.locator('.list-stale-loading')).toHaveCount(0)
  release()

  await list.getByRole('button', exact('全部')).click()
  await list.getByText('知会我的').click()
  const told = list.locator('article', { hasText: '知会' })
  await expect(told).toHaveCount(4)
  await told.first().getByRole('button', exact('确认')).click()
  await app.agree()
  await expect(told).toHaveCount(3)
  await list.getByRole('button', { name: '更多功能' }).click()
  await page.getByRole('menuitem').click()
  await app.agree()
  await expect(told).toHaveCount(0)
})

test('scanned goods go straight into a new stock-out document', async ({ app, page }) => {
  await app.open(staging + 'scan')
  await page.getByRole('button', exact('取消')).click()
  const scan = app.top(staging + 'scan')
  const field = scan.getByRole('searchbox')
  await field.fill('XX-0')
  await field.press('Enter')
  await expect(scan.getByText('没有查询到数据！')).toBeVisible()
  await field.fill('HP0002')
  await field.press('Enter')
  await expect(scan.locator('article')).toHaveCount(1)
  await scan.getByRole('button', exact('货品出库')).click()
  await expect(app.top('pages/stocks/stockout/create').getByText('彩色墨粉盒').first()).toBeVisible()
})

test('feedback that was not sent is still there to send again', async ({ app }) => {
  await app.open('pages/public/feedback/create?d=1&reason=' + encodeURIComponent('其他原因'))
  const form = app.top('pages/public/feedback/create')
  const text = form.getByLabel('问题或意见')
  await expect(text).toHaveValue('申请账号注销，原因：其他原因')
  await text.fill('')
  await form.getByRole('button', exact('提交')).click()
  await app.agreeTo('请输入您的问题或意见！')

  await text.fill('请保留历史工单')
  await app.fail('feedback/create', 'error')
  await form.getByRole('button', exact('提交')).click()
  await app.agree()
  await expect(text).toHaveValue('请保留历史工单')
  await form.getByRole('button', exact('提交')).click()
  await expect(form).toHaveCount(0)
  // The attempt that failed may be among the requests too, so only the last one is looked at.
  const [sent] = (await app.sent('feedback/create')).slice(-1)
  expect(sent!.params).toMatchObject({
    Content: '请保留历史工单',
    ImageIds: [],
    PlatForm: 'Android',
    AppVersion: version,
  })
})

test('reading all takes the red dot off even when the figures do not come again; clearing leaves it', async ({
  app,
  page,
}) => {
  await app.open('pages/tabbar/msg/msg')
  const dot = page.getByRole('navigation').getByLabel('有未读')
  const choose = async (name: string) => {
    await app.top().getByRole('button', { name: '更多功能' }).click()
    await page.getByRole('menuitem', { name }).click()
    await app.agree()
  }
  await expect(dot).toBeVisible()
  await choose('全部清空')
  await expect(app.top().getByText('暂无消息！')).toBeVisible()
  await expect(dot).toBeVisible()
  // From here on the figures do not arrive, so the dot can go only if the app takes it off by
  // itself. Set any earlier, it would disturb loading and clearing.
  await app.fail('msg/msgsummary', 'drop')
  await choose('全部已读')
  await expect(dot).toHaveCount(0)
})

test('a message list that gets no answer blames the network, and asks again at a tap', async ({ app, page }) => {
  // Only the first request is cut off; the one made by the tap reaches the server and brings 3
  // messages.
  await page.route('**/msg/list*', route => route.abort(), { times: 1 })
  await app.open('pages/public/msg/msglist?d=' + encodeURIComponent('{"TargetEntityType":"StockIn"}'))
  await app.agree()
  await app.top().getByRole('button', { name: '网络未连接，请检查网络设置！' }).click()
  await expect(app.top().locator('.msg-item')).toHaveCount(3)
})

test('only looking at an order leaves its pending work in the list', async ({ app, page }) => {
  const [{ Id, Gid, CustomerName }] = (await app.stored('service/list', { PageIndex: 1, PageSize: 1 })).Collection
  const about = { TargetEntityType: 'ServiceList', TargetEntityId: Id, FormContent: JSON.stringify({ Id, Gid }) }
  await app.reply('work/list', {
    Collection: [{ Gid: 'w', Name: '工单知会', IsInform: true, ...about }],
    TotalCount: 1,
  })
  await app.open(staging + 'pending')
  await app.tapRow(staging + 'pending', '工单知会')
  await expect(app.top('pages/services/view')).toContainText(CustomerName)
  await page.goBack()
  // The row is there even before the list has reacted to the return. Waiting for the view to be
  // gone and requests to settle gives a wrong removal time to show.
  await expect(page.locator('[data-page="pages/services/view"]')).toHaveCount(0)
  await app.settled()
  await expect(app.row(staging + 'pending', '工单知会')).toBeVisible()
})

test('reading some unread messages hides none of the later ones', async ({ app, page }) => {
  let unread = Array.from({ length: 25 }, (_, at) => ({ Id: at + 1, Gid: `m${at}`, IsRead: false }))
  await page.route('**/msg/list*', route => {
    const index = Number(new URL(route.request().url()).searchParams.get('PageIndex'))
    const Data = { Collection: unread.slice((index - 1) * 10, index * 10), TotalCount: unread.length }
    return route.fulfill({ json: { IsError: false, Data } })
  })
  await page.route('**/msg/read', route => {
    unread = unread.filter(({ Gid }) => !route.request().postDataJSON().ids.includes(Gid))
    return route.fulfill({ json: { IsError: false, Data: true } })
  })
  await app.open('pages/public/msg/msglist')
  const messages = app.top().locator('.msg-item-body')
  for (const at of [0, 1, 2]) await messages.nth(at).click()
  // The reads must be recorded before the next page is asked for. The server then has m3 to m24
  // left, and its page 2 is m13 to m22. A list that simply went on to page 2 would miss m10 to m12
  // and end with 22 messages instead of 25.
  await expect.poll(() => unread.length).toBe(22)
  const status = app.top().getByRole('status')
  // Each page that loads pushes the status line down again, so scrolling is repeated until the end
  // is reached. The short timeout makes a failed try scroll again soon.
  await expect(async () => {
    await status.scrollIntoViewIfNeeded()
    await expect(status).toHaveText('已经加载完啦！', { timeout: 500 })
  }).toPass()
  await expect(messages).toHaveCount(25)
})
