/*
 * Drives the app in a browser through the `app` fixture and Playwright's `page`, covering search,
 * workbench editing, failed requests, logout, company switching and password change. Each test
 * opens the app itself, then looks for elements inside the page that `app.top` gives for a route.
 * Checks on the screen retry until they hold, while `app.sent` lets a test examine the requests
 * behind them.
 */
import { expect, test, version } from './app'

const workbench = 'pages/tabbar/staging/staging'

/**
 * Playwright matches names by substring unless `exact` is set, so a longer label containing the
 * same characters would match too.
 */
const tab = (name: string) => ({ name, exact: true })

test('functions are found by typing and opened', async ({ app, page }) => {
  await app.open()
  await page.getByRole('navigation').getByRole('button', tab('应用')).click()
  const apps = app.top('pages/tabbar/app/app')
  await apps.getByRole('searchbox').fill('员工')
  await expect(apps.getByRole('button')).toHaveCount(2)
  await apps.getByRole('button', { name: '员工目录' }).click()
  await expect(app.top('pages/basics/staff/staff')).toBeVisible()
})

test('what a user takes off the workbench stays off', async ({ app, page }) => {
  await app.open()
  const functions = app.top(workbench).getByRole('region', tab('常用功能'))
  // The name is read from the screen, so the test holds whichever function comes first.
  const name = await functions.locator('.entry-tile-text').first().innerText()
  await functions.getByRole('button', { name: '编辑' }).click()
  await app
    .top('pages/public/staging/tool')
    .getByRole('button', tab('从首页移除' + name))
    .click()
  await page.goBack()
  // A count of 0 also holds for a list not yet drawn, so a first tile must show before absence
  // means anything. The same applies after the reload.
  await expect(functions.locator('.entry-tile-text').first()).toBeVisible()
  await expect(functions.getByText(name, { exact: true })).toHaveCount(0)
  await page.reload()
  await expect(functions.locator('.entry-tile-text').first()).toBeVisible()
  await expect(functions.getByText(name, { exact: true })).toHaveCount(0)
})

test('figures and notices that do not come disturb nobody', async ({ app, page }) => {
  await app.fail('/list', 'drop', { times: 50 })
  // Listening starts before `open`, since the request may fail while the app is still opening.
  const dropped = page.waitForEvent('requestfailed', request => request.url().includes('/list'))
  await app.open()
  await dropped
  await app.settled()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(app.top(workbench).getByRole('heading', { name: '周敏' })).toBeVisible()
})

test('logout ends the messages to this phone while the session stands, and keeps the login name', async ({
  app,
  page,
}) => {
  await app.open()
  await page.getByRole('navigation').getByRole('button', tab('我的')).click()
  const me = app.top('pages/tabbar/me/me')
  await me.getByRole('button', { name: '退出系统' }).click()
  // Cancelling must leave the user on the page; only the second round agrees.
  await page.getByRole('button', tab('取消')).click()
  await expect(me).toBeVisible()
  await me.getByRole('button', { name: '退出系统' }).click()
  await app.agree()
  await expect(app.top('pages/index/index')).toBeVisible()

  // Without any such request `last` is undefined and the match below fails.
  const [last] = (await app.sent('useraccount/updateclient')).slice(-1)
  expect(last).toMatchObject({ params: { ClientId: '', ClientType: 'Android', AppVersion: version } })
  expect(last!.refused).toBeFalsy()
  expect(await page.evaluate(() => localStorage.getItem('user'))).toBeNull()
})

test('only members of several companies can change between them', async ({ app, page }) => {
  await app.open('', 'wang')
  // Created before the click, or a quick response could be missed.
  const teams = page.waitForResponse(/getteamlist/)
  await page.getByRole('navigation').getByRole('button', tab('我的')).click()
  await (await teams).finished()
  await app.settled()
  const me = app.top('pages/tabbar/me/me')
  await expect(me.getByRole('button', { name: '切换账号' })).toBeVisible()
  await expect(me.getByRole('button', { name: '切换企业' })).toHaveCount(0)
})

test('a refused password change keeps what was typed; an accepted one holds', async ({ app }) => {
  await app.open('pages/public/me/modifypwd')
  const form = app.top('pages/public/me/modifypwd')
  await form.getByLabel('原密码', { exact: true }).fill('wrong')
  await form.getByLabel('新密码', { exact: true }).fill('new-secret')
  await form.getByLabel('再次输入新密码').fill('new-secret')
  await form.getByRole('button', { name: '保存' }).click()
  await app.agreeTo('原密码错误！')
  await expect(form.getByLabel('新密码', { exact: true })).toHaveValue('new-secret')

  // Only the old password is typed again, so this save relies on both new entries having survived
  // the refusal.
  await form.getByLabel('原密码', { exact: true }).fill('123456')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(app.top(workbench)).toBeVisible()
  // Covers the refused and the accepted attempt alike: neither may carry the new password in plain
  // text.
  const sent = JSON.stringify(await app.sent('modifypwd'))
  expect(sent).not.toContain('new-secret')
})
