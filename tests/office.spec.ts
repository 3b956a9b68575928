/*
 * Walks through the office pages for projects, tasks, attendance, check-in positions, notes and
 * bills of materials as a user would. Forms send the user to other pages to choose a value and
 * take it back; the result is then checked in the list, the view or the request that was sent. The
 * phone's position is faked by a script that must be added before the page is opened. Rows are
 * found by their text at each use, so a variable such as `mine` still fits after the list is read
 * again. Cases that need a particular record get it through `app.reply`.
 */
import { encoded, expect, linesOf, rowsOf, test, type App } from './app'

const oa = 'pages/oa'

/** Where the phone is. */
const standAt = (app: App, longitude: number, latitude: number) =>
  app.page.addInitScript(
    place => {
      // Runs in the page at each load, before the app's own scripts, so the app finds these values
      // from its start. The function is sent to the browser and cannot see outer variables, which
      // is why the place is passed as an argument.
      localStorage.setItem('hasRightByLocation', 'true')
      Object.assign(window, { ombrelayDevice: { onlyWatch: true, place, permissions: { location: 1 } } })
    },
    { longitude, latitude },
  )

test('a project is ended, taken up again and has files', async ({ app }) => {
  await app.open(`${oa}/project/project`)
  const project = rowsOf(app.top(`${oa}/project/project`)).filter({ hasText: 'XM001' })
  const act = (name: string) => project.getByRole('button', { name, exact: true })
  await act('终止').click()
  await app.agree()
  // the list is read again, and shows the running ones
  await expect(project).toHaveCount(0)
  // The filter button bears the name of its current choice. The ended project is hidden under 进行中,
  // so the filter is widened to 全部 to reach it again.
  await app.top().getByRole('button', { name: '进行中' }).first().click()
  await app.top().getByText('全部', { exact: true }).click()
  await expect(project).toContainText('已终止')
  // An ended project cannot be changed; it offers to be restarted instead.
  await expect(act('修改')).toHaveCount(0)
  await act('重启').click()
  await app.agree()
  await expect(project).toContainText('进行中')
  await act('附件').click()
  await expect(app.top('pages/public/billfaultattach').getByRole('button', { name: '添加图片' })).toBeVisible()
})

test('a task is made within a project, assigned, accepted and done', async ({ app, page }) => {
  await app.open(`${oa}/task/index`)
  const list = app.top(`${oa}/task/index`)
  const form = app.top(`${oa}/task/create`)
  await list.getByRole('button', { name: '新建任务' }).click()
  await form.getByLabel('任务名称').fill('敷设冷媒管')

  // other tasks can be named once the project is known
  await form.getByRole('button', { name: '前置任务' }).click()
  await app.agreeTo('请先选择项目！')
  await app.choose(form, '所属项目', `${oa}/project/project`, 'XM001')
  await app.choose(form, '前置任务', `${oa}/task/preposetask`, '材料进场')
  await form.getByText('上级任务').click()
  await page.getByRole('dialog').getByRole('button', { name: '设备安装' }).click()
  // Choosing the parent task afterwards must leave the earlier choice of the preceding task in
  // place.
  await expect(form.getByRole('button', { name: '前置任务' })).toContainText('材料进场')
  await form.getByRole('button', { name: '保存' }).click()

  const mine = rowsOf(list).filter({ hasText: '敷设冷媒管' })
  await mine.getByRole('button', { name: '分派', exact: true }).click()
  await app.choose(app.top(`${oa}/task/assign`), '执行人', 'pages/basics/staff/staff', '周敏')
  await app.top(`${oa}/task/assign`).getByRole('button', { name: '确定' }).click()
  await expect(mine).toContainText('周敏')
  await mine.getByRole('button', { name: '接受', exact: true }).click()
  await app.agree()
  await expect(mine).toContainText('状态：进行中')

  await mine.locator('.card-bold').click()
  const view = app.top(`${oa}/task/view`)
  await expect(view).toContainText('设备安装')
  await view.getByRole('button', { name: '完成' }).click()
  await app.agree()
  await expect(view).toContainText('状态：已完成')
  await page.goBack()
  // The task was finished in the view, so the list beneath has to take over the new state by the
  // time the user is back.
  await expect(mine).toContainText('状态：已完成')
  await expect(mine.getByRole('button', { name: '取消', exact: true })).toHaveCount(0)
})

test('tasks are gathered in a cart with their amounts', async ({ app }) => {
  // With this query a tap on a row opens an editor for the amount, and the list shows a running
  // total.
  await app.open(`${oa}/task/index?cb=x&m=true`)
  const list = app.top(`${oa}/task/index`)
  await list.locator('.list-row').first().click()
  const editor = app.page.getByRole('dialog', { name: '任务' })
  await editor.getByLabel('金额').fill('120.5')
  await editor.getByRole('button', { name: '确定' }).click()
  await expect(list).toContainText('合计：120.5')
  await expect(list.getByText('空选择')).toHaveCount(0)

  await list.locator('.list-row').first().click()
  await expect(editor.getByLabel('金额')).toHaveValue('120.5')
  await editor.getByLabel('金额').fill('80')
  await editor.getByRole('button', { name: '确定' }).click()
  // A second entry for the same task replaces the first. Were it added as another one, the total
  // would be 200.5.
  await expect(list).toContainText('合计：80')
})

test('checking in takes type, place and picture, and its exception is settled', async ({ app, page }) => {
  await standAt(app, 114.3656, 30.528)
  await app.open(`${oa}/check/location`)
  const map = app.top(`${oa}/check/location`)
  const form = app.top(`${oa}/check/create`)
  await expect(map).toContainText('当前位置：武汉市洪山区珞喻路129号')
  await map.getByRole('button', { name: '去签到' }).click()
  await form.getByText('类型').click()
  await app.agree('上班签到')

  // Waiting starts before the taps, because the chooser may open as soon as '去授权' is agreed to. It
  // is awaited only after that, since nothing would open it earlier.
  const chooser = page.waitForEvent('filechooser')
  await form.getByRole('button', { name: '拍照' }).click()
  await app.agree('去授权')
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await expect(form.getByRole('img', { name: '签到照片' })).toBeVisible()
  await form.getByRole('button', { name: '签到', exact: true }).click()
  // map and form are both done with
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
  expect(await app.sent('check/list')).toEqual([])
  const [sent] = await app.sent('check/create')
  // The coordinate is one string with the longitude first, so 114.3656 and 30.528 give
  // '114.3656,30.528'. The picture is referred to by a numeric id.
  expect(sent!.params).toMatchObject({
    CheckType: '0',
    Coordinate: '114.3656,30.528',
    AttachmentIds: [expect.any(Number)],
  })

  await app.open(`${oa}/check/index`)
  const list = app.top(`${oa}/check/index`)
  const mine = rowsOf(list).filter({ hasText: '周敏' }).first()
  await expect(mine).not.toContainText('疑')
  await mine.getByRole('button', { name: '修改' }).click()
  const settling = app.top(`${oa}/check/modify`)
  await settling.getByText('考勤结果').click()
  await page.getByRole('dialog').getByRole('button', { name: '正常' }).click()
  await settling.getByRole('button', { name: '确定' }).click()
  await expect(mine).toContainText('正常')
})

test('the map is done with after a check-in that is answered without its record', async ({ app }) => {
  await standAt(app, 114.3656, 30.528)
  // The answer is a bare `true`, so closing the form and the map must not depend on getting the
  // new record back. No picture is taken here either; the type alone is enough to send.
  await app.reply('check/create', true)
  await app.open(`${oa}/check/location`)
  await app.top().getByRole('button', { name: '去签到' }).click()
  const form = app.top(`${oa}/check/create`)
  await form.getByText('类型').click()
  await app.agree('下班签退')
  await form.getByRole('button', { name: '签到', exact: true }).click()
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
})

test('a check record keeps the member and the day that only its list knows', async ({ app }) => {
  const record = { Gid: 'r1', CurStatus: 1, CheckWorkShiftName: '白班', InTime: '2026-03-02T09:18:00' }
  const day = { MemberName: '梁斌', MemberNo: 'YG017', DepartmentName: '安装部', CheckDate: '2026-03-02T00:00:00' }
  // In the list the member and the date belong to the day, and the record is nested inside it.
  // `check/get` below returns the record without them, so the view can only have them from the
  // tapped row.
  await app.reply('check/list', { Collection: [{ ...day, Gid: 'd1', CheckDeatils: [record] }], TotalCount: 1 })
  await app.reply('check/get', { ...record, Attachments: [{ Id: 1, FileName: 'a.png', DownloadUrl: '/a.png' }] })
  await app.open(`${oa}/check/index`)
  await app.tapRow(`${oa}/check/index`, '梁斌')
  const view = app.top(`${oa}/check/view`)
  await expect(view.getByRole('button', { name: '查看a.png' })).toBeVisible()
  // The `s` flag lets the dots run across line breaks. The four values must appear in this order,
  // in the view and again in the form opened from it.
  const whose = /梁斌.*YG017.*安装部.*2026-03-02/s
  await expect(view).toContainText(whose)
  await view.getByRole('button', { name: '修改' }).click()
  await expect(app.top(`${oa}/check/modify`)).toContainText(whose)
})

test('attendance is filtered by outcome and by doubt at once', async ({ app }) => {
  await app.open(`${oa}/check/index`)
  const list = app.top(`${oa}/check/index`)
  await list.getByRole('button', { name: '状态' }).click()
  await list.getByRole('button', { name: '迟到', exact: true }).click()
  await list.getByRole('button', { name: '筛选' }).click()
  await list.getByText('是否置疑').click()
  await app.agree('是')
  await list.getByRole('button', { name: '确定' }).click()
  // The lookahead rejects 迟到早退, which also begins with 迟到 but is a different outcome. '疑 迟到'
  // passes.
  const matches = async () => (await rowsOf(list).allTextContents()).map(text => /疑\s*迟到(?!早退)/.test(text))
  // Reducing the results to their distinct values demands two things at once: an empty list gives
  // [] and a single wrong row brings in false, and neither equals [true].
  await expect.poll(async () => [...new Set(await matches())]).toEqual([true])
})

test('a phone that cannot tell where it is neither checks in nor settles a position', async ({ app, page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('hasRightByLocation', 'true')
    Object.assign(window, { ombrelayDevice: { place: null, permissions: { location: 1 } } })
  })
  // Both pages share the same behaviour without a position: the button that would go on is
  // missing, and locating again is what remains.
  for (const [path, go] of [
    [`${oa}/check/location`, '去签到'],
    [`${oa}/checkposition/location`, '确定'],
  ] as const) {
    await app.open(path)
    await app.agree()
    await expect(app.top(path).locator('.place-address')).toHaveText(/^无法获取当前位置/)
    await expect(app.top(path).getByRole('button', { name: go })).toHaveCount(0)
    await expect(app.top(path).getByRole('button', { name: '重新定位' })).toBeVisible()
  }
})

test('a check-in position is kept with the place where the user stands, and corrected', async ({ app }) => {
  await standAt(app, 121.4737, 31.2304)
  await app.open(`${oa}/checkposition/index`)
  const list = app.top(`${oa}/checkposition/index`)
  const map = app.top(`${oa}/checkposition/location`)
  await list.getByRole('button', { name: '新建考勤地点' }).click()
  const form = app.top(`${oa}/checkposition/create`)
  await form.getByLabel('名称').fill('上海办事处')
  await form.getByRole('button', { name: '位置' }).click()
  await map.getByRole('button', { name: '确定' }).click()
  await expect(form).toContainText('上海市黄浦区人民大道200号')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(rowsOf(list).filter({ hasText: '上海办事处' })).toBeVisible()

  await rowsOf(list).filter({ hasText: '公司总部' }).getByRole('button', { name: '位置校正' }).click()
  const correction = app.top(`${oa}/checkposition/adjust`)
  await correction.getByRole('button', { name: '位置' }).click()
  // The same map page serves the new position and the correction, and hands the place back to
  // whichever form opened it.
  await map.getByRole('button', { name: '确定' }).click()
  await correction.getByRole('button', { name: '保存' }).click()
  // Matching an array also compares its length, so exactly one update may have been sent. The name
  // goes along although only the place was corrected.
  await expect
    .poll(() => app.sent('checkposition/update'))
    .toMatchObject([{ params: { Name: '公司总部', Coordinate: '121.4737,31.2304' } }])
})

test('a note keeps its format, and a script in it never runs', async ({ app, page }) => {
  await app.open()
  await page.evaluate(async () => {
    // Two ways for a script to run: the picture fails to load and fires `onerror`, and there is a
    // script element. Either would set `hit`.
    const Content = '<p>记得<b>带梯子</b></p><img src="x" onerror="hit = 1"><script>hit = 1</script>'
    const headers = { Authorization: 'OAuth ' + localStorage.getItem('token') }
    // Posted directly, so the markup reaches the server without passing through the editor. The
    // token is in the page's storage, which is why the app is opened first.
    await fetch('/api/notepad/create', {
      method: 'POST',
      headers,
      body: JSON.stringify({ Content, deviceType: 'Android' }),
    })
  })
  await app.open(`${oa}/notepad/index`)
  const list = app.top(`${oa}/notepad/index`)
  await rowsOf(list).filter({ hasText: '记得带梯子' }).locator('.card-bold').click()
  const view = app.top(`${oa}/notepad/view`)
  await expect(view.locator('.note-content b')).toHaveText('带梯子')

  await view.getByRole('button', { name: '修改' }).click()
  const form = app.top(`${oa}/notepad/create`)
  const text = form.locator('.ql-editor')
  await expect(text.locator('strong')).toHaveText('带梯子')
  await text.click()
  await page.keyboard.press('Control+Home')
  await form.getByRole('button', { name: '居中' }).click()
  await expect(form.getByRole('button', { name: '居中' })).toHaveAttribute('aria-pressed', 'true')
  const bold = form.getByRole('button', { name: '加粗' })
  await bold.click()
  // Typing waits until the button reports its state; otherwise the first letters could still get
  // the old format.
  await expect(bold).toHaveAttribute('aria-pressed', 'true')
  await page.keyboard.type('明天')
  await bold.click()
  await expect(bold).toHaveAttribute('aria-pressed', 'false')
  await page.keyboard.type(' 上午')
  await form.getByRole('button', { name: '保存' }).click()

  await expect(view.locator('.note-content p').first()).toHaveText('明天 上午记得带梯子')
  // Only the word typed while bold was on has joined the bold part from before; ' 上午' stays plain.
  // The `b` of the original has become `strong` on its way through the editor.
  await expect(view.locator('.note-content strong')).toHaveText(['明天', '带梯子'])
  await expect(view.locator('.note-content p').first()).toHaveCSS('text-align', 'center')
  // Checked last, after the note has been through the view, the editor and the view again.
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
})

test('the empty lines of a note show in its view, and outlast a change', async ({ app, page }) => {
  await app.open(`${oa}/notepad/index`)
  await app.tap(/新建/)
  const text = app.top(`${oa}/notepad/create`).locator('.ql-editor')
  await text.click()
  await page.keyboard.type('上午\n\n \n下午')
  await app.tap('保存')
  await app.tapRow(`${oa}/notepad/index`, '上午')
  const lines = app.top(`${oa}/notepad/view`).locator('.note-content p').filter({ visible: true })
  // The line with just a space counts as '' because the comparison trims whitespace. An empty
  // paragraph without height would not be visible and would drop out, so four lines prove that the
  // empty ones take up room.
  await expect(lines).toHaveText(['上午', '', '', '下午'])

  await app.tap('修改')
  await text.getByText('下午').click()
  await page.keyboard.type('三点')
  await app.tap('保存')
  await expect(lines).toHaveText(['上午', '', '', '下午三点'])
})

test('a picture in a note is sized and placed by touch, and shows so in the view', async ({ app, page }) => {
  const picture = `<img src="${app.server.url}/static/logo.png" width="120">`
  // Borrows the Gid of a stored note, so that saving later finds a record to update.
  const note = { Id: 1, Gid: (await app.stored('notepad/list')).Collection[0].Gid }
  await app.reply('notepad/get', { ...note, Content: `<p>铭牌</p><p>${picture}</p>` })
  await app.open(`${oa}/notepad/view?d=${encoded(note)}`)
  const view = app.top(`${oa}/notepad/view`)
  await view.getByRole('button', { name: '修改' }).click()
  const form = app.top(`${oa}/notepad/create`)
  await form.locator('.ql-editor img').tap()
  await expect(form.getByText('120 x 120')).toBeVisible()

  const { x, y } = (await form.getByRole('button', { name: '拖动调整图片大小' }).boundingBox())!
  // Playwright's own touchscreen offers taps but no drag, so the finger's moves are sent through
  // the DevTools protocol, which ties this test to Chromium.
  const finger = await page.context().newCDPSession(page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] })
  // A drag of 80 to the right widens the picture from 120 to 200, and the height keeps up with it.
  await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: x + 80, y }] })
  await expect(form.getByText('200 x 200')).toBeVisible()
  // a finger that leaves in motion flings, and the browser takes the next tap as its stop
  await finger.send('Input.dispatchTouchEvent', {
    type: 'touchEnd',
    touchPoints: [],
    timestamp: Date.now() / 1000 + 0.2,
  })
  await form.getByRole('toolbar', { name: '图片工具' }).getByRole('button', { name: '靠右' }).tap()

  // Takes the prepared answer away, so that the view reads the saved note instead of the original
  // picture.
  await page.unrouteAll()
  await form.getByRole('button', { name: '保存' }).click()
  const shown = view.locator('.note-content img')
  await expect(shown).toHaveCSS('width', '200px')
  await expect(shown).toHaveCSS('float', 'right')
  // its height follows the width that a screen has room for
  await expect(shown).not.toHaveAttribute('style', /height/)
})

// A location made of coordinates is passed on as a position with its name. Any other text is
// searched for as a keyword, with the address and the name joined by a space.
for (const [place, query] of [
  [
    { Location: '114.36,30.51', LocationName: '印刷厂' },
    { name: '印刷厂', position: '114.36,30.51' },
  ],
  [{ Location: '珞喻路312号', LocationName: '印刷厂' }, { keyword: '珞喻路312号 印刷厂' }],
])
  test(`the place ${place.Location} of a note opens on a map`, async ({ app, page }) => {
    await standAt(app, 0, 0)
    await app.open(`${oa}/notepad/view?d=${encoded(place)}`)
    await app.top().getByText('印刷厂').click()
    await page.getByText('高德地图').click()
    // The map is opened through the device, so its last call is examined. `URLSearchParams` writes
    // the comma as %2C and the space as +, and keeps the order of the keys, so the name must come
    // before the position.
    await expect
      .poll(() => page.evaluate(() => (window as any).ombrelayDevice.calls.at(-1)?.value))
      .toContain(`?${new URLSearchParams(query as Record<string, string>)}`)
  })

test('a note that is not saved is not lost by Back', async ({ app, page }) => {
  await app.open(`${oa}/notepad/create`)
  const form = app.top(`${oa}/notepad/create`)
  await form.locator('.ql-editor').fill('半句话')
  await page.goBack()
  await expect(page.getByText('记事还没有保存，确定要离开吗？')).toBeVisible()
  await app.agree('取消')
  await expect(form.locator('.ql-editor')).toHaveText('半句话')
  // The question has to come again at the second Back; having stayed once must not let the text go
  // unasked.
  await page.goBack()
  await app.agree()
  await expect(form).toHaveCount(0)
})

test('a bill of materials takes over the goods of another one and shows no money', async ({ app }) => {
  await app.open(`${oa}/projectbom/create`)
  const form = app.top(`${oa}/projectbom/create`)
  await app.choose(form, '所属项目', `${oa}/project/project`, 'XM002')
  await form.getByRole('button', { name: '引用单据' }).click()
  const bill = app.top(`${oa}/projectbom/select`).getByRole('article').first()
  await expect(bill).toContainText('BOM')
  // The number is read before the tap, because choosing the bill leads back to the form.
  const number = /BOM\d+/.exec((await bill.textContent())!)![0]
  await bill.locator('.list-row').click()
  await expect(linesOf(form).first()).toContainText(number)
  await form.getByRole('button', { name: '保存并审核' }).click()
  await expect(form).toHaveCount(0)

  await app.open(`${oa}/projectbom/index`)
  await app.top(`${oa}/projectbom/index`).locator('.list-row').first().click()
  const view = app.top(`${oa}/projectbom/view`)
  await expect(view).toContainText('已审核')
  await linesOf(view).first().click()
  const line = app.page.getByRole('dialog', { name: '查看明细' })
  await expect(line).toContainText('数量')
  // A text that has not loaded yet would pass this check as well, so it comes only after both the
  // view and the dialog have shown their content.
  for (const shown of [view, line]) await expect(shown).not.toContainText(/单价|金额|¥/)
})
