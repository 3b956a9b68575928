import { partRights, type OwnedPart } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import type { Card } from '@/components/card'
import { recordActions } from '../actions'
import { recordOf } from '../context'
import { listPage } from '../list'
import type { Action, Ctx, Guarded, Params } from '../types'
import { recordForm, recordView } from '.'
import type { RecordKind } from './types'

/** The kind that they belong to: its name begins their base path, its prefix their right codes. */
export interface Owner {
  api: string
  right: string
}
/** The pages of several kinds are told by their parameters which one it is. */
type OwnerOf<O> = (params: Params) => O

/** Small records that belong to one other and have pages of their own: an order's machines, what a sale cost. */
export interface OwnedRecords<O extends Owner = Owner> {
  /** follows the owner's own path: "serviceexpense" */
  path: string
  name: string
  /** middle of the right codes */
  right: OwnedPart
  /** further rights, by the names that `card` and actions know them by */
  rights?: Guarded['rights']
  placeholder: string
  card(record: Rec, c: Ctx, owner: O): Card
  /** buttons below the list, for the owner with these records as its `Details` */
  forAll?(baseApi: string): Action[]
  form(owner: O): OwnedRecord
  view(owner: O): OwnedRecord
}
type OwnedRecord = Omit<RecordKind, 'moduleName' | 'baseApi' | keyof Guarded>

/** The record that a list was opened for. */
export const ownerIn = (params: Params): Rec => recordOf(params)

/** Whoever only reads them holds none of the rights that change them. */
function common(
  { path, name, right, rights }: Pick<OwnedRecords, 'path' | 'name' | 'right' | 'rights'>,
  owner: Owner,
  { f }: Params,
) {
  return {
    moduleName: name,
    baseApi: owner.api + path,
    rights: f === 'true' ? {} : { ...partRights(owner.right, right), ...rights },
    forwardedParams: ['bt', 'f'],
  }
}

export const ownedList = <O extends Owner>(of: OwnedRecords<O>, ownerOf: OwnerOf<O>) =>
  listPage(params => {
    const owner = ownerOf(params)
    const { Gid: BillGid = '', CustomerId = '' } = ownerIn(params)
    return {
      ...common(of, owner, params),
      placeholder: of.placeholder,
      requestParams: () => ({ BillGid }),
      CreateParams: () => ({ BillGid, CustomerId }),
      card: (record, c) => of.card(record, c, owner),
      actions: recordActions,
      forAll: of.forAll?.(owner.api + of.path),
    }
  })

/** New records go by the name that the page has, stored ones are changed. */
export const ownedForm = <O extends Owner>(of: OwnedRecords<O>, ownerOf: OwnerOf<O>) =>
  recordForm(params => {
    const owner = ownerOf(params)
    return { ...common(of, owner, params), ...of.form(owner), ownTitle: 'new' }
  })

export const ownedView = <O extends Owner>(of: OwnedRecords<O>, ownerOf: OwnerOf<O>) =>
  recordView(params => {
    const owner = ownerOf(params)
    return { ...common(of, owner, params), ...of.view(owner), ownTitle: true }
  })
