/*
 * The generic store of the development back end.
 *
 * Every file in `backend/entities/` is picked up by itself; whatever it exports under any name is registered:
 *
 *   export const ticket = entity({
 *     path: 'ticket',                         // or several: one set of records under all of them
 *     label: '工单',                           // names the record in messages
 *     records: db => many(25, i => ({ Name: `工单${i}`, CustomerName: pick(db.names('customer'), i) })),
 *     refs: { Customer: 'customer' },         // CustomerId must exist; CustomerName follows it (in samples, id follows name)
 *     required: { Name: '名称' }, search: ['Name'], rights: rightCodes.ticket,
 *   })
 *   export const steps = operations({ 'ticket/close': c => c.db.change('ticket', c.params.gid, { CurStatus: 9 }) })
 *
 * An entity answers list, get, getbyid, create, update, delete, auditing, unauditing, all and attachment/get|create|delete.
 * Filters are plain equality on the record's fields, -1/-2 on classes, XxxStart/XxxEnd on dates; `filters` adds others.
 * `document` makes it a document with lines, number, status and action flags. An operation returns the answer's `Data`
 * or stops with `refuse(message)`; a change answers just true unless `dispatch.ts` knows better.
 * Try it: /api/dev/log shows each request with the fields nobody knows.
 */

export * from './core/types'
export { listOf, pageOf, present, tree } from './core/listing'
export { fieldsOf } from './core/spelling'
export { attachments, genericOperation } from './core/operations'
