/*
 * Checks the two decisions behind a field: the row it is drawn as, from `rowOf`, and the picker
 * call it leads to, from `pickerOf`. Both are tables of cases run without a page, and several set
 * one field under two kinds side by side to show where a rule stops applying.
 */
import { expect, test } from 'vitest'
import type { FieldName } from '@/common/types'
import { formItem } from './layout'
import { pickerOf } from './pickers'
import { rowOf } from './rules'

/**
 * The title stays empty because no rule reads it.
 */
const select = (name: FieldName) => formItem(name, '', 'select')

// `toMatchObject` compares only the properties named, so a row may carry more than its case lists.
// Many cases pin the order of the rules: 'Adr' with `DicTypeId` 3 meets its name rule before the
// dictionary rule, while 'Summary' with the same 3 falls through to the dictionary. The empty item
// reaches the last rule, as `Number(undefined)` is NaN and NaN > 0 is false.
test.each([
  [
    'a lock wins over the name',
    formItem('CostMode', '', 'text', { ExtraFlag: 1 }),
    '',
    { is: 'value', unmarked: true },
  ],
  [
    'read-only wins over the type',
    formItem('TaskId', '', 'date', { IsReadOnly: true }),
    '',
    { is: 'value', shaded: true },
  ],
  ['a name wins over the type', select('DepartmentId'), '', { is: 'pick', by: 'sltTreeClass' }],
  ['document types have their own choices', select('Type'), 'scrapretrofit', { is: 'choice', preset: '报废' }],
  ['other kinds have none', select('Type'), 'stockin', { is: 'pick', by: 'sltData' }],
  ['so with the business type', formItem('BillType', ''), 'goods', { is: 'input', as: 'text' }],
  [
    'intake opens its own link-man editor',
    formItem('LinkManId', ''),
    'serviceaccept',
    { is: 'pick', by: 'chooseLinkMan' },
  ],
  ['a date and time comes first', formItem('LinkManId', '', 'datetime'), 'serviceaccept', { is: 'datetime' }],
  ['a link man may be typed', { ...select('LinkManId'), CanInput: true }, 'sell', { is: 'input', to: 'FieldName' }],
  ['no other pick may', { ...select('StockId'), CanInput: true }, 'sell', { is: 'pick' }],
  ['an amount is allotted on hedging', formItem('Amount', '', 'decimal'), 'arrearagehedging', { end: 'auto' }],
  ['and typed elsewhere', formItem('Amount', '', 'decimal'), 'payable', { is: 'input', end: 'clear' }],
  ['the page works out what is due', formItem('RecMoney', '', 'decimal'), 'receivable', { is: 'value', typed: true }],
  ['on that page only', formItem('RecMoney', '', 'decimal'), 'payable', { is: 'input', as: 'decimal' }],
  ['an address is typed', formItem('Adr', '', 'text', { DicTypeId: 3 }), '', { is: 'input' }],
  [
    'texts come from the dictionary',
    formItem('Summary', '', 'text', { DicTypeId: 3 }),
    '',
    { is: 'pick', by: 'sltDataDic' },
  ],
  ['picks do not', { ...select('StockId'), DicTypeId: 3 }, '', { is: 'pick', by: 'sltData' }],
  ['an unknown type is text', formItem('InTime', '', 'time'), '', { is: 'input', as: 'text' }],
  ['a broken field is text', {} as never, '', { is: 'input', as: 'text' }],
])('%s', (_what, item, kind, row) => expect(rowOf(item, kind)).toMatchObject(row))

// `toEqual` takes the whole tuple, so a changed title or flag fails here. `Type` appears both as
// '1' and as 1 because records may hold either, and both must choose the same depots. The
// undefined results cover a kind without a leaving depot and a name that exists only on the object
// prototype.
test.each([
  ['CustomerId', 'receivable', {}, ['sltResources', 1]],
  ['CustomerId', 'baddebt', { BadDebtType: '1' }, ['sltResources', 2]],
  ['CustomerId', 'baddebt', { BadDebtType: '0' }, ['sltResources', 1]],
  ['CustomerId', 'arrearagehedging', {}, ['sltResources', 5]],
  [
    'CustomerId',
    'sell',
    { CustomerClassId: 7 },
    ['sltCustomer', '客户', undefined, { CustomerClassId: 7, CustomerClassName: '' }],
  ],
  ['StockOutId', 'scrapretrofit', { Type: '1' }, ['sltStock', {}, '出库仓库', '0', 'true', 'false']],
  ['StockInId', 'scrapretrofit', { Type: 1 }, ['sltStock', {}, '入库仓库', '1', 'false', 'true']],
  ['StockInId', 'scrapretrofit', { Type: '2' }, ['sltStock', {}, '入库仓库', '0', 'false', 'true']],
  ['StockOutId', 'stockin', {}, undefined],
  ['StockId', 'broughtback', { Type: '1' }, ['sltStock', {}, '仓库', '', 'true', 'false']],
  ['StockId', 'stockout', { Type: '1' }, ['sltStock', {}, '仓库', '', 'false', 'true']],
  ['ChargeItemId', 'payable', {}, ['sltChargeItem', 1]],
  ['ChargeItemId', 'receivable', {}, ['sltChargeItem', 0]],
  ['toString', '', {}, undefined],
])('%s on "%s" with %o opens its picker', (name, kind, record, pick) =>
  expect(pickerOf(name, kind, record)).toEqual(pick),
)
