/*
 * Keeps customers, their contacts and their machines, and the follow-up work of the salesmen. The
 * seed rows of all three come from `samples`, which is computed from positions and not at random,
 * so that names, phones and numbers agree between the tables. A customer carries a copy of its
 * main contact: saving the customer updates that contact row, and saving a main contact writes
 * back to the customer. The operations at the end list customers, stop their follow-up or give
 * them to another salesman.
 */
import { classTree } from '../classes'
import { type Rec, entity, listOf, operations, refuse } from '../store'
import { blank, date, many, pick, same, time } from '../values'

/** Customers with their classes, contacts and machines. */

export const customerClass = classTree('customerclass', '客户分类', '分类名', [
  '企业客户: 制造企业 商贸物流',
  '公共机构: 学校 医院',
  '餐饮酒店',
  '个人客户',
])

/** Name and class; the district belongs to the address. */
const companies = `
城东印刷厂 制造企业|明德小学 学校|仁和社区医院 医院|江汉纺织集团 制造企业|盛源冷链物流 商贸物流|东湖宾馆 餐饮酒店|光谷精密模具厂 制造企业
第十五中学 学校|楚味轩酒楼 餐饮酒店|长江造纸厂 制造企业|南湖幼儿园 学校|华盛商贸城 商贸物流|青山热电公司 制造企业|同心口腔诊所 医院
汉口旧书店 个人客户|金色年华养老院 公共机构|武昌区档案馆 公共机构|宏达汽车配件厂 制造企业|阳光超市徐东店 商贸物流|云鹤咖啡馆 餐饮酒店
理工职业学院 学校|康宁骨科医院 医院|沌口电子装配厂 制造企业|万里货运站 商贸物流|梅苑社区服务中心 公共机构|晨光文具批发部 商贸物流
黄鹤楼茶社 餐饮酒店|新洲食品加工厂 制造企业|育才外国语学校 学校|瑞安宠物医院 医院|天河仓储中心 商贸物流|北湖律师事务所 企业客户
和平里物业公司 企业客户|兴业建材市场 商贸物流|江岸区图书馆 公共机构|鲁巷火锅城 餐饮酒店|方圆会计事务所 企业客户|卓越广告公司 企业客户
汉阳机械修造厂 制造企业|景明中学 学校|长青体检中心 医院|家和快捷酒店 餐饮酒店|刘振华 个人客户|陈桂兰 个人客户|吴家山老厂区 制造企业
`
  .trim()
  .split(/[|\n]/)
  .map(entry => entry.split(' '))

const surnames = '张王李刘陈杨黄赵周吴徐孙朱马胡郭林何高梁郑罗宋谢唐韩曹许邓萧'
const givenNames = '秀英 建华 志刚 丽 伟 敏 静 军 洋 勇 艳 杰 娟 涛 明 超 秀兰 霞 平 刚 桂英 玉兰 文博 晓东'.split(' ')
const districts = '洪山区 武昌区 江岸区 江汉区 硚口区 汉阳区 青山区 东西湖区'.split(' ')
const streets = '珞喻路 中山大道 解放大道 和平大道 建设大道 雄楚大道 鹦鹉大道 友谊大道 徐东大街 园林路'.split(' ')

/**
 * `i` is the customer and `n` the contact within it. The same pair gives the same person wherever
 * it is used. Even `n` get a mobile number, odd ones a landline.
 */
const contact = (i: number, n: number) => ({
  LinkMan: pick([...surnames], i * 7 + n * 11) + pick(givenNames, i * 5 + n * 3),
  Tel:
    n % 2
      ? `027-8${String(6_510_000 + i * 1373 + n * 17).slice(0, 7)}`
      : `139${String(71_000_000 + i * 12_347 + n * 531)}`,
})

/**
 * Customers have one, two or three contacts in turn. House numbers run from 12 to 491: index 1
 * gives 12 + 37 = 49. `AreaName` uses the same index as the district in the address, so the two
 * match.
 */
const samples = companies.map(([Name, CustomerClassName], i) => {
  const Adr = `武汉市${pick(districts, i)}${pick(streets, i * 3)}${12 + ((i * 37) % 480)}号`
  return { Name, CustomerClassName, Adr, AreaName: pick(districts, i), people: many(1 + (i % 3), n => contact(i, n)) }
})
/** Id of a customer's first contact. */
const firstContact = (i: number) => 1 + samples.slice(0, i).reduce((total, s) => total + s.people.length, 0)

/** The quick filters of the follow-up list. */
const followUps: Record<string, (r: Rec, mine: boolean) => boolean> = {
  我要跟进的: (_, mine) => mine,
  我当天要跟进的: (r, mine) => mine && r.NextTrackDate === date(),
  当天要跟进的: r => r.NextTrackDate === date(),
  // The blank test is needed because an empty text sorts before any date and would count as
  // overdue.
  过期未跟踪的: r => !blank(r.NextTrackDate) && r.NextTrackDate < date(),
  // Compares month and day only, so the year of birth plays no part.
  今日客户生日: r => !blank(r.Birthday) && r.Birthday.slice(5, 10) === date().slice(5),
  停用的客户: r => r.IsStopUse,
}

/**
 * One entity under two paths: the code here reads and changes rows through `customer` and lists
 * them through `customerlist`.
 */
export const customer = entity({
  path: ['customer', 'customerlist'],
  label: '客户',
  required: { Name: '客户名称' },
  search: ['Name', 'CustomerNo', 'LinkMan', 'Tel'],
  refs: {
    CustomerClass: 'customerclass',
    Seller: 'member',
    CustomerStatus: 'customerstatus',
    CustomerFrom: 'customerfrom',
    CustomerMember: 'customermember',
  },
  // kept on two pages, each with rights of its own
  rights: {
    create: ['kh_khda_xj', 'jc_khda_xj'],
    modify: ['kh_khda_xg', 'jc_khda_xg'],
    del: ['kh_khda_sc', 'jc_khda_sc'],
  },
  filters: {
    // Asks for the whole name, not for a part of it.
    CustomerName: (r, name) => r.Name === name,
    Tel: (r, tel) => same(r.Tel, tel),
    // Narrows the list only for true, given as a boolean or as text; any other value keeps the
    // row.
    IsShowTrack: (r, wanted) => String(wanted) !== 'true' || r.IsTrack,
    // An unknown `DataType` finds no filter, and the undefined result becomes true, so the row
    // stays. A plain false is kept as it is, because `??` replaces only null and undefined.
    DataType: (r, what, c) => followUps[what]?.(r, same(r.SellerId, c.account.MemberId)) ?? true,
  },
  fields: ['IsSysDefault', 'Email', 'Fax', 'Website', 'BankName', 'BankNo', 'TaxNo', 'LinkManId'],
  // `LinkManId` counts on the contacts being numbered from 1 in the order of `samples`. With one
  // and two contacts before it, the third customer's first contact is number 4.
  records: () =>
    samples.map(({ people, ...s }, i) => ({
      ...s,
      CustomerNo: `KH${String(i + 1).padStart(4, '0')}`,
      CusType: 2,
      LinkManId: firstContact(i),
      ...people[0],
      SellerName: pick(['高峰', '罗婷', '梁斌'], i),
      CustomerStatusName: pick(['成交客户', '重点客户', '意向客户', '潜在客户'], i),
      CustomerFromName: pick(['老客户介绍', '网络推广', '电话营销', '厂家推荐'], i * 3),
      CustomerMemberName: pick(['普通会员', '银卡', '金卡'], i),
      TrackQty: i % 5,
      IsTrack: i % 2 === 0,
      NextTrackDate: i % 2 ? '' : date((i % 7) - 3),
      Birthday: i % 9 ? '' : date(-9000 + i),
      LastTrackTime: i % 5 ? time(-(i % 12), '10:20') : '',
      TrackOperatorName: i % 5 ? pick(['罗婷', '梁斌'], i) : '',
      CreateTime: time(-i * 6 - 3, '11:05'),
      CreateMemberName: '李晓燕',
      Remark: i % 7 === 2 ? '进门需登记，请提前电话预约' : '',
      IsStopUse: i === samples.length - 1,
    })),
  // The two refusals carry codes of their own, so a caller can tell a name clash from a phone
  // clash and send the record again with the matching `Ignore` flag. Leaving out `old` keeps an
  // edited customer from clashing with itself.
  check(record, c, old) {
    const others = c.db.all('customer').filter(r => r !== old)
    if (!record.IgnoreDuplicateName && others.some(r => r.Name === record.Name))
      refuse(`已经存在名称为“${record.Name}”的客户！`, -20000120)
    // Customers without a phone number don't clash with each other.
    if (!record.IgnoreDuplicateMobile && !blank(record.Tel) && others.some(r => same(r.Tel, record.Tel)))
      refuse(`已经存在联系电话为“${record.Tel}”的客户！`, -20000121)
    if (blank(record.CustomerNo)) record.CustomerNo = `KH${String(others.length + 1).padStart(4, '0')}`
    record.CusType ||= 2
  },
  // Carries the contact details over to the main contact, or adds one if none is marked, and then
  // notes its id on the customer. Without a contact name nothing is touched.
  saved(record, c) {
    if (blank(record.LinkMan)) return
    const group = c.db.all('customerlistlinkman').filter(m => same(m.CustomerId, record.Id))
    const { LinkMan, Tel, Adr, Id } = record
    const main = group.find(m => m.IsBase) ?? c.db.add('customerlistlinkman', { CustomerId: Id, IsBase: true })
    Object.assign(main, { LinkMan, Tel, Adr })
    record.LinkManId = main.Id
  },
  removed(record, c) {
    if (c.db.all('devicelist').some(d => same(d.CustomerId, record.Id))) refuse('该客户已有机器档案，不能删除！')
  },
})

export const customerLinkMan = entity({
  path: 'customerlistlinkman',
  label: '客户联系人',
  required: { LinkMan: '联系人' },
  search: ['LinkMan', 'Tel'],
  refs: { Customer: { table: 'customer', gid: 'CustomerGid' } },
  rights: { create: 'kh_khda_xg', modify: 'kh_khda_xg', del: 'kh_khda_xg' },
  // This order has to stay that of `samples`, on which `firstContact` relies. The first person of
  // each customer is the main contact.
  records: () =>
    samples.flatMap(s =>
      s.people.map((person, n) => ({
        ...person,
        CustomerName: s.Name,
        Adr: s.Adr,
        IsBase: n === 0,
        Position: pick(['负责人', '设备科', '前台'], n),
      })),
    ),
  filters: { LinkMan: (r, text) => r.LinkMan.includes(text) },
  check(record, c) {
    // Either key will do, but one of them must be there; the id is then taken from the customer
    // that was found, so the row ends up with `CustomerId` in both cases.
    const of = record.CustomerId || record.CustomerGid || refuse('客户不能为空！')
    record.CustomerId = c.db.get('customer', of).Id
    c.db.follow(customerLinkMan.refs, record)
  },
  // A customer has one main contact: marking this one clears the others of the same customer and
  // copies its details to the customer. Other contacts change nothing outside their own row.
  saved(record, c) {
    if (!record.IsBase) return
    for (const m of c.db.all('customerlistlinkman'))
      if (m !== record && same(m.CustomerId, record.CustomerId)) m.IsBase = false
    const { LinkMan, Tel, Adr } = record
    c.db.change('customer', record.CustomerId, { LinkManId: record.Id, LinkMan, Tel, Adr })
  },
  // Otherwise the customer's `LinkManId` would point at a contact that is gone.
  removed(record) {
    if (record.IsBase) refuse('主联系人不能删除，请先指定其他主联系人！')
  },
})

/** Only factories have compressors, and nobody has a lift at home. */
function mayOwn(customerClass: string, productClass: string) {
  // The private customer is settled first; after that only the compressor depends on the class.
  if (customerClass === '个人客户') return ['打印机', '中央空调', '饮水设备'].includes(productClass)
  return customerClass === '制造企业' || productClass !== '空压机'
}

export const device = entity({
  path: 'devicelist',
  label: '机器档案',
  required: { CustomerId: '客户', ProductClassId: '品牌类别' },
  search: ['DeviceNo', 'ProductSn1', 'CustomerName', 'LinkMan'],
  refs: {
    Customer: { table: 'customer', gid: 'CustomerGid' },
    ProductBrand: 'productbrand',
    ProductClass: 'productclass',
    ProductModel: 'productmodel',
    Warranty: 'warranty',
    CustomerClass: 'customerclass',
  },
  rights: { create: 'kh_khda_xj', modify: 'kh_khda_xg', del: 'kh_khda_sc' },
  filters: {
    // An empty end date sorts before any day, so machines without one are left out explicitly.
    RepairWarrantyEnd: (d, day) => !blank(d.RepairWarrantyEnd) && d.RepairWarrantyEnd <= day,
    // The code must equal one of the three numbers in full.
    ProductSn: (d, code) => [d.ProductSn1, d.ProductSn2, d.DeviceNo].includes(code),
  },
  fields: [
    'GoodsId',
    'GoodsNo',
    'GoodsName',
    'GoodsSpec',
    'GoodsProductBrandName',
    'FactoryDate',
    'ProductAspectId',
    'ProductAccessoryId',
  ],
  records: db => {
    const models = db.all('productmodel').filter(m => !m.IsStopUse)
    return many(64, i => {
      const model = pick(models, i)
      // Goes once round all customers but the last, which is stopped, starting five further for
      // each machine. With 44 in the round, index 10 starts at 50 % 44 = 6.
      const inTurn = many(samples.length - 1, n => samples[(i * 5 + n) % (samples.length - 1)])
      // A factory may own any class and there are several in the round, so an owner is always
      // found, which the `!` relies on.
      const owner = inTurn.find(s => mayOwn(s.CustomerClassName, model.ProductClassName))!
      const WarrantyName = pick(['保外', '保内', '维保合同', '保外', '延保'], i)
      // The age is chosen so that the warranty's name fits its end date. Index 1 is 保内: bought 306
      // days ago with two years of cover, it has 424 days left. Index 0 is 保外: bought 800 days
      // ago, its cover ended 70 days ago.
      const bought = WarrantyName === '保内' ? -300 - i * 6 : -800 - i * 12
      return {
        DeviceNo: `JQ${String(i + 1).padStart(5, '0')}`,
        CustomerName: owner.Name,
        CustomerNo: `KH${String(samples.indexOf(owner) + 1).padStart(4, '0')}`,
        CustomerClassName: owner.CustomerClassName,
        LinkMan: owner.people[0].LinkMan,
        Tel: owner.people[0].Tel,
        Adr: owner.Adr,
        AreaId: '',
        AreaName: owner.AreaName,
        CustomerDept: owner.CustomerClassName === '个人客户' ? '' : pick(['行政部', '设备科', '后勤部', '一楼大厅'], i),
        UsePersonAdr: '',
        ProductBrandName: model.ProductBrandName,
        ProductClassName: model.ProductClassName,
        ProductModelName: model.Name,
        ProductSn1: `SN${date(bought - 40).replaceAll('-', '')}${String(317 + i * 7)}`,
        ProductSn2: '',
        WarrantyName,
        ProductAspect: '完好',
        BuyFrom: pick(['本公司', '厂家直销', '电商'], i),
        BuyInvoice: '',
        BuyDate: date(bought),
        RepairWarrantyEnd: date(bought + 365 * (WarrantyName === '延保' ? 5 : 2)),
        CreateTime: time(-i * 4 - 2, '15:40'),
        WorkGid: '',
        IsStopUse: i === 63,
      }
    })
  },
  // Serial numbers are unique, but machines without one may stand side by side. With 64 machines,
  // the next without a number becomes JQ00065.
  check(record, c, old) {
    const taken = c.db
      .all('devicelist')
      .some(d => d !== old && !blank(record.ProductSn1) && d.ProductSn1 === record.ProductSn1)
    if (taken) refuse(`序列号“${record.ProductSn1}”已存在！`)
    record.DeviceNo ||= `JQ${String(c.db.all('devicelist').length + 1).padStart(5, '0')}`
  },
})

export const customerOperations = operations({
  // asking for the stopped ones shows them
  'customerlist/list'(c) {
    // Spreading `false` adds nothing, so other lists keep the parameters as they came.
    const params = { ...c.params, ...(c.params.DataType === '停用的客户' && { IsShowStopUse: true }) }
    return listOf({ ...c, params }, 'customerlist')
  },
  'customerlist/closetrack'(c) {
    c.need('kh_khda_gbgj')
    // The date is cleared with the flag; otherwise the customer would still turn up among those
    // due or overdue.
    return [c.params.ids].flat().map(key => c.db.change('customer', key, { IsTrack: false, NextTrackDate: '' }))
  },
  /** Gives customers to another salesman. */
  'customerlist/distribute'(c) {
    c.need('kh_khda_fp')
    // Id and name are stored together: the filters for one's own customers compare the id, and the
    // name is there to show.
    const { Id: SellerId, Name: SellerName } = c.db.get('member', c.params.SellerId)
    return [c.params.ids].flat().map(key => c.db.change('customer', key, { SellerId, SellerName }))
  },
})
