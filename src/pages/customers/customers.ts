import { format, utcToLocal } from '@/common/globals'
import type { Rec } from '@/common/types'
import type { Line } from '@/components/card'
import { stepPage } from '@/frames/actions'
import type { Action } from '@/frames/types'

/** Customers as their files and the list of follow-ups show them. */

export const lastTracked = ({ LastTrackTime }: Rec) => format(utcToLocal(LastTrackTime, 'yyyy-MM-dd HH:mm:ss'))

export const trackLine = (r: Rec): Line => [
  [
    '跟进',
    { t: r.TrackQty || 0, color: 'blue', inText: true },
    `次，最近${lastTracked(r)}，跟进人：${r.TrackOperatorName ?? ''}`,
  ],
]

/** Gives a customer to another salesman. */
export const distribution = (text: '分派' | '转派'): Action => ({
  text,
  glyph: 'fanshenhe',
  when: (_, c) => c.R.distribute,
  run: stepPage('/pages/customers/customer/distribute', 'distributeCb', `客户${text}`),
})
