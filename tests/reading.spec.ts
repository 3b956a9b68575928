/*
 * Slows down, spoils or refuses reads and checks what the page makes of it: a save waits, a
 * look-up can be tried again, and a part that could not be read is not passed off as empty.
 * app.hold keeps a kind of request waiting until the function it returns is called, and app.fail
 * gives it a bad answer. Both have to be set before the step that sends the request. The table of
 * parts puts the same failure to several pages.
 */
import { expect, linesOf, test, withRecord, type App } from './app'

const stockIn = 'pages/stocks/stockin/create'

test('a save waits for the codes that were scanned before it, and a blank one is no code', async ({ app }) => {
  const [first, second] = (await app.stored('goods/list', { PageIndex: 1, PageSize: 2 })).Collection
  await app.open(stockIn)
  const form = app.top(stockIn)
  await expect(form.getByPlaceholder('货品编号/条形码')).toBeVisible()
  const release = await app.hold('goods/list')
  // Two of the four scans are blank and must not count, hence 2 个. The save is tapped while the
  // look-ups are held, and must still send both lines in the order of the scans.
  for (const code of ['', first.GoodsNo, ' ', second.GoodsNo]) await app.scan(code)
  await expect(form.getByText('正在查找 2 个...')).toBeVisible()
  await form.getByRole('button', { name: '保存并审核' }).click()
  release()
  await expect
    .poll(() => app.sent('stockin/create'))
    .toMatchObject([{ params: { Details: [{ GoodsNo: first.GoodsNo }, { GoodsNo: second.GoodsNo }] } }])
})

test('the scan page takes the next code while it looks for the last one', async ({ app }) => {
  const [first, second] = (await app.stored('stock/list', { PageIndex: 1, PageSize: 2 })).Collection
  await app.open('pages/public/staging/scan')
  await app.agree('取消')
  const release = await app.hold('stock/list')
  await app.scan(first.GoodsNo)
  await expect(app.page.getByText('正在查找...')).toBeVisible()
  await app.scan(second.GoodsNo)
  release()
  // A single article has to be left, that of the second code, although the first look-up was under
  // way before it.
  await expect(app.top().getByRole('article')).toContainText(second.Name)
})

test('a scanned code whose look-up gets no answer is tried again', async ({ app }) => {
  const { GoodsNo } = await app.firstOf('goods')
  await app.open(stockIn)
  await expect(app.top().getByPlaceholder('货品编号/条形码')).toBeVisible()
  await app.fail('goods/list', 'garbage')
  await app.scan(GoodsNo)
  await app.agree('重试')
  await expect(app.top().locator('.line-row')).toContainText(GoodsNo)
})

test('cited lines come with their prices or not at all', async ({ app }) => {
  const form = app.top('pages/purchases/plan/create')
  await app.open('pages/purchases/plan/create')
  async function cite(choice: string) {
    // Set anew for each round: it spoils the first price look-up, and the one after 重试 must
    // succeed for the line to show its price.
    await app.fail('GetByGoodsGid', 'garbage')
    await form.getByRole('button', { name: '采购申请' }).click()
    await app.top('pages/purchases/apply/index').locator('.list-row').first().click()
    await app.agree(choice)
    // Citing must be over before the lines are counted, since a count of 0 would also hold while
    // it is still running.
    await expect(app.page.getByText('引用中...')).toBeHidden()
  }
  await cite('取消')
  await expect(linesOf(form)).toHaveCount(0)
  await cite('重试')
  await expect(linesOf(form).first()).toContainText(/单价：[1-9]/)
})

const parts: {
  what: string
  read: string
  reach(app: App): Promise<void>
  /** what a failure must not be taken for */
  never?: string
  /**
   * The source of a regular expression, unlike never, which is looked for as it stands.
   */
  then: string
}[] = [
  {
    what: 'the stock in each depot',
    read: 'depotstock/list',
    reach: async app => app.open(withRecord('pages/stocks/currentstock/view', await app.firstOf('stock'))),
    never: '暂无分仓库存',
    then: '仓位',
  },
  {
    what: 'the pictures of goods',
    read: 'goods/getpics',
    // After a good read the goods may have pictures or none, so then takes either text; 暂无附件 is
    // wrong only as long as nothing could be read.
    reach: async app => app.open(withRecord('pages/basics/goods/view', await app.firstOf('goods'))),
    never: '暂无附件',
    then: '暂无附件|货品图片',
  },
  {
    what: 'the lines and files of a document',
    read: 'sell/get',
    reach: async app => app.open(withRecord('pages/sells/sell/view', await app.firstOf('sell'))),
    never: '合计数量',
    then: '合计数量：[1-9]',
  },
  {
    what: 'the classes of a filter',
    read: 'goodsclass/list',
    async reach(app) {
      await app.open('pages/basics/goods/goods')
      await app.top().getByRole('button', { name: '分类' }).click()
    },
    then: '未分类',
  },
  {
    what: 'the hits of a search',
    read: 'stock/list',
    // never and then are the same words here: 没有找到 may be said only once a readable answer has
    // come.
    async reach(app) {
      await app.open('pages/public/staging/search')
      await app.page.getByRole('searchbox').fill('没有这个词')
      await app.page.keyboard.press('Enter')
    },
    never: '没有找到',
    then: '没有找到',
  },
]
for (const { what, read, reach, never, then } of parts)
  test(`when ${what} cannot be read, the page says so and reads again`, async ({ app }) => {
    await app.fail(read, 'garbage')
    await reach(app)
    const retry = app.top().getByRole('button', { name: '重新加载' })
    await expect(retry).toBeVisible()
    // Checked after the button is up, when the page has already dealt with the failure.
    if (never) await expect(app.top()).not.toContainText(never)
    await retry.click()
    await expect(retry).toHaveCount(0)
    await expect(app.top()).toContainText(new RegExp(then))
  })

test('the refusal of a read is told to the page that asked, and to no other', async ({ app, page }) => {
  await app.open(stockIn)
  const form = app.top(stockIn)
  async function cite() {
    await form.getByRole('button', { name: '引用单据' }).click()
    await page.getByRole('button', { name: '采购单' }).click()
  }
  const release = await app.hold('purchase/list')
  await app.fail('purchase/list', 'error', { Msg: '列表繁忙' })
  // Listening starts before the taps, or a quick request could be missed.
  const asked = page.waitForRequest(/purchase\/list/i)
  await cite()
  await asked
  await page.goBack()
  await expect(form).toBeVisible()
  release()
  // The refused answer must have arrived in full before the test goes on; otherwise its message
  // could still turn up after the last check.
  await (await (await asked).response())!.finished()

  // this read starts while the picker is still in front, but it is the form's
  await app.fail('purchase/get', 'error', { Msg: '单据繁忙' })
  await cite()
  await app.top('pages/purchases/purchase/index').locator('.list-row').first().click()
  await expect(page.getByText('单据繁忙')).toBeVisible()
  await expect(page.getByText('列表繁忙')).toHaveCount(0)
})
