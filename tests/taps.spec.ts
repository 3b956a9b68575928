/*
 * Checks that the second tap of a double tap does no harm to whatever the first one has brought
 * up, closed or moved. The walks in cases start from an open stock-in form, run with and without
 * reduced motion, and must end on that form with nothing created. The builders in removable set up
 * three things with a button each, of which a double tap may take one. Both groups install the
 * page's clock before the app opens, because doubleTap stops and steps it.
 */
import { expect, test, withRecord, type App, type Place } from './app'

const create = 'pages/stocks/stockin/create'
const catalogue = 'pages/basics/goods/goods'

/** Two taps on one spot, 120 ms apart by the app's own clock, however busy the machine is. */
async function doubleTap({ page }: App, place: Place) {
  // A trial click waits until the place is visible, still and uncovered, and scrolls to it,
  // without pressing. The raw taps below check none of this, so the box has to be measured
  // afterwards.
  await place.click({ trial: true })
  const { x, y, width, height } = (await place.boundingBox())!
  // Taps coordinates and not the element, so the second tap hits whatever stands there by then.
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  // The clock can only be paused at a time still to come; the 5000 ms make up for what passes
  // between reading it and pausing it.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000)
  await tap()
  // Only this moves the paused clock: a 100 ms timer set by the first tap fires before the second,
  // a 300 ms one does not.
  await page.clock.runFor(120)
  await tap()
  await page.clock.resume()
  // These waits follow resume, as timers of the page stand still while its clock is paused.
  await expect(page.locator('.tap-shield')).toHaveCount(0)
  await expect(page.locator('[class*=-leave-active]')).toHaveCount(0)
}

const button = (place: Place, name: string) => place.getByRole('button', { name, exact: true })
const lines = (app: App) => app.top(create).locator('.line-row')
const editor = (app: App) => app.page.getByRole('dialog', { name: '编辑明细' })

/**
 * Leaves the catalogue open with the goods picked; addLine is the one that goes on to close it.
 */
async function pickGoods(app: App) {
  await app.top(create).getByRole('button', { name: '点击选择货品' }).click()
  await app.tapRow(catalogue, '空调支架')
}

async function addLine(app: App) {
  await pickGoods(app)
  await app.top(catalogue).getByRole('button', { name: '选好了' }).click()
}

/**
 * The keys complete the test titles, and the caller checks after each walk that the form is still
 * on top and unsaved.
 */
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
    // One click is enough only if one picker was opened; a second would still cover the form at
    // the caller's check.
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

/** Each leaves three things on the page, and tells the buttons that remove them. */
const removable: Record<string, (app: App) => Promise<Place>> = {
  async picture(app) {
    // Has to come before open, so that the flag is stored when the app starts.
    await app.page.addInitScript(() => localStorage.setItem('hasRightByCamera', 'true'))
    await app.open('pages/public/feedback/create')
    await app.tap('添加图片')
    await app.choosePictures('1.png', '2.png', '3.png')
    return app.top().getByRole('button', { name: '删除' })
  },
  async 'line of the cart'(app) {
    await app.open(create)
    await pickGoods(app)
    for (const name of ['搓纸轮', '定影组件']) await app.tapRow(catalogue, name)
    await app.tap('已选货品')
    return button(app.top().getByRole('dialog'), '删除')
  },
  async 'part of a relation'(app) {
    const relation = await app.firstOf('goodsassembling', { Vague: '激光打印机' })
    await app.open(withRecord('pages/basics/disassembling/create', relation))
    return button(app.top(), '删除')
  },
  async 'serial number'(app) {
    await app.open('pages/stocks/stocksn/modifysn?Qty=3&Sn=A,B,C')
    return app.top().getByRole('button', { name: '删除' })
  },
  async technician(app) {
    const TechnicianList = ['张一', '张二', '张三'].map((Name, at) => ({ Id: at + 1, Name }))
    // Collaborators are emptied so that none of the sample order's can add to the three buttons
    // counted.
    const order = { ...(await app.firstOf('install')), TechnicianList, CollaboratorList: [] }
    await app.reply('install/get', order)
    await app.open(withRecord('pages/installs/create', order))
    return app.top().getByRole('button', { name: '移除' })
  },
}

for (const [thing, show] of Object.entries(removable))
  test(`a double tap removes one ${thing}`, async ({ app, page }) => {
    await page.clock.install()
    const buttons = await show(app)
    await expect(buttons).toHaveCount(3)
    await doubleTap(app, buttons.first())
    await expect(buttons).toHaveCount(2)
  })

for (const reducedMotion of ['no-preference', 'reduce'] as const)
  test.describe(`motion: ${reducedMotion}`, () => {
    // Holds for the enclosing describe only, which is why the loop makes one for each kind of
    // motion.
    test.use({ contextOptions: { reducedMotion } })

    for (const [title, walk] of Object.entries(cases))
      test(`a double tap ${title}`, async ({ app, page }) => {
        await page.clock.install()
        await app.open(create)
        await walk(app)
        // The request check below is not retried, so it must wait until a late request would have
        // gone out.
        await app.settled()
        await expect(app.top()).toHaveAttribute('data-page', create)
        expect(await app.sent('stockin/create')).toEqual([])
      })
  })
