import { expect, test, type App, type Place } from './app'

const create = 'pages/stocks/stockin/create'
const catalogue = 'pages/basics/goods/goods'

/** Two taps on one spot, 120 ms apart by the app's own clock, however busy the machine is. */
async function doubleTap({ page }: App, place: Place) {
  await place.click({ trial: true })
  const { x, y, width, height } = (await place.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000)
  await tap()
  await page.clock.runFor(120)
  await tap()
  await page.clock.resume()
  await expect(page.locator('.tap-shield')).toHaveCount(0)
  await expect(page.locator('[class*=-leave-active]')).toHaveCount(0)
}

const button = (place: Place, name: string) => place.getByRole('button', { name, exact: true })
const lines = (app: App) => app.top(create).locator('.line-row')
const editor = (app: App) => app.page.getByRole('dialog', { name: '编辑明细' })

async function pickGoods(app: App) {
  await app.top(create).getByRole('button', { name: '点击选择货品' }).click()
  await app.tapRow(catalogue, '空调支架')
}

async function addLine(app: App) {
  await pickGoods(app)
  await app.top(catalogue).getByRole('button', { name: '选好了' }).click()
}

const cases: Record<string, (app: App) => Promise<void>> = {
  async 'ends the picker, and does not save the form below'(app) {
    await pickGoods(app)
    await doubleTap(app, app.top(catalogue).getByRole('button', { name: '选好了' }))
    await expect(lines(app)).toHaveCount(1)
  },
  async 'on the arrow closes one page'(app) {
    await pickGoods(app)
    await doubleTap(app, button(app.top(catalogue), '返回'))
  },
  async 'opens one picker'(app) {
    await doubleTap(app, app.top(create).getByRole('button', { name: '点击选择货品' }))
    await button(app.top(catalogue), '返回').click()
  },
  async 'on a line leaves its editor open'(app) {
    await addLine(app)
    await doubleTap(app, lines(app))
    await expect(editor(app)).toBeVisible()
  },
  async 'saves the line, and not the form below its editor'(app) {
    await addLine(app)
    await lines(app).click()
    await doubleTap(app, button(editor(app), '保存'))
    await expect(editor(app)).toBeHidden()
  },
  async 'leaves a menu open'(app) {
    await doubleTap(app, app.top(create).getByRole('button', { name: '引用单据' }))
    await expect(button(app.page.getByRole('dialog'), '采购单')).toBeVisible()
  },
}

for (const reducedMotion of ['no-preference', 'reduce'] as const)
  test.describe(`motion: ${reducedMotion}`, () => {
    test.use({ contextOptions: { reducedMotion } })

    for (const [title, walk] of Object.entries(cases))
      test(`a double tap ${title}`, async ({ app, page }) => {
        await page.clock.install()
        await app.open(create)
        await walk(app)
        await app.settled()
        await expect(app.top()).toHaveAttribute('data-page', create)
        expect(await app.sent('stockin/create')).toEqual([])
      })
  })
