/*
 * Serves many small code tables with one set of list, form and view pages, as the API, layout name
 * and titles come from the page parameters. `tn`, if given, replaces the title of the `Name`
 * field.
 */
import { rightCodes } from '@/common/rightCodes'
import type { LooseRec } from '@/common/types'
import { recordActions } from '@/frames/actions'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { ListPage, Params } from '@/frames/types'

const rights = rightCodes.baseInfo
const forwardedParams = ['api', 'mn', 'tn']

/** The company's small lists of named entries: `api` says which, `mn` and `tn` what it and the names are called. */
const codeTable = ({ api = '', mn = '' }: Params): ListPage => ({
  moduleName: mn,
  baseApi: api,
  rights,
  forwardedParams,
  placeholder: '输入名称、首拼码',
  searchKey: 'Name',
  filters: [showStopped],
  requestParams: (_, preset) => ({ ...preset }),
  // Whether stopped entries are shown concerns the list's query, not a new entry, so it is left
  // out; the other conditions go along. `{ IsShowStopUse: true, X: 5 }` becomes `{ X: 5 }`.
  CreateParams: ({ IsShowStopUse: _, ...belongsTo }: LooseRec) => belongsTo,
  card: r => ({ lines: [nameLine(r)] }),
  actions: recordActions,
  picker: {},
})
export const index = listPage(codeTable)

const entry = ({ api = '', mn = '', tn = '' }: Params): RecordKind => ({
  moduleName: mn,
  baseApi: api,
  layout: api,
  rights,
  forwardedParams,
  fields: tn ? { Name: { TitleName: tn } } : {},
})
export const create = recordForm(entry)
export const view = recordView(entry)
