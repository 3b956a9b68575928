import { IsEnableApproval, P, isBarred } from '@/common/utils'
import type { Rec } from '@/common/types'
import { parseRecord, type PageHandle } from '@/shell'
import type { Ctx, Guarded, Params } from './types'

export const paramsOf = (page: PageHandle): Params =>
  Object.fromEntries(Object.keys(page.query).map(name => [name, page.text(name)]))

/** The record that came as a parameter; an empty one when none did. */
export const recordOf = (params: Params, name = 'd'): Rec => parseRecord(params[name]) ?? {}

/** What the functions of a page's declaration may ask; read once, when the page opens. */
export const contextOf = ({ rights = {}, barred, Target }: Guarded, params: Params, picking?: Ctx['picking']): Ctx => ({
  R: Object.fromEntries(Object.entries(rights).map(([name, code]) => [name, code === true || P(code)])),
  noMoney: [barred ?? []].flat().some(isBarred),
  noTel: isBarred('telephones'),
  approval: !!Target && IsEnableApproval(Target),
  params,
  picking,
})

/** The values of the parameters that travel on. */
export const forwardedQuery = ({ forwardedParams = [] }: Guarded, params: Params): Params =>
  Object.fromEntries(forwardedParams.map(name => [name, params[name] ?? '']))
