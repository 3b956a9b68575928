/*
 * Manages the places where staff may check in: list, form, view and a separate page for correcting
 * the position. All are built from one `kind`, and the two fields `title` and `place` are shared
 * between the full form and the correction. Both the place field and the correction action open
 * further pages and get their result through a callback.
 */
import { assumed } from '@/common/assumed'
import { rightCodes } from '@/common/rightCodes'
import { onPicked } from '@/common/utils'
import { formItem, type FormItem } from '@/components/form'
import type { FoundPlace } from '@/frames/PlacePage.vue'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import type { Action } from '@/frames/types'
import { openPage, target } from '@/shell'

/** Takes the place where the user stands. */
const pickPlace: FormItem['pick'] = (cb, done) => {
  // The form's `done` takes a picked value as JSON text, with the coordinate as `Id` and the
  // address as `Name`.
  const take = onPicked<FoundPlace>(({ Coordinate, Address }) =>
    done(JSON.stringify({ Id: Coordinate, Name: Address })),
  )
  openPage(target('/pages/oa/checkposition/location', { cb }), take)
}

const title = formItem('Name', '名称', 'text', { IsMust: true })
const place = formItem('Coordinate', '位置', 'select', { FieldName: 'Address', IsMust: true, pick: pickPlace })

const correction: Action = {
  text: '位置校正',
  glyph: 'dingweidaohang',
  // Depends on a right of its own, so it can be offered to someone who may not modify the whole
  // record.
  when: (_, c) => c.R.adjust,
  run: (position, host) =>
    openPage(target('/pages/oa/checkposition/adjust', { cb: 'AdjustCb', d: position }), host.modifyCb),
}
const actions = [...recordActions, correction]

const kind: RecordKind = {
  moduleName: '考勤地点',
  baseApi: assumed.checkPositions,
  layout: {
    UpperList: [title, place, formItem('Range', '签到范围（米）', 'int'), formItem('Remark', '备注', 'textarea')],
  },
  rights: rightCodes.checkPosition,
  actions,
}

export const index = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称查找',
  searchKey: 'Name',
  card: ({ Name }) => ({ lines: [[{ t: Name, bold: true }]] }),
  actions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
/**
 * The overrides must follow the spread. Only the place can be edited here, as the name is
 * read-only and range and remark are left out. The adjust right stands in for `modify`, so that
 * holding it is what opens this form for saving.
 */
export const adjust = recordForm({
  ...kind,
  ownTitle: true,
  layout: { UpperList: [{ ...title, IsReadOnly: true }, place] },
  rights: { modify: rightCodes.checkPosition.adjust },
})
