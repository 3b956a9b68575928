/*
 * Builds the search bar above a work list from the order kind and the parts that the list asks
 * for. Drop-downs are included or left out directly, while the panel's rows carry an optional
 * `part` by which they are filtered. Picking a person or a model can fill further keys besides the
 * row's own. Choices of "all" share one option, whose value is a blank.
 */
import {
  sltProductBrand,
  sltProductClass,
  sltProductModel,
  sltQualityState,
  sltServiceLevel,
  sltStaff,
  sltTestState,
  sltWarranty,
} from '@/common/globals'
import type { Option, Picker, Rec } from '@/common/types'
import type { Filter, PanelRow, Picked } from '../types'
import { progressPicker } from './progress'
import type { OrderKind, SearchPart } from './types'

/** "全部" travels as one blank. */
const all: Option = { value: ' ', text: '全部' }
/**
 * An index past the end, or an empty tag, falls back to the blank: with three tags, index 3 gives
 * ' '.
 */
export const tagValue = (kind: OrderKind, index: number) => kind.tags[index] || all.value

const sorts: Option[] = [
  { value: 'Id', text: '默认排序' },
  { value: 'SubscribeTime', text: '按预约时间降序' },
  { value: 'BillDate', text: '按受理时间降序' },
  { value: 'Speding', text: '按处理时长降序' },
]

const technician: Picker = (event, done) => sltStaff(event, done, '技术员', 'false', '&btechnician=true')

/** Staff are sought by name; `idKey` is where the kind sends their id as well. */
const staffRow = (label: string, key: string, idKey?: string): PanelRow => ({
  label,
  key,
  is: 'pick',
  pick: technician,
  // The name itself is sent as the id under `key`. Picking Id 7, Name 'Li' for 'DisposalOper'
  // gives { id: 'Li' } there and, with an `idKey`, { id: 7 } under that. A pick without either
  // value blanks both keys, so name and id stay in step.
  brings: ({ Id = '', Name = '' }) => ({
    [key]: { id: Name, text: Name },
    ...(idKey && { [idKey]: { id: Id, text: Name } }),
  }),
})

/** A model brings its brand and class; without one they stay. */
const brandOf = (m: Rec): Record<string, Picked> =>
  m.Id
    ? {
        ProductBrandId: { id: m.ProductBrandId, text: m.ProductBrandName },
        ProductClassId: { id: m.ProductClassId, text: m.ProductClassName },
      }
    : {}

const rowsOf = (kind: OrderKind): (PanelRow & { part?: SearchPart })[] => [
  { label: '服务级别', key: 'ServiceLevelId', is: 'pick', pick: sltServiceLevel },
  { label: '保修情况', key: 'WarrantyId', is: 'pick', pick: sltWarranty },
  { label: '品牌', key: 'ProductBrandId', is: 'pick', pick: sltProductBrand },
  { label: '品牌类别', key: 'ProductClassId', is: 'pick', pick: sltProductClass },
  {
    label: '品牌型号',
    key: 'ProductModelId',
    is: 'pick',
    pick: sltProductModel,
    brings: brandOf,
    sends: ['ProductBrandId', 'ProductClassId'],
  },
  staffRow('主负责人', 'DisposalOper', kind.staffIds && 'TechnicianId'),
  staffRow('协作人', 'Collaborator', kind.staffIds && 'CollaboratorId'),
  { part: 'test', label: '修品检测', key: 'TestStateId', is: 'pick', pick: sltTestState },
  { part: 'progress', label: '处理进度', key: 'ServiceProgressId', is: 'pick', pick: progressPicker(kind) },
  { part: 'quality', label: '修品质检', key: 'QualityStateId', is: 'pick', pick: sltQualityState },
  { part: 'posted', label: '已发货', key: 'IsPosted', is: 'check' },
]

const alwaysSent = [
  ...['ServicesProgress', 'DisposalOper', 'ServiceTypeId', 'TakeStyleId', 'ServiceLevelId', 'WarrantyId'],
  ...['ProductBrandId', 'ProductClassId', 'ProductModelId'],
]
/**
 * Every listed key starts as an empty string, so it is present even before anything is picked.
 */
const sends = Object.fromEntries(alwaysSent.map(key => [key, '']))

/** The bar above a work list. One that can ask for the status does not ask for the sort of order. */
export function searchBar(kind: OrderKind, parts: SearchPart[] = []): Filter[] {
  // A row without a `part` counts as wanted, which keeps the common rows in every panel.
  const has = (part?: SearchPart) => !part || parts.includes(part)
  // The first tag is replaced by the blank option whatever its text; the others send their own
  // text as value.
  const tags = kind.tags.map((text, index) => (index ? { value: text, text } : all))
  return [
    ...(has('status') ? [{ title: '状态', key: 'CurStatus', options: [all, ...kind.statuses()] }] : []),
    ...(has('tag') ? [{ title: '全部', key: 'TagType', options: tags }] : []),
    ...(has('status') ? [] : [kind.sort]),
    { title: '筛选', panel: rowsOf(kind).filter(({ part }) => has(part)), sends, markedWith: ['ServiceTypeId'] },
    { title: '默认排序', key: 'SortField', options: sorts },
  ]
}
