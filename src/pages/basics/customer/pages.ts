import { loadCustomerClass } from '@/common/utils'
import { listPage, recordForm, recordView } from '@/frames/record'
import { showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import { classFilter, partyKind, partyList } from '../parties'

const rights = { create: 'jc_khda_xj', modify: 'jc_khda_xg', del: 'jc_khda_sc' }

export const customer = listPage(
  partyList({
    moduleName: '客户',
    baseApi: 'customer',
    rights,
    filters: [classFilter('CustomerClassId', loadCustomerClass), showStopped],
    requestParams: (_, { CustomerClassId, CustomerClassName }) => ({
      IsShowStopUse: false,
      ...(CustomerClassId && CustomerClassName && { CustomerClassId }),
    }),
  }),
)

const kind: RecordKind = {
  ...partyKind,
  moduleName: '客户',
  baseApi: 'customer',
  layout: 'customer',
  rights,
  marks: '客户标记',
}
export const create = recordForm(kind)
export const view = recordView(kind)
