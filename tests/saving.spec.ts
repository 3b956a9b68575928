/*
 * Holds, spoils or replaces an answer, carries on in the page meanwhile, then checks both the page
 * and what was sent. The order of steps matters: hold, fail and reply come before the step that
 * sends the request, and the waiting state is seen before release lets the answer through. Going
 * back is part of the checks, as a form must not close during its save, nor be there to return to
 * after a good one.
 */
import { encoded, expect, rowsOf, test, withRecord } from './app'

/** What happens around a save: while it runs, before the record has come, and after a bare answer. */

const services = 'pages/services/'

test('a page that opens during a slow intake does not strand the form below it', async ({ app, page }) => {
  const [create, staff] = [services + 'create', 'pages/basics/staff/staff']
  await app.open(create)
  const form = app.top(create)
  await app.choose(form, '机器 点击选择机器', 'pages/customers/device/index', '张秀英')
  await form.getByRole('textbox', { name: '故障描述' }).fill('卡纸')
  const release = await app.hold('service/create')
  await app.tap('保存')
  await expect(form.locator('button[aria-busy=true]')).toBeVisible()

  // the form takes no taps now, but a link or a message still opens its page
  await page.evaluate(link => (location.hash = link), `#/${staff}`)
  await expect(app.top(staff)).toBeVisible()
  release()
  await app.agreeTo('受理成功！', '查看')
  // The form has to go although another page lies on top of it. Below staff there is then the
  // dispatch list, and below that the workbench, as the two steps back show.
  await expect(page.locator(`[data-page="${create}"]`)).toHaveCount(0)

  await app.top(staff).getByRole('button', { name: '返回' }).click()
  await expect(app.row(services + 'dispatch', '卡纸')).toBeVisible()
  await app.tap('返回')
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
})

for (const firstRead of ['is slow', 'fails'])
  test(`a picture of goods that is added while the first read ${firstRead} joins the stored ones`, async ({
    app,
    page,
  }) => {
    const { Gid } = await app.firstOf('goods')
    await app.reply('goods/getpics', [{ Id: 900, FileName: 'stored.png', DownloadUrl: '/bgimg/stored.png' }])
    const release = await app.hold('goods/getpics')
    // Just the first read is spoiled, so 重新加载 gets the stored picture.
    if (firstRead === 'fails') await page.route(/goods\/getpics/, route => route.fulfill({ body: '?' }), { times: 1 })
    await app.open(`pages/basics/goods/goodspic?gid=${Gid}`)
    await app.tap('添加图片')
    await app.agree('去授权')
    await app.choosePictures('early.png')
    await expect(app.top().getByRole('button', { name: '查看early.png' })).toBeVisible()

    // Up to here the page shows early.png without having read of picture 900.
    release()
    if (firstRead === 'fails') await app.tap('重新加载')
    await app.tap('保存')
    // The stored id comes first although its picture came last, and neither is dropped.
    expect((await app.lastSent('goods/updatepics')).AttachmentIds).toEqual([900, expect.any(Number)])
  })

for (const [folder, code] of [
  ['serviceitem', '更换压缩机'],
  ['servicematerial', 'HP0020'],
])
  test(`Back waits for the save of a ${folder} batch, and a refusal finds its lines`, async ({ app, page }) => {
    const path = `${services}${folder}/create`
    await app.reply('getcustomermember', { WarrantyId: 1, WarrantyChargeAttr: 1 })
    await app.open(`${path}?p=${encoded({ BillGid: 'order' })}`)
    const batch = app.top(path)
    await batch.getByRole('searchbox').fill(code)
    await batch.getByRole('searchbox').press('Enter')
    await expect(batch.getByRole('listitem')).toHaveCount(1)

    await app.fail('batchcreate', 'error', { Msg: '系统繁忙' })
    const release = await app.hold('batchcreate')
    const posted = page.waitForRequest(/batchcreate/)
    await app.tap('保存')
    // Going back waits until the save has been sent, so that it is the running save that stops it.
    await posted
    await page.goBack()
    await expect(page.getByText('正在保存，请稍候！')).toBeVisible()
    release()
    await app.agreeTo('系统繁忙')
    // The refusal must not empty the form: the line that was entered is still there.
    await expect(batch.getByRole('listitem')).toHaveCount(1)
  })

test('the right to quote is enough to save a quotation', async ({ app }) => {
  await app.dev('set', { user: 'li', permissions: ['fw_fwbj_ll', 'fw_fwbj_bj'] })
  const { Gid: BillGid } = await app.firstOf('service', { DataType: '服务报价' })
  await app.open(`pages/public/services/offeritem/create?bt=0&p=${encoded({ BillGid })}`, 'li')
  await app.tap('选择报价项目')
  await app.tapRow('pages/basics/baseinfo/index', '检测费')
  await app.top().getByRole('textbox', { name: '单价' }).fill('150')
  await app.tap('保存')
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
  const [{ params, refused }] = await app.sent('offeritem/create')
  // Refused requests are listed by sent as well, so finding the request does not yet prove that li
  // was allowed to save.
  expect(refused).toBeFalsy()
  expect(params.OfferItemName).toBe('检测费')
})

test('a changed material shows in its list when the answer is a bare yes', async ({ app, page }) => {
  const list = services + 'servicematerial/index'
  const { Collection } = await app.stored('service/list', { DataType: '客户结算', PageSize: 100 })
  // A fee above 0 picks an order that has a material to change.
  const { Gid, CurStatus } = Collection.find((order: { MaterailFee: number }) => order.MaterailFee > 0)
  await app.open(withRecord(list, { Gid, CurStatus }))
  const row = rowsOf(app.top(list)).first()
  await expect(row).toContainText('单价：')

  await app.tap('修改')
  const form = app.top(services + 'servicematerial/modify')
  await form.getByRole('textbox', { name: '单价' }).fill('199.5')
  // The wait is set up before the tap, so that a quick answer is not missed.
  const answer = page.waitForResponse(/servicematerial\/update/)
  await form.getByRole('button', { name: '保存' }).click()
  expect(await (await answer).json()).toMatchObject({ Data: true })
  // A bare true carries no price, so the row cannot have taken 199.5 from the answer.
  await expect(row).toContainText('单价：199.5')
})

test('a settlement shows an advance of nothing only beside its label', async ({ app }) => {
  const order = { Id: 1, Gid: 'g', BillId: 'FW-A', CustomerName: '城东印刷厂', LinkMan: '覃老师' }
  await app.reply('service/get', { ...order, PreCharge: 0 })
  await app.open(withRecord(services + 'settlements/settlement', order))
  // The pattern starts at the beginning and runs without a gap to 配件费. The 0 after 预收金额 is
  // required, while a second 0 printed anywhere among these labels would break the match.
  await expect(app.top().locator('.settlement')).toContainText(
    /^\s*服务单号\s*FW-A\s*客户名称\s*城东印刷厂\s*联系人\s*覃老师\s*预收金额\s*0\s*配件费/,
  )
})
