/*
 * Demands one entry per page across all groups, since the workbench looks entries up by page and
 * takes the first match.
 */
import { expect, test } from 'vitest'
import { entryGroups } from '@/common/entries'

const entries = entryGroups.flatMap(group => group.entries)

test('no two entries lead to the same page', () => {
  expect(new Set(entries.map(({ page }) => page)).size).toBe(entries.length)
})
