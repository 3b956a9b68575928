/*
 * Sets up the list, form and view of a customer's contacts on one back-end path and one set of
 * rights. The list reads the customer's gid from the page parameters and gives it both to the
 * request for rows and to a new contact.
 */
import { assumed } from '@/common/assumed'
import { rightCodes } from '@/common/rightCodes'
import { creatorActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'

const rights = rightCodes.linkMan
const baseApi = 'customerlistlinkman'

/** The contacts of the customer `gid`. */
export const index = listPage({
  moduleName: '客户联系人',
  baseApi,
  rights,
  placeholder: '输入联系人',
  searchKey: 'LinkMan',
  requestParams: ({ gid }) => ({ CustomerGid: gid }),
  CreateParams: (_, { gid }) => ({ CustomerGid: gid }),
  // For a contact that is not the main one the second entry is just a falsy value, so the name
  // stands without a badge.
  card: r => ({ lines: [[[{ t: r.LinkMan, bold: true }, r.IsBase && { t: '主', badge: 'yellow' }]]] }),
  actions: creatorActions,
  picker: {},
})

const kind: RecordKind = {
  moduleName: '联系人',
  baseApi,
  layout: assumed.layouts.contact,
  rights,
  actions: creatorActions,
}
export const create = recordForm(kind)
export const view = recordView(kind)
