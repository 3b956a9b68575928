import { expect, test } from './app'

const workbench = 'pages/tabbar/staging/staging'
const staff = 'pages/basics/staff/staff'

test('a link opens its page once, above the workbench, and Back uncovers what lies below', async ({ app, page }) => {
  await app.open(staff)
  await expect(page.locator(`[data-page="${workbench}"]`)).toHaveAttribute('inert', '')
  expect(page.url()).not.toContain('pages')

  await page.goBack()
  await expect(app.top(workbench)).toBeVisible()
  await expect(page.locator(`[data-page="${staff}"]`)).toHaveCount(0)

  await page.reload()
  await expect(app.top(workbench)).toBeVisible()
})

test('a page opened from a list goes back to it by the arrow', async ({ app }) => {
  await app.open(staff)
  const row = app.top(staff).getByText('周敏').first()
  await row.click()
  await expect(app.top('pages/basics/staff/view')).toBeVisible()
  await app.top().getByRole('button', { name: '返回' }).click()
  await expect(app.top(staff)).toBeVisible()
})

test('a page that is not built yet says so and changes nothing', async ({ app, page }) => {
  await app.open()
  await page.evaluate(() => (location.hash = '#/pages/oa/task/index'))
  await expect(page.getByText('该功能还在开发中，敬请期待！')).toBeVisible()
  await expect(app.top(workbench)).toBeVisible()
})

test('without a session the login page comes first, then the page of the link', async ({ app, page, server }) => {
  await page.addInitScript(() => localStorage.setItem('device.privacyConsent', '1'))
  await page.goto(`${server.url}/#/${staff}`)
  const login = app.top('pages/index/index')
  await login.getByPlaceholder('账号/手机号').fill('admin')
  await login.getByPlaceholder('输入密码').fill('123456')
  await login.getByRole('button', { name: '登录' }).click()
  await expect(app.top(staff)).toBeVisible()
})

test('the end of the session leaves only the login page and an empty store', async ({ app, page }) => {
  await app.open(staff)
  await expect(app.top(staff).getByText('王建国')).toBeVisible()
  await app.fail('member/list', 'error', { ErrorCode: 10000 })
  await app.top(staff).getByRole('searchbox').fill('王')
  await page.keyboard.press('Enter')
  await expect(app.top('pages/index/index')).toBeVisible()
  await expect(page.locator('[data-page]')).toHaveCount(1)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('rights that cannot be fetched are never taken for "no rights"', async ({ app, page }) => {
  await app.fail('getaccountdetail', 'garbage', { times: 9 })
  await app.open().catch(() => {})
  await expect(page.getByText('没有取到您的权限和设置，请检查网络后重试。')).toBeVisible()
  await app.dev('faults')
  await page.getByRole('button', { name: '重试' }).click()
  await expect(app.top(workbench)).toBeVisible()
})
