import { expect, test, vi } from 'vitest'
import type { Rec } from '@/common/types'
import type { DocumentKind } from '@/frames/document/types'
import type { LineKind } from '@/frames/order/lines/types'
import type { OrderKind } from '@/frames/order/types'
import type { RecordKind } from '@/frames/record/types'
import type { Ctx, ListDeclaration, ListPage } from '@/frames/types'
import type { FramedPage } from '@/shell'
import { followed } from './customers/track/followed'
import { tracks } from './customers/track/trackview/tracks'
import { searchKinds } from './public/staging/searchKinds'

// declarations may ask ahead for what their pages need
vi.hoisted(() => vi.stubGlobal('fetch', () => new Promise(() => {})))

type Draw = (record: Rec) => unknown

const c: Ctx = { R: {}, noMoney: false, noTel: false, approval: false, params: {} }

const ofList = ({ card, footer, picker }: ListPage): Draw[] => [
  r => card(r, c),
  r => footer?.([r], c),
  r => picker?.cart?.card(r, c),
]

const isDocument = (kind: object): kind is DocumentKind => 'lines' in kind && Array.isArray(kind.lines)

function ofKind(kind: DocumentKind | RecordKind): Draw[] {
  if (!isDocument(kind)) return [r => [kind.facts?.(r, c), kind.foot?.(r)]]
  return kind.lines.flatMap(set =>
    (['form', 'view'] as const).map(on => (r: Rec) => [set.card(r, on, c), set.heading(r, c), set.totals?.(r, c, on)]),
  )
}

function drawsOf({ props = {} }: Partial<FramedPage>): Draw[] {
  const declared = (props.page ?? props.kind) as ListDeclaration | DocumentKind | RecordKind | undefined
  const made = typeof declared === 'function' ? declared({}) : declared
  const { of, kind } = props as { of?: LineKind; kind: OrderKind }
  if (of?.card) return (['list', 'form'] as const).map(on => r => of.card(r, on, c, kind))
  if (!made) return []
  return props.page ? ofList(made as ListPage) : ofKind(made as DocumentKind | RecordKind)
}

/** The faulty texts that are drawn for a record without any value, and for one that lacks each field in turn. */
function faultsOf(draw: Draw) {
  const read = new Set<string>()
  const record = (valueOf: (key: string) => unknown) =>
    new Proxy({}, { get: (_, key: string) => (/(Details|List)$/.test(key) ? [] : valueOf(key)) })
  const full = record(key => {
    read.add(key)
    return '1'
  })
  draw(full)
  const records = [record(() => null), {}, ...[...read].map(lacking => record(key => (key === lacking ? null : '1')))]
  const texts = records.flatMap(r => JSON.stringify([draw(r)]).match(/"[^"]*"/g) ?? [])
  return texts.filter(text => /null|undefined|NaN/.test(text))
}

test('no row prints a missing value', () => {
  const modules = import.meta.glob<Record<string, FramedPage>>('./**/pages.ts', { eager: true })
  const pages = Object.entries(modules).flatMap(([file, exports]) =>
    Object.entries(exports).map(([name, page]) => [`${file} ${name}`, drawsOf(page)] as const),
  )
  const lists = [...searchKinds, followed(() => {}), tracks(() => {})]
  const all = [...pages, ...lists.map(list => [list.moduleName, ofList(list)] as const)]
  expect(all.flatMap(([, draws]) => draws).length).toBeGreaterThan(300)
  const faults = all.flatMap(([page, draws]) => [...new Set(draws.flatMap(faultsOf))].map(text => `${page}: ${text}`))
  expect(faults).toEqual([])
})
