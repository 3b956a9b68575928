/*
 * Holds a handful of sample notes and lists to each member the notes that carry their own
 * MemberId. Ownership is a plain field on the record: saving fills it in and listing compares it
 * with the account of the request.
 */
import { entity, listOf, operations } from '../store'
import { pick, same, time } from '../values'

/** Notes of the staff; each member sees their own. */

const texts = [
  '<p><strong>下周一例会</strong></p><p>准备三季度维修统计，带上返修清单。</p>',
  '<p>城东印刷厂复印机：</p><p>1. 定影组件下次更换</p><p>2. 客户要求周五前到场</p>',
  '<p style="text-align: center">备件盘点</p><p>A-01 货架缺标签，已告诉老赵。</p>',
  '<p>新来的空压机说明书放在资料柜第二格。</p>',
]

export const notepad = entity({
  path: 'notepad',
  label: '记事',
  search: ['Content', 'Location', 'LocationName'],
  fields: ['Content'],
  records: () =>
    texts.map((Content, i) => ({
      Content,
      MemberId: 1,
      CreateTime: time(-i * 2, pick(['08:40', '17:25'], i)),
      Attachments: [],
      ...(i === 1
        ? { Location: '114.3621,30.5163', LocationName: '武汉市洪山区珞喻路312号' }
        : { Location: '', LocationName: '' }),
    })),
  check(note, c) {
    // An owner is filled in only where none is set, so a note that already carries one keeps it.
    note.MemberId ??= c.account.MemberId
  },
})

export const ownNotes = operations({
  'notepad/list': c => listOf(c, 'notepad', { where: note => same(note.MemberId, c.account.MemberId) }),
})
