/*
 * Builds the purchase and sales documents from shared parts: a check of amounts, hooks for
 * auditing and its undoing, values for display and filters by status. Much turns on two figures of
 * a line: Qty, and CiteQty, which tells how much other documents have taken of it. Auditing passes
 * citations on through count and books debts through owe; undoing it first makes sure that nothing
 * cites the document, then reverses both. Orders skip the debts, returns skip count, and
 * applications, offers and contracts add neither hook here. The operations at the end close and
 * reopen orders and store a signature.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { cite, goodsDocument, partner } from '../documents'
import { type Context, type Entity, type Rec, operations, present, refuse } from '../store'
import { blank, date, pick, same, sum, without } from '../values'
import { owe, unowe } from './accounts'

/** Purchase and sales documents. Audited ones are owed; stock documents that cite their lines move the goods. */

/** Whole-document amounts from the lines; the client's must agree to the cent. */
function checkAmounts(r: Rec) {
  // A difference of up to 0.02 passes and a missing amount counts as 0, so 100.01 against lines of
  // 100 is accepted and 100.03 is refused.
  const differs = (a: unknown, b: number) => Math.abs(Number(a ?? 0) - b) > 0.02
  const [total, tax] = [sum(r.Details, 'Total'), sum(r.Details, 'TaxAmount')]
  if (differs(r.Qty, sum(r.Details, 'Qty'))) refuse('单据数量与明细合计不符，请重新核对！')
  // Total is before tax, GoodsAmount includes it: lines of 100 with 13 of tax need Total 100,
  // TaxAmount 13 and GoodsAmount 113. With a DisAmount of 5, PreDisTotal has to be 105.
  if (differs(r.Total, total) || differs(r.TaxAmount, tax) || differs(r.GoodsAmount, total + tax))
    refuse('单据金额与明细合计不符，请重新核对！')
  if (differs(r.PreDisTotal, total + Number(r.DisAmount ?? 0))) refuse('整单折扣额与金额不符，请重新核对！')
}

/** What a document takes of the orders and offers that it cites; `limit` is the setting that forbids to take more. */
const count = (r: Rec, c: Context, sign: 1 | -1, limit = '') => {
  // The setting is negated on its way to cite, which gets false when taking more is forbidden.
  for (const line of r.Details) cite(c, line, sign, !c.db.team.SystemSet[limit])
}

/** Of what was bought or sold no more comes back than there was, over all returns of the kind. */
const checkReturn = (path: string) => (r: Rec, c: Context) => {
  checkAmounts(r)
  // The stored version of this same return is left out, or its quantities would count twice when
  // it is edited. Status plays no part, so drafts use up quantity too.
  const others: Rec[] = c.db.all(path).filter(other => !same(other.Gid, r.Gid))
  for (const line of r.Details.filter((line: Rec) => !blank(line.TargetEntityGid))) {
    // The citation names the kind of line; without its ending it names the document, as SellDetail
    // becomes Sell.
    const source = c.db.get(line.TargetEntityType.replace(/Detail$/, ''), line.TargetEntityGid)
    const given = source.Details.find((d: Rec) => same(d.Id, line.TargetEntityId)) ?? refuse('引用的明细不存在！')
    const back = [...others, r].flatMap(({ Details }) => Details as Rec[])
    // Several lines of one return may cite the same source line, so all are summed: 10 sold, 4
    // returned before and lines of 3 and 4 now make 11, which is refused.
    const isOfIt = (d: Rec) => d.TargetEntityGid === line.TargetEntityGid && same(d.TargetEntityId, given.Id)
    if (sum(back.filter(isOfIt), 'Qty') > given.Qty) refuse(`“${given.Name}”的退货数量大于 ${source.BillId} 的数量！`)
  }
}

const refuseCited = (r: Rec, type: string) => {
  // A line without CiteQty compares as false and does not block.
  if (r.Details.some((line: Rec) => line.CiteQty > 0)) refuse(`${type}已被其它单据引用，不能反审核！`)
}

/** Orders count on what they cite, too, but nothing is owed for them. */
const counted = (type: string): Pick<Entity, 'audited' | 'unaudited'> => ({
  audited: (r, c) => count(r, c, 1),
  unaudited(r, c) {
    // Has to come before count, so that a refusal leaves the cited documents untouched.
    refuseCited(r, type)
    count(r, c, -1)
  },
})

/** Audited, it is owed, and counted on the orders that it cites; undone only while nothing cites it. */
const booked = (side: '收' | '付', type: string, limit?: string): Pick<Entity, 'audited' | 'unaudited'> => ({
  audited(r, c) {
    // Runs before owe, so if cite refuses, no debt has been booked yet. Returns give no limit and
    // skip this step; checkReturn bounds their quantities instead.
    if (limit) count(r, c, 1, limit)
    owe(c, r, side, type)
  },
  unaudited(r, c) {
    refuseCited(r, type)
    unowe(c, r)
    if (limit) count(r, c, -1, limit)
  },
})

/** What lists of sales show: how much is to be paid, and how much has been taken by later documents. */
const payable = (r: Rec) => ({ RealAmount: r.GoodsAmount, SellQty: sum(r.Details, 'CiteQty') })

/** How far the goods have moved, by what other documents cite. */
function moved(r: Rec, [none, part, all]: [string, string, string]) {
  const qty = sum(r.Details, 'Qty')
  // Of 10 pieces, 0 cited reads as none, 4 as part, and 10 or more as all. A draft shows no text.
  const cited = sum(r.Details, 'CiteQty')
  return {
    ...payable(r),
    InQty: cited,
    BillCurStatusName: same(r.CurStatus, 0) ? '' : !cited ? none : cited < qty ? part : all,
  }
}
const into: [string, string, string] = ['未入库', '部分入库', '已入库']
const outOf: [string, string, string] = ['未出库', '部分出库', '已出库']

const isUnmoved = (r: Rec) => sum(r.Details, 'CiteQty') < sum(r.Details, 'Qty')
/**
 * Open means that some debt row of this document still has an amount left; a document without such
 * rows counts as settled.
 */
const isUnsettled = (r: Rec, c: Context) =>
  c.db.all('arrearage/detail').some(o => o.TargetEntityGid === r.Gid && o.NotChargeAmount > 0)

/** From 10 on there are filters, never a status: each kind has its own for goods still to move, all have 13 for money. */
const byStatus = (...unmoved: number[]): Entity['filters'] => ({
  // For purchases, made with 10 and 11, status 10 finds audited documents with goods still to
  // move, 13 those with money open, and 1 simply the audited ones.
  CurStatus(r, status, c) {
    const code = Number(status)
    if (unmoved.includes(code)) return same(r.CurStatus, 1) && isUnmoved(r)
    return code === 13 ? isUnsettled(r, c) : same(r.CurStatus, code)
  },
})

/**
 * Sample documents have no discount, so PreDisTotal equals the sum of the lines, as checkAmounts
 * demands.
 */
const amounts = (lines: Rec[]) => ({
  PreDisTotal: sum(lines, 'Total'),
  DisAmount: 0,
  TaxAmount: sum(lines, 'TaxAmount'),
})
/**
 * Each line is copied, so the record's own lines do not gain these keys.
 */
const lineOrigin = (r: Rec, key: string) => ({
  Details: r.Details.map((line: Rec) => ({ ...line, [key]: r.BillId, BillGid: r.Gid })),
})
const fields = [
  'PreMoney',
  'ChargeModeId',
  'AccountId',
  'InvoiceClassId',
  'InvoiceNo',
  'SndStyleId',
  'ExpirationDate',
  'CustomerSignId',
  'CustomerSign',
  'DeliveryDate',
]
/**
 * Spread first in each definition, so that a later check replaces this one. The returns do that,
 * and checkReturn calls checkAmounts itself.
 */
const trade = { fields, check: checkAmounts, sampleLine: { Dis: 1 } }

export const purchase = goodsDocument(
  '采购单',
  {
    ...trade,
    code: 'Purchase',
    prefix: 'CG',
    filters: byStatus(10, 11),
    refs: { Stock: 'stocklist', Supplier: { table: 'supplier', gid: 'CustomerGid' }, Account: 'accountlist' },
    required: { SupplierId: '供应商', StockId: '入库仓库' },
    rights: { create: 'cg_r1', modify: 'cg_r4', del: 'cg_r7', auditing: 'cg_r5', unauditing: 'cg_r6' },
    show: r => ({ ...moved(r, into), ...lineOrigin(r, 'PurchaseBillId') }),
    ...booked('付', '采购单', 'IsNotAllowPurchaseGTCiteQty'),
  },
  28,
  'PriceCost',
  (db, i, lines) => {
    // Gives the samples all stages of delivery: i = 4 has half of each quantity cited, rounded
    // down, i = 5 all of it, and i = 6 nothing.
    for (const line of lines)
      line.CiteQty = i < 3 || i % 3 === 0 ? 0 : i % 3 === 1 ? Math.floor(line.Qty / 2) : line.Qty
    return {
      ...partner(db, 'supplier', i),
      StockName: pick(['中心仓库', '维修备件库'], i),
      ...amounts(lines),
      ExceptArrivalDate: date(5),
    }
  },
)

const withoutPrice = (line: Rec) => without(line, 'Price', 'Dis', 'Total', 'TaxRate', 'TaxAmount', 'GoodsAmount')

/** Applications have no supplier and no price; orders take them over. */
export const purchaseApply = goodsDocument(
  '采购申请',
  {
    code: 'PurchaseApply',
    prefix: 'CS',
    sampleGoods: { from: 3, fewParts: true },
    rights: rightCodes.purchaseApply,
    fields: ['DTargetEntityGid'],
    // Applications do not spread trade, so their amounts go unchecked, and the price keys are
    // taken off the lines before they are shown.
    show: r => ({ CiteQty: sum(r.Details, 'CiteQty'), InQty: 0, Details: r.Details.map(withoutPrice) }),
  },
  22,
  'PriceCost',
  (_, i) => ({ OperatorName: pick(['王建国', '张伟', '陈志强'], i), ExpectUseTime: date(4 + (i % 9)) }),
)

/**
 * planState can be called here although it stands further down, because function declarations are
 * hoisted. plannedStatus is a const, so the sample callback must not run before this module has
 * finished loading.
 */
export const purchasePlan = goodsDocument(
  '采购订货',
  {
    ...trade,
    code: 'PurchasePlan',
    prefix: 'CD',
    sampleGoods: { from: 8 },
    refs: { Supplier: { table: 'supplier', gid: 'CustomerGid' } },
    required: { SupplierId: '供应商' },
    rights: { create: 'cg_r10', modify: 'cg_r12', del: 'cg_r15', auditing: 'cg_r13', unauditing: 'cg_r14' },
    show: planState('cg_r19', 'cg_r20'),
    ...counted('采购订货'),
  },
  24,
  'PriceCost',
  (db, i, lines) => ({
    ...partner(db, 'supplier', i * 3),
    ...amounts(lines),
    CurStatus: plannedStatus(i),
    ExceptArrivalDate: date(7),
  }),
)

export const purchaseReturn = goodsDocument(
  '采购退货单',
  {
    ...trade,
    code: 'PurchaseReturn',
    prefix: 'CT',
    sampleGoods: { from: 6, fewParts: true },
    filters: byStatus(12),
    check: checkReturn('purchasereturn'),
    refs: { Stock: 'stocklist', Supplier: { table: 'supplier', gid: 'CustomerGid' } },
    required: { SupplierId: '供应商', StockId: '出库仓库' },
    rights: { create: 'cg_rt2', modify: 'cg_rt3', del: 'cg_rt4', auditing: 'cg_rt5', unauditing: 'cg_rt6' },
    // Goods leave the stock again and the supplier owes the money, so both direction and side are
    // the reverse of a purchase.
    show: r => moved(r, outOf),
    ...booked('收', '采购退货单'),
  },
  21,
  'PriceCost',
  (db, i, lines) => ({ ...partner(db, 'supplier', i * 5), StockName: '中心仓库', ...amounts(lines) }),
)

/**
 * Takes the check of amounts from trade but no auditing hooks: a contract is neither owed nor
 * counted on other documents.
 */
export const purchaseContract = goodsDocument(
  '采购合同',
  {
    ...trade,
    code: 'PurchaseContract',
    prefix: 'CH',
    sampleGoods: { from: 21 },
    refs: { Supplier: { table: 'supplier', gid: 'CustomerGid' }, ContractType: 'contracttype' },
    required: { SupplierId: '供应商', ContractName: '合同名称' },
    rights: rightCodes.purchaseContract,
  },
  21,
  'PriceCost',
  (db, i, lines) => {
    const party = partner(db, 'supplier', i)
    const terms = {
      ContractName: `${party.SupplierName}供货合同`,
      ContractNo: `HT-${2600 + i}`,
      ContractTypeName: '单批采购',
    }
    // The term spans 365 days: for i = 0 it began 30 days ago and ends in 335.
    return { ...party, ...terms, StartDate: date(-30 - i), EndDate: date(335 - i), ...amounts(lines) }
  },
)

const seller = (i: number) => ({
  OperatorName: pick(['高峰', '罗婷', '梁斌'], i),
  DepartmentName: '销售部',
  CreateMemberName: '李晓燕',
})
const customer = { Customer: { table: 'customer', gid: 'CustomerGid' } }

export const sell = goodsDocument(
  '销售单',
  {
    ...trade,
    code: 'Sell',
    prefix: 'XS',
    filters: byStatus(11),
    refs: { ...customer, Stock: 'stocklist', Account: 'accountlist' },
    required: { CustomerId: '客户', StockId: '出库仓库' },
    rights: { create: 'xs_ck_xj', modify: 'xs_ck_xg', del: 'xs_ck_sc', auditing: 'xs_ck_sh', unauditing: 'xs_ck_fsh' },
    show: r => moved(r, outOf),
    ...booked('收', '销售单', 'IsNotAllowSellGTCiteQty'),
  },
  30,
  'PriceDetail',
  (db, i, lines) => {
    // Samples 3, 5, 7 and so on have left the stock completely, the others not at all.
    for (const line of lines) line.CiteQty = i > 2 && i % 2 ? line.Qty : 0
    return { ...partner(db, 'customer', i), ...seller(i), StockName: '中心仓库', ...amounts(lines) }
  },
)

/**
 * One right covers auditing, closing and reopening of sales orders, whereas purchase orders have a
 * separate right for each.
 */
export const sellPlan = goodsDocument(
  '销售订货',
  {
    ...trade,
    code: 'SellPlan',
    prefix: 'XD',
    sampleGoods: { from: 17 },
    refs: customer,
    required: { CustomerId: '客户' },
    rights: { create: 'xs_dd_xj', modify: 'xs_dd_xg', del: 'xs_dd_sc', auditing: 'xs_dd_sh', unauditing: 'xs_dd_fsh' },
    show: planState('xs_dd_sh', 'xs_dd_sh'),
    ...counted('销售订货'),
  },
  24,
  'PriceDetail',
  (db, i, lines) => ({
    ...partner(db, 'customer', i * 2),
    ...seller(i),
    ...amounts(lines),
    CurStatus: plannedStatus(i),
    DeliveryDate: date(6),
  }),
)

export const sellOffer = goodsDocument(
  '销售报价',
  {
    ...trade,
    code: 'SellOffer',
    prefix: 'XB',
    sampleGoods: { from: 23 },
    refs: customer,
    required: { CustomerId: '客户' },
    show: payable,
    rights: { create: 'xs_bj_xj', modify: 'xs_bj_xg', del: 'xs_bj_sc', auditing: 'xs_bj_sh', unauditing: 'xs_bj_fsh' },
  },
  24,
  'PriceDetail',
  (db, i, lines) => ({ ...partner(db, 'customer', i * 3), ...seller(i), ...amounts(lines), ExpirationDate: date(15) }),
)

export const sellReturn = goodsDocument(
  '销售退货单',
  {
    ...trade,
    code: 'SellReturn',
    prefix: 'XT',
    sampleGoods: { from: 11, fewParts: true },
    filters: byStatus(10, 12),
    check: checkReturn('sellreturn'),
    refs: { ...customer, Stock: 'stocklist' },
    required: { CustomerId: '客户', StockId: '入库仓库' },
    rights: { create: 'xs_th_xj', modify: 'xs_th_xg', del: 'xs_th_sc', auditing: 'xs_th_sh', unauditing: 'xs_th_fsh' },
    // Returned goods come back into stock, so the texts are those of a purchase, and each line
    // also names its own document.
    show: r => ({ ...moved(r, into), ...lineOrigin(r, 'SellBillId') }),
    ...booked('付', '销售退货单'),
  },
  21,
  'PriceDetail',
  (db, i, lines) => ({
    ...partner(db, 'customer', i * 7),
    ...seller(i),
    StockName: '中心仓库',
    ...amounts(lines),
    PreMoney: 0,
  }),
)

/** Orders can also be closed before everything has come or gone. */
const plannedStatus = (i: number) => (i < 3 ? 0 : i % 7 === 3 ? 2 : 1)
/**
 * Tells the client which of the two buttons to offer. When the order is not closed, spreading
 * false adds nothing and CurStatusName is left out.
 */
function planState(close: string, start: string) {
  return (r: Rec, c: Context) => ({
    ...payable(r),
    ...(same(r.CurStatus, 2) && { CurStatusName: '已关闭' }),
    CanClose: same(r.CurStatus, 1) && c.may(close),
    CanStart: same(r.CurStatus, 2) && c.may(start),
  })
}

function turn(path: string, right: string, from: number, to: number) {
  return (c: Context) => {
    c.need(right)
    // Accepts a list in ids or a single gid; flat turns both into one list.
    return [c.params.ids ?? c.params.gid].flat().map(gid => {
      if (!same(c.db.get(path, gid).CurStatus, from))
        refuse(to === 2 ? '只有已审核的订单才能关闭！' : '该订单没有关闭！')
      // Presented after the change, so the answer is worked out from the new status.
      return present(c, c.db.entity(path)!, c.db.change(path, gid, { CurStatus: to }))
    })
  }
}

/**
 * The rights here must match those given to planState, or the client would offer buttons that the
 * operation refuses.
 */
export const planOperations = operations({
  'purchaseplan/close': turn('purchaseplan', 'cg_r19', 1, 2),
  'purchaseplan/start': turn('purchaseplan', 'cg_r20', 2, 1),
  'sellplan/close': turn('sellplan', 'xs_dd_sh', 1, 2),
  'sellplan/start': turn('sellplan', 'xs_dd_sh', 2, 1),
  'sell/sign/create'(c) {
    const { gid, customerSignId, customerSign } = c.params
    // Both the id and the signature must be there before anything is written.
    if (blank(customerSignId) || blank(customerSign)) refuse('请先签字！')
    return c.db.change('sell', gid, { CustomerSignId: customerSignId, CustomerSign: customerSign })
  },
})
