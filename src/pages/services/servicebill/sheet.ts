import type { InputLayout } from '@/common/types'
import { fieldsOf } from '@/components/form'
import type { Guarded, Params } from '@/frames/types'

/** Read-only lists hand out no right to change their sheets. */
export const guarded = ({ f }: Params): Guarded => ({
  rights: f === 'true' ? {} : { modify: 'fw_pgd_xg', del: 'fw_pgd_sc' },
  tells: ['f'],
})

/** These have places of their own, or are shown nowhere. */
const own = [
  ...['TroubleReasonName', 'ServiceProgressName', 'TroubleReasonAttachments', 'TakeSteps'],
  ...['TakeStepsAttachments', 'FinishTime', 'Remark'],
]

/** What the company has added to its dispatch sheets. */
export const ownFields = (layout: InputLayout | undefined, without: string[] = []) =>
  fieldsOf(layout?.UpperList).filter(({ FieldName }) => ![...own, ...without].includes(FieldName))
