import { rightCodes } from '@/common/rightCodes'
import { StockAttrList } from '@/components/form/options'
import { recordActions } from '@/frames/actions'
import { fillEmpty } from '@/frames/document/kind'
import { listPage, recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'

const kind: RecordKind = {
  moduleName: '仓库',
  baseApi: 'stocklist',
  layout: 'stocklist',
  rights: rightCodes.depot,
  start: depot => fillEmpty(depot, { StockAttr: StockAttrList[0]!.value }),
}

/** Pickers say in `attr` which kind of depot they take, and whether those only to be seen or to be used count. */
export const stocklist = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称、首拼码、备注',
  filters: [{ title: '属性', key: 'StockAttr', options: [{ value: '', text: '全部' }, ...StockAttrList] }, showStopped],
  requestParams: ({ attr = '', canshow, canuse }) => ({
    StockAttr: ['0', '1'].includes(attr) ? attr : '',
    ...(canshow && { canshow }),
    ...(canuse && { canuse }),
  }),
  CreateParams: ({ StockAttr }) => (StockAttr ? { StockAttr } : undefined),
  card: r => ({ lines: [nameLine(r)] }),
  actions: recordActions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
