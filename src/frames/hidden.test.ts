/*
 * Checks that each prohibition hides its fields on real page declarations. A made-up layout with a
 * single field goes through the same section and block functions that arrange the forms, and the
 * resulting rows are counted as 'shown' or 'empty'. The barred names are written into a shared
 * session object before each drawing, so calls of `rows` must be awaited one after another.
 */
import { expect, test, vi } from 'vitest'
import { prohibitions, type Prohibition } from '@/common/prohibitions'
import type { FieldName, InputLayout } from '@/common/types'
import { formItem, type FormItem } from '@/components/form'
import type { FramedPage } from '@/shell/page'
import { sectionsOf } from './document/kind'
import type { DocumentKind } from './document/types'
import { blocksOf, foldsOf, recordKindOf } from './record/kind'
import type { RecordDeclaration } from './record/types'

/**
 * `vi.mock` is lifted above the imports, so the object its factory returns has to be hoisted as
 * well. Tests replace `Permissions` on this one object.
 */
const held = vi.hoisted(() => ({ Permissions: [] as string[] }))
vi.mock('@/common/utils/session', async original => ({ ...(await original<object>()), getUserData: () => held }))

/**
 * The glob is lazy: each entry is a function that imports its `pages.ts` when called.
 */
const declared = import.meta.glob<Record<string, FramedPage>>('../pages/**/pages.ts')

/** The fields that the form of a folder draws, and asks for before a save. */
async function drawn(folder: string, layout: InputLayout): Promise<FormItem[]> {
  // Documents are told from plain records by having `lines`; the two are arranged by different
  // functions.
  const kind = (await declared[`../pages/${folder}/pages.ts`]()).create.props.kind as DocumentKind | RecordDeclaration
  if ('lines' in kind) return Object.values(sectionsOf(kind, layout)).flat()
  const record = recordKindOf(kind, {})
  return [...blocksOf(record, layout), ...foldsOf(record, layout).map(fold => fold.fields)].flat()
}

/** The rows that the field would have, from each of the layout's three lists. */
async function rows(folder: string, field: FieldName, barred: Prohibition[], more?: Partial<FormItem>) {
  held.Permissions = barred.map(name => prohibitions[name])
  const item = formItem(field, field, 'text', more)
  // Three layouts, each with the field in a different list, so a field gives up to three rows,
  // depending on which lists the kind draws.
  const lists = ['TopList', 'UpperList', 'CenterList'].map(list => drawn(folder, { [list]: [item] }))
  return (await Promise.all(lists))
    .flat()
    .filter(({ InputName }) => InputName === field)
    .map(({ unseen }) => (unseen ? 'empty' : 'shown'))
}

test.each<[string, FieldName, Prohibition]>([
  ['customers/contract', 'Tel', 'telephones'],
  ['customers/device', 'UsePersonTel', 'telephones'],
  ['basics/customer', 'Mobile', 'telephones'],
  ['sells/sell', 'Tel', 'telephones'],
  ['stocks/stockin', 'Tel', 'telephones'],
  ['receive/send', 'Tel', 'telephones'],
  ['financial/receivable', 'Tel', 'telephones'],
  ['sells/return', 'PreMoney', 'sellingPrices'],
  ['purchases/purchase', 'PreMoney', 'buyingPrices'],
  ['receive/send', 'Postage', 'buyingPrices'],
  ['stocks/disassembling', 'DisassemblingPrice', 'buyingPrices'],
  ['basics/goods', 'PriceCost', 'buyingPrices'],
  ['basics/goods', 'PriceWholesale2', 'sellingPrices'],
  ['basics/goodsunit', 'PriceDetail', 'sellingPrices'],
  ['oa/task', 'Total', 'listPrices'],
])('%s keeps %s from who is barred from %s, and from nobody else', async (folder, field, barred) => {
  // The user is first barred from everything else, so a field tied to a wrong prohibition fails
  // already at the first expectation.
  const others = (Object.keys(prohibitions) as Prohibition[]).filter(name => name !== barred)
  const usual = await rows(folder, field, others)
  // Comparing sets allows any number of rows but not none: an empty set differs from one holding
  // 'shown'.
  expect(new Set(usual)).toEqual(new Set(['shown']))
  // a number can still be entered
  expect(await rows(folder, field, [barred])).toEqual(barred === 'telephones' ? usual.map(() => 'empty') : [])
})

// The staff page expects three rows, one for each list, although telephones are barred.
test.each([
  ['that cannot be typed has no row', 'customers/complaint', { IsReadOnly: true }, []],
  ['of a colleague is no secret', 'basics/staff', {}, ['shown', 'shown', 'shown']],
])('a number %s', async (_, folder, more, expected) => {
  expect(await rows(folder, 'Tel', ['telephones'], more)).toEqual(expected)
})
