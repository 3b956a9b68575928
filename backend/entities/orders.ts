/*
 * Defines the order entities of every kind, with their intake, list filters and step operations. A
 * new order passes through start, which picks its first status, number and people; later saves
 * keep the status, which the step operations are there to move. Values that depend on the clock,
 * such as running time and lateness, are worked out on showing and stripped again on saving. Lists
 * narrow to a technician's own orders unless the user's rights or the request lift that.
 */
import { truthy } from '../core/listing'
import { type Context, type Rec, entity, listOf, operations, present, refuse } from '../store'
import { blank, same, stamp, take, without } from '../values'
import { type Kind, exists, install, kinds, names, neighbour } from '../orders/kinds'
import { lineCounts } from '../orders/lines'
import { step } from '../orders/machine'
import { assign, isOf, mine } from '../orders/people'
import { log, sheetOf } from '../orders/records'
import { samples } from '../orders/samples'
import { steps } from '../orders/steps'

/**
 * Keys are the tag texts that clients send in TagType; the filter below tests an order with the
 * function found here.
 */
const tags: Record<string, (o: Rec, c: Context) => unknown> = {
  待我处理: mine,
  有预约: o => !blank(o.SubscribeTime),
  // Compared with the current stamp directly, which needs both in one format; check brings
  // SubscribeTime into it.
  预约超期: o => !blank(o.SubscribeTime) && o.SubscribeTime < stamp(),
  处理超期: isLate,
  紧急: o => o.IsUrgent,
  被驳回: o => o.IsReject,
  返修: o => o.IsRepair,
}
/**
 * Stored times carry no zone. Reading both as UTC leaves the difference right, and an unfinished
 * order runs up to now.
 */
const minutes = (o: Rec) =>
  Math.round((Date.parse((o.FinishTime || stamp()) + 'Z') - Date.parse(o.BillDate + 'Z')) / 60_000)
function isLate(o: Rec) {
  // TimeLimit is in days, with 7 for blank or 0: that makes 10,080 minutes, and a limit of 2 makes
  // 2,880. From status 6 on, 31 included, an order is not late.
  return Number(o.CurStatus) < 6 && minutes(o) > Number(o.TimeLimit || 7) * 1440
}

/** What intake and lists send beyond what the samples show. */
const known =
  'NextStepDo TecMemberIds CollaboratorIds TechnicianIds DisposalOper TechnicianId CollaboratorId TagType ' +
  'ServicesProgress ServiceProgressId TestStateId QualityStateId IsPosted Accessory ContractNo FactoryDate ' +
  'UsePerson UsePersonTel UsePersonDept GoodsId GoodsNo GoodsName GoodsSpec GoodsProductBrandName RepairBillId ' +
  'RepairTecOperator RepairServiceId TestOperatorId OfferOperatorId ProductSn2 BuyDate'

/** The one machine of an order also stands in the order itself, where lists and searches look. */
const machine =
  'DeviceId DeviceNo ProductSn1 ProductSn2 ProductBrandId ProductBrandName ProductClassId ProductClassName ' +
  'ProductModelId ProductModelName WarrantyId WarrantyName Fault'

/** States can be typed, so orders keep only their names. */
const named = (table: string, field: string) => (o: Rec, id: unknown, c: Context) =>
  c.db.find(table, id)?.Name === o[field]

function order(kind: Kind) {
  const { api, label, right } = kind
  return entity({
    path: api,
    label,
    required: { CustomerId: '客户', LinkMan: '联系人' },
    search: ['BillId', 'CustomerName', 'LinkMan', 'Tel', 'Adr', 'ProductSn1', 'DeviceNo', 'Fault'],
    refs: {
      Customer: { table: 'customer', gid: 'CustomerGid' },
      ServiceType: 'servicetype',
      TakeStyle: 'takestyle',
      ServiceLevel: 'servicelevel',
      InstallStyle: 'installstyle',
      Warranty: 'warranty',
      ProductBrand: 'productbrand',
      ProductClass: 'productclass',
      ProductModel: 'productmodel',
      Operator: 'member',
      Department: 'department',
      Project: 'project',
    },
    rights: {
      create: `${right}sl`,
      modify: ['xg_jbxx', 'xg_khxx', 'xg_jqxx'].map(suffix => right + suffix),
      del: `${right}sc`,
    },
    fields: known.split(' '),
    filters: {
      // A step that the kind doesn't know lets all orders pass.
      DataType: (o, step) => kind.steps[step]?.includes(Number(o.CurStatus)) ?? true,
      // Likewise an unknown tag narrows nothing. Spaces around the tag are ignored.
      TagType: (o, tag, c) => !tags[String(tag).trim()] || !!tags[String(tag).trim()](o, c),
      DisposalOper: (o, name) => String(o.Technician).includes(name),
      Collaborator: (o, name) => String(o.Collaborator).includes(name),
      TechnicianId: (o, id) => isOf(o.TechnicianList, id),
      CollaboratorId: (o, id) => isOf(o.CollaboratorList, id),
      ServiceProgressId: named('serviceprogress', 'ServiceProgressName'),
      TestStateId: named('teststate', 'TestStateName'),
      QualityStateId: named('qualitystate', 'QualityStateName'),
      // Narrows only when switched on; a false value doesn't ask for unposted orders.
      IsPosted: (o, posted) => !truthy(posted) || !!o.IsPosted,
      // SendId is set and cleared by the delivery notes, so this finds orders still free for one.
      isNoSendId: (o, without) => !truthy(without) || blank(o.SendId),
      isNoReceiveId: (o, without) => !truthy(without) || blank(o.ReceiveId),
    },
    records: db => samples(db, kind),
    show: o => ({
      CurStatusName: names[o.CurStatus],
      Speding: minutes(o),
      IsOverdate: isLate(o),
      IsSubscribe: !blank(o.SubscribeTime),
    }),
    // Times get a T and, where missing, seconds: "2026-05-04 16:30" is 16 long and is padded to
    // "2026-05-04T16:30:00".
    check(o, c, old) {
      // Forms send back what show added. Stored, these values would grow stale.
      for (const key of ['CurStatusName', 'Speding', 'IsOverdate', 'IsSubscribe']) delete o[key]
      // "2026-05-04 16:30" as forms send it
      for (const key of ['BillDate', 'SubscribeTime'])
        if (!blank(o[key])) o[key] = String(o[key]).replace(' ', 'T').padEnd(19, ':00')
      if (old) {
        if (Number(old.CurStatus) >= 10) refuse(`${label}${names[old.CurStatus]}，不能修改！`)
        // Undoes any status that came with the form.
        o.CurStatus = old.CurStatus
        // People are reassigned only if the form sent a list; without one the present technicians
        // stay.
        if (Array.isArray(o.TechnicianIds)) assign(o, c, o.TechnicianIds, o.CollaboratorIds)
      } else start(o, c, kind)
      // Runs for new and changed orders alike, and with several machines leaves the order's own
      // fields alone.
      if (o.Details?.length === 1) Object.assign(o, take(o.Details[0], machine))
      // An instruction for start and not data of the order, so it goes once start has read it.
      delete o.NextStepDo
    },
    saved: (o, c) => log(c, kind, o, '保存'),
    removed(o) {
      if (!same(o.CurStatus, 11)) refuse(`只能删除已取消的${label}！`)
    },
  })
}

/** A new order goes to the step that the intake chose. */
function start(o: Rec, c: Context, kind: Kind) {
  const next = o.NextStepDo ?? {}
  // Without a choice an installation begins at 3 and other kinds at 2.
  const first = Number(next.NextProcedure ?? (kind === install ? 3 : 2))
  if (!kind.flow.includes(first)) refuse('请选择处理环节！')
  // A step in the kind's flow may still be absent for this team; the order then begins at 3. So a
  // service order without a choice gets 2 if that exists, else 3. Fees start at 0.
  Object.assign(o, {
    BillId: c.db.nextBillId(kind.prefix, kind.api),
    CurStatus: exists(c.db, first) ? first : 3,
    BillDate: blank(o.BillDate) ? stamp() : o.BillDate,
    MaterailFee: 0,
    LaborFee: 0,
    AddFee: 0,
    Total: 0,
  })
  // Has to come before the next test, which reads the TechnicianList. People chosen for the next
  // step take precedence over those on the order itself.
  assign(o, c, next.TecMemberIds ?? o.TechnicianIds, next.CollaboratorIds ?? o.CollaboratorIds)
  if (next.DispatchMode === '内部派工' && !o.TechnicianList.length) refuse('请选择主负责人！')
  // Replaces the first status where the team wants technicians to confirm a dispatch.
  if (next.DispatchMode === '内部派工' && c.db.team.SystemSet.DispatchNeedTechnicianConfirm) o.CurStatus = 31
  // The rest concerns orders that are finished at intake, which need a result and get their finish
  // time at once.
  if (next.DispatchMode !== '完工关闭') return
  if (blank(next.TakeSteps)) refuse('请输入处理措施/结果！')
  Object.assign(o, { TakeSteps: next.TakeSteps, TroubleReasonName: next.TroubleReasonName, FinishTime: stamp() })
  // Counted from 3 whatever first status was chosen above, so the order lands past handling.
  o.CurStatus = neighbour(c.db, kind, 3, 1)
}

export const orders = kinds.map(order)

export const orderSteps = kinds.map(kind =>
  operations({
    ...Object.fromEntries(Object.entries(steps(kind)).map(([name, of]) => [`${kind.api}/${name}`, step(kind, of)])),
    /** Technicians see their own orders in handling; dispatchers see all. List rows lack their machines and files. */
    [`${kind.api}/list`]: c => {
      // A request without DataType is not narrowed to the user's own orders, whatever their
      // rights.
      const all = c.may([`${kind.right}ddpg_ll`, `${kind.right}sl`]) || !c.params.DataType
      return listOf(c, kind.api, { where: o => all || mine(o, c), show: o => without(o, 'Details', 'Attachments') })
    },
    [`${kind.api}/getsimplewithoutrights`]: c => present(c, c.db.entity(kind.api)!, c.db.get(kind.api, c.params.gid)),
    [`${kind.api}bill/getbill`]: c => {
      // The gid is that of the order, not of a sheet. Fault and signature come last, so the
      // order's values win over the sheet's.
      const o = c.db.get(kind.api, c.params.gid)
      return {
        ...sheetOf(c.db, kind, o),
        ...lineCounts(c.db, kind, o),
        Fault: o.Fault,
        CustomerSignId: o.CustomerSignId,
        CustomerSign: o.CustomerSign,
      }
    },
  }),
)
