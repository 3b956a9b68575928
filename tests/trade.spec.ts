import { expect, test } from './app'

/** Folder, base path, counterpart and the page that it is picked from. */
const kinds = [
  ['pages/purchases/return', 'purchasereturn', '供应商', 'pages/basics/supplier/supplier'],
  ['pages/purchases/plan', 'purchaseplan', '供应商', 'pages/basics/supplier/supplier'],
  ['pages/sells/offer', 'selloffer', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/plan', 'sellplan', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/sell', 'sell', '客户', 'pages/basics/customer/customer'],
  ['pages/sells/return', 'sellreturn', '客户', 'pages/basics/customer/customer'],
] as const

for (const [folder, api, counterpart, picker] of kinds)
  test(`${api}: entered, audited, shown, and found in its list`, async ({ app, page }) => {
    await app.open(`${folder}/index`)
    const rows = app.top(`${folder}/index`).getByRole('article')
    await expect(rows.first()).toBeVisible()
    await app.top(`${folder}/index`).getByRole('button', { name: '新建' }).click()
    const form = app.top(`${folder}/create`)
    await form.getByRole('button', { name: counterpart, exact: true }).click()
    const chosen = app.top(picker).getByRole('article').nth(1).locator('.list-row')
    await chosen.click({ position: { x: 20, y: 20 } })
    await form.getByPlaceholder('货品编号/条形码').fill('HP0002')
    await page.keyboard.press('Enter')
    await expect(form.locator('.line-row')).toHaveCount(1)
    await form.getByLabel('实际金额(含税)', { exact: true }).fill('300')
    await form.getByRole('button', { name: '保存并审核' }).click()
    await expect(rows.first()).toContainText(/已审核.*300/)
    const [{ params }] = await app.sent(`${api}/create`)
    expect(params).toMatchObject({ GoodsAmount: 300, Details: [{ Total: 300, Price: 300 }] })

    await rows.first().locator('.list-row').click()
    await expect(app.top(`${folder}/view`).locator('.line-row')).toContainText('含税金额：300')
  })

test('a return takes all that was bought, however much of it has come', async ({ app }) => {
  await app.open('pages/purchases/return/create')
  const form = app.top('pages/purchases/return/create')
  await form.getByRole('button', { name: '采购单' }).click()
  const received = app.top('pages/purchases/purchase/index').getByRole('article').filter({ hasText: '已入库' }).first()
  await expect(received).toContainText('数量：')
  const [, bought] = /数量：(\d+)/.exec(await received.innerText())!
  await received.locator('.list-row').click()
  await expect(form.locator('.document-totals')).toContainText(`数量：${bought}`)
})

test('an application without prices becomes an order', async ({ app, page }) => {
  await app.open('pages/purchases/apply/create')
  const form = app.top('pages/purchases/apply/create')
  await form.getByPlaceholder('货品编号/条形码').fill('HP0002')
  await page.keyboard.press('Enter')
  await expect(form.locator('.line-row')).toContainText('数量：1')
  await expect(form).not.toContainText(/¥|单价|金额/)
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)

  await app.open('pages/purchases/plan/create')
  const order = app.top('pages/purchases/plan/create')
  await order.getByRole('button', { name: '供应商' }).click()
  const supplier = app.top('pages/basics/supplier/supplier').getByRole('article').first().locator('.list-row')
  await supplier.click({ position: { x: 20, y: 20 } })
  await order.getByRole('button', { name: '采购申请' }).click()
  const applications = app.top('pages/purchases/apply/index').getByRole('article')
  await applications.first().locator('.list-row').click()
  await order.getByRole('button', { name: '保存并审核' }).click()
  await expect(order).toHaveCount(0)
  await app.open('pages/purchases/apply/index')
  await expect(applications.first()).toContainText('申请数量：1 ，引用量：1')
})
