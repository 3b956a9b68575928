import { expect, test } from './app'

test('on a slow network, what is typed before the whole record has come stays', async ({ app }) => {
  await app.open('pages/basics/staff/staff')
  await app.fail('member/get', 'delay', { ms: 3000 })
  const row = app.top('pages/basics/staff/staff').getByRole('article').first()
  await row.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/basics/staff/create')
  await form.getByRole('textbox').first().fill('王建民')
  await expect(form.getByRole('button', { name: '保存' })).toBeDisabled()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(row).toContainText('王建民')
  const [{ params }] = await app.sent('member/update')
  expect(params.MemberNo).toBeTruthy()
})
