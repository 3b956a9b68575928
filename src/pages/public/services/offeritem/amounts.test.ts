/*
 * Tests the check of a quotation and the way its quantity, price, discount and amount follow one
 * another.
 */
import { expect, test } from 'vitest'
import { qtyCalculation, totalCalculation } from '@/common/utils'
import { quotationAmounts, quotationProblem } from './amounts'

/**
 * Consistent to start with: 2 × 150 × 0.9 = 270.
 */
const quotation = { Qty: 2, Price: 150, Dis: 0.9, Total: 270 }

// A price of 0 is accepted, an empty one is not.
test.each([
  [{}, undefined],
  [{ Price: 0, Total: 0 }, undefined],
  [{ Qty: 0 }, '数量必须大于0！'],
  [{ Price: '' }, '请输入单价！'],
  [{ Dis: 0 }, '输入折扣必须大于0！'],
  [{ Total: -1 }, '输入金额必须大于0！'],
])('a quotation with %o is answered with %s', (changed, problem) => {
  expect(quotationProblem({ ...quotation, ...changed })).toBe(problem)
})

test('quantity and amount of a quotation bring each other into line, without an amount for the discount', () => {
  const line: Record<string, unknown> = { ...quotation, Qty: 3 }
  // 3 × 150 × 0.9 = 405.
  qtyCalculation(line, quotationAmounts)
  expect(line).toMatchObject({ Total: 405 })
  line.Total = 360
  // Quantity and discount stay, so the price gives way: 360 / (3 × 0.9) = 133.33.
  totalCalculation(line, quotationAmounts)
  expect(line).toMatchObject({ Qty: 3, Price: 133.33, Dis: 0.9 })
  expect(line).not.toHaveProperty('DisAmount')
})
