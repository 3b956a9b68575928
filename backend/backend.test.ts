// @vitest-environment node
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import type { Rec } from './store'
import { kinds } from './orders/kinds'
import { startBackend } from './server'
import { date, initials, md5, same, without } from './values'

/**
 * One server runs for all tests here, so they share its address, while dev/reset before each test
 * separates their data.
 */
let server: Awaited<ReturnType<typeof startBackend>>
/**
 * The sign-in that request falls back on; the default is read at each call, so a new value counts
 * from the next request on.
 */
let token = ''

/**
 * Any body, even an empty object, makes a POST, and none a GET. A refusal comes back as JSON with
 * IsError and does not throw, so tests must look at the answer.
 */
async function request(path: string, body?: unknown, as = token): Promise<Rec> {
  const answer = await fetch(`${server.url}/api/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { 'Content-Type': 'application/json', Authorization: `OAuth ${as}` },
    ...(body ? { body: JSON.stringify(body) } : {}),
  })
  return answer.json()
}
/**
 * URLSearchParams turns every value into text: -1 arrives as "-1" and true as "true".
 */
const get = (path: string, query: Rec = {}) => request(`${path}?${new URLSearchParams(query)}`)
/**
 * The device type comes first, so a body can override it; a test that must leave it out calls
 * request itself.
 */
const post = (path: string, body: Rec = {}) => request(path, { deviceType: 'test', ...body })
async function signIn(user: string) {
  token = (await get('dev/session', { user })).Data.Token
}

beforeAll(async () => {
  server = await startBackend()
})
afterAll(() => server.close())
// The reset comes before the sign-in, and both before each test, because tests leave behind
// changed records, cut permissions and the token of another user.
beforeEach(async () => {
  await get('dev/reset')
  await signIn('admin')
})

describe('sign-in', () => {
  // A complete set that signs in; each case below spoils one field, so the refusal can only come
  // from that field.
  const credentials = {
    username: 'admin',
    password: md5('123456'),
    appkey: 52741,
    appsecret: 'k7m2p9r4t1v6x3z8qw',
    granttype: 'password',
  }

  test.each([
    ['password in clear', { password: '123456' }],
    ['client key as text', { appkey: '52741' }],
    ['other secret', { appsecret: 'x' }],
    ['unknown team', { teamgid: 'none' }],
  ])('refuses %s', async (_, wrong) => {
    expect(await post('account/login', { ...credentials, ...wrong })).toMatchObject({ IsError: true, Data: null })
  })

  test('signs into the chosen company', async () => {
    const teams = (await get('team/getteamlist')).Data
    expect(teams).toHaveLength(2)
    const { Data } = await post('account/login', { ...credentials, teamgid: teams[1].Gid })
    expect(Data.User).toMatchObject({ TeamGid: teams[1].Gid, IsTeamManager: true })
  })

  test('ends the session of an unknown token, and wants the device type', async () => {
    // The third argument replaces the token for this one call and leaves the shared one alone.
    expect(await request('member/getmyinfo', undefined, 'stale')).toMatchObject({ IsError: true, ErrorCode: 10000 })
    // Sent by request and not by post, so that the device type is missing; the token is a good
    // one.
    expect(await request('member/getaccountdetail', {})).toMatchObject({ IsError: true })
  })

  test('registers a company whose manager can sign in, with one picture for one try', async () => {
    const { Vid: vid, Code } = await post('account/GetGraphicCode')
    // A PNG file has the letters PNG in its second to fourth bytes; subarray leaves out its end
    // index.
    expect(Buffer.from(Code, 'base64').subarray(1, 4).toString()).toBe('PNG')
    const ask = { sndTo: '13700001111', validateCode: '5208', vid }
    // The first try uses the picture up, so the very same request is refused the second time.
    expect((await post('account/getverifycode', ask)).IsError).toBe(false)
    expect((await post('account/getverifycode', ask)).IsError).toBe(true)
    const Password = md5('new')
    const company = { TeamName: '新公司', LinkMan: '王五', Mobile: ask.sndTo, ValidCode: '246810', AppModuleGid: 'x' }
    expect(await post('account/register', { ...company, Password, ConfirmPassword: Password })).toMatchObject({
      IsError: false,
    })
    const { Data } = await post('account/login', { ...credentials, username: ask.sndTo, password: Password })
    expect(Data.User).toMatchObject({ TeamName: '新公司', MemberName: '王五' })
    // From here on the calls run as the new manager; the next beforeEach goes back to admin.
    token = Data.Token
    expect((await post('unit/create', { Name: '令' })).Msg).toBe('')
    // A company registered at run time must not be empty: it has messages and orders from the
    // start.
    for (const list of ['msg/list', 'service/list']) expect((await get(list)).Data.TotalCount).toBeGreaterThan(0)
  })
})

describe('lists', () => {
  const total = async (path: string, query: Rec) => (await get(path, query)).Data.TotalCount

  test('page without gaps or repeats, the stopped ones on demand', async () => {
    // Three pages of 20 reach 60 records, so the samples must hold no more customers than that for
    // the next check to pass.
    const pages = await Promise.all([1, 2, 3].map(PageIndex => get('Customer/List', { PageIndex, PageSize: 20 })))
    const ids = pages.flatMap(p => p.Data.Collection.map((r: Rec) => r.Id))
    // The set drops repeats, so a record shown twice or left out makes it smaller than the total.
    expect(new Set(ids).size).toBe(pages[0].Data.TotalCount)
    // Exactly one sample customer is stopped, and only the flag brings it in.
    expect(await total('customerlist/list', { IsShowStopUse: true })).toBe(ids.length + 1)
  })

  test('search by initials and filter by class with all below it', async () => {
    // The text is part of the initials of the name, which are cdysc.
    expect((await get('customer/list', { Vague: 'cdys' })).Data.Collection[0].Name).toBe('城东印刷厂')
    // As a class, -1 lets every record through and -2 only those without one; a real class takes
    // in all classes below it. The counts must therefore shrink from all to class 1 to class 2.
    const [all, companies, makers, none] = await Promise.all(
      [-1, 1, 2, -2].map(CustomerClassId => total('customer/list', { CustomerClassId })),
    )
    expect(makers).toBeGreaterThan(0)
    expect(companies).toBeGreaterThan(makers)
    expect(all).toBeGreaterThan(companies)
    expect(none).toBe(0)
  })

  test('filter by day and by status, blank ones not at all', async () => {
    // Start and end both include their day, so the same date twice means that one day. The status
    // of a single space must be ignored, not compared.
    const today = await get('stockin/list', { BillDateStart: date(), BillDateEnd: date(), CurStatus: ' ' })
    expect(today.Data.Collection.every((r: Rec) => r.BillDate === date())).toBe(true)
    // Zero is a real status and not a blank, so this filter does apply, and finds the three open
    // samples.
    expect(await total('stockin/list', { CurStatus: 0 })).toBe(3)
  })
})

describe('documents', () => {
  // Gives the first open stock-in twice: as the list shows it, without lines, and in full as get
  // returns it.
  const open = async () => {
    const [row] = (await get('stockin/list', { CurStatus: 0 })).Data.Collection
    return { row, full: (await get('stockin/get', { gid: row.Gid })).Data }
  }

  test('refuses what would lose or corrupt data', async () => {
    const { row, full } = await open()
    expect(row.Details).toBeUndefined()
    // Returns the message, so that each case proves the reason of its refusal and not just that
    // there was one.
    const refused = async (path: string, body: Rec) => (await post(path, body)).Msg
    // A list row has no Details; storing it as it is would lose the lines of the document.
    expect(await refused('stockin/update', row)).toContain('缺少明细')
    expect(await refused('stockin/update', { ...full, Details: [] })).toContain('没有明细')
    expect(await refused('stockin/update', { ...full, StockId: '' })).toContain('入库仓库')
    expect(await refused('stockin/update', { ...full, StockId: 999 })).toContain('不存在')
    // Both keys are changed, since a record can be found by either of them.
    expect(await refused('stockin/update', { ...full, Id: 999, Gid: 'gone' })).toContain('不存在')
    // The field differs from the right one only in its last letter's case; the message names the
    // right spelling.
    expect(await refused('stockin/update', { ...full, InStockReasonID: 1 })).toContain('InStockReasonId')
    expect(await refused('stockin/create', full)).toContain('已经存在')
  })

  test('moves through its states and books the stock once', async () => {
    const { full } = await open()
    const [line] = full.Details
    // What the document's own stock holds of the goods on its first line.
    const held = async () =>
      (await get('goods/list', { StockId: full.StockId, Vague: line.GoodsNo })).Data.Collection[0].StockQty
    const before = await held()
    const { Data } = await post('stockin/auditing', { ids: [full.Gid] })
    expect(Data[0]).toMatchObject({ CurStatus: 1, CurStatusName: '已审核', CanModify: false, CanUnAuditing: true })
    // With 10 held and a line of 5, auditing gives 15, and un-auditing below must give exactly 10
    // again.
    expect(await held()).toBe(before + line.Qty)
    // Once audited, a document can be neither audited again, which would book it twice, nor
    // deleted, nor updated, until it is un-audited.
    for (const path of ['stockin/auditing', 'stockin/delete'])
      expect((await post(path, { ids: [full.Gid] })).IsError).toBe(true)
    expect((await post('stockin/update', full)).IsError).toBe(true)
    await post('stockin/unauditing', { ids: [full.Gid] })
    expect(await held()).toBe(before)
  })

  test.each(['stockin', 'stockout', 'broughtback', 'allocate', 'stockcheck', 'disassembling', 'scrapretrofit'])(
    'the report counts an audited %s as moved, and leaves what was held before',
    async api => {
      const depots: Rec[] = (await get('stocklist/list')).Data.Collection
      // The opening quantities of all goods, for all depots together (the empty StockId) and for
      // each one. The depot is part of the text, so a difference shows where it arose.
      const before = () =>
        Promise.all(
          ['', ...depots.map(({ Id }) => Id)].map(async StockId => {
            // The large page keeps all goods on one page, as the default is 20.
            const { Data } = await get('stock/stockgoodssummary', { StockId, PageSize: 500 })
            return Data.Collection.map(({ Name, StartQty }: Rec) => `${StockId} ${Name} ${StartQty}`)
          }),
        )
      const held = await before()
      const [{ Gid }] = (await get(`${api}/list`, { CurStatus: 0 })).Data.Collection
      // The empty message proves that the audit took place; without it the next check would pass
      // even if nothing had moved.
      expect((await post(`${api}/auditing`, { ids: [Gid] })).Msg).toBe('')
      expect(await before()).toEqual(held)
    },
  )

  test('a stock-in takes no more of a purchase than is open', async () => {
    const { full } = await open()
    const [{ Gid: gid }] = (await get('purchase/list', { CurStatus: 10 })).Data.Collection
    const purchase = (await get('purchase/get', { gid })).Data
    // A line that is not yet fully taken, so that something is left to take.
    const line = purchase.Details.find((d: Rec) => d.CiteQty < d.Qty)
    // Ties the new line to the purchase: the Gid is that of the document, the Id that of its line.
    const from = { TargetEntityType: 'PurchaseDetail', TargetEntityGid: gid, TargetEntityId: line.Id }
    // Id 0 and an empty Gid make the stock-in a new one, and IsAudit audits it in the same
    // request.
    const take = (Qty: number) =>
      post('stockin/create', { ...full, Id: 0, Gid: '', IsAudit: true, Details: [{ ...line, ...from, Id: '', Qty }] })
    // With 10 ordered and 4 taken, 7 is refused and 6 accepted, after which CiteQty is 10. The
    // refused try must not count, or the second would fail.
    expect((await take(line.Qty - line.CiteQty + 1)).Msg).toContain(purchase.BillId)
    expect((await take(line.Qty - line.CiteQty)).IsError).toBe(false)
    const after = (await get('purchase/get', { gid })).Data.Details.find((d: Rec) => d.Id === line.Id)
    expect(after.CiteQty).toBe(line.Qty)
  })

  test.each([
    ['sell', 'Customer', 'RecDetails'],
    ['sellreturn', 'Customer', 'DueDetails'],
    ['purchase', 'Supplier', 'DueDetails'],
    ['purchasereturn', 'Supplier', 'RecDetails'],
  ])('an audited %s is owed once, by its own counterpart, until it is un-audited', async (api, party, side) => {
    const [{ Gid: gid }] = (await get(`${api}/list`)).Data.Collection
    // forms of purchases and sales send no CusType
    const form = without((await get(`${api}/get`, { gid })).Data, 'Id', 'Gid', 'CusType')
    const { Data } = await post(`${api}/create`, { ...form, IsAudit: true })
    // Debts are asked for by the Gid of the counterpart, while the form holds only its Id.
    const { Gid } = (await get(`${party}/getbyid`, { id: form[`${party}Id`] })).Data
    // Looks only at what this document caused, since the samples have debts of their own.
    const owed = async () =>
      (await get('arrearage/get', { gid: Gid })).Data[side].filter((item: Rec) => item.TargetBillId === Data.BillId)
    // An array of one item also fixes the length, so a debt booked twice fails here.
    expect(await owed()).toMatchObject([{ NotChargeAmount: form.GoodsAmount }])
    await post(`${api}/unauditing`, { ids: [Data.Gid] })
    expect(await owed()).toEqual([])
  })

  test('a new one never gets the number of another', async () => {
    const { full } = await open()
    const create = async () => (await post('stockin/create', { ...full, Id: 0, Gid: '' })).Data
    const [first, second] = [await create(), await create()]
    // The older of the two goes, which tells the highest number from a count: with three held, the
    // new ones are 4 and 5, and after deleting 4 a count would give 5 again.
    await post('stockin/delete', { ids: [first.Gid] })
    expect((await create()).BillId).not.toBe(second.BillId)
  })

  test('a refused step leaves nothing behind', async () => {
    await signIn('zhao')
    const { full } = await open()
    // The one right left lets zhao create a stock-in but not audit it.
    await post('dev/set', { user: 'zhao', permissions: ['ck_r11'] })
    // Asks for creating and auditing at once, so the refusal of the second part must undo the
    // first.
    const fresh = { ...full, Id: 0, Gid: '', IsAudit: true }
    const count = async () => (await get('stockin/list')).Data.TotalCount
    const before = await count()
    expect((await post('stockin/create', fresh)).Msg).toContain('权限')
    // The total is the same as before: the created document went away with the refused audit.
    expect(await count()).toBe(before)
    const { Data } = await post('stockin/create', { ...fresh, IsAudit: false })
    expect(Data).toMatchObject({ CurStatus: 0, CreateMemberName: '赵德柱', CanAuditing: false })
    // The body still carries the number of the copied document, which must not be taken over.
    expect(Data.BillId).not.toBe(full.BillId)
  })
})

test('an order runs through its steps, each once and in turn', async () => {
  const customer = (await get('customer/list')).Data.Collection[0]
  const technician = (await get('member/tec/list', { Vague: '王建国' })).Data.Collection[0]
  // The remark must survive all steps, even the settlement, which sends an empty Remark of its
  // own.
  const intake = { CustomerId: customer.Id, LinkMan: '张三', Tel: '1', Fault: '不制冷', Remark: '先来电', Details: [] }
  const order = (await post('service/create', { ...intake, NextStepDo: { NextProcedure: '2' } })).Data
  expect(order).toMatchObject({ CurStatusName: '待派工', CustomerName: customer.Name })
  const ids = [order.Gid]
  // Sent twice below, because a rejected order goes back to work and must be handled again.
  const sheet = { BillGid: order.Gid, TakeSteps: '已加氟', NextStepDo: { DispatchMode: '完工关闭' } }
  // The order of the rows matters: each step needs the status that the one before it leaves.
  const steps: [path: string, body: Rec, status: string][] = [
    [
      'service/DispatchHub',
      { Gids: ids, NextProcedure: 3, TecMemberIds: [technician.Id], CollaboratorIds: [] },
      '待确认',
    ],
    ['service/confirm', { ids }, '处理中'],
    ['service/handle', sheet, '待质检'],
    ['service/reject', { Ids: ids, RejectTo: '处理中', RejectReason: '资料不全' }, '处理中'],
    ['service/handle', sheet, '待质检'],
    ['service/qualitytonext', { ids }, '待结算'],
    ['service/customercharge', { Gid: order.Gid, InCash: 0, Total: 100, Remark: '' }, '待取机'],
    ['service/PickUp', { Gid: order.Gid, PickUpStyle: '客户自取' }, '待回访'],
    ['service/visitclose', { ids }, '待审核'],
    ['service/shut', { ids }, '已结束'],
  ]
  // Confirming before the dispatch is refused, and the message names the status in which the order
  // stands.
  expect((await post('service/confirm', { ids })).Msg).toContain('待派工')
  for (const [path, body, status] of steps) {
    await post(path, body)
    const { Data } = await get('service/get', { gid: order.Gid })
    // The path is compared with itself only so that a failure shows which step it was.
    expect([path, Data.CurStatusName, Data.Remark]).toEqual([path, status, '先来电'])
    // While in work, the order must also appear exactly once in the work list of that step.
    if (status === '处理中') {
      const work = (await get('service/list', { DataType: '工单处理', Vague: order.BillId })).Data
      expect(work.TotalCount).toBe(1)
    }
  }
  // Remark and signature are still accepted after the order has ended.
  for (const path of ['service/modifyremark', 'service/sign/create'])
    expect(await post(path, { ids, Remark: '已归档', customerSignId: 1 })).toMatchObject({ IsError: false, Data: true })
  // From here on the user is wang, who lacks the right to this step; the message is about the
  // right and not the status.
  await signIn('wang')
  expect((await post('service/shut', { ids })).Msg).toContain('权限')
})

test.each(kinds)('a settlement of $api is taken in every status, and moves only what waits for it', async ({ api }) => {
  const orders: Rec[] = (await get(`${api}/list`, { PageSize: 500 })).Data.Collection
  // The map keeps one order for each status name, the last one listed, so every status present is
  // tried once.
  for (const [status, { Gid }] of new Map(orders.map(o => [o.CurStatusName, o]))) {
    const { Data, Msg } = await post(`${api}/customercharge`, { Gid, InCash: 0 })
    // Only an order waiting for settlement may change its status: there the comparison must give
    // false, and true for all others. The message must be empty in both cases.
    expect([status, Msg, Data?.CurStatusName === status]).toEqual([status, '', status !== '待结算'])
  }
})

describe.each(kinds.map(kind => kind.api))('a new order of %s', api => {
  const intake = { CustomerId: 1, LinkMan: '张三', SupplierId: '', Details: [], NextStepDo: { NextProcedure: 3 } }
  // Fields given by a test replace those of the intake as a whole, NextStepDo included.
  const create = async (more: Rec = {}) => (await post(`${api}/create`, { ...intake, ...more })).Data

  test('has a number of its own', async () => {
    // Enough new orders to run into a number already taken, if numbers were not checked against
    // those held.
    for (let made = 0; made < 30; made++) await create()
    const numbers = (await get(`${api}/list`, { PageSize: 500 })).Data.Collection.map((o: Rec) => o.BillId)
    expect(new Set(numbers).size).toBe(numbers.length)
  })

  test('gets nothing of the samples', async () => {
    const NextStepDo = { DispatchMode: '完工关闭', TakeSteps: '已加氟', TecMemberIds: [1] }
    const { Gid: BillGid } = await create({ NextStepDo })
    // The paths are put together from kind and part, as in serviceofferitem/list; the second
    // argument of expect names the part in a failure.
    for (const part of ['offeritem', 'expense', 'deduct', 'punish'])
      expect((await get(`${api}${part}/list`, { BillGid })).Data.Collection, part).toEqual([])
  })

  test('keeps an empty number of the maker empty', async () => {
    const { Gid } = await create()
    // A SupplierId sent as empty text stays so, while the ProjectId that was not sent reads as 0.
    expect((await get(`${api}/get`, { gid: Gid })).Data).toMatchObject({ SupplierId: '', ProjectId: 0 })
    expect((await get(`${api}device/list`, { BillGid: Gid })).Data.Collection).toMatchObject([{ SupplierId: '' }])
  })
})

test('the lines of an order make up its fees until it is settled', async () => {
  const orders = async (DataType: string) => (await get('service/list', { DataType })).Data.Collection as Rec[]
  const feeOf = async (gid: string) => (await get('service/get', { gid })).Data.LaborFee
  // Only an order still waiting for settlement takes new lines; its fee now is the base for the
  // sums below.
  const [{ Gid: BillGid, LaborFee }] = await orders('客户结算')
  // Quantity and price are text with two decimals, as the form sends them; 2.00 times 50.00 makes
  // the total of 100.00.
  const line = { ItemId: 1, Name: '上门检测费', ChargeStyle: '客付', Qty: '2.00', Price: '50.00', Dis: 1 }
  const amounts = { Total: '100.00', TaxRate: 0, TaxAmount: 0, GoodsAmount: 100 }
  // Sends two lines, the first always good and the second with the given changes, so that a
  // refusal also shows what becomes of the good one.
  const add = (more: Rec = {}, of = BillGid) =>
    post('serviceitem/batchcreate', {
      BillGid: of,
      Details: [
        { ...line, ...amounts },
        { ...line, ...amounts, ...more },
      ],
    })

  const { Data } = await add({ ChargeStyle: '厂付' })
  // Of two lines of 100 only the one that the customer pays counts, so the fee rises by 100 and
  // not by 200.
  expect(await feeOf(BillGid)).toBe(LaborFee + 100)
  // 90 does not agree with 2 times 50.
  expect((await add({ Total: 90, GoodsAmount: 90 })).Msg).toContain('单价不符')
  expect((await add({ ItemId: '' })).Msg).toContain('请选择服务项目')
  // Neither refused batch left its good first line behind.
  expect(await feeOf(BillGid)).toBe(LaborFee + 100)
  // The first line is the one that the customer pays, so deleting it takes the 100 off again.
  await post('serviceitem/delete', { ids: [Data[0].Gid] })
  expect(await feeOf(BillGid)).toBe(LaborFee)

  // This order is past its settlement, so the same lines are refused, with its status in the
  // message.
  const [closed] = await orders('业务回访')
  expect((await add({}, closed.Gid)).Msg).toContain('待回访')
})

test('every entity lists its samples and takes a record back as it gave it', async () => {
  // Faults are gathered and compared once at the end, so that one run names all entities that
  // fail.
  const faults: string[] = []
  for (const e of server.backend.companies[0].entities) {
    // A path may be one text or a list of them; the first one is used.
    const [path] = [e.path].flat()
    const say = (step: string, answer: Rec) => answer.IsError && faults.push(`${path} ${step}: ${answer.Msg}`)
    const list = await get(`${path}/list`)
    say('list', list)
    // Some lists answer with a page and its Collection, others with a plain array.
    const rows: Rec[] = list.Data?.Collection ?? list.Data ?? []
    // what has gone on may no longer be changed
    const first = rows.find(row => same(row.CurStatus, 0)) ?? rows[0]
    // attendance lists days, each with its records
    if (!first || first.CheckDeatils) continue
    // Rows of a class tree have only a small id, and no Gid.
    const record = await get(`${path}/get`, { gid: first.Gid ?? first.id })
    say('get', record)
    // Entities without rights are only read, and so are records in status 2.
    if (e.rights && !same(record.Data.CurStatus, 2)) say('update', await post(`${path}/update`, record.Data))
    if (e.document) {
      // Auditing comes first, since un-auditing needs an audited document.
      say('audit', await post(`${path}/auditing`, { ids: [first.Gid] }))
      say('un-audit', await post(`${path}/unauditing`, { ids: [first.Gid] }))
    }
  }
  expect(faults).toEqual([])
})

test('a second customer of the same name needs the flag', async () => {
  const twin = { Name: '城东印刷厂', LinkMan: '张三', Tel: '13500000000' }
  expect(await post('customer/create', twin)).toMatchObject({ IsError: true, ErrorCode: -20000120 })
  // The same request passes with the flag alone, so the name was the only obstacle.
  const { Data } = await post('customer/create', { ...twin, IgnoreDuplicateName: true })
  // The contact named on the customer becomes a record of its own, marked as the base one.
  const [contact] = (await get('customerlistlinkman/list', { CustomerGid: Data.Gid })).Data.Collection
  expect(contact).toMatchObject({ LinkMan: '张三', IsBase: true })
})

test('stores an upload, serves it in all sizes and hangs it on a document', async () => {
  const form = new FormData()
  // The token travels as a form field, because this request has no Authorization header; chunk 0
  // of 1 sends the file in one piece.
  for (const [key, value] of Object.entries({
    chunk: '0',
    chunks: '1',
    realfilename: '现场 1.png',
    accesstoken: token,
  }))
    form.append(key, value)
  // These bytes must come back unchanged, and their number is checked as the file size.
  const bytes = new Uint8Array([137, 80, 13, 10, 13, 10, 45, 45, 0, 255])
  form.append('file', new Blob([bytes], { type: 'image/png' }), 'x.png')
  const sent = await fetch(`${server.url}/api/files/FileUploader4zevq.ashx`, { method: 'POST', body: form })
  const [file] = ((await sent.json()) as Rec).Data
  // The name comes from the realfilename field and not from the name of the file part.
  expect(file).toMatchObject({ FileName: '现场 1.png', FileSize: bytes.length })
  // The prefix asks for another size, which is answered with the same content.
  const small = await fetch(file.DownloadUrl.replace('/bgimg/', '/xx_bgimg/'))
  expect(new Uint8Array(await small.arrayBuffer())).toEqual(bytes)

  const [{ Gid: gid }] = (await get('stockin/list')).Data.Collection
  await post('stockin/attachment/create', { Gid: gid, FileIds: [file.Id] })
  expect((await get('stockin/attachment/get', { gid })).Data.Attachments).toHaveLength(1)
  // No file has this id, so nothing can be attached.
  expect((await post('stockin/attachment/create', { Gid: gid, FileIds: [77] })).IsError).toBe(true)
})

test('fails on demand, for as many requests as asked, and logs without secrets', async () => {
  // No number of times is given, so the fault hits one request and the next one succeeds.
  await post('dev/faults', { path: 'goods/list', kind: 'error', Msg: '忙' })
  expect(await get('goods/list')).toMatchObject({ IsError: true, Msg: '忙' })
  expect((await get('goods/list')).IsError).toBe(false)
  // Part of a path is enough to match. A dropped connection gives no answer, so here fetch itself
  // throws.
  await post('dev/faults', { path: 'goods', kind: 'drop' })
  await expect(get('goods/list')).rejects.toThrow()
  await post('account/login', { username: 'admin', password: md5('123456') })
  const { Data } = await get('dev/log', { path: 'login' })
  // The log must not hold even the hash that was sent as the password.
  expect(JSON.stringify(Data)).not.toContain(md5('123456'))
})

describe('hostile requests', () => {
  // Every plain JavaScript object has a constructor, so a bare lookup by name would find
  // something; a lone percent sign cannot be decoded.
  test.each(['constructor', 'dev/constructor', '%', 'layoutclass/getl?name=constructor'])(
    '%s is refused',
    async path => {
      expect(await request(path)).toMatchObject({ IsError: true, Data: null })
      expect(await post(path)).toMatchObject({ IsError: true, Data: null })
    },
  )

  // The encoded slash keeps fetch from resolving the two dots, so the path reaches the server as
  // written.
  test.each(['/%', '/..%2fpackage.json'])('%s is no file of the app', async path => {
    expect((await fetch(server.url + path)).status).toBe(404)
  })

  test('a GET changes nothing', async () => {
    const [{ Gid }] = (await get('notepad/list')).Data.Collection
    expect((await get('notepad/delete', { ids: Gid })).IsError).toBe(true)
    // The record can still be read, so the refused delete did not touch it.
    expect((await get('notepad/get', { gid: Gid })).IsError).toBe(false)
  })

  // Either header alone marks the request as coming from another site; the path in capitals shows
  // that case makes no difference.
  test.each([{ Origin: 'https://other.example' }, { 'Sec-Fetch-Site': 'cross-site' }] as Record<string, string>[])(
    'another site gets no session: %o',
    async headers => {
      const answer = await fetch(`${server.url}/api/DEV/session`, { headers })
      expect(answer.headers.has('Access-Control-Allow-Origin')).toBe(false)
      expect(await answer.json()).toMatchObject({ IsError: true, Data: null })
    },
  )

  // Both sizes are tried as a number above the limit and as text that is no number.
  test.each([{ count: 1e9 }, { count: 5001, lines: 'x' }, { count: 'x', lines: 5001 }])(
    'nobody fills a list until the server stands still: %o',
    async size => {
      expect((await get('dev/fill', { path: 'stockin', ...size })).IsError).toBe(true)
    },
  )
})

test('pinyin initials', () => {
  // Each character has one reading, so 重庆 gives zq; letters, digits and spaces stay, in lower
  // case.
  expect(['重庆路', '阿里', '周敏', 'A4 复印纸', '左'].map(initials)).toEqual(['zql', 'al', 'zm', 'a4 fyz', 'z'])
})

describe('the sample company', () => {
  // Makes one case for each step of each kind, so an empty work list is reported by name.
  test.each(kinds.flatMap(({ api, steps }) => Object.keys(steps).map(step => [step, api])))(
    'has orders in %s',
    async (DataType, api) => {
      expect((await get(`${api}/list`, { DataType })).Data.TotalCount).toBeGreaterThan(0)
    },
  )

  // The second column is the exact list of message kinds in order of first appearance; for zhao
  // the third only rules out one kind of work.
  test.each([
    ['wang', ['ServiceList', 'InstallList', 'BroughtBack', 'Task'], ['BroughtBack']],
    ['zhao', ['StockIn', 'StockOut', 'Allocate', 'BroughtBack', 'Task'], expect.not.arrayContaining(['Payable'])],
  ])('tells %s of his own job', async (user, messages, work) => {
    const kindsOf = (rows: Rec[]) => [...new Set(rows.map(row => row.TargetEntityType))]
    await signIn(user)
    expect(kindsOf((await get('msg/msgsummary')).Data)).toEqual(messages)
    expect(kindsOf((await get('work/list', { PageSize: 500 })).Data.Collection)).toEqual(work)
  })

  test('leaves the messages of others alone', async () => {
    const unread = async () => (await get('msg/list', { IsRead: false })).Data.TotalCount
    // Clears the messages of admin only; those of wang must still be unread afterwards.
    await post('msg/allclear')
    expect(await unread()).toBe(0)
    await signIn('wang')
    expect(await unread()).toBeGreaterThan(0)
  })
})
