import { demand } from '@/common/utils'
import type { FieldName, ListQuery, PagedResult, Rec } from '@/common/types'

const PageSize = 200

/**
 * The records of a list that carry just this code in one of the `keys`: a scan must never bring in similar ones.
 * Lists search vaguely, so a short code may stand far behind. Nothing after a failure, which has been told.
 */
export async function findExact(
  path: string,
  query: ListQuery,
  keys: FieldName[],
  code: string,
): Promise<Rec[] | undefined> {
  const isMeant = (row: Rec) => keys.some(key => String(row[key] ?? '').toLowerCase() === code.toLowerCase())
  let seen = 0
  for (let PageIndex = 1; ; PageIndex++) {
    const { end, res } = await demand<PagedResult | null>(path, { ...query, Vague: code, PageIndex, PageSize })
    if (end !== 'success') return undefined
    const rows = res.Data?.Collection ?? []
    const meant = rows.filter(isMeant)
    seen += rows.length
    if (meant.length || !rows.length || seen >= (res.Data?.TotalCount ?? 0)) return meant
  }
}
