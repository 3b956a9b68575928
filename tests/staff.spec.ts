/*
 * Checks the staff list in its three uses: as a list that is paged, searched and edited, as a
 * picker of one member for a form field, and as a cart for several. The link decides between them,
 * with `m=true` for the cart. Requests are counted as well as rows, since the list should follow
 * changes without loading again.
 */
import { expect, test } from './app'

const staff = 'pages/basics/staff/staff'

test('the staff list loads to its end, survives a failed page and follows its records', async ({ app, page }) => {
  await app.open(staff)
  const list = app.top(staff)
  const rows = list.getByRole('article')
  await expect(rows).toHaveCount(20)
  // An array of one also says that a single request has been made so far.
  expect(await app.sent('member/list')).toMatchObject([{ params: { CurStatus: '0', PageIndex: '1' } }])

  // Set before scrolling, because reaching the last row is what asks for the next page.
  await app.fail('member/list', 'garbage')
  await rows.last().scrollIntoViewIfNeeded()
  await list.getByRole('button', { name: '点击重试' }).click()
  await expect(list.getByText('已经加载完啦！')).toBeAttached()
  // 20 rows and 4 more: the failed page was fetched again, neither skipped nor added twice.
  await expect(rows).toHaveCount(24)

  await list.getByRole('searchbox').fill('王建国')
  await page.keyboard.press('Enter')
  await expect(rows).toHaveCount(1)
  // Counted after the search has finished; the edit and the deletion below must not add to it.
  const asked = (await app.sent('member/list')).length
  await rows.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/basics/staff/create')
  await form.getByRole('textbox').first().fill('王建民')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(rows).toContainText('王建民')
  await rows.getByRole('button', { name: '删除' }).click()
  await app.agree()
  await expect(rows).toHaveCount(0)
  expect(await app.sent('member/list')).toHaveLength(asked)
})

test('a form picks a member, and the empty choice clears the field', async ({ app, page }) => {
  await app.open('pages/basics/staff/create')
  const form = app.top('pages/basics/staff/create')
  const supervisor = form.getByRole('button', { name: '直属主管' })
  const picker = app.top('pages/basics/staff/staffselect')

  await supervisor.click()
  await picker.getByRole('article').filter({ hasText: '李晓燕' }).getByRole('button').first().click()
  await expect(supervisor).toContainText('李晓燕')
  await supervisor.click()
  // Leaving the picker by Back is no choice and keeps the member, unlike the empty choice further
  // down, which clears the field.
  await page.goBack()
  await expect(supervisor).toContainText('李晓燕')
  await supervisor.click()
  await picker.getByRole('button', { name: '空选择' }).click()
  await expect(supervisor).not.toContainText('李晓燕')
})

test('several members gather in a cart, each once and only who works here', async ({ app }) => {
  await app.open(`${staff}?m=true&cb=Deliverers`)
  const list = app.top(staff)
  const tap = (name: string) => list.getByRole('article').filter({ hasText: name }).locator('.list-row').click()
  const cart = list.getByRole('button', { name: '已选员工' })
  await expect(app.row(staff, '李晓燕')).toBeVisible()
  await expect(list.getByText('空选择')).toHaveCount(0)
  await tap('李晓燕')
  await tap('周敏')
  await tap('李晓燕')
  // Li was tapped twice and Zhou once: the second tap takes Li out again, so 1 remains.
  await expect(cart).toContainText('1')
  await list.getByRole('button', { name: '在职' }).click()
  await list.getByRole('button', { name: '离职' }).click()
  await expect(list.getByRole('article')).toHaveCount(1)
  await tap('离职')
  await cart.click()
  await expect(list.getByRole('dialog')).toHaveText(/已选员工.*周敏/)
  await list.getByRole('button', { name: '清空' }).click()
  await expect(list.getByText('没有选择员工，点击加号选择！')).toBeVisible()
})
