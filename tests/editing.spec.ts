/*
 * Checks how pages that edit or show a record behave while requests are under way: before the
 * record has come, while a save is waiting, and after a refusal. Requests are held with `app.hold`
 * and let go at a chosen moment, so the order of typing and answers is fixed rather than left to
 * speed. The outcome is then read from the fields and from the posted data. The loops over tables
 * make one test per entry, and `button` and `addPhoto` work on whichever page is on top.
 */
import { encoded, expect, test, withRecord, type App } from './app'

test('on a slow network, what is typed before the whole record has come stays', async ({ app }) => {
  await app.open('pages/basics/staff/staff')
  // Held once the list is open and before the form asks for the record, so the form has to start
  // from what the list's row carries.
  const release = await app.hold('member/get')
  const row = app.top('pages/basics/staff/staff').getByRole('article').first()
  await row.getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/basics/staff/create')
  await form.getByRole('textbox').first().fill('王建民')
  // Saving now would post an incomplete record, so the button must wait for the whole one. The
  // later click waits until the button is enabled.
  await expect(form.getByRole('button', { name: '保存' })).toBeDisabled()
  release()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(row).toContainText('王建民')
  const [{ params }] = await app.sent('member/update')
  // Nobody typed this field. Its presence shows that the typed name was merged into the record
  // instead of being sent alone.
  expect(params.MemberNo).toBeTruthy()
})

const button = (app: App, name: string) => app.top().getByRole('button', { name, exact: true }).first()

// The hook covers the whole file, including the test declared above it. The value is stored before
// the app's scripts run, so they find it on their first read.
test.beforeEach(({ page }) => page.addInitScript(() => localStorage.setItem('hasRightByCamera', 'true')))

/**
 * Returns once the picture can be viewed, so that a caller which goes on to release or save does
 * so with the picture already in the form.
 */
async function addPhoto(app: App, row: string) {
  await app.top().getByRole('button', { name: row }).click()
  await app.choosePictures('early.png')
  await expect(button(app, '查看early.png')).toBeVisible()
}

for (const [path, request, submit] of [
  ['pages/public/feedback/create', 'feedback/create', '提交'],
  ['pages/public/me/myinfo', 'member/updatemyinfo', '保存'],
  ['pages/systems/info/info', 'team/update', '保存'],
] as const)
  test(`${path} stands still while it saves, and a refusal finds what was typed`, async ({ app, page }) => {
    await app.open(path)
    await expect(button(app, submit)).toBeEnabled()
    const field = app.top(path).getByRole('textbox').first()
    await field.fill('不能丢')
    // The two settings work together: the request is held first and, when released, answered with
    // a refusal.
    await app.fail(request, 'error')
    const release = await app.hold(request)
    await button(app, submit).click()

    await button(app, '返回').click()
    await expect(page.getByText('正在保存，请稍候！')).toBeVisible()
    await field.focus()
    // Keys are sent to the page because `fill` would wait for an editable field. If the field is
    // locked the `x` is lost, which is why the text below must be the original without it.
    await page.keyboard.type('x')
    release()
    await app.agree()
    await expect(field).toHaveValue('不能丢')
    await expect(button(app, submit)).toBeEnabled()
  })

const storedPicture = { Id: 900, FileName: 'stored.png', DownloadUrl: '/bgimg/stored.png' }
for (const [path, read, write, row] of [
  ['pages/services/servicebill/create', 'servicebill/get', 'servicebill/update', '处理附件'],
  ['pages/installs/handles/dealwith', 'installbill/getbill', 'install/handle', '附件'],
] as const)
  test(`${path}: what is entered before the sheet has come joins it, and the row's own is not sent`, async ({
    app,
    page,
  }) => {
    // Three versions of the same field compete: one in the address, one in this record and one
    // typed. The typed one has to win, while the stored picture must stay beside the new one.
    await app.reply(read, { Id: 5, Gid: 'g', TakeSteps: '旧的', TakeStepsAttachmentsList: [storedPicture] })
    await app.reply(write, true)
    // The sheet and its layout are both kept back, so the typing and the picture below come before
    // either has arrived.
    const releases = [await app.hold(read), await app.hold('layoutclass/getl')]
    await app.open(`${path}?d=${encoded({ Id: 5, Gid: 'g', TakeSteps: '更旧的', Speding: '3天' })}`)
    await app
      .top(path)
      .getByRole('textbox', { name: /处理措施|施工小结/ })
      .fill('已更换')
    await addPhoto(app, row)
    for (const release of releases) release()

    // The wait starts before the tap, since a request sent earlier than the wait would be missed.
    const posted = page.waitForRequest(request => request.url().endsWith(write))
    await button(app, '保存').click()
    const body = (await posted).postDataJSON()
    // The stored picture keeps its id 900 and the new upload follows with a number given by the
    // server.
    expect(body).toMatchObject({ TakeSteps: '已更换', TakeStepsAttachments: [900, expect.any(Number)] })
    // `Speding` is in the address but not in the record that was read. Keys are compared, so even
    // a null value would fail.
    expect(Object.keys(body).filter(key => ['Speding', 'AttachmentIds'].includes(key))).toEqual([])
    await expect(app.top(path)).toBeHidden()
  })

for (const [api, status] of [
  ['service', 2],
  ['install', 3],
] as const)
  test(`a machine that only the ${api} list’s row still holds does not come back`, async ({ app }) => {
    const { Collection } = await app.stored(`${api}/list`, { DataType: '', PageIndex: 1, PageSize: 100 })
    const order = Collection.find((row: { CurStatus: number }) => row.CurStatus === status)
    // The order is a stored one, but its machine is replaced by one the store does not hold, as if
    // the list were out of date.
    const row = { ...order, Details: [{ Id: 9001, ProductSn1: '已删除' }] }
    const release = await app.hold(`${api}/get`)
    await app.open(`pages/${api}s/create?d=${encoded(row)}`)
    release()
    await app.top().getByText('工单模式').click()
    await app.page.getByRole('button', { name: '多机受理' }).last().click()
    await expect(button(app, '保存')).toBeEnabled()
    await button(app, '保存').click()
    // Waits for the update and demands that there is just one before its lines are read.
    await expect.poll(() => app.sent(`${api}/update`)).toHaveLength(1)
    expect(JSON.stringify((await app.lastSent(`${api}/update`)).Details)).not.toContain('已删除')
  })

test('the rights of a role cannot be ticked before they have come', async ({ app }) => {
  const release = await app.hold('role/get')
  await app.open('pages/systems/role/role')
  await app.row('pages/systems/role/role', '客服文员').getByRole('button', { name: '修改' }).click()
  const form = app.top('pages/systems/role/create')
  await expect(form.getByRole('textbox').first()).toHaveValue('客服文员')
  // A page that is still being drawn also has no search field, so the check for its absence comes
  // after the app has settled.
  await app.settled()
  await expect(form.getByPlaceholder('查找权限')).toBeHidden()
  release()
  await expect(form.getByPlaceholder('查找权限')).toBeVisible()
})

test('a step that succeeds without a record closes its page, and the list reads again', async ({ app }) => {
  const list = 'pages/customers/complaint/index'
  await app.reply('customercomplaint/handle', true)
  await app.open(list)
  await app.row(list, '待处理').getByRole('button', { name: '处理', exact: true }).click()
  const form = app.top('pages/customers/complaint/handle')
  await form.getByText('处理结果').click()
  await app.page.getByRole('button', { name: '已解决', exact: true }).click()
  await form.getByLabel('处理说明').fill('已上门致歉')
  await button(app, '确定').click()
  await expect(app.top(list)).toBeVisible()
  // One read came from opening the list and the second has to follow the handled complaint, as an
  // answer of `true` holds nothing to update the row with.
  await expect.poll(() => app.sent('customercomplaint/list')).toHaveLength(2)
})

test('a document that was never stored is shown as it came', async ({ app }) => {
  const d = encoded({ Id: 0, Gid: 'unstored', BillId: 'CG草稿' })
  await app.open(`pages/purchases/purchase/view?d=${d}`)
  await expect(app.top()).toContainText('CG草稿')
  await app.settled()
  // Asked after settling, so that a late read would be caught. An id of 0 must cause none.
  expect(await app.sent('purchase/get')).toEqual([])
})

test('an order that comes without its id is read by its key', async ({ app }) => {
  const [{ Gid, BillId }] = (await app.stored('service/list', { PageIndex: 1, PageSize: 1 })).Collection
  // The bill number is left out of the address, so it can appear only if the order was read by its
  // `Gid`.
  await app.open(`pages/services/view?d=${encoded({ Gid, CurStatus: 1 })}`)
  await expect(app.top()).toContainText(BillId)
})

test('date wheels follow a mouse: its wheel and a drag', async ({ app, page }) => {
  await app.reply('layoutclass/getl', {
    InputLayout: { UpperList: [{ InputName: 'Day', FieldName: 'Day', TitleName: '日期', InputType: 'date' }] },
  })
  await app.open(withRecord('pages/basics/shippingstyle/create', { Day: '2020-06-15' }))
  await app.top().getByText('2020-06-15').click()
  // This finds whichever year is selected at the time, so it can be used again after the wheel has
  // turned.
  const year = page.locator('.van-picker-column').first().locator('[class*=--selected]')
  await year.hover()
  const { x, y } = (await year.boundingBox())!
  await page.mouse.move(x + 20, y + 20)
  await page.mouse.down()
  // The pointer goes from 20 below the row's top to 70 above it, 90 pixels in nine steps, and that
  // turns the wheel from 2020 to 2022. One notch of the mouse wheel then adds a year.
  await page.mouse.move(x + 20, y - 70, { steps: 9 })
  await page.mouse.up()
  await expect(year).toContainText('2022')
  await page.mouse.wheel(0, 100)
  await expect(year).toContainText('2023')
  await app.agree('确认')
  await expect(app.top()).toContainText('2023-06-15')
})
