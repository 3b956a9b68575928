/*
 * Drives list, view and entry pages in a browser and checks what they draw and which queries they
 * send. Where a test needs particular rows, it replaces an endpoint's answer with `app.reply`
 * before opening the page, because the page asks for its data as it opens. Actions then go to the
 * page on top of the stack, and results are read from the page itself or from the requests
 * recorded for an endpoint. The loops over tables run one test body against several pages.
 */
import { expect, rowsOf, test, type App } from './app'

/**
 * A function rather than a constant, so that each call starts from whichever page is on top at
 * that moment.
 */
const filterTitle = (app: App) => app.top().getByRole('button', { name: '筛选' })
/**
 * Playwright matches accessible names by substring unless told otherwise, so a longer name
 * containing 确定 would match as well.
 */
const exact = (name: string) => ({ name, exact: true })

test('a picked day outlasts its panel and marks it; only 确定 asks for it', async ({ app, page }) => {
  await app.open('pages/stocks/stockin/stockin')
  await expect(rowsOf(app.top()).first()).toBeVisible()
  await filterTitle(app).click()
  await app.top().getByText('业务日期开始').click()
  await app.agree('确认')
  // The day picker has to be gone before the next tap on the title, which closes the filter panel
  // and leaves the picked day unconfirmed.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await filterTitle(app).click()
  // The word boundaries keep a class such as `icon` from passing for `on`.
  await expect(filterTitle(app)).toHaveClass(/\bon\b/)
  // The one request is that of opening the page, so neither picking the day nor closing the panel
  // sent another.
  expect(await app.sent('stockin/list')).toHaveLength(1)

  await filterTitle(app).click()
  await app.top().getByRole('button', exact('确定')).click()
  // The request follows the tap asynchronously, hence the poll. The pattern checks just the shape,
  // so 2026-01-31 passes as well as any other day.
  await expect
    .poll(() => app.lastSent('stockin/list'))
    .toMatchObject({ BillDateStart: expect.stringMatching(/^\d{4}-/) })
})

test('an empty list blames a filter only while one is in force', async ({ app }) => {
  await app.reply('work/list', { Collection: [], TotalCount: 0 })
  await app.open('pages/public/staging/pending')
  await expect(app.top()).toContainText('暂无数据')
  await expect(app.top()).not.toContainText('换个筛选条件')
  // The first tap opens the choice under its current title and the second picks from it.
  // Afterwards the title reads 待我审批, which is why the way back taps the two names in reverse
  // order.
  await app.tap('全部')
  await app.tap('待我审批')
  await expect(app.top()).toContainText('换个筛选条件')
  await app.tap('待我审批')
  await app.tap('全部')
  await expect(app.top()).toContainText('暂无数据')
  await expect(app.top()).not.toContainText('换个筛选条件')

  await app.reply('stockin/list', { Collection: [], TotalCount: 0 })
  await app.open('pages/stocks/stockin/stockin')
  await filterTitle(app).click()
  await app.top().getByText('业务日期开始').click()
  await app.agree('确认')
  await app.tap('确定')
  await expect(app.top()).toContainText('换个筛选条件')
})

test('the machines are asked for at each tap on 显示停用', async ({ app }) => {
  await app.open('pages/customers/device/index')
  await filterTitle(app).click()
  // No tap on 确定 follows: the checkbox alone has to trigger the request.
  await app.top().getByRole('checkbox', { name: '显示停用' }).click()
  await expect.poll(() => app.lastSent('devicelist/list')).toMatchObject({ IsShowStopUse: 'true' })
})

for (const [kind, hasId] of [
  ['service', true],
  ['install', false],
] as const)
  test(`the ${kind} bar sends its whole record, and staff ${hasId ? 'with' : 'without'} their id`, async ({
    app,
    page,
  }) => {
    // On a screen this small a tall panel could push its buttons out of view; ratio 1 demands that
    // the whole of 确定 is visible.
    await page.setViewportSize({ width: 320, height: 568 })
    await app.open(`pages/${kind}s/query`)
    await filterTitle(app).click()
    await expect(app.top().getByRole('button', exact('确定'))).toBeInViewport({ ratio: 1 })
    await app.top().locator('.filter-panel').getByText('主负责人').click()
    await app.tapRow('pages/basics/staff/staff', '王')
    await app.top(`pages/${kind}s/query`).getByRole('button', exact('确定')).click()
    await expect
      .poll(() => app.lastSent(`${kind}/list`))
      .toMatchObject({
        DisposalOper: expect.stringContaining('王'),
        ServicesProgress: '',
        ServiceTypeId: '',
        TakeStyleId: '',
      })
    const query = await app.lastSent(`${kind}/list`)
    // `toMatchObject` ignores surplus keys and so cannot prove absence. `in` can: service must
    // give [true, false] and install [false, false].
    expect(['TechnicianId' in query, 'IsPosted' in query]).toEqual([hasId, false])
  })

// With `shows` false the page must leave out the status name even though the answer carries one.
// `Number(shows)` turns the flag into the expected count, 0 or 1.
for (const [folder, api, CurStatus, shows] of [
  ['financial/payable', 'payable', 2, false],
  ['sells/offer', 'selloffer', 2, false],
  ['sells/plan', 'sellplan', 2, true],
  ['purchases/plan', 'purchaseplan', 2, true],
  ['financial/expense', 'expense', 7, true],
] as const)
  test(`${api} ${shows ? 'names' : 'does not know'} status ${CurStatus}, in its list and on its view`, async ({
    app,
  }) => {
    const document = { Id: 1, Gid: 'g', BillId: 'DJ001', CurStatus, CurStatusName: '别的状态' }
    await app.reply(`${api}/list`, { Collection: [document], TotalCount: 1 })
    await app.reply(`${api}/get`, document)
    await app.open(`pages/${folder}/index`)
    await expect(app.top().getByText('DJ001')).toBeVisible()
    await expect(app.top().getByText('别的状态')).toHaveCount(Number(shows))
    await app.tapRow(`pages/${folder}/index`, 'DJ001')
    // Waiting for the attachment section matters where the count is 0, since a view that has not
    // drawn yet would also contain no status.
    await expect(app.top(`pages/${folder}/view`).getByText('暂无附件')).toBeVisible()
    await expect(app.top().getByText('别的状态')).toHaveCount(Number(shows))
  })

test('a footer says when it sums only the loaded rows, and keeps no sums of a former query', async ({ app, page }) => {
  // 20 rows of 5 make the 100 expected below, and a total of 45 tells the page that 25 rows are
  // not loaded.
  const Collection = Array.from({ length: 20 }, (_, at) => ({ Id: at + 1, GoodsAmount: 5 }))
  await app.reply('purchase/list', { Collection, TotalCount: 45 })
  await app.open('pages/purchases/purchase/index')
  const sums = app.top().locator('.list-sums')
  await expect(sums).toContainText(/¥ 100.*仅合计已加载的20条/)

  // From here on the list request fails, so the new query brings no rows and the 100 of the former
  // one must disappear with them.
  await page.route('**/purchase/list*', route => route.abort())
  await filterTitle(app).click()
  await app.top().getByRole('button', exact('确定')).click()
  await expect(app.top().getByText('点击重试')).toBeVisible()
  await expect(sums).toHaveCount(0)
})

test('rows that could not be renewed say so in sight, while the answer is awaited and after it failed', async ({
  app,
}) => {
  const list = 'pages/stocks/stockin/stockin'
  await app.open(list)
  await app.tap('新建入库单')
  await app.pickGoods(app.top(), '激光打印机')
  // The answer is held first, so that the loading text stays up long enough to be checked; the
  // garbage arrives once `release` is called.
  const release = await app.hold('stockin/list')
  await app.fail('stockin/list', 'garbage')
  await app.tap('保存')
  await expect(app.top(list).getByText('加载中...')).toBeInViewport()
  release()
  const retry = app.top(list).getByRole('button', { name: '数据加载失败，请重试。' })
  await expect(retry).toBeInViewport()
  // Scrolling to the thirteenth row shows that the retry button stays in sight instead of
  // scrolling away with the top of the list.
  await rowsOf(app.top()).nth(12).scrollIntoViewIfNeeded()
  await expect(retry).toBeInViewport()

  await retry.click()
  await expect(app.row(list, '合计：¥1480')).toBeInViewport()
  await expect(retry).toHaveCount(0)
})

/**
 * One field per list, so a drawn label tells which list it came from. C alone is required, which
 * the fold test below relies on.
 */
const field = (InputName: string, TitleName: string, IsMust = false) => [
  { InputName, TitleName, InputType: 'text', IsMust },
]
const InputLayout = {
  TopList: field('A', '顶部项'),
  UpperList: field('B', '上部项'),
  CenterList: field('C', '中部项', true),
  BottomList: field('D', '底部项'),
  CenterBottomList: field('E', '中下项'),
}

for (const [path, shown] of [
  ['basics/goods/create', ['顶部项', '上部项', '中部项', '底部项', '中下项']],
  ['basics/staff/create', ['顶部项', '上部项', '中部项', '底部项', '中下项']],
  ['basics/goods/view', ['上部项', '中部项']],
  ['customers/customer/create', ['顶部项', '上部项']],
  ['customers/customer/view', ['顶部项', '上部项']],
  ['customers/device/create', ['上部项']],
  ['financial/hedging/create', ['上部项', '中部项', '顶部项']],
] as const)
  test(`${path} draws its own lists of the layout`, async ({ app }) => {
    await app.reply('layoutclass/getl', { InputLayout })
    await app.open(`pages/${path}`)
    // An array makes `toHaveText` compare number and order too, so an extra list fails, as does
    // hedging drawing 顶部项 first.
    await expect(app.top().getByText(/^(.部|中下)项$/)).toHaveText([...shown])
  })

test('a fold opens when a required field in it is missing', async ({ app }) => {
  await app.reply('layoutclass/getl', { InputLayout })
  await app.open('pages/customers/device/create')
  await expect(app.top().getByText('上部项')).toBeVisible()
  await app.top().getByRole('button', exact('保存')).click()
  await app.agree()
  // The table above expects just 上部项 on this page at first; saving with C empty must unfold the
  // part that holds 中部项.
  await expect(app.top().getByLabel('中部项')).toBeVisible()
})

for (const [list, api, whole] of [
  ['sells/sell/index', 'sell', '2026年12月24日'],
  ['services/dispatch', 'service', 'CNB1234567SN20240908317'],
] as const)
  test(`a crowded row of ${api} keeps ${whole} on one line`, async ({ app }) => {
    const crowded = {
      ...(await app.firstOf(api)),
      BillDate: '2026-12-24T00:00:00',
      DepartmentName: '客服中心',
      OperatorName: '李晓燕',
      ProductSn1: 'CNB1234567SN20240908317',
    }
    await app.reply(`${api}/list`, { TotalCount: 1, Collection: [crowded] })
    await app.open(`pages/${list}`)
    // The range covers exactly the characters of `whole`, and `getClientRects` yields boxes for
    // every line they occupy. Text broken over two lines gives two different tops, so a set of
    // size 1 means a single line. `whole` is passed as an argument because the callback runs in
    // the browser and cannot see the test's variables.
    const tops = await rowsOf(app.top())
      .getByText(whole)
      .evaluate((end, whole) => {
        const node = [...end.childNodes].find(node => node.textContent!.includes(whole))!
        const from = node.textContent!.indexOf(whole)
        const range = new Range()
        range.setStart(node, from)
        range.setEnd(node, from + whole.length)
        return [...range.getClientRects()].map(box => box.top)
      }, whole)
    expect(new Set(tops).size).toBe(1)
  })

test('a long status stays inside its card', async ({ app }) => {
  const CurStatusName = '等待财务部经理周敏以及总经理王建国审批中'
  await app.reply('payable/list', {
    TotalCount: 1,
    Collection: [{ Id: 1, CustomerName: '武汉科晟压缩机制造有限公司', CurStatus: 0, CurStatusName }],
  })
  await app.open('pages/financial/payable/index')
  // The locator matches by a part of the status, but ratio 1 applies to the whole element, so any
  // of it sticking out of the screen fails.
  await expect(app.top().getByText('等待财务部')).toBeInViewport({ ratio: 1 })
})
