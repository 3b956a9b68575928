import type { ApiResponse, FieldName, InputLayout, LayoutItem, LayoutList, Rec } from '../types'
import { showModal } from './feedback'
import { lacks } from './records'
import { getRequest, peek, type Outcome } from './request'
import { getToken } from './session'

type LayoutAnswer = { InputLayout?: InputLayout } | null

/** Long enough for a morning's documents, short enough that a company's change of a form arrives the same day. */
const freshFor = 10 * 60_000
const kept = new Map<string, { until: number; asked: Promise<Outcome<LayoutAnswer>> }>()

// the token: another company has other forms
const keyOf = (name: string, detailName?: string) => JSON.stringify([getToken(), name, detailName])
const knownBy = (key: string) => {
  const known = kept.get(key)
  return known && known.until > Date.now() ? known.asked : undefined
}
function keep(key: string, asked: Promise<Outcome<LayoutAnswer>>) {
  kept.set(key, { until: Date.now() + freshFor, asked })
}

/** Fetches the layout of a form that will probably be opened next; a failure says nothing. */
export async function prefetchLayout(name: string) {
  const key = keyOf(name)
  if (knownBy(key)) return
  const Data = await peek<LayoutAnswer>('layoutclass/getl', { name })
  if (Data && !knownBy(key)) keep(key, Promise.resolve({ end: 'success', res: { Data }, result: { errMsg: '' } }))
}

function askLayout(name: string, detailName?: string) {
  const key = keyOf(name, detailName)
  const known = knownBy(key)
  if (known) return known
  const asked = getRequest<LayoutAnswer>('layoutclass/getl', { name, ...(detailName && { detailName }) })
  keep(key, asked)
  asked.then(({ end }) => end === 'success' || kept.delete(key))
  return asked
}

/**
 * Loads the layout of a form; the callback gets the whole answer, the promise the layout, or nothing after a failure.
 * Every caller has a copy of its own: pages write locks into the items.
 */
export async function getL(
  name: string,
  callback?: (res: ApiResponse<LayoutAnswer>) => void,
  detailName?: string,
): Promise<InputLayout | undefined> {
  const { end, res } = await askLayout(name, detailName)
  if (end !== 'success') return undefined
  const copy = structuredClone(res)
  callback?.(copy)
  return copy.Data?.InputLayout ?? {}
}

/** The items of a list in order; a list inside a list stands for its items. Empty entries stay. */
export const flatItems = (list?: LayoutList | null): (LayoutItem | null)[] =>
  (Array.isArray(list) ? (list as unknown[]).flat(Infinity) : []) as (LayoutItem | null)[]

const lists = ['TopList', 'UpperList', 'CenterList', 'BottomList', 'UpperBottomList', 'CenterBottomList'] as const

/** An empty record with a key for everything that the layout shows. */
export function getModel(layout?: InputLayout | null): Rec {
  const model: Rec = {}
  for (const item of lists.flatMap(list => flatItems(layout?.[list]))) {
    try {
      getInputModel(model, item!)
    } catch (error) {
      console.debug('Failed to get input model for item:', error)
    }
  }
  return model
}

const typed = ['text', 'decimal', 'date', 'datetime', 'time']

/** Puts the empty value of one item into the model. */
export function getInputModel(model: Rec, { InputType, InputName, FieldName }: LayoutItem) {
  if (FieldName && [...typed, 'select'].includes(InputType)) model[FieldName] = ''
  if (InputName) model[InputName] = InputType === 'checkbox' ? false : ''
  if (InputName === 'WarrantyPeriodUnitName' && typed.includes(InputType)) model.WarrantyPeriodUnit = ''
}

const counterpart: FieldName[] = ['LinkManId', 'LinkMan', 'Tel', 'Adr', 'CusType', 'CustomerGid']
const goods: FieldName[] = ['GoodsGid', 'GoodsId', 'GoodsUnitId']
/** What belongs to a picked value without an item of its own. */
const companions: Partial<Record<FieldName, FieldName[]>> = {
  CustomerId: counterpart,
  SupplierId: counterpart,
  WarrantyPeriodUnitName: ['WarrantyPeriod', 'WarrantyPeriodUnit'],
  DisassemblingGoodsNo: goods,
  GoodsNo: goods,
}

/** Copies the values of the given items, and what belongs to them, from the source into the target. */
export function getModelVal(target: Rec, source: Rec, items?: LayoutList | null) {
  for (const item of flatItems(items)) {
    if (!item) continue
    for (const key of [item.FieldName, item.InputName]) {
      if (!key) continue
      if (key in source) target[key] = source[key]
      else delete target[key]
    }
    for (const key of companions[item.InputName] ?? []) if (key in source) target[key] = source[key]
  }
}

const picked = ['date', 'datetime', 'time']

/** The main goods of a disassembling note sit in the shown fields; a warranty period is typed as a number with a unit. */
function typedKey({ InputName, FieldName }: LayoutItem, model: Rec) {
  if (InputName?.startsWith('Disassembling')) return FieldName
  return InputName === 'WarrantyPeriodUnitName' && 'WarrantyPeriod' in model ? 'WarrantyPeriod' : InputName
}

/** Whether a required item is filled in; tells the user when it is not. */
export function inputVali(item: LayoutItem, model: Rec): boolean {
  if (!item.IsMust || !lacks(model, typedKey(item, model) ?? '')) return true
  // a contact may be typed into LinkMan instead; where it may not, no picker sets its id
  if (item.InputName === 'LinkManId') return true
  const mustPick = picked.includes(item.InputType) || (item.InputType === 'select' && !item.CanInput)
  showModal(`${mustPick ? '请选择' : '请输入'}${item.TitleName ?? ''}！`)
  return false
}
