import { type Context, type Database, type Rec, entity, listOf, operations, present, refuse } from '../store'
import { blank, date, many, pick, same, stamp, time, without } from '../values'

/** Service and installation orders. The company's settings say which steps an order passes. */

interface Kind {
  api: 'service' | 'install'
  entity: 'ServiceList' | 'InstallList'
  label: string
  right: 'fw_' | 'az_'
  prefix: string
  /** the statuses that orders of this kind can have, in their order */
  flow: number[]
  /** what the work lists ask for */
  steps: Record<string, number[]>
}

const service: Kind = {
  api: 'service',
  entity: 'ServiceList',
  label: '服务单',
  right: 'fw_',
  prefix: 'FW',
  flow: [0, 1, 2, 3, 5, 6, 7, 8, 9, 10],
  steps: {
    修品检测: [0],
    服务报价: [1],
    调度派工: [2],
    工单处理: [3, 31],
    修品质检: [5],
    客户结算: [6],
    取机发货: [7],
    业务回访: [8],
    审核关闭: [9],
  },
}
const install: Kind = {
  api: 'install',
  entity: 'InstallList',
  label: '安装单',
  right: 'az_',
  prefix: 'AZ',
  flow: [3, 6, 8, 9, 10],
  steps: { 安装施工: [3, 31], 安装结算: [6], 安装回访: [8], 安装审核: [9] },
}
const kinds = [service, install]

const names: Record<string, string> = {
  ...{ 0: '待检测', 1: '待报价', 2: '待派工', 31: '待确认', 3: '处理中', 5: '待质检', 6: '待结算', 7: '待取机' },
  ...{ 8: '待回访', 9: '待审核', 10: '已结束', 11: '已取消' },
}
const switches: Record<number, string> = {
  ...{ 0: 'ServiceEnableTest', 1: 'ServiceEnableOffer', 2: 'ServiceEnableDispatch', 5: 'ServiceEnableQuality' },
  ...{ 7: 'ServiceEnablePickup', 8: 'ServiceEnableCall', 9: 'ServiceEnableShut' },
}

const exists = (db: Database, status: number) => !switches[status] || db.team.SystemSet[switches[status]]
/** The step after one, or before it: the nearest that the company has. */
function neighbour(db: Database, kind: Kind, status: number, by: 1 | -1): number {
  const steps = kind.flow.filter(s => exists(db, s) || s === status)
  return steps[steps.indexOf(status === 31 ? 3 : status) + by] ?? refuse('工单已经在第一个环节！')
}

// ---------- lists ----------

const isOf = (people: Rec[] | undefined, id: unknown) => (people ?? []).some(p => same(p.Id, id))
const mine = (o: Rec, c: Context) =>
  isOf(o.TechnicianList, c.account.MemberId) || isOf(o.CollaboratorList, c.account.MemberId)

const tags: Record<string, (o: Rec, c: Context) => unknown> = {
  待我处理: mine,
  有预约: o => o.IsSubscribe,
  预约超期: o => !blank(o.SubscribeTime) && o.SubscribeTime < stamp(),
  处理超期: isLate,
  紧急: o => o.IsUrgent,
  被驳回: o => o.IsReject,
  返修: o => o.IsRepair,
}
const minutes = (o: Rec) =>
  Math.round((Date.parse((o.FinishTime || stamp()) + 'Z') - Date.parse(o.BillDate + 'Z')) / 60_000)
function isLate(o: Rec) {
  return Number(o.CurStatus) < 6 && minutes(o) > Number(o.TimeLimit || 7) * 1440
}

function order(kind: Kind) {
  const { api, label, right } = kind
  return entity({
    path: api,
    label,
    required: { CustomerId: '客户', LinkMan: '联系人' },
    search: ['BillId', 'CustomerName', 'LinkMan', 'Tel', 'Adr', 'ProductSn1', 'DeviceNo', 'Fault'],
    refs: {
      Customer: { table: 'customer', gid: 'CustomerGid' },
      ...{
        ServiceType: 'servicetype',
        TakeStyle: 'takestyle',
        ServiceLevel: 'servicelevel',
        InstallStyle: 'installstyle',
      },
      ...{
        Warranty: 'warranty',
        ProductBrand: 'productbrand',
        ProductClass: 'productclass',
        ProductModel: 'productmodel',
      },
      ...{ Operator: 'member', Department: 'department', Project: 'project' },
    },
    rights: {
      create: `${right}sl`,
      modify: ['xg_jbxx', 'xg_khxx', 'xg_jqxx'].map(suffix => right + suffix),
      del: `${right}sc`,
    },
    fields: [
      ...[
        'NextStepDo',
        'TecMemberIds',
        'CollaboratorIds',
        'TechnicianIds',
        'DisposalOper',
        'TechnicianId',
        'CollaboratorId',
        'TagType',
      ],
      ...[
        'ServicesProgress',
        'ServiceProgressId',
        'TestStateId',
        'QualityStateId',
        'IsPosted',
        'Accessory',
        'ContractNo',
        'FactoryDate',
      ],
      ...[
        'UsePerson',
        'UsePersonTel',
        'UsePersonDept',
        'GoodsId',
        'GoodsNo',
        'GoodsName',
        'GoodsSpec',
        'GoodsProductBrandName',
      ],
      ...[
        'RepairBillId',
        'RepairTecOperator',
        'RepairServiceId',
        'TestOperatorId',
        'OfferOperatorId',
        'ProductSn2',
        'BuyDate',
      ],
    ],
    filters: {
      DataType: (o, step) => kind.steps[step]?.includes(Number(o.CurStatus)) ?? true,
      TagType: (o, tag, c) => !tags[String(tag).trim()] || !!tags[String(tag).trim()](o, c),
      DisposalOper: (o, name) => String(o.Technician).includes(name),
      Collaborator: (o, name) => String(o.Collaborator).includes(name),
      TechnicianId: (o, id) => isOf(o.TechnicianList, id),
      CollaboratorId: (o, id) => isOf(o.CollaboratorList, id),
    },
    records: db => samples(db, kind),
    show: o => ({
      CurStatusName: names[o.CurStatus],
      Speding: minutes(o),
      IsOverdate: isLate(o),
      IsSubscribe: !blank(o.SubscribeTime),
    }),
    check(o, c, old) {
      for (const key of ['CurStatusName', 'Speding', 'IsOverdate', 'IsSubscribe']) delete o[key]
      if (old) {
        if (Number(old.CurStatus) >= 10) refuse(`${label}${names[old.CurStatus]}，不能修改！`)
        o.CurStatus = old.CurStatus
      } else start(o, c, kind)
      delete o.NextStepDo
    },
    saved: (o, c) => log(c, kind, o, '保存'),
    removed: o => void (same(o.CurStatus, 11) || refuse(`只能删除已取消的${label}！`)),
  })
}

/** A new order goes to the step that the intake chose. */
function start(o: Rec, c: Context, kind: Kind) {
  const next = o.NextStepDo ?? {}
  const first = Number(next.NextProcedure ?? (kind === install ? 3 : 2))
  if (!kind.flow.includes(first)) refuse('请选择处理环节！')
  const made = c.db.all(kind.api).filter(r => r.BillId.includes(date().replaceAll('-', ''))).length
  Object.assign(o, {
    BillId: `${kind.prefix}${date().replaceAll('-', '')}${String(made + 1).padStart(4, '0')}`,
    CurStatus: exists(c.db, first) ? first : 3,
    BillDate: stamp(),
  })
  assign(o, c, next.TecMemberIds ?? o.TecMemberIds, next.CollaboratorIds ?? o.CollaboratorIds)
  if (next.DispatchMode === '内部派工' && !o.TechnicianList.length) refuse('请选择主负责人！')
  if (next.DispatchMode === '内部派工' && c.db.team.SystemSet.DispatchNeedTechnicianConfirm) o.CurStatus = 31
  if (next.DispatchMode !== '完工关闭') return
  if (blank(next.TakeSteps)) refuse('请输入处理措施/结果！')
  Object.assign(o, { TakeSteps: next.TakeSteps, TroubleReasonName: next.TroubleReasonName, FinishTime: stamp() })
  o.CurStatus = neighbour(c.db, kind, 3, 1)
}

/** Sets the people in charge; absent lists leave them. */
function assign(o: Rec, c: Context, technicians?: unknown[], collaborators?: unknown[]) {
  const people = (ids: unknown[]) =>
    ids.map(id => {
      const { Id, Name } = c.db.get('member', id)
      return { Id, Name }
    })
  const named = (list: Rec[]) => list.map(p => p.Name).join(',')
  o.TechnicianList = technicians ? people([technicians].flat()) : (o.TechnicianList ?? [])
  o.CollaboratorList = collaborators ? people([collaborators].flat()) : (o.CollaboratorList ?? [])
  Object.assign(o, { Technician: named(o.TechnicianList), Collaborator: named(o.CollaboratorList) })
}

export const orders = kinds.map(order)

// ---------- steps ----------

/** Who did what with an order, when. */
export const orderLog = entity({
  path: ['servicelog', 'installlog'],
  label: '操作日志',
  search: ['Content', 'OperatorName'],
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

function log(c: Context, kind: Kind, o: Rec, Content: string) {
  const entry = {
    BillGid: o.Gid,
    OperatorName: c.account.MemberName,
    Content: `${kind.label}${Content}，${names[o.CurStatus]}`,
  }
  c.db.add('servicelog', entry)
}

/** The orders that a request names, in whichever of the back end's spellings; some bodies are the bare list. */
function named(c: Context, kind: Kind): Rec[] {
  const p = c.params
  const keys = Array.isArray(p) ? p : [p.ids ?? p.Ids ?? p.gids ?? p.Gids ?? p.Gid ?? p.gid ?? p.BillGid ?? []].flat()
  if (!keys.length) refuse(`请选择${kind.label}！`)
  return keys.map(key => c.db.get(kind.api, key))
}

interface Step {
  right: string | string[]
  /** the statuses in which it may be done; any open one when absent */
  at?: number[]
  does: string
  run(o: Rec, c: Context, kind: Kind): void
}

/** Checks right and status of every order before it changes the first. */
const step =
  (kind: Kind, { right, at, does, run }: Step, one = false) =>
  (c: Context) => {
    c.need([right].flat().map(suffix => kind.right + suffix))
    const found = named(c, kind)
    for (const o of found) {
      const status = Number(o.CurStatus)
      if (at ? !at.includes(status) : status >= 10) refuse(`${o.BillId} ${names[status]}，不能${does}！`)
    }
    for (const o of found) {
      run(o, c, kind)
      log(c, kind, o, does)
    }
    const answers = found.map(o => present(c, c.db.entity(kind.api)!, o))
    return one ? answers[0] : answers
  }

const forward = (o: Rec, c: Context, kind: Kind) => void (o.CurStatus = neighbour(c.db, kind, Number(o.CurStatus), 1))
const dispatched = (c: Context) => (c.db.team.SystemSet.DispatchNeedTechnicianConfirm ? 31 : 3)

/** The settlement's fields that stay on the order; its operator is who took the money. */
const charged = ({ OperatorId, OperatorName, ...p }: Rec) => ({
  ...without(p, 'deviceType', 'Gid', 'Gids', 'Ids', 'ids', 'Id', 'CurStatus', 'BillGid'),
  ChargeOperatorId: OperatorId,
  ChargeOperatorName: OperatorName,
})

function steps(kind: Kind): Record<string, Step & { one?: true }> {
  const open = [0, 1, 2, 3, 31]
  return {
    BatchReceive: {
      ...{ right: 'ddpg_lq', at: [2], does: '领取' },
      run(o, c) {
        assign(o, c, [c.account.MemberId], [])
        o.CurStatus = { 0: 0, 1: 1 }[String(c.params.nextProcedure)] ?? 3
      },
    },
    DispatchHub: {
      ...{ right: ['ddpg_pg', 'gdcl_zp', 'fwbj_zp', 'xpjc_zp'], at: open, does: '派工' },
      run(o, c) {
        // an unconfirmed order stays in handling, with other people
        const next = same(c.params.NextProcedure, 31) ? 3 : Number(c.params.NextProcedure)
        if (blank(c.params.NextProcedure) || !kind.flow.includes(next)) refuse('请选择处理环节！')
        assign(o, c, c.params.TecMemberIds, c.params.CollaboratorIds)
        if (next === 3 && !o.TechnicianList.length) refuse('请选择主负责人！')
        o.CurStatus = next === 3 ? dispatched(c) : next
      },
    },
    transfer: {
      ...{ right: 'gdcl_zp', at: [3, 31], does: '转派' },
      run(o, c) {
        assign(o, c, c.params.tecMemberIds, c.params.CollaboratorIds)
        if (!o.TechnicianList.length) refuse('请选择主负责人！')
        o.CurStatus = dispatched(c)
      },
    },
    confirm: { right: ['gdcl_qr', 'gdcl_cl'], at: [31], does: '确认', run: o => void (o.CurStatus = 3) },
    complete: {
      ...{ right: 'gdcl_wg', at: [3], does: '完工' },
      run(o, c) {
        o.FinishTime = stamp()
        forward(o, c, kind)
      },
    },
    handle: {
      ...{ right: 'gdcl_cl', at: [3], does: '处理', one: true },
      run(o, c) {
        const {
          DoStyle,
          TakeSteps,
          TroubleReasonName,
          ServiceProgressName,
          CustomerSignId,
          CustomerSign,
          NextStepDo = {},
        } = c.params
        const mode = NextStepDo.DispatchMode ?? DoStyle
        if (mode === '完工关闭' && blank(TakeSteps)) refuse('请输入处理措施/结果！')
        Object.assign(o, { TakeSteps, TroubleReasonName, ServiceProgressName, CustomerSignId, CustomerSign })
        Object.assign(
          sheetOf(c.db, kind, o),
          without(c.params, 'deviceType', 'Gid', 'Id', 'Ids', 'BillGid', 'NextStepDo'),
        )
        if (mode === '内部派工') {
          assign(o, c, NextStepDo.TecMemberIds, NextStepDo.CollaboratorIds)
          o.CurStatus = dispatched(c)
        }
        if (mode !== '完工关闭') return
        o.FinishTime = stamp()
        forward(o, c, kind)
      },
    },
    customercharge: {
      ...{ right: 'khjs_js', at: [6], does: '结算', one: true },
      run(o, c) {
        if (Number(c.params.InCash) > 0 && blank(c.params.AccountId)) refuse('本次现收大于0，请选择收款账户！')
        Object.assign(o, charged(c.params))
        forward(o, c, kind)
      },
    },
    visitclose: { right: 'ywhf_hfwb', at: [8], does: '回访完毕', run: forward },
    shut: {
      ...{ right: 'shgb_shgb', at: [9], does: '审核关闭' },
      run: o => void (o.CurStatus = o.IsCancel ? 11 : 10),
    },
    cancel: {
      ...{ right: 'qx', at: [...open, 5], does: '取消' },
      run(o, c) {
        Object.assign(o, { IsCancel: true, CancelReason: c.params.CancelReason ?? '', FinishTime: stamp() })
        o.CurStatus = exists(c.db, 9) ? 9 : 11
      },
    },
    return: {
      ...{ right: ['gdcl_td', 'fwbj_td', 'xpjc_td'], at: [0, 1, 3, 31], does: '退单' },
      run(o, c) {
        assign(o, c, [], [])
        Object.assign(o, { IsReturn: true, ReturnReason: c.params.ReturnReason ?? '', CurStatus: 2 })
      },
    },
    reject: {
      ...{ right: 'bh', at: [1, 2, 3, 5, 6, 7, 8, 9, 10], does: '驳回' },
      run(o, c) {
        const to = blank(c.params.RejectTo)
          ? neighbour(c.db, kind, Number(o.CurStatus), -1)
          : Number(Object.keys(names).find(code => names[code] === c.params.RejectTo) ?? refuse('请选择驳回环节！'))
        if (!exists(c.db, to) || kind.flow.indexOf(to) >= kind.flow.indexOf(Number(o.CurStatus)))
          refuse('不能驳回到该环节！')
        Object.assign(o, {
          IsReject: true,
          IsCancel: false,
          RejectReason: c.params.RejectReason ?? '',
          FinishTime: '',
          CurStatus: to,
        })
      },
    },
    ModifySubscribeTime: {
      ...{ right: 'xg_jbxx', does: '改约' },
      run(o, c) {
        const { subscribeTime: at, subChangeReason: SubChangeReason = '' } = c.params
        // an emptied time calls the appointment off
        const moment = blank(at) ? undefined : Date.parse(`${String(at).replace(' ', 'T')}+08:00`)
        if (Number.isNaN(moment)) refuse('请选择预约时间！')
        Object.assign(o, { SubscribeTime: moment ? stamp(moment) : '', SubChangeReason })
      },
    },
    modifyprogress: {
      ...{ right: 'gdcl_cl', does: '更新进度', one: true },
      run(o, c) {
        if (blank(c.params.ServiceProgressName)) refuse('请输入或选择处理进度！')
        o.ServiceProgressName = c.params.ServiceProgressName
      },
    },
    modifyremark: {
      right: 'xg_jbxx',
      does: '修改备注',
      one: true,
      run: (o, c) => void (o.Remark = c.params.Remark ?? ''),
    },
    'sign/create': {
      ...{ right: 'khqz_gl', does: '客户签字', one: true },
      run(o, c) {
        if (blank(c.params.customerSignId)) refuse('请先签字！')
        Object.assign(o, { CustomerSignId: c.params.customerSignId, CustomerSign: c.params.customerSign })
      },
    },
  }
}

export const orderSteps = kinds.map(kind =>
  operations({
    ...Object.fromEntries(
      Object.entries(steps(kind)).map(([name, s]) => [`${kind.api}/${name}`, step(kind, s, s.one)]),
    ),
    /** Technicians see their own orders in handling; dispatchers see all. List rows lack their machines and files. */
    [`${kind.api}/list`]: c => {
      const all = c.may([`${kind.right}ddpg_ll`, `${kind.right}sl`]) || !c.params.DataType
      return listOf(c, kind.api, { where: o => all || mine(o, c), show: o => without(o, 'Details', 'Attachments') })
    },
    [`${kind.api}/locationreport`]: c => report(c, kind),
    [`${kind.api}/getsimplewithoutrights`]: c => present(c, c.db.entity(kind.api)!, c.db.get(kind.api, c.params.gid)),
    [`${kind.api}bill/getbill`]: c => {
      const o = c.db.get(kind.api, c.params.gid)
      return {
        ...sheetOf(c.db, kind, o),
        Fault: o.Fault,
        CustomerSignId: o.CustomerSignId,
        CustomerSign: o.CustomerSign,
      }
    },
  }),
)

// ---------- dispatch sheets and sign-ins ----------

export const sheets = kinds.map(kind =>
  entity({
    path: `${kind.api}bill`,
    label: '派工单',
    search: ['BillId', 'TakeSteps'],
    rights: { modify: `${kind.right}pgd_xg`, del: `${kind.right}pgd_sc` },
    fields: ['BillGid', 'TakeSteps', 'StartTime', 'EndTime', 'Mileage', 'TrafficFee'],
  }),
)

/** The order's current sheet; the first look makes it. */
function sheetOf(db: Database, kind: Kind, o: Rec): Rec {
  const path = `${kind.api}bill`
  return (
    db.all(path).findLast(s => s.BillGid === o.Gid) ??
    db.add(path, {
      ...{
        BillGid: o.Gid,
        BillId: o.BillId,
        Technician: o.Technician,
        Collaborator: o.Collaborator,
        TakeSteps: o.TakeSteps ?? '',
      },
      ...{ TroubleReasonName: o.TroubleReasonName ?? '', ServiceProgressName: o.ServiceProgressName ?? '' },
      ...{ ItemRecordCount: 0, MaterialRecordCount: 0, TroubleReasonAttachmentsList: [], TakeStepsAttachmentsList: [] },
    })
  )
}

export const legwork = entity({
  path: 'legwork',
  label: '签到记录',
  search: ['CreateMemberName'],
  fields: ['TargetEntityType', 'TargetEntityGId', 'TargetEntityId', 'Location', 'Coordinate'],
})

/** Signs the user in on the site of an order. */
function report(c: Context, kind: Kind) {
  const o = c.db.get(kind.api, c.params.Gid)
  if (blank(c.params.Coordinate)) refuse('请先获取位置！')
  c.db.add('legwork', {
    ...{ TargetEntityType: kind.entity, TargetEntityId: o.Id, TargetEntityGId: o.Gid },
    ...{ Location: c.params.Address, Coordinate: c.params.Coordinate, CreateMemberName: c.account.MemberName },
  })
}

export const orderLookups = operations({
  'service/getlastrepair'(c) {
    const limit = Date.now() - Number(c.db.team.SystemSet.RepairDayIsRepair) * 86_400_000
    const last = c.db
      .all('service')
      .find(
        o =>
          !blank(o.ProductSn1) &&
          o.ProductSn1 === c.params.productSn &&
          o.FinishTime &&
          Date.parse(o.FinishTime + 'Z') > limit,
      )
    return { IsRepair: !!last, RepairBillId: last?.BillId ?? '' }
  },
  'service/getcustomermember'(c) {
    const { WarrantyId, WarrantyName } = c.db.get('service', c.params.BillGid)
    return {
      WarrantyId,
      WarrantyName,
      WarrantyChargeAttr: WarrantyName === '保内' ? 1 : WarrantyName === '维保合同' ? 3 : 2,
    }
  },
})

// ---------- sample orders ----------

const faults =
  '卡纸严重，无法连续打印 开机后风扇异响 制冷效果差，出风口滴水 压力上不去，频繁停机 门开到一半停住 电池报警，无法切换 画面黑屏 出水很小'.split(
    ' ',
  )

function samples(db: Database, kind: Kind): Rec[] {
  const devices = db.all('devicelist').filter(d => !d.IsStopUse)
  const technicians = db.all('member').filter(m => m.bTechnician && !m.CurStatus)
  const steps = [...kind.flow.filter(s => exists(db, s)), 31, 11]
  // enough in every step for a list, and two pages of finished ones
  const statuses = [...steps.flatMap(s => many(s === 3 || s === 2 ? 24 : 7, () => s)), ...many(20, () => 10)]
  return statuses.map((CurStatus, i) => {
    const d = pick(devices, i * 7)
    const person = ({ Id, Name }: Rec) => ({ Id, Name })
    const TechnicianList = CurStatus < 3 ? [] : [person(i % 3 ? pick(technicians, i) : technicians[0])]
    const CollaboratorList = CurStatus < 3 || i % 3 ? [] : [person(pick(technicians, i + 3))]
    const done = CurStatus >= 5 && CurStatus < 31
    const age = CurStatus === 10 ? 10 + (i % 50) : done ? 3 + (i % 6) : i % 5
    const fees = done ? { MaterailFee: (i % 5) * 60, LaborFee: 50 + (i % 4) * 40 } : { MaterailFee: 0, LaborFee: 0 }
    return {
      ...without(
        d,
        'Id',
        'Gid',
        'CreateTime',
        'CreateMemberName',
        'IsStopUse',
        'CustomerClassId',
        'CustomerClassName',
        'WorkGid',
      ),
      ...{ DeviceId: d.Id, LinkManId: '', CusType: 2, CurStatus, TechnicianList, CollaboratorList },
      ...{ Technician: TechnicianList.map(t => t.Name).join(), Collaborator: CollaboratorList.map(t => t.Name).join() },
      BillId: `${kind.prefix}${date(-age).replaceAll('-', '')}${String(i + 1).padStart(4, '0')}`,
      ...{
        BillDate: time(-age, pick(['08:40', '09:25', '10:50', '14:05', '15:30'], i)),
        CreateTime: time(-age, '08:40'),
      },
      ...(kind === service
        ? {
            ServiceTypeName: pick(['上门维修', '上门维修', '保养', '送修'], i),
            TakeStyleName: pick(['电话', '微信', '厂家派单'], i),
          }
        : { InstallStyleName: pick(['上门安装', '指导安装'], i) }),
      ...{ ServiceLevelName: i % 9 ? '普通' : '加急', IsUrgent: i % 9 === 0, TimeLimit: 7, Point: 1 + (i % 4) },
      Fault: kind === service ? pick(faults, i) : `安装${d.ProductClassName} ${1 + (i % 3)} 台`,
      SubscribeTime: i % 3 ? '' : time(done ? -age + 1 : 1 - (i % 2), '14:30'),
      ...{ ServiceProgressName: CurStatus === 3 ? pick(['已联系客户', '已预约', '处理中', '待配件'], i) : '' },
      ...{
        TakeSteps: done ? '已更换配件并试机，运行正常' : '',
        TroubleReasonName: done ? '自然损耗' : '',
        FinishTime: done ? time(-age + 1, '16:20') : '',
      },
      ...{
        ...fees,
        SubscribePrice: i % 4 ? '' : 120,
        PreCharge: i % 6 ? '' : 50,
        AddFee: 0,
        PreMoney: 0,
        TotalOffer: 0,
      },
      ...{
        IsRepair: i % 11 === 5,
        IsReject: i % 13 === 6 && CurStatus === 3,
        IsReturn: false,
        IsCancel: CurStatus === 11,
      },
      ...{
        RejectReason: i % 13 === 6 ? '资料不全' : '',
        CancelReason: CurStatus === 11 ? '客户取消' : '',
        CustomerSignId: '',
        CustomerSign: '',
      },
      ...{
        OperatorName: pick(['林雪', '李晓燕', '黄丽娟'], i),
        DepartmentName: '客服中心',
        ProjectName: '',
        Remark: i % 8 ? '' : '客户要求上门前一小时电话联系',
      },
      ...{ SupplierId: '', Details: [], Attachments: [] },
    }
  })
}
