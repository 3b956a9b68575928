/*
 * Keeps service contracts with the machines they cover, and the list of planned maintenance
 * visits. Both store a small status number and derive the name that is shown: for a contract it
 * also depends on today's date, through `statusOf`, which the filter and `show` share. The
 * operations at the end check the right and the current state before they change a row, then
 * return it through `present`. Seed rows of both are built from the machines in use, so
 * `devicelist` has to be filled first.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { type Context, type Database, type Rec, entity, operations, present, refuse } from '../store'
import { blank, date, many, pick, same, time } from '../values'

/** Service contracts with the machines that they cover, and the maintenance visits that follow from them. */

const machines = (db: Database) => db.all('devicelist').filter(d => !d.IsStopUse)
/**
 * Copies names only; a line or plan that needs the machine's id or serial number adds it itself.
 */
const takeMachine = ({ ProductBrandName, ProductClassName, ProductModelName }: Rec) => ({
  ProductBrandName,
  ProductClassName,
  ProductModelName,
})

/**
 * Waiting (0) and ended (2) come from the stored number; anything else is judged by the dates. The
 * time is cut off and the days are compared as text, which works because they are written year
 * first. Both end days count as running: a contract that ends today is still 执行中, and one that
 * starts tomorrow is 将执行.
 */
function statusOf({ CurStatus, StartDate, EndDate }: Rec) {
  if (same(CurStatus, 0)) return '待审核'
  if (same(CurStatus, 2)) return '已终止'
  if (StartDate.slice(0, 10) > date()) return '将执行'
  return EndDate.slice(0, 10) < date() ? '已到期' : '执行中'
}

export const serviceContract = entity({
  path: 'servicecontract',
  label: '服务合同',
  document: {
    code: 'ServiceContract',
    prefix: 'HT',
    mayBeEmpty: true,
    refs: {
      ProductBrand: 'productbrand',
      ProductClass: 'productclass',
      ProductModel: 'productmodel',
      ServiceLevel: 'servicelevel',
      Device: { table: 'devicelist', name: 'DeviceNo', from: 'DeviceNo' },
    },
  },
  refs: {
    Customer: { table: 'customer', gid: 'CustomerGid' },
    ContractType: 'contracttype',
    Operator: 'member',
    Department: 'department',
  },
  required: { CustomerId: '客户', ContractTypeId: '合同类型', StartDate: '起始日期', EndDate: '终止日期' },
  search: ['ContractNo', 'CustomerName', 'Remark'],
  rights: rightCodes.serviceContract,
  fields: ['LinkManId', 'CusType', 'WorkflowId', 'WorkflowState', 'CanEnd', 'SellerId', 'SellerName'],
  filters: { CurStatusName: (r, status) => statusOf(r) === status },
  records: db =>
    many(24, i => {
      // Starting from a machine and not from a customer makes sure that `Details` below finds at
      // least that one.
      const of = pick(machines(db), i * 3)
      // Spreads the contracts around today. Remainder 0 starts 500 days ago and, at 364 days, has
      // run out; 4 started 20 days ago and still runs; 5 begins in 100 days.
      const from = (i % 6) * 120 - 500
      return {
        CustomerId: of.CustomerId,
        CustomerName: of.CustomerName,
        CustomerGid: of.CustomerGid,
        LinkMan: of.LinkMan,
        Tel: of.Tel,
        Adr: of.Adr,
        ContractNo: `FW-${date(from).slice(0, 4)}-${String(i + 1).padStart(3, '0')}`,
        ContractTypeName: pick(
          db
            .all('contracttype')
            .filter(t => t.Ascription === '服务合同')
            .map(t => t.Name),
          i,
        ),
        StartDate: date(from),
        EndDate: date(from + 364),
        ContractDate: date(from - 10),
        BillDate: date(from - 10),
        Amount: 2400 + i * 350,
        OperatorName: pick(['高峰', '罗婷'], i),
        DepartmentName: '',
        ContractClause: '每季度上门保养一次；工作日四小时内响应。',
        Remark: i % 5 ? '' : '续签客户',
        CurStatus: i < 3 ? 0 : i % 11 === 10 ? 2 : 1,
        ChkOperatorName: i < 3 ? '' : '周敏',
        ChkDate: i < 3 ? '' : time(from - 9, '09:30'),
        CreateTime: time(-i * 2, '10:30'),
        CreateMemberName: '李晓燕',
        WorkGid: '',
        Attachments: [],
        Details: machines(db)
          .filter(d => same(d.CustomerId, of.CustomerId))
          .map((d, n) => ({
            ...takeMachine(d),
            DeviceId: d.Id,
            ProductSn: d.ProductSn1,
            ServiceLevelName: pick(['普通', 'VIP'], i),
            IsRepair: true,
            IsConsumables: n === 0,
            IsMaterial: i % 2 === 0,
            Remark: '',
          })),
      }
    }),
  check(record) {
    // Equal dates pass, which makes a contract of one day.
    if (record.EndDate < record.StartDate) refuse('终止日期不能早于起始日期！')
    // Each line needs a brand and a serial number, but a contract without lines passes, in keeping
    // with `mayBeEmpty`.
    for (const line of record.Details)
      if (blank(line.ProductBrandId) || blank(line.ProductSn)) refuse('机器的品牌和序列号不能为空！')
  },
  // A contract without a number of its own takes over its bill number.
  saved(r) {
    r.ContractNo ||= r.BillId
  },
  // The workflow fields are filled only while the contract waits and approval is switched on for
  // this kind of document. `CanEnd` joins the status with the user's right.
  show(r, c) {
    const status = statusOf(r)
    const isWaiting = status === '待审核' && c.db.team.EnableApproval.includes('ServiceContract')
    return {
      CurStatusName: status,
      CanEnd: ['将执行', '执行中'].includes(status) && c.may(rightCodes.serviceContract.end),
      WorkflowId: isWaiting ? r.Id : '',
      WorkflowState: isWaiting ? (same(r.WorkCurStatus, 2) ? '已驳回，请修改后提交' : '等待部门负责人审批') : '',
    }
  },
})

/**
 * The position is the value of `CurStatus`.
 */
const planStatus = ['待派工', '已派工', '已取消', '将到期']

export const maintenance = entity({
  path: 'maintenanceallot',
  label: '保养派工',
  search: ['ProductSn1', 'CustomerName', 'LinkMan'],
  refs: { Customer: { table: 'customer', gid: 'CustomerGid' }, Operator: 'member' },
  rights: { del: 'kh_bypg_sc' },
  filters: {
    // 4 is no status: due within a week
    CurStatus: (r, wanted) =>
      same(wanted, 4) ? same(r.CurStatus, 0) && r.PlanDate <= date(7) : same(r.CurStatus, wanted),
    // Both bounds apply to the planned day, whatever their names say, and include the day itself.
    BillDateStart: (r, day) => r.PlanDate >= day,
    BillDateEnd: (r, day) => r.PlanDate <= day,
  },
  // The first 26 plans wait, from today to 25 days ahead. The later ones have another status and
  // lie in the past: index 30 was planned 30 days ago.
  records: db =>
    many(52, i => {
      const machine = pick(machines(db), i * 2)
      const CurStatus = i < 26 ? 0 : pick([1, 1, 2, 3], i)
      return {
        ...takeMachine(machine),
        ProductSn1: machine.ProductSn1,
        CustomerName: machine.CustomerName,
        LinkMan: machine.LinkMan,
        Tel: machine.Tel,
        Adr: machine.Adr,
        CurStatus,
        PlanDate: date(CurStatus ? -i : i),
        ContractTypeName: pick(['全包维保', '半包维保'], i),
        Technician: CurStatus === 1 ? '王建国' : '',
        OperatorName: pick(['高峰', '罗婷'], i),
        CreateTime: time(-i - 1, '08:00'),
      }
    }),
  // Without `old` this would be a new plan, and those can't be entered by hand.
  check(_, __, old) {
    if (!old) refuse('保养计划由系统生成！')
  },
  // A waiting plan has to be cancelled before it can be deleted.
  removed(r) {
    if (!same(r.CurStatus, 2)) refuse('只能删除已取消的保养派工！')
  },
  show: r => ({ CurStatusName: planStatus[r.CurStatus] }),
})

/**
 * Shared by cancelling and dispatching; both start from a waiting plan, so a dispatched one can't
 * be cancelled here.
 */
const changePlans = (c: Context, right: string, values: object) => {
  c.need(right)
  return [c.params.ids].flat().map(key => {
    if (!same(c.db.get('maintenanceallot', key).CurStatus, 0)) refuse('该保养派工的当前状态不能进行此操作！')
    return present(c, maintenance, c.db.change('maintenanceallot', key, values))
  })
}

export const contractOperations = operations({
  'servicecontract/end'(c) {
    c.need(rightCodes.serviceContract.end)
    return [c.params.ids].flat().map(key => {
      const contract = c.db.get('servicecontract', key)
      // Asks for the same `CanEnd` that callers are shown, so what is offered and what is accepted
      // follow one rule.
      if (!present(c, serviceContract, contract).CanEnd) refuse('该合同的当前状态不能终止！')
      return present(c, serviceContract, Object.assign(contract, { CurStatus: 2 }))
    })
  },
  'maintenanceallot/cancel': c => changePlans(c, 'kh_bypg_qx', { CurStatus: 2 }),
  'maintenanceallot/dispatch'(c) {
    // Accepts one id, a list or nothing. The plan stores the names joined by commas, not the ids.
    const technicians = [c.params.TecMemberIds ?? []].flat().map(id => c.db.get('member', id).Name)
    if (!technicians.length) refuse('请选择技术员！')
    return changePlans(c, 'kh_bypg_pg', { CurStatus: 1, Technician: technicians.join(',') })
  },
})
