/*
 * Builds the list, entry and view pages of income and expense accounts. The form and the view take
 * `kind` whole, while the list falls back on its name and API only where the opener's `mn` and
 * `api` are absent or empty.
 */
import { rightCodes } from '@/common/rightCodes'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'

const kind: RecordKind = {
  moduleName: '收支账户',
  baseApi: 'accountlist',
  layout: 'accountlist',
  rights: rightCodes.account,
}

/** Cash and bank accounts; pickers call them by the field that they fill, as `mn`. */
export const account = listPage(({ api, mn }) => ({
  moduleName: mn || kind.moduleName,
  baseApi: api || kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称、首拼码',
  searchKey: 'Name',
  filters: [showStopped],
  card: r => ({ lines: [nameLine(r)] }),
  actions: recordActions,
  picker: {},
}))
export const create = recordForm(kind)
export const view = recordView(kind)
