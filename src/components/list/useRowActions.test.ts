/*
 * Checks how a list reacts to the answers of the pages it opens, and what it hands to those pages.
 * The shell's openPage is a mock, so a test takes the target and the answer callback from its
 * recorded calls and plays the opened page itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { Answer, Rec } from '@/common/types'
import { openPage } from '@/shell'
import { useRowActions } from './useRowActions'

// The real target module stays in use, so the addresses checked below are built by the actual
// code; only opening, prefetching and the current page are replaced.
vi.mock('@/shell', async () => ({
  ...(await import('@/shell/target')),
  openPage: vi.fn(),
  prefetchPage: vi.fn(),
  usePage: () => ({ path: 'pages/basics/staff/staff' }),
}))

const reload = vi.fn()
/**
 * A function, so that each test patches fresh rows. The last row has no Gid and can be matched by
 * Id alone.
 */
const stored = (): Rec[] => [
  { Id: 1, Gid: 'a', Name: '甲', Qty: 1 },
  { Id: 2, Gid: 'b', Name: '乙' },
  { Id: 3, Name: '无 Gid' },
]
const listed = { moduleName: '员工', baseApi: 'member' }
const list = (more = {}) => {
  const rows = ref(stored())
  return { rows, ...useRowActions({ ...listed, ...more }, rows, reload) }
}

beforeEach(() => vi.clearAllMocks())

// The first part of an answer is a changed record as JSON, the second a Gid that is gone or -1 for
// a reload. The Id "3" comes as text and still finds the row with the number 3.
test.each<[what: string, answer: Parameters<Answer>, names: string, reloads: number]>([
  ['a page left unchanged', [null, null], '甲1 乙 无 Gid', 0],
  ['a changed record, which keeps fields that it lacks', ['{"Gid":"a","Name":"丙"}', undefined], '丙1 乙 无 Gid', 0],
  ['a record without Gid', ['{"Id":"3","Name":"丁"}', undefined], '甲1 乙 丁', 0],
  ['a record of another list', ['{"Gid":"z","Name":"丙"}', undefined], '甲1 乙 无 Gid', 0],
  ['nothing that could be compared', ['{"Name":"丙"}', undefined], '甲1 乙 无 Gid', 0],
  ['a record that is gone', [null, 'a'], '乙 无 Gid', 0],
  ['a record sent to approval', [null, -1], '甲1 乙 无 Gid', 1],
])('the answer of an opened page: %s', (_, answer, names, reloads) => {
  const { rows, goDetail } = list()
  goDetail(rows.value[0]!)
  vi.mocked(openPage).mock.calls[0]![1]!(...answer)
  // Qty is shown behind the name, so 丙1 proves that the patch kept a field the record did not
  // send.
  expect(rows.value.map(row => row.Name + (row.Qty ?? '')).join(' ')).toBe(names)
  expect(reload).toHaveBeenCalledTimes(reloads)
})

test('records and presets reach the opened page whole, each opening with an answer of its own', () => {
  const { create, modify } = list({ CreateParams: { Remark: '50% & "#"' }, basePath: '/pages/customers/customer/' })
  // The characters &, # and % would cut or garble a query that was not encoded, so they must
  // survive the reading below.
  create()
  modify({ Name: 'a&b=c#' })
  const [created, modified] = vi.mocked(openPage).mock.calls.map(([target]) => target)
  const read = (target: string) => Object.fromEntries(new URLSearchParams(target.split('?')[1]))
  expect(created).toMatch(/^\/pages\/customers\/customer\/create\?cb=/)
  expect(read(created!)).toMatchObject({ t: '新建员工', p: '{"Remark":"50% & \\"#\\""}' })
  expect(read(modified!)).toMatchObject({ d: '{"Name":"a&b=c#"}' })
  expect(read(modified!).cb).not.toBe(read(created!).cb)
})
