/*
 * Describes expenses, offer lines, commissions and rewards or penalties as parts, and turns each
 * into an entity for every order kind. The factory does what they share: it keeps a record with
 * its order, refuses changes to ended orders, makes amounts numeric and demands a positive main
 * amount. A part adds its samples, its own check and, where needed, a sum written to the order.
 * Purchases, sales and returns reuse the expense part with samples of their own.
 */
import { type Context, type Database, type Entity, type Rec, entity, refuse } from '../store'
import { blank, date, many, pick } from '../values'
import { kinds, names } from '../orders/kinds'
import { offerTotals, sampleOffers } from '../orders/offers'

/** What an order cost, what it was offered for, and what its people earned by it. */
interface Part extends Pick<Entity, 'required' | 'search' | 'refs' | 'fields'> {
  /** follows the order's own path */
  path: string
  label: string
  /** middle of the right codes */
  right: string
  /** rights of order steps whose work it is to create such records */
  alsoCreates?: string[]
  /** how much of it an order of the samples has, and the records themselves */
  samples(db: Database, order: Rec, i: number): Rec[]
  /** its number, which must be more than nothing */
  amount: [field: string, title: string]
  /**
   * Called after the amounts have become numbers and the main one was found positive, so it can
   * calculate without converting.
   */
  check?(record: Rec, order: Rec): void
  /** what the order itself tells of them */
  sumUp?(order: Rec, all: Rec[]): void
}

/**
 * Finished but not cancelled; the samples give costs and earnings to such orders alone.
 */
const isHandled = (order: Rec) => order.FinishTime && order.CurStatus < 11
/**
 * Names are joined by commas. Splitting an empty text gives one empty name, which the filter
 * removes.
 */
const staffOf = (order: Rec): string[] => String(order.Technician).split(',').filter(Boolean)

function spent(db: Database, i: number, CreateMemberName: string, Remark: string): Rec {
  const items = db.all('chargeitem').filter(r => String(r.ItemType) === '1' && !r.IsStopUse)
  const Money = pick([35, 120, 60.5, 18], i)
  // Where i % 4 is 1 the expense is paid in full: i = 1 gives Money, CiteMoney and SettledMoney of
  // 120 and a finance number. The others stay unpaid with 0 and no number.
  const paid = i % 4 === 1 ? Money : 0
  const OperationIds = paid ? `QZ${date(-2).replaceAll('-', '')}0001` : ''
  const amounts = { Money, CiteMoney: paid, SettledMoney: paid }
  return { ChargeItemName: pick(items, i).Name, ...amounts, OperationIds, Remark, CreateMemberName }
}

const expense: Part = {
  path: 'expense',
  label: '费用支出',
  right: 'fyzc',
  amount: ['Money', '金额'],
  required: { ChargeItemId: '支出项目' },
  search: ['ChargeItemName', 'Remark'],
  refs: { ChargeItem: 'chargeitem' },
  samples: (db, order, i) =>
    many(isHandled(order) ? 1 + (i % 2) : 0, n =>
      spent(db, i + n, staffOf(order)[0] ?? order.OperatorName, n ? '' : '往返客户现场'),
    ),
  check(record, order) {
    // CiteMoney is the part already taken up by finance. With 120 cited, lowering Money to 100 is
    // refused, while raising it passes.
    if (Number(record.CiteMoney) > Number(record.Money)) refuse(`${order.BillId} 的费用已支付，金额不能减少！`)
  },
}

const offer: Part = {
  path: 'offeritem',
  label: '报价明细',
  right: 'bjmx',
  alsoCreates: ['fw_fwbj_bj'],
  amount: ['Qty', '数量'],
  required: { OfferOperatorName: '报价人', OfferTime: '日期', OfferItemName: '报价项目' },
  search: ['OfferItemName', 'Remark'],
  refs: { OfferOperator: 'member' },
  fields: ['OfferItemId', 'TaxAmount', 'GoodsAmount'],
  samples: (_, { CurStatus, CustomerId }, i) => sampleOffers(CurStatus, i).map(line => ({ ...line, CustomerId })),
  check(record) {
    const { Qty, Price, Dis, Total } = record
    // The unit price is rounded to cents, so the error grows with the quantity. A total of 100 for
    // 3 pieces at 33.33 is off by 0.01, within the allowed 0.01 + 0.005 * 3 = 0.025.
    if (Math.abs(Qty * Price * Dis - Total) > 0.01 + 0.005 * Qty) refuse('报价的金额与单价不符！')
    // A confirmation date that is already there is kept when the line is saved again.
    if (record.IsConfirm && blank(record.ConfirmTime)) record.ConfirmTime = date()
  },
  // Totals are recalculated from all remaining offer lines instead of being adjusted, so repeated
  // saves can't make them drift.
  sumUp: (order, all) => Object.assign(order, offerTotals(all)),
}

/**
 * Shared by commissions and by rewards or penalties. A part that sets refs after spreading this
 * replaces them whole, so it must name Staff again.
 */
const earning: Pick<Part, 'refs' | 'required' | 'amount'> = {
  required: { StaffId: '员工' },
  refs: { Staff: 'member' },
  amount: ['Deduct', '金额'],
}

const commission: Part = {
  path: 'deduct',
  label: '提成明细',
  right: 'tcmx',
  ...earning,
  search: ['StaffName', 'DeductRole', 'Remark'],
  // One record for each technician of a handled order. For i = 7 the amount is 30 + (7 % 5) * 5 =
  // 40. Those of orders at status 10 count as settled and can't be removed.
  samples: (_, order, i) =>
    (isHandled(order) ? staffOf(order) : []).map(StaffName => ({
      StaffName,
      DeductRole: '主负责人',
      Deduct: 30 + (i % 5) * 5,
      ChkDate: date(-1),
      Remark: '',
      IsCharged: order.CurStatus === 10,
    })),
}

const punishment: Part = {
  path: 'punish',
  label: '服务奖惩',
  right: 'fwjc',
  ...earning,
  search: ['StaffName', 'DeductReasonName', 'Remark'],
  refs: { Staff: 'member', DeductReason: 'deductreason' },
  // Every third order, if handled, gives one record for its first technician: a reward for odd i
  // such as 3, a penalty for even i such as 6.
  samples: (_, order, i) =>
    (isHandled(order) && i % 3 === 0 ? staffOf(order).slice(0, 1) : []).map(StaffName => ({
      StaffName,
      DeductRole: '主负责人',
      DeductType: i % 2 ? '奖励' : '惩罚',
      Deduct: 20,
      ChkDate: date(-1),
      DeductReasonName: i % 2 ? '客户表扬' : '超时未处理',
      Remark: '',
      IsCharged: order.CurStatus === 10,
    })),
}

/**
 * The little that the factory needs to know of an owner, so trade bills can use it without being
 * full order kinds.
 */
interface Owner {
  api: string
  right: string
}

/** Ended orders keep what they have. */
function openOrder(c: Context, kind: Owner, { BillGid }: Rec): Rec {
  const order = c.db.get(kind.api, BillGid)
  if (Number(order.CurStatus) === 10 || Number(order.CurStatus) === 11)
    refuse(`${order.BillId} ${names[order.CurStatus]}，不能修改！`)
  return order
}

const amounts = ['Money', 'Qty', 'Price', 'Dis', 'Total', 'Deduct']

function partOf(kind: Owner, part: Part): Entity {
  const path = kind.api + part.path
  // Joins owner, part and action: an expense on a sale is created with xs_fyzc_tj.
  const code = (end: string) => `${kind.right}${part.right}_${end}`
  // Recalculates from the table after a save or removal. A removed record is passed as gone and
  // left out by identity, so the sum is right even if the table still holds it.
  const sumUp = (c: Context, record: Rec, gone?: Rec) =>
    part.sumUp?.(
      c.db.get(kind.api, record.BillGid),
      c.db.all(path).filter(r => r.BillGid === record.BillGid && r !== gone),
    )
  return entity({
    path,
    label: part.label,
    required: part.required,
    search: part.search,
    refs: part.refs,
    fields: ['BillGid', 'CustomerId', ...(part.fields ?? [])],
    rights: { create: [code('tj'), ...(part.alsoCreates ?? [])], modify: code('xg'), del: code('sc') },
    // Samples name no order themselves; their BillGid is added here, and they take the order's
    // time, or its bill date where it has no CreateTime.
    records: db =>
      db
        .all(kind.api)
        .flatMap((order, i) =>
          part
            .samples(db, order, i)
            .map(record => ({ ...record, BillGid: order.Gid, CreateTime: order.CreateTime ?? order.BillDate })),
        ),
    check(record, c, old) {
      // Set before the order is looked up, so an existing record is judged by its own order and
      // can't be moved to another.
      if (old) record.BillGid = old.BillGid
      const order = openOrder(c, kind, record)
      // Touches just the fields that the record has, so an expense gains no Qty or Price. Blank
      // becomes 0.
      for (const key of amounts) if (key in record) record[key] = Number(record[key] || 0)
      const [field, title] = part.amount
      // Negated so that a missing or non-numeric amount is refused along with 0 and less.
      if (!(record[field] > 0)) refuse(`${title}必须大于0！`)
      part.check?.(record, order)
    },
    saved: (record, c) => sumUp(c, record),
    removed(record, c) {
      openOrder(c, kind, record)
      // Parts without a CiteMoney pass, because Number(undefined) is NaN and not above 0.
      if (Number(record.CiteMoney) > 0) refuse('该费用已被财务单据引用，不能删除！')
      if (record.IsCharged) refuse(`该${part.label}已结算，不能删除！`)
      sumUp(c, record, record)
    },
  })
}

export const orderParts = kinds.flatMap(kind =>
  [expense, offer, commission, punishment].map(part => partOf(kind, part)),
)

const freight: Part = {
  ...expense,
  // Bills have no technicians, so the expenses go to whoever made the bill: none, one or two of
  // them by i % 3.
  samples: (db, bill, i) => many(i % 3, n => spent(db, i + n, bill.CreateMemberName, n ? '' : '送货上门')),
}

/** What purchases, sales and returns cost beyond their goods. */
export const tradeExpenses = [
  { api: 'purchase', right: 'cg_' },
  { api: 'purchasereturn', right: 'cg_' },
  { api: 'sell', right: 'xs_' },
  { api: 'sellreturn', right: 'xs_' },
].map(kind => partOf(kind, freight))
