/*
 * Checks what the rights helpers answer for a given session: grants, bars, modules, settings,
 * price fields and the defaults of a new document. The session is written as texts into the store,
 * from which the session readers parse it, so those readers take part in the checks. Requests are
 * replaced by a mock, and the defaults are judged by the path it was asked for and by what the
 * callback got.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { store } from '@/platform/store'
import { getRequest } from './request'
import {
  convertProhibitRight,
  convertRight,
  EnableModule,
  EnableSet,
  getDefaultInStockReason,
  getDefaultProject,
  getDefaultStock,
  getPriceType,
  IsEnableApproval,
  P,
  PJ,
} from './rights'

// Vitest lifts this above the imports, so the rights module already gets the mock when it loads.
vi.mock('./request', () => ({ getRequest: vi.fn() }))
// The reset drops recorded calls as well as answers; without it, a row that expects no request
// would find the path of the row before.
beforeEach(() => {
  store.clear()
  vi.mocked(getRequest).mockReset()
})

/**
 * Without userdata there is no list of permissions at all, which bars a plain user from
 * everything, unlike an empty list.
 */
const signIn = (userdata?: object, IsTeamManager = false) => {
  store.set('user', JSON.stringify({ IsTeamManager }))
  if (userdata) store.set('userdata', JSON.stringify(userdata))
}

const code = 'kh_khda_xj'
// Columns after the title: userdata, manager, granted, barred. A holder is both granted and barred
// because both tests look in the same list. The third row has a longer and a shorter code, so a
// match on part of a code would fail here.
test.each([
  ['a manager', {}, true, true, false],
  ['a holder', { Permissions: [code] }, false, true, true],
  ['somebody else', { Permissions: ['kh_khda_xj_x', 'kh_khda'] }, false, false, false],
  ['nobody known', undefined, false, false, true],
])('%s', (_, userdata, manager, granted, barred) => {
  signIn(userdata, manager)
  expect([P(code), PJ(code)]).toEqual([granted, barred])
  expect(convertRight({ create: code, del: code }, ['create'])).toEqual({ create: granted })
  expect(convertProhibitRight({ Price: code }, ['Price'])).toEqual({ Price: !barred })
})

test('an action without a code is not granted, a value without a code not barred', () => {
  signIn({ Permissions: [code] })
  expect(convertRight({}, ['create'] as string[])).toEqual({ create: false })
  expect(convertProhibitRight({}, ['Tel'] as string[])).toEqual({ Tel: true })
})

test('modules, approval and settings are off until the account detail says otherwise', () => {
  expect([EnableModule('Stock'), IsEnableApproval('StockIn'), EnableSet('EnableStockAtt')]).toEqual([
    false,
    false,
    false,
  ])
  signIn({ EnableModules: ['Stock'], EnableApproval: ['StockIn'], SystemSet: { EnableStockAtt: true } })
  expect([EnableModule('Stock'), IsEnableApproval('StockIn'), EnableSet('EnableStockAtt')]).toEqual([true, true, true])
})

// "StockIn" misses the lower-case key and falls back to PriceCost. "toString" does too, as
// inherited names do not count as kinds.
test('the price field follows the kind, in lower case only', () => {
  signIn({ SystemSet: { StockInPriceType: 'ZInPrice', SellPriceType: 'PriceInner' } })
  expect(['allocate', 'sellplan', 'StockIn', 'toString'].map(getPriceType)).toEqual([
    'ZInPrice',
    'PriceInner',
    'PriceCost',
    'PriceCost',
  ])
})

/**
 * Runs the success callback before the first await, so the tests can look at the result without
 * waiting.
 */
const answers = (Data: unknown) =>
  vi.mocked(getRequest).mockImplementation(async (_path, _params, onSuccess) => {
    onSuccess?.({ Data })
    return undefined as never
  })

// Columns: function, preset, path given, Data answered, path asked, callback arguments. In the
// last one, [undefined] means called with nothing found, while a bare undefined means never
// called. With preset 2 the depot ignores the given path.
test.each([
  [
    getDefaultStock,
    1,
    'stockin/getbillstock',
    { Id: 3, Name: '主仓' },
    'stockin/getbillstock',
    [{ id: 3, text: '主仓' }],
  ],
  [getDefaultStock, 1, 'stockin/getbillstock', null, 'stockin/getbillstock', [undefined]],
  [getDefaultStock, 1, undefined, null, undefined, undefined],
  [
    getDefaultStock,
    2,
    'stockin/getbillstock',
    { id: 9, text: '备件仓' },
    'stocklist/getfirststock',
    [{ id: 9, text: '备件仓' }],
  ],
  [getDefaultStock, 0, 'stockin/getbillstock', null, undefined, undefined],
  [
    getDefaultProject,
    1,
    'stockin/getbillproject',
    { Id: 4, Name: 'P' },
    'stockin/getbillproject',
    [{ id: 4, text: 'P' }],
  ],
  [getDefaultProject, 2, 'stockin/getbillproject', null, undefined, undefined],
] as const)('%o with preset %i and path %s', (ask, preset, path, data, asked, told) => {
  signIn({ SystemSet: { BillWithDefaultStock: preset, BillWithDefaultProject: preset } })
  answers(data)
  const callback = vi.fn()
  ask(callback, path)
  expect(vi.mocked(getRequest).mock.lastCall?.[0]).toBe(asked)
  expect(callback.mock.lastCall).toEqual(told)
})

test.each([
  [
    {
      results: [
        { id: 1, text: '采购' },
        { id: 2, text: '其它' },
      ],
    },
    { id: 1, text: '采购' },
  ],
  [{ results: [] }, undefined],
  [null, undefined],
])('the first reason of %j', (data, reason) => {
  answers(data)
  const callback = vi.fn()
  getDefaultInStockReason(callback)
  expect(callback).toHaveBeenCalledExactlyOnceWith(reason)
})
