/*
 * Walks through the ways into the app and out of it: login, privacy consent, trial, registration,
 * a new password, a change of company and saved accounts. Most tests begin with `start`, which
 * stores the consent and loads the app without a session; those that need a session use
 * `app.open`. Dialogs are answered through `dismiss`, and `bodies` collects what the client sends,
 * so it has to be called before the action it watches. Results are judged by the front page, by
 * those bodies and by a copy of `localStorage`.
 */
import type { Page } from '@playwright/test'
import { expect, test, type App } from './app'

const loginPage = 'pages/index/index'
const workbench = 'pages/tabbar/staging/staging'
/**
 * What a request has to carry where the user typed 123456; the plain text must not leave the form.
 */
const digestOf123456 = 'e10adc3949ba59abbe56e057f20f883e'

/** A start without a session, on a phone whose user has agreed to the privacy policy. */
async function start({ page, server }: App) {
  // Registered before `goto`, so that it runs ahead of the app's code, on this load and on later
  // ones.
  await page.addInitScript(() => localStorage.setItem('device.privacyConsent', '1'))
  await page.goto(server.url)
}

/** The open dialog says this; closes it. */
async function dismiss(app: App, text: string) {
  await app.agreeTo(text)
  // Waits for this very text to go. Another dialog may follow at once, so waiting for no dialog at
  // all would be wrong.
  await expect(app.page.getByRole('dialog').filter({ hasText: text })).toBeHidden()
}

/** Bodies as they leave the client, in order. */
function bodies(page: Page, path: string) {
  // The array is returned at once and grows as requests leave, so a test can hold it and read it
  // later.
  const found: Record<string, unknown>[] = []
  page.on('request', request => {
    // `endsWith` compares the full path after /api/, and a call with a query string would not be
    // collected.
    if (request.url().endsWith('/api/' + path)) found.push(request.postDataJSON())
  })
  return found
}

/**
 * Spreading copies the entries into a plain object, so a missing key is missing in it too, and the
 * copy doesn't change with later writes.
 */
const stored = (page: Page) => page.evaluate((): Record<string, string> => ({ ...localStorage }))

test('signing in survives a wrong password and a dead network with everything typed', async ({ app, page }) => {
  const logins = bodies(page, 'account/login')
  await start(app)
  const login = app.top(loginPage)
  const button = login.getByRole('button', { name: '登录' })
  const name = login.getByLabel('账号/手机号')
  const password = login.getByLabel('输入密码')

  await button.click()
  await dismiss(app, '请输入手机号码！')
  await name.fill('admin')
  // Enter in the name field moves on to the password rather than sending a form that is half
  // filled.
  await name.press('Enter')
  await expect(password).toBeFocused()
  await button.click()
  await dismiss(app, '请输入密码！')
  // Both refusals so far came from the client itself, so no login may have left.
  expect(logins).toHaveLength(0)

  await password.fill('wrong')
  await password.press('Enter')
  // One wrong password brings two dialogs in turn, and both must be closed before the form can be
  // used again.
  await dismiss(app, '账号或密码错误！')
  await dismiss(app, '请求失败，请重试！')

  await password.fill('123456')
  // The page is already loaded, so going offline affects the login request and not the form.
  await page.context().setOffline(true)
  await button.click()
  await dismiss(app, '网络未连接，请检查网络设置！')
  await page.context().setOffline(false)
  await expect(name).toHaveValue('admin')
  await expect(password).toHaveValue('123456')

  await button.click()
  await expect(app.top(workbench)).toBeVisible()
  // The login page has to leave the DOM, or Back from the workbench would uncover it.
  await expect(page.locator(`[data-page="${loginPage}"]`)).toHaveCount(0)
  // The last body is taken because failed attempts come before it. `toEqual` also refuses
  // additional keys, and `teamgid` must be there as null.
  expect(logins.at(-1)).toEqual({
    username: 'admin',
    password: digestOf123456,
    appkey: expect.any(Number),
    granttype: 'password',
    appsecret: expect.stringMatching(/^[0-9a-z]{18}$/),
    teamgid: null,
    deviceType: 'OmbrelayAndroid版',
  })
  const store = await stored(page)
  expect(store).toMatchObject({ username: 'admin', islogin: '1', token: expect.stringMatching(/./) })
  expect(JSON.parse(store.userdata!)).toHaveProperty('Permissions')
  // Searches the whole store as one text, which also finds the password inside nested JSON such as
  // `userdata`.
  expect(JSON.stringify(store)).not.toContain('123456')
})

test('an answer without a token starts no session', async ({ app, page }) => {
  // The reply has HTTP status 200, so the client can learn of the failure from the body alone:
  // `IsError` is set and `Data` holds no token.
  await page.route('**/api/account/login', route =>
    route.fulfill({ json: { IsError: true, ErrorCode: 20001, Data: {} } }),
  )
  await start(app)
  await page.getByLabel('账号/手机号').fill('admin')
  await page.getByLabel('输入密码').fill('123456')
  await page.getByRole('button', { name: '登录' }).click()
  await dismiss(app, '请求失败，请重试！')
  await expect(app.top(loginPage)).toBeVisible()
  expect(await stored(page)).not.toHaveProperty('token')
})

test('on Android the privacy consent comes first, and Back does not get round it', async ({ app, page, server }) => {
  // Loads the page directly, because `start` would store the consent that this test is about.
  await page.goto(server.url)
  const gate = app.top('pages/index/beforeabout')
  const goOn = gate.getByRole('button', { name: '进入全部功能模式' })
  // Neither the arrow here nor the browser's Back further down may pass the gate: the click on
  // `goOn` that follows each works only if the gate is still in front.
  await gate.getByRole('button', { name: '返回' }).click()
  await goOn.click()
  await page.getByRole('button', { name: '暂不同意' }).click()
  await page.goBack()
  await goOn.click()
  await page.getByRole('button', { name: '同意并继续' }).click()
  await expect(app.top(loginPage)).toBeVisible()

  // After a reload the answer is remembered, and a single page in the DOM shows that the gate
  // isn't waiting under the login page.
  await page.reload()
  await expect(app.top(loginPage)).toBeVisible()
  await expect(page.locator('[data-page]')).toHaveCount(1)
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15' })

  test('there is neither registration nor a trial, and no question for consent', async ({ app, page, server }) => {
    await page.goto(server.url)
    // An array asks for exactly these three buttons in this order, the first with any text at all.
    // A button for registration or a trial would make a fourth, and a consent gate would keep the
    // login page from the front.
    await expect(app.top(loginPage).getByRole('button')).toHaveText([/./, '登录', '忘记密码'])
  })
})

test('a visitor looks round the demonstration company', async ({ app, page }) => {
  await start(app)
  await page.getByRole('button', { name: '先体验一下' }).click()
  await page.getByRole('button', { name: '管理员' }).click()
  await expect(app.top(workbench)).toBeVisible()
})

test('a company registers once consent, graphic code and message code are right', async ({ app, page }) => {
  const registrations = bodies(page, 'account/register')
  await start(app)
  await page.getByRole('button', { name: '注册账号' }).click()
  const register = app.top('pages/index/register')
  const mobile = register.getByLabel('管理员手机号')
  const code = register.getByLabel('图中的校验码')
  const picture = register.getByRole('img', { name: '校验码' })
  const send = register.getByRole('button', { name: '获取短信验证码' })

  // The checks come in a fixed order: consent, a number at all, a valid number, the graphic code.
  // Each step mends one thing, so the next dialog shows which check follows.
  await send.click()
  await dismiss(app, '请同意《用户使用协议》及《隐私政策》！')
  await register.getByRole('checkbox').click()
  await send.click()
  await dismiss(app, '请输入手机号码！')
  await mobile.fill('12345')
  await send.click()
  await dismiss(app, '您输入的不是有效的手机号！')
  // A number with the prefix 86 is accepted as typed, and it is kept in this form up to the stored
  // user name.
  await mobile.fill('8615912345678')
  await send.click()
  await dismiss(app, '请输入校验码！')
  await code.fill('0000')
  await send.click()
  await dismiss(app, '校验码错误，请重新输入！')
  // After a wrong code that field is emptied for a new try, while the number typed before stays.
  await expect(code).toHaveValue('')
  await expect(mobile).toHaveValue('8615912345678')
  await expect(picture).toBeVisible()
  await code.fill('5208')
  await send.click()

  const confirm = app.top('pages/index/confreg')
  await expect(confirm.getByLabel('管理员手机号')).toHaveValue('8615912345678')
  await confirm.getByLabel('短信验证码').fill('246810')
  await confirm.getByLabel('企业名称').fill('明远电梯维保')
  await confirm.getByLabel('管理员姓名').fill('陈明远')
  // Sent without a password first: the form refuses it on the spot, which is why one registration
  // is counted at the end and not two.
  await confirm.getByRole('button', { name: '注册并登录' }).click()
  await dismiss(app, '请输入管理员密码！')
  await confirm.getByLabel('管理员密码').fill('123456')
  await confirm.getByLabel('管理员密码').press('Enter')
  await expect(app.top(workbench)).toBeVisible()
  expect(registrations).toHaveLength(1)
  // The form is given the password once, but the body carries it twice, both times as the digest.
  expect(registrations[0]).toMatchObject({ Password: digestOf123456, ConfirmPassword: digestOf123456 })
  expect(await stored(page)).toMatchObject({ username: '8615912345678' })
})

test('a forgotten password is replaced and signs in at once; Back leaves the way to it', async ({ app, page }) => {
  await start(app)
  const forgot = app.top('pages/index/forgetpwd')
  const renew = app.top('pages/index/confpwd')
  // Starts from the login page and ends on the page for the new password, so it can be used again
  // only after the login page has come back.
  async function askForCode() {
    await page.getByRole('button', { name: '忘记密码' }).click()
    await forgot.getByLabel('手机号').fill('13900000000')
    await forgot.getByLabel('图中的校验码').fill('5208')
    await forgot.getByRole('button', { name: '获取短信验证码' }).click()
    await expect(renew).toBeVisible()
  }
  await askForCode()
  // One Back leads from the new password to the login page: the page that asked for the code is
  // passed over.
  await page.goBack()
  await expect(app.top(loginPage)).toBeVisible()

  await askForCode()
  await renew.getByLabel('短信验证码').fill('111111')
  await renew.getByLabel('新密码').fill('654321')
  await renew.getByLabel('新密码').press('Enter')
  await dismiss(app, '验证码错误！')
  // A wrong message code must not cost the new password, so the code alone is typed again.
  await expect(renew.getByLabel('新密码')).toHaveValue('654321')
  await renew.getByLabel('短信验证码').fill('246810')
  await renew.getByRole('button', { name: '设置新密码并登录' }).click()
  await expect(app.top(workbench)).toBeVisible()
})

test('another company needs the password again and brings its own rights', async ({ app, page }) => {
  const logins = bodies(page, 'account/login')
  await app.open('pages/tabbar/me/me')
  // Taken before the switch, to have the old company's id for comparison afterwards.
  const before = await stored(page)
  await page.getByRole('button', { name: '切换企业' }).click()
  const change = app.top('pages/index/teamchange')
  await change.getByLabel('输入密码').fill('123456')
  await change.getByRole('button', { name: '切换' }).click()
  await expect(app.top(workbench)).toBeVisible()
  const after = await stored(page)
  // Three things must agree on the company: the login that was sent, the stored user and the
  // stored rights. Rights left from the old company would fail the last line.
  expect(JSON.parse(after.user!).TeamGid).toBe(logins[0]!.teamgid)
  expect(JSON.parse(after.user!).TeamGid).not.toBe(JSON.parse(before.user!).TeamGid)
  expect(JSON.parse(after.userdata!).Team.TeamGid).toBe(logins[0]!.teamgid)
})

test('accounts used on this phone outlive logout, without their passwords', async ({ app, page }) => {
  await app.open('pages/public/me/loginaccount/index')
  await page.getByRole('button', { name: '新建登录账号' }).click()
  const create = app.top('pages/public/me/loginaccount/create')
  await create.getByLabel('账号/手机号').fill('wang')
  await create.getByRole('checkbox').click()
  await create.getByRole('button', { name: '保存' }).click()

  const list = app.top('pages/public/me/loginaccount/index')
  // `exact` keeps the text from matching longer ones that contain "wang". The tap brings up the
  // password field for that account.
  await list.getByText('wang', { exact: true }).click()
  await list.getByLabel('wang 的密码').fill('123456')
  await list.getByLabel('wang 的密码').press('Enter')
  await expect(app.top(workbench)).toBeVisible()
  expect(await stored(page)).toMatchObject({ username: 'wang' })

  await page.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '退出' }).click()
  await dismiss(app, '确定要退出系统吗？')
  await expect(app.top(loginPage)).toBeVisible()
  // Comparing the whole store means that a leftover token, user or set of rights fails. What may
  // remain are the consent and the list of names, which holds no password.
  expect(await stored(page)).toEqual({ 'device.privacyConsent': '1', 'device.loginNames': '["wang"]' })
})
