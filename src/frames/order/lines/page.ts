import { page } from '@/shell'
import { recordView } from '../../record'
import type { OrderKind } from '../types'
import { apiOf, guarded } from './kind'
import type { LineKind } from './types'

const money = ['Price', 'Dis', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount']

export const lineList = (kind: OrderKind, of: LineKind) => page(() => import('./OrderLines.vue'), { kind, of })
export const lineBatch = (kind: OrderKind, of: LineKind) => page(() => import('./LineBatch.vue'), { kind, of })
export const lineEdit = (kind: OrderKind, of: LineKind) => page(() => import('./LineEdit.vue'), { kind, of })

/** The list says whether the order still takes changes of its lines. */
export const lineView = (kind: OrderKind, of: LineKind) =>
  recordView(({ d }) => ({
    ...guarded(kind, of),
    moduleName: of.name(kind),
    baseApi: apiOf(kind, of),
    layout: of.layout(kind),
    loaded: of.loaded,
    hidden: Object.fromEntries(money.map(field => [field, of.barred])),
    createPath: './modify',
    ...(JSON.parse(d || '{}').Forbid && { actions: [] }),
  }))
