/*
 * Builds the settings for the list of one customer's follow-up records, and exports the path and
 * rights that their form and view share. The caller's `onCopied` goes to the copy action, which
 * hands it to the create form's change handler.
 */
import { substr, utcToLocal } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { onChange } from '@/common/utils'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { contactLine } from '@/frames/record/catalogue'
import type { Action, Ctx, ListPage } from '@/frames/types'
import { openPage, target } from '@/shell'

export const baseApi = 'customertrack'
export const rights = rightCodes.track

type OnCopied = (copy: Rec) => void

const copying = (onCopied: OnCopied): Action => ({
  text: '复制新建',
  // The right to create is not enough: one of deleting or modifying must come with it.
  when: (_, { R }) => R.create && (R.del || R.modify),
  run(track, host) {
    // The original record travels along in `d`, marked as a copy.
    const form = target('./create', { copy: true, cb: `ModifyCb${baseApi}`, d: track })
    openPage(form, onChange({ changed: onCopied, stale: host.reload }))
  },
})

/**
 * The yellow date of the next follow-up shows while IsTrack is false.
 */
const trackCard = (r: Rec, c: Ctx): Card => ({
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
export const tracks = (onCopied: OnCopied): ListPage => ({
  moduleName: '跟踪记录',
  baseApi,
  rights,
  placeholder: '输入跟踪内容、结果、联系人、联系电话',
  // Without a gid the request asks for customer '0' instead of leaving the customer out.
  requestParams: ({ gid }) => ({ CustomerGid: gid || '0' }),
  CreateParams: ({ CustomerGid }) => ({ CustomerGid }),
  card: trackCard,
  actions: [...recordActions, copying(onCopied)],
})
