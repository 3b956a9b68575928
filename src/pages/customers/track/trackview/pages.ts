import { nowTime, substr, utcToLocal } from '@/common/globals'
import { getMemberId, getMemberName } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { fillEmpty } from '@/frames/document/kind'
import { listPage, recordForm, recordView } from '@/frames/record'
import { contactLine } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Action, Ctx } from '@/frames/types'
import { openPage } from '@/shell'

const baseApi = 'customertrack'
const rights = { create: 'kh_khgz_xj', modify: 'kh_khgz_xg', del: 'kh_khgz_sc' }

const copy: Action = {
  text: '复制新建',
  when: (_, { R }) => R.create && (R.del || R.modify),
  run: (track, host) =>
    void openPage(
      `./create?copy=true&cb=ModifyCb${baseApi}&d=${encodeURIComponent(JSON.stringify(track))}`,
      saved => saved && host.reload(),
    ),
}

export const trackCard = (r: Rec, c: Ctx): Card => ({
  lines: [
    [
      { t: `${r.OperatorName ?? ''} ${utcToLocal(r.TrackDate)}`, bold: true },
      !r.IsTrack && { t: utcToLocal(r.NextTrack), color: 'yellow' },
    ],
    contactLine(r, c),
    [`跟踪内容：${substr(r.Content, 20)}`],
    [`跟踪结果：${substr(r.Result, 20)}`],
  ],
})

/** What was said with the customer `gid`, and when. */
export const index = listPage({
  moduleName: '跟踪记录',
  baseApi,
  rights,
  placeholder: '输入跟踪内容、结果、联系人、联系电话',
  requestParams: ({ gid }) => ({ CustomerGid: gid || '0' }),
  CreateParams: ({ CustomerGid }) => ({ CustomerGid }),
  card: trackCard,
  actions: [...recordActions, copy],
})

const kind: RecordKind = {
  moduleName: '跟进记录',
  baseApi,
  layout: baseApi,
  rights,
  hidden: { Tel: 'sj_jz_cktelno' },
  start: track =>
    fillEmpty(
      track,
      { TrackDate: nowTime().slice(0, 16) },
      { OperatorId: getMemberId(), OperatorName: getMemberName() },
    ),
}
export const create = recordForm(kind)
export const view = recordView(kind)
