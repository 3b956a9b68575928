import { moveRecord } from '@/common/utils'
import type { Rec } from '@/common/types'
import { openPage, target, type PagePath } from '@/shell'
import type { Action, ActionHost, Ctx } from './types'

/** Deleting and changing by the rights `del` and `modify`. */
export const recordActions: Action[] = [
  { text: '删除', glyph: 'shanchu', when: (_, c) => c.R.del, run: 'del' },
  { text: '修改', glyph: 'xiugai', when: (_, c) => c.R.modify, run: 'modify' },
]

/** Both for whoever may create records of the kind. */
export const creatorActions: Action[] = recordActions.map(action => ({ ...action, when: (_, c) => c.R.create }))

/** A step that the back end takes with a record, such as closing it: `step('关闭', 'purchaseplan/close', '采购订货', …)`. */
export const step = (text: string, path: string, moduleName: string, when: Action['when']): Action => ({
  text,
  when,
  only: 'row',
  async run(record, host) {
    const change = await moveRecord(path, text, moduleName, record)
    if (change) host.modifyCb(...change)
  },
})

/** Opens a page that takes the record a step on; as it is then, it takes the place of this one. */
export const stepPage =
  (path: PagePath, cb: string, title: string): Action['run'] =>
  ({ Gid }, host) =>
    openPage(target(path, { cb, gid: Gid, d: title }), host.modifyCb)

/** Which of the actions a record offers; `place` is where their buttons stand. */
export const actionsFor = <R extends Rec>(actions: Action<R>[], record: R, c: Ctx, place: 'row' | 'view') =>
  actions.filter(({ only = place, when }) => only === place && (!when || when(record, c)))

export const actionText = <R extends Rec>({ text }: Action<R>, c: Ctx, record: R) =>
  typeof text === 'string' ? text : text(c, record)

export const runAction = <R extends Rec>({ run }: Action<R>, record: R, host: ActionHost, c: Ctx) =>
  typeof run === 'string' ? host[run](record) : run(record, host, c)
