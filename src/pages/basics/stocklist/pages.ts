import { rightCodes } from '@/common/rightCodes'
import { StockAttrList } from '@/components/form/options'
import { recordActions } from '@/frames/actions'
import { fillEmpty } from '@/frames/defaults'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import { nameLine, showStopped } from '@/frames/record/catalogue'
import type { RecordKind } from '@/frames/record/types'
import type { Filter, Params } from '@/frames/types'

const kind: RecordKind = {
  moduleName: '仓库',
  baseApi: 'stocklist',
  layout: 'stocklist',
  ownTel: true,
  rights: rightCodes.depot,
  start: depot => fillEmpty(depot, { StockAttr: StockAttrList[0]!.value }),
}

const byAttr: Filter = { title: '属性', key: 'StockAttr', options: [{ value: '', text: '全部' }, ...StockAttrList] }

/** Openers that take depots of one attribute only say so; what else they say means any. */
const isLimited = ({ attr }: Params) => StockAttrList.some(({ value }) => value === attr)

/** The back end knows which depots the user may see, or also use, when an opener asks for those. */
export const stocklist = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  placeholder: '输入名称、首拼码、备注',
  filters: [{ ...byAttr, when: ({ params }) => !isLimited(params) }, showStopped],
  requestParams: params => ({
    StockAttr: isLimited(params) ? params.attr : '',
    ...(params.canshow && { canshow: params.canshow }),
    ...(params.canuse && { canuse: params.canuse }),
  }),
  CreateParams: ({ StockAttr }) => (StockAttr ? { StockAttr } : undefined),
  card: r => ({ lines: [nameLine(r)] }),
  actions: recordActions,
  picker: {},
})
export const create = recordForm(kind)
export const view = recordView(kind)
