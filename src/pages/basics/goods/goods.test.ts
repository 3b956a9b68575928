/*
 * Checks two sides of picking goods: how the cart joins a repeated pick to its line, and which
 * prices `priceList` offers in which order. The request is mocked, while the user and the
 * permissions are read from the real store, which is cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getRequest } from '@/common/utils/request'
import { store } from '@/platform/store'
import { goodsCart } from './picks'
import { priceList } from './prices'

vi.mock('@/common/utils/request', () => ({ getRequest: vi.fn() }))
beforeEach(() => store.clear())

test('a second tap on the same goods adds to their line, also after the quantity was typed', () => {
  const line = (Id: number) => goodsCart.line!({ Id, Name: '铜管' }, {} as never)
  const held = { ...line(1), Qty: 0.1 }
  expect(goodsCart.join!(held, { ...line(1), Qty: 0.2 })).toBe(true)
  // Plain addition of 0.1 and 0.2 gives 0.30000000000000004, so this holds only if the sum is
  // rounded.
  expect(held.Qty).toBe(0.3)
  expect(goodsCart.join!(held, line(2))).toBe(false)
  expect(held.Qty).toBe(0.3)
})

/**
 * A price of 0 is still offered, as the average cost of unit 7 shows, while the null `PriceInner`
 * yields no row.
 */
const units = [
  { Id: 7, IsBase: 1, UnitName: '个', PriceCost: 126, PriceDetail: 198, CostPrice: 0, PriceInner: null },
  { Id: 8, IsBase: 0, UnitName: '箱', PriceCost: 1260, PriceDetail: 1881 },
]
const offered = async (query: object, Permissions: string[] = []) => {
  store.set('user', JSON.stringify({ IsTeamManager: false }))
  store.set('userdata', JSON.stringify({ Permissions }))
  vi.mocked(getRequest).mockResolvedValue({ end: 'success', res: { Data: units }, result: {} } as never)
  const rows = await priceList.loadAll!({ GoodsGid: 'g', ...query })
  return rows!.map(({ Name, Price, UnitName }) => `${Name} ${Price}/${UnitName}`).join(', ')
}

// In the last case the listed permission takes something away: the same unit 7 as in the case
// before it loses both purchase price and average cost.
test.each([
  ['of the unit asked for', { GoodsUnitId: '8', InOrOut: '2' }, [], '出库价 1881/箱, 进货价 1260/箱'],
  ['buying first for goods that come in', { GoodsUnitId: '8', InOrOut: '1' }, [], '进货价 1260/箱, 出库价 1881/箱'],
  ['of the base unit without one', { InOrOut: '2' }, [], '出库价 198/个, 进货价 126/个, 成本均价 0/个'],
  ['without those that the user may not see', { GoodsUnitId: '7', InOrOut: '2' }, ['sj_jz_ckjhj'], '出库价 198/个'],
])('prices %s', async (_, query, permissions, shown) => {
  expect(await offered(query, permissions)).toBe(shown)
})
