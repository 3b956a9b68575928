import type { Guarded, Params } from '@/frames/types'

/** Read-only lists hand out no right to change their sheets. */
export const guarded = ({ f }: Params): Guarded => ({
  rights: f === 'true' ? {} : { modify: 'fw_pgd_xg', del: 'fw_pgd_sc' },
  forwardedParams: ['f'],
})
