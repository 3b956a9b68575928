/*
 * Follows stock documents from entry to deletion: lines picked or cited, totals, audit and
 * approval, depot figures beside the goods, and attachments. A typical test opens a form, fills it
 * through pickers that lie above it, saves, and compares the lines on screen with the parameters
 * that were sent. Timing is controlled from outside: `app.hold` keeps an answer back until it is
 * released, while `app.reply` and `app.fail` decide what the answer is. These are called before
 * the page is opened, because its first requests would otherwise get the usual data.
 */
import { encoded, expect, linesOf, test, type App, type Place } from './app'

const list = 'pages/stocks/stockin/stockin'
const create = 'pages/stocks/stockin/create'
const view = 'pages/stocks/stockin/view'

/**
 * Leaves the form for the list of purchases and comes back by tapping a row, so the caller finds
 * its form in front again.
 */
async function citePurchase(app: App, form: Place) {
  await form.getByRole('button', { name: '引用单据' }).click()
  await app.page.getByRole('button', { name: '采购单' }).click()
  await app.tapRow('pages/purchases/purchase/index', '')
}

test('a stock-in lives from entry over citing, change and audit to its end', async ({ app, page }) => {
  await app.open(list)
  const rows = app.top(list).getByRole('article')
  await expect(rows.first()).toBeVisible()
  await app.top(list).getByRole('button', { name: '新建入库单' }).click()

  const form = app.top(create)
  await expect(form).toContainText('中心仓库')
  // `exact` tells this button from '保存并审核', whose name contains the same word. Without goods the
  // save is refused by a dialog.
  await form.getByRole('button', { name: '保存', exact: true }).click()
  await app.agreeTo('请选择货品！')
  await app.pickGoods(form, '空调支架')
  await expect(linesOf(form)).toHaveCount(1)

  // a purchase brings what is still open, and each of its lines once
  await citePurchase(app, form)
  // Index 0 is the line picked by hand, so the cited ones start at 1. This also waits for them to
  // arrive; `count` below is read once and would otherwise be too low.
  await expect(linesOf(form).nth(1)).toContainText('CG')
  const count = await linesOf(form).count()
  // Citing again finds its lines already in the form, so the number of lines stays the same.
  await citePurchase(app, form)
  await expect(page.getByText('没有可引用的明细！')).toBeVisible()
  await expect(linesOf(form)).toHaveCount(count)

  await linesOf(form).first().click()
  const editor = page.getByRole('dialog', { name: '编辑明细' })
  await editor.getByRole('textbox').first().fill('3')
  await editor.getByRole('button', { name: '保存' }).click()
  await expect(linesOf(form).first()).toContainText('数量：3')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  await expect(app.top(list)).toBeVisible()
  const [{ params }] = await app.sent('stockin/create')
  expect(params).toMatchObject({ IsAudit: false, CusType: 1, InStockReasonName: '采购入库', AttachmentIds: [] })
  // The edit changed a quantity, not the number of lines: the picked one and the cited ones are
  // all sent.
  expect(params.Details).toHaveLength(count)

  // the stored one: changed, audited, taken back and deleted from its view page
  await expect(rows.first()).toContainText('周敏')
  await rows.first().locator('.list-row').click()
  const shown = app.top(view)
  await shown.getByRole('button', { name: '修改' }).click()
  // Waits until the stored lines are loaded into the form; deleting earlier would act on an
  // incomplete document.
  await expect(linesOf(form)).toHaveCount(count)
  await linesOf(form).last().click()
  await editor.getByRole('button', { name: '删除' }).click()
  await expect(linesOf(form)).toHaveCount(count - 1)
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // The view page lies under the form and must show the change once the form has closed.
  await expect(linesOf(shown)).toHaveCount(count - 1)
  await shown.getByRole('button', { name: '审核' }).click()
  await app.agree()
  // The rows belong to the list, so this also says that the view page has closed after the audit
  // and that the list shows the new state.
  await expect(rows.first()).toContainText('已审核')
  await rows.first().getByRole('button', { name: '反审核' }).click()
  await app.agree()
  await expect(rows.first()).toContainText('待审核')
  // The number is read before the deletion, because `rows.first()` will then mean the next
  // document.
  const number = (await rows
    .first()
    .getByText(/^RK\d+/)
    .textContent())!
  await rows.first().getByRole('button', { name: '删除' }).click()
  await app.agree()
  await expect(rows.filter({ hasText: number })).toHaveCount(0)
})

test('a stock check adds up what is counted twice and never shows money', async ({ app, page }) => {
  await app.open('pages/stocks/stockcheck/create')
  const form = app.top('pages/stocks/stockcheck/create')
  await app.pickGoods(form, '空调支架', '扫描排线')
  await app.pickGoods(form, '空调支架')
  // Three picks give two lines: the goods picked again raise the first line to 2.
  await expect(linesOf(form)).toHaveCount(2)
  await linesOf(form).last().click()
  const editor = page.getByRole('dialog', { name: '编辑明细' })
  await expect(editor.getByRole('textbox').first()).toBeVisible()
  await expect(editor).not.toContainText('单价')
  // Zero is a valid result of a count. The total is then 2 + 0 = 2, and the line with 0 is still
  // sent.
  await editor.getByRole('textbox').first().fill('0')
  await editor.getByRole('button', { name: '保存' }).click()
  await expect(form).toContainText('数量：2')
  await expect(form).not.toContainText('¥')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params }] = await app.sent('stockcheck/create')
  expect(params).toMatchObject({ IsAudit: true, Qty: 2, Details: [{ Qty: 2 }, { Qty: 0 }] })
  // A stock check counts goods, so the amount of money is left out of the request too, not just
  // hidden.
  expect(params).not.toHaveProperty('Total')
})

test('a count of nothing typed in the cart stays nothing', async ({ app }) => {
  await app.open('pages/stocks/stockcheck/create')
  const form = app.top('pages/stocks/stockcheck/create')
  await form.getByRole('button', { name: '点击选择货品' }).click()
  await app.tapRow('pages/basics/goods/goods', '搓纸轮')
  const catalogue = app.top('pages/basics/goods/goods')
  await catalogue.getByRole('button', { name: '已选货品' }).click()
  // Shows that the cart has a row with a quantity that can go down, before that quantity is
  // overwritten.
  await expect(catalogue.getByRole('button', { name: '减少' })).toBeEnabled()
  await catalogue.getByRole('textbox', { name: '数量' }).fill('0')
  await catalogue.getByRole('button', { name: '选好了' }).click()
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // The typed 0 must arrive as 0: the line is neither dropped nor put back to 1.
  await expect.poll(() => app.sent('stockcheck/create')).toMatchObject([{ params: { Qty: 0, Details: [{ Qty: 0 }] } }])
})

const catalogue = 'pages/basics/goods/goods'

/**
 * The depot is chosen before the goods, because it decides whose figure the catalogue shows. The
 * field has another name in some documents, hence `field`.
 */
async function pickFrom(app: App, kind: string, field: string) {
  await app.open(`pages/stocks/${kind}/create`)
  await app.choose(app.top(), field, 'pages/basics/stocklist/stocklist', '江北分仓')
  // Addresses the form by its path and not as whatever is in front, so the click waits until the
  // depot list has gone.
  await app.top(`pages/stocks/${kind}/create`).getByRole('button', { name: '点击选择货品' }).click()
}

for (const [kind, field] of [
  ['stockout', '仓库'],
  ['allocate', '调出仓'],
  ['broughtback', '仓库'],
  ['stockcheck', '仓库'],
  ['scrapretrofit', '出库仓'],
] as const)
  test(`goods for a ${kind} show what its depot holds of them`, async ({ app }) => {
    await pickFrom(app, kind, field)
    // Both figures are wanted in one row, 136 in total and 41 in the chosen depot; `\s*` allows
    // for the break between them.
    await expect(app.row(catalogue, '黑色硒鼓')).toContainText(/总库存：136 个\s*江北分仓：41 个/)
  })

test('a depot is asked about the listed goods only, and no pick waits for it', async ({ app, page }) => {
  // Held before the catalogue opens, so the goods can be listed and picked while no depot figure
  // has arrived.
  const release = await app.hold('depotstock/list')
  const asked: string[] = []
  page.on('request', request => request.url().includes('depotstock/list') && asked.push(request.url()))
  await pickFrom(app, 'stockout', '仓库')
  await app.tapRow(catalogue, '黑色硒鼓')
  // the line is there before its figure, which would else move the rows
  await expect(app.row(catalogue, '黑色硒鼓').locator('.card-line').last()).toHaveText('江北分仓：')
  await app.tap('选好了')
  await expect(linesOf(app.top('pages/stocks/stockout/create'))).toHaveCount(1)
  // The catalogue has closed although its depot requests are still waiting.
  await expect(page.locator(`[data-page="${catalogue}"]`)).toHaveCount(0)
  release()
  // `asked` counts what left the browser. Once the answers are released, the server's record must
  // reach the same number.
  await expect.poll(() => app.sent('depotstock/list')).toHaveLength(asked.length)
  // Lets late requests leave first, so that they are included in the count below.
  await app.settled()
  // a browser has six connections to a server
  expect(asked.length).toBeLessThan(6)

  // With 3000 more depot rows the figure must still be found for the goods searched for, so it
  // can't depend on loading the depot's whole list.
  await app.dev('fill', { path: 'depotstock', count: 3000 })
  await app.tap(/点击选择货品/)
  await app.top(catalogue).getByRole('searchbox').fill('继电器')
  await page.keyboard.press('Enter')
  await expect(app.row(catalogue, '继电器')).toContainText(/江北分仓：\d+ 个/)
})

// Tells a known zero from an unknown figure. A row that names the depot and has `StockQty` 0 gives
// "0 个". A row of another depot, even one with the same name but another `StockId`, of other
// goods, or without a quantity gives the dash, so a missing value isn't passed off as 0.
for (const [what, row, shown] of [
  ['a row that only names the depot', { StockName: '江北分仓', StockQty: 0 }, '江北分仓：0 个'],
  ['no row of the depot', { StockName: '中心仓库', StockQty: 7 }, '江北分仓：—'],
  ['a depot of the same name', { StockId: 987, StockName: '江北分仓', StockQty: 7 }, '江北分仓：—'],
  ['other goods', { GoodsGid: 'other', StockName: '江北分仓', StockQty: 7 }, '江北分仓：—'],
  ['a row without a quantity', { StockName: '江北分仓' }, '江北分仓：—'],
] as const)
  test(`the depot answers with ${what}: the goods show ${shown}`, async ({ app, page }) => {
    await app.reply('goods/list', { TotalCount: 1, Collection: [{ Id: 1, Gid: 'g', StockQty: 9, UnitName: '个' }] })
    await app.reply('depotstock/list', { TotalCount: 1, Collection: [row] })
    // Starts listening before the page is opened, as the request could be finished by the time
    // `pickFrom` returns.
    const answered = page.waitForEvent('requestfinished', request => request.url().includes('depotstock/list'))
    await pickFrom(app, 'stockout', '仓库')
    await answered
    // The answer has arrived but may not be drawn yet, and the line is checked after that.
    await app.settled()
    await expect(app.top(catalogue).locator('.card-line').last()).toHaveText(shown)
  })

test('a figure of the depot that cannot be read is not taken for none', async ({ app, page }) => {
  await app.reply('goods/list', { TotalCount: 1, Collection: [{ Id: 1, Gid: 'g', StockQty: 9, UnitName: '个' }] })
  await app.fail('depotstock/list', 'error')
  const answered = page.waitForEvent('requestfinished', request => request.url().includes('depotstock/list'))
  await pickFrom(app, 'stockout', '仓库')
  await answered
  await app.settled()
  // After an error the line keeps its name with nothing behind it: neither 0 nor the dash, which
  // stands for an answer without a figure.
  await expect(app.top(catalogue).locator('.card-line').last()).toHaveText('江北分仓：')
})

test('a stored stock check without a total works it out from its lines', async ({ app }) => {
  // Neither this record nor the stored answer has a total `Qty`, so the form must add the lines:
  // 2.5 + 4 = 6.5. The fraction also shows that nothing is rounded.
  const check = { Id: 1, Gid: 'g', CurStatus: 0 }
  await app.reply('stockcheck/get', {
    ...check,
    Details: [
      { Name: '铜管', Qty: 2.5 },
      { Name: '支架', Qty: 4 },
    ],
  })
  await app.open(`pages/stocks/stockcheck/create?d=${encoded(check)}`)
  await expect(app.top().locator('.document-totals')).toContainText('数量：6.5')
})

test('the lines of a sales return come at once, and a save waits for their reason', async ({ app }) => {
  // Keeps back the reason for the stock-in, so that the lines can be seen before it is known.
  const release = await app.hold('instockreason/fromto')
  await app.open(create)
  const form = app.top(create)
  await form.getByRole('button', { name: '引用单据' }).click()
  await app.page.getByRole('button', { name: '销售退货单' }).click()
  await app.tapRow('pages/sells/return/index', 'XT')
  await expect(linesOf(form).first()).toContainText('数量')
  // Saved while the reason is still on its way. The request may go out after the release, once and
  // with '销售退货' in it; sent at once, it would lack that reason.
  await form.getByRole('button', { name: '保存', exact: true }).click()
  release()
  await expect.poll(() => app.sent('stockin/create')).toMatchObject([{ params: { InStockReasonName: '销售退货' } }])
})

test('under approval a document is approved, and once sent back it is handed in again', async ({ app, page }) => {
  // Approval is switched on and the document made before the list opens, so that its first load
  // already shows both.
  await app.dev('set', { approval: ['StockIn'] })
  const { first } = await app.dev('fill', { path: 'stockin' })
  await app.open(list)
  const row = app.top(list).getByRole('article').first()
  await expect(row.getByRole('button', { name: '审批' })).toBeVisible()
  // Sends the document back by a direct call with the page's own token, past the buttons of the
  // app.
  await page.evaluate(
    gid =>
      fetch('/api/stockin/unauditing', {
        method: 'POST',
        headers: { Authorization: `OAuth ${localStorage.getItem('token')}` },
        body: JSON.stringify({ ids: [gid], deviceType: 'test' }),
      }),
    first,
  )
  await row.getByRole('button', { name: '修改' }).click()
  const form = app.top(create)
  await expect(form.getByRole('button', { name: '提交' })).toBeEnabled()
  // Under approval nobody audits by saving: the form offers handing in instead.
  await expect(form.getByRole('button', { name: '保存并审核' })).toHaveCount(0)
  await form.getByRole('button', { name: '提交' }).click()
  await expect(row).toBeVisible()
  // The same `Gid` goes to update, so the document is handed in again and not made a second time,
  // and `IsAudit` stays false.
  expect(await app.sent('stockin/update')).toMatchObject([{ params: { Gid: first, IsAudit: false } }])
})

test('an order lists its own stock-outs, and from a query none is added to it', async ({ app }) => {
  // Takes the order's id from a stock-out that exists, so the filtered list is sure to have a
  // match.
  const first = (await app.stored('stockout/list')).Collection[0].DTargetEntityGid
  const order = encoded({ Gid: first })
  await app.open(`pages/stocks/stockout/stockout?bt=0&f=true&service=${order}`)
  const own = app.top('pages/stocks/stockout/stockout')
  await expect(own.getByRole('article')).toHaveCount(1)
  await expect(own.getByRole('button', { name: '新建出库单' })).toHaveCount(0)
  await own.getByRole('button', { name: '状态' }).click()
  await own.getByRole('button', { name: '已审核' }).click()
  // The status filter is added to the order's id and must not replace it, or stock-outs of other
  // orders would appear.
  await expect.poll(() => app.lastSent('stockout/list')).toMatchObject({ DTargetEntityGid: first, CurStatus: '1' })
  await expect(own.getByRole('article')).toHaveCount(0)
})

test('files of a listed document are stored and deleted at once', async ({ app }) => {
  await app.open(list)
  await app.top(list).getByRole('button', { name: '附件' }).first().click()
  const files = app.top('pages/public/billfaultattach')
  await files.getByRole('button', { name: '添加图片' }).click()
  // The app asks before it goes to the pictures, so this question has to be answered first.
  await app.agree('去授权')
  await app.choosePictures('签收单.png')
  const remove = files.getByRole('button', { name: '删除' })
  await expect(remove).toBeVisible()
  const [{ params }] = await app.sent('stockin/attachment/create')

  await app.fail('attachment/delete', 'error', { Msg: '系统繁忙' })
  // The number is both the switch and the expected count. In the first round the deletion fails
  // and 1 file stays; in the second it succeeds and 0 are left.
  for (const stillThere of [1, 0]) {
    await remove.click()
    await app.agreeTo('确定要删除')
    if (stillThere) await app.agreeTo('系统繁忙')
    await expect(remove).toHaveCount(stillThere)
  }
  // The deletion has to name the same `FileIds` that were sent when the files were attached.
  expect(await app.sent('stockin/attachment/delete')).toMatchObject([{ params: { FileIds: params.FileIds } }])
})
