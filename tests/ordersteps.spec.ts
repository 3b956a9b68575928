import { encoded, expect, test, withRecord, type App } from './app'

const withOrder = (path: string, order: object) => withRecord(`pages/${path}`, order)
const tap = (app: App, name: string | RegExp) => app.top().getByRole('button', { name }).first().click()
const field = (app: App, name: string) => app.top().getByRole('textbox', { name })
const pickFirst = (app: App) => app.tapRow('pages/basics/baseinfo/index', '')

test('an order known only by its status text is rejected, with the id of the reason as it came', async ({ app }) => {
  const { Gid } = await app.firstOf('install', { DataType: '安装审核' })
  await app.open(withOrder('installs/handles/reject', { Gid, CurStatusName: '待审核' }))
  await tap(app, '驳回到')
  await app.agree('安装结算')
  await tap(app, '点击选择')
  await pickFirst(app)
  await tap(app, '确定')
  const params = await app.lastSent('install/reject')
  expect(params).toMatchObject({ RejectTo: '待结算', RejectReasonId: expect.any(Number) })
})

test('a quality check without a time is of today, and one that moves the order is not followed up', async ({
  app,
  page,
}) => {
  const order = { Gid: 'checked', Id: 1, CurStatus: 5, QualityStateId: 1, QualityOpinion: '正常' }
  await app.reply('service/get', order)
  await app.reply('service/quality', [{ CurStatus: 6, CurStatusName: '待结算' }])
  const posts: { QualityTime?: string }[] = []
  page.on('request', request => {
    if (request.url().includes('service/quality')) posts.push(request.postDataJSON())
  })
  await app.open(withOrder('services/handles/qualityop', { Gid: order.Gid }))
  await expect(field(app, '质检意见')).toHaveValue('正常')
  await tap(app, '保存转下步')
  await expect(page.getByRole('dialog')).toContainText('转入"待结算"状态')
  expect(posts).toMatchObject([{ QualityTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) }])
})

for (const QualityTime of [null, '2026-03-01T00:00:00'])
  test(`the wheels of a quality check of ${QualityTime} start at the present, then at what was chosen`, async ({
    app,
    page,
  }) => {
    const order = { Gid: 'checked', Id: 1, CurStatus: 5, QualityTime, QualityOpinion: '正常' }
    await app.reply('service/get', order)
    await page.clock.install({ time: '2026-03-05T14:30:00+08:00' })
    await app.open(withOrder('services/handles/qualityop', { Gid: order.Gid }))
    await expect(field(app, '质检意见')).toHaveValue('正常')
    await tap(app, '质检时间')
    await app.agree('确认')
    await expect(app.top()).toContainText('2026-03-05 14:3')
    await page.clock.fastForward('02:00:00')
    await tap(app, '质检时间')
    await expect(page.locator('.van-picker-column [class*=--selected]').nth(3)).toHaveText('14时')
  })

test('postage travels as it was typed', async ({ app }) => {
  const order = { Gid: 'posted' }
  await app.open(withOrder('services/handles/pickup', order))
  await tap(app, '取机方式')
  await app.agree('邮寄')
  await tap(app, '货运方式')
  await app.top().getByRole('article').first().locator('.list-row').click()
  await field(app, '物流单号').fill('SF1')
  await field(app, '邮资').fill('12.50')
  await tap(app, '确定')
  expect((await app.lastSent('service/PickUp')).ReturnPostage).toBe('12.50')
})

for (const [folder, steps, button] of [
  ['services', '处理措施/结果', '确定'],
  ['installs', '施工小结', '保存'],
] as const)
  test(`handling one of the ${folder} that has no dispatch sheet is refused`, async ({ app, page }) => {
    await app.reply('bill/getbill', null)
    await app.open(withOrder(`${folder}/handles/dealwith`, { Gid: 'bare' }))
    await field(app, steps).fill('已处理')
    await tap(app, button)
    await expect(page.getByRole('dialog')).toContainText('无效操作！')
  })

test('only the handling list refuses a signature on an unconfirmed order', async ({ app, page }) => {
  const order = { Id: 1, Gid: 'unconfirmed', CurStatus: 31, CurStatusName: '待确认' }
  await app.reply('service/list', { Collection: [order], TotalCount: 1 })
  async function sign(list: string) {
    await page.goto('about:blank')
    await app.open(`pages/services/${list}`)
    await tap(app, '更多')
    await app.agree('客户签字')
  }
  await sign('handle')
  await expect(page.getByText('请先确认服务工单')).toBeVisible()
  await sign('query')
  await expect(app.top('pages/public/sign/sign')).toBeVisible()
})

test('a payment takes the open expenses that the list has not loaded', async ({ app, page }) => {
  const expenses = Array.from({ length: 230 }, (_, index) => ({
    Id: index + 1,
    ChargeItemName: `第${index + 1}笔`,
    Money: 10,
    CiteMoney: index < 229 ? 10 : 0,
  }))
  await page.route(/serviceexpense\/list/, route => {
    const query = new URL(route.request().url()).searchParams
    const [index, size] = [Number(query.get('PageIndex')), Number(query.get('PageSize'))]
    const Data = { Collection: expenses.slice((index - 1) * size, index * size), TotalCount: expenses.length }
    return route.fulfill({ json: { IsError: false, Data } })
  })
  await app.open(withOrder('public/services/expense/index', { Gid: 'costly' }))
  await tap(app, '费用支付')
  await expect(app.top('pages/financial/otherpay/create')).toContainText('第230笔')
})

test('a quotation forgets the item that was typed over, and the date of a withdrawn consent', async ({ app }) => {
  const { Gid: BillGid } = await app.firstOf('service', { DataType: '工单处理' })
  await app.open(`pages/public/services/offeritem/create?bt=0&p=${encoded({ BillGid })}`)
  await tap(app, '选择报价项目')
  await pickFirst(app)
  await field(app, '报价项目').fill('另行检修')
  const consent = app.top().getByRole('checkbox', { name: '客户确认' })
  await consent.click()
  await consent.click()
  await tap(app, '保存')
  const params = await app.lastSent('offeritem/create')
  expect(params).toMatchObject({ OfferItemName: '另行检修', OfferItemId: '', IsConfirm: false, ConfirmTime: '' })
})

test('Back leaves the sign-in while the position is being found', async ({ app, page, context }) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ longitude: 114.3, latitude: 30.6 })
  await app.hold('getlocationaddress')
  await app.open(withOrder('public/signins/signin', { Id: 1, Gid: 'far' }))
  await tap(app, '地址')
  await app.agree('去授权')
  await expect(page.getByText('位置获取中')).toBeVisible()
  await page.goBack()
  await expect(app.top('pages/public/signins/signin')).toBeHidden()
  await expect(page.getByText('位置获取中')).toBeHidden()
})
