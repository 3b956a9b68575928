/*
 * Builds the pages for the lines of an order: list, batch entry, editor, view and a picker for
 * materials. What differs between items and materials is read from the line kind, and paths and
 * rights come from apiOf and guarded, so that a new kind of line needs no page of its own.
 */
import { text } from '@/components/card'
import { page } from '@/shell'
import { recordOf } from '../../context'
import { listPage } from '../../list'
import { recordView } from '../../record'
import type { OrderKind } from '../types'
import { apiOf, guarded } from './kind'
import { materials } from './materials'
import type { LineKind } from './types'

/**
 * The import sits inside a function, so the component is not loaded along with this module.
 */
export const lineList = (kind: OrderKind, of: LineKind) => page(() => import('./OrderLines.vue'), { kind, of })
export const lineBatch = (kind: OrderKind, of: LineKind) => page(() => import('./LineBatch.vue'), { kind, of })
export const lineEdit = (kind: OrderKind, of: LineKind) => page(() => import('./LineEdit.vue'), { kind, of })

/** The list says whether the order still takes changes of its lines. */
export const lineView = (kind: OrderKind, of: LineKind) =>
  recordView(params => ({
    ...guarded(kind, of),
    moduleName: of.name(kind),
    baseApi: apiOf(kind, of),
    layout: of.layout(kind),
    blocks: [['UpperList']],
    loaded: of.loaded,
    createPath: './modify',
    ...(recordOf(params).Forbid && { actions: [] }),
  }))

/** The materials of one order, or of all, to choose from. */
export const materialPicker = (kind: OrderKind) =>
  listPage({
    moduleName: kind.materials,
    baseApi: apiOf(kind, materials),
    barred: materials.barred,
    basePath: `${kind.folder}servicematerial/`,
    placeholder: materials.placeholder,
    // Without an order the key is left out altogether, not sent empty.
    requestParams: (_, { BillGid }) => (BillGid ? { BillGid } : {}),
    card: (line, c) => materials.card(line, 'list', c, kind),
    // Forbid is the flag at which lineView empties its actions. It is set on a copy, so the line
    // in the list stays as it was.
    tap: (line, host) => host.goDetail({ ...line, Forbid: true }),
    picker: {
      emptyChoice: false,
      cart: {
        title: `已选${kind.materials}`,
        none: `没有选择${kind.materials}，点击加号选择！`,
        once: true,
        card: l => ({ lines: [[{ t: l.Name, bold: true }, text`${l.Qty} ${l.UnitName}`]] }),
      },
    },
  })
