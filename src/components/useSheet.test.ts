/*
 * Checks that `useSheet` edits a copy, ends once and drops answers meant for an earlier opening.
 */
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { useSheet } from './useSheet'

test('edits a copy, and hands it back once', () => {
  const saved = vi.fn()
  const removed = vi.fn()
  const sheet = useSheet<{ Qty: number }>({ saved, removed })
  const original = reactive({ Qty: 1 })
  sheet.show(original, 3)
  sheet.line.value!.Qty = 5
  expect(original.Qty).toBe(1)
  sheet.save()
  // The first save has already closed the sheet, so this call and the removal return before
  // telling anyone.
  sheet.save()
  sheet.remove()
  expect(saved.mock.calls).toEqual([[{ Qty: 5 }, 3]])
  expect(removed).not.toHaveBeenCalled()
})

test('an answer for a sheet that was closed or opened for another line is dropped', () => {
  const sheet = useSheet<object>()
  const heard: string[] = []
  const take = (answer: string) => heard.push(answer)
  sheet.show({})
  const early = sheet.whileOpen(take)
  early('in time')
  sheet.close()
  early('closed')
  sheet.show({})
  // The sheet is open again, but the wrapper remembers opening 1 and this is opening 2.
  early('another line')
  expect(heard).toEqual(['in time'])
})
