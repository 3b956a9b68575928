/*
 * Drives the settings pages: roles, settings, accounts and the company's own data. The tests act
 * on the page that app.top finds, then look at the screen or at the params that app.sent returns.
 * Where a change must show in another session, a second App is opened on a page of its own against
 * the same app.server, and the test closes that page itself.
 */
import { App, encoded, expect, test } from './app'

/**
 * Without exact the name would match as a substring, and 保存并审核 would do as well as 保存.
 */
const confirmed = { name: '保存', exact: true }

test('a right that a role loses hides its button after the next start', async ({ app, browser, contextOptions }) => {
  test.slow()
  const goods = 'pages/basics/goods/goods'
  const create = { name: '新建货品' }
  const clerk = new App(await browser.newPage(contextOptions), app.server)
  await clerk.open(goods, 'li')
  // Gives the last check its meaning, since a button that was never there counts as hidden too.
  await expect(clerk.top(goods).getByRole('button', create)).toBeVisible()

  await app.open('pages/systems/role/role')
  const role = app.top('pages/systems/role/role').getByRole('article').filter({ hasText: '客服文员' })
  await role.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/systems/role/create')
  await form.getByPlaceholder('查找权限').fill('货品目录')
  // A click only toggles, so it takes the right away because the role still has it at this point.
  await form.getByRole('group', { name: '货品目录' }).getByRole('checkbox', { name: '新建' }).click()
  await form.getByRole('button', confirmed).click()
  await expect(form).toBeHidden()

  // Unloads the running app, so that what it holds in memory is gone and the next open is a real
  // start.
  await clerk.page.goto('about:blank')
  await clerk.open(goods, 'li')
  // Waits for the list first, because toBeHidden passes at once on a page that has not drawn its
  // buttons yet.
  await expect(clerk.top(goods).getByRole('article').first()).toBeVisible()
  await expect(clerk.top(goods).getByRole('button', create)).toBeHidden()
  await clerk.page.close()
})

test('a changed setting holds for the next form', async ({ app }) => {
  test.slow()
  // The page below changes the first value from 0 to 2; the second is not touched and must still
  // be 7 in the update.
  await app.dev('set', { settings: { BillWithDefaultStock: 0, ServicePayeeId: 7 } })
  await app.open('pages/tabbar/app/app')
  const menu = app.top('pages/tabbar/app/app')
  await menu.getByText('系统设置').click()
  const settings = app.top('pages/systems/set/set')
  await settings.getByRole('button', { name: '其它设置' }).click()
  await settings.getByText('开单时仓库默认').click()
  await settings.getByRole('button', { name: '排序最大的仓库' }).click()
  await settings.getByRole('button', confirmed).click()

  await menu.getByText('入库开单').click()
  const depot = app.top('pages/stocks/stockin/create').locator('.form-row', { hasText: '入库仓库' })
  await expect(depot).toContainText('中心仓库')
  const [update] = await app.sent('team/updateset')
  expect(update?.params).toMatchObject({ BillWithDefaultStock: 2, ServicePayeeId: 7 })
})

test('saved settings that cannot be read back say what the back end has against it', async ({ app, page }) => {
  await app.open('pages/systems/set/set')
  // The route may be laid only once the page has read its settings; any earlier, the opening
  // itself could get the error.
  await expect.poll(() => app.sent('member/getaccountdetail')).not.toEqual([])
  await page.route('**/member/getaccountdetail', route =>
    route.fulfill({ json: { IsError: true, Msg: '账套正在备份' } }),
  )
  await app.top().getByRole('button', confirmed).click()
  await expect(page.getByRole('dialog').last()).toContainText(/账套正在备份.*设置已保存/s)
})

test('an account is changed with no more fields than its row shows', async ({ app, page }) => {
  // These six fields are all that the address and the reply carry, so the form has to manage
  // without any other.
  const account = { Id: 7, Gid: 'a7', Name: '梁斌', LoginName: 'lb', RoleName: '技术员', AppModuleName: '售后' }
  await app.reply('useraccount/get', account)
  await app.reply('useraccount/update', true)
  await app.open(`pages/systems/account/view?d=${encoded(account)}`)
  const view = app.top('pages/systems/account/view')
  await view.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/systems/account/create')
  await expect(form).toContainText(/梁斌.*技术员.*售后/s)
  await form.getByRole('button', confirmed).click()
  await view.getByRole('button', { name: '删除' }).click()
  await expect(page.getByRole('dialog').last()).toContainText('确定要删除该员工账号吗？')
})

test('a new account signs in with the password that was typed', async ({ app, browser, contextOptions }) => {
  test.slow()
  await app.open('pages/systems/account/account')
  await app.top().getByRole('button', { name: '新建员工账号' }).click()
  const form = app.top('pages/systems/account/create')
  await form.locator('.form-row', { hasText: '员工' }).click()
  await app.tapRow('pages/basics/staff/staff', '梁斌')
  await form.getByRole('textbox', { name: '登录账号' }).fill('liangbin')
  await form.getByRole('textbox', { name: '登录密码' }).fill('q7-Mond')
  await form.locator('.form-row', { hasText: '角色' }).click()
  await app.tapRow('pages/systems/role/role', '客服文员')
  await form.getByRole('button', confirmed).click()
  await expect(app.top('pages/systems/account/account').getByRole('article').first()).toContainText('liangbin')

  // browser.newPage makes a context with storage of its own, so this page does not share the first
  // one's sign-in.
  const phone = new App(await browser.newPage(contextOptions), app.server)
  // Init scripts run before the page's own, so this has to be registered before goto for the app
  // to find it at its start.
  await phone.page.addInitScript(() => localStorage.setItem('device.privacyConsent', '1'))
  await phone.page.goto(app.server.url)
  const login = phone.top('pages/index/index')
  await login.getByLabel('账号/手机号').fill('liangbin')
  await login.getByLabel('输入密码').fill('q7-Mond')
  await login.getByRole('button', { name: '登录' }).click()
  await expect(phone.top('pages/tabbar/staging/staging')).toBeVisible()
  await phone.page.close()
})

test('the company gets another name and a logo', async ({ app, page }) => {
  await app.open('pages/systems/info/info')
  const form = app.top('pages/systems/info/info')
  await form.getByRole('textbox', { name: '公司名称' }).fill('晴川机电')
  await form.getByRole('button', { name: '上传企业标志' }).click()
  await app.top('pages/systems/info/uploadicon').getByRole('button', { name: '选择图片' }).last().click()
  await app.agree('去授权')
  // Listening starts before the click and is awaited after it; the other way round the event could
  // pass unheard.
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('从相册选择').click()
  await (await chooser).setFiles('public/static/logo.png')
  await expect(form.locator('img')).toBeVisible()
  await form.getByRole('button', confirmed).click()

  await expect(app.top('pages/tabbar/staging/staging')).toContainText('晴川机电')
  const [update] = await app.sent('team/update')
  // LinkMan was not edited: the update has to carry the fields that were left alone as well.
  expect(update?.params).toMatchObject({ Name: '晴川机电', LinkMan: '周敏', Icon: expect.stringContaining('/') })
})
