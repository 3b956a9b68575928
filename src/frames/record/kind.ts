import { EnableSet } from '@/common/utils'
import type { InputLayout, LayoutList } from '@/common/types'
import { fieldsOf, type FormItem } from '@/components/form'
import { isHidden, isTelephone } from '../hidden'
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

const phones = ['Tel', 'Mobile']

/** The fields of some lists, as the kind wants them shown. */
function shownFields(kind: RecordKind, lists: (LayoutList | undefined)[], isStored: boolean) {
  const { fields, ownTel } = kind
  const showsTel = ownTel === true || (ownTel === 'new' && !isStored)
  const completed = (field: FormItem): FormItem => ({
    ...field,
    dial: field.dial || phones.includes(field.InputName) || undefined,
    ...fields?.[field.InputName],
  })
  return lists
    .flatMap(fieldsOf)
    .filter(field => (showsTel && isTelephone(field.InputName)) || !isHidden(kind, field))
    .map(completed)
}

function listOf({ head }: RecordKind, name: ListName, layout?: InputLayout) {
  const fields = fieldsOf(layout?.[name])
  return head && name === 'TopList' ? fields.filter(({ InputName }) => head.includes(InputName)) : fields
}

/** The fields of each block that has any. */
export const blocksOf = (kind: RecordKind, layout?: InputLayout, isStored = true) =>
  (kind.blocks ?? usualBlocks)
    .map(lists => lists.filter(list => !kind.more || list !== 'CenterList'))
    .map(lists =>
      shownFields(
        kind,
        lists.map(list => listOf(kind, list, layout)),
        isStored,
      ),
    )
    .filter(fields => fields.length)

/** What lies folded under headings of its own. */
export const foldsOf = (kind: RecordKind, layout?: InputLayout, isStored = true) =>
  [
    { title: kind.more ?? '', list: kind.more ? layout?.CenterList : undefined },
    { title: kind.marks ?? '更多', list: kind.marks || !kind.blocks ? layout?.UpperBottomList : undefined },
  ]
    .map(({ title, list }) => ({ title, fields: shownFields(kind, [list], isStored) }))
    .filter(({ fields }) => fields.length)

export const hasFiles = ({ files }: RecordKind) => files === true || (!!files && !!EnableSet(files))
