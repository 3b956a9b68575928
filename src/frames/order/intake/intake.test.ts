/*
 * Covers the logic of order intake without mounting a page: how a machine enters and leaves an
 * order, which rows its editors get, and what a first step sends. The functions for machines
 * change the order they are given, so those tests work on a copy and then look at that copy. Rows
 * are compared as one line of text, which checks their order, titles, stars and controls together.
 * The first-step cases all start from an order in which everything was chosen once, to show that
 * leftovers of other steps aren't sent.
 */
import { expect, test } from 'vitest'
import { formItem, type FormItem } from '@/components/form'
import { firstStepFields, firstStepProblem, noFirstStep, type FirstStep } from './firstStep'
import { dropMachine, newLineFrom, takeMachine, unfoldLine } from './machine'
import { lineRows, singleRows } from './machineRows'

/**
 * Shared by the tests below; each spreads it into a new object, since `takeMachine` and
 * `dropMachine` write into what they get.
 */
const typed = { CustomerId: 5, LinkManId: 9, LinkMan: '王', Tel: '139', Adr: '三楼', AreaId: 1 }

// The machine's customer decides the path: the same one (5, also as the text '5') goes through the
// contact rules, another one (6) replaces customer and contact as a whole. In the second case the
// name 李 has no number with it, so 王 and 139 stay, and so does the contact's id 9.
test.each([
  ['a machine without a contact leaves the typed one', { CustomerId: '5' }, typed],
  [
    'half a contact fills gaps only',
    { CustomerId: 5, LinkMan: '李', Tel: '' },
    { ...typed, LinkMan: '王', Tel: '139', LinkManId: 9 },
  ],
  [
    'a whole contact comes with its machine',
    { CustomerId: 5, LinkMan: '李', Tel: '138', Adr: '厂区', AreaId: 2 },
    { CustomerId: 5, LinkManId: '', LinkMan: '李', Tel: '138', Adr: '厂区', AreaId: 2 },
  ],
  [
    'another customer brings everything, also what is empty',
    { CustomerId: 6, LinkMan: '赵' },
    { CustomerId: 6, LinkManId: '', LinkMan: '赵', Tel: '', Adr: '', AreaId: '' },
  ],
])('%s', (_name, machine, expected) => {
  const order = { ...typed }
  takeMachine(order, { ProductSn1: 'S1', ...machine })
  expect(order).toMatchObject({ ProductSn1: 'S1', ...expected })
})

// With equal names the machine fills gaps only: a blank number becomes 138, while 139 stays. The
// contact is still the same person, so LinkManId 9 is kept.
test.each([
  ['', '138'],
  ['139', '139'],
])('the same contact with the number "%s" has %s after the machine', (Tel, expected) => {
  const order = { ...typed, Tel }
  takeMachine(order, { CustomerId: 5, LinkMan: '王', Tel: '138' })
  expect(order).toMatchObject({ LinkManId: 9, Tel: expected })
})

test('a locked customer stays whatever machine is picked', () => {
  const order = { ...typed }
  takeMachine(order, { ProductSn1: 'S1', CustomerId: 6, LinkMan: '赵' }, true)
  // `toEqual` also fails on additional keys, so this proves that the serial number is all that the
  // machine brought.
  expect(order).toEqual({ ...typed, ProductSn1: 'S1' })
})

const layout = [formItem('ProductClassId', '类别', 'select'), formItem('Fault', '故障'), formItem('BuyFrom', '其他')]

test('the only line goes into the order where that is blank', () => {
  // The single blank in BuyFrom is truthy, yet it counts as empty and gives way to 'x'. The class
  // 3 and the fault are filled and stay. Id is no machine field, so the line's 77 doesn't reach
  // the order.
  const order = { Id: 1, ProductSn1: '', ProductClassId: 3, BuyFrom: ' ', IsRepair: false, Fault: '异响' }
  unfoldLine(
    order,
    { BuyFrom: 'x', Id: 77, ProductSn1: 'S1', ProductClassId: 4, ProductClassName: '空调', Fault: '漏水' },
    layout,
  )
  expect(order).toMatchObject({ Id: 1, ProductSn1: 'S1', ProductClassId: 3, Fault: '异响', BuyFrom: 'x' })
})

test('deleting the machine empties the fields of the layout and keeps customer and identity', () => {
  const order = { ...typed, Id: 1, Gid: 'g', ProductClassId: 3, ProductClassName: '空调', DeviceId: 8, Fault: '漏水' }
  dropMachine(order, layout)
  // ProductClassName and DeviceId are not in this layout and are emptied all the same, since they
  // belong to the fixed machine fields. Fault is emptied because the layout names it.
  expect(order).toMatchObject({ ...typed, Id: 1, Gid: 'g', ProductClassName: '', DeviceId: '', Fault: '' })
})

test('a copy is a new line without the fault and the very machine', () => {
  const machine = { DeviceId: 8, DeviceNo: 'JQ1', ProductSn1: 'S1' }
  const line = { Id: 4, Gid: 'g', ProductModelId: 2, ...machine, Fault: '漏水', TimeLimit: 3 }
  // Gid and DeviceId are missing here on purpose: the copy must not point to the stored line or to
  // the machine's file. The model stays, as the new line is for the same kind of machine.
  expect(newLineFrom(line)).toEqual({
    Id: '',
    ProductModelId: 2,
    ProductSn1: '',
    DeviceNo: '',
    Fault: '',
    TimeLimit: '',
  })
})

/** A company's layout, with types, titles and an order of its own. */
const companyLayout = [
  formItem('ProductSn2', '副序列号', 'text', { Array: 2 }),
  formItem('TimeLimit', '期限', 'int', { Array: 3, IsMust: true, IsReadOnly: true }),
  formItem('DeviceNo', '机器编号', 'text', { Array: 4, IsReadOnly: true }),
  formItem('BuyFrom', '商家', 'select', { Array: 5, IsMust: true }),
  formItem('ProductBrandId', '牌子', 'text', { Array: 6, IsMust: true }),
  formItem('Fault', '故障', 'textarea', { Array: 7 }),
  formItem('ProductSn1', 'SN', 'text', { Array: 8 }),
  formItem('GoodsId', '货品', 'text', { Array: 9 }),
  formItem('GoodsSpec', '规格', 'text', { Array: 10, IsMust: true }),
]
/**
 * Writes a row as star, title and control: a required text row titled 商家 becomes '*商家:text', and a
 * read-only one shows 'grey' in place of its type.
 */
const drawn = (rows: FormItem[]) =>
  rows.map(row => `${row.IsMust ? '*' : ''}${row.TitleName}:${row.IsReadOnly ? 'grey' : row.InputType}`).join(' ')

test('a machine’s own fields have their fixed controls, and the company’s follow them', () => {
  const { above, below } = lineRows(companyLayout)
  // The serial number is eighth in the layout but leads the machine's own rows. 规格 loses its star
  // because a read-only row can't be required.
  expect(drawn(above)).toBe('货品:select 规格:grey 序列号:text *品牌:select')
  expect(drawn(below)).toBe('*时限(天):decimal *商家:text 副序列号:text')
  // Here 期限 has two rows, the grey one of the layout and the fixed decimal one. 品牌 is required in
  // the layout but has no star, since on the order itself the star is kept for three fields only.
  expect(drawn(singleRows(companyLayout))).toBe(
    '货品:select 规格:grey 序列号:text 期限:grey 时限(天):decimal 机器编号:grey *商家:text 品牌:select 副序列号:text',
  )
})

test.each([
  [true, '*机器编号:text'],
  [false, ''],
])('the number of the machine file has a row where it is required: %s', (IsMust, rows) => {
  // The layout asks for a select, but the row is drawn as text: the control comes from the fixed
  // rows, and the layout adds the title and the star.
  const layout = [formItem('DeviceNo', '机器编号', 'select', { IsMust })]
  expect([singleRows(layout), lineRows(layout).below].map(drawn)).toEqual([rows, rows])
})

/** Everything was chosen once, on the way through all steps. */
const chosen = (now: Partial<FirstStep>): FirstStep => ({
  ...noFirstStep(),
  DoStyle: '完工关闭',
  TecList: [{ Id: 2, Name: '王' }],
  TakeSteps: '换件',
  TroubleReasonName: '老化',
  operators: { TestOperatorId: 7, TestOperatorName: '陈', OfferOperatorId: 8, OfferOperatorName: '刘' },
  ...now,
})
const handled = { TecMemberIds: [2], CollaboratorIds: [] }
const done = { TakeSteps: '换件', TroubleReasonName: '老化' }

// In the '2' case the style 完工关闭 is still set from before but isn't sent, as it counts in step '3'
// alone. An operator who was not chosen is sent as blank id and name. The steps taken and the
// reason go out twice, inside NextStepDo and beside it.
test.each<[string, Partial<FirstStep>, object]>([
  ['2', {}, { NextStepDo: { NextProcedure: '2' } }],
  ['0', {}, { NextStepDo: { NextProcedure: '0' }, TestOperatorId: 7, TestOperatorName: '陈' }],
  ['1', { operators: {} }, { NextStepDo: { NextProcedure: '1' }, OfferOperatorId: '', OfferOperatorName: '' }],
  ['3', { DoStyle: '' }, { NextStepDo: { NextProcedure: '3' } }],
  ['3', { DoStyle: '内部派工' }, { NextStepDo: { NextProcedure: '3', DispatchMode: '内部派工', ...handled } }],
  ['3', {}, { NextStepDo: { NextProcedure: '3', DispatchMode: '完工关闭', ...handled, ...done }, ...done }],
])('first step %s %o sends only what belongs to it', (ProcedureValue, now, sent) => {
  expect(firstStepFields(chosen({ ProcedureValue, ...now }))).toEqual(sent)
})

// The missing person is reported in step '3' and ignored in step '2'. Blank TakeSteps are no
// obstacle in either.
test('only the step that shows can lack something', () => {
  const empty = { TecList: [], TakeSteps: '' }
  expect(firstStepProblem(chosen({ ...empty, ProcedureValue: '2' }))).toBeUndefined()
  expect(firstStepProblem(chosen({ ...empty, ProcedureValue: '3' }))).toContain('主负责人')
  expect(firstStepProblem(chosen({ ProcedureValue: '3', TakeSteps: '' }))).toBeUndefined()
})
