/*
 * Keeps the traces of work on orders: the operation log, one dispatch sheet per handover, and
 * sign-ins on site. Logs and sheets tie to their order by BillGid, sign-ins by the order's type,
 * Id and Gid. The lookups at the end read service orders to answer whether a machine is back for
 * repair and which charge class its warranty has.
 */
import { type Context, entity, operations, refuse } from '../store'
import { blank } from '../values'
import { type Kind, kinds } from '../orders/kinds'
import { newSheet, pictures, takePictures } from '../orders/records'

/** Who did what with an order, when. */
export const orderLog = entity({
  path: ['servicelog', 'installlog'],
  label: '操作日志',
  search: ['Content', 'OperatorName'],
  // Each order gives an intake entry, and a second one if it has technicians. Both carry the bill
  // date.
  records: db =>
    kinds.flatMap(kind =>
      db
        .all(kind.api)
        .flatMap(({ Gid: BillGid, BillDate: CreateTime, OperatorName, Technician }) => [
          { BillGid, CreateTime, OperatorName, Content: `${kind.label}受理` },
          ...(Technician ? [{ BillGid, CreateTime, OperatorName, Content: `${kind.label}派工：${Technician}` }] : []),
        ]),
    ),
})

/** One for each time that an order was handed to technicians. */
export const sheets = kinds.map(kind =>
  entity({
    path: `${kind.api}bill`,
    label: '派工单',
    search: ['BillNo', 'Technician', 'TroubleReasonName'],
    rights: { modify: `${kind.right}pgd_xg`, del: `${kind.right}pgd_sc` },
    refs: { TroubleReason: 'troublereason', ServiceProgress: 'serviceprogress' },
    fields: ['StartTime', 'EndTime', 'Mileage', 'TrafficFee', ...pictures],
    // Orders without technicians were not handed to anyone and get no sheet.
    records: db =>
      db
        .all(kind.api)
        .filter(o => o.Technician)
        .map(o => ({ ...newSheet(o), FinishTime: o.FinishTime })),
    // The status name is worked out from FinishTime at each showing, so there is no stored status
    // to keep in step.
    show: sheet => ({ CurStatusName: sheet.FinishTime ? '已完工' : '处理中' }),
    check(sheet, c, old) {
      // one on which nothing was done yet may stay so
      if (blank(sheet.TakeSteps) && !blank(old?.TakeSteps)) refuse('请输入处理措施/结果！')
      // The order comes from the stored sheet, whatever the client sent, so a sheet can't move to
      // another order.
      sheet.BillGid = old?.BillGid
      takePictures(c, sheet, old)
    },
  }),
)

export const legwork = entity({
  path: 'legwork',
  label: '签到记录',
  search: ['CreateMemberName'],
  fields: ['TargetEntityType', 'TargetEntityGId', 'TargetEntityId', 'Location', 'Coordinate'],
})

/** Signs the user in on the site of an order. */
function report(c: Context, kind: Kind) {
  const o = c.db.get(kind.api, c.params.Gid)
  // A sign-in proves presence by its coordinates, so these are required, while the address is
  // stored as it comes.
  if (blank(c.params.Coordinate)) refuse('请先获取位置！')
  c.db.add('legwork', {
    TargetEntityType: kind.entity,
    TargetEntityId: o.Id,
    TargetEntityGId: o.Gid,
    Location: c.params.Address,
    Coordinate: c.params.Coordinate,
    CreateMemberName: c.account.MemberName,
  })
}

export const signIns = operations(
  Object.fromEntries(kinds.map(kind => [`${kind.api}/locationreport`, (c: Context) => report(c, kind)])),
)

export const orderLookups = operations({
  'service/getlastrepair'(c) {
    // Turns the team's number of days into milliseconds: 30 days reach back 2,592,000,000 ms from
    // now. The finish time is read as UTC by the added Z, and an order counts if it ended after
    // this point.
    const limit = Date.now() - Number(c.db.team.SystemSet.RepairDayIsRepair) * 86_400_000
    // Orders without a serial number are skipped, otherwise an empty productSn would match them.
    const last = c.db
      .all('service')
      .find(
        o =>
          !blank(o.ProductSn1) &&
          o.ProductSn1 === c.params.productSn &&
          o.FinishTime &&
          Date.parse(o.FinishTime + 'Z') > limit,
      )
    // Without a match the client still gets both fields, with an empty bill number.
    return { IsRepair: !!last, RepairBillId: last?.BillId ?? '' }
  },
  'service/getcustomermember'(c) {
    // Warranty is told by its name: 保内 gives 1, 维保合同 gives 3, and any other name or none gives 2.
    const { WarrantyId, WarrantyName } = c.db.get('service', c.params.BillGid)
    return {
      WarrantyId,
      WarrantyName,
      WarrantyChargeAttr: WarrantyName === '保内' ? 1 : WarrantyName === '维保合同' ? 3 : 2,
    }
  },
})
