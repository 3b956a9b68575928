import { Change, onChange } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Action, ActionHost } from '@/frames/types'
import { openPage, target } from '@/shell'
import { withRecord } from './status'

/** Opens a page about one record; what it makes of the record shows in its day. */
export function openRecord(name: 'view' | 'modify', { day, ...record }: Rec, host: ActionHost) {
  const hear = onChange({
    changed: changed => host.modifyCb(...Change.to(day ? withRecord(day, changed) : changed)),
    stale: () => host.reload(),
  })
  openPage(target(`/pages/oa/check/${name}`, { cb: 'CheckCb', d: record }), hear)
}

export const settle: Action = {
  text: '修改',
  glyph: 'xiugai',
  when: (_, c) => c.R.modify,
  run: (record, host) => openRecord('modify', record, host),
}
