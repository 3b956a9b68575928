import { EnableSet } from '@/common/utils'
import type { FieldName, InputLayout, LayoutItem, LayoutList, Rec } from '@/common/types'
import { fieldsOf } from '@/components/form'
import type { PageHandle } from '@/shell'
import { contextOf, paramsOf } from '../context'
import type { Fact } from '../FactRows.vue'
import { veiled } from '../hidden'
import type { Ctx } from '../types'
import type { DocumentKind, StatusTones } from './types'

export const baseOf = (kind: DocumentKind) => kind.code.toLowerCase()
export const moduleNameOf = (kind: DocumentKind) => kind.moduleName ?? kind.name
export const hasFiles = ({ files }: DocumentKind) => files === true || (!!files && !!EnableSet(files))
export const hasSign = ({ sign }: DocumentKind) => !!sign && !!EnableSet(sign)

/** The colour of a document's status; one that its kind does not know has none, and does not show. */
export function statusTone({ CurStatus }: Rec, own?: StatusTones) {
  const tones: StatusTones = { 0: 'yellow', 1: 'green', ...own }
  return tones[CurStatus]
}

/** Number and status, as the first rows of a view page. */
export function numberAndStatus(document: Rec, own?: StatusTones): Fact[] {
  const tone = statusTone(document, own)
  return [
    ['单据编号', document.BillId],
    ['当前状态', tone && document.CurStatusName, tone && `text-${tone}`],
  ]
}

/** What the functions of a kind may ask on its form and view page. */
export function documentContext(kind: DocumentKind, page: PageHandle): Ctx {
  const c = contextOf({ Target: kind.code, ...kind }, paramsOf(page))
  return { ...c, noMoney: c.noMoney || !!kind.noMoney }
}

interface Sections {
  upper: LayoutItem[]
  center: LayoutItem[]
  /** the server's `TopList`, which stands last on the page */
  bottom: LayoutItem[]
}

/** A total that is worked out of the lines is shown, and neither typed nor asked for. */
const locked = { ExtraFlag: 1, IsMust: false }

/**
 * What stands above the lines, and in two parts below them. A kind that names its upper fields has the rest of the
 * server's upper list in the middle, the others the server's centre list; one with `allLists` has both there.
 */
export function sectionsOf(kind: DocumentKind, layout?: InputLayout): Sections {
  const totals: Rec = {}
  kind.sum?.(totals)
  const allowed = (list?: LayoutList) =>
    fieldsOf(list)
      .flatMap(field => veiled(kind, field))
      .map(field => ({ ...field, ...(field.InputName in totals && locked), ...kind.fields?.[field.InputName] }))
  const lists = [layout?.UpperList, layout?.CenterList, layout?.TopList].map(allowed)
  const isAmong = (items: LayoutItem[], { InputName }: LayoutItem) => items.some(item => item.InputName === InputName)

  const required = lists.flat().filter(item => item.IsMust)
  const [above, below, aboveLast] = [kind.fieldsAboveUpper, kind.fieldsBelowCenter, kind.fieldsAboveBottom].map(
    (own = []) => own.map(item => (isAmong(required, item) ? { ...item, IsMust: true } : item)),
  )
  const [first, second, last] = lists.map(list =>
    list.filter(item => !isAmong([...above, ...below, ...aboveLast], item)),
  )

  const offered = kind.allLists ? [...first, ...second, ...last] : first
  const upper = offered.filter(item => !kind.upper || kind.upper.includes(item.InputName))
  const rest = (list: LayoutItem[]) => list.filter(item => !upper.includes(item))
  const center = [...rest(first), ...(!kind.upper || kind.allLists ? rest(second) : [])]
  return {
    upper: [...above, ...upper],
    center: kind.center === false ? [] : [...center, ...below],
    bottom: [...aboveLast, ...(kind.center === false ? center : []), ...rest(last)],
  }
}

export const linesOf = (document: Rec, key: FieldName): Rec[] =>
  Array.isArray(document[key]) ? document[key].filter(Boolean) : []
