import { beforeEach, expect, test, vi } from 'vitest'
import type { FieldName, InputLayout, LayoutItem, Rec } from '../types'
import { showModal } from './feedback'
import { getL, getModel, getModelVal, inputVali } from './layout'
import { getRequest } from './request'

vi.mock('./request', () => ({ getRequest: vi.fn() }))
vi.mock('./feedback', () => ({ showModal: vi.fn() }))
beforeEach(() => {
  vi.mocked(getRequest).mockReset()
  vi.mocked(showModal).mockReset()
})

const item = (InputName: FieldName, InputType: string, more: Partial<LayoutItem> = {}): LayoutItem => ({
  InputName,
  FieldName: InputName,
  TitleName: '名称',
  InputType,
  ...more,
})

test('every caller of a layout has a copy of its own, and one request serves them', async () => {
  const res = { Data: { InputLayout: { TopList: [item('Name', 'text')] } } }
  vi.mocked(getRequest).mockResolvedValue({ end: 'success', res } as never)
  const heard = vi.fn()
  const [first, second] = await Promise.all([getL('stockin', heard), getL('stockin')])
  ;(first!.TopList![0] as LayoutItem).ExtraFlag = 1
  expect(second!.TopList![0]).toEqual(item('Name', 'text'))
  expect(await getL('stockin')).toEqual(res.Data.InputLayout)
  expect(heard.mock.calls[0][0].Data.InputLayout).toBe(first)
  expect(getRequest).toHaveBeenCalledExactlyOnceWith('layoutclass/getl', { name: 'stockin' })
})

test('a layout that did not come is asked for again', async () => {
  const heard = vi.fn()
  vi.mocked(getRequest).mockResolvedValueOnce({ end: 'none' } as never)
  expect(await getL('sell', heard)).toBeUndefined()
  expect(heard).not.toHaveBeenCalled()
  vi.mocked(getRequest).mockResolvedValueOnce({ end: 'success', res: { Data: null } } as never)
  expect(await getL('sell', heard)).toEqual({})
})

test('the empty record has a key for every item, the later list deciding', () => {
  const debug = vi.spyOn(console, 'debug').mockImplementation(() => {})
  const layout: InputLayout = {
    UpperList: [
      item('CustomerId', 'select', { FieldName: 'CustomerName' }),
      [item('AreaId', 'int', { FieldName: 'AreaName' }), [item('WarrantyPeriodUnitName', 'text')]],
      null,
    ],
    TopList: [item('IsRead', 'text')],
    CenterBottomList: [item('IsRead', 'checkbox')],
  }
  expect(getModel(layout)).toEqual({
    CustomerId: '',
    CustomerName: '',
    AreaId: '',
    WarrantyPeriodUnitName: '',
    WarrantyPeriodUnit: '',
    IsRead: false,
  })
  expect(debug).toHaveBeenCalledOnce()
  expect(getModel(undefined)).toEqual({})
})

test('values travel with what belongs to them', () => {
  const target: Rec = { CustomerName: 'old', CusType: 1, Tel: 'old', Remark: 'mine' }
  const source = { CustomerId: 5, Tel: '', Remark: 'other' }
  getModelVal(target, source, [item('CustomerId', 'select', { FieldName: 'CustomerName' }), null])
  expect(target).toEqual({ CustomerId: 5, CusType: 1, Tel: '', Remark: 'mine' })
  getModelVal(target, {}, undefined)
  expect(target.CustomerId).toBe(5)
})

test.each([
  [item('Name', 'text'), ' &nbsp;', '请输入名称！'],
  [item('Name', 'select'), '', '请选择名称！'],
  [item('Name', 'select', { CanInput: 1 }), '', '请输入名称！'],
  [item('Name', 'datetime', { CanInput: 1 }), null, '请选择名称！'],
  [item('LinkManId', 'select', { CanInput: true }), '', undefined],
  [item('LinkManId', 'select'), '', undefined],
  [item('Price', 'decimal'), 0, undefined],
  [item('IsRead', 'checkbox'), false, undefined],
])('required %j holding %j', (required, value, message) => {
  const fine = inputVali({ ...required, IsMust: 1 }, { [required.InputName]: value })
  expect([fine, vi.mocked(showModal).mock.lastCall?.[0]]).toEqual([!message, message])
  expect(inputVali(required, {})).toBe(true)
})
