/*
 * Mounts the form on a reactive record, works it through its DOM like a user, and compares the
 * record and the emitted events. Picker pages do not open: a tap queues the request in opened, and
 * the test answers it with the JSON a picker would return. Requests to the server are logged in
 * asked and answered from answers. These logs are emptied before each test, whereas answers keeps
 * its entries until they are overwritten.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive, ref, type App } from 'vue'
import { sltServiceItemClass } from '@/common/globals'
import type { FieldName, LooseRec } from '@/common/types'
import { store } from '@/platform/store'
import type { Opening } from '@/shell/stack'
import { pageKey } from '@/shell/usePage'
import { formIsReady, formItem as fieldItem, type FormItem } from '.'
import TabForm from './TabForm.vue'

/**
 * vi.mock is moved above the imports, so the list its factory refers to has to be hoisted as well.
 */
const { opened } = vi.hoisted(() => ({ opened: [] as { target: string; answer(json?: string | null): void }[] }))
vi.mock(import('@/shell/stack'), async original => ({
  ...(await original()),
  openPage: (target, answer) => opened.push({ target, answer: answer! }) > 0,
}))

/**
 * Keyed by path without the query. A path with no entry still succeeds, with undefined as its
 * data.
 */
const answers: Record<string, unknown> = {}
const asked: string[] = []
const events: unknown[][] = []
let app: App | undefined

beforeEach(() => {
  // Emptied in place, because the stubs and listeners hold on to these very arrays.
  opened.length = asked.length = events.length = 0
  vi.stubGlobal('fetch', async (address: string) => {
    const path = address.replace(/^.*\/api\//, '')
    asked.push(path)
    return { status: 200, json: async () => ({ IsError: false, Data: answers[path.split('?')[0]!] }) }
  })
})
afterEach(() => app?.unmount())

/** Also with made-up names. */
const formItem = (name: string, ...more: [string, string?, Partial<FormItem>?]) => fieldItem(name as FieldName, ...more)

const events$ = ['ModelToValue', 'CustomerChange', 'checkBoxClick', 'costModeChange', 'calcClearZero']

/**
 * The returned Model is the same reactive object the form works on, so a test can both read it and
 * change it from outside. Rows are found by the first one whose text contains the title, so titles
 * in a layout should not contain each other.
 */
function mount(layouts: unknown, record: LooseRec, targetType = '') {
  const Model = reactive(record)
  const listeners = events$.map(name => [
    'on' + name[0]!.toUpperCase() + name.slice(1),
    (...a: unknown[]) => events.push([name, ...a]),
  ])
  const root = document.body.appendChild(document.createElement('div'))
  app = createApp(TabForm, { layouts, Model, targetType, ...Object.fromEntries(listeners) })
  app.provide(pageKey, { popups: [], isTop: ref(true), isHeld: ref(false) } as unknown as Opening)
  const form = app.mount(root) as InstanceType<typeof TabForm>
  const row = (title: string) =>
    [...root.querySelectorAll<HTMLElement>('.form-row')].find(one => one.textContent!.includes(title))!
  return { Model, form, root, row, input: (title: string) => row(title).querySelector('input')! }
}

/**
 * Leaves the field focused on purpose: the text is not settled into a number until the field is
 * left or formIsReady is called. Focus works only because mount attaches the root to the document.
 */
function type(field: HTMLInputElement, text: string) {
  field.focus()
  field.value = text
  field.dispatchEvent(new Event('input'))
}
/**
 * Answers the page opened last, and may do so repeatedly: a second pick needs no second tap.
 */
const pick = (answer: LooseRec) => opened.at(-1)!.answer(JSON.stringify(answer))
/**
 * A timer runs after the promise steps already queued, which is enough for the stubbed fetch to
 * deliver.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

// Full-width digits and stops are read as plain ones, and a thousands comma is dropped. Text
// without a number becomes empty, not 0. The card-length number stays text because it exceeds
// 2^53, beyond which a double would change its last digits.
test.each([
  ['12.50', 12.5],
  ['１２。５', 12.5],
  ['1,200', 1200],
  ['-3', -3],
  ['0', 0],
  ['米', ''],
  ['', ''],
  ['6222020200112233445', '6222020200112233445'],
])('a number typed as "%s" is text until the field is left', (text, number) => {
  const { Model, input } = mount([formItem('Price', '单价', 'decimal')], { Price: 5 })
  type(input('单价'), text)
  expect(Model.Price).toBe(text)
  expect(formIsReady(Model)).toBe(true)
  expect(Model.Price).toBe(number)
})

test('saving names the first missing field only, and what leaving a field settles comes before it', async () => {
  const layouts = [
    formItem('ClearZero', '抹零', 'decimal'),
    ...['甲', '乙'].map(t => formItem(t, t, 'text', { IsMust: true })),
  ]
  const { Model, input } = mount(layouts, { ClearZero: '' }, 'receivable')
  type(input('抹零'), '0.5')
  expect(formIsReady(Model, layouts)).toBe(false)
  expect(events).toEqual([['calcClearZero']])
  // A second attempt must not stack another message. The search below collects every match in the
  // body, so a repeated one would show up as a second element.
  expect(formIsReady(Model, layouts)).toBe(false)
  const shown = () => document.body.textContent!.match(/请输入.！/g)
  await vi.waitUntil(shown, 10_000)
  expect(shown()).toEqual(['请输入甲！'])
  // Closes the message so that its text does not remain in the body for the tests that follow.
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
})

test('a picked customer brings its contact; the empty choice takes it away again', () => {
  const { Model, row } = mount([formItem('CustomerId', '客户', 'select')], { CustomerId: '', LinkManId: 3 }, 'stockout')
  row('客户').click()
  expect(opened[0]!.target).toContain('/pages/basics/customer/customer?cb=TabFormSltData')
  // SellerId 0 means no seller, so it must not appear in the record; toEqual below would report
  // it. CusType is 1 although the answer does not name one.
  pick({ Id: 8, Gid: 'g8', Name: '宏远', LinkMan: '李', Tel: '139', Adr: '沪', LinkManId: 4, SellerId: 0 })
  expect(Model).toEqual({
    CustomerId: 8,
    CustomerName: '宏远',
    CustomerGid: 'g8',
    CusType: 1,
    LinkMan: '李',
    Tel: '139',
    Adr: '沪',
    LinkManId: 4,
  })
  pick({ Id: '', Name: '空选择' })
  expect(Model).toMatchObject({
    CustomerId: '',
    CustomerName: '',
    CusType: 1,
    LinkMan: '',
    LinkManId: 4,
    CustomerGid: 'g8',
  })
  expect(events.map(([name]) => name)).toEqual(['ModelToValue', 'ModelToValue'])
  // A null answer brings no choice, so neither event nor change follows.
  opened[0]!.answer(null)
  expect(events).toHaveLength(2)
})

test('what a customer brought leaves with him, what was there or was chosen since stays', () => {
  const layouts = [formItem('CustomerId', '客户', 'select'), formItem('SellerId', '业务员', 'select')]
  const { Model, row } = mount(layouts, { CustomerClassId: 5, CustomerClassName: '工厂' }, 'sell')
  const choose = (title: string, answer: LooseRec) => {
    row(title).click()
    pick(answer)
  }
  const first = { Id: 1, Name: '甲', CustomerClassId: 6, CustomerClassName: '学校', SellerId: 7, SellerName: '高' }
  const second = { ...first, Id: 2, CustomerClassId: 5, CustomerClassName: '工厂' }
  const none = { Id: 3, Name: '乙' }
  // The class goes from 5 to 6, then to the 5 of the second customer, and back to the 5 that was
  // there before any customer. Seller 7 came with a customer and goes with him. In the next round
  // seller 8 is chosen by hand after customer 1 brought 7, so it stays when he leaves, while the
  // class again returns from 6 to 5.
  for (const customer of [first, second, none]) choose('客户', customer)
  expect(Model).toMatchObject({ CustomerClassId: 5, CustomerClassName: '工厂', SellerId: undefined })
  choose('客户', first)
  choose('业务员', { Id: 8, Name: '罗' })
  choose('客户', none)
  expect(Model).toMatchObject({ CustomerClassId: 5, SellerId: 8, SellerName: '罗' })
})

test('open balances follow the counterpart that stands in the record', async () => {
  const { Model, row } = mount([formItem('CustomerId', '往来单位', 'select')], {}, 'receivable')
  answers['arrearage/get'] = { Total: 7 }
  row('往来单位').click()
  pick({ Id: 1, Name: '甲', CusType: 2 })
  // Picked before the first balance has arrived. Both requests go out, but only the answer for
  // customer 2, who now stands in the record, may raise CustomerChange; hence a single event.
  pick({ Id: 2, Name: '乙', CusType: 2 })
  expect(events).toHaveLength(2)
  await settled()
  expect(asked).toEqual(['arrearage/get?CusType=2&CustomerId=1', 'arrearage/get?CusType=2&CustomerId=2'])
  expect(events.filter(([name]) => name === 'CustomerChange')).toEqual([['CustomerChange', { Total: 7 }]])
  pick({ Id: '', Name: '空选择' })
  expect(Model.CusType).toBe('')
  // Taking the counterpart away needs no request: CustomerChange comes at once and without a
  // balance, just before the last event.
  expect(events.at(-2)).toEqual(['CustomerChange'])
})

test('the department follows the operator, the task its project', async () => {
  const layouts = [formItem('OperatorId', '经办人', 'select'), formItem('ProjectId', '项目', 'select')]
  const { Model, row } = mount(layouts, { DepartmentId: '', TaskId: 5, TaskName: '布线' }, 'stockin')
  answers['member/getmemberbaseinfo'] = { DepartmentId: 3, DepartmentName: '仓储部' }
  row('经办人').click()
  pick({ Id: 9, Gid: 'm9', Name: '周' })
  row('项目').click()
  pick({ Id: 6, Name: '地铁' })
  await settled()
  // The empty department is filled from the operator's own data. Task 5 belonged to the former
  // project, so a new project must clear both its Id and its name.
  expect(Model).toMatchObject({
    DepartmentId: 3,
    DepartmentName: '仓储部',
    ProjectId: 6,
    ProjectName: '地铁',
    TaskId: '',
    TaskName: '',
  })
})

// The layout entry supplies the picker and a follow-up step, here emptying Price. This picker
// answers with id and text instead of Id and Name, and both still end up in ClassId and ClassName.
// The second row depends on ClassId, so it is absent until the pick and appears with the next
// redraw.
test('a form written here brings its own pickers and choices', async () => {
  const layouts = [
    formItem('ClassId', '分类', 'select', { pick: sltServiceItemClass, picked: r => (r.Price = '') }),
    formItem('State', '状态', 'text', { options: [{ value: 0, text: '启用' }], when: (r: LooseRec) => r.ClassId }),
  ]
  const { Model, row } = mount(layouts, { Price: 3, State: 0 })
  expect(row('状态')).toBeUndefined()
  row('分类').click()
  pick({ id: 5, text: '清洗' })
  expect(Model).toEqual({ ClassId: 5, ClassName: '清洗', Price: '', State: 0 })
  await nextTick()
  expect(row('状态').textContent).toContain('启用')
})

// A blank number does not overwrite 139, while a filled address replaces the old one. The empty
// choice removes the person only; number and address stay.
test('a link man without a number keeps the one that is there', () => {
  const { Model, form } = mount([], { Tel: '139', Adr: '旧' })
  form.sltLinkManCb(JSON.stringify({ LinkMan: '王', Tel: ' ', Adr: '新' }))
  expect(Model).toEqual({ LinkManId: undefined, LinkMan: '王', Tel: '139', Adr: '新' })
  form.sltLinkManCb(JSON.stringify({ Id: '', Name: '空选择' }))
  expect(Model).toEqual({ LinkManId: '', LinkMan: '', Tel: '139', Adr: '新' })
})

// The lock is a field of the record, named after the box with NotAllowEdit added. A tap on such a
// box changes nothing and raises no event.
test('locked boxes stay as they are, others tell their new state', async () => {
  const { Model, row } = mount([formItem('A', '甲', 'checkbox'), formItem('B', '乙', 'checkbox')], {
    BNotAllowEdit: true,
  })
  row('甲').click()
  row('乙').click()
  expect(Model).toEqual({ A: true, BNotAllowEdit: true })
  expect(events).toEqual([['checkBoxClick', 'A', true]])
})

// A box locked by either flag is drawn as a word instead of a control, and a stored 1 reads like
// true.
test.each([
  [{ IsReadOnly: true }, true, '是'],
  [{ IsReadOnly: true }, false, '否'],
  [{ ExtraFlag: 1 }, 1, '是'],
])('a box that is %o and holds %s reads %s', (lock, A, text) => {
  const { row } = mount([formItem('A', '甲', 'checkbox', lock)], { A })
  expect(row('甲').textContent).toBe('甲' + text)
})

test('a value that is not to be seen stays until one is typed, also when a pick has brought another', async () => {
  const { Model, input, root } = mount(
    [formItem('Tel', '电话', 'int', { unseen: true }), formItem('Tel', '锁定', 'text', { unseen: true, ExtraFlag: 1 })],
    { Tel: '0270' },
  )
  expect(root.textContent).not.toContain('0270')
  // Passing through the field without typing must not write its empty text over the number in the
  // record.
  input('电话').focus()
  input('电话').blur()
  expect([input('电话').value, Model.Tel]).toEqual(['', '0270'])
  type(input('电话'), '1')
  await nextTick()
  expect(Model.Tel).toBe('1')
  // A value set from outside counts as unseen again, so the box empties although "1" had been
  // typed into it.
  Model.Tel = '0271'
  await nextTick()
  expect(input('电话').value).toBe('')
  type(input('电话'), '2')
  await nextTick()
  root.querySelector<HTMLElement>('[aria-label=清空]')!.click()
  // Clearing drops the typed 2 and restores the hidden value that came last, 0271, not the 0270
  // from the start.
  expect(Model.Tel).toBe('0271')
})

// Gaps, empty objects, nested lists and an unknown field type in the layout must not stop the
// other rows from being drawn. Markup in titles and values has to appear as characters, so no b or
// img element may exist.
test('whatever a record or a layout holds is shown as text', async () => {
  const broken = [
    null,
    undefined,
    [],
    {},
    formItem('A', '<b>甲</b>'),
    formItem('BId', '乙', 'select'),
    formItem('C', '丙', 'never'),
  ]
  const { input, root, row } = mount([...broken, [formItem('D', '丁', 'textarea') as FormItem]], {
    A: '<img src=x> 100% "😀"',
    BName: [undefined, '一'],
    BId: null,
    C: {},
    D: undefined,
  })
  expect(input('甲').value).toBe('<img src=x> 100% "😀"')
  expect(row('乙').textContent).toContain('一')
  expect(root.querySelector('b, img')).toBeNull()
  // The next mount overwrites app, and the hook would then remove only the second form.
  app!.unmount()
  expect(mount(null, {}).root.textContent).toBe('')
  await nextTick()
})

// The layout names the unit, but what is typed goes to WarrantyPeriod as the number 6, and the
// unit 年 is stored beside it. That also satisfies the required check on a field whose own name was
// empty.
test('a required warranty period is filled in by its number; the unit that shows goes with it', () => {
  const layouts = [formItem('WarrantyPeriodUnitName', '保修期', 'text', { IsMust: true })]
  const { Model, input } = mount(layouts, { WarrantyPeriodUnitName: '' }, 'goods')
  type(input('保修期'), '6')
  expect(formIsReady(Model, layouts)).toBe(true)
  expect(Model).toMatchObject({ WarrantyPeriod: 6, WarrantyPeriodUnit: '年' })
})

/**
 * scan delivers a code without any tap, as a hardware key does; read supplies the code for a tap
 * on the scan button and is called before it.
 */
const phone = () =>
  (window as unknown as { ombrelayDevice: Record<'scan' | 'read', (code: string) => void> }).ombrelayDevice

// ProductSn is locked and ProductSn1 has no row, so only BarCode takes the code. The scan after
// unmounting shows that the form has stopped listening.
test('a hardware scan fills the codes that can be typed into the form, as long as it lives', () => {
  const locked = formItem('ProductSn', '序列号', 'text', { ExtraFlag: 1 })
  const { Model } = mount([formItem('BarCode', '条形码'), locked], { BarCode: '', ProductSn: 'S1', ProductSn1: '' })
  phone().scan('690')
  app!.unmount()
  phone().scan('691')
  expect(Model).toEqual({ BarCode: '690', ProductSn: 'S1', ProductSn1: '' })
})

test('a layout that comes late, or grows, is drawn whole', async () => {
  const fields = (count: number) => Array.from({ length: count }, (_, i) => formItem('F' + i, '第' + i))
  const layouts = ref<FormItem[]>([])
  // Mounted by hand because mount passes a fixed layout, while this one has to change under a
  // living form.
  app = createApp(() => h(TabForm, { layouts: layouts.value, Model: {} }))
  const root = document.body.appendChild(document.createElement('div'))
  app.mount(root)
  for (const count of [16, 40]) {
    await settled()
    layouts.value = fields(count)
    await vi.waitUntil(() => root.querySelectorAll('.form-row').length === count, 10_000)
  }
})

test('the tasks offered are those of the project', async () => {
  answers['task/tree'] = [{ id: 7, text: '布线' }]
  const { Model, row } = mount([formItem('TaskId', '任务', 'select')], { ProjectId: 6 })
  row('任务').click()
  // The tree is looked for in the whole document, as it need not lie inside the form's own root.
  await vi.waitUntil(() => document.querySelector('.tree'), 10_000)
  expect(asked).toEqual(['task/tree?ProjectId=6'])
  ;[...document.querySelectorAll<HTMLElement>('.tree-node')].at(-1)!.click()
  expect(Model).toMatchObject({ TaskId: 7, TaskName: '布线' })
})

test('a serial number read by camera brings the device, and its owner where there is none', async () => {
  store.set('hasRightByScanBar', 'true')
  answers['service/getlastrepair'] = { IsRepair: true }
  answers['devicelist/list'] = {
    Collection: [{ ProductModelId: 4, ProductModelName: 'X1', CustomerId: 8, LinkMan: '李' }],
  }
  const { Model, row } = mount([formItem('ProductSn1', '序列号')], { CustomerId: '' })
  const scan = async (code: string) => {
    phone().read(code)
    row('序列号').querySelector<HTMLElement>('[aria-label="扫码"]')!.click()
    // Waiting for the code alone would be too early: the device data arrives with a later answer.
    await vi.waitUntil(() => Model.ProductSn1 === code && Model.ProductModelId, 10_000)
  }
  await scan('S1')
  expect(Model).toMatchObject({ IsRepair: true, ProductModelName: 'X1', CustomerId: 8, LinkMan: '李' })
  // ProductModelId is emptied so that the next wait cannot be met by the 4 of the first scan.
  // Customer 9 is already there this time, so the device fills in its model but leaves customer
  // and contact as they are.
  Object.assign(Model, { CustomerId: 9, LinkMan: '王', ProductModelId: '' })
  await scan('S2')
  expect(Model).toMatchObject({ ProductModelId: 4, CustomerId: 9, LinkMan: '王' })
})
