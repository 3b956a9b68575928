/*
 * Builds the small lookup tables that share one shape, a named entry that may be stopped. `table`
 * wraps `entity` with the common rights, search field and duplicate check, and both exported
 * arrays are made through it. `plainTables` unfolds the text in `tables`; `belongingTables` holds
 * entries tied to something else, such as a product class or a kind of bill. The tie is written
 * onto each row, and `belongsTo` lists the fields that can carry it, so a new kind of tie has to
 * be added there for the duplicate check to see it.
 */
import { rightCodes } from '../../src/common/rightCodes'
import { classTree } from '../classes'
import { type Entity, type Rec, entity, operations, refuse } from '../store'
import { same } from '../values'

/** The company's small lists of named entries; the last entry of each is stopped. */
const tables: Record<string, [label: string, entries: string]> = {
  servicetype: ['服务类别', '上门维修 送修 保养 巡检 远程支持 移机 培训'],
  servicelevel: ['服务级别', '普通 加急 特急 VIP 夜间'],
  takestyle: ['受理方式', '电话 微信 网站 上门 厂家派单 传真'],
  installstyle: ['安装方式', '上门安装 指导安装 委托安装 自行安装'],
  troublereason: ['故障原因', '自然损耗 操作不当 电压不稳 配件质量 环境潮湿 老化 其它'],
  teststate: ['检测状态', '已检测 待配件 无法修复 需返厂 检测中'],
  qualitystate: ['质检状态', '合格 不合格 让步接收 待复检'],
  offeritem: ['报价项目', '人工费 配件费 交通费 检测费 加急费 仓储费'],
  rejectreason: ['驳回原因', '资料不全 处理未完成 费用有误 客户不满意 重复开单'],
  cancelreason: ['取消原因', '客户取消 重复报修 已自行解决 超出服务范围 电话无人接听'],
  dispatchreason: ['分派原因', '就近安排 技术对口 客户指定 工作量均衡 临时顶班'],
  goodsgone: ['物品去向', '客户自取 快递寄回 上门送回 报废处理 暂存仓库'],
  warranty: ['保修情况', '保内 保外 延保 维保合同 二次返修'],
  productbrand: ['品牌', '远川 博朗达 海岳 精工達 科晟 明锐 天衡 华越 旧标'],
  productclass: ['品牌类别', '复印机 打印机 中央空调 空压机 电梯 UPS电源 监控设备 饮水设备 传真机'],
  productaspect: ['外观', '完好 轻微划痕 外壳破损 缺件 严重变形'],
  productaccessory: ['随机附件', '电源线 遥控器 说明书 数据线 保修卡 软盘'],
  customerstatus: ['客户状态', '潜在客户 意向客户 成交客户 重点客户 流失客户'],
  customerfrom: ['客户来源', '老客户介绍 网络推广 电话营销 展会 厂家推荐 报纸'],
  customermember: ['会员级别', '普通会员 银卡 金卡 钻石卡 体验卡'],
  trackstyle: ['跟进方式', '电话 上门拜访 微信 邮件 短信'],
  tracktype: ['跟进类别', '售前咨询 售后回访 合同续签 催款 节日问候'],
  unit: ['计量单位', '个 台 套 件 箱 盒 米 千克 瓶 卷 打'],
  stockloc: ['仓位', 'A-01-01 A-01-02 A-02-01 B-01-01 B-02-03 C-01-01 待检区 旧货架'],
  instockreason: ['入库原因', '采购入库 销售退货 其它入库 盘盈入库 退料入库 期初入库 赠送入库'],
  outstockreason: ['出库原因', '维修领用 销售出库 采购退货 其它出库 盘亏出库 样品出库'],
  chargemode: ['收款方式', '现金 微信 支付宝 银行转账 月结 支票'],
  invoiceclass: ['发票类别', '不开票 增值税普通发票 增值税专用发票 电子发票 收据'],
  projecttype: ['项目类型', '安装工程 改造工程 维保项目 弱电工程 临时项目'],
  position: [
    '岗位',
    '总经理 高级技术员 技术员 实习技术员 安装组长 安装工 调度员 客服文员 仓库管理员 会计 出纳 销售经理 业务员 司机',
  ],
  dictype: ['字典类型', '客户行业 设备用途 停用类型'],
}

/** Two entries may share a name when they belong to different things. */
const belongsTo = ['DicTypeId', 'BillType', 'ProductClassId', 'Ascription', 'ReasonType']

/**
 * `more` is spread last, so a key in it replaces the common setting as a whole. A `check` passed
 * that way would take the place of the duplicate check instead of adding to it.
 */
function table(path: string, label: string, records: Rec[], more: Partial<Entity> = {}): Entity {
  return entity({
    path,
    label,
    // Hands out fresh copies on each call, so a change to a returned row does not reach the
    // constants that this module holds.
    records: () => records.map(r => ({ ...r })),
    required: { Name: label },
    search: ['Name'],
    rights: rightCodes.baseInfo,
    // Refuses when the name and all the `belongsTo` fields agree with another row. 处理中 can
    // therefore stand under `BillType` 2 and again under 3. Rows of a plain table have none of
    // these fields, so there the name decides, which rests on `same` taking two missing values as
    // equal.
    check(record, c, old) {
      if (
        c.db
          .all(path)
          .some(r => r !== old && r.Name === record.Name && belongsTo.every(key => same(r[key], record[key])))
      )
        refuse(`${label}“${record.Name}”已存在！`)
    },
    ...more,
  })
}

/**
 * The key becomes the path and the text is split at single spaces, so an entry name can't contain
 * one. `servicelevel` gives five rows, of which 夜间, the last, is stopped.
 */
export const plainTables = Object.entries(tables).map(([path, [label, entries]]) => {
  const names = entries.split(' ')
  return table(
    path,
    label,
    names.map((Name, i) => ({ Name, IsStopUse: i === names.length - 1 })),
  )
})

/**
 * Used once for each of two bill types, which makes 14 rows from these seven steps. `show` takes
 * the type's name by index: 2 is 维修业务 and 3 is 安装业务.
 */
const progress = '已联系客户 已预约 在途 处理中 待配件 待客户确认 已完工'.split(' ')

/** Tables whose entries belong to something; pickers filter on it. */
export const belongingTables = [
  table(
    'serviceprogress',
    '处理进度',
    [2, 3].flatMap(BillType => progress.map(Name => ({ Name, BillType }))),
    { show: r => ({ BillTypeName: ['', '维修安装', '维修业务', '安装业务'][r.BillType] }) },
  ),
  table(
    'troublelist',
    '故障',
    [
      ...faults('复印机', '卡纸 复印有黑线 无法开机 扫描不清晰 硒鼓报警'),
      ...faults('打印机', '不进纸 打印空白 联机失败 色彩偏差'),
      ...faults('中央空调', '不制冷 漏水 噪音大 压缩机不启动 遥控失灵'),
      ...faults('空压机', '压力不足 高温停机 漏油'),
      ...faults('电梯', '开关门异常 平层不准 按键失灵'),
      ...faults('UPS电源', '电池鼓包 无输出 频繁报警'),
      ...faults('监控设备', '无图像 录像丢失'),
      { Name: '软驱损坏', IsStopUse: true },
    ],
    { refs: { ProductClass: 'productclass' } },
  ),
  table('contracttype', '合同类型', [
    ...contracts('服务合同', '全包维保 半包维保 单次服务'),
    ...contracts('采购合同', '年度框架 单批采购'),
    ...contracts('销售合同', '设备销售 耗材供货'),
  ]),
  table(
    'attachtype',
    '附件类型',
    [
      ...['故障照片', '完工照片', '现场环境', '客户签收单'].map(Name => ({ Name, BillType: 1 })),
      ...['安装前照片', '安装后照片', '验收单'].map(Name => ({ Name, BillType: 2 })),
    ],
    { show: r => ({ BillTypeName: ['', '服务单', '安装单'][r.BillType] }) },
  ),
  table(
    'datadic',
    '字典目录',
    [
      ...entries('客户行业', '制造业 教育 医疗 金融 政府机关 餐饮 物流'),
      ...entries('设备用途', '办公 生产 公共服务 备用'),
    ],
    { refs: { DicType: 'dictype' } },
  ),
  table('deductreason', '奖惩事由', [
    ...['客户表扬', '超额完成', '提出改进建议'].map(Name => ({ Name, ReasonType: '奖励' })),
    ...['迟到', '客户投诉', '超时未处理', '返修'].map(Name => ({ Name, ReasonType: '惩罚' })),
  ]),
]

/**
 * Declared as a function and not as a constant because `belongingTables` above calls it while the
 * module loads; only a hoisted declaration is ready by then. The same holds for the two helpers
 * below.
 */
function faults(ProductClassName: string, names: string) {
  return names.split(' ').map(Name => ({ Name, ProductClassName }))
}
/**
 * `Ascription` is plain text, not a reference. The seed rows of the service contracts look for
 * 服务合同 in it, so that spelling has to stay in step.
 */
function contracts(Ascription: string, names: string) {
  return names.split(' ').map(Name => ({ Name, Ascription }))
}
function entries(DicTypeName: string, names: string) {
  // The first argument has to be an entry of `dictype`, to which `datadic` refers.
  return names.split(' ').map(Name => ({ Name, DicTypeName }))
}

/**
 * 供电 and 控制板 become children of 电气故障; the other three classes have none.
 */
export const troubleClass = classTree('troubleclass', '故障分类', '分类名', [
  '机械故障',
  '电气故障: 供电 控制板',
  '耗材',
  '其它',
])

/** A stock document asks which reason goes with the kind of document that it cites. */
export const reasons = operations({
  'instockreason/fromto': c => c.db.find('instockreason', c.params.name) ?? null,
  'outstockreason/fromto': c => c.db.find('outstockreason', c.params.name) ?? null,
})
