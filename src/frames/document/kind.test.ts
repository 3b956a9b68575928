/*
 * Loads the real page declarations and runs each kind through `sectionsOf` with a layout of a
 * single required field. `rowsFor` returns the rows that come out, tagged with their section, so
 * the tests can tell whether a field is lost, doubled, misplaced or wrongly required.
 */
import { beforeEach, expect, test } from 'vitest'
import type { FieldName, InputLayout } from '@/common/types'
import { formItem } from '@/components/form'
import { store } from '@/platform/store'
import type { FramedPage } from '@/shell/page'
import { sectionsOf } from './kind'
import type { DocumentKind } from './types'

beforeEach(() => store.set('userdata', JSON.stringify({ Permissions: [] })))

/**
 * Without `eager` the glob gives loaders keyed by path; a module is imported when `rowsFor` calls
 * its loader, and a folder without a match throws.
 */
const declared = import.meta.glob<Record<string, FramedPage>>('../../pages/**/pages.ts')
const lists = ['UpperList', 'CenterList', 'TopList'] as const

/** The rows that a page has for a required field in one list of its layout, each with its section. */
async function rowsFor(folder: string, page: 'create' | 'view', name: FieldName, list: keyof InputLayout) {
  const kind = (await declared[`../../pages/${folder}/pages.ts`]())[page].props.kind as DocumentKind
  // Only one list is filled, so a row for the field comes either from that list or from the kind's
  // own fields.
  const sections = sectionsOf(kind, { [list]: [formItem(name, name, 'text', { IsMust: true })] })
  return (['upper', 'center', 'bottom'] as const).flatMap(section =>
    sections[section].filter(item => item.InputName === name).map(item => ({ ...item, section })),
  )
}

// When a kind has its own row for a field, the layout's copy is dropped and only its `IsMust` is
// carried over.
test.each<[string, FieldName, string]>([
  ['customers/contract', 'ContractClause', '合同条款'],
  ['customers/contract', 'Remark', '备注'],
  ['financial/hedging', 'Remark', '备注'],
  ['receive/send', 'SendType', '公司类型'],
])('%s has its own row for %s once, required as the layout says', async (folder, name, TitleName) => {
  for (const list of lists)
    expect(await rowsFor(folder, 'create', name, list), list).toMatchObject([{ TitleName, IsMust: true }])
  // `sectionsOf` does not read `BottomList`, so this stands for a layout without the field: the
  // kind's own row remains, not required.
  const [unlaid] = await rowsFor(folder, 'create', name, 'BottomList')
  expect(unlaid.IsMust).toBeFalsy()
})

// A kind that names its upper fields loses the centre list unless it sets `allLists`; a length of
// 1 also rules out doubles.
test.each(['payable', 'receivable', 'baddebt', 'hedging', 'otherin', 'otherpay', 'otherrec', 'otherdue', 'expense'])(
  'form and view of %s show a field of every list',
  async folder => {
    for (const page of ['create', 'view'] as const)
      for (const list of lists)
        expect(await rowsFor(`financial/${folder}`, page, 'AccountId', list), `${page}, ${list}`).toHaveLength(1)
  },
)

test.each<[string, FieldName]>([
  ['payable', 'CustomerId'],
  ['receivable', 'ClearZero'],
  ['baddebt', 'BadDebtType'],
  ['hedging', 'Amount'],
])('the lines of %s depend on %s, which stands above them', async (folder, name) => {
  for (const list of lists)
    expect(await rowsFor(`financial/${folder}`, 'create', name, list), list).toMatchObject([{ section: 'upper' }])
})

// `AccountId` is not among the named upper fields, so it moves from the upper list to the centre,
// while the centre list is ignored.
test.each(['stocks/stockin', 'sells/sell'])('%s makes its centre of the upper list alone', async folder => {
  expect(await rowsFor(folder, 'create', 'AccountId', 'UpperList')).toMatchObject([{ section: 'center' }])
  expect(await rowsFor(folder, 'create', 'AccountId', 'CenterList')).toEqual([])
})

// `sectionsOf` runs the kind's `sum` on an empty record; the keys it sets are the totals to lock.
test.each<[string, FieldName, boolean]>([
  ['purchases/purchase', 'TaxAmount', true],
  ['stocks/stockcheck', 'Qty', true],
  ['financial/otherin', 'RealRecMoney', true],
  ['stocks/disassembling', 'Qty', false],
  ['financial/receivable', 'RealRecMoney', false],
])('%s works out %s, which is then not typed: %s', async (folder, name, isLocked) => {
  const [row] = await rowsFor(folder, 'create', name, 'UpperList')
  // A locked row has `ExtraFlag` 1 and loses the `IsMust` that the layout gave it; the others keep
  // it.
  expect([row.ExtraFlag === 1, !row.IsMust]).toEqual([isLocked, isLocked])
})
