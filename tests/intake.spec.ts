/*
 * Fills in the intake forms for service orders and installations, and checks both the request that
 * a save sends and what the form or list shows afterwards. A device object and two rights are
 * planted before any page loads, and several tests feed machine codes through that object. Choices
 * are made in lists that cover the form, and the helpers return only once the form is on top
 * again, which the next step counts on. Some tests hold an answer back, to fix whether it arrives
 * before or after an entry or a save.
 */
import { encoded, expect, test, type App } from './app'

const create = 'pages/services/create'

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    Object.assign(window, { ombrelayDevice: { onlyWatch: true } })
    // The script runs again for each document that is loaded, so both rights are there after every
    // navigation.
    for (const right of ['Camera', 'ScanBar']) localStorage.setItem('hasRightBy' + right, 'true')
  }),
)

/** Chooses an entry of a list that lies on top of the form. */
async function pick(app: App, list: string, text: string) {
  await app.tapRow(list, text)
  // Without this wait the next step could start while the list still covers the form.
  await expect(app.top(create)).toBeVisible()
}

async function pickCustomer(app: App, name: string) {
  // The exact name fits only while no customer is chosen; afterwards the button also carries the
  // customer's name, as in "客户 城东印刷厂".
  await app.top(create).getByRole('button', { name: '客户', exact: true }).click()
  await pick(app, 'pages/basics/customer/customer', name)
}

test('an order for one machine is taken in with its photo, and its list is offered', async ({ app, page }) => {
  await app.open(create)
  const form = app.top(create)
  const save = form.getByRole('button', { name: '保存' })
  async function upload(name: string) {
    await form.getByRole('button', { name: '故障附件' }).click()
    await app.choosePictures(name)
    // The picture counts as attached once it can be viewed; a save before that could leave without
    // its id.
    await expect(form.getByRole('button', { name: '查看' + name })).toBeVisible()
  }
  await expect(form).toContainText('上门维修')

  await form.getByRole('button', { name: '机器 点击选择机器' }).click()
  await pick(app, 'pages/customers/device/index', '张秀英')
  await expect(form).toContainText('城东印刷厂')
  await expect(form).toContainText('序列号：SN')
  await save.click()
  await app.agreeTo('请输入故障描述！')
  await form.getByRole('textbox', { name: '故障描述' }).fill('卡纸')

  await upload('a.png')
  // The first save gets an unusable answer. Once its message is closed the fault must still stand,
  // so that the second save succeeds without anything being entered again.
  await app.fail('service/create', 'garbage')
  await save.click()
  await app.agree()
  await expect(form.getByRole('textbox', { name: '故障描述' })).toHaveValue('卡纸')
  await save.click()
  await expect(page.getByText('受理成功！服务工单转入"待派工"状态！')).toBeVisible()
  const params = await app.lastSent('service/create')
  // A single machine travels in the fields of the order itself, such as DeviceId, so Details is
  // empty.
  expect(params).toMatchObject({ Fault: '卡纸', Details: [], NextStepDo: { NextProcedure: '2' }, TimeLimit: 7 })
  expect(params.AttachmentIds).toHaveLength(1)
  expect(params.DeviceId).toBeGreaterThan(0)

  await page.getByRole('button', { name: '查看', exact: true }).click()
  const row = app.top('pages/services/dispatch').getByRole('article').first()
  await expect(row).toContainText('城东印刷厂')

  // a photo that is quicker than the stored order joins the one that it has
  const release = await app.hold('service/get')
  await row.getByRole('button', { name: '修改' }).click()
  await upload('b.png')
  release()
  await save.click()
  await expect(row).toBeVisible()
  const changed = await app.lastSent('service/update')
  // The stored photo comes first and the new one second, although b.png was uploaded before the
  // order had been read. A form that simply took over the stored list would lose the new id, and
  // one that kept its own would lose the old.
  expect(changed.AttachmentIds).toEqual([params.AttachmentIds[0], expect.any(Number)])
})

test('points that are entered before those of the model have come stay', async ({ app, page }) => {
  await app.open(create)
  const form = app.top(create)
  // The model is held until after the save has been tapped, so its points come as late as they
  // can. The 47 typed by hand must still be what is sent.
  const release = await app.hold('productmodel/getbyid')
  await form.getByRole('button', { name: '机器 点击选择机器' }).click()
  await pick(app, 'pages/customers/device/index', '张秀英')
  await form.getByRole('button', { name: '机器信息：' }).click()
  await page.getByRole('textbox', { name: '业绩点' }).fill('47')
  await app.agree('保存')
  await form.getByRole('textbox', { name: '故障描述' }).fill('卡纸')
  await form.getByRole('button', { name: '保存' }).click()
  release()
  expect(await app.lastSent('service/create')).toMatchObject({ Point: 47 })
})

test('three machines of one customer, two of them copied', async ({ app, page }) => {
  await app.open(create)
  const form = app.top(create)
  const sheet = page.getByRole('dialog', { name: '添加明细' })
  await pickCustomer(app, '城东印刷厂')
  await form.getByRole('button', { name: '工单模式' }).click()
  await page.getByRole('button', { name: '多机受理' }).click()

  await form.getByRole('button', { name: '机器列表' }).click()
  // Cancelling the sheet must leave no line behind, hence the count of 0 before the first real
  // line is entered.
  await sheet.getByRole('button', { name: '取消' }).click()
  await expect(form).toContainText('数量：0')
  await form.getByRole('button', { name: '机器列表' }).click()
  await sheet.getByRole('button', { name: '品牌型号' }).click()
  await app.top('pages/basics/productmodel/productmodel').getByRole('article').nth(1).locator('.card-bold').click()
  await expect(form).toBeVisible()
  await app.scan('SN-1')
  await sheet.getByRole('textbox', { name: '故障描述' }).fill('不制冷')
  await sheet.getByRole('button', { name: '确定' }).click()

  for (const sn of ['SN-2', 'SN-3']) {
    await form.getByRole('button', { name: '复制' }).first().click()
    // A copy starts without the serial number and the fault, which belong to one machine. It does
    // keep the model, as the check of ProductModelId at the end shows.
    await expect(sheet.getByRole('textbox', { name: '序列号' })).toHaveValue('')
    await expect(sheet.getByRole('textbox', { name: '故障描述' })).toHaveValue('')
    await sheet.getByRole('textbox', { name: '序列号' }).fill(sn)
    await sheet.getByRole('button', { name: '确定' }).click()
  }
  await expect(form).toContainText('数量：3')

  // A next step is chosen under one stage, and then the stage is switched back. The choice must
  // not linger: the request may hold NextProcedure '2' and nothing else in NextStepDo.
  await form.getByRole('button', { name: '处理环节' }).click()
  await page.getByRole('button', { name: '工单处理' }).click()
  await form.getByRole('button', { name: '下步处理' }).click()
  await page.getByRole('button', { name: '内部派工' }).click()
  await form.getByRole('button', { name: '处理环节' }).click()
  await page.getByRole('button', { name: '调度中心' }).click()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('受理成功！')).toBeVisible()
  await page.getByRole('button', { name: '查看', exact: true }).click()
  const row = app.top('pages/services/dispatch').getByRole('article').first()
  await row.getByRole('button', { name: '修改' }).click()
  await expect(form).toContainText('多机受理')
  await expect(form).toContainText('数量：3')

  const params = await app.lastSent('service/create')
  expect(params.NextStepDo).toEqual({ NextProcedure: '2' })
  // With several machines the serial numbers stand in the lines, and the order's own field is sent
  // empty.
  expect(params.ProductSn1).toBe('')
  expect(params.Details).toMatchObject([
    { ProductSn1: 'SN-1', Fault: '不制冷' },
    { ProductSn1: 'SN-2', Fault: '' },
    { ProductSn1: 'SN-3', Fault: '' },
  ])
  // The set drops duplicates, so a size of 1 means that all three lines carry the same model.
  expect(new Set(params.Details.map((line: any) => line.ProductModelId)).size).toBe(1)
})

test('a stored order is changed, and its row with it', async ({ app, page }) => {
  await app.open('pages/services/dispatch')
  const row = app.top('pages/services/dispatch').getByRole('article').first()
  await row.getByRole('button', { name: '修改' }).click()
  const form = app.top(create)
  // A fault that is not empty shows that the stored order has arrived; edits made earlier could
  // meet its answer halfway.
  await expect(form.getByRole('textbox', { name: '故障描述' })).not.toHaveValue('')

  await form.getByRole('button', { name: '联系人' }).click()
  const contact = page.getByRole('dialog', { name: '编辑' })
  await contact.getByRole('textbox', { name: '联系人' }).fill('值班室')
  await contact.getByRole('textbox', { name: '联系电话' }).fill('02787654321')
  await contact.getByRole('button', { name: '保存' }).click()
  await expect(form).toContainText('值班室 02787654321')

  await form.getByRole('button', { name: '机器信息：' }).click()
  await page.getByRole('dialog', { name: '编辑明细' }).getByRole('button', { name: '删除' }).click()
  // Deleting the machine empties the fault as well, so a new one has to be typed before the save.
  await expect(form.getByRole('textbox', { name: '故障描述' })).toHaveValue('')
  await form.getByRole('textbox', { name: '故障描述' }).fill('不通电')
  await form.getByRole('button', { name: '机器信息：' }).click()
  const machine = page.getByRole('dialog', { name: '编辑明细' })
  await expect(machine.getByRole('textbox', { name: '序列号' })).toBeVisible()
  // only the pop-up hears the scanner, not the form below it
  await app.scan('SN-9')
  await expect(machine.getByRole('textbox', { name: '序列号' })).toHaveValue('SN-9')
  // A scan taken by the form would look the machine up with this request. The serial number is
  // awaited first, so the scan has been handled by the time the requests are counted.
  expect(await app.sent('devicelist/list')).toHaveLength(0)
  await machine.getByRole('button', { name: '品牌类别' }).click()
  await app.top('pages/basics/baseinfo/index').getByRole('article').nth(1).locator('.card-bold').click()
  await machine.getByRole('button', { name: '保存' }).click()
  await expect(machine).toBeHidden()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(row).toContainText('值班室')
  // There is exactly one update. The contact was typed by hand, so its id is emptied and no longer
  // points to the stored person.
  expect(await app.sent('service/update')).toMatchObject([
    { params: { LinkMan: '值班室', LinkManId: '', ProductSn1: 'SN-9', NextStepDo: {}, Details: [] } },
  ])
})

for (const editor of ['the single machine', 'a line'])
  test(`a second scan in the editor of ${editor} finds another customer’s machine`, async ({ app, page }) => {
    const { Collection } = await app.stored('devicelist/list', { PageIndex: 1, PageSize: 100 })
    const [wrong] = Collection
    // The second machine differs in both customer and model, so anything left over from the first
    // scan shows up in the order.
    const right = Collection.find(
      (file: any) => file.CustomerId !== wrong.CustomerId && file.ProductModelId !== wrong.ProductModelId,
    )
    await app.open(create)
    const form = app.top(create)
    const sheet = page.getByRole('dialog', { name: '添加明细' })
    const isLine = editor === 'a line'
    if (isLine) {
      await form.getByRole('button', { name: '工单模式' }).click()
      await page.getByRole('button', { name: '多机受理' }).click()
    }
    await form.getByRole('button', { name: isLine ? '机器列表' : '机器信息：' }).click()
    for (const file of [wrong, right]) {
      await page.evaluate(code => (window as any).ombrelayDevice.read(code), file.ProductSn1)
      await sheet.getByRole('button', { name: '扫码' }).click()
      // Waits for the model of the first machine before the second scan, so the second replaces a
      // finished result and not a pending one.
      await expect(sheet.getByText(file.ProductModelName, { exact: true })).toBeVisible()
    }
    await sheet.getByRole('button', { name: '确定' }).click()
    // The two modes need different entries before they can be saved: here an order with lines gets
    // a customer of its own, and a single machine gets a fault.
    if (isLine) await pickCustomer(app, '城东印刷厂')
    else await form.getByRole('textbox', { name: '故障描述' }).fill('异响')
    await form.getByRole('button', { name: '保存' }).click()

    await expect.poll(() => app.sent('service/create')).toHaveLength(1)
    const order = await app.lastSent('service/create')
    const { ProductSn1, DeviceNo, CustomerId } = right
    // For a line the customer is checked in the line, where it stays that of the scanned machine
    // even though another one was chosen for the order.
    expect(isLine ? order.Details[0] : order).toMatchObject({ ProductSn1, DeviceNo, CustomerId })
  })

/**
 * Each entry gives a label, the codes to scan in order and the fields expected, where the first
 * argument is the machine picked from the files and the second another of the same customer.
 * DeviceId survives only if the last code belongs to the picked machine. A different known machine
 * brings its DeviceNo but no id, and an unknown code empties both.
 */
const scans: [string, (picked: any, other: any) => string[], (picked: any, other: any) => object][] = [
  ['another one', (_, b) => [b.ProductSn1], (_, b) => ({ DeviceId: '', DeviceNo: b.DeviceNo })],
  ['another one and an unknown one', (_, b) => [b.ProductSn1, 'SN-NEW'], () => ({ DeviceId: '', DeviceNo: '' })],
  ['its other number', a => [a.DeviceNo], a => ({ DeviceId: a.Id, DeviceNo: a.DeviceNo })],
  [
    'another one and itself again',
    (a, b) => [b.ProductSn1, a.ProductSn1],
    a => ({ DeviceId: a.Id, DeviceNo: a.DeviceNo }),
  ],
]
for (const [scanned, codesOf, expected] of scans)
  test(`the machine that was picked from the files, and then the scan of ${scanned}`, async ({ app, page }) => {
    const { CustomerId } = await app.firstOf('devicelist')
    const [picked, other] = (await app.stored('devicelist/list', { CustomerId })).Collection
    await app.open(create)
    const form = app.top(create)
    await form.getByRole('button', { name: '机器 点击选择机器' }).click()
    await pick(app, 'pages/customers/device/index', picked.ProductSn1)
    await form.getByRole('button', { name: '机器信息：' }).click()
    const sheet = page.getByRole('dialog', { name: '编辑明细' })
    const codes = codesOf(picked, other)
    for (const code of codes) {
      await page.evaluate(code => (window as any).ombrelayDevice.read(code), code)
      await sheet.getByRole('button', { name: '扫码' }).click()
      await expect(sheet.getByRole('textbox', { name: '序列号' })).toHaveValue(code)
    }
    await app.agree('保存')
    await form.getByRole('textbox', { name: '故障描述' }).fill('异响')
    await form.getByRole('button', { name: '保存' }).click()
    // The serial number sent is whatever was scanned last. For "its other number" that is the
    // machine's DeviceNo, so both fields then hold the same value.
    const machine = { ...expected(picked, other), ProductSn1: codes.at(-1) }
    expect(await app.lastSent('service/create')).toMatchObject(machine)
  })

test('the contact needs a customer, and travels without its id once it has been edited', async ({ app, page }) => {
  await app.open(create)
  const form = app.top(create)
  await pickCustomer(app, '城东印刷厂')
  await form.getByRole('button', { name: '客户 城东印刷厂' }).click()
  // Takes the customer away again, so that the contact has none to belong to and the form must ask
  // for one.
  await app.top().getByRole('button', { name: '空选择' }).click()
  await form.getByRole('button', { name: '联系人' }).click()
  await app.agreeTo('请先选择客户！')

  await pickCustomer(app, '城东印刷厂')
  await form.getByRole('button', { name: '联系人' }).click()
  await page.getByRole('textbox', { name: '联系电话' }).fill('02787654321')
  await app.agree('保存')
  // In this mode the order is saved here with neither a fault nor a line, which keeps the test to
  // the contact.
  await form.getByRole('button', { name: '工单模式' }).click()
  await page.getByRole('button', { name: '多机受理' }).click()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('受理成功！')).toBeVisible()
  expect(await app.lastSent('service/create')).toMatchObject({ LinkManId: '', Tel: '02787654321' })
})

test('a required contact and machine number are asked for where they can be entered', async ({ app, page }) => {
  const must = { IsMust: true, InputType: 'select' }
  const InputLayout = {
    UpperList: [
      { ...must, InputName: 'CustomerId', FieldName: 'CustomerName', TitleName: '客户' },
      { ...must, InputName: 'LinkManId', FieldName: 'LinkMan', TitleName: '联系人' },
    ],
    CenterList: [
      { ...must, InputName: 'DeviceNo', TitleName: '机器编号', InputType: 'text' },
      { InputName: 'UsePersonTel', TitleName: '使用人电话', InputType: 'text' },
    ],
  }
  await app.reply('layoutclass/getl', { InputLayout })
  await app.open(create, 'li')
  await pickCustomer(app, '城东印刷厂')
  // The first round leaves the name empty and is stopped at the contact. The second gives a name,
  // passes that check and is stopped at the next required field, the machine number.
  for (const name of ['', '周工']) {
    await app.top().getByRole('button', { name: '联系人' }).click()
    await page.getByRole('textbox', { name: '联系人' }).fill(name)
    await expect(page.getByRole('textbox', { name: '联系电话' })).toHaveValue('')
    await app.agree('保存')
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await app.tap('保存')
    await app.agreeTo(name ? '请输入机器编号！' : '请选择联系人！')
  }
  await app.top().getByText('点击填写').click()
  await page.getByRole('textbox', { name: '机器编号' }).fill('JQ77')
  await page.getByRole('textbox', { name: '使用人电话' }).fill('027')
  await app.agree()
  await app.tap('保存')
  // The phone field was shown empty to this user and never filled, yet eleven digits are sent: the
  // stored number goes along unseen.
  expect(await app.lastSent('service/create')).toMatchObject({
    LinkMan: '周工',
    Tel: expect.stringMatching(/^\d{11}$/),
    DeviceNo: 'JQ77',
    UsePersonTel: '027',
  })
})

test('an installation is taken in with a line of goods and its technician', async ({ app, page }) => {
  const path = 'pages/installs/create'
  await app.open(path)
  const form = app.top(path)
  // Index 1 is the second article of whichever list is on top, so the same helper serves the lists
  // of installation types, customers and goods.
  const pickFirst = () => app.top().getByRole('article').nth(1).locator('.card-bold').first().click()
  for (const name of ['安装方式', '客户']) {
    await form.getByRole('button', { name, exact: true }).click()
    await pickFirst()
  }
  await form.getByRole('button', { name: '工单模式' }).click()
  await page.getByRole('button', { name: '多机受理' }).click()
  await form.getByRole('button', { name: '机器列表' }).click()
  const sheet = page.getByRole('dialog', { name: '添加明细' })
  await sheet.getByRole('button', { name: '货品编号' }).click()
  await pickFirst()
  await sheet.getByRole('button', { name: '保修情况' }).click()
  await app.top().getByRole('button', { name: '空选择' }).click()
  await app.agree()
  await expect(form).toContainText('货品信息：')

  await form.getByRole('button', { name: '主负责人' }).click()
  await expect(page.getByRole('heading', { name: '选择技术员' })).toBeVisible()
  // Going back leaves the list of technicians without a choice, so the order is saved with no one
  // in charge.
  await page.goBack()
  await form.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('受理成功！安装单')).toBeVisible()
  const order = await app.lastSent('install/create')
  expect(order).not.toHaveProperty('NextStepDo')
  // The warranty was emptied with 空选择 and is sent as a single space, not as an empty string.
  expect(order.Details).toMatchObject([
    { Id: '', IsInstall: true, Point: 0, ProductModelId: ' ', WarrantyName: ' ', GoodsId: expect.any(Number) },
  ])
})

for (const Adr of ['', '新厂区二号门'])
  test(`an order of which only the key is known is changed, not taken in again, now at "${Adr}"`, async ({ app }) => {
    const { Collection } = await app.stored('service/list', { DataType: '调度派工' })
    // Only an order that has coordinates can show whether they are kept or cleared.
    const { Gid, CustomerName, Coordinates } = Collection.find((order: any) => order.Coordinates)
    await app.open(`${create}?d=${encoded({ Gid })}`)
    await expect(app.top(create)).toContainText(CustomerName)
    if (Adr) {
      await app.tap(/联系人/)
      await app.page.getByRole('dialog').getByRole('textbox', { name: '地址' }).fill(Adr)
      await app.agree('保存')
    }
    await app.top(create).getByRole('button', { name: '保存' }).click()
    // the map must not lead to the former address
    const params = { Gid, Coordinates: Adr ? '' : Coordinates }
    // One update and the stored Gid show that the order was changed in place. With the address
    // untouched the coordinates go back as stored; with a new one they are sent empty.
    await expect.poll(() => app.sent('service/update')).toMatchObject([{ params }])
  })
