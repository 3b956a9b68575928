import type { RecordKind } from './types'

/** What all forms and views of customers, suppliers and carriers have in common. */
export const partyKind = {
  view: { head: ['Name', 'CustomerNo'], blocks: [['TopList', 'UpperList'], ['CenterList'], ['BottomList']] },
} satisfies Partial<RecordKind>

/** Customers are kept among the master data and on pages of their own, each with rights of its own. */
export const customerKind = (baseApi: 'customer' | 'customerlist', rights: RecordKind['rights']): RecordKind => ({
  ...partyKind,
  moduleName: '客户',
  baseApi,
  layout: baseApi,
  rights,
  marks: '客户标记',
  fields: { CustomerNo: { autoBy: 'IsSysDefault' } },
  start(record) {
    record.IsSysDefault ??= true
  },
})
