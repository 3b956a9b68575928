/*
 * Takes bills of purchase and sale through their forms and lists, and compares what the pages show
 * with what they send. A typical path is to pick a counterpart with choose, enter goods by their
 * code, wait for linesOf to show the line, save, and read the params from app.sent or
 * app.lastSent. The longer tests chain bills, so each must be saved before the next one cites it.
 * Others use app.reply to put a prepared record behind a page, often built from a stored one, and
 * have to do so before the page opens.
 */
import { money } from '../backend/layout'
import { encoded, expect, linesOf, test, type App, type Place } from './app'

/** Beside the telephone number that may stand in the middle of a row. */
const choose = (app: App, list: string, at = 0) =>
  app
    .top(list)
    .getByRole('article')
    .nth(at)
    .locator('.list-row')
    .click({ position: { x: 20, y: 20 } })

/** Folder, base path, counterpart and the page that it is picked from. */
const kinds = [
  ['pages/purchases/return', 'purchasereturn', '供应商', 'pages/basics/supplier/supplier'],
  ['pages/purchases/plan', 'purchaseplan', '供应商', 'pages/basics/supplier/supplier'],
  ['pages/sells/offer', 'selloffer', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/plan', 'sellplan', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/sell', 'sell', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/return', 'sellreturn', '客户', 'pages/basics/customer/customer'],
] as const

// The folder gives the three pages index, create and view, and the second entry the request:
// 'sellplan' is checked through 'sellplan/create'.
for (const [folder, api, counterpart, picker] of kinds)
  test(`${api}: entered, audited, shown, and found in its list`, async ({ app, page }) => {
    await app.open(`${folder}/index`)
    const rows = app.top(`${folder}/index`).getByRole('article')
    // A locator is looked up anew at each use: rows.first() is some older bill here, and the new
    // one after saving.
    await expect(rows.first()).toBeVisible()
    await app.top(`${folder}/index`).getByRole('button', { name: '新建' }).click()
    const form = app.top(`${folder}/create`)
    await form.getByRole('button', { name: counterpart, exact: true }).click()
    await choose(app, picker, 1)
    await form.getByPlaceholder('货品编号/条形码').fill('HP0002')
    await page.keyboard.press('Enter')
    // The line has to be there before the amount is typed, because the amount ends up in it.
    await expect(linesOf(form)).toHaveCount(1)
    // With a single piece in the line, 300 for the bill makes a line Total of 300 and a Price of
    // 300 / 1 = 300, whatever the goods cost before.
    await form.getByLabel('实际金额(含税)', { exact: true }).fill('300')
    await form.getByRole('button', { name: '保存并审核' }).click()
    await expect(rows.first()).toContainText(/已审核.*300/)
    // app.sent is read once and not polled, so this stands after the row that proves the save.
    const [{ params }] = await app.sent(`${api}/create`)
    // toMatchObject ignores further fields but not further array items, so there must be exactly
    // one line.
    expect(params).toMatchObject({ GoodsAmount: 300, Details: [{ Total: 300, Price: 300 }] })

    await rows.first().locator('.list-row').click()
    await expect(app.top(`${folder}/view`).locator('.line-row')).toContainText('含税金额：300')
  })

test('goods are offered, ordered, sold against a signature, and come back', async ({ app, page }) => {
  // Typed once, into the offer; order, sale and return have to take it over, so the last bill
  // still comes to 1 × 88 = 88.
  const unitPrice = '88'
  const audited = (path: string) => app.top(path).getByRole('button', { name: '保存并审核' }).click()
  // Takes the top row of the list, which works as long as the bill saved last stands there. The
  // check of the price shows that the line has arrived with the offer's price, and makes the save
  // that follows wait for it.
  const cite = async (form: Place, button: string, list: string) => {
    await form.getByRole('button', { name: button, exact: true }).click()
    await choose(app, list)
    await expect(linesOf(form)).toContainText(`* ${unitPrice}元`)
  }

  await app.open('pages/sells/offer/create')
  const offer = app.top('pages/sells/offer/create')
  await offer.getByRole('button', { name: '客户', exact: true }).click()
  await choose(app, 'pages/basics/customer/customer', 1)
  await offer.getByPlaceholder('货品编号/条形码').fill('HP0002')
  await page.keyboard.press('Enter')
  await offer.getByLabel('实际金额(含税)', { exact: true }).fill(unitPrice)
  await audited('pages/sells/offer/create')
  // The form leaves once it has been saved; opening the next page earlier could cut the request
  // off.
  await expect(offer).toHaveCount(0)

  await app.open('pages/sells/plan/create')
  const order = app.top('pages/sells/plan/create')
  await cite(order, '销售报价', 'pages/sells/offer/index')
  await audited('pages/sells/plan/create')
  await expect(order).toHaveCount(0)

  await app.open('pages/sells/sell/create')
  const sale = app.top('pages/sells/sell/create')
  await cite(sale, '销售订单', 'pages/sells/plan/index')
  await audited('pages/sells/sell/create')
  await expect(sale).toHaveCount(0)

  await app.open('pages/sells/sell/index')
  await app.top('pages/sells/sell/index').getByRole('button', { name: '详情' }).first().click()
  const sold = app.top('pages/sells/sell/view')
  // Draws a signature and answers the question that follows, so that the same steps serve for
  // refusing and for agreeing.
  const sign = async (answer: string) => {
    await sold.getByRole('button', { name: '签字' }).click()
    await app.sign()
    await app.agreeTo('确定要保存签名吗？', answer)
  }
  // Refusing comes first, while the sale is still unsigned: the button must stay and no request
  // may go out.
  await sign('取消')
  await expect(sold.getByRole('button', { name: '签字' })).toBeVisible()
  // The next two checks are for things that must not happen and would pass too early without this
  // wait.
  await app.settled()
  await expect(sold.getByText('去重签')).toHaveCount(0)
  expect(await app.sent('sell/sign/create')).toHaveLength(0)
  await sign('确定')
  await expect(sold.getByText('去重签')).toBeVisible()

  await app.open('pages/sells/return/create')
  const back = app.top('pages/sells/return/create')
  await cite(back, '销售单', 'pages/sells/sell/index')
  await audited('pages/sells/return/create')
  await expect(back).toHaveCount(0)
  const [{ params }] = await app.sent('sellreturn/create')
  // The line points to a line of the sale, which shows that it was cited and not entered by hand.
  expect(params).toMatchObject({ GoodsAmount: 88, Details: [{ TargetEntityType: 'SellDetail', Qty: 1 }] })
})

// The totals expected are those of the one line in the test: 2 pieces at 99 make 2 × 99 = 198. A
// stock-in is checked for two of them only.
for (const [folder, api, totals] of [
  ['pages/sells/sell', 'sell', { Qty: 2, Total: 198, DisAmount: 0, GoodsAmount: 198 }],
  ['pages/stocks/stockin', 'stockin', { Qty: 2, Total: 198 }],
] as const)
  test(`${api}: totals that a layout holds are those of the lines`, async ({ app }) => {
    // Gives each total a field of its own in the head of the form, with 表头 in its title, by which
    // the checks below find it.
    const UpperList = Object.keys(totals).map(name => money(name, `*表头${name}`))
    const line = { Name: '支架', Qty: 2, Price: 99, Total: 198, TaxAmount: 0, GoodsAmount: 198 }
    await app.reply('layoutclass/getl', { InputLayout: { UpperList } })
    // The head says 9 while its line says 198. A form that merely sent back what it was given
    // would send 9 and fail.
    await app.reply(`${api}/get`, { Id: 1, Gid: 'g', Total: 9, Details: [line] })
    await app.open(`${folder}/create?d=${encoded({ Id: 1, Gid: 'g' })}`)
    await expect(app.top()).toContainText('表头Total')
    // The titles are shown, but none of these fields may be open for typing. Being soft, a failure
    // here is noted and the request is still checked.
    await expect.soft(app.top().getByRole('textbox', { name: '表头' })).toHaveCount(0)
    await app.tap('保存')
    expect(await app.lastSent(`${api}/update`)).toMatchObject(totals)
  })

test('a return takes all that was bought, however much of it has come', async ({ app }) => {
  await app.open('pages/purchases/return/create')
  const form = app.top('pages/purchases/return/create')
  await form.getByRole('button', { name: '采购单' }).click()
  const received = app.top('pages/purchases/purchase/index').getByRole('article').filter({ hasText: '已入库' }).first()
  // textContent reads the row as it is at that moment, so the quantity has to be waited for here;
  // the pattern below relies on finding it.
  await expect(received).toContainText('数量：')
  // Skips the whole match and keeps the digits: '数量：5' gives '5'.
  const [, bought] = /数量：(\d+)/.exec((await received.textContent())!)!
  await received.locator('.list-row').click()
  await expect(form.locator('.document-totals')).toContainText(`数量：${bought}`)
})

// A bill without a contact may carry 0 or no value at all, and the form has to treat both alike.
for (const LinkManId of [0, undefined])
  test(`a sale is not asked for a contact that it cannot choose (${LinkManId})`, async ({ app }) => {
    const { Id, Gid } = await app.firstOf('sell', { CurStatus: 0 })
    const contact = { InputName: 'LinkManId', FieldName: 'LinkMan', TitleName: '联系人', InputType: 'select' }
    // The layout makes the contact compulsory, which would normally hold the save back when none
    // is set.
    await app.reply('layoutclass/getl', { InputLayout: { UpperList: [{ ...contact, IsMust: true }] } })
    await app.reply('sell/get', { ...(await app.stored('sell/get', { gid: Gid })), LinkManId, LinkMan: '' })
    await app.open(`pages/sells/sell/create?d=${encoded({ Id, Gid })}`)
    await app.tap('保存')
    // That the update went out at all is the point: a form insisting on the contact would have
    // stopped before it.
    expect(await app.lastSent('sell/update')).toMatchObject({ Gid })
  })

// The last entry is how many rows are titled 单据编号 when the bill has no number: the purchase leaves
// the row out, the other two keep it.
for (const [folder, count] of [
  ['sells/sell', 1],
  ['stocks/stockin', 1],
  ['purchases/purchase', 0],
] as const)
  test(`${folder} without a number has ${count} rows for it`, async ({ app }) => {
    await app.open(`pages/${folder}/view?d=${encoded({ CurStatus: 0 })}`)
    // Waits for the page to be drawn, since a count of 0 would also be met by an empty one.
    await expect(app.top().getByText('当前状态')).toBeVisible()
    await expect(app.top().getByText('单据编号')).toHaveCount(count)
  })

// The two sources keep the batch under different names, so the last entry tells which field to
// fill.
for (const [folder, api, source, list, sourceApi, batchField] of [
  ['sells', 'sellreturn', '销售单', 'pages/sells/sell/index', 'sell', 'StockInBatchExpiredBillId'],
  ['purchases', 'purchasereturn', '采购单', 'pages/purchases/purchase/index', 'purchase', 'StockInBatchBillId'],
] as const)
  test(`${api}: a part that comes back has its own serial numbers and batch`, async ({ app, page }) => {
    // A whole stored bill is the basis, so that the form finds everything it expects; only its
    // first line is kept and changed.
    const whole = await app.stored(`${sourceApi}/get`, { gid: (await app.firstOf(sourceApi, { CurStatus: 1 })).Gid })
    // The source is consistent, 3 pieces with 3 serial numbers, so the question further down comes
    // from the new quantity alone.
    const tracked = { Qty: 3, Sn: 'A,B,C', EnableStockInBatchWithExpired: true, [batchField]: 'PC1' }
    await app.reply(`${sourceApi}/get`, { ...whole, Details: [{ ...whole.Details[0], ...tracked }] })
    // Offers one batch, PC2, which differs from the PC1 of the source, so a batch merely copied
    // over would be noticed.
    await app.reply('stock/batchlist', { TotalCount: 1, Collection: [{ Id: 2, StockInBatchBillId: 'PC2' }] })
    await app.open(`pages/${folder}/return/create`)
    await app.tap(source)
    await choose(app, list)
    await linesOf(app.top(`pages/${folder}/return/create`)).click()
    const editor = page.getByRole('dialog', { name: '编辑明细' })
    await editor.getByRole('textbox', { name: '数量' }).fill('1')
    await editor.getByRole('button', { name: '保存' }).click()
    // One piece now faces three serial numbers. Answering 取消 keeps the editor open, so that they
    // can be put right.
    await app.agreeTo('货品数量为1，录入了3个序列号，确定吗？', '取消')
    await editor.getByRole('button', { name: '编辑' }).click()
    // Taking out the first and the last leaves B, one number for one piece.
    await app.tap('删除A')
    await app.tap('删除C')
    await app.tap('确定')
    await editor.getByRole('button', { name: '选择' }).last().click()
    await choose(app, 'pages/public/stockinbatch/index')
    await editor.getByRole('button', { name: '保存' }).click()
    // This time no question comes up and the editor closes, since quantity and serial numbers
    // agree.
    await expect(editor).toBeHidden()
    await app.tap('保存')
    // Both batch fields must hold PC2, whichever of them the source had filled; a PC1 left in
    // either would be the old batch.
    expect((await app.lastSent(`${api}/create`)).Details).toMatchObject([
      { Qty: 1, Sn: 'B', StockInBatchBillId: 'PC2', StockInBatchExpiredBillId: 'PC2' },
    ])
  })

test('what a purchase cost besides its goods is paid once', async ({ app, page }) => {
  await app.open('pages/purchases/purchase/index')
  const unpaid = app.top('pages/purchases/purchase/index').getByRole('article').first()
  await unpaid.getByRole('button', { name: '更多' }).click()
  await page.getByText('费用支出', { exact: true }).click()
  const expenses = app.top('pages/purchases/purchase/expense/index')
  await expenses.getByRole('button', { name: '新建费用支出' }).click()
  const form = app.top('pages/purchases/purchase/expense/create')
  await form.getByRole('button', { name: '支出项目' }).click()
  await choose(app, 'pages/basics/chargeitem/chargeitem')
  await form.getByLabel('金额').fill('66.5')
  await form.getByRole('button', { name: '保存' }).click()
  // Given an array, toContainText compares item by item, so there has to be exactly one expense.
  // Nothing of it has been taken up by a payment yet.
  await expect(expenses.getByRole('article')).toContainText(['金额：66.5 引用金额：0'])

  await expenses.getByRole('button', { name: '费用支付' }).click()
  const payment = app.top('pages/financial/otherpay/create')
  // Nobody typed this amount: the payment takes it from the open expense.
  await expect(payment.locator('.document-totals')).toContainText('¥66.5')
  await payment.getByRole('button', { name: '付款账户' }).click()
  await choose(app, 'pages/basics/account/account')
  await payment.getByRole('button', { name: '保存并审核' }).click()
  await expect(expenses.getByRole('article')).toContainText(['引用金额：66.5'])
  // The whole 66.5 has been taken up, so 66.5 - 66.5 = 0 is left, and a second payment must end in
  // the message without leaving the list.
  await expenses.getByRole('button', { name: '费用支付' }).click()
  await expect(page.getByText('没有未引用的费用')).toBeVisible()
  await expect(expenses).toBeVisible()
})

test('an application without prices becomes an order', async ({ app, page }) => {
  await app.open('pages/purchases/apply/create')
  const form = app.top('pages/purchases/apply/create')
  await form.getByPlaceholder('货品编号/条形码').fill('HP0002')
  await page.keyboard.press('Enter')
  await expect(linesOf(form)).toContainText('数量：1')
  // Stands after the line has shown, because an empty form would contain no prices either.
  await expect(form).not.toContainText(/¥|单价|金额/)
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)

  await app.open('pages/purchases/plan/create')
  const order = app.top('pages/purchases/plan/create')
  await order.getByRole('button', { name: '供应商' }).click()
  await choose(app, 'pages/basics/supplier/supplier')
  await order.getByRole('button', { name: '采购申请' }).click()
  const applications = app.top('pages/purchases/apply/index').getByRole('article')
  await applications.first().locator('.list-row').click()
  // The application held no price, so the order has to find the 380 by itself.
  await expect(linesOf(order)).toContainText('单价：380')
  await order.getByRole('button', { name: '保存并审核' }).click()
  await expect(order).toHaveCount(0)
  // Opens the list again to read what the order has done to the application: the 1 piece asked for
  // is now taken up by 1.
  await app.open('pages/purchases/apply/index')
  await expect(applications.first()).toContainText('申请数量：1 ，引用量：1')
})

test('an application asks once for what a customer has ordered, and leaves the order alone', async ({ app, page }) => {
  await app.open('pages/purchases/apply/create')
  const form = app.top('pages/purchases/apply/create')
  async function cite() {
    await form.getByRole('button', { name: '引用单据' }).click()
    await choose(app, 'pages/sells/plan/index')
  }
  await cite()
  // The lines of the first round must be in the form before the second, which is judged by what is
  // already there.
  await expect(linesOf(form).first()).toBeVisible()
  // Picks the same order again; with its lines all in the form, nothing may be added.
  await cite()
  await expect(page.getByText('没有可引用的明细！')).toBeVisible()
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params }] = await app.sent('purchaseapply/create')
  // Which order tops the list is not fixed here, so its number only has to contain digits.
  expect(params.Details[0]).toMatchObject({ TargetBillId: expect.stringMatching(/\d+/), TargetEntityId: '' })
})

test('a contract without a number of its own is shared by its bill number', async ({ app, page }) => {
  const [stored] = (await app.stored('purchasecontract/list')).Collection
  // Replaces the stored contract's answer before the page opens, while its BillId stays known for
  // the last check.
  await app.reply('purchasecontract/get', { ...stored, ContractNo: '', CanModify: true })
  await app.open(`pages/purchases/contract/view?d=${encoded({ Id: 1, Gid: stored.Gid })}`)
  await app.top().getByRole('button', { name: '分享' }).click()
  // The link appears in the dialog after the request for it, so app.sent can be read from here on.
  await expect(page.getByRole('dialog')).toContainText('https://')
  const [{ params }] = await app.sent('ShortUrl/Create')
  // Looks through all values sent, so the check does not depend on which field carries the number.
  expect(Object.values(params)).toContain(stored.BillId)
})
