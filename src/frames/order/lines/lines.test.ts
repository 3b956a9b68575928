import { beforeEach, expect, test } from 'vitest'
import { chargeGatheredItem } from '@/common/utils'
import { itemPick, lineProblem, materialProblem } from '@/components/line/orderLine'
import { store } from '@/platform/store'
import { materials } from './materials'

const SystemSet = { ServiceMateralPriceType: 'PriceDetail', ServiceMateralPaonePriceType: 'PriceCost', TaxRate: 0.13 }
beforeEach(() => store.set('userdata', JSON.stringify({ SystemSet })))

const compressor = {
  Id: 7,
  ItemNo: 'FW010',
  Name: '更换压缩机',
  Price: 450,
  WarrantyPrice: 320,
  RoyaltyType: '2',
  TecDeduct: 0.25,
  Remark: '目录备注',
}

test('a service item is gathered with tax and commission, and follows who pays', () => {
  const line = itemPick(compressor)
  expect(line).toMatchObject({ Id: 0, ItemId: 7, Total: 450, TaxAmount: 58.5, GoodsAmount: 508.5, TecDeduct: 112.5 })
  expect(line.Remark).toBe('')
  chargeGatheredItem(line, '厂付')
  expect(line).toMatchObject({ Price: '320.00', GoodsAmount: 361.6, TecDeduct: 80 })
  chargeGatheredItem(line, '免费')
  expect(line).toMatchObject({ GoodsAmount: 0, TecDeduct: 0 })
  expect(lineProblem(line)).toBeUndefined()
})

test('goods become new lines of the order, priced with their discount', () => {
  const goods = { Id: 3, Gid: 'g', GoodsId: 3, GoodsGid: 'g', Qty: 2, Dis: 0.5, PriceDetail: 130, PriceCost: 65 }
  const line = materials.toLine!(goods, { BillGid: 'o', ChargeStyle: '客付', StockId: 1, StockName: '中心仓库' })
  expect(line).toMatchObject({ Id: 0, Gid: '', GoodsId: 3, StockId: 1, Transform: 0, Total: '130.00' })
  materials.charge(line, '厂付')
  expect(line).toMatchObject({ Transform: 1, TransformName: '更换', Total: '65.00' })
})

test.each([
  [{ StockId: '' }, '请选择仓库！'],
  [{ StockId: '', IsOutSourcing: true }, undefined],
  [{ ChargeStyle: ' ' }, '请选择结算方式！'],
  [{ Qty: '' }, '请输入数量！'],
  [{ Qty: 0, Price: -1 }, '输入数量必须大于0！'],
  [{ Price: '' }, '请输入单价！'],
  [{ Price: -1 }, '输入单价必须大于0！'],
  [{ Price: 0, Total: 0 }, undefined],
  [{ GoodsAmount: '' }, '请输入含税金额！'],
  [{ Dis: 0 }, '输入折扣必须大于0！'],
  [{ Total: '.' }, '请输入金额！'],
])('a material with %o is told %s', (wrong, told) => {
  const line = { StockId: 1, ChargeStyle: '客付', Qty: '2.00', Price: 5, Dis: 1, Total: 10, GoodsAmount: 10 }
  expect(materialProblem({ ...line, ...wrong })).toBe(told)
})
