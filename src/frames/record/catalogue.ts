import type { Rec } from '@/common/types'
import type { Line, Piece } from '@/components/card'
import type { Filter } from '../types'

/** Stopped records are listed only on demand, and marked. */
export const showStopped: Filter = { title: '筛选', panel: [{ label: '显示停用', key: 'IsShowStopUse', is: 'check' }] }

export const stoppedBadge = (r: Rec): Piece => !!r.IsStopUse && { t: '已停用', badge: 'grey' }

/** The first line of a catalogue's row. */
export const nameLine = (r: Rec, name: unknown = r.Name): Line => [{ t: name, bold: true }, stoppedBadge(r)]
