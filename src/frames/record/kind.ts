import { EnableSet, PJ } from '@/common/utils'
import type { InputLayout, LayoutItem } from '@/common/types'
import { fieldsOf, type FormItem } from '@/components/form'
import type { Params } from '../types'
import type { RecordDeclaration, RecordKind } from './types'

export const kindOf = (declaration: RecordDeclaration, params: Params): RecordKind =>
  typeof declaration === 'function' ? declaration(params) : declaration

const usualBlocks: NonNullable<RecordKind['blocks']> = [['TopList', 'UpperList'], ['CenterList'], ['BottomList']]

const phones = ['Tel', 'Mobile']

/** The fields of each block that has any. */
export function blocksOf({ blocks = usualBlocks, titles, hidden }: RecordKind, layout?: InputLayout, isStored = true) {
  const isHidden = ({ InputName }: LayoutItem) => isStored && !!hidden?.[InputName] && PJ(hidden[InputName])
  const titled = (field: FormItem): FormItem => ({
    ...field,
    TitleName: titles?.[field.InputName] || field.TitleName,
    dial: field.dial || phones.includes(field.InputName) || undefined,
  })
  return blocks
    .map(lists => lists.flatMap(list => fieldsOf(layout?.[list])))
    .map(fields => fields.filter(field => !isHidden(field)).map(titled))
    .filter(fields => fields.length)
}

export const hasFiles = ({ files }: RecordKind) => files === true || (!!files && !!EnableSet(files))
