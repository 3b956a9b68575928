/*
 * Builds the sample orders of one kind. statusesOf lays out a list of statuses, and the position
 * of each in that list becomes the index i, from which sample and its helpers derive people,
 * dates, machines and flags by remainders, not at random. Because of this, adding or moving a
 * status shifts i for whatever follows it and changes those orders too. In sample the machine is
 * chosen first, since the job depends on its product class, and fees, fault and measures come from
 * that job.
 */
import { picture } from '../files'
import type { Database, Rec } from '../store'
import { date, many, pick, time, without } from '../values'
import { type Job, isPortable, jobOf } from './jobs'
import { type Kind, exists, service } from './kinds'
import { sampleFees } from './lines'
import { offerTotals, sampleOffers } from './offers'

/** One machine of an order with several. */
const line = (db: Database, device: Rec, job: Job) =>
  db.lineKeys({
    ...without(device, 'Id', 'Gid', 'CreateTime', 'CreateMemberName', 'IsStopUse', 'WorkGid'),
    DeviceId: device.Id,
    Fault: job.fault,
    TimeLimit: 7,
    Point: 1,
    IsRepair: false,
  })

/**
 * Ids stay unique within one kind because an order holds at most two photos and reserves three
 * numbers: i = 5 gives 90015 and 90016, and i = 6 starts at 90018.
 */
const photo = (n: number, what: string) => ({
  Id: 90_000 + n,
  FileName: `${what}.jpg`,
  Extension: '.jpg',
  DownloadUrl: picture(what),
})

/** Steps of machines that were brought in. */
const inWorkshop = [0, 1, 5, 7]

/** Enough in every step for a list, and two pages of the busiest. */
function statusesOf(db: Database, kind: Kind) {
  // Steps this company doesn't use are dropped here, while 31 and 11 are added below without that
  // test.
  const steps = kind.flow.filter(s => exists(db, s))
  const onSite = [...steps.filter(s => !inWorkshop.includes(s)), ...(kind === service ? [31] : []), 11]
  return [
    ...onSite.flatMap(s => many(s === 3 || s === 2 ? 24 : 7, () => s)),
    ...many(20, () => 10),
    ...steps.filter(s => inWorkshop.includes(s)).flatMap(s => many(4 + (s % 3), () => s)),
  ]
}

/**
 * True for i = 0, 9, 18 and so on. Each of these is also a multiple of 3, so peopleOf gives an
 * urgent order a helping technician as well.
 */
const isUrgent = (i: number) => i % 9 === 0
const isRejected = (status: number, i: number) => status === 3 && i % 13 === 6

function peopleOf(db: Database, status: number, i: number) {
  const technicians = db.all('member').filter(m => m.bTechnician && !m.CurStatus)
  // Every third order goes to the first technician. Its helper is then drawn from the list without
  // that first one, so nobody both leads and helps.
  const inCharge = [i % 3 ? pick(technicians, i) : technicians[0]]
  const helping = [
    ...(i % 3 ? [] : [pick(technicians.slice(1), i + 2)]),
    // the manager follows what is urgent, and the clerk fetches the papers that were missing
    ...(isUrgent(i) ? [db.get('member', '周敏')] : []),
    ...(isRejected(status, i) ? [db.get('member', '李晓燕')] : []),
  ]
  // Below status 3 nobody is assigned yet, so both lists are empty and the joined names become
  // empty strings.
  const listed = (people: Rec[]) => (status < 3 ? [] : people.map(({ Id, Name }) => ({ Id, Name })))
  const [TechnicianList, CollaboratorList] = [listed(inCharge), listed(helping)]
  return {
    TechnicianList,
    CollaboratorList,
    Technician: TechnicianList.map(t => t.Name).join(),
    Collaborator: CollaboratorList.map(t => t.Name).join(),
  }
}

/** What the workshop has noted so far. */
const findings = (status: number, i: number) => ({
  TestOperatorName: pick(['陈志强', '张伟'], i),
  TestStateName: status ? '已检测' : pick(['', '待配件'], i),
  IsTestComplete: status > 0,
  ...(status === 7 && { QualityStateName: '合格', QualityOpinion: '通电试机两小时，无异常' }),
})

/** The order's customer and machine. */
function machinesOf(db: Database, kind: Kind, status: number, i: number) {
  const inUse = db.all('devicelist').filter(d => !d.IsStopUse)
  // a stride of 11 meets every machine before it meets one again
  const devices = inWorkshop.includes(status) ? inUse.filter(d => isPortable(d.ProductClassName)) : inUse
  const device = pick(devices, i * 11)
  const others = inUse.filter(d => d !== device && d.ProductClassName === device.ProductClassName)
  // Orders 7, 19, 31 and so on get up to two more machines of the same class. The others keep an
  // empty Details.
  const several = i % 12 === 7 ? [device, ...others.slice(0, 2)] : []
  const own = ['Id', 'Gid', 'CreateTime', 'CreateMemberName', 'IsStopUse', 'WorkGid']
  // The order's own machine fields describe the first machine even when there are several. The
  // lines get different job indexes: i = 7 gives 7, 10 and 13.
  return {
    ...without(device, ...own, 'CustomerClassId', 'CustomerClassName'),
    DeviceId: device.Id,
    Details: several.map((d, n) => line(db, d, jobOf(kind, d.ProductClassName, i + n * 3))),
  }
}

function datesOf(kind: Kind, status: number, done: boolean, i: number) {
  // Age in days: 10 to 59 for status 10, 3 to 8 for other finished orders, 0 to 4 for open ones.
  // The minimum of 3 keeps FinishTime, one day after receipt, in the past.
  const age = status === 10 ? 10 + (i % 50) : done ? 3 + (i % 6) : i % 5
  const taken = time(-age, pick(['08:40', '09:25', '10:50', '14:05', '15:30', '11:15', '16:45'], i))
  const hasAppointment = i % 3 === 0 && !inWorkshop.includes(status)
  // An open order's appointment is never earlier than the day after receipt: at age 0 the bound 1
  // - age makes it tomorrow, while at age 4 the bound is -3 and a picked -1 stands.
  return {
    BillId: `${kind.prefix}${date(-age).replaceAll('-', '')}${String(i + 1).padStart(4, '0')}`,
    BillDate: taken,
    CreateTime: time(-age, '08:40'),
    SubscribeTime: hasAppointment ? time(done ? 1 - age : Math.max(pick([1, -1], i), 1 - age), '14:30') : '',
    FinishTime: done ? time(1 - age, '16:20') : '',
  }
}

function sample(db: Database, kind: Kind, CurStatus: number, i: number): Rec {
  const machines: Rec = machinesOf(db, kind, CurStatus, i)
  const job = jobOf(kind, machines.ProductClassName, i)
  const isBrought = inWorkshop.includes(CurStatus)
  // Status 31 is numerically above 5 but still waits, hence the upper bound. A cancelled order,
  // 11, counts as done and gets a finish time.
  const done = CurStatus >= 5 && CurStatus < 31
  const isHandled = done || (CurStatus === 3 && i % 2 === 0)
  const { MaterailFee, LaborFee } = isHandled ? sampleFees(db, job, i) : { MaterailFee: 0, LaborFee: 0 }
  // Later keys win, so the order's own Fault, TimeLimit and CurStatus must stay below the spread
  // of the machine's fields.
  return {
    ...machines,
    ...peopleOf(db, CurStatus, i),
    ...datesOf(kind, CurStatus, done, i),
    ...(isBrought && findings(CurStatus, i)),
    ...(kind === service
      ? {
          ServiceTypeName: isBrought ? '送修' : pick(['上门维修', '上门维修', '巡检', '上门维修'], i),
          TakeStyleName: isBrought ? '上门' : pick(['电话', '微信', '厂家派单'], i),
        }
      : { InstallStyleName: pick(['上门安装', '指导安装'], i) }),
    LinkManId: '',
    CusType: 2,
    CurStatus,
    ServiceLevelName: isUrgent(i) ? '加急' : '普通',
    IsUrgent: isUrgent(i),
    TimeLimit: isUrgent(i) ? 1 : 7,
    Point: 1 + (i % 4),
    Fault: job.fault,
    ServiceProgressName: CurStatus === 3 ? pick(['已联系客户', '已预约', '处理中', '待配件'], i) : '',
    TakeSteps: done ? job.done : '',
    TroubleReasonName: done && kind === service ? pick(['自然损耗', '老化'], i) : '',
    MaterailFee,
    LaborFee,
    Total: MaterailFee + LaborFee,
    SubscribePrice: i % 4 ? '' : 120,
    PreCharge: i % 6 ? '' : 50,
    AddFee: 0,
    PreMoney: 0,
    ...offerTotals(kind === service ? sampleOffers(CurStatus, i) : []),
    IsRepair: i % 11 === 5,
    IsReject: isRejected(CurStatus, i),
    IsReturn: false,
    IsCancel: CurStatus === 11,
    IsPosted: done && i % 3 === 0,
    RejectReason: isRejected(CurStatus, i) ? '资料不全' : '',
    CancelReason: CurStatus === 11 ? '客户取消' : '',
    CustomerSignId: '',
    CustomerSign: '',
    OperatorName: pick(['林雪', '李晓燕', '黄丽娟'], i),
    DepartmentName: '客服中心',
    ProjectName: '',
    Remark: i % 8 || isBrought ? '' : '客户要求上门前一小时电话联系',
    SupplierId: '',
    Coordinates: i % 7 ? `114.${330 + i},30.${520 + i}` : '',
    Attachments: many(i % 3, n => photo(i * 3 + n, pick(['铭牌', '现场'], n))),
  }
}

export const samples = (db: Database, kind: Kind) =>
  statusesOf(db, kind).map((status, i) => sample(db, kind, status, i))
