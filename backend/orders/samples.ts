import { picture } from '../files'
import type { Database, Rec } from '../store'
import { date, many, pick, time, without } from '../values'
import { type Kind, exists, service } from './kinds'
import { sampleFees } from './lines'

const faults =
  '卡纸严重，无法连续打印 开机后风扇异响 制冷效果差，出风口滴水 压力上不去，频繁停机 门开到一半停住 电池报警，无法切换 画面黑屏 出水很小'.split(
    ' ',
  )

/** One machine of an order with several. */
const line = (db: Database, device: Rec, n: number) =>
  db.lineKeys({
    ...without(device, 'Id', 'Gid', 'CreateTime', 'CreateMemberName', 'IsStopUse', 'WorkGid'),
    DeviceId: device.Id,
    Fault: pick(faults, n),
    TimeLimit: 7,
    Point: 1,
    IsRepair: false,
  })

const photo = (n: number, what: string) => ({
  Id: 90_000 + n,
  FileName: `${what}.jpg`,
  Extension: '.jpg',
  DownloadUrl: picture(what),
})

export function samples(db: Database, kind: Kind): Rec[] {
  const devices = db.all('devicelist').filter(d => !d.IsStopUse)
  const technicians = db.all('member').filter(m => m.bTechnician && !m.CurStatus)
  const steps = [...kind.flow.filter(s => exists(db, s)), ...(kind === service ? [31] : []), 11]
  // enough in every step for a list, and two pages of finished ones
  const statuses = [...steps.flatMap(s => many(s === 3 || s === 2 ? 24 : 7, () => s)), ...many(20, () => 10)]
  return statuses.map((CurStatus, i) => {
    const d = pick(devices, i * 7)
    const person = ({ Id, Name }: Rec) => ({ Id, Name })
    const TechnicianList = CurStatus < 3 ? [] : [person(i % 3 ? pick(technicians, i) : technicians[0])]
    const CollaboratorList = CurStatus < 3 || i % 3 ? [] : [person(pick(technicians, i + 3))]
    const done = CurStatus >= 5 && CurStatus < 31
    const age = CurStatus === 10 ? 10 + (i % 50) : done ? 3 + (i % 6) : i % 5
    const isHandled = done || (CurStatus === 3 && i % 2 === 0)
    const { MaterailFee, LaborFee } = isHandled ? sampleFees(db, i) : { MaterailFee: 0, LaborFee: 0 }
    const fees = { MaterailFee, LaborFee, Total: MaterailFee + LaborFee }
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
      DeviceId: d.Id,
      LinkManId: '',
      CusType: 2,
      CurStatus,
      TechnicianList,
      CollaboratorList,
      Technician: TechnicianList.map(t => t.Name).join(),
      Collaborator: CollaboratorList.map(t => t.Name).join(),
      BillId: `${kind.prefix}${date(-age).replaceAll('-', '')}${String(i + 1).padStart(4, '0')}`,
      BillDate: time(-age, pick(['08:40', '09:25', '10:50', '14:05', '15:30'], i)),
      CreateTime: time(-age, '08:40'),
      ...(kind === service
        ? {
            ServiceTypeName: pick(['上门维修', '上门维修', '保养', '送修'], i),
            TakeStyleName: pick(['电话', '微信', '厂家派单'], i),
          }
        : { InstallStyleName: pick(['上门安装', '指导安装'], i) }),
      ServiceLevelName: i % 9 ? '普通' : '加急',
      IsUrgent: i % 9 === 0,
      TimeLimit: 7,
      Point: 1 + (i % 4),
      Fault: kind === service ? pick(faults, i) : `安装${d.ProductClassName} ${1 + (i % 3)} 台`,
      SubscribeTime: i % 3 ? '' : time(done ? -age + 1 : 1 - (i % 2), '14:30'),
      ServiceProgressName: CurStatus === 3 ? pick(['已联系客户', '已预约', '处理中', '待配件'], i) : '',
      TakeSteps: done ? '已更换配件并试机，运行正常' : '',
      TroubleReasonName: done ? '自然损耗' : '',
      FinishTime: done ? time(-age + 1, '16:20') : '',
      ...fees,
      SubscribePrice: i % 4 ? '' : 120,
      PreCharge: i % 6 ? '' : 50,
      AddFee: 0,
      PreMoney: 0,
      TotalOffer: 0,
      IsRepair: i % 11 === 5,
      IsReject: i % 13 === 6 && CurStatus === 3,
      IsReturn: false,
      IsCancel: CurStatus === 11,
      IsPosted: done && i % 3 === 0,
      RejectReason: i % 13 === 6 ? '资料不全' : '',
      CancelReason: CurStatus === 11 ? '客户取消' : '',
      CustomerSignId: '',
      CustomerSign: '',
      OperatorName: pick(['林雪', '李晓燕', '黄丽娟'], i),
      DepartmentName: '客服中心',
      ProjectName: '',
      Remark: i % 8 ? '' : '客户要求上门前一小时电话联系',
      SupplierId: '',
      Coordinates: i % 7 ? `114.${330 + i},30.${520 + i}` : '',
      Details: i % 12 === 7 ? many(3, n => line(db, pick(devices, i * 7 + n), n)) : [],
      Attachments: many(i % 3, n => photo(i * 3 + n, pick(['铭牌', '现场'], n))),
    }
  })
}
