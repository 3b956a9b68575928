import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '../../actions'
import { listPage, recordForm, recordView } from '../../record'
import type { RecordKind } from '../../record/types'
import type { Action, Ctx, Guarded, Params, RightCode } from '../../types'
import { kindOf } from '../kinds'
import type { OrderKind } from '../types'

/** Small records that belong to one order and have pages of their own: its expenses, its machines. */
export interface OrderPart {
  /** follows the order's own path: "serviceexpense" */
  path: string
  name: string
  /** middle of the right codes */
  right: string
  /** further rights, by the names that `card` and actions know them by */
  rights?: Record<string, RightCode>
  placeholder: string
  card(record: Rec, c: Ctx, kind: OrderKind): Card
  /** buttons below the list, for the order with these records as its `Details` */
  forAll?: Action[]
  form(kind: OrderKind): PartRecord
  view(kind: OrderKind): PartRecord
}
type PartRecord = Omit<RecordKind, 'moduleName' | 'baseApi' | keyof Guarded>

/** The order that a list was opened for. */
export const orderIn = ({ d }: Params): Rec => (d ? JSON.parse(d) : {})

/** Whoever only reads an order's records holds none of the rights that change them. */
function guarded({ right, rights }: OrderPart, kind: OrderKind, { f }: Params): Guarded {
  const code = (end: string) => `${kind.right}${right}_${end}`
  return {
    rights: f === 'true' ? {} : { create: code('tj'), modify: code('xg'), del: code('sc'), ...rights },
    tells: ['bt', 'f'],
  }
}

/** Pages that serve both kinds of orders are told which one by `bt`. */
const about = (of: OrderPart, params: Params, kind = kindOf(params.bt)) => ({
  kind,
  common: { ...guarded(of, kind, params), moduleName: of.name, baseApi: kind.api + of.path },
})

export const partList = (of: OrderPart, own?: OrderKind) =>
  listPage(params => {
    const { kind, common } = about(of, params, own)
    const { Gid: BillGid = '', CustomerId = '' } = orderIn(params)
    return {
      ...common,
      placeholder: of.placeholder,
      requestParams: () => ({ BillGid }),
      CreateParams: () => ({ BillGid, CustomerId }),
      card: (record, c) => of.card(record, c, kind),
      actions: recordActions,
      forAll: of.forAll,
    }
  })

/** New records go by the name that the page has, stored ones are changed. */
export const partForm = (of: OrderPart, own?: OrderKind) =>
  recordForm(params => {
    const { kind, common } = about(of, params, own)
    return { ...common, ...of.form(kind), ownTitle: params.d ? undefined : true }
  })

export const partView = (of: OrderPart, own?: OrderKind) =>
  recordView(params => {
    const { kind, common } = about(of, params, own)
    return { ...common, ...of.view(kind), ownTitle: true }
  })
