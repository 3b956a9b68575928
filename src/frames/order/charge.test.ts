/*
 * Checks how a settlement is filled in, added up and refused. The company presets and the
 * signed-in member are read from localStorage, so they are written there before each test.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { chargeOf, chargeProblem, fillBlanks, newCharge, sumCharge } from './charge'

beforeEach(() => {
  localStorage.setItem('user', JSON.stringify({ MemberId: 3, MemberName: '李晓燕' }))
  const SystemSet = {
    CustomDecimalPlaces: 2,
    ServiceChargeStyleId: 4,
    ServiceChargeStyle: '现金',
    RepairWarrantyDay: '30',
  }
  // The settings sit under SystemSet, and the preset charge mode is what the test of `newCharge`
  // expects back.
  localStorage.setItem('userdata', JSON.stringify({ SystemSet }))
})

describe('the totals of a settlement', () => {
  // First row: 80.5 + 19.5 and a blank AddFee make 100, tax at 0.13 is 13, together 113, less 3 is
  // 110. The last row shows that 'x' counts as 0 and that the amount due may fall below zero.
  it.each([
    [{ MaterailFee: 80.5, LaborFee: 19.5 }, { AddFee: '', TaxRate: 0.13, PreMoney: 3 }, [100, 13, 113, 110]],
    [{ MaterailFee: 100, LaborFee: 50 }, { AddFee: 10, TaxRate: 0.13, PreMoney: 20 }, [160, 20.8, 180.8, 160.8]],
    [{ MaterailFee: 10 }, { AddFee: 'x', TaxRate: null, PreMoney: 15 }, [10, 0, 10, -5]],
  ])('%o with %o', (order, typed, [Total, TaxAmount, GoodsAmount, RealMoney]) => {
    // `sumCharge` writes into its argument, so a copy keeps the row unchanged.
    const charge = { ...typed }
    sumCharge(charge, order)
    expect(charge).toMatchObject({ Total, TaxAmount, GoodsAmount, RealMoney })
  })
})

it("starts with the company's presets, then with what the order holds", () => {
  expect(newCharge({ Gid: 'g' })).toMatchObject({ ChargeModeName: '现金', OperatorName: '李晓燕', ChargeOperatorId: 3 })
  const charge = chargeOf({ Gid: 'g', PreMoney: 2, AddFee: 5, ChargeModeId: null })
  expect(charge).toMatchObject({ PreMoney: 2, AddFee: 5, ChargeModeId: '', TaxRate: 0 })
})

describe('what is refused', () => {
  const good = {
    Gid: 'g',
    RealMoney: 100,
    InCash: 100,
    ChargeModeId: 1,
    AccountId: 2,
    ChargeTime: '2026-12-26',
    OperatorId: 3,
  }
  // Each row changes the valid settlement above. With no cash taken, neither mode nor account is
  // required.
  it.each([
    [{}, undefined],
    [{ InCash: 0, ChargeModeId: '', AccountId: '' }, undefined],
    [{ InCash: ' ' }, '请输入本次现收！'],
    [{ InCash: '100.01' }, '本次现收金额不能大于实际应收金额！'],
    [{ ChargeModeId: '' }, '本次现收大于0，请选择收款方式！'],
    [{ AccountId: '' }, '本次现收大于0，请选择收款账户！'],
    [{ OperatorId: '' }, '请选择收款人！'],
    [{ Gid: '' }, '无效操作！'],
  ])('%o: %s', (change, message) => expect(chargeProblem({ ...good, ...change })).toBe(message))

  it('sends nothing blank that is added up', () => {
    const charge = { AddFee: '', TaxRate: null, PreMoney: '&nbsp;' }
    fillBlanks(charge)
    expect(charge).toEqual({ AddFee: 0, TaxRate: 0, PreMoney: 0 })
  })
})
