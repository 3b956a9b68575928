/*
 * Drives the customer pages in a browser and checks both what they show and what they send. A test
 * opens a page through the `app` fixture, reaches that page and the ones opened on top of it by
 * path with `app.top`, and reads the recorded requests with `app.sent`. Steps inside a test build
 * on each other, because later rows, counts and requests come from records made earlier in it.
 * Prepared answers and held requests have to be in place before the tap or page load that triggers
 * the request.
 */
import { encoded, expect, linesOf, rowsOf, test } from './app'

const folder = 'pages/customers'

test('a customer is entered, given to a salesman, and has contact, machine and follow-ups', async ({ app, page }) => {
  await app.open(`${folder}/customer/index`)
  const list = app.top(`${folder}/customer/index`)
  // A locator is looked up when it is used, so the form can be named here before its page is open,
  // and the same constant serves again after going back.
  const form = app.top(`${folder}/customer/create`)

  await list.getByRole('button', { name: '新建客户' }).click()
  await expect(form.getByLabel('客户编号')).toBeDisabled()
  // This name is already taken, which is what makes the save below offer the existing customer
  // instead of storing a new one.
  await form.getByLabel('客户名称').fill('明德小学')
  await form.getByLabel('联系人').fill('覃老师')
  await form.getByLabel('联系电话').fill('13900002222')
  await form.getByRole('button', { name: '保存' }).click()

  // who has the name already is shown alone, and what was typed stays
  await page.getByText('查看详情', { exact: true }).click()
  await expect(list.getByRole('article')).toHaveCount(1)
  // The list reached from that offer is for looking at the one match, so it must not let a second
  // new customer be started from it.
  await expect(list.getByRole('button', { name: '新建客户' })).toHaveCount(0)
  await page.goBack()
  // Nothing but the name is typed again. The contact and telephone from the first attempt must
  // have survived, since the contact list and the machine form are checked for them later.
  await form.getByLabel('客户名称').fill('明德小学东校区')
  await form.getByRole('button', { name: '保存' }).click()
  // The longer name is needed here: `hasText` matches part of a text, and the shorter name would
  // find the existing customer too.
  const mine = rowsOf(list).filter({ hasText: '明德小学东校区' })
  await expect(mine).toContainText('跟进0次')

  await mine.getByRole('button', { name: '联系人组' }).click()
  await expect(rowsOf(app.top(`${folder}/customerlinkman/index`)).filter({ hasText: '覃老师' })).toBeVisible()
  await page.goBack()

  await mine.getByRole('button', { name: '分派' }).click()
  const assignment = app.top(`${folder}/customer/distribute`)
  // `choose` takes the form, the label of the field, the path of the picking page and a text of
  // the row to pick there.
  await app.choose(assignment, '业务员', 'pages/basics/staff/staff', '罗婷')
  await assignment.getByRole('button', { name: '确定' }).click()
  await mine.locator('.card-bold').click()
  await expect(app.top(`${folder}/customer/view`)).toContainText('罗婷')

  await app.open(`${folder}/device/create`)
  const machine = app.top(`${folder}/device/create`)
  await app.choose(machine, '客户', 'pages/basics/customer/customer', '明德小学东校区')
  await machine.getByLabel('序列号').fill('SN-TEST-1')
  await app.choose(machine, '品牌类别', 'pages/basics/baseinfo/index', '打印机')
  await machine.getByRole('button', { name: '保存' }).click()
  // The contact was never typed into the machine form, so it must have come along with the chosen
  // customer. Matching against an array of one also demands that exactly one create request was
  // sent.
  await expect.poll(() => app.sent('devicelist/create')).toMatchObject([{ params: { LinkMan: '覃老师' } }])
})

test('follow-ups are entered, copied and closed', async ({ app, page }) => {
  await app.open(`${folder}/track/index`)
  const customers = app.top(`${folder}/track/index`)
  await rowsOf(customers).filter({ hasText: '仁和社区医院' }).getByRole('button', { name: '跟进记录' }).click()
  const records = app.top(`${folder}/track/trackview/index`)
  const form = app.top(`${folder}/track/trackview/create`)
  // The starting number matters for the sums below: 2 records, one new and one copy make 4, and
  // the later copy brings the customer's row to 5.
  await expect(records.getByRole('article')).toHaveCount(2)

  await records.getByRole('button', { name: '新建跟踪记录' }).click()
  await form.getByLabel('跟踪内容').fill('询问打印机使用情况')
  await form.getByRole('button', { name: '保存' }).click()
  await rowsOf(records).filter({ hasText: '询问打印机使用情况' }).getByRole('button', { name: '复制新建' }).click()
  await expect(form.getByLabel('跟踪内容')).toHaveValue('询问打印机使用情况')
  await form.getByLabel('跟踪结果').fill('下周再联系')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(records.getByRole('article')).toHaveCount(4)
  // New records stand at the top, so `first()` is the one just saved and `last()` further down is
  // the oldest.
  await expect(records.getByRole('article').first()).toContainText('下周再联系')

  // the copy of one that has been followed up waits for its own next date, and needs no new query
  const asked = (await app.sent('customertrack/list')).length
  await records.getByRole('article').last().getByRole('button', { name: '复制新建' }).click()
  await form.getByLabel('跟踪结果').fill('再约一次')
  await form.getByRole('button', { name: '保存' }).click()
  await expect(records.getByRole('article').first()).toContainText('再约一次')
  expect((await app.sent('customertrack/create')).at(-1)!.params.IsTrack).toBe(false)
  expect(await app.sent('customertrack/list')).toHaveLength(asked)
  await page.goBack()

  const closed = rowsOf(customers).filter({ hasText: '仁和社区医院' })
  await expect(closed).toContainText('跟进5次')
  // The request has to be held before the tap. `hold` gives back the function that lets the answer
  // through, which keeps the row in its waiting state for as long as the checks need.
  const answer = await app.hold('closetrack')
  await closed.getByRole('button', { name: '关闭' }).click()
  await app.agree()
  // until the answer, the row takes no second tap
  await expect(page.getByText('操作中...')).toBeVisible()
  // The style is read instead of tapping again, because a Playwright click would wait for the
  // button to accept it rather than show that it does not.
  await expect(closed.getByRole('button', { name: '关闭' })).toHaveCSS('pointer-events', 'none')
  answer()
  await expect(closed).toHaveCount(0)
  await expect.poll(() => app.sent('closetrack')).toMatchObject([{ params: { ids: expect.any(String) } }])
})

test('a contract covers two machines, is audited and ended', async ({ app }) => {
  await app.open(`${folder}/contract/index`)
  const list = app.top(`${folder}/contract/index`)
  const form = app.top(`${folder}/contract/create`)
  const lines = linesOf(form)
  await list.getByRole('button', { name: '新建服务合同' }).click()

  // Machines belong to a customer, so asking for them before one is chosen must end in a message
  // and leave the form open.
  await form.getByRole('button', { name: '点击选择机器' }).click()
  await app.agreeTo('请先选择客户！')
  await app.choose(form, '客户', 'pages/basics/customer/customer', '江汉纺织集团')
  // Opens the machine page, taps the rows at these positions and confirms. Positions count within
  // the current customer's machines, so `pick(0)` means another machine once the customer has
  // changed.
  const pick = async (...at: number[]) => {
    await form.getByRole('button', { name: '点击选择机器' }).click()
    const machines = app.top(`${folder}/device/index`)
    for (const index of at) await machines.getByRole('article').nth(index).locator('.card-bold').click()
    await machines.getByRole('button', { name: '选好了' }).click()
  }
  await pick(0)
  await expect(lines).toHaveCount(1)
  // another customer has other machines
  await app.choose(form, '客户', 'pages/basics/customer/customer', '城东印刷厂')
  // The new name is awaited first, so that the empty lines are checked on a form that has already
  // taken the other customer.
  await expect(form).toContainText('城东印刷厂')
  await expect(lines).toHaveCount(0)
  await pick(0)
  // the one that is there already is not covered twice
  await pick(0, 1)
  // The first pick gave one line and the second adds one for position 1. Three lines would mean
  // that position 0 was added again.
  await expect(lines).toHaveCount(2)

  const editor = app.page.getByRole('dialog', { name: '机器' })
  await lines.first().click()
  await editor.getByText('免维修费').click()
  await editor.getByRole('button', { name: '确定' }).click()
  await expect(lines.first()).toContainText('免维修费')
  // The same editor serves a new line. Confirming it without a brand is refused, and closing it
  // must leave no line behind, so the quantity below is still 2.
  await form.getByRole('button', { name: '添加一条' }).click()
  await editor.getByRole('button', { name: '确定' }).click()
  await app.agreeTo('请选择品牌！')
  await editor.getByRole('button', { name: '关闭' }).click()
  await expect(form).toContainText('数量：2')

  await app.choose(form, '合同类型', 'pages/basics/baseinfo/index', '全包维保')
  // Both wheels are confirmed as they open, so the contract takes the dates they offer.
  for (const day of ['起始日期', '终止日期']) {
    await form.getByText(day).click()
    await app.agree('确认')
  }
  await form.getByRole('button', { name: '保存并审核' }).click()
  const mine = list.getByRole('article').first()
  await expect(mine).toContainText('执行中')
  await mine.locator('.card-bold').click()
  await expect(app.top(`${folder}/contract/view`)).toContainText('机器数： 2')
  await app.page.goBack()
  // Role names match in part unless `exact` is set, so a button whose name merely contains this
  // word would otherwise be found as well.
  await mine.getByRole('button', { name: '终止', exact: true }).click()
  await app.agree()
  await expect(mine).toContainText('已终止')
})

test('a maintenance visit is dispatched from its view page and leaves the open ones', async ({ app, page }) => {
  await app.open(`${folder}/maintenance/index`)
  const list = app.top(`${folder}/maintenance/index`)
  const plan = rowsOf(list).filter({ hasText: '南湖幼儿园' })
  await plan.locator('.card-bold').click()
  const view = app.top(`${folder}/maintenance/view`)
  await view.getByRole('button', { name: '分派' }).click()
  const dispatch = app.top(`${folder}/maintenance/dispatch`)
  await dispatch.getByRole('button', { name: '确定' }).click()
  await app.agreeTo('请选择技术员！')
  await dispatch.getByRole('button', { name: '技术员' }).click()
  const people = app.top('pages/basics/staff/selectedtec')
  await people.getByRole('article').first().locator('.card-bold').click()
  await people.getByRole('button', { name: '选好了' }).click()
  await dispatch.getByRole('button', { name: '确定' }).click()
  // The view page has to take on the new status by itself, as it was not reopened after the
  // dispatch.
  await expect(view).toContainText('已派工')
  await expect(view.getByRole('button', { name: '分派' })).toHaveCount(0)
  await page.goBack()
  // A list that is still empty would satisfy the zero count below at once, so a visible row is
  // awaited first.
  await expect(rowsOf(list).first()).toBeVisible()
  await expect(plan).toHaveCount(0)

  const cancelled = rowsOf(list).filter({ hasText: '城东印刷厂' }).first()
  // The number is taken before cancelling, because `cancelled` is looked up anew on use and would
  // point at the customer's next row afterwards. `count()` does not wait, which works here since
  // the rows are already on screen.
  const count = await rowsOf(list).filter({ hasText: '城东印刷厂' }).count()
  await cancelled.getByRole('button', { name: '取消' }).click()
  await app.agree()
  await expect(rowsOf(list).filter({ hasText: '城东印刷厂' })).toHaveCount(count - 1)
})

test('a complaint is handled', async ({ app }) => {
  await app.open(`${folder}/complaint/index`)
  const list = app.top(`${folder}/complaint/index`)
  const complaint = rowsOf(list).filter({ hasText: '待处理' }).first()
  await complaint.getByRole('button', { name: '处理', exact: true }).click()
  const form = app.top(`${folder}/complaint/handle`)
  await form.getByText('处理结果').click()
  await app.page.getByRole('button', { name: '已解决', exact: true }).click()
  await form.getByLabel('处理说明').fill('已上门致歉')
  await form.getByRole('button', { name: '确定' }).click()
  // `complaint` is found by its pending status and stops matching once handled, so the result is
  // read from the top row of the whole list.
  const first = list.getByRole('article').first()
  await expect(first).toContainText('已处理')
  await expect(first.getByRole('button', { name: '修改' })).toHaveCount(0)
})

test('a place is settled on the map and can be moved', async ({ app, page }) => {
  // The script runs before those of the page, so the device's position and permission are there
  // when the map page starts. Added after `open`, it would come too late for that load.
  await page.addInitScript(() => {
    const place = { longitude: 114.36, latitude: 30.53 }
    Object.assign(window, { ombrelayDevice: { onlyWatch: true, place, permissions: { location: 1 } } })
  })
  const path = `${folder}/customer/location`
  await app.open(path)
  await app.agree('去授权')
  await expect(app.top(path)).toContainText('坐标：114.36,30.53')
  await page.locator('iframe').click({ position: { x: 40, y: 60 } })
  // The tap near the left edge of the map must move the point west, from 114.36 to 114.35. The
  // text is matched in part, which leaves the further digits free.
  await expect(app.top(path)).toContainText('坐标：114.35')
  await app.top(path).getByRole('button', { name: '确定' }).click()
  await expect(app.top(path)).toHaveCount(0)
})

test("a customer's address is settled on the map, which starts at what was typed", async ({ app, page }) => {
  await app.open(`${folder}/customer/create`)
  const form = app.top(`${folder}/customer/create`)
  const map = app.top(`${folder}/customer/location`)
  const address = form.getByRole('textbox', { name: '地址' })
  // The space and the ampersand are deliberate test input: an ampersand put unencoded into a page
  // address would end the value there, and the map would show half of what was typed.
  await address.fill('光谷路1号 A&B座')
  await form.getByRole('button', { name: '选择地址' }).click()
  await expect(map).toContainText('当前位置：光谷路1号 A&B座')
  await page.locator('iframe').click({ position: { x: 40, y: 60 } })
  // The street found for the tapped point has to be on the page before confirming, or the typed
  // address could be handed back.
  await expect(map).toContainText('珞喻路')
  await map.getByRole('button', { name: '确定' }).click()
  await expect(address).toHaveValue(/珞喻路/)
})

test('a dispatched plan shows before it has been read again', async ({ app }) => {
  await app.open(`${folder}/maintenance/index`)
  await app.tapRow(`${folder}/maintenance/index`, '南湖幼儿园')
  const view = app.top(`${folder}/maintenance/view`)
  await expect(view).toContainText(/保养日期\s*\d{4}-\d\d-\d\d/)
  await view.getByRole('button', { name: '分派' }).click()
  const { gid } = await app.lastSent('maintenanceallot/get')
  await app.reply('maintenanceallot/dispatch', [{ Gid: gid, CurStatus: 1, CurStatusName: '已派工' }])
  // The release function is dropped, so a second read of the plan gets no answer in this test. The
  // new status can then come from nothing but the answer to the dispatch.
  await app.hold('maintenanceallot/get')
  const dispatch = app.top(`${folder}/maintenance/dispatch`)
  await app.choose(dispatch, '技术员', 'pages/basics/staff/selectedtec', '')
  await app.top().getByRole('button', { name: '选好了' }).click()
  await dispatch.getByRole('button', { name: '确定' }).click()
  await expect(view).toContainText('已派工')
  await expect(view.getByRole('button', { name: '分派' })).toHaveCount(0)
})

// Makes one test per pair. The page folder and the name used in requests differ, so both are
// listed.
for (const [list, api] of [
  ['complaint', 'customercomplaint'],
  ['maintenance', 'maintenanceallot'],
])
  test(`a ${list} row without a status claims none`, async ({ app }) => {
    // A null status must not be treated like the first open status, which would give the row one
    // of the two labels ruled out below.
    await app.reply(`${api}/list`, { Collection: [{ Id: 1, CustomerName: '甲方', CurStatus: null }], TotalCount: 1 })
    await app.open(`${folder}/${list}/index`)
    await expect(app.row(`${folder}/${list}/index`, '甲方')).not.toContainText(/待处理|待派工/)
  })

test('a clerk barred from telephone numbers keeps the row of a plan, and sees no number on a contract', async ({
  app,
}) => {
  const d = encoded({ LinkMan: '覃老师', Tel: '13900001111' })
  // The layout asks for the telephone field and the record carries a number, so its absence below
  // cannot be due to missing data.
  const CenterList = ['LinkMan', 'Tel'].map(InputName => ({ InputName, TitleName: InputName, InputType: 'text' }))
  await app.reply('layoutclass/getl', { InputLayout: { CenterList } })
  for (const kind of ['contract', 'maintenance']) {
    await app.open(`${folder}/${kind}/view?d=${d}`, 'li')
    await expect(app.top()).toContainText('覃老师')
    await expect(app.top()).not.toContainText('13900001111')
  }
  // This follows the loop, so it looks at the maintenance page opened last. The label is in
  // neither the layout nor the record above, and it has to stay although the number is withheld.
  await expect(app.top()).toContainText('联系电话')
})

test('a stopped customer can be picked from the files', async ({ app }) => {
  const list = `${folder}/customer/index`
  await app.reply('customerlist/list', { Collection: [{ Id: 1, Name: '旧客户', IsStopUse: true }], TotalCount: 1 })
  // With `cb` in the address a tap on the row picks the customer, and the list gives way to the
  // staging page. A refused pick would leave the list on top.
  await app.open(`${list}?cb=picked`)
  await app.tapRow(list, '旧客户')
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
})
