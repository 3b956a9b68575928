/*
 * Declares the warehouse documents with their sample data and their effect on stock. Quantities in
 * the depots change when a document is audited, and un-auditing books the same lines with opposite
 * signs, so the two handlers of a kind must mirror each other. Notes that go through booked also
 * count their quantities on the documents or order materials that their lines cite. The stock
 * report repeats these directions to reckon back from today's stock, so a change here must be made
 * there too.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { checkUnit, cite, goodsDocument, goodsLine, partner, previous } from '../documents'
import { type Context, type Database, type Entity, type Rec, operations, pageOf, refuse } from '../store'
import { blank, pick, round, same, sum } from '../values'
import { bookStock, stockOf } from './goods'

/** The seven kinds of warehouse documents. Auditing books them, un-auditing takes that back. */

const depots = ['中心仓库', '维修备件库', '江北分仓']

/** Books lines into their depot or out of it, and counts them on the documents that they cite. */
function booked(direction: 1 | -1): Pick<Entity, 'audited' | 'unaudited'> {
  // The direction belongs to the kind of document, the sign to auditing or un-auditing.
  // Un-auditing a stock-out multiplies -1 by -1 and puts the goods back. Citations follow the sign
  // alone, because a cited quantity is used up whichever way the goods move.
  const book = (sign: 1 | -1) => (r: Rec, c: Context) => {
    bookStock(c, r.StockId, r.Details, (sign * direction) as 1 | -1)
    for (const line of r.Details) take(c, line, sign)
  }
  return { audited: book(1), unaudited: book(-1) }
}

/** Counts on the cited document, or on the material of an order, what a line takes of it. */
function take(c: Context, line: Rec, sign: 1 | -1) {
  // Only types ending in Material are counted on an order's material; all others go to cite.
  // Converting to a string first lets lines without a type pass through.
  if (!String(line.TargetEntityType).endsWith('Material')) return cite(c, line, sign)
  const material = c.db.get(line.TargetEntityType, line.TargetEntityId)
  // With 5 needed and 3 already out, a line of 2 reaches 5 and passes, while a line of 3 reaches 6
  // and is refused. Rounding comes before the test, as 0.1 + 0.2 would otherwise exceed a need of
  // 0.3. A sign of -1 gives the quantity back.
  const OutQty = round((Number(material.OutQty) || 0) + sign * line.Qty, 3)
  if (OutQty > material.Qty) refuse(`“${material.Name}”的出库数量大于工单需要的数量！`)
  material.OutQty = OutQty
}

export const stockIn = goodsDocument(
  '入库单',
  {
    code: 'StockIn',
    prefix: 'RK',
    refs: { Stock: 'stocklist', InStockReason: 'instockreason' },
    required: { StockId: '入库仓库', InStockReasonId: '入库原因' },
    rights: { create: 'ck_r11', modify: 'ck_r15', del: 'ck_r16', auditing: 'ck_r13', unauditing: 'ck_r14' },
    fields: ['PreMoney', 'ExceptArrivalDate'],
    ...booked(1),
  },
  32,
  'PriceCost',
  (db, i) => ({
    StockName: pick(depots, i),
    InStockReasonName: pick(['采购入库', '采购入库', '退料入库', '其它入库'], i),
    ...(i % 4 < 2 ? partner(db, 'supplier', i) : { SupplierId: '', SupplierName: '' }),
    Remark: i % 6 ? '' : '随货同行单已存档',
  }),
)

/** The service order that the goods are for. */
function madeFor(db: Database, i: number) {
  // Orders without a technician are passed over, because the technician becomes the operator of
  // the note.
  const { Id, Gid, Technician } = pick(
    db.all('service').filter(o => o.Technician),
    i,
  )
  return { DTargetEntityId: Id, DTargetEntityGid: Gid, OperatorName: Technician }
}

/**
 * Every third sample note belongs to a service order. For the others the condition is false, and
 * spreading false adds no fields.
 */
export const stockOut = goodsDocument(
  '出库单',
  {
    code: 'StockOut',
    prefix: 'CK',
    refs: { Stock: 'stocklist', OutStockReason: 'outstockreason' },
    required: { StockId: '出库仓库', OutStockReasonId: '出库原因' },
    rights: rightCodes.stockOut,
    fields: ['OperatorSignId', 'OperatorSign', 'DTargetEntityGid', 'DTargetEntityId'],
    ...booked(-1),
  },
  26,
  'PriceDetail',
  (db, i) => ({
    StockName: pick(depots, i),
    OutStockReasonName: pick(['维修领用', '销售出库', '其它出库'], i),
    ...partner(db, 'customer', i * 2),
    ...(i % 3 === 0 && madeFor(db, i)),
  }),
)

/**
 * Both handlers take from the giving depot before they add to the receiving one. Un-auditing
 * therefore swaps the order as well as the signs.
 */
const fromDepotToDepot: Pick<Entity, 'audited' | 'unaudited'> = {
  audited(r, c) {
    bookStock(c, r.StockOutId, r.Details, -1)
    bookStock(c, r.StockInId, r.Details, 1)
  },
  unaudited(r, c) {
    bookStock(c, r.StockInId, r.Details, -1)
    bookStock(c, r.StockOutId, r.Details, 1)
  },
}

export const allocate = goodsDocument(
  '调拨单',
  {
    code: 'Allocate',
    prefix: 'DB',
    sampleGoods: { from: 2, fewParts: true },
    refs: { StockOut: 'stocklist', StockIn: 'stocklist', ProjectIn: 'project' },
    required: { StockOutId: '调出仓', StockInId: '调入仓' },
    rights: rightCodes.allocate,
    check(r) {
      // Within one depot the two bookings would cancel each other out, and the note would have no
      // effect.
      if (same(r.StockOutId, r.StockInId)) refuse('调出仓和调入仓不能相同！')
    },
    ...fromDepotToDepot,
  },
  22,
  'PriceCost',
  (_, i) => ({ StockOutName: pick(depots, i), StockInName: pick(['王建国随车库', '张伟随车库', '安装材料库'], i) }),
)

/** 1 draws goods out, the others bring them back. */
const broughtBackTypes = ['', '领良品', '退良品', '退坏品']

export const broughtBack = goodsDocument(
  '领退单',
  {
    code: 'BroughtBack',
    prefix: 'LT',
    sampleGoods: { from: 1, fewParts: true },
    refs: { Stock: 'stocklist' },
    required: { Type: '类型', StockId: '仓库' },
    rights: rightCodes.broughtBack,
    fields: ['OperatorSignId', 'OperatorSign', 'DTargetEntityGid', 'DTargetEntityId'],
    check(r) {
      // The name is derived from the type on each check, so the two can't drift apart. A type
      // beyond the list, such as 4, or one that isn't a number is refused.
      r.TypeName = broughtBackTypes[Number(r.Type)] ?? refuse('请选择领退类型！')
    },
    // The direction depends on the record's type, so the handlers can't be fixed at definition as
    // for stock-in and stock-out. Type 1 books out, the others book in.
    audited: (r, c) => booked(same(r.Type, 1) ? -1 : 1).audited!(r, c),
    unaudited: (r, c) => booked(same(r.Type, 1) ? -1 : 1).unaudited!(r, c),
  },
  24,
  'PriceCost',
  (db, i) => ({
    ...madeFor(db, i),
    Type: i % 4 === 3 ? 2 : 1,
    TypeName: i % 4 === 3 ? '退良品' : '领良品',
    StockName: '维修备件库',
    SupplierName: '',
  }),
)

/** Drawn goods that have not come back whole, each with its note. */
const stillOut = ({ db }: Context) =>
  db
    .all('broughtback')
    .filter(r => same(r.Type, 1) && same(r.CurStatus, 1))
    .flatMap(({ Gid: BillGid, BillId: BroughtBackBillId, Details, BillDate, StockName, OperatorId, OperatorName }) => {
      // These fields are spread over each line, so that a line can be traced to its note and its
      // drawer without loading the document again.
      const of = { BillGid, BroughtBackBillId, BillDate, StockName, OperatorId, OperatorName }
      // A line of 5 with 2 already cited stays in the list, and leaves it once 5 are cited. A
      // missing CiteQty counts as nothing returned.
      return Details.filter((l: Rec) => l.Qty > (l.CiteQty ?? 0)).map((l: Rec) => ({ ...l, ...of }))
    })
    .sort((a, b) => b.BillDate.localeCompare(a.BillDate))

export const drawnGoods = operations({
  'broughtback/drawnlist'(c) {
    const { Vague = '', OperatorId } = c.params
    // An empty search text is contained in every string, so it lets all lines through.
    const fits = (l: Rec) => [l.BroughtBackBillId, l.GoodsNo, l.Name].some(text => String(text).includes(Vague))
    return pageOf(
      c,
      stillOut(c).filter(l => fits(l) && (blank(OperatorId) || same(l.OperatorId, OperatorId))),
    )
  },
})

export const stockCheck = goodsDocument(
  '盘点单',
  {
    code: 'StockCheck',
    prefix: 'PD',
    sampleGoods: { from: 13 },
    refs: { Stock: 'stocklist' },
    required: { StockId: '盘点仓库' },
    rights: { create: 'ck_r61', modify: 'ck_r65', del: 'ck_r66', auditing: 'ck_r63', unauditing: 'ck_r64' },
    // Fixes the difference at the time of saving: 8 counted against 10 in the depot gives -2.
    // Auditing books this stored difference and not the count, so it must be in place beforehand.
    saved(r, c) {
      for (const line of r.Details) {
        line.Stock = stockOf(c, line.GoodsId, r.StockId)
        line.ProfitAndLoss = round(line.Qty - line.Stock, 3)
      }
    },
    audited: (r, c) => bookStock(c, r.StockId, r.Details.map(difference), 1),
    unaudited: (r, c) => bookStock(c, r.StockId, r.Details.map(difference), -1),
  },
  22,
  'PriceCost',
  (_, i, lines) => {
    // The samples cycle through a surplus of 1, no difference and a shortage of 1. Stock and
    // ProfitAndLoss are set together so that counted less stock still equals the difference.
    for (const line of lines) Object.assign(line, { Stock: line.Qty + (i % 3) - 1, ProfitAndLoss: 1 - (i % 3) })
    return { StockName: pick(depots, i) }
  },
)
/**
 * Booking reads Qty, so the difference is put there on a copy and the counted quantity survives in
 * the document. The handlers above may use this constant because they run only after the module
 * has loaded.
 */
const difference = (line: { [field: string]: any }) => ({ ...line, Qty: line.ProfitAndLoss })

/** Taken apart, the main goods leave and their parts come in; built, it is the other way round. */
const turnInto = (sign: 1 | -1) => (r: Rec, c: Context) => {
  // Auditing type 1 gives 1: the main goods are booked with -1 and the parts with 1. Building, or
  // un-auditing type 1, gives -1 and reverses both.
  const apart = same(r.Type, 1) ? sign : (-sign as 1 | -1)
  // The main goods sit on the document itself, so they are wrapped as a single line to be booked
  // like the parts.
  const main = [{ GoodsId: r.GoodsId, GoodsUnitId: r.GoodsUnitId, Qty: r.Qty }]
  bookStock(c, r.StockId, main, -apart as 1 | -1)
  bookStock(c, r.StockId, r.Details, apart)
}

export const disassembling = goodsDocument(
  '拆装单',
  {
    code: 'Disassembling',
    prefix: 'CZ',
    refs: { Stock: 'stocklist' },
    required: { Type: '类型', GoodsId: '货品', Qty: '数量', StockId: '仓库' },
    rights: rightCodes.disassembling,
    fields: ['Sn', 'GoodsUnitId'],
    check(r, c) {
      r.TypeName = same(r.Type, 1) ? '拆卸' : '组装'
      // The document carries goods and unit just as a line does, so it can be checked as one.
      checkUnit(c, r)
    },
    audited: turnInto(1),
    unaudited: turnInto(-1),
  },
  21,
  'PriceCost',
  (db, i) => {
    // The index runs 0, 1, 2, 3, 5, 6 and so on, leaving out one after every four, which varies
    // how assemblies meet the alternating types.
    const relation = pick(db.all('goodsassembling'), i + Math.floor(i / 4))
    const main = db.get('goods', relation.GoodsId)
    // The parts and their quantities come from the assembly relation and not from the usual sample
    // lines, so that they fit the main goods.
    const Details = relation.Details.map((part: Rec) => goodsLine(db, db.get('goods', part.GoodsId), part.Qty))
    return {
      Type: 1 + (i % 2),
      TypeName: i % 2 ? '组装' : '拆卸',
      Name: main.Name,
      Qty: 1,
      Price: main.PriceCost,
      GoodsId: main.Id,
      GoodsGid: main.Gid,
      GoodsUnitId: db.all('goodsunit').find(u => u.IsBase && same(u.GoodsId, main.Id))!.Id,
      StockName: pick(depots, i),
      GoodsNo: main.GoodsNo,
      Spec: main.Spec,
      Details,
      Total: sum(Details, 'Total'),
    }
  },
)

export const scrapRetrofit = goodsDocument(
  '报废翻新单',
  {
    code: 'ScrapRetrofit',
    prefix: 'BF',
    sampleGoods: { from: 4, fewParts: true },
    refs: { StockOut: 'stocklist', StockIn: 'stocklist' },
    required: { Type: '类型', StockOutId: '出库仓库', StockInId: '入库仓库' },
    rights: rightCodes.scrapRetrofit,
    check(r, c) {
      r.TypeName = same(r.Type, 1) ? '报废' : '翻新'
      // Scrapping has to start from a depot with StockAttr 0, refurbishing from one with 1, and
      // the target's attribute must differ from the source's. Type 1 from 0 to 1 passes, while 0
      // to 0 is refused, which also rules out choosing the same depot twice.
      const [from, to] = [r.StockOutId, r.StockInId].map(id => c.db.get('stocklist', id).StockAttr)
      if (from !== (same(r.Type, 1) ? 0 : 1) || to === from) refuse(`${r.TypeName}单的仓库属性不符！`)
    },
    ...fromDepotToDepot,
  },
  21,
  'PriceCost',
  (_, i) =>
    i % 3 === 2
      ? { Type: 2, TypeName: '翻新', StockOutName: '废品库', StockInName: '维修备件库' }
      : { Type: 1, TypeName: '报废', StockOutName: pick(depots, i), StockInName: '废品库' },
)

/** The user's previous note proposes depot and project of the next one. */
export const stockDefaults = operations({
  'stockin/getbillstock': c => previous(c.db.all('stockin'), c.account.MemberName, 'Stock'),
  'stockin/getbillproject': c => previous(c.db.all('stockin'), c.account.MemberName, 'Project'),
})
