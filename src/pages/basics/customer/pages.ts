/*
 * Builds the customer list from the shared `partyList`, and the form and view from one
 * `customerKind`, all with the same rights.
 */
import { rightCodes } from '@/common/rightCodes'
import { loadCustomerClass } from '@/common/utils'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { showStopped } from '@/frames/record/catalogue'
import { customerKind } from '@/frames/record/parties'
import { classFilter, partyList } from '../parties'

const rights = rightCodes.customer

export const customer = listPage(
  partyList(
    {
      moduleName: '客户',
      baseApi: 'customer',
      rights,
      filters: [classFilter('CustomerClassId', loadCustomerClass), showStopped],
      // The class id is sent only if its name came with it. Otherwise the `&&` chain ends in an
      // empty value, and spreading that adds no key.
      requestParams: (_, { CustomerClassId, CustomerClassName }) => ({
        IsShowStopUse: false,
        ...(CustomerClassId && CustomerClassName && { CustomerClassId }),
      }),
    },
    'CustomerClassName',
  ),
)

const kind = customerKind('customer', rights)
export const create = recordForm(kind)
export const view = recordView(kind)
