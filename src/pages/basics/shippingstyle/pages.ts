/*
 * Builds the list, form and view of carriers from the parts shared by business parties, adding
 * their own name, address, layout and rights.
 */
import { rightCodes } from '@/common/rightCodes'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { partyKind } from '@/frames/record/parties'
import type { RecordKind } from '@/frames/record/types'
import { partyList } from '../parties'

/**
 * `partyKind` is spread first so that the fields below it win.
 */
const kind: RecordKind = {
  ...partyKind,
  moduleName: '货运公司',
  baseApi: 'shippingstyle',
  layout: 'shippingstyle',
  rights: rightCodes.carrier,
  marks: '厂商标记',
}

export const index = listPage(partyList({ moduleName: kind.moduleName, baseApi: kind.baseApi, rights: kind.rights }))
export const create = recordForm(kind)
export const view = recordView(kind)
