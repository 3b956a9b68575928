/*
 * Walks an expense claim and a receipt from their lists through the forms and back, checking that
 * amounts agree on the way. The claim is filled by way of the picker's cart, with `add` called
 * once for each item, and is then followed into the list, the request and the view. The receipt
 * starts from a balance and must bring that balance to zero.
 */
import { expect, linesOf, test, type App } from './app'

const expense = 'pages/financial/expense'
const items = 'pages/basics/chargeitem/chargeitem'

/** Puts an item with its amount into the picker's cart. */
async function add(app: App, name: string, money: string) {
  const picker = app.top(items)
  await picker.getByRole('article').filter({ hasText: name }).locator('.list-row').click()
  const sheet = picker.getByRole('dialog')
  await sheet.getByRole('textbox', { name: '金额' }).fill(money)
  await sheet.getByRole('button', { name: '加入已选' }).click()
  // The next item's row can be tapped only once the sheet no longer lies over it.
  await expect(sheet).toBeHidden()
}

test('an expense claim over two items is stored with their sum and audited', async ({ app }) => {
  // Triples the time limit for this long walk.
  test.slow()
  await app.open(`${expense}/index`)
  const list = app.top(`${expense}/index`)
  await list.getByRole('button', { name: '新建费用报销' }).click()
  const form = app.top(`${expense}/create`)
  // Without `exact` the name would also match the button that saves and audits.
  const save = form.getByRole('button', { name: '保存', exact: true })
  await form.getByRole('textbox', { name: '报销摘要' }).fill('汉口片区上门两天')

  // the row of the account comes only with the first item
  await save.click()
  await app.agreeTo('请选择支出项目！')

  await form.getByRole('button', { name: '点击选择项目' }).click()
  await add(app, '差旅费', '120.1')
  await add(app, '交通费', '35.2')
  await app.top(items).getByRole('button', { name: '选好了' }).click()
  await expect(linesOf(form)).toHaveCount(2)
  // 120.1 + 35.2 = 155.3, shown without the stray digits of a floating-point sum.
  await expect(form).toContainText('¥155.3')

  await linesOf(form).last().click()
  await form.getByRole('dialog').getByRole('textbox', { name: '金额' }).fill('40')
  await form.getByRole('dialog').getByRole('button', { name: '保存' }).click()
  // The last line goes from 35.2 to 40, so the total follows to 120.1 + 40 = 160.1.
  await expect(form).toContainText('¥160.1')

  await save.click()
  await app.agreeTo('请选择付款账户！')
  await form.locator('.form-row', { hasText: '付款账户' }).click()
  await app.tapRow('pages/basics/account/account', '')
  await form.getByRole('button', { name: '保存并审核' }).click()

  const row = list.getByRole('article').first()
  await expect(row).toContainText('已审核')
  await expect(row).toContainText('报销金额：160.1')
  await expect(row).toContainText('报销摘要：汉口片区上门两天')
  // Takes the oldest logged request. The two saves that ended in a message must have sent nothing,
  // or an incomplete claim would stand here.
  const [created] = await app.sent('expense/create')
  // The amounts have to travel as numbers, although they were typed as text, and in the order of
  // picking.
  expect(created?.params.Details).toMatchObject([
    { ChargeItemId: expect.any(Number), Money: 120.1 },
    { ChargeItemId: expect.any(Number), Money: 40 },
  ])

  await row.locator('.list-row').click()
  await expect(app.top(`${expense}/view`)).toContainText('合计：¥160.1')
})

test('what a counterpart owes is received from its balance', async ({ app }) => {
  await app.open('pages/financial/arrearage/index')
  const list = app.top('pages/financial/arrearage/index')
  const row = list.getByRole('article').filter({ hasText: '城东印刷厂' })
  await expect(row).toContainText('应收款：150')
  await row.locator('.list-row').click()
  const view = app.top('pages/financial/arrearage/view')
  await view.getByRole('button', { name: '点击开收款单' }).click()

  const receipt = app.top('pages/financial/receivable/create')
  // The form opens with the open items already in it; saved unchanged, they settle the whole 150.
  await expect(linesOf(receipt)).toHaveCount(2)
  await receipt.locator('.form-row', { hasText: '收款账户' }).click()
  await app.tapRow('pages/basics/account/account', '')
  await receipt.getByRole('button', { name: '保存并审核' }).click()

  // The view and, after going back, the list were opened before the receipt existed, so both have
  // to load their figures again.
  await expect(view).toContainText('暂无应收明细！')
  await app.page.goBack()
  await expect(row).toContainText('应收款：0')
})
