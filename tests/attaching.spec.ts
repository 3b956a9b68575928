/*
 * Drives the app through attaching signatures and pictures while their requests are refused,
 * garbled or held back. The entries of `roads` share one test: each `enter` leads up to the moment
 * of saving, and the loop then expects the same course of dialogs from all of them. Faults and
 * holds have to be set before a road is entered, since entering it already sends the request.
 */
import { expect, test, withRecord, type App } from './app'

/**
 * `more` lands behind `?d=…`, so it has to begin with "&".
 */
async function withFirst(app: App, path: string, api: string, more = '') {
  await app.open(withRecord(path, await app.firstOf(api)) + more)
}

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
      await app.sign()
      await app.agreeTo('确定要保存签名吗？')
    },
  },
  {
    what: '客户签字',
    path: 'service/sign/create',
    async enter(app) {
      await app.open('pages/services/handle')
      // The row is found by its number, taken from the back end's own list; without an order in
      // status 3 the walk ends here with an error.
      const { Collection } = await app.stored('service/list', { DataType: '工单处理' })
      const row = app.row('pages/services/handle', Collection.find(({ CurStatus }: any) => CurStatus === 3).BillId)
      await row.getByRole('button', { name: '更多' }).click()
      await app.page.getByRole('button', { name: '签字' }).click()
      await app.sign()
    },
  },
  {
    what: '附件',
    path: 'stockin/attachment/create',
    async enter(app) {
      await withFirst(app, 'pages/public/billfaultattach', 'stockin', '&modeName=stockin')
      await app.top().getByRole('button', { name: '添加图片' }).click()
      await app.agree('去授权')
      await app.choosePictures('签收单.png')
    },
  },
  {
    what: '头像',
    path: 'member/updatemyinfo',
    async enter(app) {
      await app.open('pages/public/me/face')
      await app.top().getByRole('button', { name: '更换头像' }).last().click()
      await app.agree('去授权')
      await app.choosePictures('我.png')
    },
  },
]
for (const { what, path, enter } of roads)
  test(`what ${path} attaches outlives a refusal and a lost answer`, async ({ app, page }) => {
    // The faults are used up in this order: the first save is refused, the second gets an
    // unreadable answer, and the third goes through. The texts in the loop below follow the same
    // order.
    await app.fail(path, 'error', { Msg: '系统繁忙' })
    await app.fail(path, 'garbage')
    // Holds the first save long enough for its progress text to be seen. Once released, the later
    // attempts pass without waiting.
    const release = await app.hold(path)
    await enter(app)
    await expect(page.getByText('保存中...')).toBeVisible()
    release()
    for (const failure of ['系统繁忙', '请求失败']) {
      await app.agreeTo(failure)
      // Agreeing here is what sends the same attachment again.
      await app.agreeTo(`${what}还没有保存`)
    }
    await expect(page.getByText(`${what}已保存！`)).toBeVisible()
  })

test('a picture that cannot be drawn is sent as it is', async ({ app, page }) => {
  await app.open('pages/public/feedback/create')
  await app.tap('添加图片')
  await app.agree('去授权')
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从相册选择' }).click()
  // Four bytes of plain text under an image type: no browser can decode them, yet the file must
  // appear under its own name.
  await (await chooser).setFiles([{ name: 'IMG_1.HEIC', mimeType: 'image/heic', buffer: Buffer.from('heic') }])
  await expect(app.top().getByRole('button', { name: '查看IMG_1.HEIC' })).toBeVisible()
})

test('files of an order are attached one by one, after a stop too, and their groups stay', async ({ app, page }) => {
  // Starts the order without files, so the counts below are those of this test alone.
  await app.reply('service/attachment/get', { Attachments: [] })
  await withFirst(app, 'pages/services/handles/faultattach', 'service')
  const files = app.top('pages/services/handles/faultattach')
  await files.getByRole('button', { name: '添加附件' }).click()
  await app.tapRow('pages/basics/baseinfo/index', '完工照片')
  // Keeps the first upload under way, so that there is still something to stop.
  const release = await app.hold('FileUploader')
  await app.agree('去授权')
  await app.choosePictures('前.png', '后.png')
  await page.getByRole('button', { name: '停止上传' }).click()
  release()
  // The file that was under way at the stop counts as not uploaded too, hence 2 and not 1.
  await app.agreeTo('还有 2 张图片没有上传', '重新上传')
  await expect(files.getByRole('button', { name: '查看' })).toHaveCount(2)
  const sent = await app.sent('service/attachment/create')
  // One request for each file, with one id in each, rather than a single request with two.
  expect(sent.map(({ params }) => params.FileIds.length)).toEqual([1, 1])

  for (const name of ['前.png', '后.png']) {
    await files.getByRole('button', { name: '删除' + name }).click()
    await app.agreeTo('确定要删除')
  }
  await expect(files.getByRole('button', { name: '查看' })).toHaveCount(0)
  await expect(files.getByRole('heading', { level: 2 })).toHaveText(['附件', '完工照片'])
  await expect.poll(() => app.sent('service/get')).toHaveLength(3)
})
