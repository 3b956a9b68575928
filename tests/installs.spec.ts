/*
 * Takes one installation order through all its stages, from intake over assignment, work,
 * settlement and callback to the closed file. After each change of status the order is followed to
 * the next list, where its row offers the next step, so the steps cannot be reordered.
 */
import { expect, test } from './app'

const pages = 'pages/installs/'

test('an installation order goes from its intake to the closed file', async ({ app, page }) => {
  test.slow()

  /** Follows the order to the list of its new status. */
  async function follow(status: string, list: string) {
    await expect(page.getByText(`安装单转入"${status}"状态！`)).toBeVisible()
    await app.agree('查看')
    const row = app
      .top(pages + list)
      .getByRole('article')
      .filter({ hasText: content })
    await expect(row).toBeVisible()
    return row
  }
  // This text is how the row is found again in each list. The helper above reads it only when
  // called, so it must be set before the first call.
  const content = '墙面打孔两处，安装支架'

  await app.open(pages + 'create')
  await app.tap('安装方式')
  await app.tapRow('pages/basics/baseinfo/index', '上门安装')
  await app.tap('机器 点击选择机器')
  await app.tapRow('pages/customers/device/index', '张秀英')
  await app
    .top(pages + 'create')
    .getByRole('textbox', { name: '安装内容' })
    .fill(content)
  await app.tap('保存')
  const row = await follow('处理中', 'handle')

  await row.getByRole('button', { name: '派工' }).click()
  await app
    .top(pages + 'handles/transfer')
    .getByRole('button', { name: '主负责人' })
    .click()
  await app.tapRow('pages/basics/staff/selectedtec', '王建国')
  await app.tap('选好了')
  await app.tap('确定')
  await expect(row.getByRole('button', { name: '转派' })).toBeVisible()

  await row.getByRole('button', { name: '处理' }).click()
  const work = app.top(pages + 'handles/dealwith')
  // Saving without a summary only brings up a dialog; the order can be completed once the summary
  // has been filled in and saved.
  await app.tap('保存')
  await app.agree()
  await work.getByRole('textbox', { name: '施工小结' }).fill('已安装并调试')
  await app.tap('保存')
  await row.getByRole('button', { name: '完工' }).click()
  await app.agree()

  await (await follow('待结算', 'settlement')).getByRole('button', { name: '结算' }).click()
  await app.tap('全部收')
  await app.tap('确定')
  await (await follow('待回访', 'visit')).getByRole('button', { name: '回访完毕' }).click()
  await app.agree()
  await (await follow('待审核', 'shut')).getByRole('button', { name: '审核关闭' }).click()
  await app.agree()
  const closed = await follow('已结束', 'query')
  await expect(closed).toContainText('施工小结：已安装并调试')
  await expect(closed).toContainText('主负责人：王建国')
})
