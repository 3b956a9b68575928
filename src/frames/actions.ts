import type { Action, ActionHost, Ctx } from './types'
import type { Rec } from '@/common/types'

/** Deleting and changing by the rights `del` and `modify`. */
export const recordActions: Action[] = [
  { text: '删除', glyph: 'shanchu', when: (_, c) => c.R.del, run: 'del' },
  { text: '修改', glyph: 'xiugai', when: (_, c) => c.R.modify, run: 'modify' },
]

/** Both for whoever may create records of the kind. */
export const creatorActions: Action[] = recordActions.map(action => ({ ...action, when: (_, c) => c.R.create }))

/** Which of the actions a record offers; `place` is where their buttons stand. */
export const actionsFor = <R extends Rec>(actions: Action<R>[], record: R, c: Ctx, place: 'row' | 'view') =>
  actions.filter(({ only = place, when }) => only === place && (!when || when(record, c)))

export const actionText = <R extends Rec>({ text }: Action<R>, c: Ctx, record: R) =>
  typeof text === 'string' ? text : text(c, record)

export const runAction = <R extends Rec>({ run }: Action<R>, record: R, host: ActionHost, c: Ctx) =>
  typeof run === 'string' ? host[run](record) : run(record, host, c)
