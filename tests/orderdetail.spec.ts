/*
 * These tests drive the page of one order, reached from a work list or by a link that carries its
 * keys. A test picks an order from the rendered list or straight from the store, opens it, and
 * checks what the page shows or offers. Held answers fix the moment at which data arrives, and
 * canned answers replace layout and record where the content itself matters. Holds, settings and
 * init scripts have to be in place before the step that triggers them.
 */
import { encoded, expect, test, type App } from './app'

const view = 'pages/services/view'

/** A row of a list with a button, found again by the order's number. */
async function rowWith(app: App, list: string, button: string) {
  // The button only serves to pick the first suitable row. The returned locator goes by number,
  // because the button changes with the order's state (确认 becomes 完工) and a locator tied to it
  // would then lose the row or match another.
  const rows = app.top(list).getByRole('article')
  const row = rows.filter({ has: app.page.getByRole('button', { name: button }) }).first()
  // If no number of this form is in the row, exec gives null and the test stops here with an
  // error.
  const number = /FW\d+/.exec((await row.textContent()) ?? '')![0]
  return { number, row: app.page.locator(`[data-page="${list}"] article`).filter({ hasText: number }) }
}

/**
 * Reads one page of at most 100 orders, so a search in the result sees no further than that.
 */
const ordersIn = async (app: App, DataType: string): Promise<Record<string, any>[]> =>
  (await app.stored('service/list', { DataType, PageIndex: 1, PageSize: 100 })).Collection

test('a technician takes an order on and completes it on its own page; the list below follows', async ({
  app,
  page,
}) => {
  await app.open('pages/services/handle', 'wang')
  const { row, number } = await rowWith(app, 'pages/services/handle', '确认')
  // The hold must be set before the click, since the click is what makes the page ask for the
  // order.
  const releaseFirst = await app.hold('service/get')
  await row.locator('.card-bold').first().click()

  const order = app.top(view)
  // the row tells enough while the rest is on its way
  await expect(order).toContainText(number)
  releaseFirst()
  await order.getByRole('button', { name: '确认' }).click()
  await app.agree()
  await expect(order).toContainText('处理中')
  await page.goBack()
  await expect(row.getByRole('button', { name: '完工' })).toBeVisible()

  await row.locator('.card-bold').first().click()
  await order.getByRole('button', { name: '完工' }).click()
  // Held only now, after the page has loaded and offered 完工, so that it catches the reading that
  // follows the change.
  const releaseChanged = await app.hold('service/get')
  await app.agree()
  await expect(page.getByText('操作成功！')).toBeVisible()
  // leaves before the changed order has been read
  await page.goBack()
  // The list has to be on top before the answer is let go; otherwise the answer could still reach
  // the order's page.
  await expect(app.top('pages/services/handle')).toBeVisible()
  releaseChanged()
  await expect(row).toHaveCount(0)
})

test('a link that knows only the order’s keys; a deleted picture and a "%" after a change', async ({ app, page }) => {
  const waiting = await ordersIn(app, '调度派工')
  // Only the two keys go into the link, so whatever the page shows beyond them has to be fetched.
  const { Id, Gid } = waiting.find(({ BillId }) => BillId.endsWith('0003'))!
  await app.open(`${view}?d=${encoded({ Id, Gid })}`)
  const order = app.top(view)
  // Locators are evaluated at each use, so this one counts two pictures now and none after the
  // change.
  const pictures = order.getByRole('button', { name: /^查看/ })
  await expect(pictures).toHaveCount(2)

  await order.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/services/create')
  for (const name of ['删除铭牌.jpg', '删除现场.jpg']) await form.getByRole('button', { name }).click()
  // A "%" followed by a space is no valid percent escape: decoding the text as part of a URL would
  // throw.
  await form.getByRole('textbox', { name: '备注' }).fill('配件打 50% 折')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(order).toContainText('配件打 50% 折')
  await expect(pictures).toHaveCount(0)
})

test('a clerk barred from telephone numbers sees none; to read only, an order offers nothing', async ({
  app,
  page,
}) => {
  const [found] = await ordersIn(app, '客户结算')
  // The address already has its query, which lets a further parameter be appended with "&" below.
  const target = `${view}?d=${encoded({ Gid: found!.Gid, Id: found!.Id })}`

  await app.open(target, 'li')
  const order = app.top(view)
  await expect(order).toContainText(found!.LinkMan)
  await expect(order.getByRole('button', { name: '结算' })).toBeVisible()
  // Comes after the checks for name and button, because a negative check passes at once on a page
  // that is still empty.
  await expect(order).not.toContainText(found!.Tel)

  // Leaving for a blank page makes the next opening start from a new document, not from the one
  // that already shows the order.
  await page.goto('about:blank')
  await app.open(target + '&f=true', 'li')
  await expect(order).toContainText(found!.LinkMan)
  await expect(order.getByRole('button', { name: /^(结算|更多|更多功能)$/ })).toHaveCount(0)
})

test('a technician barred from prices sees no fees, and calls and drives with one tap', async ({ app, page }) => {
  // An init script runs before the page's own scripts, so it has to be registered before the page
  // is opened.
  await page.addInitScript(() => {
    Object.assign(window, { ombrelayDevice: { onlyWatch: true } })
    localStorage.setItem('hasRightByPhone', 'true')
  })

  // Navigation is checked against the coordinates, so an order without them would not do.
  const found = (await ordersIn(app, '客户结算')).find(({ Coordinates }) => Coordinates)!
  await app.open(`${view}?d=${encoded({ Gid: found.Gid, Id: found.Id })}`, 'wang')
  const order = app.top(view)
  // The fold is opened first; 受理时间 then proves that the details are there before the fee is found
  // missing.
  await order.getByRole('button', { name: '显示更多' }).last().click()
  await expect(order).toContainText('受理时间')
  await expect(order).not.toContainText('服务费')

  await order.getByRole('button', { name: found.Tel }).click()
  await order.getByRole('button', { name: found.Adr }).click()
  await page.getByRole('button', { name: '高德地图' }).click()
  // Polls because the calls may be recorded some time after the taps. Comparing the whole list
  // also fixes the order, dial before map, and rules out a further call.
  await expect
    .poll(() => page.evaluate(() => (window as any).ombrelayDevice.calls))
    .toEqual([
      { what: 'dial', value: found.Tel },
      { what: 'openApp', value: expect.stringContaining(encodeURIComponent(found.Coordinates)) },
    ])
})

test('where the company asks for it, nobody handles an order before signing in on site', async ({ app, page }) => {
  await app.dev('set', { settings: { ServiceNeedSign: true } })
  await page.addInitScript(() => {
    const place = { longitude: 114.36, latitude: 30.53 }
    Object.assign(window, { ombrelayDevice: { onlyWatch: true, place } })
    localStorage.setItem('hasRightByLocation', 'true')
  })
  await app.open('pages/services/handle', 'wang')
  const { row } = await rowWith(app, 'pages/services/handle', '处理')
  await row.locator('.card-bold').first().click()
  const order = app.top(view)
  // The first press is turned down with a request to sign in; the same button leads to the
  // handling page once that is done.
  await order.getByRole('button', { name: '处理' }).click()
  await app.agreeTo('请先签到')

  await order.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: '签到' }).click()
  const signIn = app.top('pages/public/signins/signin')
  await signIn.getByText('点击获取位置').click()
  await signIn.getByRole('button', { name: '确定' }).click()
  await order.getByRole('button', { name: '处理' }).click()
  await expect(app.top('pages/services/handles/dealwith')).toBeVisible()
})

test('with a layout that names no customer, only an installation shows whom to visit', async ({ app, page }) => {
  const item = (name: string, TitleName: string, InputType: string) => ({
    InputName: name,
    FieldName: name,
    TitleName,
    InputType,
  })
  const InputLayout = {
    TopList: [item('BillDate', '受理时间', 'datetime')],
    CenterList: [item('BuyFrom', '商家', 'text')],
    BottomList: [item('SubscribeTime', '预约时间', 'text')],
  }
  // The record does hold a customer, telephone and address, so their absence from the service page
  // comes from the layout and not from missing data.
  const order = {
    ...{ Id: 1, Gid: 'g', BillId: 'D1', CustomerName: '城东印刷厂', Tel: '13800000000', Adr: '三楼', GoodsSpec: 'A3' },
    ...{ SubscribeTime: '2024-05-07T14:30:05Z', BillDate: '2024-05-06T08:00:09Z', CreateMemberName: '李文员' },
  }
  await app.reply('layoutclass/getl', { InputLayout })
  // Both kinds of order get the same record and layout, which leaves the page as the only
  // difference.
  for (const api of ['service', 'install']) await app.reply(`${api}/get`, order)
  const query = `?d=${encoded({ Id: 1, Gid: 'g' })}`

  await app.open(view + query)
  // The times are expected with the clock digits of the record: 14:30:05Z reads 14:30:05.
  for (const text of ['2024-05-07 14:30:05', '货品品牌', '备注', '李文员']) await expect(app.top()).toContainText(text)
  await expect(app.top()).not.toContainText('城东印刷厂')

  await page.goto('about:blank')
  await app.open('pages/installs/view' + query)
  for (const text of ['14:30:05', '城东印刷厂', '13800000000', '三楼']) await expect(app.top()).toContainText(text)
  // Checked by visibility, as toContainText would also find text inside a folded part of the page.
  await expect(app.top().getByText('李文员')).toBeHidden()
  await app.top().getByRole('button', { name: '显示更多' }).last().click()
  await expect(app.top().getByText('李文员')).toBeVisible()
  await expect(app.top()).toContainText('2024-05-06 08:00:09')
})
