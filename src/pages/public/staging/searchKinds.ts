/*
 * Describes the kinds of record that the search covers, each as a list page with a chip, a
 * browsing right and the folder for its hits. Purchases and sales share a card made of billHead
 * and figures, with a Bill object holding what differs. Installation and service orders share the
 * heading built by order, which then adds lines of their own. Stock brings a finished card from
 * elsewhere. The array's order matters to callers that pick a kind by position.
 */
import { rightCodes, type RightCode } from '@/common/rightCodes'
import type { FieldName, Rec } from '@/common/types'
import type { Card, Line, Piece } from '@/components/card'
import { showPictures } from '@/components/line/goods'
import { stockCard } from '@/components/stockCard'
import { operatorAndDate, statusBadge } from '@/frames/document/list'
import { movedBadge } from '@/frames/document/trade'
import { orderTitle, priceBars, serviceFound } from '@/frames/order/cards'
import { install, service } from '@/frames/order/kinds'
import type { OrderKind } from '@/frames/order/types'
import type { Ctx, ListPage } from '@/frames/types'
import type { PageFolder } from '@/shell'

/** Records that the search looks among; their folder holds the page that a hit opens. */
export interface SearchKind extends ListPage {
  /** on the chip, and in the history */
  chip: string
  /** the right to browse them */
  right: RightCode
  module: string
  basePath: PageFolder
}

/**
 * What sets a purchase apart from a sale on an otherwise equal card.
 */
interface Bill {
  /**
   * The field whose value heads the card: the supplier or the customer.
   */
  counterpart: FieldName
  /** the first two stages of its goods */
  stages: [none: string, part: string]
  /**
   * What stands beside the bill's number.
   */
  place(r: Rec): string
}
/**
 * Two lines: the partner with the badges for audit and movement of goods, then the bill's number
 * and place. The stages are spread into movedBadge, so none has to come before part.
 */
const billHead = (r: Rec, { counterpart, stages, place }: Bill): Line[] => [
  [{ t: r[counterpart], bold: true }, [statusBadge(r), movedBadge(r, ...stages)]],
  [r.BillId, place(r)],
]

/** A bill's quantities and its amount; a line that is too long breaks only after a comma. */
function figures(r: Rec, { noMoney }: Ctx, ...more: string[]): Piece[] {
  // Empty quantities and amounts count as 0, so a label never stands alone here.
  const texts = [`数量：${r.Qty ?? 0}`, ...more]
  // The total has to join the list before the commas are set, since they depend on which text
  // comes last.
  if (!noMoney) texts.push(`合计：¥${r.GoodsAmount ?? 0}`)
  // Each text but the last gets a comma, and each becomes an unbroken piece. Qty 3 with an
  // outgoing quantity of 1 and an amount of 90 gives "数量：3，", "出库量：1，" and "合计：¥90"; when barred
  // from amounts, the second one is last and goes without a comma.
  return texts.map((text, at) => ({ t: at < texts.length - 1 ? `${text}，` : text, whole: true }))
}

const purchase: Bill = {
  counterpart: 'SupplierName',
  stages: ['未入库', '部分入库'],
  // Both names fall back to empty text, as a template would otherwise print "undefined".
  place: r => `${r.DepartmentName ?? ''} ${r.StockName ?? ''}`,
}
const sell: Bill = { counterpart: 'CustomerName', stages: ['未出库', '部分出库'], place: r => r.DepartmentName }

/**
 * Takes the kind and its own lines first and returns a card function that fits the search kinds.
 * The heading carries title, status badge in the kind's tone and the kind's flags; linesOf adds
 * the rest.
 */
const order =
  (kind: OrderKind, linesOf: (o: Rec, c: Ctx) => Line[]) =>
  (o: Rec, c: Ctx): Card => ({
    lines: [
      [orderTitle(kind, o), [{ t: o.CurStatusName, badge: kind.tone(o.CurStatus) }, ...kind.flags(o)]],
      ...linesOf(o, c),
    ],
  })

/** In the order of their groups. */
export const searchKinds: SearchKind[] = [
  {
    chip: '采购',
    moduleName: '采购单',
    right: rightCodes.purchase.browse,
    module: 'Purchase',
    baseApi: 'purchase',
    basePath: '/pages/purchases/purchase/',
    barred: 'listPrices',
    // The total's visibility comes from the context, so figures needs c as well as the row.
    card: (r, c) => ({
      lines: [...billHead(r, purchase), [operatorAndDate(r), figures(r, c)]],
    }),
  },
  {
    chip: '销售',
    moduleName: '销售单',
    right: rightCodes.sell.browse,
    module: 'Sell',
    baseApi: 'sell',
    basePath: '/pages/sells/sell/',
    barred: 'sellingPrices',
    // For a sale InQty is shown as the quantity gone out; a purchase leaves this figure off.
    card: (r, c) => ({
      lines: [...billHead(r, sell), [operatorAndDate(r), figures(r, c, `出库量：${r.InQty ?? 0}`)]],
    }),
  },
  {
    chip: '库存',
    moduleName: '库存信息',
    right: rightCodes.stock.browse,
    module: 'Stock',
    baseApi: 'stock',
    basePath: '/pages/stocks/currentstock/',
    card: stockCard,
    tapPicture: showPictures,
  },
  {
    chip: '安装',
    moduleName: '安装单',
    right: rightCodes.installLists.query,
    module: 'Install',
    baseApi: 'install',
    basePath: install.folder,
    card: order(install, (o, c) => install.card(o, c, part => part === 'steps' || part === 'anyNumber')),
  },
  {
    chip: '服务',
    moduleName: '服务单',
    right: rightCodes.serviceLists.query,
    module: 'Service',
    baseApi: 'service',
    basePath: service.folder,
    barred: priceBars,
    card: order(service, serviceFound),
    arrow: false,
  },
]
