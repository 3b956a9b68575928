import { expect, test } from 'vitest'
import { entryGroups } from '@/common/entries'
import { pageMap } from '@/shell'
import { pictograms } from './glyphs'

const entries = entryGroups.flatMap(group => group.entries)

test('entries lead to pages that exist, each once, and have a pictogram', () => {
  const paths = entries.map(({ page }) => page.slice(1).split('?')[0]!)
  expect(paths.filter(path => !pageMap.has(path))).toEqual([])
  expect(new Set(entries.map(({ page }) => page)).size).toBe(entries.length)
  expect(entries.filter(({ glyph }) => !(glyph in pictograms))).toEqual([])
})
