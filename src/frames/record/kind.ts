import { EnableSet } from '@/common/utils'
import type { InputLayout, LayoutItem } from '@/common/types'
import { fieldsOf } from '@/components/form'
import type { Params } from '../types'
import type { RecordDeclaration, RecordKind } from './types'

export const kindOf = (declaration: RecordDeclaration, params: Params): RecordKind =>
  typeof declaration === 'function' ? declaration(params) : declaration

const usualBlocks: NonNullable<RecordKind['blocks']> = [['TopList', 'UpperList'], ['CenterList'], ['BottomList']]

/** The fields of each block that has any. */
export const blocksOf = ({ blocks = usualBlocks, titles }: RecordKind, layout?: InputLayout): LayoutItem[][] =>
  blocks
    .map(lists => lists.flatMap(list => fieldsOf(layout?.[list])))
    .filter(fields => fields.length)
    .map(fields => fields.map(field => ({ ...field, TitleName: titles?.[field.InputName] || field.TitleName })))

export const hasFiles = ({ files }: RecordKind) => files === true || (!!files && !!EnableSet(files))
