import type { Component } from 'vue'
import type { Prohibition } from '@/common/prohibitions'
import type { ChargeStyle, SystemSet } from '@/common/systemSet'
import type { InputLayout, Rec } from '@/common/types'
import type { Card } from '@/components/card'
import type { Action, Ctx } from '../../types'
import type { OrderKind } from '../types'

type Loader = () => Promise<{ default: Component }>

/** What all lines of a batch have in common; sent with them. */
export interface Batch {
  BillGid: string
  ChargeStyle: ChargeStyle
  /** the depot that materials are taken from */
  StockId?: number | string
  StockName?: string
}

/** What sets the service items of an order apart from its materials. */
export interface LineKind {
  /** follows the order's own path: "serviceitem", "installmaterial" */
  path: 'item' | 'material'
  name(kind: OrderKind): string
  /** middle of the right codes */
  right: 'fwxm' | 'bjhc'
  /** the prohibition that hides prices */
  barred: Prohibition
  placeholder: string
  /** in the order's list, or while lines are being gathered */
  card(line: Rec, on: 'list' | 'form', c: Ctx, kind: OrderKind): Card
  /** of the view page; the server's by name, or our own */
  layout(kind: OrderKind): string | InputLayout
  /** what a stored line needs before it is shown or edited */
  loaded?(line: Rec): void

  /** how lines are gathered: entry bar, pop-up editor, and what both are given */
  bar: Loader
  barProps(batch: Batch, c: Ctx, kind: OrderKind): Record<string, unknown>
  editor: Loader
  editorProps(c: Ctx): Record<string, unknown>
  toLine(picked: Rec, batch: Batch, kind: OrderKind): Rec
  /** a gathered line, priced for another payer of the batch */
  recharged(line: Rec, style: ChargeStyle): Rec
  /** why a gathered line cannot be saved */
  problem(line: Rec): string | undefined
  hasDepot?: true
  /** the company's setting for who pays for new lines */
  preset: keyof SystemSet & ('ServiceItemChargeStyle' | 'ServicePartsChargeStyle')

  /** a single new line, where one can be made; absent: only stored lines are edited */
  begin?: Rec
  /** the key whose value says that a line to edit is a stored one; absent: `Id` */
  storedBy?: 'Gid'
  /** edits a single line; gets it with `c`, and `rests` until it has been read */
  fields: Loader
  editProblem(line: Rec): string | undefined
  /** from the return visit on, the list offers no changes */
  closesWithOrder?: true
  /** machines that come back are repaired without new lines */
  notForRepairs?: true
  /** documents that supply the order's lines */
  supplies?(kind: OrderKind): Action[]
}
