/*
 * Tests the financial forms: receipts, offsets, write-offs and transfers. The common path is to
 * choose a counterpart, settle some of its open items through `chooseItems`, adjust amounts, save,
 * and compare the form, the list and the posted data. The main rule under test is that the amount
 * in the head and the shares on the lines agree, whichever of them was typed. Many expected
 * figures follow from the open items, of which QC101 stands at 100 and QC102 at 50 until a test
 * settles them.
 */
import { choice, layout, money, note } from '../backend/layout'
import { encoded, expect, linesOf, test, type App, type Place } from './app'

const counterpart = 'pages/financial/resources/resources'
const account = 'pages/basics/account/account'

/** Settles the open items that carry one of these numbers. */
async function chooseItems(app: App, form: Place, bar: number, ...numbers: string[]) {
  // `bar` counts the choosing buttons of the form. A receipt is used with 0, while an offset has
  // receivables at 0 and payables at 1.
  await form.getByRole('button', { name: '点击选择明细' }).nth(bar).click()
  const items = 'pages/financial/arrearagedetail/arrearagedetail'
  // Rows are found by their text, so the beginning of a number is enough where it fits one row.
  for (const number of numbers) await app.tapRow(items, number)
  await app.top(items).getByRole('button', { name: '选好了' }).click()
}

test('a receipt settles two open items with a rounding and a typed amount', async ({ app, page }) => {
  // Triples the time limit, as this test walks through two receipts in one go.
  test.slow()
  const create = 'pages/financial/receivable/create'
  const list = 'pages/financial/receivable/index'
  await app.open(list)
  await app.top(list).getByRole('button', { name: '新建收款单' }).click()
  const form = app.top(create)
  const due = form.locator('.form-row', { hasText: '应收金额' })
  const real = form.getByRole('textbox', { name: '实收金额' })

  await form.getByRole('button', { name: '点击选择明细' }).click()
  // Open items belong to a counterpart, so none can be listed before one is chosen.
  await app.agreeTo('请先选择往来单位！')
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC101', 'QC102')
  // The sum of both items, 100 + 50.
  await expect(due).toContainText('150')

  await form.getByRole('textbox', { name: '抹零金额' }).fill('3')
  // Leaving the rounding field is what makes it count, so another field is clicked before the
  // amounts are read: 150 - 3 = 147.
  await real.click()
  await expect(real).toHaveValue('147')
  await expect(linesOf(form).first()).toContainText('收款抹零：3')
  // The first line bears the whole rounding: 100 - 3 = 97 is received on it, and the second keeps
  // its 50.
  await expect(linesOf(form).first()).toContainText('本次收款：97')

  await chooseItems(app, form, 0, 'QC101')
  // Choosing an item that is already there must not add it a second time.
  await expect(linesOf(form)).toHaveCount(2)

  // more than is open: told, and nothing is sent
  await app.choose(form, '收款账户', account, '现金')
  await real.fill('200')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // With the rounding taken off, the lines can take 147, and 200 - 147 = 53.
  await app.agreeTo('金额与所选明细相差 53')
  await real.fill('120')
  await form.getByRole('button', { name: '自动分配' }).click()
  // The amount is handed out from the top: 97 goes to the first line and 120 - 97 = 23 is left for
  // the second.
  await expect(linesOf(form).last()).toContainText('本次收款：23')
  expect(await app.sent('receivable/create')).toHaveLength(0)

  await form.getByRole('button', { name: '保存并审核' }).click()
  const row = app.top(list).getByRole('article').first()
  await expect(row).toContainText('已审核')
  await expect(row).toContainText('实收：120')

  // what is left of the second item stays open
  await row.locator('.list-row').click()
  await expect(app.top('pages/financial/receivable/view')).toContainText('抹零：3')
  await page.goBack()
  await app.top(list).getByRole('button', { name: '新建收款单' }).click()
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC102')
  // Of the 50 on this item 23 has been received, so 27 is still due.
  await expect(due).toContainText('27')

  // another counterpart has other open items
  await app.choose(form, '付款单位', counterpart, '明德小学')
  await expect(form).toContainText('明德小学')
  await expect(linesOf(form)).toHaveCount(0)
})

test('a sale is owed by its customer until its money is received', async ({ app }) => {
  await app.open('pages/sells/sell/create')
  const sale = app.top('pages/sells/sell/create')
  await sale.getByRole('button', { name: '客户', exact: true }).click()
  await app.tapRow('pages/basics/customer/customer', '城东印刷厂')
  await app.scan('HP0002')
  await expect(linesOf(sale)).toHaveCount(1)
  await app.tap('保存并审核')
  await expect(sale).toHaveCount(0)
  // The number and the amount are given when the sale is stored, so they are read back once the
  // form has closed and used to find the open item.
  const { BillId, GoodsAmount } = await app.firstOf('sell')

  await app.open('pages/financial/receivable/create')
  const receipt = app.top('pages/financial/receivable/create')
  await app.choose(receipt, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, receipt, 0, BillId)
  await expect(receipt.getByRole('textbox', { name: '实收金额' })).toHaveValue(String(GoodsAmount))
  await app.choose(receipt, '收款账户', account, '现金')
  await app.tap('保存并审核')
  await expect(receipt).toHaveCount(0)
  // A search by the sale's number now finds nothing, which shows that the receipt settled it in
  // full.
  expect(await app.firstOf('arrearage/detail', { Vague: BillId })).toBeUndefined()
})

test('a rounding that is corrected or emptied leaves no trace', async ({ app }) => {
  await app.open('pages/financial/receivable/create')
  const form = app.top('pages/financial/receivable/create')
  const real = form.getByRole('textbox', { name: '实收金额' })
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC102')
  await app.choose(form, '收款账户', account, '现金')

  await linesOf(form).click()
  const sheet = form.getByRole('dialog')
  // The first value is more than the 50 that is open and the second corrects it. Clicking the
  // neighbouring field after each makes the form work with both, so a leftover of the 60 would
  // show in the 44 below.
  for (const rounding of ['60', '6']) {
    await sheet.getByRole('textbox', { name: '收款抹零' }).fill(rounding)
    await sheet.getByRole('textbox', { name: '本次收款' }).click()
  }
  await app.agree('保存')
  await expect(real).toHaveValue('44')

  // Emptying the rounding in the head has to reach the line as well, where the 6 was entered. Both
  // are checked in the posted data.
  await form.locator('.form-row', { hasText: '抹零金额' }).getByRole('button', { name: '清空' }).click()
  await expect(real).toHaveValue('50')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  await expect(form).toHaveCount(0)
  const [created] = await app.sent('receivable/create')
  expect(created!.params).toMatchObject({ ClearZero: 0, RealRecMoney: 50, Details: [{ ClearZero: 0, Money: 50 }] })
})

test('an amount that was typed stays when one more item is chosen', async ({ app }) => {
  await app.open('pages/financial/receivable/create')
  const form = app.top('pages/financial/receivable/create')
  const real = form.getByRole('textbox', { name: '实收金额' })
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC101')
  // The item alone already puts 100 here. Emptying the field first makes the same figure one that
  // was typed, which the form must then keep.
  await real.clear()
  await real.fill('100')
  await chooseItems(app, form, 0, 'QC102')
  // The second item finds nothing left of the typed 100 and gets 0, instead of raising the total
  // to 150.
  await expect(linesOf(form)).toContainText(['本次收款：100', '本次收款：0'])
  await expect(real).toHaveValue('100')
})

test('a receipt without a rounding is saved where the layout requires one', async ({ app }) => {
  const UpperList = [
    choice('CustomerId', '*付款单位'),
    money('ClearZero', '*抹零金额'),
    choice('AccountId', '收款账户'),
  ]
  await app.reply('layoutclass/getl', { InputLayout: { UpperList } })
  await app.open('pages/financial/receivable/create')
  const form = app.top('pages/financial/receivable/create')
  const rounding = form.getByRole('textbox', { name: '抹零金额' })
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC101')
  await rounding.fill('0')
  await app.choose(form, '收款账户', account, '现金')
  // A soft check lets the test go on to the save even if the typed zero was turned into an empty
  // field.
  await expect.soft(rounding).toHaveValue('0')
  await rounding.clear()
  await app.tap('保存')
  expect(await app.lastSent('receivable/create')).toMatchObject({ ClearZero: 0, RealRecMoney: 100 })
})

test('a receipt is filled and shown whichever lists its company lays the fields out in', async ({ app }) => {
  const list = 'pages/financial/receivable/index'
  // The fields are spread over other lists than the `UpperList` used in the test above. Filling,
  // distributing, checking and showing must find them there too.
  const InputLayout = layout({
    CenterList: [choice('AccountId', '*收款账户'), money('RealRecMoney', '*实收金额')],
    TopList: [choice('CustomerId', '*付款单位')],
  })
  await app.reply('layoutclass/getl', { InputLayout })
  await app.open(list)
  await app.tap('新建收款单')
  const form = app.top('pages/financial/receivable/create')
  await app.choose(form, '付款单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC101')
  await form.getByRole('textbox', { name: '实收金额' }).fill('80')
  await app.tap('自动分配')
  await expect(linesOf(form)).toContainText('本次收款：80')
  await app.tap('保存')
  // The required account stands in `CenterList`, so this message shows that the check before
  // saving looks beyond one list.
  await app.agreeTo('请选择收款账户！')
  await app.choose(form, '收款账户', account, '现金')
  await app.tap('保存')
  await app.tapRow(list, '实收：80')
  await expect(app.top('pages/financial/receivable/view')).toContainText(/收款账户\s*现金/)
})

test('a counterpart changed while its receipt is still loading takes the lines along', async ({ app }) => {
  const list = 'pages/financial/receivable/index'
  await app.open(list)
  const release = await app.hold('receivable/get')
  await app.top(list).getByRole('button', { name: '修改' }).first().click()
  const form = app.top('pages/financial/receivable/create')
  // Makes sure that the receipt starts with a different counterpart, as otherwise the choice below
  // would change nothing.
  await expect(form.locator('.form-row', { hasText: '付款单位' })).not.toContainText('明德小学')
  await app.choose(form, '付款单位', counterpart, '明德小学')
  await expect(form.getByRole('button', { name: '保存', exact: true })).toBeDisabled()
  release()
  await expect(form.getByRole('button', { name: '保存', exact: true })).toBeEnabled()
  await expect(form).toContainText('明德小学')
  // The record arrives with lines of its former counterpart. The newer choice stands, so those
  // lines must go instead of being joined to it.
  await expect(linesOf(form)).toHaveCount(0)
})

test('an offset settles the same amount on both sides', async ({ app }) => {
  await app.open('pages/financial/hedging/create')
  const form = app.top('pages/financial/hedging/create')
  const amount = form.getByRole('textbox', { name: '核销金额' })
  await app.choose(form, '往来单位', counterpart, '江汉纺织集团')
  await chooseItems(app, form, 0, 'QC401', 'QC402')
  await amount.fill('550')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // An offset needs items on both sides, so with receivables alone it is refused although its
  // amount is filled.
  await app.agreeTo('请选择应收明细和应付明细！')
  await chooseItems(app, form, 1, 'XT')
  // The payable takes over the amount typed before it was chosen.
  await expect(linesOf(form).last()).toContainText('本次核销：550')

  // a share given by hand holds, and the other side follows it
  await linesOf(form).first().click()
  await form.getByRole('dialog').getByRole('textbox', { name: '本次核销' }).fill('350')
  await app.agree('保存')
  // The first receivable now has 350 and the second keeps 150, so the total falls from 550 to 500
  // and the payable follows.
  await expect(amount).toHaveValue('500')
  await form.getByRole('textbox', { name: '备注' }).fill('年底对账')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params, refused }] = await app.sent('arrearagehedging/create')
  // Recorded requests include refused ones, so having been sent is not enough to show that the
  // offset was stored.
  expect(refused).toBeFalsy()
  const paid = (lines: { Money: number }[]) => lines.map(({ Money }) => Money)
  expect(params).toMatchObject({ Amount: 500, Remark: '年底对账' })
  expect([paid(params.RecDetails), paid(params.DueDetails)]).toEqual([[350, 150], [500]])
})

test('the shares typed into an offset are posted, and a difference between its sides is told', async ({ app }) => {
  const UpperList = [choice('CustomerId', '*往来单位'), money('Amount', '*核销金额'), note('Remark', '*备注')]
  await app.reply('layoutclass/getl', { InputLayout: { UpperList } })
  await app.open('pages/financial/hedging/create')
  const form = app.top('pages/financial/hedging/create')
  // `at` counts through the lines of both sides in order: 0 and 1 are the receivables here and 2
  // is the payable.
  async function share(at: number, typed: string) {
    await linesOf(form).nth(at).click()
    await form.getByRole('dialog').getByRole('textbox', { name: '本次核销' }).fill(typed)
    await app.agree('保存')
  }
  await app.choose(form, '往来单位', counterpart, '江汉纺织集团')
  await chooseItems(app, form, 0, 'QC401', 'QC402')
  await share(0, '20')
  await share(1, '40')
  await chooseItems(app, form, 1, 'XT')
  // a share that is confirmed as it was offered is the user's, too
  await share(2, '60')
  await share(0, '30')
  await expect(linesOf(form)).toContainText(['本次核销：30', '本次核销：40', '本次核销：60'])

  await app.tap('保存')
  // The missing remark is told before the difference, so it has to be filled in for the next
  // message to appear.
  await app.agreeTo('请输入备注！')
  await form.getByRole('textbox', { name: '备注' }).fill('年底对账')
  await app.tap('保存')
  // The receivables come to 30 + 40 = 70 against 60 on the other side.
  await app.agreeTo('应收明细与应付明细相差 10')
  expect(await app.sent('arrearagehedging/create')).toEqual([])

  await share(2, '70')
  await app.tap('保存')
  await expect(form).toHaveCount(0)
  expect(await app.lastSent('arrearagehedging/create')).toMatchObject({
    Amount: 70,
    RecDetails: [{ Money: 30 }, { Money: 40 }],
    DueDetails: [{ Money: 70 }],
  })
})

test('a write-off of payables has counterparts and lines of its own', async ({ app, page }) => {
  await app.open('pages/financial/baddebt/create')
  const form = app.top('pages/financial/baddebt/create')
  await app.choose(form, '往来单位', counterpart, '城东印刷厂')
  await chooseItems(app, form, 0, 'QC102')
  await expect(form.locator('.form-row', { hasText: '注销金额' })).toContainText('50')
  await form.locator('.form-row', { hasText: '注销类型' }).click()
  await page.getByRole('button', { name: '注销应付' }).click()
  // Switching from receivables to payables drops the counterpart together with its lines, since
  // neither may be carried over to the other kind.
  await expect(linesOf(form)).toHaveCount(0)
  await expect(form).not.toContainText('城东印刷厂')
  await expect(form).toContainText('应付明细')
})

test('a transfer moves money between two accounts and is changed from its view page', async ({ app, page }) => {
  const list = 'pages/financial/transfer/index'
  const form = app.top('pages/financial/transfer/create')
  await app.open(list)
  await app.top(list).getByRole('button', { name: '新建账户转账' }).click()
  await app.choose(form, '转出账户', account, '现金')
  await app.choose(form, '转入账户', account, '现金')
  await form.getByRole('textbox', { name: '转账金额' }).fill('88.5')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // The same account on both sides is refused. The form stays as it was, so correcting one account
  // is enough for the next save.
  await app.agreeTo('转出账户和转入账户不能相同！')
  await app.choose(form, '转入账户', account, '微信收款')
  await form.getByRole('button', { name: '保存', exact: true }).click()

  const row = app.top(list).getByRole('article').first()
  await expect(row).toContainText('[现金] 转入 [微信收款]')
  await row.locator('.list-row').click()
  const view = app.top('pages/financial/transfer/view')
  await view.getByRole('button', { name: '修改' }).click()
  await form.getByRole('textbox', { name: '转账金额' }).fill('90')
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // The view page below the form has to show the new amount without being reopened, and the list
  // below that one after going back.
  await expect(view).toContainText('90')
  await page.goBack()
  await expect(row).toContainText('金额：90')
})

test('a stored receipt takes an amount that was typed before one more item was chosen', async ({ app }) => {
  // The counterpart is taken from the stored data because the picking page lists real open items
  // for it, while the receipt itself is a prepared answer.
  const party = (await app.stored('resources/list', { Type: 1, Vague: '城东印刷厂' })).Collection[0]
  // This item was settled in part: 60 of its 100. That leaves room on the line which the typed
  // amount could wrongly fill.
  const line = { Id: 9, TargetType: '期初应收', TargetBillId: 'QC101', NotChargeAmount: 100, Money: 60, ClearZero: 0 }
  const head = { Id: 1, Gid: 'g', CustomerId: party.Id, CustomerName: party.Name, CusType: party.CusType }
  await app.reply('receivable/get', { ...head, RecMoney: 60, ClearZero: 0, RealRecMoney: 60, Details: [line] })
  await app.open(`pages/financial/receivable/create?d=${encoded(head)}`)
  const form = app.top('pages/financial/receivable/create')
  await expect(linesOf(form)).toHaveCount(1)
  await form.getByRole('textbox', { name: '实收金额' }).fill('80')
  await chooseItems(app, form, 0, 'QC101', 'QC102')
  // The stored share stays at 60 and the new item gets what is left of the typed amount, 80 - 60 =
  // 20.
  await expect(linesOf(form)).toContainText(['本次收款：60', '本次收款：20'])
})
