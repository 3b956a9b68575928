import { assumed } from '@/common/assumed'
import { billStatus, placeholder } from '@/common/globals'
import {
  decimalFmt,
  getDefaultStock,
  goodsAmounts,
  qtyCalculation,
  recallDiscount,
  sumDocument,
  sumMoney,
  toNumber,
} from '@/common/utils'
import type { FieldName, Option, Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import { openPage, target, type PagePath } from '@/shell'
import type { Action, Ctx, Filter } from '../types'
import { sharing } from './actions'
import { citable, contact, given, openLines, pickOpen, readDocument } from './cites'
import { goodsLine, goodsLines, takeFields } from './goods'
import { fillDefault } from '../defaults'
import { linesOf, numberAndStatus } from './kind'
import {
  attachments,
  byDates,
  byDepartment,
  byStaff,
  byStatus,
  more,
  operatorAndDate,
  projectAndRemark,
  statusBadge,
} from './list'
import type { Cite, DocumentKind, LineSet, StatusTones } from './types'

/** What purchases and sales of all kinds share: tax, a discount on the whole document, lists with a total. */

export const tradeDocument = (kind: DocumentKind): DocumentKind => ({
  start(document) {
    if (kind.upper?.includes('StockId')) getDefaultStock(fillDefault(document, 'Stock'))
  },
  loaded: document => recallDiscount(document, linesOf(document, 'Details')),
  sum: document => sumDocument(document, linesOf(document, 'Details')),
  amounts: () => import('./WholeAmounts.vue'),
  files: true,
  ...kind,
})

/** The view of a purchase has no row for a number that is not there. */
export const purchaseDocument = (kind: DocumentKind) =>
  tradeDocument({ head: d => numberAndStatus(d, kind.statuses).slice(d.BillId ? 0 : 1), ...kind })

/** What stands above the lines: these fields, and how to reach the counterpart. */
export const upper = (...own: FieldName[]): FieldName[] => [...own, 'LinkManId', 'Tel', 'Adr', 'ProjectId', 'TaskId']

const makerFields: FieldName[] = ['ProductBrandName', 'ProductClassName', 'ProductModelName', 'Attr']

/** A line of goods just picked, with the goods' own discount and tax rate. */
const tradeLine =
  (targetType: string) =>
  (picked: Rec): Rec => {
    const line: Rec = { ...goodsLine(targetType)(picked), ...takeFields(picked, makerFields) }
    Object.assign(line, { Dis: picked.Dis ?? 1, TaxRate: picked.TaxRate ?? 0 })
    qtyCalculation(line, goodsAmounts)
    return line
  }

export const money = (label: string, value: unknown) => `${label}¥${decimalFmt(value)}`

/** The totals under the lines; discount and tax only where there are any. */
export const tradeTotals = (d: Rec, { noMoney }: Ctx): Line[] => [
  [{ t: '合计', bold: true }, [`数量：${d.Qty ?? 0}`, !noMoney && money('合计金额:', d.Total)]],
  !noMoney && toNumber(d.DisAmount) !== 0 && [money('折前金额：', d.PreDisTotal), money('整单折扣额:', d.DisAmount)],
  !noMoney && toNumber(d.TaxAmount) !== 0 && [money('总税额：', d.TaxAmount), money('含税金额：', d.GoodsAmount)],
]

/** Goods lines with tax and discount. */
export const tradeLines = (targetType: string, own: Parameters<typeof goodsLines>[1] & Pick<LineSet, 'card'>) =>
  goodsLines(targetType, {
    toLine: tradeLine(targetType),
    heading: (d, { noMoney }) => [
      { t: '货品', bold: true },
      [`合计数量：${d.Qty ?? 0}`, !noMoney && money('含税金额：', d.GoodsAmount)],
    ],
    totals: tradeTotals,
    ...own,
    show: { ShowTax: true, ShowDis: true, EditPrice: true, ...own.show },
  })

const sides = {
  purchase: { barred: 'listPrices', placeholder: placeholder.p, counterpart: 'SupplierId', of: 'purchases/purchase' },
  sell: { barred: 'sellingPrices', placeholder: placeholder.s, counterpart: 'CustomerId', of: 'sells/sell' },
} as const

interface TradeList extends Partial<DocumentKind['list']> {
  card: DocumentKind['list']['card']
  /** what the status filter offers beyond the usual entries */
  states?: Option[]
  operator?: Filter
  dates?: Filter
  /** the opener may ask for the documents of one counterpart, as `supplierid` or `customerid` */
  byCounterpart?: true
}

/** The opener may ask for one status; as a picker the list keeps to it. */
export const tradeList = (
  side: keyof typeof sides,
  { states = [], operator = byStaff('业务员'), dates = byDates, byCounterpart, ...list }: TradeList,
): DocumentKind['list'] => {
  const { counterpart, barred, placeholder } = sides[side]
  const parameter = counterpart.toLowerCase()
  return {
    barred,
    placeholder,
    requestParams: params => ({
      CurStatus: params.CurStatus ?? '',
      ...(byCounterpart && params[parameter] ? { [counterpart]: params[parameter] } : {}),
      BillDateStart: '',
      BillDateEnd: '',
      CheckDateStart: '',
      CheckDateEnd: '',
    }),
    filters: [
      { ...byStatus, options: [...billStatus, ...states], when: c => !c.picking },
      operator,
      byDepartment,
      dates,
    ],
    footer: (rows, c) => !c.noMoney && ['总金额：', `¥ ${sumMoney(rows, 'GoodsAmount')}`],
    ...list,
  }
}

/** How far the goods have moved; `none` and `part` are the texts of the first two stages. */
export const movedBadge = ({ BillCurStatusName: t, CurStatus }: Rec, none: string, part: string): Piece => {
  if (t === none) return { t, badge: 'red' }
  if (t === part) return { t, badge: 'yellow' }
  return Number(CurStatus) === 1 && { t, badge: 'green' }
}

interface Row {
  title: string
  /** in place of the bill's own */
  number?: string
  moved?: Piece
  statuses?: StatusTones
  /** beside the number */
  place?: Piece | Piece[]
}
export const tradeRow = (
  r: Rec,
  { noMoney }: Ctx,
  { title, moved, statuses, number = r.BillId, place }: Row,
): Card => ({
  lines: [
    [{ t: title, bold: true }, [statusBadge(r, statuses), moved]],
    [number, place],
    [operatorAndDate(r), `数量：${r.Qty ?? 0}${noMoney ? '' : `，合计：¥${r.GoodsAmount ?? 0}`}`],
    ...projectAndRemark(r),
  ],
})

/** "更多" of kinds that have expenses; `bt` tells the kind to their page. */
export const tradeMenu = (side: keyof typeof sides, about: { code: string; name: string }, bt: number): Action => {
  const expenses: Action = {
    text: '费用支出',
    when: (_, c) => c.R.showExpense,
    run: d => openPage(target(`/pages/${sides[side].of}/expense/index`, { bt, d })),
  }
  return more([expenses, attachments(about), sharing(about)])
}

const termFields: FieldName[] = ['Price', 'Dis', 'DisAmount', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount']

/** A line of another trade document at its terms; amounts are worked out anew only where part of it is taken. */
export const citedLine =
  (TargetType: string, code: string) =>
  (line: Rec, open: number, source: Rec): Rec => {
    const taken = takeFields(line, [...makerFields, ...termFields, 'EnableStockInBatchWithExpired'])
    const cited: Rec = { ...taken, Qty: open }
    if (open !== toNumber(line.Qty)) qtyCalculation(cited, goodsAmounts)
    return { ...cited, TargetType, TargetBillId: source.BillId, TargetEntityType: assumed.citedLineType(code) }
  }

/** The very goods come back. Stock-ins read their batch under the first name, stock-outs under the second. */
function tracking({ Sn, StockInBatchBillId, StockInBatchExpiredBillId }: Rec): Rec {
  const batch = StockInBatchExpiredBillId || StockInBatchBillId || ''
  return { Sn: Sn ?? '', StockInBatchBillId: batch, StockInBatchExpiredBillId: batch }
}

/** All that another document has moved can come back, however far it has come. */
export const returnedLines = (source: Rec, toLine: ReturnType<typeof citedLine>) =>
  openLines(
    source,
    (line, open) => ({ ...toLine(line, open, source), ...tracking(line) }),
    () => 0,
  )

export interface CiteSource {
  /** "采购订单": what the user chooses */
  text: string
  /** the kind's code and name */
  code: string
  name: string
  list: PagePath
  /** the documents are a return of the source */
  returns?: true
}

/** Takes over what another trade document has left, at its terms, with its counterpart, depot and project. */
export const citeTrade = (side: keyof typeof sides, { text, code, name, list, returns }: CiteSource): Cite => {
  const { counterpart } = sides[side]
  return {
    value: code,
    text,
    pick: pickOpen(list, '选择' + text, citable.audited, counterpart),
    async read(picked, document) {
      const source = await readDocument(code.toLowerCase(), picked)
      if (!source) return
      const head = {
        ...given(source, counterpart, counterpart.replace('Id', 'Name') as FieldName),
        ...(source[counterpart] && contact(source, source[counterpart], document[counterpart])),
        ...given(source, 'StockId', 'StockName'),
        ...given(source, 'ProjectId', 'ProjectName', 'TaskId', 'TaskName'),
        ...given(source, 'Remark'),
      }
      return { head, lines: (returns ? returnedLines : openLines)(source, citedLine(name, code)) }
    },
  }
}
