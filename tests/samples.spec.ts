/*
 * Follows the workbench figures, the pending work and the documents to hand out into the pages
 * behind them, for different users. What to expect is taken from the pages and the back end while
 * the test runs, so the counts are not fixed here.
 */
import { expect, linesOf, test } from './app'

/** The sample company, as a newcomer meets it. */

const workbench = 'pages/tabbar/staging/staging'

for (const user of ['admin', 'wang', 'li', 'zhao'])
  test(`every figure on the workbench of ${user} finds what it counts`, async ({ app, page }) => {
    test.slow()
    await app.open('', user)
    const figures = app.top(workbench).getByRole('region', { name: '今日工作' }).getByRole('button')
    await expect(figures.first()).toBeVisible()
    for (const figure of await figures.all()) {
      // A lone 0 fails here, so each figure must have something to count. A text that ends in 12
      // gives 12 on the next line.
      await expect(figure).toHaveText(/\D[1-9]\d*$/)
      const count = Number(/\d+$/.exec(await figure.innerText()))
      await figure.click()
      const pageSize = 20
      // a list of documents opens whole, with those that wait on top
      const waiting = app.top().getByRole('article').filter({ hasNotText: '已审核' })
      // Only the first page of the list is expected: a count of 7 wants 7 rows, one of 35 wants
      // 20.
      await expect(waiting).toHaveCount(Math.min(count, pageSize))
      await page.goBack()
      await expect(app.top(workbench)).toBeVisible()
    }
  })

test("every kind among the manager's pending work opens its record", async ({ app, page }) => {
  test.slow()
  const pending = 'pages/public/staging/pending'
  const { Collection } = await app.stored<{ Collection: Record<string, string>[] }>('work/list', { PageSize: 500 })
  // The Map keeps one work for each type, the last one read. The list is then answered with just
  // these, so the loop opens each kind once.
  const ofEachKind = [...new Map(Collection.map(work => [work.TargetEntityType, work])).values()]
  await app.reply('work/list', { Collection: ofEachKind, TotalCount: ofEachKind.length })
  await app.open(pending)
  for (const { Name } of ofEachKind) {
    await app.tapRow(pending, Name!)
    await expect(app.top(), Name).toHaveAttribute('data-page', /\/view$/)
    await page.goBack()
  }
})

for (const [source, list] of [
  ['销售单', 'pages/sells/sell/index'],
  ['采购退货单', 'pages/purchases/return/index'],
] as const)
  test(`the warehouse keeper hands out the goods of a ${source}`, async ({ app, page }) => {
    await app.open('pages/stocks/stockout/create', 'zhao')
    const form = app.top('pages/stocks/stockout/create')
    await app.tap('引用单据')
    await page.getByRole('dialog').getByText(source, { exact: true }).click()
    await app.tapRow(list, '未出库')
    // The lines come from the cited document, so the save has to wait for them.
    await expect(linesOf(form).first()).toBeVisible()
    await app.tap('保存并审核')
    await expect(form).toHaveCount(0)
  })
