/*
 * Checks what pages do when answers arrive late, out of order or not at all. Most tests hold a
 * request, act on the page meanwhile, let the answer go and then look at the page and at what was
 * saved. Depending on the value, the page must rest a field, make a save wait, ask before it
 * replaces something, or drop the answer in favour of a newer choice. The hold has to be set
 * before the step that causes the request, and the release must come after the actions that are to
 * overtake it.
 */
import type { Locator } from '@playwright/test'
import { encoded, expect, linesOf, test, withRecord, type App } from './app'

/* A page never works with a value that an answer is about to replace. */

const catalogue = 'pages/basics/goods/goods'
const customers = 'pages/basics/customer/customer'

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    // The device object takes the codes that the scan tests feed in, and both entries are set
    // before the app's own scripts run.
    Object.assign(window, { ombrelayDevice: { onlyWatch: true } })
    localStorage.setItem('hasRightByScanBar', 'true')
  }),
)

/** A finger comes down there, whether or not the place takes taps. */
async function touch(app: App, place: Locator) {
  await expect(app.page.locator('.tap-shield')).toHaveCount(0)
  // A forced click skips the check that the place is enabled, which would otherwise wait until the
  // field is free again and defeat the purpose.
  await place.click({ force: true })
  await app.settled()
}

/**
 * A save that waits for an answer is marked busy. Seeing this before the release proves that the
 * save was tapped in time and is being held, not ignored.
 */
const saveWaits = (app: App) => expect(app.top().locator('button[aria-busy=true]')).toBeVisible()
/**
 * Quantities may be sent as text, such as '2.00', so they are turned into numbers before they are
 * compared.
 */
const quantities = ({ Details }: Record<string, any>) => Details.map((line: any) => Number(line.Qty))

/** Lets held requests go, and waits until the page has taken the first answer. */
async function answer(app: App, release: () => void, path: RegExp) {
  // The wait has to be set up before the release, since an answer that came in between would be
  // missed and the test would hang.
  const response = app.page.waitForResponse(path)
  release()
  await (await response).finished()
  await app.settled()
}

test.describe('a disassembling note', () => {
  const path = 'pages/stocks/disassembling/create'
  const chooseMain = (app: App, name: string) => app.choose(app.top(path), '货品编号', catalogue, name)

  test('counts its parts by the quantity that stands when they come, and its save waits for them', async ({ app }) => {
    // The parts are held while the quantity goes from 1 to 3 and the save is tapped. The shares of
    // 1, 1 and 2 must then be multiplied by 3, which gives 3, 3 and 6; taken at the time of the
    // choice they would still be those for one machine.
    const release = await app.hold('goodsassembling/get')
    await app.open(path)
    await chooseMain(app, '激光打印机')
    await app.tap('增加')
    await app.tap('增加')
    await expect(app.top().getByRole('status')).toHaveText('正在读取零件...')
    await app.tap('保存并审核')
    await saveWaits(app)
    release()
    expect(quantities(await app.lastSent('disassembling/create'))).toEqual([3, 3, 6])
  })

  for (const choice of ['确定', '取消'])
    test(`is not saved unasked with the parts of its former goods: ${choice}`, async ({ app, page }) => {
      await app.open(path)
      await chooseMain(app, '激光打印机')
      await expect(linesOf(app.top())).toHaveCount(3)
      const release = await app.hold('goodsassembling/get')
      await chooseMain(app, '数码复合机')
      // The old lines are about to be replaced, so a tap on one must not open an editor for it.
      await touch(app, linesOf(app.top(path)).first())
      await expect(page.getByRole('dialog')).toHaveCount(0)
      await app.tap('保存并审核')
      release()
      // The save was tapped before the new parts were known, so it may not go on without an answer
      // to this question. Agreeing saves the new parts; declining sends nothing and leaves the
      // button usable.
      await app.agreeTo('要把明细换成“数码复合机”的零件吗？', choice)
      if (choice === '确定')
        expect((await app.lastSent('disassembling/create')).Details).toMatchObject([
          { Name: '感光鼓芯' },
          { Name: '扫描排线' },
        ])
      else {
        await expect(app.top(path).getByRole('button', { name: '保存并审核' })).toBeEnabled()
        expect(await app.sent('disassembling/create')).toEqual([])
      }
    })

  test('keeps the parts that were entered, and asks about those of former goods', async ({ app }) => {
    await app.open(path)
    const form = app.top(path)
    // This line is entered by hand and does not stem from any main goods. Choosing goods without
    // parts leaves it alone, but choosing goods with parts has to ask before it goes.
    await app.pickGoods(form, '搓纸轮')
    await chooseMain(app, '黑色硒鼓')
    await expect(form).toContainText('黑色硒鼓')
    await expect(form.getByRole('status')).toHaveCount(0)
    await expect(linesOf(form)).toHaveText([/搓纸轮/])

    await chooseMain(app, '激光打印机')
    await app.agreeTo('要把明细换成“激光打印机”的零件吗？')
    await expect(linesOf(form)).toHaveCount(3)
    // These goods bring no parts, so here the list of relations is held, not the reading of a
    // single one.
    const release = await app.hold('goodsassembling/list')
    await chooseMain(app, '黑色硒鼓')
    await app.tap('保存并审核')
    release()
    await app.agreeTo('没有带出“黑色硒鼓”的零件，要清空明细吗？')
    // The emptied note still has the waiting save ahead of it, which is now refused for want of a
    // line, so nothing is sent.
    await app.agreeTo('请选择货品！')
    await expect(linesOf(form)).toHaveCount(0)
    expect(await app.sent('disassembling/create')).toEqual([])
  })

  test('asks about its stored parts once they have come', async ({ app }) => {
    const { Id, Gid } = await app.firstOf('disassembling', { CurStatus: 0 })
    // The main goods are changed while the stored lines are still on their way. Only when they
    // arrive is there something to clear, so the question has to wait for them.
    const release = await app.hold('disassembling/get')
    await app.open(withRecord(path, { Id, Gid }))
    await chooseMain(app, '黑色硒鼓')
    await expect(app.top(path)).toContainText('黑色硒鼓')
    release()
    await app.agreeTo('没有带出“黑色硒鼓”的零件，要清空明细吗？')
    await expect(linesOf(app.top(path))).toHaveCount(0)
  })

  test('multiplies the shares of a relation for several machines before it rounds them', async ({ app }) => {
    const [{ Gid }] = (await app.stored('goodsassembling/list', { Vague: '数码复合机' })).Collection
    const { Details } = await app.stored('goodsassembling/get', { gid: Gid })
    // The relation is for 3 machines, so one machine takes 1/3 and 20/3, shown as 0.333 and 6.667.
    // For 3 machines the result must be 1 and 20 again; rounding first would give 0.999 and
    // 20.001.
    await app.reply('goodsassembling/get', { Qty: 3, Details: [1, 20].map((Qty, at) => ({ ...Details[at], Qty })) })
    await app.open(path)
    await chooseMain(app, '数码复合机')
    await expect(linesOf(app.top())).toContainText(['数量：0.333', '数量：6.667'])
    await app.tap('增加')
    await app.tap('增加')
    await app.tap('保存')
    expect(quantities(await app.lastSent('disassembling/create'))).toEqual([1, 20])
  })
})

for (const api of ['stockcheck', 'stockin'])
  test(`a line of a ${api} opens only once all scans have been counted`, async ({ app, page }) => {
    // With this setting a repeated scan raises the quantity of the line that is already there, so
    // three scans end in one line with 3.
    await app.dev('set', { settings: { NoAllowGoodsRepeat: true } })
    await app.open(`pages/stocks/${api}/create`)
    await expect(app.top().getByRole('searchbox')).toBeVisible()
    await app.scan('HP0020')
    const line = linesOf(app.top())
    await expect(line).toContainText('数量：1')
    const release = await app.hold('goods/list')
    await app.scan('HP0020')
    await app.scan('HP0020')
    // Two scans are still being looked up. An editor opened now would show a quantity of 1 and
    // could write it back over the later count.
    await touch(app, line)
    release()
    await expect(line).toContainText('数量：3')
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await line.click()
    await app.agree('保存')
    await app.tap('保存')
    expect(quantities(await app.lastSent(`${api}/create`))).toEqual([3])
  })

test('what is typed for a whole sale counts before the next scan, and rests while it is looked up', async ({ app }) => {
  await app.open('pages/sells/sell/create')
  const form = app.top()
  await app.choose(form, '客户', customers, '城东印刷厂')
  await app.scan('HP0020')
  await expect(linesOf(form)).toHaveCount(1)
  const discount = form.getByLabel('整单折扣额', { exact: true })
  await discount.fill('50')
  const release = await app.hold('goods/list')
  await app.scan('HP0002')
  // The discount rests while goods are looked up, but the remark stays open and keeps its focus
  // when the new line appears.
  await expect(discount).toBeDisabled()
  const remark = form.getByRole('textbox', { name: '备注' })
  await remark.fill('急')
  release()
  await expect(linesOf(form)).toHaveCount(2)
  await expect(discount).toHaveValue('50')
  await expect(remark).toBeFocused()
  // more than the lines come to yet
  await discount.fill('400')
  for (const code of ['HP0001', 'HP0003']) await app.scan(code)
  await expect(linesOf(form)).toHaveCount(4)
  // The discount is typed before the last two scans, when it is still larger than the total. It
  // must not be cut down or cleared, since the lines to come make it valid.
  await expect(discount).toHaveValue('400')
  await app.tap('保存')
  expect(await app.lastSent('sell/create')).toMatchObject({ DisAmount: 400 })
})

test('a sale is not audited without its discount, when the goods on their way come to too little', async ({ app }) => {
  await app.open('pages/sells/sell/create')
  const form = app.top()
  await app.choose(form, '客户', customers, '城东印刷厂')
  await app.scan('HP0002')
  await expect(linesOf(form)).toHaveCount(1)
  // Typed larger than the goods will come to, even with the second scan. The save therefore has to
  // wait for that scan, and is then refused with a message; it must not go out with the discount
  // left off.
  await form.getByLabel('整单折扣额', { exact: true }).fill('9000')
  const release = await app.hold('goods/list')
  await app.scan('HP0020')
  await app.tap('保存并审核')
  await saveWaits(app)
  release()
  await expect(app.page.getByText('整单折扣额必须小于合计金额！')).toBeVisible()
  await expect(form.getByRole('button', { name: '保存并审核' })).toBeEnabled()
  await expect(linesOf(form)).toHaveCount(2)
  expect(await app.sent('sell/create')).toEqual([])
})

for (const [folder, read] of [
  ['stocks/stockout', 'servicematerial/list'],
  ['stocks/broughtback', 'servicematerial/list'],
  ['purchases/apply', 'servicematerial/list'],
  ['receive/send', 'service/get'],
])
  test(`a new ${folder} takes no lines and no save until its order has been read`, async ({ app }) => {
    const { Gid } = await app.firstOf('service')
    const { Id: GoodsId, Name } = await app.firstOf('goods')
    // One line of known goods is planted, so exactly one line must appear once the order has been
    // read.
    await app.reply('servicematerial/list', { Collection: [{ Id: 7, GoodsId, Name, Qty: 2 }], TotalCount: 1 })
    const release = await app.hold(read)
    // This hold is never released: the default depot may stay away, and the save must become
    // available all the same.
    await app.hold('getfirststock')
    // Both parameters name the same order, so one address serves all four pages.
    await app.open(
      `pages/${folder}/create?bt=0&Service=${encoded({ Id: Gid })}&p=${encoded({ DTargetEntityGid: Gid })}`,
    )
    const save = app.top().getByRole('button', { name: '保存', exact: true })
    await expect(save).toBeDisabled()
    await expect(app.top().getByRole('status')).toHaveText('正在读取明细...')
    await expect(app.top().getByRole('searchbox')).toHaveCount(0)
    release()
    await expect(linesOf(app.top())).toHaveCount(1)
    await expect(save).toBeEnabled()
  })

for (const folder of ['stockcheck', 'stockin', 'stockout', 'broughtback', 'disassembling', 'scrapretrofit'])
  test(`a new ${folder} does not wait for its defaults`, async ({ app }) => {
    // The pattern holds every request under /api/ except those for the layout and the account, and
    // none is let go. The save must be enabled even so.
    await app.hold(/\/api\/(?!layoutclass|member\/getaccountdetail)/)
    await app.open(`pages/stocks/${folder}/create`)
    await expect(app.top().getByRole('button', { name: '保存', exact: true })).toBeEnabled()
  })

test.describe('a settlement', () => {
  const row = { Gid: 'order', LaborFee: 100 }

  for (const api of ['service', 'install'])
    test(`of a ${api} takes all that is due only once the order has been read`, async ({ app }) => {
      // The row in the link knows only the labour fee of 100. The full order adds 30 and a tax
      // rate of 0.13, and (100 + 30) × 1.13 is the 146.9 expected below; taking all before the
      // read would fall short.
      await app.reply(`${api}/get`, { ...row, AddFee: 30, TaxRate: 0.13 })
      const release = await app.hold(`${api}/get`)
      await app.open(withRecord(`pages/${api}s/settlements/settlement`, row))
      await app.tap('开票信息')
      for (const all of ['全部收', '全部开']) await expect(app.top().getByText(all, { exact: true })).toBeDisabled()
      release()
      await app.top().getByText('全部收').click()
      await expect(app.top().getByRole('textbox', { name: '本次现收' })).toHaveValue('146.9')
    })

  test('keeps the newest fees when an older read comes last', async ({ app, page }) => {
    // Each read is kept as a function that answers it, because the test has to answer the second
    // before the first, which a single hold and release could not do.
    const reads: ((LaborFee: number) => Promise<void>)[] = []
    await page.route(/service\/get\?/, route => {
      reads.push(LaborFee => route.fulfill({ json: { IsError: false, Data: { ...row, LaborFee } } }))
    })
    await app.open(withRecord('pages/services/settlements/settlement', row))
    await expect.poll(() => reads.length).toBe(1)
    await app.tap(/收款人/)
    // Coming back from the list of staff makes the page read the order again.
    await app.top('pages/basics/staff/staff').getByRole('button', { name: '返回' }).click()
    await expect.poll(() => reads.length).toBe(2)
    await reads[1]!(510)
    await expect(app.top()).toContainText('¥ 510')
    // Waits until the page has taken the older answer of 60; otherwise the check for 510 would
    // pass before it had a chance to do harm.
    await answer(app, () => reads[0]!(60), /service\/get/)
    await expect(app.top()).toContainText('¥ 510')
  })
})

test.describe('a stored line of an order', () => {
  const row = { Id: 1, Gid: 'line', ItemGid: 'item', ItemNo: 'X1', ChargeStyle: '客付', Qty: 1, Price: 10, Dis: 1 }
  // The stored price is 450 while the row in the link says 10, so a total shows at once which of
  // them it was built on. The commission of 112.5 is a quarter of 450.
  const stored = { ...row, Price: 450, Total: 450, TecDeduct: 112.5, ItemRoyaltyTypeName: '提成比例', StockId: 1 }

  for (const [path, api, quantity] of [
    ['services/serviceitem', 'serviceitem', '工时'],
    ['installs/serviceitem', 'installitem', '工时'],
    ['services/servicematerial', 'servicematerial', '数量'],
  ])
    test(`${api}: its amounts rest until it has been read, its remark does not`, async ({ app }) => {
      await app.reply(`${api}/get`, stored)
      await app.reply('serviceitemlist/get', { Gid: 'item', TecDeduct: 0.25 })
      const release = await app.hold(`${api}/get`)
      await app.open(withRecord(`pages/${path}/modify`, row))
      const amount = app.top().getByRole('textbox', { name: quantity })
      await expect(amount).toBeDisabled()
      await touch(app, app.top().getByText('客付'))
      await expect(app.page.getByRole('dialog')).toHaveCount(0)
      await app.top().getByRole('textbox', { name: '备注' }).fill('加急')
      release()
      await amount.fill('2')
      await app.tap('保存')
      // Two at the stored price of 450 make 900.00; the price of the row would have given 20. The
      // remark typed during the wait must survive the answer.
      expect(await app.lastSent(`${api}/update`)).toMatchObject({ Total: '900.00', Remark: '加急' })
    })

  test('its hours wait for the catalogue’s commission', async ({ app }) => {
    await app.reply('serviceitem/get', stored)
    await app.reply('serviceitemlist/get', { Gid: 'item', TecDeduct: 0.25 })
    const release = await app.hold('serviceitemlist/get')
    await app.open(withRecord('pages/services/serviceitem/modify', row))
    // The save being enabled shows that the item itself has been read, so what still holds the
    // hours is the catalogue alone.
    await expect(app.top().getByRole('button', { name: '保存' })).toBeEnabled()
    const hours = app.top().getByRole('textbox', { name: '工时' })
    await expect(hours).toBeDisabled()
    await expect(app.top().getByRole('checkbox', { name: '已完工' })).toBeEnabled()
    release()
    await hours.fill('3')
    await app.tap('保存')
    // Three hours at 450 make 1350, and the catalogue's rate of 0.25 gives 337.5.
    expect(await app.lastSent('serviceitem/update')).toMatchObject({ TecDeduct: 337.5 })
  })

  test('its hours can be changed when the catalogue cannot be read, and its commission stays', async ({ app }) => {
    await app.reply('serviceitem/get', stored)
    await app.fail('serviceitemlist/get', 'error')
    await app.open(withRecord('pages/services/serviceitem/modify', row))
    await app.agreeTo('系统繁忙')
    await app.top().getByRole('textbox', { name: '工时' }).fill('3')
    await app.tap('保存')
    // Without the catalogue there is no rate to work with, so the stored 112.5 is kept even though
    // the hours went up to 3.
    expect(await app.lastSent('serviceitem/update')).toMatchObject({ Qty: '3.00', TecDeduct: 112.5 })
  })

  for (const [end, price] of [
    ['have come', '65.00'],
    ['cannot be read', '450.00'],
  ] as const)
    test(`a material’s payer waits until its units ${end}, its quantity does not`, async ({ app }) => {
      await app.reply('servicematerial/get', { ...stored, GoodsGid: 'goods', GoodsUnitId: 1 })
      // The unit carries a cost price of 65, which becomes the price once the payer is changed to
      // 厂付. If the units cannot be read, the stored 450 stays.
      if (end === 'have come') await app.reply('GetByGoodsGid', [{ Id: 1, UnitName: '个', PriceCost: 65 }])
      else await app.fail('GetByGoodsGid', 'error')
      const release = await app.hold('GetByGoodsGid')
      await app.open(withRecord('pages/services/servicematerial/modify', row))
      await app.top().getByRole('textbox', { name: '数量' }).fill('2')
      const payer = app.top().getByRole('button', { name: '结算方式' })
      // Changing the payer needs the price from the units, so a tap opens nothing yet, while the
      // quantity above could be filled in already.
      await touch(app, payer)
      await expect(app.page.getByRole('dialog')).toHaveCount(0)
      release()
      if (end === 'cannot be read') await app.agreeTo('系统繁忙')
      await payer.click()
      await app.agree('厂付')
      await app.tap('保存')
      expect(await app.lastSent('servicematerial/update')).toMatchObject({ Qty: '2.00', Price: price })
    })
})

test('a default depot that comes while a material is open stays after its save', async ({ app, page }) => {
  await app.reply('getfirststock', { id: 99, text: '默认仓' })
  const release = await app.hold('getfirststock')
  await app.open('pages/services/servicematerial/create')
  await app.top().getByRole('searchbox').fill('HP0020')
  await page.keyboard.press('Enter')
  await linesOf(app.top()).click()
  await page.getByRole('dialog').getByRole('button', { name: '增加', exact: true }).click()
  // The depot arrives while the dialog is open with the quantity raised to 2. The save must bring
  // the new quantity without putting back the line as it was before the depot came.
  await answer(app, release, /getfirststock/i)
  await app.agree('保存')
  await expect(linesOf(app.top())).toContainText('数量：2')
  await expect(linesOf(app.top())).toContainText('仓库：默认仓')
})

test.describe('the scan of a machine', () => {
  const intake = 'pages/services/create'
  const dropped = '已另作选择'

  async function twoMachines(app: App) {
    const { Collection } = await app.stored('devicelist/list', { PageIndex: 1, PageSize: 100 })
    const [first] = Collection
    // The second machine belongs to a named customer and has another model than the first, so the
    // two can be told apart by either.
    const second = Collection.find(
      (file: any) => file.CustomerName === '江汉纺织集团' && file.ProductModelId !== first.ProductModelId,
    )
    return [first, second]
  }
  async function scanIn(app: App, place: Locator, code: string) {
    await app.page.evaluate(code => (window as any).ombrelayDevice.read(code), code)
    await place.getByRole('button', { name: '扫码', exact: true }).click()
    await expect(place.getByRole('textbox', { name: '序列号' }).first()).toHaveValue(code)
  }

  for (const end of ['is answered', 'fails'])
    test(`holds the confirm of its editor until it ${end}`, async ({ app, page }) => {
      const [wrong, right] = await twoMachines(app)
      await app.open(intake)
      await app.tap(/机器信息：/)
      const sheet = page.getByRole('dialog', { name: '添加明细' })
      await scanIn(app, sheet, wrong.ProductSn1)
      await expect(sheet).toContainText(wrong.ProductModelName)
      const release = await app.hold('devicelist/list')
      await scanIn(app, sheet, right.ProductSn1)
      await sheet.getByRole('button', { name: '确定' }).click()
      // a choice begun now would come back to a sheet that has gone
      await touch(app, sheet.locator('[data-field=ProductModelId]'))
      // The choice of a model would have opened another page; the form still being on top shows
      // that the tap did nothing.
      await expect(app.top()).toHaveAttribute('data-page', intake)
      // Set while the request is still held, so that it is this lookup that fails. The sheet then
      // stays open and can be confirmed again, without the result.
      if (end === 'fails') await app.fail('devicelist/list', 'error')
      release()
      if (end === 'fails') {
        await app.agreeTo('系统繁忙')
        await expect(sheet.getByRole('button', { name: '确定' })).toBeEnabled()
      } else {
        await expect(sheet).toBeHidden()
        for (const key of ['ProductSn1', 'CustomerName', 'ProductModelName'])
          await expect(app.top()).toContainText(right[key])
      }
    })

  test('that is scanned twice is taken once', async ({ app, page }) => {
    const [scanned] = await twoMachines(app)
    await app.open(intake)
    await app.tap(/机器信息：/)
    const sheet = page.getByRole('dialog', { name: '添加明细' })
    const release = await app.hold('devicelist/list')
    // The same code is scanned again before the first lookup has been answered. The confirm still
    // waits, and the sheet closes once the answer is there.
    for (const code of [scanned.ProductSn1, scanned.ProductSn1]) await scanIn(app, sheet, code)
    await sheet.getByRole('button', { name: '确定' }).click()
    release()
    await expect(sheet).toBeHidden()
    await expect(app.top()).toContainText(scanned.ProductModelName)
  })

  test('that began before the editor opened does not hold it, and gives way to what is typed', async ({
    app,
    page,
  }) => {
    const [scanned] = await twoMachines(app)
    await app.open(intake)
    await expect(app.top().getByText('扫码选择')).toBeVisible()
    const release = await app.hold('devicelist/list')
    // This scan belongs to the form, not to the editor opened next, so the editor closes without
    // waiting for it. By the time the answer comes a serial number has been typed, and the result
    // is dropped with a message.
    await app.scan(scanned.ProductSn1)
    await app.tap(/机器信息：/)
    await page.getByRole('dialog').getByRole('textbox', { name: '序列号' }).fill('BY-HAND')
    await app.agree()
    await expect(app.top()).toContainText('序列号：BY-HAND')
    release()
    await app.agreeTo(dropped)
    await expect(app.top()).toContainText('序列号：BY-HAND')
  })

  for (const chosen of ['customer', 'machine'])
    test(`for an order no longer counts after another ${chosen} was chosen, and calls the save off`, async ({
      app,
    }) => {
      const [scanned, next] = (await app.stored('devicelist/list')).Collection
      const [picker, other] =
        chosen === 'customer' ? [customers, '江汉纺织集团'] : ['pages/customers/device/index', next.ProductSn1]
      await app.open(intake)
      await app.top().getByRole('textbox', { name: '故障描述' }).fill('异响')
      // the list of machines asks the same path with a query
      const release = await app.hold(/devicelist\/list$/)
      await app.scan(scanned.ProductSn1)
      await app.scan(scanned.ProductSn1)
      // While the lookup runs, the button for the machine shows that it is searching, so it is
      // found by that text.
      await app.tap(chosen === 'customer' ? '客户' : /正在查找/)
      await app.tapRow(picker, other)
      await app.top(intake).getByRole('button', { name: '保存' }).click()
      // The save waits for the lookup. As the result no longer fits what was chosen meanwhile, it
      // is dropped and the save does not go on by itself: the user has to tap again.
      await saveWaits(app)
      release()
      await app.agreeTo(dropped)
      await expect(app.top(intake).getByRole('button', { name: '保存' })).toBeEnabled()
      await expect(app.top(intake)).toContainText(other)
      await expect(app.top(intake)).not.toContainText(scanned.ProductSn1)
      expect(await app.sent('service/create')).toEqual([])
    })

  test('for an order is replaced by the next one, also when both wait', async ({ app }) => {
    const { CustomerId } = await app.firstOf('devicelist')
    const [first, second] = (await app.stored('devicelist/list', { CustomerId })).Collection
    await app.open(intake)
    await expect(app.top().getByText('扫码选择')).toBeVisible()
    const release = await app.hold('devicelist/list')
    // Both codes are scanned before any answer is there. The last one scanned must win, whichever
    // lookup ends first.
    for (const { ProductSn1 } of [first, second]) await app.scan(ProductSn1)
    release()
    await expect(app.top()).toContainText(`序列号：${second.ProductSn1}`)
  })

  test('for a contract no longer counts after another customer was chosen', async ({ app }) => {
    const [scanned, other] = await twoMachines(app)
    await app.open('pages/customers/contract/create')
    await app.choose(app.top(), '客户', customers, scanned.CustomerName)
    await expect(app.top('pages/customers/contract/create')).toContainText(scanned.CustomerName)
    const release = await app.hold('devicelist/list')
    await app.scan(scanned.ProductSn1)
    // The scanned machine belongs to the customer chosen first. Once another is chosen it may not
    // become a line of the contract, so the list stays empty.
    await app.choose(app.top(), '客户', customers, other.CustomerName)
    release()
    await app.agreeTo(dropped)
    await expect(linesOf(app.top('pages/customers/contract/create'))).toHaveCount(0)
  })

  test('in a form leaves the model that was chosen meanwhile', async ({ app, page }) => {
    const [scanned, other] = await twoMachines(app)
    await app.open(intake)
    await app.tap(/机器信息：/)
    const sheet = page.getByRole('dialog', { name: '添加明细' })
    const release = await app.hold('devicelist/list')
    await scanIn(app, sheet, scanned.ProductSn1)
    // The model is picked by hand while the lookup is pending, so the answer must not put the
    // scanned machine's model in its place.
    await sheet.getByRole('button', { name: '品牌型号' }).click()
    await app.top().getByRole('article').getByText(other.ProductModelName, { exact: true }).click()
    await expect(sheet).toContainText(other.ProductModelName)
    release()
    await app.agreeTo(dropped)
    await expect(sheet).toContainText(other.ProductModelName)
  })
})

for (const DepartmentName of ['维修一组', '仓储部'])
  test(`a save right after another operator was chosen sends the department ${DepartmentName}`, async ({ app }) => {
    const path = 'pages/stocks/stockin/create'
    const form = app.top(path)
    await app.open(path)
    await app.pickGoods(form, '激光打印机')
    await expect(form).toContainText('总经办')
    // The chosen operator's department comes with this answer, which is held until the save has
    // been tapped. Sent too early, the order would still carry 总经办, the department shown at the
    // start.
    const release = await app.hold('getmemberbaseinfo')
    await form.locator('[data-field=OperatorId]').click()
    await app.tapRow('pages/basics/staff/staff', '王建国')
    // A department chosen by hand counts more than the one that arrives later with the operator.
    if (DepartmentName === '仓储部') {
      await form.getByRole('button', { name: '部门' }).click()
      await app.top('pages/basics/basicclass/basicclass').getByText('仓储部').click()
    }
    await form.getByRole('button', { name: '保存', exact: true }).click()
    release()
    expect(await app.lastSent('stockin/create')).toMatchObject({ OperatorName: '王建国', DepartmentName })
  })

test.describe('what opens after an answer stays shut once the user has gone on', () => {
  const stockIn = 'pages/stocks/stockin/create'
  const nothingOpens = async (app: App) => {
    // its code may have to be fetched first
    await app.page.waitForLoadState('networkidle')
    // A count of 0 is true at once, so without this pause a pop-up that opens a moment later would
    // go unnoticed.
    await app.page.waitForTimeout(300)
    await expect(app.page.locator('.van-popup:visible')).toHaveCount(0)
  }

  test('the tree of classes', async ({ app, page }) => {
    const release = await app.hold('goodsclass/list')
    await app.open('pages/basics/basicclass/create?api=goodsclass&mn=分类&tn=分类名')
    await app.tap(/上级/)
    // The user leaves while the classes are still being read; the answer must not open the tree
    // over the page that is now shown.
    await page.goBack()
    await answer(app, release, /goodsclass\/list/)
    await nothingOpens(app)
  })

  test('the units of a line', async ({ app, page }) => {
    await app.open(stockIn)
    await app.pickGoods(app.top(), '激光打印机')
    await linesOf(app.top(stockIn)).click()
    const release = await app.hold('GetByGoodsGid')
    await app.agree('台')
    // Leaves the open line after asking for its units, so their list no longer has a place to open
    // in.
    await page.goBack()
    await answer(app, release, /GetByGoodsGid/)
    await nothingOpens(app)
  })

  test('the pictures of goods', async ({ app, page }) => {
    // One picture is planted so that there is something to show; without any, the viewer might
    // stay shut for that reason alone.
    await app.reply('goods/getpics', [{ Id: 1, DownloadUrl: '/bgimg/a.png' }])
    const release = await app.hold('goods/getpics')
    await app.open(stockIn)
    await app.pickGoods(app.top(), '激光打印机')
    await linesOf(app.top(stockIn)).locator('.card-picture').click()
    await page.goBack()
    await answer(app, release, /getpics/)
    await nothingOpens(app)
  })
})
