import type { FieldName, LooseRec, Rec } from '@/common/types'
import { openShare } from '@/components/share'
import type { Action } from '../types'

/** Whether the user may do anything with the document now. */
export const isOpen = (r: Rec) => r.CanDelete || r.CanModify || r.CanAuditing || r.CanUnAuditing

/** What the back end's flags allow on a document; lists and view pages offer the same. */
export const documentActions: Action[] = [
  { text: '删除', glyph: 'shanchu', when: r => r.CanDelete, run: 'del' },
  { text: '修改', glyph: 'xiugai', when: r => r.CanModify, run: 'modify' },
  {
    text: c => (c.approval ? '驳回' : '反审核'),
    glyph: 'fanshenhe',
    when: r => r.CanUnAuditing,
    run: 'unAuditing',
  },
  { text: c => (c.approval ? '审批' : '审核'), glyph: 'shenhe', when: r => r.CanAuditing, run: 'auditing' },
]

/** For kinds that name the right to it `share`. */
export const sharing = (kind: { code: string; name: string; number?: FieldName }): Action => ({
  text: '分享',
  glyph: 'paperplane',
  when: (_, c) => c.R.share,
  run: ({ BillId, Gid, Id, ...more }: LooseRec) =>
    openShare({
      TargetBillId: (kind.number && more[kind.number]) || BillId,
      TargetEntityGid: Gid,
      TargetEntityId: Id,
      TargetEntityType: kind.code.toLowerCase(),
      targetType: kind.name,
    }),
})
