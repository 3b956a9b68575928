import { IsEnableApproval, P, PJ } from '@/common/utils'
import type { LayoutItem, Rec } from '@/common/types'
import { parseRecord, type PageHandle } from '@/shell'
import type { Ctx, Guarded, Params, RightCode } from './types'

export const paramsOf = (page: PageHandle): Params =>
  Object.fromEntries(Object.keys(page.query).map(name => [name, page.text(name)]))

/** The record that came as a parameter; an empty one when none did. */
export const recordOf = (params: Params, name = 'd'): Rec => parseRecord(params[name]) ?? {}

/** What the functions of a page's declaration may ask; read once, when the page opens. */
export const contextOf = ({ rights = {}, barred, Target }: Guarded, params: Params, picking?: Ctx['picking']): Ctx => ({
  R: Object.fromEntries(Object.entries(rights).map(([name, code]) => [name, code === true || P(code)])),
  noMoney: [barred ?? []].flat().some(PJ),
  noTel: PJ('sj_jz_cktelno'),
  approval: !!Target && IsEnableApproval(Target),
  params,
  picking,
})

/** Whether the user may not see a field; `hidden` names the prohibitions by field. */
export const isHidden = (hidden: Record<string, RightCode> | undefined, { InputName }: LayoutItem) =>
  !!hidden?.[InputName] && PJ(hidden[InputName])

/** The parameters that travel on, as the end of a target. */
export const told = ({ tells = [] }: Guarded, params: Params) =>
  tells.map(name => `&${name}=${encodeURIComponent(params[name] ?? '')}`).join('')
