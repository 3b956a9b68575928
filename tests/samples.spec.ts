import { expect, test } from './app'

/** The sample company, as a newcomer meets it. */

const workbench = 'pages/tabbar/staging/staging'

for (const user of ['admin', 'wang', 'li', 'zhao'])
  test(`every figure on the workbench of ${user} finds what it counts`, async ({ app, page }) => {
    test.slow()
    await app.open('', user)
    const figures = app.top(workbench).getByRole('region', { name: '今日工作' }).getByRole('button')
    await expect(figures.first()).toBeVisible()
    for (const figure of await figures.all()) {
      await expect(figure).toHaveText(/\D[1-9]\d*$/)
      const count = Number(/\d+$/.exec(await figure.innerText()))
      await figure.click()
      const pageSize = 20
      // a list of documents opens whole, with those that wait on top
      const waiting = app.top().getByRole('article').filter({ hasNotText: '已审核' })
      await expect(waiting).toHaveCount(Math.min(count, pageSize))
      await page.goBack()
      await expect(app.top(workbench)).toBeVisible()
    }
  })
