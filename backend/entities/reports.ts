/*
 * Works out stock and commission reports from the stored documents on request and keeps no totals
 * of its own. The document reports take goods lines of audited documents through one shared chain
 * of filters. The stock summary instead turns documents into signed movements and subtracts them
 * from today's stock to find the opening figure. The commission reports join service items to
 * their order and technician, and their summary adds up the very rows that the detail report
 * shows.
 */
import { within } from '../core/listing'
import { type Context, type Rec, operations, pageOf } from '../store'
import { blank, round, same, sum, take } from '../values'
import { baseQty, stockOf } from './goods'

/** What the reports show is worked out from the documents, when they are asked for. */

/** Goods rows by class and search text. */
function fits(c: Context, row: Rec) {
  const { GoodsClassId: id, Vague = '' } = c.params
  // A blank class or -1 lets every class through. Otherwise the goods' class must be among the ids
  // that within yields for the chosen one.
  const inClass = blank(id) || same(id, -1) || within(c.db.all('goodsclass'), id).some(of => same(of, row.GoodsClassId))
  return inClass && [row.GoodsNo, row.Name, row.Spec].some(text => String(text ?? '').includes(Vague))
}

/** Whether a day lies between two others, both counted in; either may be open. */
const between = (day: string, start?: string, end?: string) =>
  !blank(day) && (blank(start) || day.slice(0, 10) >= start!) && (blank(end) || day.slice(0, 10) <= end!)

/**
 * A transfer names two depots, so it matches when either of them is the one asked for. A blank id
 * matches every document.
 */
const inDepot = (r: Rec, id: unknown) => blank(id) || [r.StockId, r.StockOutId, r.StockInId].some(s => same(s, id))

const about = 'BillDate StockName StockOutName StockInName TypeName DepartmentName ProjectName OperatorName'

/** The goods lines of the audited documents of one kind, newest first, with what the reports say of the document. */
function linesOf(c: Context, path: string, start: string, end: string): Rec[] {
  // DateType names the document field that is held against the period. A document whose field is
  // blank drops out, even if both ends of the period are open.
  const { DateType = 'BillDate', StockId, ProjectId } = c.params
  return c.db
    .all(path)
    .filter(r => same(r.CurStatus, 1) && between(r[DateType], start, end) && inDepot(r, StockId))
    .filter(r => blank(ProjectId) || same(r.ProjectId, ProjectId))
    .sort((a, b) => b.BillDate.localeCompare(a.BillDate))
    .flatMap(r => r.Details.map((line: Rec) => ({ ...line, ...take(r, about), BillId: r.BillId })))
    .map(line => ({ ...line, ...take(c.db.get('goods', line.GoodsId), 'GoodsClassId GoodsClassName') }))
    .filter(row => fits(c, row))
}

/** `number` is what the report calls the document's number. */
const detail = (path: string, number: string) => (c: Context) =>
  pageOf(c, linesOf(c, path, c.params.StartDate, c.params.EndDate), row => ({
    ...take(row, `Id GoodsClassName Name GoodsNo Spec UnitName Qty Total Stock ProfitAndLoss ${about}`),
    [number]: row.BillId,
  }))

/**
 * Adds up the stock checks per goods. The lines arrive newest first and the first one supplies the
 * descriptive fields, so those come from the latest check, while the three amounts cover all
 * checks in the period.
 */
function stockCheckSummary(c: Context) {
  const rows = new Map<unknown, Rec>()
  for (const line of linesOf(c, 'stockcheck', c.params.DateStart, c.params.DateEnd)) {
    // The amounts start at zero because this same line is added just below; keeping its own
    // amounts would count it twice.
    const held = rows.get(line.GoodsId) ?? { ...line, Id: line.GoodsId, Stock: 0, Qty: 0, ProfitAndLoss: 0 }
    for (const key of ['Stock', 'Qty', 'ProfitAndLoss']) held[key] = round(held[key] + line[key], 3)
    rows.set(line.GoodsId, held)
  }
  return pageOf(c, [...rows.values()])
}

/**
 * The sign is 1 for goods coming into the depot and -1 for goods leaving it. The quantities in the
 * lines don't carry the direction themselves, except for the differences of a stock check, which
 * may be negative.
 */
type Move = [depot: unknown, lines: Rec[], sign: number]

/** What documents bring into a depot or take out of it, as their auditing books it. */
const moves: Record<string, (r: Rec) => Move[]> = {
  stockin: r => [[r.StockId, r.Details, 1]],
  stockout: r => [[r.StockId, r.Details, -1]],
  broughtback: r => [[r.StockId, r.Details, same(r.Type, 1) ? -1 : 1]],
  // A stock check moves only the difference that it found: 8 counted against 10 on record gives
  // -2, so the depot loses 2.
  stockcheck: r => [[r.StockId, r.Details.map((line: Rec) => ({ ...line, Qty: line.ProfitAndLoss })), 1]],
  disassembling(r) {
    // Type 1 takes goods apart, so the parts come in and the main goods leave. The document stands
    // in as the line of its main goods, because it carries their GoodsId and Qty itself.
    const parts = same(r.Type, 1) ? 1 : -1
    return [
      [r.StockId, [r], -parts],
      [r.StockId, r.Details, parts],
    ]
  },
}
const fromDepotToDepot = (r: Rec): Move[] => [
  [r.StockOutId, r.Details, -1],
  [r.StockInId, r.Details, 1],
]
/** These change what one depot holds, but not what all hold together. */
const transfers = { allocate: fromDepotToDepot, scrapretrofit: fromDepotToDepot }

/**
 * Without a depot, transfers are left out: their two halves would cancel in the net but swell both
 * the incoming and the outgoing column. With a depot, the filter has to follow the split into
 * moves, since one transfer touches two depots and only one half belongs here.
 */
function movedIn(c: Context, start: string, end: string): Rec[] {
  const { StockId } = c.params
  return Object.entries(blank(StockId) ? moves : { ...moves, ...transfers }).flatMap(([path, movesOf]) =>
    c.db
      .all(path)
      .filter(r => same(r.CurStatus, 1) && between(r.BillDate, start, end))
      .flatMap(movesOf)
      .filter(([depot]) => blank(StockId) || same(depot, StockId))
      .flatMap(([, lines, sign]) => lines.map(line => ({ GoodsId: line.GoodsId, Qty: sign * baseQty(c, line) }))),
  )
}

/** Reckoned back from what lies in the depots today. */
function stockSummary(c: Context) {
  const { StartDate, EndDate, StockId } = c.params
  // The first list covers the chosen period, the second everything from its start until now, since
  // an empty end leaves the range open.
  const [during, all] = [movedIn(c, StartDate, EndDate), movedIn(c, StartDate, '')]
  const rows = c.db
    .all('goods')
    .filter(g => !g.IsStopUse && fits(c, g))
    .map(g => {
      const own = (lines: Rec[]) => lines.filter(l => same(l.GoodsId, g.Id))
      const [ins, outs] = [own(during).filter(l => l.Qty > 0), own(during).filter(l => l.Qty < 0)]
      // Today's stock less all movement since the start gives the opening stock. With 50 today, 20
      // in and 5 out during the period and 3 out after it, the net is 12, so the period opens at
      // 38 and closes at 53.
      const StartQty = round(stockOf(c, g.Id, StockId) - sum(own(all), 'Qty'), 3)
      // Outgoing movements are negative, so their sum is turned round to show a positive quantity.
      const [BenInQty, BenOutQty] = [sum(ins, 'Qty'), -sum(outs, 'Qty')]
      const EndQty = round(StartQty + BenInQty - BenOutQty, 3)
      // All four columns use the CostPrice that the goods have now, not the price at the time of
      // each movement.
      const worth = (qty: number) => round(qty * g.CostPrice)
      return {
        ...take(g, 'Id GoodsNo Name Spec UnitName GoodsClassName'),
        StartQty,
        BenInQty,
        BenOutQty,
        EndQty,
        StartTotal: worth(StartQty),
        BenInTotal: worth(BenInQty),
        BenOutTotal: worth(BenOutQty),
        EndTotal: worth(EndQty),
      }
    })
  return pageOf(c, rows)
}

/** Service items pay who has done them, once their order has gone so far. */
function commissions(c: Context): Rec[] {
  const { StartDate, EndDate, MemberId, DepartmentId, Vague = '' } = c.params
  // An empty list stands for no restriction by department; the filter further down relies on this
  // when it tests the length.
  const departments = blank(DepartmentId) || same(DepartmentId, -1) ? [] : within(c.db.all('department'), DepartmentId)
  return c.db
    .all('serviceitem')
    .filter(item => item.TecDeduct > 0)
    .flatMap((item): Rec[] => {
      // An item counts for the first technician in its order's list only. It yields no row if the
      // order or that technician isn't found, or if the order's date is blank or outside the
      // period.
      const order = c.db.find('service', item.BillGid)
      const member = order && c.db.find('member', order.TechnicianList?.[0]?.Id)
      if (!member || !between(order.BillDate, StartDate, EndDate)) return []
      const row = {
        Id: item.Id,
        MemberId: member.Id,
        ...take(member, 'MemberNo Name DepartmentId DepartmentName'),
        TargetBillId: order.BillId,
        TargetType: '服务单',
        DeductRole: '技术员',
        Deduct: item.TecDeduct,
        CustomerName: order.CustomerName,
        CustomerLinkMan: order.LinkMan,
        CustomerTel: order.Tel,
        ServiceTypeName: order.ServiceTypeName,
        IsCharged: Number(order.CurStatus) >= 8,
        Remark: item.Name,
      }
      return [row]
    })
    .filter(row => blank(MemberId) || same(row.MemberId, MemberId))
    .filter(row => !departments.length || departments.some(id => same(id, row.DepartmentId)))
    .filter(row => [row.MemberNo, row.Name, row.Remark].some(text => text.includes(Vague)))
}

function commissionSummary(c: Context) {
  const rows = new Map<number, Rec>()
  for (const { MemberId: Id, MemberNo, Name, DepartmentName, Deduct } of commissions(c)) {
    // Each item replaces its member's row with a new running total: 30 followed by 20.5 leaves
    // 50.5. Members keep the order in which they first appeared.
    const DeductTotal = round((rows.get(Id)?.DeductTotal ?? 0) + Deduct)
    rows.set(Id, { Id, MemberNo, Name, DepartmentName, DeductTotal })
  }
  return pageOf(c, [...rows.values()])
}

export const reports = operations({
  'stockin/stat/list': detail('stockin', 'StockInBillId'),
  'stockout/stat/list': detail('stockout', 'StockOutBillId'),
  'broughtback/stat/list': detail('broughtback', 'BroughtBackBillId'),
  'allocate/stat/list': detail('allocate', 'AllocateBillId'),
  'stockcheck/stat/list': detail('stockcheck', 'StockCheckBillId'),
  'stockcheck/statstockchecksummary': stockCheckSummary,
  'stock/stockgoodssummary': stockSummary,
  'servicestat/deductdetail/list': c => pageOf(c, commissions(c)),
  'servicestat/deductsummarystat': commissionSummary,
})
