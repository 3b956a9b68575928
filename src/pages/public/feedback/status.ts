/*
 * Derives a feedback's badge and its openness from the status text itself, so both depend on the
 * exact Chinese wording.
 */
import type { Rec } from '@/common/types'
import type { Piece, Tone } from '@/components/card'

const tones: Partial<Record<string, Tone>> = {
  待处理: 'yellow',
  处理中: 'yellow',
  待反馈: 'red',
  已关闭: 'grey',
  已取消: 'grey',
}

export const statusBadge = ({ CurStatus }: Rec): Piece => {
  // A status without a tone yields undefined, hence no badge.
  const badge = tones[CurStatus]
  return badge && { t: CurStatus, badge }
}

/** It can still be answered, withdrawn or settled. */
export const isOpen = ({ CurStatus }: Rec) => ['待处理', '处理中', '待反馈'].includes(CurStatus)
