/*
 * One order is taken from intake to closing through the pages of two users, each with a browser
 * page of their own. The office takes it in and dispatches it, the technician confirms, signs in
 * and handles it, and the office settles, calls back and closes it. Each stage relies on the one
 * before: the order has to leave one work list and be found in the next. The fault text is what
 * identifies it all along, so no other order may carry the same text.
 */
import { App, expect, test } from './app'

const pages = 'pages/services/'
const fault = '压缩机不启动，冷库温度升高'

/** Opens a work list and finds the order in it. */
async function orderIn(app: App, list: string, user?: string) {
  // The blank page in between makes each list load anew, so that it shows what the other user has
  // changed meanwhile.
  await app.page.goto('about:blank')
  await app.open(pages + list, user)
  return app.page.locator(`[data-page="${pages + list}"] article`).filter({ hasText: fault })
}

test('a fault from the call to the closed file, on the phones of an office and a technician', async ({
  app: office,
  browser,
  server,
}) => {
  // Triples the time limit, as the whole life of an order runs in a single test.
  test.slow()
  // A page made by the browser itself gets its own context, so the two sign-ins and their local
  // storage do not mix. It also has to be closed by hand at the end.
  const site = new App(await browser.newPage(), server)
  // Registered before the first opening on this page, so position and rights are there when the
  // scripts start.
  await site.page.addInitScript(() => {
    Object.assign(window, { ombrelayDevice: { onlyWatch: true, place: { longitude: 114.36, latitude: 30.53 } } })
    for (const right of ['Camera', 'Location']) localStorage.setItem('hasRightBy' + right, 'true')
  })
  await office.withoutWorkshop()
  await office.dev('set', { settings: { ServiceNeedSign: true } })

  // taken in
  await office.open(pages + 'create', 'li')
  const intake = office.top(pages + 'create')
  await intake.getByRole('button', { name: '机器 点击选择机器' }).click()
  await office.tapRow('pages/customers/device/index', '张秀英')
  await intake.getByRole('textbox', { name: '故障描述' }).fill(fault)
  await intake.getByRole('button', { name: '保存' }).click()
  await expect(office.page.getByText('受理成功！服务工单转入"待派工"状态！')).toBeVisible()
  await office.agree('查看')

  // dispatched
  const waiting = office
    .top(pages + 'dispatch')
    .getByRole('article')
    .filter({ hasText: fault })
  // Names match by substring unless exact is set, so a longer button name containing 派工 would
  // match too.
  await waiting.getByRole('button', { name: '派工', exact: true }).click()
  await office
    .top(pages + 'handles/dispatch')
    .getByRole('button', { name: '主负责人' })
    .click()
  const people = office.top('pages/basics/staff/selectedtec')
  await people.getByRole('article').filter({ hasText: '王建国' }).locator('.list-row').click()
  await people.getByRole('button', { name: '选好了' }).click()
  await office
    .top(pages + 'handles/dispatch')
    .getByRole('button', { name: '确定' })
    .click()
  // Waits for the list to be back first: a count of zero means nothing while another page is on
  // top.
  await expect(office.top(pages + 'dispatch')).toBeVisible()
  await expect(waiting).toHaveCount(0)

  // confirmed, signed in
  const mine = await orderIn(site, 'handle', 'wang')
  await mine.getByRole('button', { name: '确认', exact: true }).click()
  await site.agree()
  // Pressed too early on purpose: the order is confirmed, but the setting demands a sign-in before
  // any handling.
  await mine.getByRole('button', { name: '处理', exact: true }).click()
  await expect(site.page.getByText('请先签到')).toBeVisible()
  await site.agree()
  await mine.getByRole('button', { name: '操作', exact: true }).click()
  await site.agree('签到')
  const signIn = site.top('pages/public/signins/signin')
  await signIn.getByText('点击获取位置').click()
  await signIn.getByRole('button', { name: '确定' }).click()

  // handled, with a photo, an item of work and the customer's signature
  await mine.getByRole('button', { name: '处理', exact: true }).click()
  const work = site.top(pages + 'handles/dealwith')
  await expect(work).toContainText(fault)
  await work.getByRole('textbox', { name: '处理措施/结果' }).fill('更换启动电容，试机正常')

  await work.getByRole('button', { name: '处理附件' }).click()
  await site.choosePictures('试机.png')
  await expect(work.getByRole('button', { name: '查看试机.png' })).toBeVisible()
  await work.getByRole('button', { name: '直接添加' }).first().click()
  const items = site.top(pages + 'serviceitem/create')
  await items.getByPlaceholder('项目编号/名称').fill('更换压缩机')
  await items.getByPlaceholder('项目编号/名称').press('Enter')
  // The item must have arrived in the list before saving, or the form could be stored without it.
  await expect(items.getByRole('listitem')).toHaveCount(1)
  await items.getByRole('button', { name: '保存' }).click()
  await expect(work.getByRole('button', { name: '服务项目' })).toContainText('1')
  await work.getByRole('button', { name: '签字' }).click()
  await site.sign()
  // Waits until the signature is attached, since the request checked below has to carry its id.
  await expect(work.getByRole('button', { name: '签字 点击查看' })).toBeVisible()
  await work.getByRole('button', { name: '确定' }).click()
  await expect(site.top(pages + 'handle')).toBeVisible()
  await expect(mine).toHaveCount(0)
  // An array pattern also fixes the length, so the handling was sent exactly once. Photo and
  // signature go along as numeric ids, not as files.
  expect(await site.sent('service/handle')).toMatchObject([
    { params: { TakeStepsAttachments: [expect.any(Number)], CustomerSignId: expect.any(Number) } },
  ])

  // settled
  const due = await orderIn(office, 'settlement')
  await due.getByRole('button', { name: '结算', exact: true }).click()
  const bill = office.top(pages + 'settlements/settlement')
  // 450 is the fee of the one item the technician added on site.
  await expect(bill.getByRole('button', { name: '服务费' })).toContainText('450')
  await bill.getByRole('textbox', { name: '附加费' }).fill('60')
  await bill.getByRole('textbox', { name: '优惠' }).fill('10')
  await bill.getByRole('button', { name: '全部收' }).click()
  await office.choose(bill, '收款方式', 'pages/basics/baseinfo/index', '现金')
  await office.choose(bill, '收款账户', 'pages/basics/account/account', '现金')
  // The amount received follows from the three figures: 450 for service plus 60 extra less 10
  // discount makes 500.
  await expect(bill.getByRole('textbox', { name: '本次现收' })).toHaveValue('500')
  await bill.getByRole('button', { name: '确定' }).click()
  await expect(office.page.getByText('操作成功！服务工单转入"待回访"状态！')).toBeVisible()
  await office.agree('关闭')
  // The locator is bound to the settlement list, so a count of zero says that the order has left
  // it.
  await expect(due).toHaveCount(0)

  // called back, closed
  const calls = await orderIn(office, 'visit')
  await calls.getByRole('button', { name: '回访完毕', exact: true }).click()
  await office.agree()
  await office.agree('关闭')
  await expect(calls).toHaveCount(0)
  const files = await orderIn(office, 'shut')
  await files.getByRole('button', { name: '审核关闭', exact: true }).click()
  await office.agree()
  await office.agree('查看')

  const closed = office
    .top(pages + 'query')
    .getByRole('article')
    .filter({ hasText: fault })
  // The query list shows the order with its end status and still with the measure the technician
  // typed, which proves that his text outlived the later steps.
  await expect(closed).toContainText('已结束')
  await expect(closed).toContainText('更换启动电容，试机正常')
  await site.page.close()
})
