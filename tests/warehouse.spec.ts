/*
 * Plays through the work of a depot: stock going out and coming back, machines taken apart, goods
 * sent and received, reports and stock limits. Several tests start from a service order, found by
 * orderWithMaterials, whose Gid is handed to the pages in their address and must turn up again in
 * what they send. The others pick their records on the pages. Because rowsOf and linesOf are
 * looked up anew at each use, the same row is watched while it changes from one state to the next.
 */
import { encoded, expect, linesOf, rowsOf, test, type App } from './app'

/** A service order under way that needs two materials. */
async function orderWithMaterials(app: App) {
  // The search sees no more orders than this one page of 500 holds.
  const orders: Record<string, any>[] = (await app.stored('service/list', { PageSize: 500 })).Collection
  // Materials are asked for order by order, and the first order with exactly two wins, as the
  // tests count two lines.
  for (const order of orders.filter(({ CurStatus }) => CurStatus === 3))
    if ((await app.stored('servicematerial/list', { BillGid: order.Gid })).TotalCount === 2) return order
  // Stops with a plain reason if the sample data no longer fits, instead of failing later on an
  // order that is not there.
  throw new Error('No sample order needs two materials')
}

test('an order is supplied by a signed stock-out, and counts what has gone out', async ({ app }) => {
  // Has to be set before the page opens, so that the page starts with it.
  await app.dev('set', { settings: { ServiceMateralOutStyle: 'StockOut' } })
  const { Gid } = await orderWithMaterials(app)
  const materials = 'pages/services/servicematerial/index'
  await app.open(`${materials}?d=${encoded({ Gid, CurStatus: 3 })}`)
  // Notes the state before, so that the change after saving is the doing of this stock-out.
  await expect(rowsOf(app.top(materials)).first()).toContainText('出库数量：0')
  await app.top(materials).getByRole('button', { name: '出库开单' }).click()

  const form = app.top('pages/stocks/stockout/create')
  await expect(linesOf(form)).toHaveCount(2)
  await form.getByRole('button', { name: '签字', exact: true }).click()
  await app.sign()
  // Waits until the form holds the signature; a save before that could go out without the number
  // checked in OperatorSignId.
  await expect(form).toContainText('点击查看')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(rowsOf(app.top(materials)).first()).not.toContainText('出库数量：0')
  const [{ params }] = await app.sent('stockout/create')
  expect(params).toMatchObject({ IsAudit: true, DTargetEntityGid: Gid, OperatorSignId: expect.any(Number) })
  // untaxed, at the order's price
  for (const { Price, Qty, Total, GoodsAmount } of params.Details) {
    // A line of 3 pieces at 20 has to come to 60, and its GoodsAmount to the same 60 with no tax
    // on top.
    expect(Total).toBe(Price * Qty)
    expect(GoodsAmount).toBe(Total)
  }

  // nothing is left for a second one
  await app.top(materials).getByRole('button', { name: '出库开单' }).click()
  // This check and the two after it wait until the form is complete, because a count of 0 lines is
  // met at once by a form that is still loading.
  await expect(form).toContainText('维修领用')
  await expect(form.getByRole('button', { name: '保存并审核' })).toBeEnabled()
  await app.settled()
  await expect(linesOf(form)).toHaveCount(0)
})

test('what was drawn is chosen when it comes back', async ({ app, page }) => {
  await app.open('pages/stocks/broughtback/create')
  const form = app.top('pages/stocks/broughtback/create')
  await expect(form).toContainText('领良品')
  // Citing is not offered for the type that the form starts with; it takes the change of type
  // below to bring the button up.
  await expect(form.getByRole('button', { name: '引用单据' })).toHaveCount(0)
  await form.getByRole('button', { name: '类型' }).click()
  await page.getByRole('button', { name: '退良品' }).click()
  await form.getByRole('button', { name: '引用单据' }).click()

  const drawn = app.top('pages/stocks/broughtback/select')
  // The list opens for one member of staff, so another is picked before a row is taken.
  await drawn.getByRole('button', { name: '周敏' }).click()
  await app.tapRow('pages/basics/staff/staff', '王建国')
  await rowsOf(drawn).first().locator('.list-row').click()
  // A tap on a row only marks it; this button carries the choice over to the form.
  await drawn.getByRole('button', { name: '选好了' }).click()
  await expect(linesOf(form)).toHaveCount(1)
  await expect(linesOf(form)).toContainText('LT')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params, refused }] = await app.sent('broughtback/create')
  // A request stays in the record even when it is turned down, so its params alone would not show
  // that the bill was accepted.
  expect(refused).toBeUndefined()
  expect(params).toMatchObject({ Type: '2', Details: [{ TargetEntityType: 'BroughtBackDetail' }] })
})

test('a machine is taken apart into its parts, as many as there are machines', async ({ app }) => {
  await app.open('pages/stocks/disassembling/create')
  const form = app.top('pages/stocks/disassembling/create')
  await form.getByRole('button', { name: '货品编号' }).click()
  await app.tapRow('pages/basics/goods/goods', '激光打印机')
  await expect(linesOf(form)).toHaveCount(3)
  // Goes from one machine to two. The last part is needed twice for each, 2 × 2 = 4, and one
  // machine holds 4 pieces in all, so the total becomes 2 × 4 = 8.
  await form.getByRole('button', { name: '增加' }).click()
  await expect(linesOf(form).last()).toContainText('数量：4')
  await expect(form).toContainText('数量：8')
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)
  const [{ params, refused }] = await app.sent('disassembling/create')
  expect(refused).toBeUndefined()
  expect(params).toMatchObject({ Qty: 2, Type: '1', GoodsNo: 'HP0007', Name: '激光打印机', Price: 1480 })
})

test('a send note takes over an order, and is confirmed with how it travels', async ({ app, page }) => {
  const list = 'pages/receive/send/index'
  await app.open(list)
  const notes = app.top(list)
  await notes.getByRole('button', { name: '新建发货单' }).click()
  const form = app.top('pages/receive/send/create')
  await form.getByRole('button', { name: '引用单据' }).click()
  const orders = app.top('pages/services/query')
  // Read before the row is tapped, since the list closes then. Only the first run of non-digits is
  // cut away: 'FW123' becomes '123'.
  const number = (await rowsOf(orders).first().getByText(/FW\d+/).textContent())!.replace(/\D+/, '')
  await rowsOf(orders).first().locator('.list-row').click()
  await expect(linesOf(form).first()).toContainText(number)
  // Adds a line by hand, so the note holds both what came from the order and something free.
  await form.getByRole('button', { name: '点击添加一条' }).click()
  const line = page.getByRole('dialog', { name: '明细' })
  await line.getByLabel('名称').fill('电源线')
  await line.getByRole('button', { name: '确定' }).click()
  await expect(linesOf(form).last()).toContainText('电源线')
  await form.getByRole('button', { name: '保存', exact: true }).click()

  const note = rowsOf(notes).first()
  await expect(note).toContainText(/维修发货.*周敏/)
  // Needs exact, as 反发货 contains the same word.
  await note.getByRole('button', { name: '发货', exact: true }).click()
  const confirm = app.top('pages/receive/send/confirm')
  await confirm.getByRole('button', { name: '货运方式' }).click()
  await app.tapRow('pages/basics/shippingstyle/index', '')
  await confirm.getByRole('button', { name: '确定' }).click()
  // Confirming without a number must be refused and leave the form open for the steps below.
  await app.agreeTo('请输入货运单号！')
  const postNo = confirm.getByRole('textbox', { name: '货运单号' })
  await postNo.fill('YT1')
  await confirm.getByRole('textbox', { name: '邮资' }).fill('12.5')
  await confirm.getByRole('checkbox', { name: '到付' }).click()
  await confirm.getByRole('button', { name: '清空货运单号' }).click()
  // Typing key by key does not clear the field as fill does. Had the button not emptied it, the
  // number would now be YT1SF1400.
  await postNo.pressSequentially('SF1400')
  await confirm.getByRole('button', { name: '确定' }).click()
  await expect(note).toContainText('已发货')
  const [{ params }] = await app.sent('send/sndconfirm')
  // The postage was typed as text but has to be sent as a number.
  expect(params).toMatchObject({ PostNo: 'SF1400', Postage: 12.5, IsToPay: true })
  // The test does not fix which way of shipping was picked, so its name is taken from the request.
  await expect(note).toContainText(`${params.ShippingStyleName} SF1400`)
  // Takes the sending back, and with it the note returns to the state it had before.
  await note.getByRole('button', { name: '反发货' }).click()
  await app.agree()
  await expect(note).toContainText('待发货')

  // Counted just before deleting, so that exactly one more query is expected: after 4, the list
  // has to be asked for a fifth time.
  const queries = (await app.sent('send/list')).length
  await note.getByRole('button', { name: '删除' }).click()
  await app.agree()
  await expect.poll(() => app.sent('send/list')).toHaveLength(queries + 1)
})

test('an entry of the serial-number library opens', async ({ app }) => {
  // Longer than sixteen characters, and the page that opens has to show it in full.
  const Spec = '一个比十六个字还要长得多的完整规格说明'
  await app.reply('stocksn/list', { Collection: [{ Id: 1, Sn: 'SN77', CurStatus: 1, Spec }], TotalCount: 1 })
  await app.open('pages/stocks/stocksn/index')
  await app.tapRow('pages/stocks/stocksn/index', 'SN77')
  await expect(app.top('pages/stocks/stocksn/viewsn')).toContainText(Spec)
})

test('what an order lists of its own starts with what the order needs', async ({ app }) => {
  const { Gid } = await orderWithMaterials(app)
  const stockOuts = 'pages/stocks/stockout/stockout'
  await app.open(`${stockOuts}?bt=0&service=${encoded({ Gid })}`)
  await app.top(stockOuts).getByRole('button', { name: '新建出库单' }).click()
  // The order came in through the address of the list, and the new form has to take over both its
  // materials.
  await expect(linesOf(app.top('pages/stocks/stockout/create'))).toHaveCount(2)

  await app.open(`pages/receive/receive/index?d=${encoded({ Gid })}`)
  const notes = app.top('pages/receive/receive/index')
  await notes.getByRole('button', { name: '新建收货单' }).click()
  const form = app.top('pages/receive/receive/create')
  await expect(linesOf(form).first()).toContainText('FW')
  await form.getByRole('button', { name: '保存并确认' }).click()
  await expect(rowsOf(notes).first()).toContainText('已确认')
  // The last query is the one that counts: the list, asked for again after the form, must still be
  // narrowed to this order.
  expect((await app.sent('receive/list')).at(-1)).toMatchObject({ params: { DTargetEntityGid: Gid } })
})

test('a report keeps its filters until they are reset', async ({ app }) => {
  const report = 'pages/stats/stock/stockindetail'
  // Reads the newest query at each call, which lets expect.poll repeat it until a change of filter
  // has gone out.
  const asked = () => app.lastSent('stockin/stat/list')
  await app.open(report)
  await expect(rowsOf(app.top(report)).first()).toContainText('合计：¥')
  const { StartDate, EndDate } = await asked()
  // The report starts on the first day of a month; the dates are kept to show that other filters
  // do not move them.
  expect(StartDate).toMatch(/-01$/)

  await app.top(report).getByRole('button', { name: '筛选' }).click()
  await app.top(report).getByRole('button', { name: '时间类型' }).click()
  await app.top(report).getByRole('button', { name: '审核日期' }).click()
  await app.top(report).getByRole('button', { name: '确定' }).click()
  await expect.poll(asked).toMatchObject({ DateType: 'ChkDate', StartDate, EndDate })
  // The depot is chosen outside the panel and takes effect without its 确定.
  await app.top(report).getByRole('button', { name: '全部仓库' }).click()
  await app.tapRow('pages/basics/stocklist/stocklist', '')
  await expect.poll(asked).toMatchObject({ DateType: 'ChkDate', StockId: expect.stringMatching(/\d/) })
  await app.top(report).getByRole('button', { name: '筛选' }).click()
  await app.top(report).getByRole('button', { name: '取消' }).click()
  // 取消 resets what belongs to the panel, so the kind of date falls back, while the depot chosen
  // outside it stays.
  await expect.poll(asked).toMatchObject({ DateType: 'BillDate', StartDate, StockId: expect.stringMatching(/\d/) })
})

test('what was picked in the panel of a report waits for its 确定', async ({ app }) => {
  const asked = () => app.lastSent('stockin/stat/list')
  await app.open('pages/stats/stock/stockindetail')
  const title = app.top().getByRole('button', { name: '筛选' })
  await title.click()
  await app.top().getByRole('button', { name: '时间类型' }).click()
  await app.tap('审核日期')
  await app.tap('全部仓库')
  await app.tapRow('pages/basics/stocklist/stocklist', '')
  // Picking a depot sends a query while the panel still holds an unconfirmed choice, and that
  // choice must not slip into it.
  await expect.poll(asked).toMatchObject({ DateType: 'BillDate', StockId: expect.stringMatching(/\d/) })
  // The word boundaries keep a class such as 'icon' from passing for 'on'.
  await expect(title).not.toHaveClass(/\bon\b/)
  await title.click()
  await app.tap('确定')
  await expect.poll(asked).toMatchObject({ DateType: 'ChkDate', StockId: expect.stringMatching(/\d/) })
  await expect(title).toHaveClass(/\bon\b/)
})

test('reports show no amounts to whoever may not see them', async ({ app }) => {
  const report = 'pages/stats/stock/stockindetail'
  await app.open(report, 'wang')
  // Waits for rows with quantities, because a report that is still empty would show no amounts to
  // anybody.
  await expect(rowsOf(app.top(report)).first()).toContainText('数量：')
  await expect(app.top(report)).not.toContainText('¥')
})

test('who keeps a depot is warned when too little lies there', async ({ app }) => {
  const list = 'pages/stocks/deptstock/deptstock'
  await app.open(list)
  const stock = rowsOf(app.top(list)).first()
  await stock.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/stocks/deptstock/modifystock')
  // The lower limit of 900 is above the upper one of 90, which the form must refuse.
  await form.getByLabel('警戒下限').fill('900')
  await form.getByLabel('警戒上限').fill('90')
  await form.getByRole('button', { name: '确定' }).click()
  await app.agreeTo('警戒下限不能大于警戒上限！')
  // Clears the upper limit and leaves the 900 standing alone; the stock lies below it, so the row
  // has to show the warning.
  await form.getByRole('button', { name: '清空' }).last().click()
  await form.getByRole('button', { name: '确定' }).click()
  await expect(stock).toContainText('低于下限')
})
