/*
 * Sets up the form and view of one follow-up record, on the path and rights that its list exports.
 * A form's start values are the present time and the signed-in member.
 */
import { assumed } from '@/common/assumed'
import { nowTime } from '@/common/globals'
import { getMemberId, getMemberName } from '@/common/utils'
import { fillEmpty } from '@/frames/defaults'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import { baseApi, rights } from './tracks'

const kind: RecordKind = {
  moduleName: '跟进记录',
  ownTitle: 'new',
  baseApi,
  layout: assumed.layouts.followUp,
  rights,
  // IsTrack is overwritten outright, while time and operator go through `fillEmpty`.
  start(track) {
    // a copy's next follow-up is still to come, whatever became of its original's
    track.IsTrack = false
    // The time is cut to its first 16 characters before it is filled in.
    fillEmpty(
      track,
      { TrackDate: nowTime().slice(0, 16) },
      { OperatorId: getMemberId(), OperatorName: getMemberName() },
    )
  },
}
export const create = recordForm(kind)
export const view = recordView(kind)
