import { type Context, type Database, type Rec, refuse } from '../store'
import { many, round, sum, take } from '../values'
import { type Job, jobOf } from './jobs'
import { type Kind, names } from './kinds'

/** What was done for an order, and what was used for it. */
export interface LineKind {
  /** follows the order's own path */
  path: 'item' | 'material'
  label: string
  right: 'fwxm' | 'bjhc'
  /** the fee of the order that its lines make up, and where its sheet counts them */
  fee: 'LaborFee' | 'MaterailFee'
  count: 'ItemRecordCount' | 'MaterialRecordCount'
}

export const items: LineKind = {
  path: 'item',
  label: '服务项目',
  right: 'fwxm',
  fee: 'LaborFee',
  count: 'ItemRecordCount',
}
export const materials: LineKind = {
  path: 'material',
  label: '备件/耗材',
  right: 'bjhc',
  fee: 'MaterailFee',
  count: 'MaterialRecordCount',
}
export const lineKinds = [items, materials]

export const linesOf = (db: Database, kind: Kind, of: LineKind, order: Rec) =>
  db.all(kind.api + of.path).filter(line => line.BillGid === order.Gid)

/** Customers pay for their own lines only, with tax. */
const feeOf = (lines: Rec[]) =>
  sum(
    lines.filter(line => line.ChargeStyle === '客付'),
    'GoodsAmount',
  )

export const lineCounts = (db: Database, kind: Kind, order: Rec) =>
  Object.fromEntries(lineKinds.map(of => [of.count, linesOf(db, kind, of, order).length]))

/** The order's fee follows its lines; `gone` is about to leave. */
export function sumUp(c: Context, kind: Kind, of: LineKind, { BillGid }: Rec, gone?: Rec) {
  const order = c.db.get(kind.api, BillGid)
  order[of.fee] = feeOf(linesOf(c.db, kind, of, order).filter(line => line !== gone))
  order.Total = round((Number(order.MaterailFee) || 0) + (Number(order.LaborFee) || 0))
}

/** An order whose amounts are settled takes no changes of its lines. */
export function openOrder(c: Context, kind: Kind, { BillGid }: Rec): Rec {
  const order = c.db.get(kind.api, BillGid)
  const status = Number(order.CurStatus)
  if (status >= 8 && status <= 11) refuse(`${order.BillId} ${names[status]}，不能修改明细！`)
  return order
}

const amounts = ['Qty', 'Price', 'Dis', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount', 'TecDeduct']

/** Amounts come as numbers or texts, are kept as numbers and must agree. */
export function checkAmounts(line: Rec) {
  for (const key of amounts) {
    if (line[key] === undefined) continue
    line[key] = Number(line[key] || 0)
    if (Number.isNaN(line[key])) refuse(`“${line.Name}”的金额有误！`)
  }
  if (!(line.Qty > 0)) refuse(`“${line.Name}”的数量必须大于0！`)
  if (line.Price < 0 || line.Total < 0 || !(line.Dis > 0)) refuse(`“${line.Name}”的单价、折扣或金额有误！`)
  // the unit price is rounded, so that the amount may differ by as much for each unit
  const differs = (a: number, b: number, by: number) => Math.abs(a - b) > by + 1e-6
  if (differs(line.Total, line.Qty * line.Price * line.Dis, 0.01 + 0.005 * line.Qty))
    refuse(`“${line.Name}”的金额与单价不符！`)
  if (differs(line.GoodsAmount, line.Total + line.TaxAmount, 0.01)) refuse(`“${line.Name}”的含税金额有误！`)
  if (!['客付', '厂付', '免费'].includes(line.ChargeStyle)) refuse('请选择结算方式！')
}

const priced = (Price: number, Qty: number, ChargeStyle: string) => {
  const Total = ChargeStyle === '免费' ? 0 : round(Price * Qty)
  const own = { Qty, Price: Total ? Price : 0, Dis: 1, Total, ChargeStyle }
  return { ...own, TaxRate: 0, TaxAmount: 0, GoodsAmount: Total, Remark: '' }
}
const payer = (i: number) => (i % 6 === 4 ? '厂付' : i % 11 === 8 ? '免费' : '客付')

/** What a catalogue item brings into a line. */
export const catalogued = (item: Rec) => ({
  ItemId: item.Id,
  ItemGid: item.Gid,
  ItemNo: item.ItemNo,
  Name: item.Name,
  OldPrice: item.Price,
  WarrantyPrice: item.WarrantyPrice,
  ItemRoyaltyTypeName: item.RoyaltyTypeName,
})

function sampleItem(db: Database, job: Job, i: number, n: number): Rec {
  const item = db.get('serviceitemlist', n ? '上门检测费' : job.item)
  const line = priced(payer(i + n) === '厂付' ? item.WarrantyPrice : item.Price, 1, payer(i + n))
  const TecDeduct = item.RoyaltyType === '2' ? round(line.Total * item.TecDeduct) : item.TecDeduct
  return { ...catalogued(item), ...line, TecDeduct, IsComplete: true }
}

function sampleMaterial(db: Database, job: Job, i: number, n: number): Rec {
  const g = db.get('goods', job.parts[n])
  const unit = db.all('goodsunit').find(u => u.IsBase && u.GoodsId === g.Id)!
  const style = payer(i + n)
  return {
    GoodsId: g.Id,
    GoodsGid: g.Gid,
    GoodsUnitId: unit.Id,
    UnitId: unit.UnitId,
    ...take(g, 'GoodsNo Name Spec UnitName DefaultPic'),
    ...priced(style === '厂付' ? g.PriceCost : g.PriceDetail, 1 + (n % 2), style),
    StockName: '维修备件库',
    OutQty: 0,
    Transform: style === '客付' ? 0 : 1,
    Sn: '',
    OldSn: '',
    IsOutSourcing: false,
    CostPrice: '',
    MaintenancePeriod: '90',
    PeriodEndDate: '',
  }
}

const sampleLines = (db: Database, of: LineKind, job: Job, i: number): Rec[] =>
  of === items ? many(1 + (i % 2), n => sampleItem(db, job, i, n)) : many(i % 3, n => sampleMaterial(db, job, i, n))

/** The fees of the sample order with this running number, as its lines make them up. */
export const sampleFees = (db: Database, job: Job, i: number) =>
  Object.fromEntries(lineKinds.map(of => [of.fee, feeOf(sampleLines(db, of, job, i))]))

/** Orders that were not handled have no fees, and no lines. */
export const samplesOf = (db: Database, kind: Kind, of: LineKind): Rec[] =>
  db
    .all(kind.api)
    .filter(order => order[of.fee] > 0)
    .flatMap(({ Id, Gid: BillGid, BillDate: CreateTime, ProductClassName }) =>
      sampleLines(db, of, jobOf(kind, ProductClassName, Id - 1), Id - 1).map(line => ({
        ...line,
        BillGid,
        CreateTime,
      })),
    )
