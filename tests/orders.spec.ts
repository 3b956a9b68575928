import { expect, test, type App } from './app'

const pages = 'pages/services/'

/** The first order of a list, by its number. */
async function firstOrder(app: App, list: string) {
  const rows = app.top(pages + list).getByRole('article')
  const number = /FW\d+/.exec((await rows.first().textContent()) ?? '')![0]
  return { number, row: rows.filter({ hasText: number }) }
}

test('an order goes from the dispatch centre to its settlement', async ({ app, page }) => {
  await app.withoutWorkshop()
  await app.open(pages + 'dispatch')
  const { row, number } = await firstOrder(app, 'dispatch')
  await row.getByRole('button', { name: '派工' }).click()
  const dispatch = app.top(pages + 'handles/dispatch')
  await dispatch.getByRole('button', { name: '确定' }).click()
  await app.agree()
  expect(await app.sent('DispatchHub')).toHaveLength(0)
  await dispatch.getByRole('button', { name: '主负责人' }).click()
  const people = app.top('pages/basics/staff/selectedtec')
  await people.getByRole('article').filter({ hasText: '王建国' }).locator('.list-row').click()
  await people.getByRole('button', { name: '选好了' }).click()
  await dispatch.getByRole('button', { name: '确定' }).click()
  await expect(app.top(pages + 'dispatch')).toBeVisible()
  await expect(row).toHaveCount(0)
  expect(await app.sent('DispatchHub')).toMatchObject([
    { params: { CurStatus: 2, NextProcedure: 3, TecMemberIds: [2] } },
  ])

  await app.open(pages + 'handle')
  const mine = app
    .top(pages + 'handle')
    .getByRole('article')
    .filter({ hasText: number })
  await mine.getByRole('button', { name: '确认' }).click()
  await app.agree()
  await mine.getByRole('button', { name: '完工' }).click()
  await app.agree()
  await expect(page.getByText('操作成功！服务工单转入"待结算"状态！')).toBeVisible()
  await app.agree('查看')
  await expect(
    app
      .top(pages + 'settlement')
      .getByRole('article')
      .filter({ hasText: number }),
  ).toBeVisible()
})

test('whoever may not see the next list is only told where the order went', async ({ app, page }) => {
  await app.open(pages + 'handle', 'wang')
  const rows = app.top(pages + 'handle').getByRole('article')
  const row = rows.filter({ has: page.getByRole('button', { name: '完工' }) }).first()
  const number = /FW\d+/.exec((await row.textContent()) ?? '')![0]

  const complete = async () => {
    await row.getByRole('button', { name: '完工' }).click()
    await app.agreeTo('确定要完工该服务单吗？')
  }
  await app.fail('service/complete', 'garbage')
  await complete()
  await app.agreeTo('请求失败，请重试！')
  await complete()
  await expect(page.getByText('操作成功！服务工单转入"待质检"状态！')).toBeVisible()
  await expect(page.getByRole('button', { name: '查看' })).toHaveCount(0)
  await app.agree()
  await expect(rows.filter({ hasText: number })).toHaveCount(0)
})

test('a step page keeps what was typed when no answer comes, and is free again', async ({ app, page }) => {
  await app.open(pages + 'dispatch')
  const { row } = await firstOrder(app, 'dispatch')
  await row.getByRole('button', { name: '操作' }).click()
  await page.getByRole('button', { name: '取消' }).click()
  const cancel = app.top(pages + 'handles/cancel')
  const reason = cancel.getByRole('textbox', { name: '取消原因' })
  const save = cancel.getByRole('button', { name: '确定' })
  await reason.fill('客户已自行修复')
  await app.fail('service/cancel', 'garbage')
  await save.click()
  await app.agree()
  await expect(reason).toHaveValue('客户已自行修复')
  await save.click()
  await expect(app.top(pages + 'dispatch')).toBeVisible()
  await expect(row).toHaveCount(0)
  expect(await app.sent('service/cancel')).toMatchObject([{ params: { CancelReason: '客户已自行修复' } }])
})

test('an appointment that is confirmed unchanged keeps its hour', async ({ app, page }) => {
  await app.open(pages + 'dispatch')
  const row = app
    .top(pages + 'dispatch')
    .getByRole('article')
    .filter({ hasText: '预约：' })
    .first()
  const time = /预约：(\S+ \S{5})/.exec((await row.textContent()) ?? '')![1]
  await row.getByRole('button', { name: '操作' }).click()
  await page.getByRole('button', { name: '改约' }).click()
  const form = app.top('pages/public/services/subscribe')
  await expect(form).toContainText(time!)
  await form.getByRole('textbox').fill('客户临时外出')
  // the page has closed when the network fails, and its words are still there
  await app.fail('ModifySubscribeTime', 'garbage')
  await form.getByRole('button', { name: '确定' }).click()
  for (const text of ['请求失败，请重试！', '预约还没有保存，要重新提交吗？']) await app.agreeTo(text)
  await expect.poll(() => app.sent('ModifySubscribeTime')).toMatchObject([{ params: { subscribeTime: time } }])
  await expect(row).toContainText(time!)
})

test('a rejected order offers the list that it went to', async ({ app, page }) => {
  await app.open(pages + 'visit')
  const { row, number } = await firstOrder(app, 'visit')
  await row.getByRole('button', { name: '驳回' }).click()
  const reject = app.top(pages + 'handles/reject')
  await reject.getByRole('button', { name: '驳回到' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '客户结算' }).click()
  await reject.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '查看' }).click()
  await expect(
    app
      .top(pages + 'settlement')
      .getByRole('article')
      .filter({ hasText: number }),
  ).toContainText('驳')
  await page.goBack()
  await expect(app.top(pages + 'visit')).toBeVisible()
  await expect(row).toHaveCount(0)
})

test('a quality check is stored before the order moves on', async ({ app, page }) => {
  await app.open(pages + 'quality')
  const { row } = await firstOrder(app, 'quality')
  await row.getByRole('button', { name: '质检' }).click()
  const check = app.top(pages + 'handles/qualityop')
  await check.getByRole('button', { name: '选择' }).click()
  await app.tapRow('pages/basics/baseinfo/index', '让步接收')
  await check.getByRole('textbox', { name: '质检意见' }).fill('外壳有划痕，客户同意')
  await check.getByRole('button', { name: '保存转下步' }).click()
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(app.top(pages + 'quality')).toBeVisible()
  await expect(row).toHaveCount(0)
  expect(await app.sent('service/quality')).toMatchObject([
    { path: 'service/quality', params: { QualityStateName: '让步接收', QualityOpinion: '外壳有划痕，客户同意' } },
    { path: 'service/qualitytonext' },
  ])
})

test('files of an order stand under the type that they were added with', async ({ app, page }) => {
  await app.open(pages + 'handle')
  const { row } = await firstOrder(app, 'handle')
  await row.getByRole('button', { name: '更多' }).click()
  await page.getByRole('button', { name: '附件' }).click()
  const files = app.top(pages + 'handles/faultattach')
  await files.getByRole('button', { name: '添加附件' }).click()
  const types = app.top('pages/basics/baseinfo/index').getByRole('article')
  await types.filter({ hasText: '完工照片' }).locator('.list-row').click()
  await app.agree('去授权')
  await app.choosePictures('现场.png')
  await expect(files.getByRole('heading', { name: '完工照片' })).toBeVisible()
  await expect(files.getByRole('button', { name: '查看现场.png' })).toBeVisible()
})
