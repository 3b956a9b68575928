/*
 * Checks that a default found for `Stock` fills the empty id and name, and changes nothing
 * otherwise.
 */
import { expect, test, vi } from 'vitest'
import { fillDefault } from './defaults'

vi.mock('@/shell', () => ({ openPage: vi.fn(), usePage: vi.fn() }))

test.each([
  ['fills what is empty', { StockId: '', StockName: '' }, { id: 3, text: '主仓' }, { StockId: 3, StockName: '主仓' }],
  ['comes too late', { StockId: 5, StockName: '备件库' }, { id: 3, text: '主仓' }, { StockId: 5, StockName: '备件库' }],
  ['brings nothing', { StockId: '', StockName: '' }, undefined, { StockId: '', StockName: '' }],
])('a default that %s', (_what, document, found, after) => {
  // The answer goes to a returned function; stock 5, already chosen, is kept over the default 3.
  fillDefault(document, 'Stock')(found)
  expect(document).toEqual(after)
})
