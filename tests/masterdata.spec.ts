/*
 * Walks through the master data pages as a user would: entering, changing, picking, searching and
 * deleting customers, goods, units and classes. Pages open on top of one another, so a test keeps
 * a locator for a list, its form and its view by path and moves between them as they open and
 * close. Records are found by their text, some from the sample data and some entered or supplied
 * by the test itself. Tests about rights set a user's permissions or open the page as a particular
 * user, then check what is shown or can be saved.
 */
import { rightCodes } from '../src/common/rightCodes'
import { encoded, expect, rowsOf, test } from './app'

const folder = 'pages/basics'

test('a customer is entered, changed, stopped and deleted', async ({ app, page }) => {
  await app.open(`${folder}/customer/customer`)
  const list = app.top(`${folder}/customer/customer`)
  // Locators look for their elements when used, so those for the form and the view can be made
  // before these pages are open.
  const form = app.top(`${folder}/customer/create`)
  const view = app.top(`${folder}/customer/view`)

  await list.getByRole('button', { name: '新建客户' }).click()
  await form.getByRole('button', { name: '保存' }).click()
  await app.agreeTo('请输入客户名称！')
  await form.getByLabel('客户名称').fill('城东印刷厂')
  await form.getByLabel('联系人').fill('卢工')
  await form.getByLabel('联系电话').fill('13900001111')
  await form.getByRole('button', { name: '保存' }).click()

  // there is one of that name already
  await expect(page.getByText('已经存在名称为“城东印刷厂”的客户！')).toBeVisible()
  await page.getByText('取消', { exact: true }).click()
  // Cancelling must leave the form as it was filled in. The second save meets the same warning,
  // and agreeing to it creates the customer despite the equal name.
  await expect(form.getByLabel('联系人')).toHaveValue('卢工')
  await form.getByRole('button', { name: '保存' }).click()
  await app.agree()
  // The contact identifies the new row: the name is shared with an older customer and is changed
  // further down, while the contact stays the same.
  const mine = list.getByRole('article').filter({ hasText: '卢工' })
  await expect(mine).toContainText('13900001111')

  await mine.getByRole('button', { name: '修改' }).click()
  await form.getByLabel('客户名称').fill('城东印刷二厂')
  await form.getByRole('button', { name: '客户标记' }).click()
  await form.getByText('停用').click()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(mine).toContainText('城东印刷二厂')
  await expect(mine).toContainText('已停用')

  await mine.locator('.card-bold').click()
  await view.getByRole('button', { name: '删除' }).click()
  await app.agree()
  // Waits until the list has rows again; a list still being loaded would satisfy the count of 0
  // without proving the deletion.
  await expect(rowsOf(list).first()).toBeVisible()
  await expect(mine).toHaveCount(0)
})

test('a stopped customer can be seen but not picked', async ({ app }) => {
  // The preset travels in the address and has to turn up in the very first request.
  const preset = { CustomerClassId: 8, CustomerClassName: '个人客户' }
  await app.open(`${folder}/customer/customer?cb=Pick&p=${encoded(preset)}`)
  const list = app.top(`${folder}/customer/customer`)
  await list.getByRole('button', { name: '筛选' }).click()
  await list.getByRole('checkbox', { name: '显示停用' }).click()
  await expect
    .poll(() => app.sent('customer/list'))
    .toMatchObject([
      { params: { CustomerClassId: '8', IsShowStopUse: 'false' } },
      { params: { CustomerClassId: '8', IsShowStopUse: 'true' } },
    ])
  // The preset class is lifted before searching, so that the search is not confined to class 8.
  await list.getByRole('button', { name: '个人客户', exact: true }).click()
  await list.getByRole('button', { name: '全部分类' }).last().click()
  await list.getByRole('searchbox').fill('吴家山老厂区')
  await list.getByRole('searchbox').press('Enter')
  await list.getByRole('article').filter({ hasText: '已停用' }).locator('.card-bold').click()
  // The page was opened for picking, yet tapping a stopped customer leads to its view instead of
  // handing it back.
  await expect(app.top(`${folder}/customer/view`)).toContainText('吴家山老厂区')
})

test('whoever may not see telephone numbers finds them neither in the list nor behind it', async ({ app }) => {
  await app.dev('set', { user: 'li', permissions: ['jc_khda_xg', 'sj_jz_cktelno'] })
  await app.open(`${folder}/customer/customer`, 'li')
  const row = app.top().getByRole('article').filter({ hasText: '城东印刷厂' })
  // The contact label is checked first, here and in the view, so that the missing number is not
  // merely a page without content. The row must lack the digits, the view even the label.
  await expect(row).toContainText('联系人')
  await expect(row).not.toContainText('139')
  await row.locator('.card-bold').click()
  const view = app.top(`${folder}/customer/view`)
  await expect(view).toContainText('联系人')
  await expect(view).not.toContainText('联系电话')
})

test('goods find their unit in a code table, which grows on the way', async ({ app, page }) => {
  await app.open(`${folder}/goods/create`)
  const form = app.top(`${folder}/goods/create`)
  const units = app.top(`${folder}/baseinfo/index`)
  const unit = form.getByRole('button', { name: '计量单位' })
  await unit.click()
  await units.getByRole('button', { name: '新建计量单位' }).click()
  const entry = app.top(`${folder}/baseinfo/create`)
  await entry.getByLabel('计量单位').fill('托盘')
  await entry.getByRole('button', { name: '保存' }).click()
  // 'tp' are the pinyin initials of 托盘, so the new unit has to be searchable by them right after
  // it was saved.
  await units.getByRole('searchbox').fill('tp')
  await units.getByRole('searchbox').press('Enter')
  await units.getByRole('article').filter({ hasText: '托盘' }).locator('.card-bold').click()
  await expect(unit).toContainText('托盘')

  await form.getByLabel('货品名称').fill('黑色硒鼓')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('已经存在名称为“黑色硒鼓”的货品！')).toBeVisible()
  await page.getByRole('button', { name: '查看详情', exact: true }).click()
  // The details of the existing goods open as a list narrowed to that one record. Going back must
  // find the form still filled in, since it is saved again without entering anything.
  await expect(app.top(`${folder}/goods/goods`).getByRole('article')).toHaveCount(1)
  await page.goBack()
  await form.getByRole('button', { name: '保存' }).click()
  await app.agree()
  await expect(form).toHaveCount(0)
  // Three attempts are expected: the first save and the one after going back are both refused for
  // the equal name, and the third, sent on agreement, is accepted. That one alone carries
  // `IsFromWeb`, with the value false.
  expect((await app.sent('goods/create')).map(({ refused, params }) => [!!refused, params.IsFromWeb])).toEqual([
    [true, undefined],
    [true, undefined],
    [false, false],
  ])
  // the sample company's usual method, which is not the first
  expect((await app.sent('goods/create')).at(-1)!.params.CostMode).toBe(2)
})

test('goods gather in a cart and come into a document with their quantities', async ({ app }) => {
  await app.open('pages/stocks/stockin/create')
  const form = app.top('pages/stocks/stockin/create')
  const picker = app.top(`${folder}/goods/goods`)
  const tap = (name: string) => picker.getByRole('article').filter({ hasText: name }).locator('.card-bold').click()
  await form.getByRole('button', { name: '点击选择货品' }).click()
  await tap('黑色硒鼓')
  // A second tap on the same goods raises the quantity to 2 instead of adding another line.
  await tap('黑色硒鼓')
  await tap('搓纸轮')
  await tap('定影组件')
  await picker.getByRole('button', { name: '已选货品' }).click()
  const cart = picker.getByRole('dialog')
  // The cart keeps the order of tapping and `nth` counts from 0, so 7.5 goes to 搓纸轮 and the last
  // delete button removes 定影组件.
  await cart.getByRole('textbox', { name: '数量' }).nth(1).fill('7.5')
  await cart.getByRole('button', { name: '删除' }).last().click()
  await picker.getByRole('button', { name: '选好了' }).click()
  await expect(form.getByText(/数量：2 个/)).toBeVisible()
  await expect(form.getByText(/数量：7.5 个/)).toBeVisible()
  await expect(form.getByText('定影组件')).toHaveCount(0)
})

test('a quantity in the cart is stepped, emptied or refused, and never becomes one that nobody meant', async ({
  app,
}) => {
  await app.open('pages/stocks/stockin/create')
  await app.tap(/点击选择货品/)
  await app.tapRow(`${folder}/goods/goods`, '搓纸轮')
  await app.tap('已选货品')
  const quantity = app.top().getByRole('textbox', { name: '数量' })
  // A single tap put the goods in with quantity 1, and the step down to 0 is not offered. Typing 0
  // is possible, but it is refused on leaving the cart.
  await expect(app.top().getByRole('button', { name: '减少' })).toBeDisabled()
  await quantity.fill('0')
  await app.tap('选好了')
  await app.agreeTo('“搓纸轮”的数量必须大于0！')
  // Stepping starts from the refused 0, so one step gives 1.
  await app.tap('增加')
  await expect(quantity).toHaveValue('1')

  await quantity.fill('12')
  await quantity.blur()
  // Real key presses pass through the states a user would cause: 12, then 1, then empty. Neither
  // the 1 on the way nor the empty field may be taken over, so the document gets the last settled
  // quantity, 12.
  for (const key of ['End', 'Backspace', 'Backspace']) await quantity.press(key)
  await expect(quantity).toHaveValue('')
  await app.tap('选好了')
  await expect(app.top('pages/stocks/stockin/create').getByText(/数量：12 个/)).toBeVisible()
})

test('the cart bar lies under the mask of a filter', async ({ app, page }) => {
  await app.open(`${folder}/goods/goods?cb=Pick`)
  await app.tapRow(`${folder}/goods/goods`, '搓纸轮')
  const done = app.top().getByRole('button', { name: '选好了' })
  // The position is measured before the filter opens, because the question is what lies at that
  // same spot afterwards.
  const { x, y } = (await done.boundingBox())!
  await app.top().getByRole('button', { name: '全部分类' }).click()
  await expect(app.top().getByText('安装材料')).toBeVisible()
  // The point is 9 pixels inside the button's top left corner. `closest` gives null when the
  // topmost element there is outside the cart bar. If nothing were found at the point, the result
  // would be undefined, which fails `toBeNull`.
  expect(
    await page.evaluate(([x, y]) => document.elementFromPoint(x, y)?.closest('.cart-bar'), [x + 9, y + 9]),
  ).toBeNull()
})

test('the button for new goods slides out of sight, and not over the cart bar', async ({ app, page }) => {
  await app.open(`${folder}/goods/goods?cb=Pick`)
  // what a phone keeps free for its home bar
  await page.addStyleTag({ content: ':root { --safe-bottom: 34px }' })
  const create = app.top().getByRole('button', { name: '新建货品' })
  // Seen first, so that its absence after scrolling to the tenth row can be put down to the
  // scrolling.
  await expect(create).toBeInViewport()
  await rowsOf(app.top()).nth(9).scrollIntoViewIfNeeded()
  await expect(create).not.toBeInViewport()
})

test('the row of a goods unit keeps the price back that its view hides', async ({ app }) => {
  await app.open(`${folder}/goodsunit/goodsunit`, 'zhao')
  // The purchase price shows that the row is drawn, which gives the missing 参考出库价 its meaning.
  await expect(rowsOf(app.top()).first()).toContainText('参考进货价')
  await expect(rowsOf(app.top()).first()).not.toContainText('参考出库价')
})

for (const [list, shows] of [
  ['customer/customer', '[学校] 明德'],
  ['supplier/supplier', '[材料商] 明德'],
  ['shippingstyle/index', '明德'],
] as const)
  test(`${list} names a party with its own class`, async ({ app }) => {
    // The party carries both class names, so a list that reads the wrong one is caught; the
    // shipping styles must print neither.
    const party = { Id: 1, Name: '明德', CustomerClassName: '学校', SupplierClassName: '材料商' }
    await app.reply(`${list.split('/')[0]}/list`, { Collection: [party], TotalCount: 1 })
    await app.open(`${folder}/${list}`)
    await expect(app.top().locator('.card-bold')).toHaveText(shows)
  })

test('whoever may only create brand models can save the change that the row offers', async ({ app }) => {
  // The create right is the only one granted, so both the button in the row and the save behind it
  // have to work without a separate right to change.
  await app.dev('set', { user: 'zhao', permissions: [rightCodes.productModel.create] })
  await app.open(`${folder}/productmodel/productmodel`, 'zhao')
  await app.row(`${folder}/productmodel/productmodel`, 'YC-3500').getByRole('button', { name: '修改' }).click()
  const form = app.top(`${folder}/productmodel/create`)
  await form.getByRole('textbox').first().fill('YC-3600')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(app.row(`${folder}/productmodel/productmodel`, 'YC-3600')).toBeVisible()
})

test('a class moves below another one, but never below itself', async ({ app, page }) => {
  const tree = `${folder}/basicclass/basicclass`
  await app.open(`${tree}?api=goodsclass&mn=${encodeURIComponent('货品分类')}&tn=${encodeURIComponent('分类名')}`)
  await app.top(tree).getByRole('button', { name: '备件', exact: true }).click()
  await app.top(`${folder}/basicclass/view`).getByRole('button', { name: '修改' }).click()
  const form = app.top(`${folder}/basicclass/create`)
  await form.getByRole('button', { name: '上级' }).click()
  const fathers = page.getByRole('dialog')
  // Another class is awaited first; otherwise 备件 could be missing simply because the dialog has
  // not filled yet.
  await expect(fathers.getByText('耗材')).toBeVisible()
  await expect(fathers.getByText('备件')).toHaveCount(0)
  await fathers.getByText('整机').click()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(app.top(`${folder}/basicclass/view`)).toContainText('整机')
  await page.goBack()
  await app.top(tree).getByRole('button', { name: '收起整机' }).click()
  // Folding 整机 makes 备件 vanish, which proves that it now hangs below that class in the tree as
  // well as in its view.
  await expect(app.top(tree).getByText('备件', { exact: true })).toHaveCount(0)
})

test('goods without a picture get one from the catalogue', async ({ app }) => {
  await app.open(`${folder}/goods/goods`)
  const row = app.top(`${folder}/goods/goods`).getByRole('article').filter({ hasText: '搓纸轮' })
  await expect(row.locator('.card-picture')).toBeVisible()
  // The picture area is there without an image: a placeholder, and tapping it leads to the
  // catalogue.
  await expect(row.locator('img')).toHaveCount(0)
  await row.locator('.card-picture').click()
  await app.agree()
  const pictures = app.top(`${folder}/goods/goodspic`)
  await pictures.getByRole('button', { name: '添加图片' }).click()
  // The explanation of the permission has to be accepted before files can be chosen.
  await app.agree('去授权')
  await app.choosePictures('a.png')
  await expect(pictures.getByRole('button', { name: '查看a.png' })).toBeVisible()
  await pictures.getByRole('button', { name: '保存' }).click()
  // The address may hold the chosen file's name or a path with `files`; either shows that the row
  // received its picture.
  await expect(row.locator('img')).toHaveAttribute('src', /a\.png|files/)
})

test('a record that did not load whole says so and can be loaded again', async ({ app }) => {
  await app.open(`${folder}/supplier/supplier`)
  // Set after the list has loaded and before the tap that requests the record, so the failure hits
  // the view alone.
  await app.fail('supplier/get', 'error')
  await app.top().getByRole('article').first().locator('.card-bold').click()
  const view = app.top(`${folder}/supplier/view`)
  await expect(view.getByRole('alert')).toHaveText(/没有加载完整/)
  await app.agree()
  // Loading again succeeds without further preparation; the warning must go and the supplier's
  // data appear in the same view.
  await view.getByRole('button', { name: '重新加载' }).click()
  await expect(view.getByRole('alert')).toHaveCount(0)
  await expect(view).toContainText('远川办公设备')
})
