/*
 * Checks how an answer about messages becomes the kinds on show and the red dot of the tab, with
 * the shell faked so that the dot's calls can be counted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setTabDot } from '@/shell/stack'
import { knownKinds, showUnread } from './messages'

vi.mock('@/shell/stack', () => ({ setTabDot: vi.fn(), openPage: vi.fn(), relaunch: vi.fn(), overlays: [] }))
beforeEach(() => vi.clearAllMocks())

const row = (TargetEntityType: string, UnReadCount: number | string) => ({ TargetEntityType, UnReadCount })

test.each([
  ['nothing', null, [], false],
  ['the order of the answer', [row('Sell', 0), row('StockIn', '0')], ['销售单', '入库单'], false],
  ['one unread message', [row('Sell', 0), row('StockIn', '2')], ['销售单', '入库单'], true],
  // nobody could ever read them
  ['unread messages of a kind without a name', [row('Expense', 5)], [], false],
])('%s', (_, answer, names, isUnread) => {
  const kinds = knownKinds(answer)
  expect(kinds.map(({ typeName }) => typeName)).toEqual(names)
  showUnread(kinds)
  // The call is expected for false too, since that is what clears an earlier dot.
  expect(setTabDot).toHaveBeenCalledExactlyOnceWith(1, isUnread)
})
