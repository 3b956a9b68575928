import { rightCodes } from '@/common/rightCodes'
import { formItem } from '@/components/form'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'

const kind: RecordKind = {
  moduleName: '角色',
  baseApi: 'role',
  layout: {
    UpperList: [
      formItem('Name', '角色名称', 'text', { IsMust: true }),
      formItem('Remark', '备注', 'textarea'),
      formItem('IsStopUse', '停用', 'checkbox'),
    ],
  },
  rights: rightCodes.role,
  start(role) {
    role.Permissions ??= []
  },
  extra: () => import('./Permissions.vue'),
}

/** What users may do; also where one role is chosen. */
export const role = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称、首拼码',
  filters: [showStopped],
  requestParams: () => ({ IsShowStopUse: false }),
  card: r => ({ lines: [nameLine(r)] }),
  actions: recordActions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
