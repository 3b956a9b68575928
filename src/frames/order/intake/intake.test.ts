import { expect, test } from 'vitest'
import { formItem } from '@/components/form'
import { firstStepFields, firstStepProblem, noFirstStep, type FirstStep } from './firstStep'
import { copyOfLine, dropMachine, takeMachine, unfoldLine } from './machine'

const typed = { CustomerId: 5, LinkManId: 9, LinkMan: '王', Tel: '139', Adr: '三楼', AreaId: 1 }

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

test('a locked customer stays whatever machine is picked', () => {
  const order = { ...typed }
  takeMachine(order, { ProductSn1: 'S1', CustomerId: 6, LinkMan: '赵' }, true)
  expect(order).toEqual({ ...typed, ProductSn1: 'S1' })
})

const layout = [formItem('ProductClassId', '类别', 'select'), formItem('Fault', '故障'), formItem('Extra', '其他')]

test('the only line goes into the order where that is blank', () => {
  const order = { Id: 1, ProductSn1: '', ProductClassId: 3, Extra: ' ', IsRepair: false, Fault: '异响' }
  unfoldLine(
    order,
    { Extra: 'x', Id: 77, ProductSn1: 'S1', ProductClassId: 4, ProductClassName: '空调', Fault: '漏水' },
    layout,
  )
  expect(order).toMatchObject({ Id: 1, ProductSn1: 'S1', ProductClassId: 3, Fault: '异响', Extra: 'x' })
})

test('deleting the machine keeps customer, identity and fault', () => {
  const order = { ...typed, Id: 1, Gid: 'g', ProductClassId: 3, ProductClassName: '空调', DeviceId: 8, Fault: '漏水' }
  dropMachine(order, layout)
  expect(order).toMatchObject({ ...typed, Id: 1, Gid: 'g', ProductClassName: '', DeviceId: '', Fault: '漏水' })
})

test('a copy is a new line without what belongs to one machine', () => {
  const line = { Id: 4, Gid: 'g', ProductModelId: 2, ProductSn1: 'S1', DeviceNo: 'JQ1', Fault: '漏水' }
  expect(copyOfLine(line)).toMatchObject({ Id: '', Gid: undefined, ProductModelId: 2, ProductSn1: '', DeviceNo: '' })
  expect(line.ProductSn1).toBe('S1')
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

test('only the step that shows can lack something', () => {
  const empty = { TecList: [], TakeSteps: '' }
  expect(firstStepProblem(chosen({ ...empty, ProcedureValue: '2' }))).toBeUndefined()
  expect(firstStepProblem(chosen({ ...empty, ProcedureValue: '3' }))).toContain('主负责人')
  expect(firstStepProblem(chosen({ ProcedureValue: '3', TakeSteps: ' ' }))).toContain('处理措施')
})
