/*
 * Declares the stock-in note with its sample records and holds helpers that build sample goods
 * lines, date and audit sample documents, and find a user's latest note. Auditing adds a note's
 * lines to its depot and un-auditing takes the same lines out again.
 */
import { type Database, type Rec, entity, operations } from '../store'
import { date, many, pick, round, sum, time } from '../values'
import { bookStock } from './goods'

/** Stock-in notes: the pattern for every document with goods lines. */

/** Lines of sample documents, drawn from the catalogue. */
export function goodsLines(db: Database, i: number, price = 'PriceCost'): Rec[] {
  // Goods no longer in use don't appear in sample documents, though they stay in the catalogue.
  const goods = db.all('goods').filter(g => !g.IsStopUse)
  // A document gets one to four lines, and everything about them follows from its index, so the
  // same catalogue gives the same samples again. Document 2 has three lines, with quantities 3, 6
  // and 9.
  return many(1 + (i % 4), n => {
    const g = pick(goods, i * 5 + n * 11)
    const Qty = 1 + ((i + n * 3) % 9)
    const {
      Id: GoodsId,
      Gid: GoodsGid,
      GoodsNo,
      Name,
      Spec,
      UnitName,
      DefaultPic,
      ProductBrandName,
      Attr,
      StockLocName,
    } = g
    // With a discount factor of 1 and no tax, this one product serves as both Total and
    // GoodsAmount.
    const Total = round(Qty * g[price])
    // Each goods drawn needs a base unit on file by now; without one the lookup finds nothing and
    // reading its Id throws.
    const GoodsUnitId = db.all('goodsunit').find(u => u.IsBase && u.GoodsId === GoodsId)!.Id
    return {
      ...{
        GoodsId,
        GoodsGid,
        GoodsUnitId,
        GoodsNo,
        Name,
        Spec,
        UnitName,
        DefaultPic,
        ProductBrandName,
        Attr,
        StockLocName,
        Qty,
      },
      ...{ Price: g[price], Dis: 1, Total, TaxRate: 0, TaxAmount: 0, GoodsAmount: Total, Sn: '', Remark: '' },
      ...{ TargetType: '', TargetBillId: '', TargetEntityId: '', TargetEntityGid: '', TargetEntityType: '' },
      EnableStockInBatchWithExpired: g.EnableStockInBatchWithExpired,
    }
  })
}

/** What every sample document says of who made and audited it when: the newest three are open. */
export function madeAndAudited(i: number, audited = i > 2) {
  // Steps back a day and a half per index, rounded down: documents 0 to 3 fall on days 0, -1, -3
  // and -4. A higher index is thus an older document.
  const day = -Math.floor(i * 1.5)
  const made = {
    BillDate: date(day),
    CreateTime: time(day, '10:15'),
    CreateMemberName: '赵德柱',
    CurStatus: audited ? 1 : 0,
  }
  // Open documents still carry the auditor fields, but empty, so that all samples have the same
  // shape.
  return audited
    ? { ...made, ChkOperatorName: '周敏', ChkDate: time(day, '16:40') }
    : { ...made, ChkOperatorName: '', ChkDate: '' }
}

export const stockIn = entity({
  path: 'stockin',
  label: '入库单',
  document: { code: 'StockIn', prefix: 'RK', refs: { Goods: { table: 'goods', name: 'Name', gid: 'GoodsGid' } } },
  required: { StockId: '入库仓库', InStockReasonId: '入库原因', BillDate: '业务日期', OperatorId: '经办人' },
  search: ['BillId', 'SupplierName', 'ProjectName', 'Remark'],
  refs: {
    Stock: 'stocklist',
    InStockReason: 'instockreason',
    Project: 'project',
    Operator: 'member',
    Department: 'department',
  },
  rights: { create: 'ck_r11', modify: 'ck_r15', del: 'ck_r16', auditing: 'ck_r13', unauditing: 'ck_r14' },
  fields: ['SupplierId', 'CusType', 'CustomerGid', 'PreMoney', 'IsSysCreate'],
  records: db => {
    return many(32, i => {
      const Details = goodsLines(db, i)
      // The first two of every four notes have a supplier. The others get empty strings for its
      // id, name and CusType, so the fields exist on every note.
      const supplier = i % 4 < 2 ? pick(db.all('supplier'), i) : undefined
      return {
        ...madeAndAudited(i),
        StockName: pick(['中心仓库', '维修备件库', '江北分仓'], i),
        InStockReasonName: pick(['采购入库', '采购入库', '退料入库', '其它入库'], i),
        ...{ SupplierId: supplier?.Id ?? '', SupplierName: supplier?.Name ?? '', CusType: supplier ? 1 : '' },
        ProjectName: i % 5 ? '' : pick(db.names('project'), i),
        OperatorName: pick(['赵德柱', '谢宇'], i),
        DepartmentName: '仓储部',
        Details,
        Qty: sum(Details, 'Qty'),
        Total: sum(Details, 'Total'),
        Remark: i % 6 ? '' : '随货同行单已存档',
        Attachments: [],
      }
    })
  },
  audited: (record, c) => bookStock(c, record.StockId, record.Details, 1),
  unaudited: (record, c) => bookStock(c, record.StockId, record.Details, -1),
})

/** The user's previous note proposes depot and project of the next one. */
export const stockInDefaults = operations({
  'stockin/getbillstock': c => previous(c.db.all('stockin'), c.account.MemberName, 'Stock'),
  'stockin/getbillproject': c => previous(c.db.all('stockin'), c.account.MemberName, 'Project'),
})

/**
 * Notes without the wanted id are skipped, so a later note with no project doesn't hide an earlier
 * one that has it. Filtering makes a new array, which leaves the stored order untouched by the
 * sort. A user with no matching note gets null.
 */
export function previous(documents: Rec[], maker: string, what: 'Stock' | 'Project') {
  const [last] = documents
    .filter(d => d.CreateMemberName === maker && d[`${what}Id`])
    .sort((a, b) => b.CreateTime.localeCompare(a.CreateTime))
  return last ? { Id: last[`${what}Id`], Name: last[`${what}Name`] } : null
}
