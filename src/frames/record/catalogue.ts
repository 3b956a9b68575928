import type { Rec, Reference } from '@/common/types'
import { telephone, type Line, type Piece } from '@/components/card'
import type { Ctx, Filter, ListPage } from '../types'

/** Stopped records are listed only on demand, and marked. */
export const showStopped: Filter = { title: '筛选', panel: [{ label: '显示停用', key: 'IsShowStopUse', is: 'check' }] }

export const stoppedBadge = (r: Rec): Piece => !!r.IsStopUse && { t: '已停用', badge: 'grey' }

/**
 * A new record starts with what the list is filtered by: "ProductBrand" stands for its id and its name. What an opener
 * preset without a name would be a choice that nobody sees; "全部分类" and "未分类" are no classes.
 */
export const startsFiltered =
  (...fields: Reference[]): ListPage['CreateParams'] =>
  (query, _, names) =>
    Object.fromEntries(
      fields
        .filter(field => Number(query[`${field}Id`]) > 0 && names[`${field}Id`])
        .flatMap(field => [
          [`${field}Id`, query[`${field}Id`]],
          [`${field}Name`, names[`${field}Id`]],
        ]),
    )

/** The first line of a catalogue's row. */
export const nameLine = (r: Rec, name: unknown = r.Name): Line => [{ t: name, bold: true }, stoppedBadge(r)]

/** Whom to ask for, and the number for those who may see it. */
export const contactLine = (r: Rec, c: Ctx, { label = '联系人：', least = 1 } = {}): Line => [
  [label + (r.LinkMan ?? ''), !c.noTel && telephone(r.Tel, least)],
]
