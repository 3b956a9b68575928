/*
 * Drives pages in a browser and checks what a link, the content of a notice or a user without
 * certain permissions can bring about. The tests plant answers or permissions, or read a stored
 * record, then open a page, mostly with a record encoded in its address. They act on the form as a
 * user would and compare the request it sends, or the page itself, with what was there before. A
 * value hidden from the user must go back as it was stored unless a new one was typed.
 */
import { encoded, expect, test } from './app'

test('a link cannot choose the operation that a page calls', async ({ app, page }) => {
  await app.open()
  const requests: string[] = []
  // Attached after the app has opened, so its own start-up requests are left out, and before the
  // first link, so none of theirs is missed.
  page.on('request', request => requests.push(request.url()))
  // Decoded, the first modeName reads notepad/delete?ids=1&x=, so anything a page appended to it
  // would end up as the value of x.
  for (const link of [
    'public/billfaultattach?modeName=notepad%2Fdelete%3Fids%3D1%26x%3D',
    `public/approval?baseApi=notepad%2Fdelete%3F&d=${encoded({ Gid: 'g', BillId: 'CG001' })}`,
    'basics/baseinfo/index?api=notepad/delete',
    'basics/basicclass/basicclass?api=..%2Fnotepad',
  ]) {
    // The addresses differ only behind the #, and going from one to the next directly would not
    // load the document anew.
    await page.goto('about:blank')
    await page.goto(`${app.server.url}/#/pages/${link}`)
    await expect(page.getByText('链接无效，无法打开！')).toBeVisible()
    await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
  }
  // Only the path is searched, so a request to /api/notepad/delete would fail the test, while a
  // script under /assets/ with that word in its name does not.
  expect(requests.filter(url => /notepad/.test(new URL(url).pathname) && !url.includes('/assets/'))).toEqual([])
})

test('a link cannot make a new record take the place of a stored one', async ({ app }) => {
  const { Id, Gid, Name } = await app.firstOf('shippingstyle')
  await app.open(`pages/basics/shippingstyle/create?p=${encoded({ Id, Gid, Name: '顶替' })}`)
  // Shows that the record in the link was read; a page that ignored it would pass the check of the
  // keys below for no reason.
  await expect(app.top().getByRole('textbox').first()).toHaveValue('顶替')
  await app.tap('保存')
  await expect(app.top('pages/tabbar/staging/staging')).toBeVisible()
  expect(await app.stored('shippingstyle/get', { gid: Gid })).toMatchObject({ Name })
  const sent = await app.lastSent('shippingstyle/create')
  expect([sent.Id, sent.Gid]).toEqual([undefined, undefined])
})

test('a notice keeps its formats, and nothing that could leave its box', async ({ app }) => {
  const kept =
    '<p style="text-align: center" class="ql-indent-1"><b>停电</b><a href="https://a.example/">详情</a></p>' +
    '<table><tbody><tr><td colspan="2">周六</td></tr></tbody></table>'
  // Each pair holds what is written and what may be shown. In the second, the button goes but its
  // text stays, the input goes entirely, and the div loses its attributes.
  const cases = [
    ['<img alt="图" usemap="#m"><map name="m"><area href="https://a.example/"></map>', '<img alt="图">'],
    ['<button popovertarget="p">看</button><div popover id="p"><input type="password"></div>', '看<div></div>'],
    ['<dialog open>登录</dialog><label for="x">点</label><svg><a href="#/pages/a"></a></svg>', '登录点'],
    ['<a href="javascript:alert(1)" onclick="alert(1)" data-page="x">甲</a><style>*{}</style>', '<a>甲</a>'],
    [kept, kept],
  ]
  const notice = { Id: 1, Gid: 'g', Title: '通知', Content: cases.map(([written]) => written).join('') }
  await app.reply('notice/get', notice)
  await app.open(`pages/public/notice/view?d=${encoded(notice)}`)
  expect(await app.top().locator('.rich-text').innerHTML()).toBe(cases.map(([, shown]) => shown).join(''))
})

test('only a link with an address leaves a notice', async ({ app, page }) => {
  // An init script runs before the page's own, so the object is in place when the app starts.
  await page.addInitScript(() => Object.assign(window, { ombrelayDevice: { onlyWatch: true } }))
  const notice = { Id: 1, Gid: 'g', Content: '<a>甲</a> <a href="">乙</a> <a href="https://a.example/">丙</a>' }
  await app.reply('notice/get', notice)
  await app.open(`pages/public/notice/view?d=${encoded(notice)}`)
  for (const text of '甲乙丙') await app.top().getByText(text).click()
  // An array must match in length too, so a call made by either of the first two links would fail
  // this.
  expect(await page.evaluate(() => (window as any).ombrelayDevice.calls)).toMatchObject([
    { value: 'https://a.example/' },
  ])
})

test('who is barred from numbers and prices changes a sales return, and both stay as they were', async ({ app }) => {
  const { Collection } = await app.stored('sellreturn/list', { CurStatus: 0 })
  const before = {
    ...(await app.stored('sellreturn/get', { gid: Collection[0].Gid })),
    Tel: '13900004711',
    PreMoney: 47,
  }
  await app.dev('set', { user: 'li', permissions: ['xs_th_xg', 'sj_jz_cktelno', 'sj_jz_ckckj'] })
  await app.reply('sellreturn/get', before)
  // Held so that the first number is typed before the stored record arrives.
  const release = await app.hold('sellreturn/get')
  await app.open(`pages/sells/return/create?d=${encoded({ Id: before.Id, Gid: before.Gid })}`, 'li')
  const form = app.top()
  const tel = form.getByRole('textbox', { name: '联系电话' })
  await tel.fill('027')
  release()
  await expect(form.getByText('退款方式')).toBeVisible()
  // A count of 0 also holds for a form that is still empty, hence the wait for the other label
  // first.
  await expect(form.getByText('本次退款')).toHaveCount(0)
  await tel.clear()
  await expect(tel).toHaveValue('')
  await tel.fill('028')
  await tel.clear()
  await form.getByRole('button', { name: '保存', exact: true }).click()
  // An emptied field sends the stored number, not an empty one, and there is exactly one update.
  await expect
    .poll(() => app.sent('sellreturn/update'))
    .toMatchObject([{ params: { Tel: '13900004711', PreMoney: 47 } }])
})

for (const [folder, api] of [
  ['receive/send', 'send'],
  ['customers/complaint', 'customercomplaint'],
  ['customers/device', 'devicelist'],
])
  test(`who is barred from numbers gives the contact of a ${api} another one`, async ({ app }) => {
    const { Id, Gid } = await app.firstOf(api, api === 'devicelist' ? {} : { CurStatus: 0 })
    await app.reply(`${api}/get`, { ...(await app.stored(`${api}/get`, { gid: Gid })), Tel: '13900004711' })
    await app.open(`pages/${folder}/create?d=${encoded({ Id, Gid })}`, 'li')
    const tel = app.top().getByRole('textbox', { name: '联系电话' })
    await expect(tel).toHaveAttribute('placeholder', '不显示，可重新输入')
    await expect(tel).toHaveValue('')
    await tel.pressSequentially('02787654321')
    await app.tap('保存')
    expect(await app.lastSent(`${api}/update`)).toMatchObject({ Tel: '02787654321' })
  })

test('a dispatch sheet takes a fee and a number from who may see neither', async ({ app }) => {
  // The fee and the end of the number share the digits 4711, so one pattern finds either of them
  // on the page.
  const sheet = { Id: 1, Gid: 'g', TakeSteps: '换件', Mileage: 12, TrafficFee: 4711, VisitTel: '13900004711' }
  const UpperList = [
    { InputName: 'Mileage', TitleName: '里程', InputType: 'decimal' },
    { InputName: 'TrafficFee', TitleName: '交通费', InputType: 'decimal' },
    { InputName: 'VisitTel', TitleName: '现场电话', InputType: 'text' },
  ]
  await app.reply('layoutclass/getl', { InputLayout: { UpperList } })
  await app.reply('servicebill/get', sheet)
  await app.dev('set', { user: 'wang', permissions: ['fw_pgd_xg', 'fw_pj_noprice', 'sj_jz_cktelno'] })
  await app.open(`pages/services/servicebill/view?d=${encoded(sheet)}`, 'wang')
  await expect(app.top()).toContainText('里程')
  await expect(app.top()).not.toContainText(/4711|交通费|现场电话/)

  await app.tap('修改')
  const field = (name: string) => app.top().getByRole('textbox', { name })
  await expect(field('里程')).toHaveValue('12')
  await expect(field('现场电话')).toHaveValue('')
  await expect(field('交通费')).toHaveValue('')
  await field('交通费').fill('30.50')
  // Leaving the fee field turns 30.50 into 30.5; the number is only focused, so its stored value
  // is sent.
  await field('现场电话').focus()
  await expect(field('交通费')).toHaveValue('30.5')
  await app.tap('保存')
  expect(await app.lastSent('servicebill/update')).toMatchObject({ TrafficFee: 30.5, VisitTel: '13900004711' })
})

test('who may not see what a shipment cost leaves it as it was, or enters it', async ({ app }) => {
  const { Collection } = await app.stored('send/list', { CurStatus: 0 })
  const style = await app.firstOf('shippingstyle')
  await app.dev('set', { user: 'wang', permissions: ['fh_r2', 'sj_jz_ckjhj'] })
  // Each row holds the position of the note, what is typed and the postage expected: nothing typed
  // keeps 4711, and 12.50 is sent as the number 12.5.
  for (const [at, typed, Postage] of [
    [0, '', 4711],
    [1, '12.50', 12.5],
  ] as const) {
    const { Gid } = Collection[at]
    const note = { Gid, ShippingStyleId: style.Id, ShippingStyleName: style.Name, PostNo: 'SF1', Postage: 4711 }
    await app.open(`pages/receive/send/confirm?d=${encoded(note)}`, 'wang')
    const postage = app.top().getByRole('textbox', { name: '邮资' })
    await expect(postage).toHaveValue('')
    await postage.fill(typed)
    await app.tap('确定')
    // Polls because in the second round the last request may still be that of the first note.
    await expect.poll(() => app.lastSent('send/sndconfirm')).toMatchObject({ gids: [Gid], Postage })
  }
})

test('a birthday of long ago can be entered', async ({ app, page }) => {
  await app.open('pages/basics/staff/create')
  const row = app.top().locator('[data-field~=Birthday]')
  await row.click()
  // A dispatched event skips the checks for visibility, which a year far from the current one
  // might not pass.
  await page.getByText('1965年').dispatchEvent('click')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(row).toContainText('1965-')
})
