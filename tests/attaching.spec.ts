import { expect, test, type App } from './app'

async function withFirst(app: App, path: string, api: string, more = '') {
  const [record] = (await app.stored(`${api}/list`, { PageIndex: 1, PageSize: 1 })).Collection
  await app.open(`${path}?d=${encodeURIComponent(JSON.stringify(record))}${more}`)
}

async function choosePictures({ page }: App, ...names: string[]) {
  await page.getByRole('button', { name: '去授权' }).click()
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从相册选择' }).click()
  await (await choosing).setFiles(names.map(name => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) })))
}

async function sign(app: App) {
  const paper = app.top('pages/public/sign/sign')
  await paper.getByLabel('签字区域').hover({ position: { x: 80, y: 200 } })
  await app.page.mouse.down()
  await app.page.mouse.move(200, 400, { steps: 4 })
  await app.page.mouse.up()
  await paper.getByRole('button', { name: '保存' }).click()
}

const answer = (app: App, text: string, button = '确定') =>
  app.page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: button }).click()

const roads: { what: string; path: string; enter(app: App): Promise<void> }[] = [
  {
    what: '签名',
    path: 'sell/sign/create',
    async enter(app) {
      await withFirst(app, 'pages/sells/sell/view', 'sell')
      await app
        .top()
        .getByRole('button', { name: /^签字$|去重签/ })
        .click()
      await sign(app)
      await answer(app, '确定要保存签名吗？')
    },
  },
  {
    what: '客户签字',
    path: 'service/sign/create',
    async enter(app) {
      await app.open('pages/services/handle')
      const row = app.top().getByRole('article').filter({ hasNotText: '待确认' }).first()
      await row.getByRole('button', { name: '更多' }).click()
      await app.page.getByRole('button', { name: '签字' }).click()
      await sign(app)
    },
  },
  {
    what: '附件',
    path: 'stockin/attachment/create',
    async enter(app) {
      await withFirst(app, 'pages/public/billfaultattach', 'stockin', '&modeName=stockin')
      await app.top().getByRole('button', { name: '添加图片' }).click()
      await choosePictures(app, '签收单.png')
    },
  },
  {
    what: '头像',
    path: 'member/updatemyinfo',
    async enter(app) {
      await app.open('pages/public/me/face')
      await app.top().getByRole('button', { name: '更换头像' }).last().click()
      await choosePictures(app, '我.png')
    },
  },
]
for (const { what, path, enter } of roads)
  test(`what ${path} attaches outlives a refusal and a lost answer`, async ({ app, page }) => {
    await app.fail(path, 'error', { Msg: '系统繁忙' })
    await app.fail(path, 'garbage')
    const release = await app.hold(path)
    await enter(app)
    await expect(page.getByText('保存中...')).toBeVisible()
    release()
    for (const failure of ['系统繁忙', '请求失败']) {
      await answer(app, failure)
      await answer(app, `${what}还没有保存`)
    }
    await expect(page.getByText(`${what}已保存！`)).toBeVisible()
  })

test('files of an order are attached one by one, after a stop too, and their groups stay', async ({ app, page }) => {
  await app.reply('service/attachment/get', { Attachments: [] })
  await withFirst(app, 'pages/services/handles/faultattach', 'service')
  const files = app.top('pages/services/handles/faultattach')
  await files.getByRole('button', { name: '添加附件' }).click()
  await app.tapRow('pages/basics/baseinfo/index', '完工照片')
  const release = await app.hold('FileUploader')
  await choosePictures(app, '前.png', '后.png')
  await page.getByRole('button', { name: '停止上传' }).click()
  release()
  await answer(app, '还有 2 张图片没有上传', '重新上传')
  await expect(files.getByRole('button', { name: '查看' })).toHaveCount(2)
  const sent = await app.sent('service/attachment/create')
  expect(sent.map(({ params }) => params.FileIds.length)).toEqual([1, 1])

  for (const name of ['前.png', '后.png']) {
    await files.getByRole('button', { name: '删除' + name }).click()
    await answer(app, '确定要删除')
  }
  await expect(files.getByRole('button', { name: '查看' })).toHaveCount(0)
  await expect(files.getByRole('heading', { level: 2 })).toHaveText(['附件', '完工照片'])
  await expect.poll(() => app.sent('service/get')).toHaveLength(3)
})
