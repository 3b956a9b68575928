/*
 * Keeps the open items that documents leave with customers and suppliers, adds them up into
 * balances, and defines the finance documents that settle them. `owe` adds an item and `unowe`
 * removes it; in between, payments, receipts, write-offs and offsets name items by document number
 * and type, and `settle` shifts their amounts. `finance` builds the document kinds, and `charged`
 * wraps it for those whose lines are charge items. Each kind supplies a `book` that runs with sign
 * 1 on auditing and -1 on un-auditing. The shared state is the `arrearage/detail` table and the
 * money on `accountlist`; balances are not stored but computed from them on request.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { madeAndAudited, operator, partner } from '../documents'
import {
  type Context,
  type Database,
  type Entity,
  type Rec,
  entity,
  listOf,
  operations,
  pageOf,
  refuse,
} from '../store'
import { blank, date, many, pick, round, same, stamp, sum, take, time, without } from '../values'

/** What counterparts owe and are owed, and the finance documents that settle it. */

type Side = '收' | '付'

/** Finance documents say by `CusType` what their counterpart is; purchases and sales only by the field that names it. */
const counterpartOf = ({ SupplierId, SupplierName, CustomerId, CustomerName, CusType }: Rec) =>
  blank(SupplierId)
    ? { CustomerId, CustomerName, CusType: CusType || 2 }
    : { CustomerId: SupplierId, CustomerName: SupplierName, CusType: 1 }

/** An open item of a document: receivable ("收") or payable ("付"). */
const openItem = (r: Rec, side: Side, TargetType: string): Rec => ({
  Side: side,
  ...counterpartOf(r),
  TargetType,
  TargetBillId: r.BillId,
  TargetEntityGid: r.Gid,
  Amount: r.GoodsAmount,
  HaveAmount: 0,
  NotChargeAmount: r.GoodsAmount,
  PreMoney: 0,
  ClearZeroTotal: 0,
  OperatorName: r.OperatorName,
  BillDate: r.BillDate,
  OperatorId: r.OperatorId,
  CreateMemberName: r.CreateMemberName,
  CreateTime: r.CreateTime,
  RemindDate: date(20),
  Remark: r.Remark,
})

/**
 * The item gets the present moment as its `CreateTime`, not that of the document, and starts with
 * its whole `GoodsAmount` open.
 */
export function owe(c: Context, r: Rec, side: Side, type: string) {
  c.db.add('arrearage/detail', openItem({ ...r, CreateTime: stamp() }, side, type))
}

/**
 * Finds the item by the document's Gid and does nothing if there is none. Once `HaveAmount` is not
 * 0 the item must stay, or the documents that paid it would have nothing to give back to. The
 * splice works on the array itself, so it relies on `all` handing out the table's own array.
 */
export function unowe(c: Context, r: Rec) {
  const items = c.db.all('arrearage/detail')
  const item = items.find(o => o.TargetEntityGid === r.Gid)
  if (!item) return
  if (item.HaveAmount) refuse('单据已有收付款，不能反审核！')
  items.splice(items.indexOf(item), 1)
}

export const openItems = entity({
  path: 'arrearage/detail',
  label: '应收应付明细',
  search: ['TargetBillId', 'TargetType', 'Remark'],
  // whatever is open can also be written off
  filters: { Type: (o, side) => String(side).includes(o.Side), AccountType: (_, type) => type === 'baddebt' },
  fields: ['RemindDateStart', 'RemindDateEnd'],
  records: db => {
    const sources: [string, Side, string][] = [
      ...([
        ['purchase', '付', '采购单'],
        ['sell', '收', '销售单'],
      ] as [string, Side, string][]),
      ...([
        ['purchasereturn', '收', '采购退货单'],
        ['sellreturn', '付', '销售退货单'],
      ] as [string, Side, string][]),
    ]
    // Opening balances: the first five customers get two receivables each, growing with their
    // place in the list. The second customer (i = 1) gets QC201 over 200 and QC202 over 100.
    const opening = db
      .all('customer')
      .slice(0, 5)
      .flatMap((customer, i) =>
        [100, 50].map((amount, n) => {
          const made = {
            BillDate: date(-90),
            CreateTime: time(-90, '09:00'),
            OperatorName: '徐静',
            CreateMemberName: '徐静',
          }
          const { Id: CustomerId, Name: CustomerName, CusType, Gid } = customer
          // `Gid` is the customer's own here, so both opening items of a customer carry the same
          // `TargetEntityGid` and only the document number tells them apart.
          const of = { CustomerId, CustomerName, CusType, Gid, BillId: `QC${i + 1}0${n + 1}`, Remark: '' }
          return openItem({ ...of, ...made, GoodsAmount: amount * (i + 1) }, '收', '期初应收')
        }),
      )
    // Only audited documents have open items. Their index within each table varies the state: of
    // four in a row the first and third are untouched, the second is half paid and the fourth is
    // paid in full, so 100 leaves 100, 50, 100 and 0 open.
    const booked = sources.flatMap(([path, side, type]) =>
      db
        .all(path)
        .filter(r => same(r.CurStatus, 1))
        .map((r, i) => {
          const item = openItem(r, side, type)
          item.HaveAmount = i % 4 === 1 ? round(item.Amount / 2) : i % 4 === 3 ? item.Amount : 0
          item.NotChargeAmount = round(item.Amount - item.HaveAmount)
          return item
        }),
    )
    return [...opening, ...booked]
  },
})

/**
 * Customers and suppliers come from separate tables, so an Id identifies a party only together
 * with its `CusType`. Being text, the key is the same whether the Id arrives as a number or as a
 * string.
 */
const partyOf = (r: Rec) => `${r.CusType}-${r.CustomerId}`

/** Every customer and supplier as one list of parties. */
const parties = (db: Database) =>
  ['customer', 'supplier'].flatMap(path => db.all(path).map(p => ({ ...p, No: p.CustomerNo, Table: path }))) as Rec[]

/**
 * What they owe us and what we paid ahead count for us, what we owe and what they paid ahead
 * against us. With 300 receivable, 100 paid ahead, 50 payable and 20 received ahead the balance is
 * 330.
 */
function balance(c: Context, party: Rec): Rec {
  const open = c.db.all('arrearage/detail').filter(o => same(o.CustomerId, party.Id) && same(o.CusType, party.CusType))
  const advances = (path: string) =>
    c.db.all(path).filter(a => same(a.CurStatus, 1) && same(a.CustomerId, party.Id) && same(a.CusType, party.CusType))
  // Settled items stay in the table with 0 open, so they have to be left out here; items with a
  // negative open amount are left out too.
  const items = open.filter(o => o.NotChargeAmount > 0)
  const [RecDetails, DueDetails] = ['收', '付'].map(side => items.filter(o => o.Side === side))
  const [paid, received] = [advances('advancepay'), advances('advancerec')]
  // Gives an advance the fields of an open item, with its whole amount outstanding, so that the
  // detail lists have one shape.
  const asItem = (a: Rec, TargetType: string) => ({
    ...a,
    TargetType,
    TargetBillId: a.BillId,
    HaveAmount: 0,
    NotChargeAmount: a.Amount,
  })
  // The constant `Rec` does not clash with the type `Rec`, as TypeScript keeps values and types in
  // separate namespaces.
  const [Rec, Due, AdvancePay, AdvanceRec] = [
    ...[sum(RecDetails, 'NotChargeAmount'), sum(DueDetails, 'NotChargeAmount')],
    ...[sum(paid, 'Amount'), sum(received, 'Amount')],
  ]
  return {
    Id: party.Id,
    Gid: party.Gid,
    Name: party.Name,
    CustomerNo: party.CustomerNo,
    LinkMan: party.LinkMan,
    Tel: party.Tel,
    CusType: party.CusType,
    CustomerId: party.Id,
    CustomerName: party.Name,
    Adr: party.Adr,
    Rec,
    Due,
    AdvancePay,
    AdvanceRec,
    Balance: round(Rec + AdvancePay - Due - AdvanceRec),
    RecDetails,
    DueDetails,
    AdvPayDetails: paid.map(a => asItem(a, '预付款单')),
    AdvRecDetails: received.map(a => asItem(a, '预收款单')),
  }
}

/** The parties whose names, numbers or telephones hold the search text. */
function searched(c: Context, rows: Rec[]) {
  // An empty search text lets every row through, because every string includes the empty one.
  const text = String(c.params.Vague ?? '').trim()
  return rows.filter(r => [r.Name, r.CustomerNo, r.LinkMan, r.Tel].some(v => String(v ?? '').includes(text)))
}

export const accountOperations = operations({
  'arrearage/detail/list': c => listOf(c, 'arrearage/detail', { where: o => o.NotChargeAmount > 0 }),
  'arrearage/list'(c) {
    const all = c.params.IsShowAll === 'true'
    // The four sums are tested rather than the balance: a party with 100 receivable and 100
    // payable balances to 0 but still has items to settle.
    const rows = parties(c.db)
      .map(p => balance(c, p))
      .filter(b => all || b.Rec || b.Due || b.AdvancePay || b.AdvanceRec)
    // The rows leave out the detail lists, which `arrearage/get` returns for a single party.
    return pageOf(c, searched(c, rows), b =>
      take(b, 'Gid Name CustomerNo LinkMan Tel Rec AdvancePay Due AdvanceRec Balance'),
    )
  },
  'arrearage/get'(c) {
    // A gid decides alone when it is given; otherwise Id and `CusType` must both match.
    const { CustomerId, CusType, gid: key } = c.params
    const party = parties(c.db).find(p => (key ? p.Gid === key : same(p.Id, CustomerId) && same(p.CusType, CusType)))
    return balance(c, party ?? refuse('往来单位不存在！'))
  },
  // 1 and 8 owe us, 2 are owed, the other kinds admit everybody
  'resources/list'(c) {
    const { Type, CusType, DataType } = c.params
    // A missing or non-numeric `Type` becomes NaN, which is not in the list, and is refused as
    // well.
    if (![1, 2, 5, 6, 8].includes(Number(Type))) refuse('往来单位的类型不正确！')
    // `Type` shuts nobody out, it only decides which table comes first; narrowing down is left to
    // `CusType` and `DataType`.
    const first = Number(Type) === 2 ? 'supplier' : 'customer'
    // With `DataType` 1 only parties whose balance is not 0 remain. The balance scans the open
    // items and advances for each party, so it is computed only in that case.
    const rows = parties(c.db)
      .filter(p => !p.IsStopUse && (blank(CusType) || same(p.CusType, CusType)))
      .filter(p => !same(DataType, 1) || balance(c, p).Balance)
    const found = searched(c, rows)
    // The sorting by table comes before the paging, so the preferred parties fill the first pages
    // and not just the top of each page.
    return pageOf(c, [...found.filter(p => p.Table === first), ...found.filter(p => p.Table !== first)])
  },
})

/** An open item as a line of a document, which has keys of its own. */
const asLine = (item: Rec): Rec => without(item, 'Id', 'Gid')
/**
 * Lines are matched by document number and type, since `asLine` has taken the item's own keys off
 * them.
 */
const isFrom = (line: Rec) => (item: Rec) =>
  item.TargetBillId === line.TargetBillId && item.TargetType === line.TargetType
/**
 * Settled items are found too, as they stay in the table; it is `checkOpen` that refuses to take
 * more from them.
 */
const itemOf = (c: Context, line: Rec) =>
  c.db.all('arrearage/detail').find(isFrom(line)) ?? refuse(`${line.TargetBillId ?? '明细'} 没有未结金额！`)

/**
 * Write-offs state their amount in `CancelAmount`, other documents in `Money`. A line may hold
 * both, and then `CancelAmount` wins, even when it is 0. What is not a number counts as 0.
 */
const paidOn = (line: Rec) => Number(line.CancelAmount ?? line.Money) || 0
const droppedOn = (line: Rec) => Number(line.ClearZero) || 0

/** Lines settle open items of the document's counterpart, on the right side, each once and no more than is open. */
function checkLines(c: Context, r: Rec, key: string, side: Side) {
  for (const line of r[key] as Rec[]) {
    const item = itemOf(c, line)
    // The header needs `CusType` as well as `CustomerId`, or its key matches no item.
    if (partyOf(item) !== partyOf(r) || item.Side !== side)
      refuse(`${item.TargetBillId} 不是该往来单位的应${side}明细！`)
    // Each line is checked against the full open amount, so two lines of 60 on an item of 100
    // would pass one by one; hence an item may appear only once.
    if (r[key].filter(isFrom(line)).length > 1) refuse(`${item.TargetBillId} 重复！`)
    checkOpen(item, line)
  }
  // The lines are replaced only after all of them have passed.
  r[key] = r[key].map(asLine)
}

/**
 * Money and dropped remainder count together: with 100 open, 90 and 10 pass, 95 and 10 do not.
 * Items can be negative, so sizes are compared without sign, and the product makes sure that both
 * point the same way: -30 on an open -50 passes, 30 is refused.
 */
function checkOpen(item: Rec, line: Rec) {
  const settled = round(paidOn(line) + droppedOn(line))
  if (Math.abs(settled) > Math.abs(item.NotChargeAmount) || settled * item.NotChargeAmount < 0)
    refuse(`${item.TargetBillId} 的金额大于未结金额！`)
}

/** Settles a document's lines on their open items (sign 1), or takes that back (-1). */
function settle(c: Context, lines: Rec[], sign: 1 | -1) {
  for (const line of lines) {
    const item = itemOf(c, line)
    // Checked again on auditing, because another document may have settled the same item since
    // this one was saved. Taking back needs no such check.
    if (sign > 0) checkOpen(item, line)
    item.HaveAmount = round(item.HaveAmount + sign * paidOn(line))
    item.ClearZeroTotal = round(item.ClearZeroTotal + sign * droppedOn(line))
    // Worked out anew from the three amounts, so that `Amount` stays the sum of paid, dropped and
    // open. An item of 200 with 150 paid and 10 dropped has 40 open; sign -1 brings it back to
    // 200.
    item.NotChargeAmount = round(item.Amount - item.HaveAmount - item.ClearZeroTotal)
  }
}

/** Moves money on a fund account. */
function move(c: Context, accountId: unknown, amount: number) {
  // A positive amount comes in, a negative one goes out.
  const account = c.db.get('accountlist', accountId)
  account.Money = round(account.Money + amount)
}

/**
 * What a kind of finance document must say for itself; `finance` adds the rest.
 */
type Finance = Pick<Entity, 'refs' | 'required' | 'check' | 'fields'> & {
  code: string
  prefix: string
  lines?: string[]
  rights: Entity['rights']
  /** What auditing does; un-auditing does it with sign -1. */
  book: (r: Rec, c: Context, sign: 1 | -1) => void
}

const finance = (label: string, kind: Finance, sample: (db: Database, i: number) => Rec) => {
  // `more` carries the rights, the required fields and the check. It is spread first below, so the
  // settings written after it win.
  const { code, prefix, lines = [], refs, book, ...more } = kind
  return entity({
    ...more,
    path: code.toLowerCase(),
    label,
    document: { code, prefix, lines },
    refs: { ...operator, ChargeMode: 'chargemode', ...refs },
    search: ['BillId', 'CustomerName', 'AccountName', 'ProjectName', 'Remark'],
    // The fields of `sample` come last and replace the common ones, which is how transfers get
    // their own `CreateTime` and some expenses their own status.
    records: db =>
      many(22, i => ({
        ...madeAndAudited(i),
        OperatorName: pick(['徐静', '宋佳'], i),
        DepartmentName: '财务部',
        CreateMemberName: '宋佳',
        ProjectName: '',
        ChargeModeName: pick(['银行转账', '微信', '现金'], i),
        OperationIds: '',
        Remark: '',
        Attachments: [],
        ...sample(db, i),
      })),
    // Both directions run the same `book`, so each amount in it has to be multiplied by `sign`, or
    // un-auditing would not undo it.
    audited: (r, c) => book(r, c, 1),
    unaudited: (r, c) => book(r, c, -1),
  })
}

/** Lines of a sample settlement: the open items of one party. */
function itemsOf(db: Database, side: Side, i: number): Rec[] {
  // One open item picks the party, and all open items of that party on this side become lines,
  // since a document has a single counterpart.
  const open = db.all('arrearage/detail').filter(o => o.Side === side && o.NotChargeAmount > 0)
  const first = pick(open, i * 3)
  return open.filter(o => partyOf(o) === partyOf(first)).map(settledWhole)
}
const settledWhole = (item: Rec): Rec => ({ ...asLine(item), Money: item.NotChargeAmount, ClearZero: 0 })

/** A receivable and a payable of one party. */
function bothSides(db: Database, i: number): [Rec, Rec] {
  const open = db.all('arrearage/detail').filter(o => o.NotChargeAmount > 0)
  const facing = (o: Rec) => open.find(other => other.Side === '付' && partyOf(other) === partyOf(o))
  // Only receivables whose party also has an open payable are candidates, which is why `facing`
  // surely finds one for the result below.
  const rec = pick(
    open.filter(o => o.Side === '收' && facing(o)),
    i,
  )
  return [settledWhole(rec), settledWhole(facing(rec)!)]
}
/**
 * The counterpart is read from the first line, so the list must not be empty.
 */
const headOf = ([{ CustomerId, CustomerName, CusType }]: Rec[]) => ({ CustomerId, CustomerName, CusType })
const account = { Account: 'accountlist' }
const party = { CustomerId: '往来单位' }
const bank = (i: number) => pick(['基本户 工行 6688', '微信收款', '现金'], i)

/**
 * Half a cent of tolerance absorbs floating-point remainders. The negated comparison makes NaN
 * differ: a missing header amount does not even match 0, while null and an empty string count as
 * 0.
 */
const differ = (a: number, b: unknown) => !(Math.abs(a - Number(b)) < 0.005)

/** The header's amounts are the lines' sums. */
function checkSums(r: Rec, due: string, real: string) {
  // `real` is the money that changes hands, `due` adds what is dropped. Lines of 60 with 5 dropped
  // and 35 with none need 95 real, 5 `ClearZero` and 100 due.
  const [paid, dropped] = [sum(r.Details, 'Money'), sum(r.Details, 'ClearZero')]
  if (differ(paid, r[real]) || differ(dropped, r.ClearZero) || differ(paid + dropped, r[due]))
    refuse('单据金额与明细合计不符，请重新分配！')
}

function checkPositive(amount: unknown) {
  // Written as a negation so that NaN, from a missing or unreadable amount, is refused along with
  // 0 and negative amounts.
  if (!(Number(amount) > 0)) refuse('金额必须大于0！')
}

export const payable = finance(
  '付款单',
  {
    code: 'Payable',
    prefix: 'FK',
    lines: ['Details'],
    refs: account,
    required: { ...party, AccountId: '付款账户', RealDueMoney: '实付金额' },
    rights: rightCodes.payable,
    check(r, c) {
      checkSums(r, 'DueMoney', 'RealDueMoney')
      checkLines(c, r, 'Details', '付')
    },
    // Settling comes first because it can still refuse, and then the account has not been touched.
    // Only the real amount leaves the account, not what was dropped.
    book(r, c, sign) {
      settle(c, r.Details, sign)
      move(c, r.AccountId, -sign * r.RealDueMoney)
    },
  },
  (db, i) => {
    const Details = itemsOf(db, '付', i)
    const money = sum(Details, 'Money')
    return { ...headOf(Details), Details, AccountName: bank(i), DueMoney: money, ClearZero: 0, RealDueMoney: money }
  },
)

export const receivable = finance(
  '收款单',
  {
    code: 'Receivable',
    prefix: 'SK',
    lines: ['Details'],
    refs: account,
    required: { ...party, AccountId: '收款账户', RealRecMoney: '实收金额' },
    rights: rightCodes.receivable,
    check(r, c) {
      checkSums(r, 'RecMoney', 'RealRecMoney')
      checkLines(c, r, 'Details', '收')
    },
    // The mirror image of a payment: auditing adds the real amount to the account, un-auditing
    // takes it off.
    book(r, c, sign) {
      settle(c, r.Details, sign)
      move(c, r.AccountId, sign * r.RealRecMoney)
    },
  },
  (db, i) => {
    const Details = itemsOf(db, '收', i)
    const money = sum(Details, 'Money')
    return { ...headOf(Details), Details, AccountName: bank(i), RecMoney: money, ClearZero: 0, RealRecMoney: money }
  },
)

export const badDebt = finance(
  '坏账注销',
  {
    code: 'BadDebt',
    prefix: 'HZ',
    lines: ['Details'],
    required: { ...party, BadDebtType: '注销类型' },
    rights: rightCodes.badDebt,
    // Type 1 writes off payables, any other value receivables. The type's name is derived here, so
    // whatever name was sent along is overwritten.
    check(r, c) {
      const side = same(r.BadDebtType, 1) ? '付' : '收'
      r.BadDebtTypeName = `注销应${side}`
      if (differ(sum(r.Details, 'CancelAmount'), r.CancelAmount)) refuse('注销金额与明细合计不符！')
      checkLines(c, r, 'Details', side)
    },
    // No account moves. Through `CancelAmount` the written-off sum lands in the item's
    // `HaveAmount`, so `unowe` refuses such an item just like a paid one.
    book: (r, c, sign) => settle(c, r.Details, sign),
  },
  (db, i) => {
    const Details: Rec[] = itemsOf(db, i % 3 ? '收' : '付', i).slice(0, 1)
    // `checkLines` and `settle` read this field before the `Money` that the line already has.
    for (const line of Details) line.CancelAmount = line.NotChargeAmount
    const type =
      i % 3 ? { BadDebtType: 0, BadDebtTypeName: '注销应收' } : { BadDebtType: 1, BadDebtTypeName: '注销应付' }
    return { ...headOf(Details), Details, ...type, CancelAmount: sum(Details, 'CancelAmount') }
  },
)

export const hedging = finance(
  '往来核销',
  {
    code: 'ArrearageHedging',
    prefix: 'HX',
    lines: ['RecDetails', 'DueDetails'],
    required: { ...party, Amount: '核销金额' },
    rights: rightCodes.hedging,
    check(r, c) {
      checkPositive(r.Amount)
      // Both lists must add up to the same amount, so that the party's balance does not change:
      // 300 receivable against 120 payable, offset by 120, leaves 180 and 0, a balance of 180
      // before and after.
      for (const lines of [r.RecDetails, r.DueDetails])
        if (differ(sum(lines, 'Money'), r.Amount)) refuse('应收与应付的核销金额必须相等！')
      checkLines(c, r, 'RecDetails', '收')
      checkLines(c, r, 'DueDetails', '付')
    },
    book: (r, c, sign) => settle(c, [...r.RecDetails, ...r.DueDetails], sign),
  },
  (db, i) => {
    const [rec, due] = bothSides(db, i)
    // The smaller of the two open amounts is the most that both items can bear.
    const Amount = Math.min(rec.NotChargeAmount, due.NotChargeAmount)
    const at = (line: Rec) => [{ ...line, Money: Amount }]
    return {
      ...headOf([rec]),
      CustomerNo: `KH${String(rec.CustomerId).padStart(4, '0')}`,
      Amount,
      RecDetails: at(rec),
      DueDetails: at(due),
    }
  },
)

export const advancePay = finance(
  '预付款单',
  {
    code: 'AdvancePay',
    prefix: 'YF',
    refs: { ...account, ChargeItem: 'chargeitem' },
    required: { ...party, AccountId: '付款账户', RealDueMoney: '预付金额' },
    rights: rightCodes.advancePay,
    check(r) {
      checkPositive(r.RealDueMoney)
      // `balance` adds up the `Amount` of audited advances, so it has to follow the amount
      // actually paid.
      r.Amount = r.RealDueMoney
    },
    // Only the account moves; no open item arises, as `balance` reads the advance itself once it
    // is audited.
    book: (r, c, sign) => move(c, r.AccountId, -sign * r.RealDueMoney),
  },
  (db, i) => {
    // Finance documents name any counterpart in the customer fields, so the supplier's Id and name
    // are renamed; `CusType` still tells what it is.
    const { SupplierId: CustomerId, SupplierName: CustomerName, ...contact } = partner(db, 'supplier', i)
    return {
      CustomerId,
      CustomerName,
      ...contact,
      AccountName: bank(i),
      Amount: 500 * (1 + (i % 8)),
      RealDueMoney: 500 * (1 + (i % 8)),
    }
  },
)

export const advanceRec = finance(
  '预收款单',
  {
    code: 'AdvanceRec',
    prefix: 'YS',
    refs: { ...account, ChargeItem: 'chargeitem' },
    required: { ...party, AccountId: '收款账户', RealRecMoney: '预收金额' },
    rights: rightCodes.advanceRec,
    check(r) {
      checkPositive(r.RealRecMoney)
      // Copied for `balance`, as with advances paid.
      r.Amount = r.RealRecMoney
    },
    book: (r, c, sign) => move(c, r.AccountId, sign * r.RealRecMoney),
  },
  (db, i) => ({
    ...partner(db, 'customer', i),
    AccountName: bank(i),
    Amount: 300 * (1 + (i % 9)),
    RealRecMoney: 300 * (1 + (i % 9)),
  }),
)

export const transferAccount = finance(
  '账户转账',
  {
    code: 'TransferAccount',
    prefix: 'ZZ',
    refs: { PayAccount: 'accountlist', RecAccount: 'accountlist' },
    required: { PayAccountId: '转出账户', RecAccountId: '转入账户', Amount: '转账金额' },
    rights: rightCodes.transferAccount,
    check(r) {
      checkPositive(r.Amount)
      if (same(r.PayAccountId, r.RecAccountId)) refuse('转出账户和转入账户不能相同！')
    },
    // What leaves one account enters the other, so the total over both stays the same in either
    // direction.
    book(r, c, sign) {
      move(c, r.PayAccountId, -sign * r.Amount)
      move(c, r.RecAccountId, sign * r.Amount)
    },
  },
  (_, i) => ({
    PayAccountName: bank(i),
    RecAccountName: bank(i + 1),
    Amount: 1000 * (1 + (i % 5)),
    VoucherNo: `记-${String(180 - i * 3).padStart(4, '0')}`,
    CreateTime: time(-i, '17:20'),
  }),
)

/**
 * `side` is the type of charge item that the lines may use, not the receivable or payable `Side`.
 */
type Charge = Pick<Finance, 'code' | 'prefix' | 'rights' | 'required' | 'book'> & {
  side: '收入' | '支出'
  /** the header's amount, the sum of the lines */
  total: string
  /** what the samples have beyond their lines */
  about(db: Database, i: number): Rec
}

/** Whatever can have expenses of its own. */
const spenders = ['service', 'install', 'purchase', 'purchasereturn', 'sell', 'sellreturn']

/** Expenses that lines pay: how much is taken up, and how much of that is paid out (`audited`). */
function payExpenses(c: Context, r: Rec, sign: 1 | -1) {
  for (const line of r.Details as Rec[]) {
    // A line that names no expense stands for itself and has nothing to pay off.
    if (blank(line.TargetEntityGid)) continue
    // The line does not say which table its expense is in, so each one is tried by Gid, such as
    // `serviceexpense`.
    const expense = spenders.map(of => c.db.find(`${of}expense`, line.TargetEntityGid)).find(Boolean)
    if (!expense) refuse(`“${line.ChargeItemName}”所属的费用支出不存在！`)
    // With 60 of 100 already taken up, a line of 40 passes and one of 50 is refused. This happens
    // on auditing, not on saving.
    const paid = round((Number(expense.CiteMoney) || 0) + sign * line.Money)
    if (paid > expense.Money) refuse(`“${line.ChargeItemName}”的金额大于未支付的费用！`)
    Object.assign(expense, { CiteMoney: paid, SettledMoney: paid, OperationIds: sign > 0 ? r.BillId : '' })
  }
}

const businesses: [number, string][] = [
  [5, '其他'],
  [3, '服务'],
  [1, '销售'],
  [6, '安装'],
  [2, '采购'],
]
const moved = (table: 'customer' | 'supplier') => (db: Database, i: number) => {
  const [OperationType, OperationTypeName] = pick(businesses, i)
  return { ...partner(db, table, i), OperationType, OperationTypeName, AccountName: bank(i) }
}
/** Suppliers are counterparts of finance documents like customers. */
const owed = (table: 'customer' | 'supplier') => (db: Database, i: number) => {
  // For a customer the supplier fields are undefined; spreading `who` last puts the real customer
  // fields over them.
  const { SupplierId, SupplierName, ...who } = partner(db, table, i)
  return { CustomerId: SupplierId, CustomerName: SupplierName, ...who }
}

const charged = (label: string, { side, total, required, about, book, ...kind }: Charge) =>
  finance(
    label,
    {
      ...kind,
      lines: ['Details'],
      refs: account,
      required: { ...required, [total]: '金额' },
      fields: ['RecDate', 'DueDate', 'Summary'],
      check(r, c) {
        for (const line of r.Details) {
          // An absent item Id is refused before the lookup is tried.
          const item = c.db.get('chargeitem', line.ChargeItemId || refuse('明细缺少费用项目！'))
          if (item.ItemTypeName !== side) refuse(`“${item.Name}”不是${side}项目！`)
          // Only 0 and non-numbers are refused. A negative line may reduce the others: 100 and -20
          // make a total of 80.
          if (!Number(line.Money)) refuse(`“${item.Name}”的金额不能为0！`)
        }
        if (differ(sum(r.Details, 'Money'), r[total])) refuse('单据金额与明细合计不符，请重新核对！')
      },
      book(r, c, sign) {
        // Expenses come first, as they can refuse before the kind's own booking moves anything.
        payExpenses(c, r, sign)
        // This calls the `book` taken from the kind's settings, not the method itself, whose name
        // is not in scope here.
        book(r, c, sign)
      },
    },
    (db, i) => {
      const items = db.all('chargeitem').filter(item => item.ItemTypeName === side && !item.IsStopUse)
      const Details = many(1 + (i % 3), n => {
        const { Id: ChargeItemId, Name: ChargeItemName } = pick(items, i + n * 3)
        return { ChargeItemId, ChargeItemName, Money: 40 * (1 + ((i + n) % 12)), Remark: '' }
      })
      return { ...about(db, i), [total]: sum(Details, 'Money'), Details }
    },
  )

/**
 * These kinds move no money: auditing opens an item that a later receipt or payment settles.
 * `openItem` reads `GoodsAmount`, so the document's `Amount` is passed under that name.
 */
const amountOwed = (side: Side, type: string) => (r: Rec, c: Context, sign: 1 | -1) =>
  sign > 0 ? owe(c, { ...r, GoodsAmount: r.Amount }, side, type) : unowe(c, r)

export const chargedKinds = [
  charged('其他收入', {
    code: 'OtherIn',
    prefix: 'QS',
    side: '收入',
    total: 'RealRecMoney',
    rights: rightCodes.otherIn,
    required: { OperationType: '业务类型', AccountId: '收款账户' },
    about: moved('customer'),
    book: (r, c, sign) => move(c, r.AccountId, sign * r.RealRecMoney),
  }),
  charged('其他支出', {
    code: 'OtherPay',
    prefix: 'QZ',
    side: '支出',
    total: 'RealDueMoney',
    rights: rightCodes.otherPay,
    required: { OperationType: '业务类型', AccountId: '付款账户' },
    about: moved('customer'),
    book: (r, c, sign) => move(c, r.AccountId, -sign * r.RealDueMoney),
  }),
  charged('其他应收', {
    code: 'OtherRec',
    prefix: 'QR',
    side: '收入',
    total: 'Amount',
    rights: rightCodes.otherRec,
    required: party,
    about: owed('customer'),
    book: amountOwed('收', '其他应收'),
  }),
  charged('其他应付', {
    code: 'OtherDue',
    prefix: 'QD',
    side: '支出',
    total: 'Amount',
    rights: rightCodes.otherDue,
    required: party,
    about: owed('supplier'),
    book: amountOwed('付', '其他应付'),
  }),
  charged('费用报销', {
    code: 'Expense',
    prefix: 'BX',
    side: '支出',
    total: 'DueMoney',
    rights: rightCodes.expense,
    required: { Summary: '报销摘要', AccountId: '付款账户' },
    // Samples 5, 11 and 17 get status 7 in place of the common one; for the others `false` is
    // spread, which adds nothing.
    about: (_, i) => ({
      AccountName: bank(i),
      Summary: i % 4 === 2 ? '' : pick(['客户现场维修往返交通费', '武昌片区走访，住宿两晚', '办公室耗材采购'], i),
      ...(i % 6 === 5 && { CurStatus: 7, CurStatusName: '已付款' }),
    }),
    book: (r, c, sign) => move(c, r.AccountId, -sign * r.DueMoney),
  }),
]
