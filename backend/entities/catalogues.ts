/*
 * Declares the reference lists that bills and other records choose from, each with a `records`
 * function that makes its first rows. Seed rows cite classes, brands and product classes by name,
 * so a spelling used here has to agree with the tree or table that defines it. Where a list has
 * rules of its own, they sit in hooks: `check` completes or refuses a record before it is kept,
 * `saved` brings the other rows into line, and `removed` can stop a deletion. In `check`, `old` is
 * the stored row on an edit, which lets a record pass the test against its own name or number.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { classTree } from '../classes'
import { entity, refuse } from '../store'
import { blank, many, pick, same } from '../values'

/** Suppliers, carriers, accounts, charge items, tax rates, product models and service items. */

export const supplierClass = classTree('supplierclass', '厂商分类', '分类名', [
  '设备厂家',
  '配件供应商: 本地配件 外地配件',
  '材料商',
  '外协服务商',
])

/**
 * Split on any whitespace, so the line break inside the text is one more separator. Position
 * matters: the first seven become equipment makers and the last is the stopped supplier.
 */
const suppliers =
  `远川办公设备 海岳电梯 天衡空调 科晟压缩机 明锐电源 精工達安防 博朗达影像 华越五金 汉正街电子 广埠屯配件 江城制冷配件 三环轴承
鑫源铜管 顺达电线电缆 楚天滤材 恒信电池 长虹桥紧固件 众诚外协维修 快修帮服务 万通电梯配件 东盛油品 联创线材 佳联耗材 老街标准件`.split(
    /\s+/,
  )

export const supplier = entity({
  path: 'supplier',
  label: '厂商',
  required: { Name: '厂商名称' },
  search: ['Name', 'CustomerNo', 'LinkMan', 'Tel'],
  refs: { SupplierClass: 'supplierclass' },
  rights: { create: 'jc_wlcs_xj', modify: 'jc_wlcs_xg', del: 'jc_wlcs_sc' },
  fields: ['BankName', 'BankNo', 'TaxNo', 'Email'],
  // Indexes 0 to 6 get the class 设备厂家, the later ones take turns through four other classes.
  // Numbers count from one: index 0 becomes CS001.
  records: () =>
    suppliers.map((Name, i) => ({
      Name,
      CustomerNo: `CS${String(i + 1).padStart(3, '0')}`,
      SupplierClassName: i < 7 ? '设备厂家' : pick(['本地配件', '外地配件', '材料商', '外协服务商'], i),
      CusType: 1,
      LinkManId: '',
      LinkMan: pick(['钱经理', '方小姐', '石先生', '姚主任', '邹师傅'], i),
      Tel: `136${String(27_100_000 + i * 8713)}`,
      Adr: pick(
        [
          '武汉市江汉区汉正街 88 号',
          '广州市白云区机场路 12 号',
          '武汉市洪山区广埠屯电脑城',
          '苏州市工业园区星湖街 6 号',
        ],
        i,
      ),
      IsStopUse: i === suppliers.length - 1,
    })),
  // Two suppliers may not share a name; `s !== old` leaves out the row being edited. A missing
  // number is made from the row count, so 24 rows give CS025, while a number that was entered
  // stays.
  check(record, c, old) {
    if (c.db.all('supplier').some(s => s !== old && s.Name === record.Name)) refuse(`厂商“${record.Name}”已存在！`)
    record.CustomerNo ||= `CS${String(c.db.all('supplier').length + 1).padStart(3, '0')}`
    record.CusType ||= 1
  },
})

export const shippingStyle = entity({
  path: 'shippingstyle',
  label: '货运公司',
  required: { Name: '名称' },
  search: ['Name', 'LinkMan', 'Tel'],
  rights: { create: 'jc_hygs_xj', modify: 'jc_hygs_xg', del: 'jc_hygs_sc' },
  fields: ['Adr', 'CustomerNo'],
  // The third argument of `map` is the list itself, which marks index 6 of 7 as stopped without a
  // separate constant.
  records: () =>
    ['捷达快运', '江城速递', '顺路物流', '同城闪送', '公司自送', '客户自提', '长途客运带货'].map((Name, i, all) => ({
      Name,
      LinkMan: pick(['小蔡', '老熊', '丁姐'], i),
      Tel: `135${String(54_200_000 + i * 3391)}`,
      IsStopUse: i === all.length - 1,
    })),
})

export const account = entity({
  path: 'accountlist',
  label: '收支账户',
  required: { Name: '账户名称' },
  search: ['Name'],
  rights: rightCodes.account,
  fields: ['BankName', 'BankNo'],
  // The stopped account is also the one seeded with a zero balance, so `removed` would let go of
  // that row and refuse the others.
  records: () => [
    { Name: '现金', Money: 12_680.5 },
    { Name: '微信收款', Money: 38_214 },
    { Name: '支付宝', Money: 9_406.3 },
    { Name: '基本户 工行 6688', Money: 486_200 },
    { Name: '一般户 招行 1024', Money: 120_000 },
    { Name: '江北分公司备用金', Money: 5_000 },
    { Name: '旧农行户', Money: 0, IsStopUse: true },
  ],
  // A balance of either sign blocks the deletion; zero or a missing amount lets it through.
  removed(r) {
    if (r.Money) refuse('账户还有余额，不能删除！')
  },
})

/**
 * Income names come first, then expenses. The cast keeps each pair a tuple instead of a plain
 * string array. The last expense ends up stopped.
 */
const chargeItems: [string, string][] = [
  ...'服务收入 配件销售 设备租金 废品变卖 利息收入 厂家补贴 培训收入 旧机回收'
    .split(' ')
    .map(n => [n, '收入'] as [string, string]),
  ...'差旅费 交通费 办公费 招待费 房租 水电费 工资 维修外协费 快递费 通讯费 车辆保险 培训费 劳保用品 传呼费'
    .split(' ')
    .map(n => [n, '支出'] as [string, string]),
]

export const chargeItem = entity({
  path: 'chargeitem',
  label: '费用项目',
  required: { Name: '名称', ItemType: '类型' },
  search: ['Name'],
  rights: rightCodes.chargeItem,
  // 0 income, 1 expense
  records: () =>
    chargeItems.map(([Name, ItemTypeName], i) => ({
      Name,
      ItemType: ItemTypeName === '收入' ? 0 : 1,
      ItemTypeName,
      IsStopUse: i === chargeItems.length - 1,
    })),
  // `ItemTypeName` is derived from `ItemType` again on each check, so a name sent along is
  // overwritten and the two can't disagree. Whatever doesn't match 0 counts as an expense.
  check(record) {
    record.ItemTypeName = same(record.ItemType, 0) ? '收入' : '支出'
  },
})

export const taxRate = entity({
  path: 'taxratelist',
  label: '税率',
  required: { Name: '名称', TaxRate: '税率' },
  search: ['Name'],
  rights: rightCodes.taxRate,
  // Rates are fractions: 13% is 0.13. The spread comes after `IsDefault: false`, so a row's own
  // flag wins, and just the 6% row starts as the default.
  records: () =>
    [
      { Name: '免税', TaxRate: 0 },
      { Name: '小规模 1%', TaxRate: 0.01 },
      { Name: '小规模 3%', TaxRate: 0.03 },
      { Name: '服务 6%', TaxRate: 0.06, IsDefault: true },
      { Name: '安装 9%', TaxRate: 0.09 },
      { Name: '货物 13%', TaxRate: 0.13 },
      { Name: '旧税率 17%', TaxRate: 0.17, IsStopUse: true },
    ].map(rate => ({ IsDefault: false, ...rate })),
  // Converts before storing, so the text "0.06" is kept as the number 0.06. The negated test also
  // catches NaN, for which both comparisons are false: "6%" is refused, and so is 6, while 0
  // passes and 1 does not.
  check(record) {
    const rate = Number(record.TaxRate)
    if (!(rate >= 0 && rate < 1)) refuse('税率必须是 0 到 1 之间的小数！')
    record.TaxRate = rate
  },
  // Keeps at most one default: saving a default rate clears the flag on the other rows. The
  // comparison is by identity, so `record` has to be the stored row; with a copy, no row would
  // stay the default. Saving a rate without the flag changes nothing here.
  saved(record, c) {
    if (record.IsDefault) for (const r of c.db.all('taxratelist')) r.IsDefault = r === record
  },
})

/**
 * The third part holds model names separated by spaces, 24 in all. The last one, BL-2000, becomes
 * the stopped model.
 */
const models: [brand: string, productClass: string, names: string][] = [
  ['远川', '打印机', 'YC-2300 YC-2300DN YC-3500'],
  ['远川', '复印机', 'YC-C520'],
  ['海岳', '复印机', 'HY-880 HY-880i'],
  ['海岳', '电梯', 'HY-E630 HY-E1000'],
  ['博朗达', '打印机', 'BL-C7 BL-M3'],
  ['天衡', '中央空调', 'TH-35 TH-72 TH-120W'],
  ['科晟', '空压机', 'KS-11A KS-22A KS-37V'],
  ['明锐', 'UPS电源', 'MR-3K MR-10K'],
  ['明锐', '饮水设备', 'MR-60L MR-120L'],
  ['精工達', '监控设备', 'JG-400W JG-NVR16'],
  ['华越', '打印机', 'HV-58'],
  ['博朗达', '复印机', 'BL-2000'],
]

const modelRight = rightCodes.productModel.create

export const productModel = entity({
  path: 'productmodel',
  label: '品牌型号',
  required: { Name: '型号名称', ProductBrandId: '品牌', ProductClassId: '品牌类别' },
  search: ['Name'],
  refs: { ProductBrand: 'productbrand', ProductClass: 'productclass' },
  // whoever may create models is offered to change and delete them
  rights: { create: modelRight, modify: modelRight, del: modelRight },
  records: () => {
    // Expands all groups first, so that the index below runs over the whole list and not within a
    // group. YC-C520 is the fourth model, index 3, and gets `Point` 4; the last of the list can
    // then be told by its index.
    const all = models.flatMap(([ProductBrandName, ProductClassName, names]) =>
      names.split(' ').map(Name => ({ Name, ProductBrandName, ProductClassName })),
    )
    return all.map((m, i) => ({
      ...m,
      Point: 1 + (i % 5),
      TimeLimit: pick([3, 5, 7], i),
      IsStopUse: i === all.length - 1,
    }))
  },
})

/**
 * Words after a colon are children of the class before it. The second column of `serviceItems`
 * cites these names, either a child or a class without children.
 */
export const serviceItemClass = classTree('serviceitemclass', '服务项目分类', '分类名', [
  '维修: 办公设备维修 工业设备维修',
  '安装',
  '保养清洗',
  '上门与检测',
])

/** Name, class, product class, out-of-warranty and in-warranty price, commission (with "%" a ratio). */
const serviceItems = `
上门检测费|上门与检测||50|30|20
远程调试|上门与检测||40|20|15
加急上门|上门与检测||100|60|50
更换硒鼓|办公设备维修|打印机|30|20|10
更换定影组件|办公设备维修|打印机|120|80|30%
清洁扫描组件|办公设备维修|复印机|80|50|25
更换感光鼓|办公设备维修|复印机|100|70|30%
主板维修|办公设备维修|复印机|260|180|25%
空调加氟|工业设备维修|中央空调|180|120|20%
更换压缩机|工业设备维修|中央空调|450|320|25%
空调主板维修|工业设备维修|中央空调|220|150|25%
空压机换油|工业设备维修|空压机|150|100|40
更换油分|工业设备维修|空压机|200|140|50
电梯门机调整|工业设备维修|电梯|300|220|20%
更换蓄电池|工业设备维修|UPS电源|120|80|30
空调安装 3P 以下|安装|中央空调|300|260|80
空调安装 5P 以上|安装|中央空调|600|520|150
监控点位安装|安装|监控设备|80|60|25
网络布线 每点|安装|监控设备|60|50|20
净饮机安装|安装|饮水设备|150|120|40
空调深度清洗|保养清洗|中央空调|120|90|30%
打印机保养|保养清洗|打印机|60|40|20
空压机季度保养|保养清洗|空压机|380|300|20%
更换滤芯|保养清洗|饮水设备|40|30|10
传真机维修|办公设备维修|传真机|50|30|10
`
  .trim()
  .split('\n')
  .map(line => line.split('|'))

export const serviceItem = entity({
  path: 'serviceitemlist',
  label: '服务项目',
  required: { Name: '项目名称' },
  search: ['Name', 'ItemNo'],
  refs: { ServiceItemClass: 'serviceitemclass', ProductClass: 'productclass' },
  rights: rightCodes.serviceItem,
  fields: ['ProductBrandId', 'ProductBrandName', 'ServiceItemName'],
  filters: { ItemNoOrName: (r, text) => [r.ItemNo, r.Name].some(value => String(value).includes(text)) },
  // The last column holds the commission. "30%" gives type 2 and 0.3, since `parseFloat` stops at
  // the percent sign; "20" gives type 1 and the amount 20. An empty third column leaves the item
  // without a product class.
  records: () =>
    serviceItems.map(([Name, ServiceItemClassName, ProductClassName, price, warranty, deduct], i) => ({
      ItemNo: `FW${String(i + 1).padStart(3, '0')}`,
      IsSysDefault: false,
      Name,
      ServiceItemClassName,
      ProductClassName,
      Price: Number(price),
      WarrantyPrice: Number(warranty),
      RoyaltyType: deduct.endsWith('%') ? '2' : '1',
      RoyaltyTypeName: deduct.endsWith('%') ? '提成比例' : '提成金额',
      TecDeduct: deduct.endsWith('%') ? parseFloat(deduct) / 100 : Number(deduct),
      IsStopUse: i === serviceItems.length - 1,
    })),
  // An ordinary item must bring its own number. A system item may leave it out and gets one from
  // the row count: 25 rows give FW026.
  check(record, c, old) {
    if (!record.IsSysDefault && blank(record.ItemNo)) refuse('项目编号不能为空！')
    if (blank(record.ItemNo)) record.ItemNo = `FW${String(c.db.all('serviceitemlist').length + 1).padStart(3, '0')}`
    // Tested after the number has been filled in, so that a generated number is compared with the
    // existing ones too.
    if (c.db.all('serviceitemlist').some(s => s !== old && s.ItemNo === record.ItemNo))
      refuse(`项目编号“${record.ItemNo}”已存在！`)
  },
})

export const workShift = entity({
  path: 'workshift',
  label: '作息班次',
  required: { Name: '班次名称' },
  search: ['Name'],
  rights: rightCodes.baseInfo,
  // The count has to match the length of the list; a larger one would make shifts without a name.
  records: () => many(3, i => ({ Name: ['白班 9:00-18:00', '早班 7:30-15:30', '夜班 18:00-2:00'][i] })),
})
