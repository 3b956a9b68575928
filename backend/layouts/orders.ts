/*
 * Builds the forms for accepting and viewing service and installation orders, for their material
 * lines and for the service sheet. Service and install spread the same groups for customer,
 * machine, goods and times, so a change to one of these shows in four forms.
 */
import { choice, field, flag, layout, linkMan, moment, money, note } from '../layout'

/** Forms of service and installation orders, their dispatch sheets and material lines. */

const customer = () => [choice('CustomerClassId', '客户分类'), choice('CustomerId', '*客户'), linkMan('*联系人')]
const reach = () => [field('Tel', '联系电话'), field('Adr', '地址')]

const goods = () => [
  choice('GoodsId', '货品编号', { FieldName: 'GoodsNo' }),
  ...[field('GoodsName', '货品名称'), field('GoodsProductBrandName', '货品品牌'), field('GoodsSpec', '货品规格')],
]
/**
 * TimeLimit and Point use money although they are days and points. SupplierId is a plain field for
 * the maker's order number here, not the choice of a supplier as in the purchase forms.
 */
const machine = () => [
  ...[
    field('ProductSn1', '序列号'),
    choice('ProductBrandId', '品牌'),
    choice('ProductClassId', '*品牌类别'),
    choice('ProductModelId', '品牌型号'),
  ],
  ...[choice('WarrantyId', '保修情况'), choice('ProductAspectId', '外观'), choice('ProductAccessoryId', '随机附件')],
  ...[
    money('TimeLimit', '时限(天)'),
    money('Point', '业绩点'),
    field('SupplierId', '厂商单号'),
    field('BuyFrom', '购买商家'),
  ],
  flag('IsRepair', '返修'),
]
const when = () => [choice('ServiceLevelId', '服务级别'), moment('SubscribeTime', '预约时间')]
const money4Order = () => [money('SubscribePrice', '预报价'), money('PreCharge', '预收费')]
/** What only the view tells. */
const outcome = () => [
  ...[field('Technician', '主负责人'), field('Collaborator', '协作人')],
  ...[money('MaterailFee', '配件费'), money('LaborFee', '服务费'), money('AddFee', '附加费'), money('Total', '合计')],
]
/**
 * BillDate goes through moment here, whereas made in the stock documents uses day.
 */
const taken = () => [moment('BillDate', '*受理时间'), choice('OperatorId', '*受理人'), choice('DepartmentId', '部门')]

/**
 * The extra fields land between the advance charge and the project. Without an argument the spread
 * adds nothing, which is why serviceaccept lacks the people and fees that serviceview gets from
 * outcome.
 */
const service = (more: ReturnType<typeof outcome> = []) =>
  layout({
    UpperList: [choice('ServiceTypeId', '*服务类别'), choice('TakeStyleId', '受理方式'), ...customer(), ...reach()],
    CenterList: [...machine(), ...goods(), note('Fault', '*故障描述')],
    BottomList: when(),
    TopList: [...taken(), ...money4Order(), ...more, choice('ProjectId', '所属项目'), note('Remark', '备注')],
  })

/**
 * The people in charge are choices by id here, while the service view has them as plain name
 * fields.
 */
const install = () =>
  layout({
    UpperList: [choice('InstallStyleId', '*安装方式'), ...customer(), ...reach()],
    CenterList: [...machine(), ...goods(), note('Fault', '安装内容')],
    BottomList: when(),
    TopList: [
      choice('TechnicianIds', '主负责人', { FieldName: 'Technician' }),
      choice('CollaboratorIds', '协作人', { FieldName: 'Collaborator' }),
      ...[...taken(), ...money4Order(), choice('ProjectId', '所属项目'), note('Remark', '备注')],
    ],
  })

const material = () =>
  layout({
    UpperList: [
      ...[
        choice('GoodsId', '*货品', { FieldName: 'Name' }),
        choice('StockId', '仓库'),
        field('ChargeStyle', '*结算方式', 'select'),
      ],
      ...[money('Qty', '*数量'), money('Price', '*单价'), money('Dis', '*折扣'), money('Total', '*金额')],
      ...[
        money('TaxRate', '税率'),
        money('TaxAmount', '税额'),
        money('GoodsAmount', '含税金额'),
        field('Sn', '序列号'),
        note('Remark', '备注'),
      ],
    ],
  })

/**
 * Both install forms come from the same call without arguments, so their fields are equal; the
 * same holds for the two material forms.
 */
export const orderLayouts = {
  serviceaccept: service(),
  serviceview: service(outcome()),
  installaccept: install(),
  installview: install(),
  servicematerial: material(),
  installmaterial: material(),
  servicebill: layout({
    UpperList: [
      choice('TroubleReasonName', '故障原因'),
      choice('ServiceProgressName', '处理进度'),
      note('TakeSteps', '*处理措施/结果'),
      ...[moment('ArriveTime', '到达时间'), moment('FinishTime', '*完成时间')],
      ...[money('Mileage', '里程(公里)'), money('TrafficFee', '交通费'), note('Remark', '备注')],
    ],
  }),
}
