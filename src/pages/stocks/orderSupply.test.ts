/*
 * Checks which order materials `openSupply` takes into one document and when it reports that
 * others remain.
 */
import { expect, test, vi } from 'vitest'
import type { Rec } from '@/common/types'
import { openSupply } from './orderSupply'

vi.mock('@/shell', () => ({ openPage: vi.fn(), usePage: vi.fn() }))

/**
 * One id is a string on purpose: a row below has the same depot as the number 2, and both must
 * count as one.
 */
const [center, van] = [
  { StockId: 1, StockName: '中心仓库' },
  { StockId: '2', StockName: '随车库' },
]
// In the last case the first depot found is the van, so 1 and 5 are taken and the 4 waits.
test.each<[string, Rec[], Rec[], boolean]>([
  ['what has not gone out', [{ ...center, Qty: 3, OutQty: '1' }], [{ Qty: 2 }], false],
  ['a fraction as it is counted', [{ ...center, Qty: 0.3, OutQty: 0.1 }], [{ Qty: 0.2 }], false],
  ['nothing that is out', [{ ...center, Qty: 2, OutQty: 2 }], [], false],
  ['nothing bought elsewhere', [{ Qty: 1, IsOutSourcing: true }], [], false],
  [
    'one depot at a time',
    [
      { ...van, Qty: 1 },
      { ...center, Qty: 4 },
      { ...van, StockId: 2, Qty: 5 },
    ],
    [{ Qty: 1 }, { Qty: 5 }],
    true,
  ],
])('an order takes %s', (_, materials, lines, isMore) => {
  const open = openSupply(materials)
  expect(open.lines).toMatchObject(lines)
  expect(open.lines).toHaveLength(lines.length)
  expect(open.isMore).toBe(isMore)
})
