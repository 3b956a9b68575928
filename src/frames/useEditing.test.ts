/*
 * Checks how an edited record merges stored values that come late with what was entered before
 * them. The read hangs on a promise that the test resolves itself, so that a file can be added in
 * between.
 */
import { expect, test, vi } from 'vitest'
import { getRequest } from '@/common/utils/request'
import { useEditing } from './useEditing'

const given = { Id: 7, Gid: 'g', Name: '旧', Attachments: [{ Id: 1 }, { Id: 2 }] }
vi.mock('@/shell', () => ({
  openPage: vi.fn(),
  usePage: () => ({ text: () => '', record: () => given, onBack: vi.fn() }),
}))
vi.mock('@/common/utils/request', () => ({ getRequest: vi.fn(), postRequest: vi.fn() }))

test('files that were deleted elsewhere do not come back, and new ones stay', async () => {
  let answer = (_stored: object) => {}
  vi.mocked(getRequest).mockReturnValue(
    new Promise(done => (answer = Data => done({ end: 'success', res: { Data } } as never))) as never,
  )
  const { record, files, state } = useEditing({ baseApi: 'member', layout: {}, lists: () => [] })
  await vi.waitFor(() => expect(getRequest).toHaveBeenCalled())
  files.box.value.onAddAttach({ Id: 3 } as never)
  answer({ ...given, Name: '新', Attachments: [{ Id: 2 }] })
  await vi.waitFor(() => expect(state.value).toBe('ready'))
  expect(record.Name).toBe('新')
  // File 1 was in the row handed over but not in the answer, so it is gone; 3 was added here and
  // follows the stored 2.
  expect(files.ids()).toEqual([2, 3])
})
