/*
 * Takes one record through adding, viewing and deleting files, with taps on the real box and the
 * list helper behind it. Choosing pictures is replaced by a promise that the test resolves itself,
 * and viewing by a spy.
 */
import { expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import * as files from '@/common/utils/files'
import type { Attachment } from '@/common/types'
import AttachBox from './AttachBox.vue'
import { useAttachments } from './attachments'

const file = (Id: number, FileName: string): Attachment => ({ Id, FileName, DownloadUrl: `/bgimg/${FileName}` })

test('a page keeps the files that were stored', async () => {
  // Assigned only when the picker is called, so the tap on the add button must come before end is
  // used.
  let end!: (stored: Attachment[]) => void
  vi.spyOn(files, 'chooseImage').mockImplementation(({ startCb }) => {
    startCb!()
    return new Promise(resolve => (end = resolve))
  })
  const preview = vi.spyOn(files, 'previewImages').mockResolvedValue()
  // The gap in the list must be skipped, or reading the Ids would fail on it.
  const record = reactive({ Attachments: [undefined, file(1, '合同.pdf'), file(2, 'a.JPG')] as never[] })
  const attachments = useAttachments(record)
  const root = document.createElement('div')
  createApp(() => h(AttachBox, attachments.box.value)).mount(root)
  const tap = (label: string) => root.querySelector<HTMLElement>(`[aria-label="${label}"]`)!.click()

  tap('添加图片')
  end([file(3, 'b.png')])
  await vi.waitFor(() => expect(attachments.ids()).toEqual([1, 2, 3]), 10_000)
  await nextTick()
  tap('查看b.png')
  // Only pictures are passed on, so b.png is at 1 here though it is at 2 in the whole list.
  expect(preview).toHaveBeenCalledWith([file(2, 'a.JPG'), file(3, 'b.png')], 1)
  tap('删除a.JPG')
  expect(attachments.ids()).toEqual([1, 3])
})
