/*
 * Tests the cards of the search kinds without a page: each test picks a kind, gives it a plain
 * record and a context with little more than noMoney, and reads the texts out of the lines.
 */
import { expect, test } from 'vitest'
import type { Ctx } from '@/frames/types'
import type { StyledPiece } from '@/components/card'
import { searchKinds } from './searchKinds'

/**
 * Three ordered and one moved, so that the two quantities cannot be mistaken for each other.
 */
const bill = { BillId: 'B1', CurStatus: 1, CurStatusName: '已审核', Qty: 3, InQty: 1, GoodsAmount: 90 }

/** What the last line says at its right. */
const lastLine = (chip: string, noMoney: boolean) => {
  const { lines } = searchKinds.find(kind => kind.chip === chip)!.card(bill, { noMoney } as Ctx)
  // Takes the second cell of the last line. That cell may be one piece or an array of them, and
  // flat makes both alike.
  const pieces = [(lines.at(-1) as unknown[])[1]].flat() as (string | StyledPiece)[]
  return pieces.map(piece => (typeof piece === 'string' ? piece : piece.t)).join('')
}

// Whoever is barred from amounts loses the total, and with it the comma before it.
test.each([
  ['采购', false, '数量：3，合计：¥90'],
  ['采购', true, '数量：3'],
  ['销售', false, '数量：3，出库量：1，合计：¥90'],
  ['销售', true, '数量：3，出库量：1'],
])('%s, barred from amounts: %s', (chip, noMoney, text) => expect(lastLine(chip, noMoney)).toBe(text))

// The first badge tells the audit, the second how much of the goods has arrived: red for none,
// yellow for part, green for all.
test.each([
  [{ CurStatus: 0, CurStatusName: '待审核', BillCurStatusName: '未入库' }, ['待审核 yellow', '未入库 red']],
  [{ CurStatus: 1, BillCurStatusName: '部分入库' }, ['已审核 green', '部分入库 yellow']],
  [{ CurStatus: 1, BillCurStatusName: '已入库' }, ['已审核 green', '已入库 green']],
])('badges of a purchase: %j', (state, badges) => {
  // Relies on purchases being the first kind.
  const [title] = searchKinds[0]!.card({ ...bill, ...state }, {} as Ctx).lines
  const pieces = [(title as unknown[])[1]].flat() as StyledPiece[]
  expect(pieces.map(({ t, badge }) => `${t} ${badge}`)).toEqual(badges)
})

test('a cancelled service order still tells why it was rejected, how far it came and what the test found', () => {
  const order = {
    CurStatus: 9,
    IsCancel: true,
    CancelReason: '客户外出',
    IsReject: true,
    RejectReason: '资料不全',
    ServiceProgressName: '待件',
    TestStateName: '可修',
    TestRemark: '更换主板',
    TotalOffer: 300,
    Total: 80,
  }
  // Relies on service orders being the last kind.
  const card = searchKinds.at(-1)!.card(order, { noMoney: true } as Ctx)
  const said = JSON.stringify(card)
  for (const text of ['客户外出', '资料不全', '待件', '可修', '更换主板', '报价合计：300']) expect(said).toContain(text)
  // The offer's total of 300 stays although amounts are barred; the order's own total of 80 must
  // not show.
  expect(said).not.toContain('合计：80')
})
