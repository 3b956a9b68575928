/*
 * Builds the list, form and view of suppliers. The list comes from the shared party list, extended
 * with a class filter and the class name on the card.
 */
import { rightCodes } from '@/common/rightCodes'
import { loadSupplierClass } from '@/common/utils'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { showStopped } from '@/frames/record/catalogue'
import { partyKind } from '@/frames/record/parties'
import type { RecordKind } from '@/frames/record/types'
import { classFilter, partyList } from '../parties'

const rights = rightCodes.supplier

export const supplier = listPage(
  partyList(
    {
      moduleName: '往来厂商',
      baseApi: 'supplier',
      rights,
      filters: [classFilter('SupplierClassId', loadSupplierClass), showStopped],
    },
    'SupplierClassName',
  ),
)

/**
 * The shared party description goes first; the entries after it override its own. List and form
 * differ in `moduleName` on purpose of their own texts, but share the rights.
 */
const kind: RecordKind = {
  ...partyKind,
  moduleName: '厂商',
  baseApi: 'supplier',
  layout: 'supplier',
  rights,
  marks: '厂商标记',
}
export const create = recordForm(kind)
export const view = recordView(kind)
