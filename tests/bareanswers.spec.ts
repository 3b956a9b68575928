/*
 * Opens pages with the short rows of a list, or with hardly any record, and checks what they show,
 * ask for and save. `app.stored` reads the expected values straight from the back end,
 * `withRecord` puts a row into the link, and the lines of the form or the log of requests then
 * show whether the page fetched the rest. Where a test needs a known list, `app.reply` fixes the
 * answer before the page opens.
 */
import { expect, linesOf, test, withRecord } from './app'

/** Rows tell less than records, and what is not set comes as 0: pages read the rest, and never ask without a key. */

test('a stock row opens the depots of its own goods, and one without a key asks for nothing', async ({ app, page }) => {
  const [list, view] = ['pages/stocks/currentstock/currentstock', 'pages/stocks/currentstock/view']
  await app.open(list)
  await app.row(list, '激光打印机').getByText('总库存').click()
  await expect(app.top(view).locator('.stock-depot-list li')).toHaveCount(4)
  await expect(app.top(view)).toContainText('货品图片')
  await app.top(view).getByText('更多信息').click()
  await expect(app.top(view)).toContainText('整机')

  // The next address differs only behind the "#", which would not load the document anew. The
  // blank page between them forces a fresh start.
  await page.goto('about:blank')
  await app.open(withRecord(view, { Name: '无名货品' }))
  await expect(app.top(view)).toContainText('没有加载完整')
  // The log covers the whole test: the one request belongs to the first half, so the row without a
  // key added none.
  expect(await app.sent('depotstock/list')).toHaveLength(1)
})

test('scanned goods are taken into stock with their unit and price', async ({ app, page }) => {
  const scan = 'pages/public/staging/scan'
  await app.open(scan)
  await app.agree('取消')
  await app.top(scan).getByRole('searchbox').fill('HP0007')
  await page.keyboard.press('Enter')
  await app.top(scan).getByRole('button', { name: '货品入库' }).click()
  const form = app.top('pages/stocks/stockin/create')
  // Nothing was typed into the form: the price has to come along with the scanned goods.
  await expect(linesOf(form)).toContainText('单价：1480')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
})

test('the goods picker keeps its cart when the units do not come', async ({ app }) => {
  const [path, goods] = ['pages/stocks/stockin/create', 'pages/basics/goods/goods']
  await app.open(path)
  await app.top(path).getByRole('button', { name: '点击选择货品' }).click()
  await app.tapRow(goods, '激光打印机')
  // Set only now, so that the fault meets the confirmation and not the opening of the picker. It
  // is spent on the first tap; the second one gets a proper answer.
  await app.fail('GetByGoodsGid', 'garbage')
  await app.top(goods).getByRole('button', { name: '选好了' }).click()
  await app.agree('取消')
  await app.top(goods).getByRole('button', { name: '选好了' }).click()
  // The goods were tapped only once, so this line can come only from a cart that survived the
  // failure.
  await expect(linesOf(app.top(path))).toContainText('激光打印机')
})

test('goods picked again join their stored line, which keeps its amount', async ({ app, page }) => {
  await app.dev('set', { settings: { NoAllowGoodsRepeat: true } })
  const [row] = (await app.stored('stockin/list', { CurStatus: 0 })).Collection
  const { Details } = await app.stored('stockin/get', { gid: row.Gid })
  const [{ GoodsNo, Qty, Price }] = Details
  // Makes sure that the sample line really carries its unset fields as 0; otherwise the amount
  // below would prove nothing about them.
  expect(Details[0]).toMatchObject({ Dis: 0, TargetEntityId: 0 })
  await app.open(withRecord('pages/stocks/stockin/create', row))
  await app.top().getByPlaceholder('货品编号/条形码').fill(GoodsNo)
  await page.keyboard.press('Enter')
  // Entering the number adds one piece to the line: with a quantity of 2 at a price of 50, the
  // amount must become 150.
  await expect(linesOf(app.top()).first()).toContainText(`金额：${(Qty + 1) * Price}`)
  await expect(linesOf(app.top())).toHaveCount(Details.length)
})

test('a stored disassembling note is saved again, and takes no parts of other goods', async ({ app }) => {
  const path = 'pages/stocks/disassembling/create'
  const [row] = (await app.stored('disassembling/list', { CurStatus: 0 })).Collection
  const { Collection } = await app.stored('goodsassembling/list')
  // From here on the page gets the full list whatever it asks for, so it has to leave out the
  // parts of other goods by itself.
  await app.reply('goodsassembling/list', { Collection, TotalCount: Collection.length })
  await app.open(withRecord(path, row))
  const form = app.top(path)
  await expect(linesOf(form).first()).toBeVisible()
  await form.getByRole('button', { name: '保存', exact: true }).click()
  await expect(form).toHaveCount(0)

  await app.page.goto('about:blank')
  await app.open(path)
  await form.getByRole('button', { name: '货品编号' }).click()
  await app.tapRow('pages/basics/goods/goods', '数码复合机')
  // Given a list, the check wants exactly these two lines in this order; a part of other goods
  // would make a third.
  await expect(linesOf(form)).toHaveText([/感光鼓芯/, /扫描排线/])
})

test('a stored application tells of each line what was cited', async ({ app }) => {
  const [row] = (await app.stored('purchaseapply/list', { CurStatus: 0 })).Collection
  await app.open(withRecord('pages/purchases/apply/create', row))
  await expect(linesOf(app.top()).first()).toContainText('引用量：0，到货量：0')
})

test('a counted line opens its stock check by the number', async ({ app }) => {
  const report = 'pages/stats/stock/stockcheckdetail'
  const [{ StockCheckBillId }] = (await app.stored('stockcheck/stat/list')).Collection
  // Fixes the report to the list from which the number was just taken. `stored` fetches outside
  // the browser, so the fixed answer does not touch it.
  await app.reply('stockcheck/stat/list', await app.stored('stockcheck/stat/list'))
  await app.open(report)
  await app.tapRow(report, StockCheckBillId)
  await expect(app.top('pages/stocks/stockcheck/view')).toContainText(StockCheckBillId)
  await expect(linesOf(app.top()).first()).toBeVisible()
})
