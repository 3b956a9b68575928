import { expect, test, vi } from 'vitest'
import { prohibitions, type Prohibition } from '@/common/prohibitions'
import type { InputLayout, LayoutItem } from '@/common/types'
import { formItem } from '@/components/form'
import type { FramedPage } from '@/shell/page'
import { sectionsOf } from './document/kind'
import type { DocumentKind } from './document/types'
import { blocksOf, foldsOf, recordKindOf } from './record/kind'
import type { RecordDeclaration } from './record/types'

const held = vi.hoisted(() => ({ Permissions: [] as string[] }))
vi.mock('@/common/utils/session', async original => ({ ...(await original<object>()), getUserData: () => held }))

const declared = import.meta.glob<Record<string, FramedPage>>('../pages/**/pages.ts')

/** The fields that the form of a folder draws, and asks for before a save. */
async function drawn(folder: string, layout: InputLayout, isStored: boolean): Promise<LayoutItem[]> {
  const kind = (await declared[`../pages/${folder}/pages.ts`]()).create.props.kind as DocumentKind | RecordDeclaration
  if ('lines' in kind) return Object.values(sectionsOf(kind, layout)).flat()
  const record = recordKindOf(kind, {})
  return [...blocksOf(record, layout, isStored), ...foldsOf(record, layout, isStored).map(fold => fold.fields)].flat()
}

/** In how many of the layout's three lists the field would show. */
async function places(folder: string, field: string, barred: Prohibition[], isStored = true) {
  held.Permissions = barred.map(name => prohibitions[name])
  const item = formItem(field, field)
  const lists = ['TopList', 'UpperList', 'CenterList'].map(list => drawn(folder, { [list]: [item] }, isStored))
  return (await Promise.all(lists)).flat().filter(({ InputName }) => InputName === field).length
}

test.each<[string, string, Prohibition]>([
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
  const others = (Object.keys(prohibitions) as Prohibition[]).filter(name => name !== barred)
  expect(await places(folder, field, [barred])).toBe(0)
  expect(await places(folder, field, others)).toBeGreaterThan(0)
})

test.each([
  ['a new customer, which the user types', 'basics/customer', false, 3],
  ['a new complaint, which comes with its customer', 'customers/complaint', false, 0],
  ['a colleague', 'basics/staff', true, 3],
])('the number of %s', async (_, folder, isStored, count) => {
  expect(await places(folder, 'Tel', ['telephones'], isStored)).toBe(count)
})
