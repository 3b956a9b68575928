/*
 * Takes purchases through their life in the browser: made with tax and discount, taken over from
 * an order, drawn into stock, sent back and approved. Locators are looked up anew at each use, so
 * one variable for a form or a row stays good while other pages open and close above it. Results
 * are checked on the page and, for many steps, also in the parameters that app.sent recorded. The
 * sums rest on the prices of the sample goods, 126 and 380.
 */
import { expect, test, type App } from './app'

const list = 'pages/purchases/purchase/index'
const create = 'pages/purchases/purchase/create'
const view = 'pages/purchases/purchase/view'

type Place = ReturnType<App['top']>
const linesOf = (place: Place) => place.locator('.line-row')
const rowsOf = (place: Place) => place.getByRole('article')
/** Beside the telephone number that may stand in the middle of a row. */
const choose = (place: Place, text: string) =>
  rowsOf(place)
    .filter({ hasText: text })
    .first()
    .locator('.list-row')
    .click({ position: { x: 20, y: 20 } })

/**
 * The catalogue stays open between taps, so several goods can be chosen; 选好了 ends the choice.
 */
async function pickGoods(app: App, form: Place, ...names: string[]) {
  await form.getByRole('button', { name: '点击选择货品' }).click()
  const catalogue = app.top('pages/basics/goods/goods')
  for (const name of names) await choose(catalogue, name)
  await catalogue.getByRole('button', { name: '选好了' }).click()
}

/**
 * One tap is the whole choice here, with no button to end it. Waiting for the name makes sure that
 * the supplier is in the form before the next step.
 */
async function pickSupplier(app: App, form: Place, name: string) {
  await form.getByRole('button', { name: '供应商' }).click()
  await choose(app.top('pages/basics/supplier/supplier'), name)
  await expect(form).toContainText(name)
}

/**
 * Asks the back end directly, with a session of its own for admin, so the answer shows what was
 * saved and not what a page still holds.
 */
const stored = async (app: App, path: string, gid: string) => {
  const { Token } = await app.dev('session?user=admin')
  const headers = { Authorization: `OAuth ${Token}` }
  const answer = await fetch(`${app.server.url}/api/${path}/get?gid=${gid}&deviceType=3`, { headers })
  return (await answer.json()).Data
}

test('a purchase with tax and discount is audited and taken into stock', async ({ app, page }) => {
  await app.open(list)
  await app.top(list).getByRole('button', { name: '新建采购单' }).click()
  const form = app.top(create)
  await expect(form.getByText('实际金额')).toHaveCount(0)
  await pickSupplier(app, form, '远川办公设备')
  await pickGoods(app, form, '黑色硒鼓', '彩色墨粉盒')

  await linesOf(form).first().click()
  const editor = page.getByRole('dialog', { name: '编辑明细' })
  await editor.getByRole('textbox').first().fill('2')
  await editor.getByRole('button', { name: '选择税率' }).click()
  await choose(app.top('pages/basics/taxratelist/taxratelist'), '货物 13%')
  await editor.getByRole('button', { name: '保存' }).click()
  // Two at 126 make 252, and 13% tax on top gives 252 × 1.13 = 284.76.
  await expect(linesOf(form).first()).toContainText('含税金额：284.76')

  // what is typed for the whole is spread over the lines, also when it is still being typed at the save
  const discount = form.getByLabel('整单折扣额', { exact: true })
  await discount.fill('32')
  await discount.press('Enter')
  await expect(form).toContainText('折前金额：¥632')
  // The line bears its share of the discount: 252 + 380 = 632, less 32 leaves 600, and 252 × 600 /
  // 632 = 239.24.
  await expect(linesOf(form).first()).toContainText('金额：239.24')
  // 700 is more than the 632 of the lines, so it is refused and the field returns to the last
  // accepted value, 32.
  await discount.fill('700')
  await discount.press('Enter')
  await expect(page.getByText('整单折扣额必须小于合计金额！')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(discount).toHaveValue('32')
  await form.getByLabel('实际金额(含税)', { exact: true }).fill('600')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(rowsOf(app.top(list)).first()).toContainText('未入库')
  // Qty is 2 + 1. PreDisTotal keeps the 632 from before the discount, while GoodsAmount is the 600
  // typed last, for which Enter was not pressed.
  const [{ params }] = await app.sent('purchase/create')
  expect(params).toMatchObject({ IsAudit: true, Qty: 3, GoodsAmount: 600, PreDisTotal: 632 })

  await app.open('pages/stocks/stockin/create')
  const stockIn = app.top('pages/stocks/stockin/create')
  await stockIn.getByRole('button', { name: '引用单据' }).click()
  await page.getByRole('button', { name: '采购单' }).click()
  const picker = app.top(list)
  await expect(picker.getByText('状态', { exact: true })).toHaveCount(0)
  await rowsOf(picker).first().locator('.list-row').click()
  await expect(linesOf(stockIn)).toHaveCount(2)
  await expect(stockIn).toContainText('金额：¥ 600')
  await stockIn.getByRole('button', { name: '保存并审核' }).click()
  // The form closes once the save has gone through; opening the list sooner could cut the save
  // off.
  await expect(stockIn).toHaveCount(0)
  await app.open(list)
  await expect(rowsOf(app.top(list)).first()).toContainText('已入库')
  // The stock-in made above now cites this purchase, so its audit can no longer be undone.
  await rowsOf(app.top(list)).first().getByRole('button', { name: '反审核' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('采购单已被其它单据引用，不能反审核！')).toBeVisible()
})

test('a stored discount outlasts a line added by mistake, and can be taken back', async ({ app, page }) => {
  await app.open(list)
  await app.top(list).getByRole('button', { name: '新建采购单' }).click()
  const form = app.top(create)
  const editor = page.getByRole('dialog', { name: '编辑明细' })
  const discount = form.getByLabel('整单折扣额', { exact: true })
  await pickSupplier(app, form, '远川办公设备')
  await pickGoods(app, form, '黑色硒鼓', '彩色墨粉盒')
  await discount.fill('50.6')
  await form.getByRole('button', { name: '保存', exact: true }).click()

  // 506 less 50.6 is 455.4, and by that amount the stored purchase is found in the list.
  await app.row(list, '¥455.4').getByRole('button', { name: '修改' }).click()
  await pickGoods(app, form, '定影')
  await linesOf(form).nth(2).click()
  await editor.getByRole('button', { name: '删除' }).click()
  await expect(linesOf(form)).toHaveCount(2)
  // The total rose and fell again with the third line; the discount must still be the stored
  // figure.
  await expect(discount).toHaveValue('50.6')
  await discount.fill('0')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  await expect(form).toHaveCount(0)
  // With the discount back at 0 the lines carry their full prices again: 126 + 380 = 506.
  const [{ params }] = await app.sent('purchase/update')
  expect(params).toMatchObject({ DisAmount: 0, PreDisTotal: 506, Details: [{ Price: 126 }, { Price: 380 }] })
})

test('a purchase takes an order over at its terms, and no line twice', async ({ app, page }) => {
  await app.open(create)
  const form = app.top(create)
  const cite = async () => {
    await form.getByRole('button', { name: '采购订单' }).click()
    await rowsOf(app.top('pages/purchases/plan/index')).first().locator('.list-row').click()
  }
  await cite()
  await expect(linesOf(form).first()).toContainText(/CD\d+/)
  const count = await linesOf(form).count()
  // The same order a second time: its lines are in the form already, so none is left to take and
  // the count stays as it was.
  await cite()
  await expect(page.getByText('没有可引用的明细！')).toBeVisible()
  await expect(linesOf(form)).toHaveCount(count)
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params }] = await app.sent('purchase/create')
  // A line carries the gid of the order and the id of the order line it came from. With these the
  // order is read back, where CiteQty must equal the quantity purchased.
  const [{ TargetEntityGid, TargetEntityId }] = params.Details
  const { Details } = await stored(app, 'purchaseplan', TargetEntityGid)
  expect(Details.find((line: any) => line.Id === TargetEntityId)).toMatchObject({ CiteQty: params.Details[0].Qty })
})

test('who may not see prices finds none on any page', async ({ app }) => {
  const permissions = ['cg_r1', 'cg_r3', 'cg_r4', 'sj_jz_ckjg', 'sj_jz_ckjhj']
  await app.dev('set', { user: 'wang', permissions })
  await app.open(list, 'wang')
  // A page that has not loaded shows no price either, so each check for absence first waits for a
  // quantity to appear.
  await expect(rowsOf(app.top(list)).first()).toContainText('数量：')
  await expect(app.top(list)).not.toContainText('¥')
  await rowsOf(app.top(list)).first().locator('.list-row').click()
  await expect(linesOf(app.top(view)).first()).toContainText('数量：')
  await expect(app.top(view)).not.toContainText(/¥|单价|金额|税/)
  await app.top(view).getByRole('button', { name: '修改' }).click()
  await expect(linesOf(app.top(create)).first()).toContainText('数量：')
  await expect(app.top(create)).not.toContainText(/¥|单价|金额|折扣|税/)
})

test('under approval a purchase is sent back, handed in again and approved', async ({ app, page }) => {
  await app.dev('set', { approval: ['Purchase'] })
  await app.open(list)
  const row = rowsOf(app.top(list)).first()
  await row.locator('.list-row').click()
  const shown = app.top(view)
  await shown.getByRole('button', { name: '驳回' }).click()
  await page.getByLabel('驳回原因').fill('单价有误')
  await app.top('pages/public/reject').getByRole('button', { name: '驳回', exact: true }).click()
  // Once sent back, the purchase cannot be approved until it is handed in again; after 提交 the same
  // button is there to be tapped.
  await expect(shown.getByRole('button', { name: '审批', exact: true })).toHaveCount(0)

  await shown.getByRole('button', { name: '修改' }).click()
  await app.top(create).getByRole('button', { name: '提交' }).click()
  await shown.getByRole('button', { name: '审批', exact: true }).click()
  await app.top('pages/public/approval').getByRole('button', { name: '同意' }).click()
  await expect(row).toContainText('已审核')
  const [{ params }] = await app.sent('purchase/unauditing')
  expect(params).toMatchObject({ Remark: '单价有误', RejectTo: '' })

  await row.locator('.list-row').click()
  await shown.getByRole('button', { name: '审批记录' }).click()
  const log = app.top('pages/public/workapprovallog/workapprovallog')
  // One entry is for the approval and one for the rejection. The later one stands on top, so the
  // reason is found in the last row.
  await expect(rowsOf(log)).toHaveCount(2)
  await expect(rowsOf(log).last()).toContainText('单价有误')
})
