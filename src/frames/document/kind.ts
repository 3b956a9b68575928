import { EnableSet } from '@/common/utils'
import type { InputLayout, LayoutItem, LayoutList, Rec } from '@/common/types'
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

/**
 * What stands above the lines, and in two parts below them. A kind that names its upper fields has the rest of the
 * server's upper list in the middle, the others the server's centre list.
 */
export function sectionsOf(kind: DocumentKind, layout?: InputLayout): Sections {
  const allowed = (list?: LayoutList) =>
    fieldsOf(list)
      .flatMap(field => veiled(kind, field))
      .map(field => ({ ...field, ...kind.fields?.[field.InputName] }))
  const fields = allowed(layout?.UpperList)
  const { fieldsAboveUpper = [], fieldsBelowCenter = [], fieldsAboveBottom = [] } = kind
  const isOwn = ({ InputName }: LayoutItem) =>
    [...fieldsBelowCenter, ...fieldsAboveBottom].some(item => item.InputName === InputName)
  const isUpper = ({ InputName }: LayoutItem) => !kind.upper || kind.upper.includes(InputName)
  const center = kind.upper ? fields.filter(item => !isUpper(item)) : allowed(layout?.CenterList)
  const last = [...(kind.center === false ? center : []), ...allowed(layout?.TopList)]
  return {
    upper: [...fieldsAboveUpper, ...fields.filter(isUpper)],
    center: kind.center === false ? [] : [...center.filter(item => !isOwn(item)), ...fieldsBelowCenter],
    bottom: [...fieldsAboveBottom, ...last.filter(item => !isOwn(item))],
  }
}

export const linesOf = (document: Rec, key: string): Rec[] =>
  Array.isArray(document[key]) ? document[key].filter(Boolean) : []
