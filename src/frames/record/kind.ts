/*
 * Works out which fields of a layout a record page shows and how they are grouped. Open blocks and
 * folded parts both pass through `shownFields`, so hiding and the kind's own wording apply to
 * either. Groups left without fields are dropped.
 */
import { EnableSet } from '@/common/utils'
import type { FieldName, InputLayout, LayoutList } from '@/common/types'
import { fieldsOf, type FormItem } from '@/components/form'
import { isTelephone, veiled } from '../hidden'
import type { Params } from '../types'
import type { ListName, RecordDeclaration, RecordKind } from './types'

export const recordKindOf = (declaration: RecordDeclaration, params: Params): RecordKind =>
  typeof declaration === 'function' ? declaration(params) : declaration

const usualBlocks: NonNullable<RecordKind['blocks']> = [
  ['TopList', 'UpperList'],
  ['CenterList'],
  ['BottomList'],
  ['CenterBottomList'],
]

const phones: FieldName[] = ['Tel', 'Mobile']

/** The fields of some lists, as the kind wants them shown. */
function shownFields(kind: RecordKind, lists: (LayoutList | undefined)[]) {
  const { fields, ownTel } = kind
  // The kind's own entry is spread last, so it can override `dial` and whatever the layout says.
  // Hiding comes before this and sees the fields as the layout has them.
  const completed = (field: FormItem): FormItem => ({
    ...field,
    dial: field.dial || phones.includes(field.InputName) || undefined,
    ...fields?.[field.InputName],
  })
  return lists
    .flatMap(fieldsOf)
    .flatMap(field => (ownTel && isTelephone(field.InputName) ? field : veiled(kind, field)))
    .map(completed)
}

/**
 * `head` splits the top list in two: with ['Name'], a list of Name and Tel gives Name under
 * 'TopList' and Tel under 'RestOfTop'. Blocks that do not name 'RestOfTop' leave Tel out. Without
 * `head` the rest is empty.
 */
function listOf({ head }: RecordKind, name: ListName, layout?: InputLayout) {
  const isHead = ({ InputName }: FormItem) => !head || head.includes(InputName)
  if (name === 'RestOfTop') return fieldsOf(layout?.TopList).filter(field => !isHead(field))
  return fieldsOf(layout?.[name]).filter(field => name !== 'TopList' || isHead(field))
}

/** The fields of each block that has any. */
export const blocksOf = (kind: RecordKind, layout?: InputLayout) =>
  (kind.blocks ?? usualBlocks)
    .map(lists => lists.filter(list => !kind.more || list !== 'CenterList'))
    .map(lists =>
      shownFields(
        kind,
        lists.map(list => listOf(kind, list, layout)),
      ),
    )
    .filter(fields => fields.length)

/** What lies folded under headings of its own. */
export const foldsOf = (kind: RecordKind, layout?: InputLayout) =>
  [
    { title: kind.more ?? '', list: kind.more ? layout?.CenterList : undefined },
    { title: kind.marks ?? '更多', list: kind.marks || !kind.blocks ? layout?.UpperBottomList : undefined },
  ]
    .map(({ title, list }) => ({ title, fields: shownFields(kind, [list]) }))
    .filter(({ fields }) => fields.length)

/**
 * The setting is asked only when `files` names one; absent means no files.
 */
export const hasFiles = ({ files }: RecordKind) => files === true || (!!files && !!EnableSet(files))
