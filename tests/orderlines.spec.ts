/*
 * Covers the service items and materials on an order: how they are priced, who pays, and what
 * reaches the back end. The first tests run against stored orders and compare a fee in the
 * settlement before and after. The later ones open a form directly with canned answers, add lines
 * by search, and inspect the body of the save request. Several hold an answer back to fix whether
 * it comes before or after the user's choice, so replies and holds must be set before the page
 * that asks for them opens.
 */
import { encoded, expect, test, type App, type Place } from './app'

const services = 'pages/services/'
/**
 * Matches the signs of a price on a page. 折扣 and 提成 are left out on purpose, as the sheet for
 * picking an item still shows them to a user without prices.
 */
const money = /单价|金额|税率|¥/

/** Opens the lines of the first order of a list from its menu. */
async function openLines(app: App, list: string, lines: string) {
  await app.top(list).getByRole('button', { name: '更多' }).first().click()
  await app.page.getByRole('dialog').getByRole('button', { name: lines }).click()
}

/** A fee of the first settlement, and what it is before anything was added. */
async function openFee(app: App, name: string) {
  await app.open(services + 'settlement')
  await app.tap('结算')
  const fee = app
    .top(services + 'settlements/settlement')
    .getByRole('button', { name })
    .locator('strong')
  // The confirm button becomes usable only once the bill is ready; reading the fee earlier could
  // record a figure that is still to change.
  await expect(app.top(services + 'settlements/settlement').getByRole('button', { name: '确定' })).toBeEnabled()
  const before = Number(await fee.textContent())
  await fee.click()
  // The locator is returned with the number, so that the caller can come back to the bill and
  // compare the same field again.
  return { fee, before }
}

test('service items that are added and changed show in the settlement', async ({ app, page }) => {
  const { fee, before } = await openFee(app, '服务费')
  await app.tap('新建服务项目')
  const batch = app.top(services + 'serviceitem/create')
  await chooseStyle(app, batch, '客付')
  await batch.getByPlaceholder('项目编号/名称').fill('更换压缩机')
  // Enter adds the typed item straight to the batch; the catalogue below is the second way to add
  // one.
  await batch.getByPlaceholder('项目编号/名称').press('Enter')
  await expect(batch.getByRole('listitem')).toContainText('金额：450')
  await app.tap(/点击选择/)
  await app.tapRow('pages/basics/serviceitem/index', '远程调试')
  const sheet = page.getByRole('dialog', { name: '编辑选择' })
  await sheet.getByRole('textbox', { name: '工时' }).fill('2')
  await sheet.getByRole('button', { name: '加入已选' }).click()
  await app.tap('选好了')
  // One unit of the first item at 450 and two hours of the second at 40 each: quantity 1 + 2 = 3,
  // amount 450 + 80 = 530.
  await expect(batch).toContainText('数量：3，含税金额：¥ 530')
  await app.tap('保存')
  const items = app.top(services + 'serviceitem/index')
  await items.getByRole('article').filter({ hasText: '更换压缩机' }).getByRole('button', { name: '修改' }).click()
  const form = app.top(services + 'serviceitem/modify')
  await form.getByRole('textbox', { name: '折扣' }).fill('0.8')
  // Moving the focus out of the discount field ends the input there, and the dependent figures are
  // then checked.
  await form.getByRole('textbox', { name: '提成' }).focus()
  await expect(form.getByRole('textbox', { name: '提成' })).toHaveValue('90')
  await app.tap('保存')
  // The discount applies to the whole amount: 450 × 0.8 = 360.
  await expect(items.getByRole('article').filter({ hasText: '更换压缩机' })).toContainText('金额：360')

  // another item takes the place of the one on the line, at its normal price whoever pays
  await items.getByRole('article').filter({ hasText: '远程调试' }).getByRole('button', { name: '修改' }).click()
  await chooseStyle(app, form, '厂付')
  await app.tap(/项目编号/)
  const catalogue = app.top('pages/basics/serviceitem/index')
  await catalogue.getByRole('article').filter({ hasText: '加急上门' }).locator('.list-row').click()
  // The item is picked while 厂付 is set and still shows 200. The switch back to 客付 before saving
  // must not alter that either.
  await expect(form.getByRole('textbox', { name: '金额', exact: true })).toHaveValue('200')
  await chooseStyle(app, form, '客付')
  await app.tap('保存')
  await expect(items.getByRole('article').filter({ hasText: '加急上门' })).toContainText('金额：200')
  await expect(items.getByRole('article').filter({ hasText: '远程调试' })).toHaveCount(0)
  await page.goBack()
  // The replaced item no longer counts, only the two lines that remain. With a fee of 100
  // beforehand, the bill would have to read 100 + 360 + 200 = 660.
  await expect(fee).toHaveText(String(before + 360 + 200))
})

test('materials stay on the page until they are stored, and show in the settlement', async ({ app, page }) => {
  const { fee, before } = await openFee(app, '配件费')
  await app.tap('新建备件/耗材')
  const materials = app.top(services + 'servicematerial/create')
  // The payer is set for the whole batch before any material is in it, so the lines added
  // afterwards start from it.
  await materials.getByRole('button', { name: '批量选择结算方式' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '客付' }).click()
  const code = materials.getByPlaceholder('货品编号/条形码')
  await code.fill('HP0020')
  await code.press('Enter')
  await materials.getByRole('listitem').click()
  await page.getByRole('dialog', { name: '编辑明细' }).getByRole('button', { name: '增加', exact: true }).click()
  await page.getByRole('dialog', { name: '编辑明细' }).getByRole('button', { name: '保存' }).click()
  await code.fill('HP0016')
  await code.press('Enter')
  await expect(materials.getByRole('listitem')).toHaveCount(2)
  // Spoils the answer to the save. The materials have to survive that, and the second press, with
  // nothing entered again, has to store them.
  await app.fail('batchcreate', 'garbage')
  await app.tap('保存')
  await app.agree()
  // The total is still 265 after the failure, which shows that neither lines nor quantities were
  // lost.
  await expect(materials).toContainText('含税金额：¥ 265')
  await app.tap('保存')
  await expect(app.top(services + 'servicematerial/index')).toContainText('空气滤芯')
  await page.goBack()
  await expect(fee).toHaveText(String(before + 265))
})

test('a technician who may see no prices adds items all the same, and the handling counts them', async ({
  app,
  page,
}) => {
  // The canned warranty is what makes the new item 厂付 in the request checked below.
  await app.reply('service/getcustomermember', { WarrantyId: 1, WarrantyChargeAttr: 1 })
  await app.open(services + 'handle', 'wang')
  await app.tap('处理')
  const handling = app.top(services + 'handles/dealwith')
  // The count of items is read only after the form is ready, as it is the base for both
  // comparisons that follow.
  await expect(handling.getByRole('button', { name: '确定' })).toBeEnabled()
  const row = handling.locator('.dealwith-lines').filter({ hasText: '服务项目' })
  const before = Number(
    await row
      .getByRole('button')
      .first()
      .textContent()
      .then(text => /\d+/.exec(text!)![0]),
  )
  await row.getByRole('button', { name: '直接添加' }).click()
  await app.tap(/点击选择/)
  const catalogue = app.top('pages/basics/serviceitem/index')
  await catalogue.getByRole('article').filter({ hasText: '上门检测费' }).locator('.list-row').click()
  const sheet = page.getByRole('dialog', { name: '编辑选择' })
  // A positive check first: it waits until the sheet is filled, so that the missing prices are not
  // just a sheet still loading.
  await expect(sheet).toContainText(/折扣.*提成/)
  await expect(sheet).not.toContainText(money)
  await sheet.getByRole('button', { name: '加入已选' }).click()
  await expect(catalogue).not.toContainText(money)
  await app.tap('选好了')
  await expect(app.top(services + 'serviceitem/create')).toContainText('上门检测费')
  // Repeated at each place where the line appears, because hiding prices in one view says nothing
  // about the next.
  await expect(app.top()).not.toContainText(money)
  await app.top().getByRole('listitem').click()
  await expect(page.getByRole('dialog', { name: '编辑明细' })).toContainText('工时')
  await expect(page.getByRole('dialog', { name: '编辑明细' })).not.toContainText(/折扣|单价/)
  // The first 保存 belongs to the pop-up and the second to the page beneath, so the order of the two
  // matters.
  await app.agree('保存')
  await app.tap('保存')
  await expect(row.getByRole('button').first()).toContainText(String(before + 1))
  // The price is hidden from the user but not left out of the data: the line is still sent with 30
  // and the total worked out from it.
  expect(await app.sent('serviceitem/batchcreate')).toMatchObject([
    { params: { Details: [{ ChargeStyle: '厂付', Price: 30, Total: '30.00' }] } },
  ])

  await row.getByRole('button').first().click()
  await app.tapRow(services + 'serviceitem/index', '')
  await expect(app.top(services + 'serviceitem/view')).toContainText('已完工')
  await expect(app.top()).not.toContainText(money)
  // Deleting the line brings the count back to its starting value and so checks that the handling
  // page follows a removal as well.
  await app.tap('删除')
  await app.agree()
  await expect(app.top(services + 'serviceitem/index')).toBeVisible()
  await page.goBack()
  await expect(row.getByRole('button').first()).toContainText(String(before))
})

test('an order in its return visit shows its lines and takes no changes', async ({ app }) => {
  const list = 'pages/installs/visit'
  await app.open(list)
  await openLines(app, list, '材料/配件')
  const lines = app.top('pages/installs/servicematerial/index')
  // Waits for either a line or the notice of an empty list. Without it, the count of zero buttons
  // would pass before anything had loaded.
  await expect(lines.getByRole('article').or(lines.getByText('暂无数据')).first()).toBeVisible()
  await expect(lines.getByRole('button', { name: /新建|修改|删除|采购申请/ })).toHaveCount(0)
})

/**
 * The answer that marks an order as a warranty repair; the tests below expect 厂付 as the default
 * payer with it.
 */
const warranty = { WarrantyId: 1, WarrantyChargeAttr: 1 }
/**
 * The form takes its order from this parameter as JSON. A made-up order id is enough, as the tests
 * that use it answer the save themselves.
 */
const forOrder = `?p=${encodeURIComponent('{"BillGid":"order"}')}`

async function find(app: App, text: string) {
  const lines = app.top().getByRole('listitem')
  // Counted beforehand, so the helper works on an empty list and on a filled one. Waiting for one
  // more line keeps two searches in a row from overlapping.
  const before = await lines.count()
  await app.top().getByRole('searchbox').fill(text)
  await app.top().getByRole('searchbox').press('Enter')
  await expect(lines).toHaveCount(before + 1)
}

async function chooseStyle(app: App, within: Place, style: string) {
  // The pattern fits the button for the whole batch as well as that of a single line; the caller
  // decides which is meant by the place it passes.
  await within
    .getByRole('button', { name: /结算方式/ })
    .first()
    .click()
  await app.agree(style)
}

/** Saves to a back end that takes anything, and tells what it was sent. */
async function saved(app: App, path: string) {
  await app.reply(path, true)
  // The wait starts before the tap, because a request sent earlier would be missed. The path only
  // has to occur somewhere in the URL, so a fragment such as batchcreate will do.
  const request = app.page.waitForRequest(sent => sent.url().includes(path))
  await app.tap('保存')
  return (await request).postDataJSON()
}

test('items of a warranty repair are not billed to the customer, unless the user says so', async ({ app, page }) => {
  await app.reply('getcustomermember', warranty)
  await app.open(services + 'serviceitem/create' + forOrder)
  await expect(app.top().getByRole('button', { name: '批量选择结算方式' })).toContainText('厂付')
  await find(app, '更换压缩机')
  await app.tap(/点击选择/)
  const sheet = page.getByRole('dialog', { name: '编辑选择' })
  // The same item is picked twice from the catalogue, once with the default payer and once with a
  // changed one. With the line found by search that makes three.
  for (const style of ['厂付', '客付']) {
    await app.tapRow('pages/basics/serviceitem/index', '更换压缩机')
    // The price starts at 320 each time: the choice of 客付 in one round must not carry over into
    // another.
    await expect(sheet.getByRole('textbox', { name: '单价' })).toHaveValue('320')
    if (style === '客付') await chooseStyle(app, sheet, style)
    await sheet.getByRole('button', { name: '加入已选' }).click()
    await expect(sheet).toBeHidden()
  }
  await app.tap('选好了')
  await expect(app.top(services + 'serviceitem/create').getByRole('listitem')).toHaveCount(3)
  const { Details } = await saved(app, 'batchcreate')
  // The price depends on the payer: 320 for the two lines left at 厂付, 450 for the one switched to
  // 客付.
  expect(Details).toMatchObject([
    { Id: null, ChargeStyle: '厂付', Price: 320 },
    { Id: null, ChargeStyle: '厂付', Price: 320 },
    { Id: null, ChargeStyle: '客付', Price: 450 },
  ])
  // The mark that the user chose the payer is for the page alone and must not go out with the
  // line.
  expect(Details[2]).not.toHaveProperty('isStyleChosen')
})

test('presets that come late reach the materials, but for what the user has chosen', async ({ app, page }) => {
  await app.reply('getcustomermember', warranty)
  await app.reply('getfirststock', { id: 99, text: '默认仓' })
  // Both presets are held separately, so that the depot can arrive long before the warranty.
  const answer = await app.hold('getcustomermember')
  const answerDepot = await app.hold('getfirststock')
  await app.open(services + 'servicematerial/create' + forOrder)
  await find(app, 'HP0020')
  await find(app, 'HP0016')
  await app.top().getByRole('listitem').last().click()
  const sheet = page.getByRole('dialog', { name: '编辑明细' })
  // On the second material, payer, warranty period and depot are all chosen by hand while both
  // presets are still missing; the first is left untouched for comparison.
  await chooseStyle(app, sheet, '客付')
  await sheet.getByRole('textbox', { name: '保修期(天)' }).fill('3个月')
  await sheet.getByRole('button', { name: '仓库' }).click()
  await app.top().getByText('维修备件库').click()
  await sheet.getByRole('button', { name: '保存' }).click()
  await expect(sheet).toBeHidden()
  answerDepot()
  // The first line takes the depot that came late, the second keeps the one picked. The array is
  // compared line by line, in order.
  await expect(app.top().getByRole('listitem')).toContainText(['仓库：默认仓', '仓库：维修备件库'])

  // Not awaited here: the save waits for the warranty, which is released only below, so an await
  // at this point would never end.
  const body = saved(app, 'batchcreate')
  // The busy button proves that the save has begun and is waiting, rather than having gone out
  // without the payer.
  await expect(app.top().locator('button[aria-busy=true]')).toBeVisible()
  answer()
  const { ChargeStyle, Details } = await body
  expect(ChargeStyle).toBe('厂付')
  // The untouched line becomes 厂付 at its cost price with Transform 1, the other stays 客付 with 0.
  // The period is sent as typed, text included.
  expect(Details).toMatchObject([
    { ChargeStyle: '厂付', Transform: 1, Price: Details[0].PriceCost },
    { ChargeStyle: '客付', Transform: 0, MaintenancePeriod: '3个月' },
  ])
})

test('a payer chosen for all materials outlasts a late warranty', async ({ app, page }) => {
  await app.reply('getcustomermember', warranty)
  const release = await app.hold('getcustomermember')
  await app.open(services + 'servicematerial/create' + forOrder)
  await find(app, 'HP0020')
  await chooseStyle(app, app.top(), '免费')
  // Again the wait comes before the release, or the answer could be over before anyone listens.
  const answered = page.waitForResponse(/getcustomermember/)
  release()
  await (await answered).finished()
  // The answer has to be received and dealt with before saving; otherwise the test would pass
  // without the late warranty ever competing with the choice.
  await app.settled()
  expect(await saved(app, 'batchcreate')).toMatchObject({
    ChargeStyle: '免费',
    Details: [{ ChargeStyle: '免费', Price: 0 }],
  })
})

test('who may not see costs enters what a part cost outside, and never reads its average cost', async ({
  app,
  page,
}) => {
  await app.reply('getcustomermember', {})
  await app.open(services + 'servicematerial/create' + forOrder, 'wang')
  await find(app, 'HP0020')
  await find(app, 'HP0016')
  const sheet = page.getByRole('dialog', { name: '编辑明细' })
  // The first line gets a price after the field was emptied, the second is left empty.
  for (const [at, typed] of ['4711.5', ''].entries()) {
    await app.top().getByRole('listitem').nth(at).click()
    await sheet.getByText('外购', { exact: true }).click()
    const cost = sheet.getByRole('textbox', { name: '外购单价' })
    // The field starts empty although the line has a cost, so the user learns nothing of it.
    await expect(cost).toHaveValue('')
    await cost.fill('9')
    await sheet.getByRole('button', { name: '清空外购单价' }).click()
    // Typed key by key, which passes through the unfinished "4711." on the way; a field that
    // reformatted at each key could lose the point.
    await cost.pressSequentially(typed)
    await expect(cost).toHaveValue(typed)
    await app.agree('保存')
    await expect(sheet).toBeHidden()
  }
  const { Details } = await saved(app, 'batchcreate')
  expect(Details[0].CostPrice).toBe(4711.5)
  // An emptied field still sends a cost above zero, and not the 9 that was typed and cleared
  // before. The exact figure is not pinned down.
  expect(Details[1].CostPrice).toBeGreaterThan(0)
  expect(Details[1].CostPrice).not.toBe(9)
})

// Makes one test for each place in which a price can be edited, as both have to stay silent when
// the user goes back.
for (const place of ['page', 'pop-up'])
  test(`Back from the ${place} of a line says nothing of the price that was emptied`, async ({ app, page }) => {
    const line = { Id: 1, Gid: 'm', StockId: 1, ChargeStyle: '客付', Qty: 1, Price: 20, Dis: 1, Total: 20 }
    await app.reply('servicematerial/get', line)
    await app.reply('getcustomermember', {})
    if (place === 'page') await app.open(`${services}servicematerial/modify?d=${encoded(line)}`)
    else {
      await app.open(services + 'servicematerial/create' + forOrder)
      await find(app, 'HP0020')
      await app.top().getByRole('listitem').click()
    }
    await page.getByRole('button', { name: '清空单价' }).click()
    // Leaves with the price empty, the state in which a check of the field would complain.
    await page.goBack()
    await expect(page.getByLabel('单价', { exact: true })).toBeHidden()
    await app.settled()
    await page.waitForLoadState('networkidle')
    // A trial click goes through the checks for a click without clicking. It succeeds only if
    // nothing covers the button, so no late message is lying over the page.
    await app.top().getByRole('button').first().click({ trial: true })
    await expect(page.getByText('请输入单价！')).toHaveCount(0)
  })

test('a box is priced as a box whoever pays, and a typed outside price outlasts the unit', async ({ app, page }) => {
  // Ties each payer to a price column: CostPrice shows up for 客付 and PriceInner for 厂付. The
  // columns differ for piece and box, so a wrong unit or payer gives a different number.
  await app.dev('set', {
    settings: { ServiceMateralPriceType: 'CostPrice', ServiceMateralPaonePriceType: 'PriceInner' },
  })
  await app.reply('getcustomermember', {})
  await app.reply('GetByGoodsGid', [
    { Id: 1, IsBase: 1, UnitName: '个', CostPrice: 10, PriceInner: 8 },
    { Id: 2, IsBase: 0, UnitName: '箱', CostPrice: 120, PriceInner: 90 },
  ])
  await app.open(services + 'servicematerial/create' + forOrder)
  await find(app, 'HP0020')
  await find(app, 'HP0016')
  const sheet = page.getByRole('dialog', { name: '编辑明细' })
  async function countInBoxes() {
    await sheet.getByRole('button', { name: '单位' }).click()
    // The helper works on whichever line is open in the sheet and closes it again, so a line has
    // to be opened before each call.
    await app.agree('箱')
    await sheet.getByRole('button', { name: '保存' }).click()
    await expect(sheet).toBeHidden()
  }
  await app.top().getByRole('listitem').first().click()
  await countInBoxes()
  await app.top().getByRole('listitem').last().click()
  await sheet.getByText('外购', { exact: true }).click()
  await sheet.getByRole('textbox', { name: '外购单价' }).fill('99')
  await countInBoxes()
  await chooseStyle(app, app.top(), '厂付')
  // A box costs 90 under 厂付 and 120 under 客付. Figures of 8 or 10 would mean that the switch of
  // payer fell back to the single piece.
  await expect(app.top().getByRole('listitem').first()).toContainText('单价：90')
  await chooseStyle(app, app.top(), '客付')
  const [stocked, bought] = (await saved(app, 'batchcreate')).Details
  expect(stocked).toMatchObject({ UnitName: '箱', Price: 120 })
  // The typed 99 holds through the change of unit and both changes of payer. Number() accepts it
  // whether it is sent as text or as a number.
  expect(Number(bought.CostPrice)).toBe(99)
})

test('a stored material keeps its unit, and asks for a price that its payer has not', async ({ app, page }) => {
  // Unit 9 is missing from the list of units answered below, so 箱 can only come from the stored
  // line itself.
  const line = { Id: 1, Gid: 'm', GoodsGid: 'g', GoodsUnitId: 9, UnitName: '箱', StockId: 1, ChargeStyle: '客付' }
  await app.reply('servicematerial/get', { ...line, Qty: 1, Price: 2000, Dis: 1, Total: 2000 })
  await app.reply('GetByGoodsGid', [{ Id: 1, IsBase: 1, UnitName: '个', PriceDetail: 80.5, PriceCost: null }])
  // Set up before the page opens; the unit is checked only after the list has come in and could
  // have replaced it.
  const units = page.waitForResponse(/GetByGoodsGid/)
  await app.open(`${services}servicematerial/modify?d=${encoded(line)}`)
  await units
  await app.settled()
  const unit = app.top().getByRole('button', { name: '单位' })
  await expect(unit).toContainText('箱')
  await unit.click()
  await app.agree('个')
  const price = app.top().getByRole('textbox', { name: '单价' })
  // Choosing 个 takes over its PriceDetail, shown with two decimals: 80.5 becomes 80.50.
  await expect(price).toHaveValue('80.50')
  // PriceCost is null for this unit, so 厂付 has no price. The user is asked for one, and the field
  // ends up empty instead of keeping 80.50.
  await chooseStyle(app, app.top(), '厂付')
  await expect(page.getByRole('dialog').last()).toContainText('请输入单价！')
  await app.agree()
  await expect(price).toHaveValue('')
})

// Each row gives the kind of order, its fields and whether new items may be added. The same repair
// flag bars them under services but not under installs, and status 8 alone does not bar them.
for (const [kind, order, canAdd] of [
  ['services', { IsRepair: true }, false],
  ['installs', { IsRepair: true }, true],
  ['services', { CurStatus: 8, CurStatusName: '待回访' }, true],
] as const)
  test(`${kind} with ${JSON.stringify(order)} ${canAdd ? 'take' : 'take no'} new service items`, async ({ app }) => {
    await app.reply('item/list', { Collection: [{ Id: 1, Gid: 'i', Name: '清洗' }], TotalCount: 1 })
    await app.reply('service/get', order)
    // The link and the answer to service/get carry the same fields, so the two sources agree on
    // the state of the order.
    await app.open(`pages/${kind}/serviceitem/index?d=${encoded({ Gid: 'o', ...order })}`)
    // A visible line proves that the list has loaded, which gives a count of zero its meaning.
    await expect(app.top().getByRole('button', { name: '修改' })).toBeVisible()
    await expect(app.top().getByRole('button', { name: '新建服务项目' })).toHaveCount(canAdd ? 1 : 0)
  })
