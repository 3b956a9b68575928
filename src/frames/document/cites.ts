import { demand, lacks, qtyFmt, same, toNumber } from '@/common/utils'
import type { FieldName, Rec } from '@/common/types'
import { openPage, target, type PagePath } from '@/shell'
import { takeFields } from './goods'
import { linesOf } from './kind'
import type { Cite } from './types'

/** What documents have in common that take over the lines of others. */

export type CitedKind = Pick<Cite, 'pick' | 'read'>

/** Of the audited documents, some lists can leave out those whose goods have all come or gone. */
export const citable = { audited: 1, toTakeIn: 10, saleToSend: 11, returnToSend: 12 }

/** With `partner`, "SupplierId", only documents of the counterpart that the document has. */
export const pickOpen =
  (list: PagePath, title: string, status: number, partner?: FieldName): CitedKind['pick'] =>
  (event, done, document) => {
    const own = partner && document[partner] ? { [partner.toLowerCase()]: document[partner] } : {}
    openPage(target(list, { cb: event, CurStatus: status, t: title, ...own }), done)
  }

export const readDocument = async (baseApi: string, { Gid }: Rec) => {
  const { res } = await demand<Rec>(`${baseApi}/get`, { gid: Gid })
  return res?.Data
}

/**
 * How the source's counterpart is reached. Its contacts are found by its Gid, which a source need not name: that
 * stays while the `cited` counterpart is the one that was `chosen`.
 */
export function contact(source: Rec, cited: unknown, chosen: unknown) {
  const keepsGid = lacks(source, 'CustomerGid') && same(cited, chosen)
  const gid: FieldName[] = keepsGid ? [] : ['CustomerGid']
  const keys: FieldName[] = [...gid, 'LinkMan', 'LinkManId', 'Tel', 'Adr']
  return Object.fromEntries(keys.map(key => [key, source[key] ?? '']))
}

/** For documents that take over customers and suppliers, who are numbered apart: the name tells them apart. */
export const partyOf = (document: Rec, party: 'Customer' | 'Supplier') =>
  [document[`${party}Id`], document[`${party}Name`]].join()

/** Fields that the source has filled, the first one deciding for all; what is empty there stays as it was typed. */
export const given = (source: Rec, ...fields: FieldName[]) =>
  lacks(source, fields[0]!) ? {} : takeFields(source, fields)

const goodsFields: FieldName[] = [
  'GoodsGid',
  'DefaultPic',
  'GoodsId',
  'GoodsUnitId',
  'GoodsNo',
  'Name',
  'Spec',
  'UnitName',
  'Remark',
]

/** Lines with goods still open, each with that quantity; `taken` says how much of a line is not. */
export const openLines = (
  source: Rec,
  toLine: (line: Rec, open: number, source: Rec) => Rec,
  taken: (line: Rec) => unknown = line => line.CiteQty,
) =>
  linesOf(source, 'Details').flatMap(line => {
    const open = qtyFmt(toNumber(line.Qty) - toNumber(taken(line)))
    const cited: Rec = { TargetEntityId: line.Id, TargetEntityGid: line.BillGid ?? source.Gid }
    return open > 0 ? [{ ...takeFields(line, goodsFields), ...cited, ...toLine(line, open, source), Qty: open }] : []
  })
