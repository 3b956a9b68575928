/*
 * Follows what hangs on an order besides its lines: expenses, quotations, machines, dispatch
 * sheets and test photos, and then its way through the work lists. Most tests start from the first
 * order of a list, open one part of it from the menu, change that part and check the list behind
 * it. Some also look at the request that was sent or at the stored record, where the page alone
 * would not prove the result. Orders that move on are found again by their number, as their place
 * in a list changes.
 */
import { expect, test, withRecord, type App } from './app'

const services = 'pages/services/'
const shared = 'pages/public/services/'

/** Opens what the first order of a list has of something. */
async function openPart(app: App, list: string, part: string, user?: string) {
  await app.open(services + list, user)
  await app
    .top(services + list)
    .getByRole('button', { name: '更多' })
    .first()
    .click()
  // The entry is chosen by its label in the menu that 更多 opens, so the menu has to be up first.
  await app.agree(part)
}

test('an expense of an order is noted, corrected and taken off', async ({ app }) => {
  await openPart(app, 'settlement', '费用支出')
  const list = app.top(shared + 'expense/index')
  await app.tap('新建费用支出')
  const form = app.top(shared + 'expense/create')
  await app.tap('支出项目')
  const items = app.top('pages/basics/chargeitem/chargeitem').getByRole('article')

  // The name is read before the tap, because the catalogue closes with it and the name is needed
  // to recognise the expense.
  const item = (await items.first().locator('.card-bold').textContent())!
  await items.first().locator('.list-row').click()
  // Saved without an amount on purpose: the form answers with a message and stays open to be
  // completed.
  await app.tap('保存')
  await app.agree()
  await form.getByRole('textbox', { name: '金额' }).fill('35.5')
  await form.getByRole('textbox', { name: '备注' }).fill('过路费')
  await app.tap('保存')

  // Found by its remark, which the correction leaves alone, so the same locator serves until the
  // expense is gone.
  const row = list.getByRole('article').filter({ hasText: '过路费' })
  await expect(row).toContainText(item)
  await expect(row).toContainText('金额：35.5')
  await row.getByRole('button', { name: '修改' }).click()
  await form.getByRole('textbox', { name: '金额' }).fill('40')
  await app.tap('保存')
  await expect(row).toContainText('金额：40')
  await row.getByRole('button', { name: '删除' }).click()
  await app.agree()
  await expect(row).toHaveCount(0)
})

test('whoever looks an order up reads its expenses and changes none', async ({ app }) => {
  await openPart(app, 'query', '费用支出')
  const list = app.top(shared + 'expense/index')
  // Accepts an empty list as well as a filled one, but waits for one of them before the absence of
  // buttons is checked.
  await expect(list.getByText(/没有|暂无|下拉可以刷新|金额：/).first()).toBeVisible()
  await expect(list.getByRole('button', { name: /新建|修改|删除|费用/ })).toHaveCount(0)
})

test('a quotation works out its amounts, and the order its total', async ({ app, page }) => {
  await app.open(services + 'offer')
  const order = app
    .top(services + 'offer')
    .getByRole('article')
    .first()
  const number = /FW\d+/.exec((await order.textContent()) ?? '')![0]
  await order.getByRole('button', { name: '报价', exact: true }).click()
  const form = app.top(shared + 'offeritem/create')
  // The exact name keeps 金额 or 单价 from also matching a field with a longer label.
  const field = (name: string) => form.getByRole('textbox', { name, exact: true })
  await app.tap('选择报价项目')
  await app.tapRow('pages/basics/baseinfo/index', '检测费')
  await field('数量').fill('2')
  await field('单价').fill('150')
  await field('折扣').fill('0.9')
  await field('金额').focus()
  // 2 × 150 × 0.9 = 270, worked out once the discount field has lost the focus.
  await expect(field('金额')).toHaveValue('270')
  // Now the other way round: a typed amount sets the price. 240 / (2 × 0.9) = 133.33, after the
  // click on the checkbox takes the focus away.
  await field('金额').fill('240')
  await form.getByRole('checkbox', { name: '客户确认' }).click()
  await expect(field('单价')).toHaveValue('133.33')
  await app.tap('保存')

  await order.getByRole('button', { name: '更多' }).click()
  await app.agree('报价明细')
  const line = app
    .top(shared + 'offeritem/index')
    .getByRole('article')
    .filter({ hasText: '检测费' })
  await expect(line).toContainText('已确认')
  // The typed 240 is kept. Working it out again from the rounded price would give 2 × 133.33 × 0.9
  // = 239.994.
  await expect(line).toContainText('金额：240')
  await page.goBack()
  await order.getByRole('button', { name: '转入下步' }).click()
  await app.agree()
  await app.agree('查看')
  const moved = app
    .top(services + 'dispatch')
    .getByRole('article')
    .filter({ hasText: number })
  await expect(moved).toContainText(/报价合计：\d+/)
})

test('a machine that joins an order keeps its own points; the model tells brand and class', async ({ app, page }) => {
  await openPart(app, 'handle', '机器明细')
  const list = app.top(services + 'device/index')
  await expect(list.getByRole('article')).toHaveCount(1)
  await expect(list.getByRole('article')).toContainText('主')
  await app.tap('新建机器明细')
  const form = app.top(services + 'device/create')
  // Entered before the model is picked, so that the choice of a model has a value it could
  // overwrite.
  await form.getByRole('textbox', { name: '业绩点' }).fill('9')
  await app.tap('品牌型号')
  await app.tapRow('pages/basics/productmodel/productmodel', '')
  await expect(form.getByRole('textbox', { name: '业绩点' })).toHaveValue('9')
  await form.getByRole('textbox', { name: '序列号' }).fill('SN-NEU-1')
  await app.tap('保存')
  await expect(list.getByRole('article').filter({ hasText: 'SN-NEU-1' })).toContainText(/品牌：\S+/)
  // The brand was never typed, so its presence in the request shows that it came with the model.
  expect(await app.sent('servicedevice/create')).toMatchObject([
    { params: { Point: 9, ProductBrandName: expect.stringMatching(/./), BillGid: expect.stringMatching(/./) } },
  ])

  await page.goBack()
  await app.tapRow(services + 'handle', '')
  // One machine was there and one has joined; the order itself has to count both.
  await expect(app.top(services + 'view')).toContainText('数量：2')
})

test('a dispatch sheet is corrected without losing its pictures', async ({ app }) => {
  await openPart(app, 'settlement', '派工单')
  const row = app
    .top(services + 'servicebill/index')
    .getByRole('article')
    .first()
  await row.locator('.list-row').click()
  await app.tap('修改')
  const form = app.top(services + 'servicebill/create')
  const steps = form.getByRole('textbox', { name: '处理措施/结果' })
  // Waits for the stored text to arrive; filling earlier could be overwritten by it.
  await expect(steps).toHaveValue(/./)
  // Spaces alone do not count as a measure: the save ends in a message instead of a request.
  await steps.fill('  ')
  await app.tap('保存')
  await app.agree()
  await steps.fill('更换定影组件')
  await app.tap('保存')
  await expect(app.top(services + 'servicebill/view')).toContainText('更换定影组件')
  await app.page.goBack()
  await expect(row).toContainText('更换定影组件')
  // A single entry means that the attempt with blanks was not sent. Both attachment fields are
  // present as empty lists, not left out.
  expect(await app.sent('servicebill/update')).toMatchObject([
    { params: { TroubleReasonAttachments: [], TakeStepsAttachments: [] } },
  ])
})

// Runs once for each way of saving, as both have to keep the earlier photos.
for (const button of ['保存', '保存转下步'])
  test(`the photos of a test join those of its order: ${button}`, async ({ app, page }) => {
    const { Collection } = await app.stored('service/list', { DataType: '修品检测' })
    const filesOf = async ({ Gid }: { Gid: string }) =>
      (await app.stored('service/get', { gid: Gid })).Attachments.map((file: { FileName: string }) => file.FileName)
    const had: string[][] = await Promise.all(Collection.map(filesOf))
    // Needs an order that already has files; with none, the loss of earlier photos would go
    // unnoticed.
    const at = had.findIndex(files => files.length)
    await app.open(withRecord(services + 'handles/test', Collection[at]))
    await app.tap(/检测附件/)
    await app.agree('去授权')
    await app.choosePictures('主板.png')
    await app.tap(button)
    await expect(page.getByText('成功！')).toBeVisible()
    // Read from the store, not from the page: the earlier files in their old order, then the new
    // one at the end and nothing else.
    expect(await filesOf(Collection[at])).toEqual([...had[at]!, expect.stringContaining('主板')])
  })

test('an order passes every step that a company can have', async ({ app, page }) => {
  test.slow()
  await app.open(services + 'test')
  // Reassigned at each step. press reads the variable when it is called, so it acts on the row of
  // the current list.
  let row = app
    .top(services + 'test')
    .getByRole('article')
    .first()
  const number = /FW\d+/.exec((await row.textContent()) ?? '')![0]
  const press = (name: string) => row.getByRole('button', { name, exact: true }).click()
  async function follow(status: string, list: string) {
    // The notice names the new status; its 查看 then opens the list in which the order must turn up
    // under the same number.
    await expect(page.getByText(`服务工单转入"${status}"状态！`)).toBeVisible()
    await app.agree('查看')
    row = app
      .top(services + list)
      .getByRole('article')
      .filter({ hasText: number })
    await expect(row).toBeVisible()
  }

  await press('检测')
  await app.tap('保存转下步')
  await follow('待报价', 'offer')
  await press('转入下步')
  await app.agree()
  await follow('待派工', 'dispatch')
  // Claiming an order brings no notice with a link here, so the row is looked up by hand in the
  // next list.
  await press('领取')
  await app.agree('我要处理')
  await app.agree()
  await expect(app.top(services + 'dispatch')).toBeVisible()
  // row still points into the dispatch list at this moment, so this checks that the order has left
  // it.
  await expect(row).toHaveCount(0)

  await app.open(services + 'handle')
  row = app
    .top(services + 'handle')
    .getByRole('article')
    .filter({ hasText: number })
  await press('完工')
  await app.agree()
  await follow('待质检', 'quality')
  await press('质检')
  await app.tap('选择质检状态')
  await app.tapRow('pages/basics/baseinfo/index', '合格')
  await app
    .top(services + 'handles/qualityop')
    .getByRole('textbox', { name: '质检意见' })
    .fill('正常')
  await app.tap('保存转下步')
  await follow('待结算', 'settlement')
  await press('结算')
  await app.tap('全部收')
  await app.tap('确定')
  await follow('待取机', 'pickup')
  await press('取机发货')
  await app.tap('确定')
  // The last step has only to show that the order arrives in the return visits.
  await follow('待回访', 'visit')
})
