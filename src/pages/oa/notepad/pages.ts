/*
 * Lists the user's notes, searchable by content, with a card showing the opening text, the time
 * and the place.
 */
import { assumed } from '@/common/assumed'
import { utcToLocal } from '@/common/globals'
import { substr } from '@/common/globals/texts'
import { textOf } from '@/components/richText'
import { listPage } from '@/frames/list'

/** The user's own notes, each with its first words. */
export const index = listPage({
  moduleName: '记事',
  baseApi: assumed.notepad,
  rights: { create: true },
  placeholder: '输入内容查找',
  // A note without text, such as one holding only a picture, would have an empty heading, so （图片）
  // takes its place.
  card: note => ({
    lines: [
      [{ t: substr(textOf(note.Content), 60) || '（图片）', bold: true }],
      [utcToLocal(note.CreateTime), note.LocationName || note.Location],
    ],
  }),
})
