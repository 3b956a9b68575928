/*
 * Describes the input forms of the catalogues as data: which fields each form has, in which list
 * they stand and which are required. The helpers from layout build the single fields, and layout
 * then numbers them by writing into the objects it is given. For that reason the shared forms and
 * fields here are functions that build new objects on each call. Two maps come out, keyed by
 * catalogue: one of forms written out in full, one of short forms for code tables.
 */
import { choice, day, field, flag, layout, money, note } from '../layout'

/** Forms of customers, staff, goods and the other catalogues. */

const party = (kind: string, classField: string) =>
  layout({
    TopList: [field('Name', '*名称'), field('CustomerNo', `${kind}编号`)],
    UpperList: [
      ...[
        choice(classField, `${kind}分类`),
        field('LinkMan', '联系人'),
        field('Tel', '联系电话'),
        field('Adr', '地址'),
      ],
      note('Remark', '备注'),
    ],
    CenterList: [field('BankName', '开户银行'), field('BankNo', '银行账号'), field('TaxNo', '税号')],
    UpperBottomList: [flag('IsStopUse', '停用')],
  })

/**
 * Unlike party, this form requires the contact and the telephone number. It is called once for
 * each of its two keys, so that they share no objects. The inner arrays only group the source and
 * are spread into one flat list, so numbering runs on across them: LinkMan is 1, CustomerClassId
 * 4, SellerId 5 and CustomerMemberId 8.
 */
const customer = () =>
  layout({
    TopList: [field('Name', '*客户名称'), field('CustomerNo', '客户编号')],
    UpperList: [
      ...[
        field('LinkMan', '*联系人'),
        field('Tel', '*联系电话'),
        field('Adr', '地址'),
        choice('CustomerClassId', '客户分类'),
      ],
      ...[choice('SellerId', '业务员'), choice('CustomerStatusId', '客户状态'), choice('CustomerFromId', '客户来源')],
      choice('CustomerMemberId', '会员级别'),
    ],
    CenterList: [
      ...[
        field('BankName', '开户银行'),
        field('BankNo', '银行账号'),
        field('TaxNo', '税号'),
        field('Email', '邮箱'),
        note('Remark', '备注'),
      ],
    ],
    UpperBottomList: [flag('IsTrack', '需要跟进'), flag('IsStopUse', '停用')],
  })

/**
 * The star never reaches the screen: field cuts it off and sets IsMust, so name('仓库名称') is a
 * required field titled 仓库名称.
 */
const name = (title: string) => field('Name', `*${title}`)
/**
 * Has to be a function. layout only numbers items that have no number yet, so a shared object
 * would keep the position from its first form: 1 in shippingstyle, although it stands fifth in
 * stocklist.
 */
const stopped = () => flag('IsStopUse', '停用')

/**
 * InputName is the key that is stored and FieldName the one that is shown. choice derives the
 * second by turning a final Id into Name, so UnitId shows UnitName. Where that does not fit,
 * FieldName is given outright: GoodsId shows GoodsNo, and CostMode, which does not end in Id,
 * shows CostModeName. In stocklist, the field called Array is an input for the sort order of
 * warehouses, not the item's own position of the same name. Tax rates are entered as fractions,
 * 0.13 for 13%, as the tip tells the user.
 */
export const catalogueLayouts = {
  customer: customer(),
  customerlist: customer(),
  supplier: party('厂商', 'SupplierClassId'),
  shippingstyle: layout({
    TopList: [name('名称')],
    UpperList: [field('LinkMan', '联系人'), field('Tel', '联系电话'), field('Adr', '地址'), note('Remark', '备注')],
    UpperBottomList: [stopped()],
  }),
  customerlistlinkman: layout({
    UpperList: [
      field('LinkMan', '*联系人'),
      field('Tel', '联系电话'),
      field('Adr', '地址'),
      field('Position', '职务'),
      flag('IsBase', '主联系人'),
    ],
  }),
  devicelist: layout({
    UpperList: [
      ...[
        choice('CustomerId', '*客户'),
        field('DeviceNo', '机器编号'),
        field('ProductSn1', '序列号'),
        choice('ProductBrandId', '品牌'),
      ],
      ...[
        choice('ProductClassId', '*品牌类别'),
        choice('ProductModelId', '品牌型号'),
        choice('WarrantyId', '保修情况'),
      ],
      ...[field('LinkMan', '使用人'), field('Tel', '联系电话'), field('Adr', '地址')],
    ],
    CenterList: [
      choice('GoodsId', '货品编号', { FieldName: 'GoodsNo' }),
      ...[
        field('GoodsName', '货品名称'),
        field('GoodsSpec', '货品规格'),
        field('ProductSn2', '序列号2'),
        field('CustomerDept', '使用部门'),
      ],
      ...[
        field('BuyFrom', '购买商家'),
        field('BuyInvoice', '购买发票'),
        day('BuyDate', '购买日期'),
        day('RepairWarrantyEnd', '维保截至'),
      ],
      ...[note('Remark', '备注'), stopped()],
    ],
  }),
  goods: layout({
    TopList: [field('Name', '*货品名称'), field('GoodsNo', '货品编号')],
    UpperList: [
      ...[
        field('Spec', '规格'),
        field('BarCode', '条码'),
        choice('GoodsClassId', '货品分类'),
        choice('UnitId', '*计量单位'),
      ],
      ...[
        field('Attr', '属性', 'select'),
        choice('ProductBrandId', '品牌'),
        money('PriceCost', '参考进货价'),
        money('PriceDetail', '参考出库价'),
      ],
    ],
    CenterList: [
      ...[
        money('PriceInner', '内部价'),
        money('PriceWholesale1', '预设价1'),
        money('PriceWholesale2', '预设价2'),
        money('PriceWholesale3', '预设价3'),
      ],
      field('CostMode', '成本核算方式', 'select', { FieldName: 'CostModeName' }),
      field('WarrantyPeriodUnitName', '保修期'),
      note('Remark', '备注'),
    ],
    UpperBottomList: [flag('EnableStockInBatchWithExpired', '批次及保质期管理'), stopped()],
  }),
  member: layout({
    TopList: [field('Name', '*姓名'), field('MemberNo', '员工编号')],
    UpperList: [
      ...[
        field('Mobile', '*手机号码'),
        field('Sex', '性别', 'select'),
        choice('DepartmentId', '部门'),
        choice('PositionId', '岗位'),
      ],
      ...[choice('ReportToId', '直属主管'), field('CurStatus', '状态', 'select', { FieldName: 'CurStatusName' })],
    ],
    CenterList: [
      field('IdCard', '身份证号'),
      day('Birthday', '出生日期'),
      day('EntryDate', '入职日期'),
      field('Adr', '住址'),
      note('Remark', '备注'),
    ],
    UpperBottomList: [flag('bTechnician', '技术员')],
  }),
  productmodel: layout({
    UpperList: [
      ...[
        name('型号名称'),
        choice('ProductBrandId', '*品牌'),
        choice('ProductClassId', '*品牌类别'),
        money('Point', '业绩点'),
      ],
      ...[field('TimeLimit', '时限(天)', 'int'), stopped()],
    ],
  }),
  stocklist: layout({
    UpperList: [
      name('仓库名称'),
      field('StockAttr', '属性', 'select', { FieldName: 'StockAttrName' }),
      field('Array', '排序', 'int'),
      note('Remark', '备注'),
      stopped(),
    ],
  }),
  accountlist: layout({
    UpperList: [
      name('账户名称'),
      field('BankName', '开户银行'),
      field('BankNo', '银行账号'),
      note('Remark', '备注'),
      stopped(),
    ],
  }),
  taxratelist: layout({
    UpperList: [
      name('名称'),
      money('TaxRate', '*税率', { InputTips: '如0.13表示13%' }),
      flag('IsDefault', '默认'),
      stopped(),
    ],
  }),
  chargeitem: layout({
    UpperList: [
      name('名称'),
      field('ItemType', '*类型', 'select', { FieldName: 'ItemTypeName' }),
      note('Remark', '备注'),
      stopped(),
    ],
  }),
  project: layout({
    UpperList: [
      ...[
        field('ProjectNo', '项目编号'),
        name('项目名称'),
        choice('ProjectTypeId', '项目类型'),
        choice('ManagerId', '项目负责人'),
      ],
      ...[day('StartDate', '开始日期'), day('EndDate', '结束日期'), note('Remark', '备注')],
    ],
  }),
}

/**
 * Catalogues that need no more than a name and the stop flag, separated by single spaces. Each
 * piece of the string but the last must end in a space, or two names would fuse: dispatchreason
 * and goodsgone would become one key, and both forms would be missing.
 */
const plain =
  'servicetype servicelevel takestyle installstyle troublereason teststate qualitystate offeritem rejectreason cancelreason dispatchreason ' +
  'goodsgone warranty productbrand productclass productaspect productaccessory customerstatus customerfrom customermember trackstyle ' +
  'tracktype unit stockloc instockreason outstockreason chargemode invoiceclass projecttype position dictype workshift'

/**
 * Extra fields go between the name and the stop flag, which thus stays last. Without extras the
 * two are numbered 1 and 2; with one, as in troublelist, the name is 1, ProductClassId 2 and the
 * flag 3.
 */
const entry = (...more: ReturnType<typeof field>[]) => layout({ UpperList: [name('名称'), ...more, stopped()] })

/** Code tables: a name, what the entry belongs to, stopped or not. */
export const codeTableLayouts = {
  ...Object.fromEntries(plain.split(' ').map(path => [path, entry()])),
  serviceprogress: entry(field('BillType', '*业务类型', 'select', { FieldName: 'BillTypeName' })),
  attachtype: entry(field('BillType', '*业务类型', 'select', { FieldName: 'BillTypeName' })),
  troublelist: entry(choice('ProductClassId', '品牌类别')),
  contracttype: entry(field('Ascription', '*归属', 'select')),
  datadic: entry(choice('DicTypeId', '*字典类型')),
  deductreason: entry(field('ReasonType', '*奖惩类型', 'select')),
}
