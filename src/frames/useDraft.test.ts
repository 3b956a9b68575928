/*
 * Pins down how a draft merges what the user enters early with a record that arrives later. The
 * tests open a draft, change it, let stored data in through `take` and look at what is left. Typed
 * values outlive the arrival, and early lines join the stored lists.
 */
import { expect, test } from 'vitest'
import type { Rec } from '@/common/types'
import { useEntry } from '@/components/form/unseen'
import { useDraft, withoutLists } from './useDraft'

const [one, two, three] = [{ Id: 1 }, { Id: 2 }, { Id: 3 }]

// In the cleared choice `StockId` is '' before and after the entry, so comparing that field alone
// would let the stored 4 return beside an empty name.
test.each<[what: string, row: Rec, entered: Rec, stored: Rec, result: Rec]>([
  ['the stored record replaces the row', { Name: '旧', Speding: '3天' }, {}, { Name: '新' }, { Name: '新' }],
  ['typed text stays', { Name: '旧', Qty: 1 }, { Name: '我的' }, { Name: '新', Qty: 2 }, { Name: '我的', Qty: 2 }],
  ['an emptied field stays empty', { Tel: '1' }, { Tel: '' }, { Tel: '2' }, { Tel: '' }],
  ['a field typed and emptied again is untouched', {}, { Tel: '' }, { Tel: '2' }, { Tel: '2' }],
  [
    'a tick that was taken off stays off',
    { IsRepair: true },
    { IsRepair: false },
    { IsRepair: true },
    { IsRepair: false },
  ],
  [
    'a cleared choice loses the id that the row lacked',
    { StockId: '', StockName: '总仓' },
    { StockId: '', StockName: '' },
    { StockId: 4, StockName: '总仓' },
    { StockId: '', StockName: '' },
  ],
  ['a line deleted elsewhere stays deleted', { Details: [one, two] }, {}, { Details: [two] }, { Details: [two] }],
  [
    'an early picture joins the stored ones',
    { Attachments: [one] },
    { Attachments: [three] },
    { Attachments: [two] },
    { Attachments: [two, three] },
  ],
  [
    'an early picture stays where none are stored',
    {},
    { Attachments: [three] },
    { Attachments: null },
    { Attachments: [three] },
  ],
  [
    'what is stored already counts once',
    {},
    { Attachments: [two] },
    { Attachments: [one, two] },
    { Attachments: [one, two] },
  ],
  [
    'new lines have no id to be alike by',
    {},
    { Details: [{ Sn: 'b' }] },
    { Details: [{ Sn: 'a' }] },
    { Details: [{ Sn: 'a' }, { Sn: 'b' }] },
  ],
  ['a list emptied early wipes nothing', {}, { Attachments: [] }, { Attachments: [one] }, { Attachments: [one] }],
])('%s', (_what, row, entered, stored, result) => {
  // The row's lists must not count as entered: the early [three] joins the stored [two], and the
  // row's own [one] does not come back.
  const { record, take } = useDraft(withoutLists(row))
  Object.assign(record, entered)
  take(stored)
  expect({ ...record }).toEqual(result)
})

test('what was entered outlives several arrivals, and alone counts as a change', () => {
  const { record, take, isChanged } = useDraft({ Name: '旧' })
  take({ Name: '旧', Remark: '', Attachments: [one] })
  // Arriving data is no change by itself, though it adds fields that the draft lacked.
  expect(isChanged()).toBe(false)
  record.Remark = '急'
  record.Attachments.push(three)
  // The stored list comes again unchanged, then with `two` for `one`; `three` must be neither
  // doubled nor lost.
  take({ Name: '旧', Remark: '', Attachments: [one] })
  take({ Name: '新', Remark: '不急', Attachments: [two] })
  expect({ ...record }).toEqual({ Name: '新', Remark: '急', Attachments: [two, three] })
  expect(isChanged()).toBe(true)
})

test.each([
  ['the stored one', '1', '2'],
  ['the one that a choice has brought', '3', '3'],
])(
  'a number typed over one that is not to be seen, and erased after the record has come, leaves %s',
  (_, Tel, left) => {
    const { record, take } = useDraft({ Tel: '1' })
    record.Tel = Tel
    const { value } = useEntry(() => ({ record, key: 'Tel', unseen: true }))
    value.value = '027'
    take({ Tel: '2' })
    // Erasing '027' must not bring back the '1' from before the typing, as the stored '2' has come
    // since. A '3' set before the typing counts as entered and stays.
    value.value = ''
    expect(record.Tel).toBe(left)
  },
)
