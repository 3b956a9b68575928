import type { FieldName, InputLayout } from '@/common/types'
import { fieldsOf } from '@/components/form'
import { veiled } from '../hidden'

/** These have places of their own, or are shown nowhere. */
// prettier-ignore
const own: FieldName[] = [
  'TroubleReasonName', 'ServiceProgressName', 'TroubleReasonAttachments', 'TakeSteps',
  'TakeStepsAttachments', 'FinishTime', 'Remark',
]

/** What the company has added to its dispatch sheets. All of it is for the technician to enter, a fare too. */
export const sheetFields = (layout: InputLayout | undefined, without: FieldName[] = []) =>
  fieldsOf(layout?.UpperList)
    .filter(({ FieldName }) => ![...own, ...without].includes(FieldName))
    .flatMap(field => veiled({ barred: 'materialPrices' }, field, true))
