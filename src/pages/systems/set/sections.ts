import { same } from '@/common/utils'
import type { ChargeStyle, InPriceType, MaterialPriceType, OutPriceType, SystemSet } from '@/common/systemSet'
import type { LooseRec, Option } from '@/common/types'

/** What the company can set, as the page shows it. */

type Key = keyof SystemSet
type KeyOf<T> = { [K in Key]: SystemSet[K] extends T ? K : never }[Key]
type Flag = KeyOf<boolean>

interface FlagRow {
  is: 'flag'
  key: Flag
  label: string
}
interface DaysRow {
  is: 'days'
  key: Key
  label: string
}
export type ChoiceRow = {
  is: 'choice'
  label: string
  options: Option[]
  /** shown for what is no option */
  usual: string
} & (
  | { key: Key; /** the key that keeps the chosen text */ name?: Key }
  /** two switches of which at most one is on */
  | { none: Flag; unaudited: Flag }
)
export type Row = FlagRow | DaysRow | ChoiceRow

export interface Section {
  title: string
  /** shown only to companies with this module */
  module?: string
  rows: Row[]
}

const flag = (key: Flag, label: string): Row => ({ is: 'flag', key, label })
const days = (key: KeyOf<number | string>, label: string): Row => ({ is: 'days', key, label })

type Choices<T> = [value: T, text: string][]
const optionsOf = (choices: Choices<unknown>) => choices.map(([value, text]) => ({ value, text }) as Option)

const choice = <K extends Key>(
  key: K,
  label: string,
  choices: Choices<SystemSet[K]>,
  usual: string,
  name?: Key,
): Row => ({
  is: 'choice',
  key,
  label,
  name,
  options: optionsOf(choices),
  usual,
})

/** Whether stock moves with the audit of a document: at once, by a note that waits for its own audit, or not. */
const follows = (label: string, moves: '入库' | '出库', unaudited: Flag, none: Flag): Row => ({
  is: 'choice',
  label,
  unaudited,
  none,
  usual: `自动${moves}`,
  options: optionsOf([
    [2, `自动${moves}`],
    [1, `生成待审核的${moves}单`],
    [0, `不自动生成${moves}单`],
  ]),
})

/** Choices that are kept as their text. */
const texts = <T extends string>(...list: T[]): Choices<T> => list.map(text => [text, text])

const presetPrices: Choices<'PriceWholesale1' | 'PriceWholesale2' | 'PriceWholesale3'> = [
  ['PriceWholesale1', '预设价1'],
  ['PriceWholesale2', '预设价2'],
  ['PriceWholesale3', '预设价3'],
]
const inPrices: Choices<InPriceType> = [
  ['PriceCost', '进货价'],
  ['ZInPrice', '最近入库价'],
  ['CostPrice', '成本均价'],
  ['PriceInner', '内部价'],
  ...presetPrices,
]
const outPrices: Choices<OutPriceType> = [
  ['PriceDetail', '出库价'],
  ['ZOutPrice', '最近出库价'],
  ['CostPrice', '成本均价'],
  ['PriceInner', '内部价'],
  ...presetPrices,
]
const customerPrices: Choices<MaterialPriceType> = [
  ['PriceCost', '参考进货价'],
  ['PriceDetail', '参考出库价'],
  ['PriceInner', '内部价'],
  ['CostPrice', '库存均价'],
  ...presetPrices,
]
const makerPrices = customerPrices.filter(([value]) => value !== 'CostPrice')
const chargeStyles: Choices<ChargeStyle | ''> = [['', '系统默认'], ...texts('客付', '厂付', '免费')]

export const sections: Section[] = [
  {
    title: '仓库管理',
    module: 'Stock',
    rows: [
      choice('StockInPriceType', '入库业务，货品单价默认', inPrices, '进货价', 'StockInPriceTypeName'),
      choice('StockOutPriceType', '出库业务，货品单价默认', outPrices, '出库价', 'StockOutPriceTypeName'),
      flag('IsNotAllowedCreateZeroStock', '货品出库，库存不足时禁止保存'),
      flag('HideZeroStock', '库存查询默认隐藏零库存'),
      flag('InStockHideZeroStock', '入库操作选择货品默认隐藏零库存'),
      flag('OutStockHideZeroStock', '出库操作选择货品默认隐藏零库存'),
      flag('EnableStockAtt', '入库、出库、领退启用附件'),
      flag('EnableStockSign', '出库、领退App启用签字'),
      flag('EnableStockSn', '启用序列号管理'),
      flag('EnableGoodsUnit', '启用多单位'),
      flag('EnableWasteStock', '启用废品库'),
      flag('IsOnlyUsedCite', '退料单在退良品时，只能按引用单据来退料'),
      flag('EnableCreateStockOutWithOutStock', '当货品库存不足时，领料开单不允许保存'),
    ],
  },
  {
    title: '采购管理',
    module: 'Purchase',
    rows: [
      choice('PurchasePriceType', '采购业务，货品单价默认', inPrices, '进货价', 'PurchasePriceTypeName'),
      follows('采购单审核后', '入库', 'PurchaseBuildInOut', 'PurchaseNoIn'),
      follows('采购退货单审核后', '出库', 'PurchaseReturnBuildInOut', 'PurchaseReturnNoIn'),
      flag('IsNotAllowPurchaseGTCiteQty', '采购单引采购订单时，采购数量不能大于订单量'),
    ],
  },
  {
    title: '销售管理',
    module: 'Sell',
    rows: [
      choice('SellPriceType', '销售业务，货品单价默认', outPrices, '出库价', 'SellPriceTypeName'),
      follows('销售单审核后', '出库', 'SellBuildOut', 'SellNoOut'),
      follows('销售退货单审核后', '入库', 'SellReturnBuildIn', 'SellReturnNoIn'),
      choice(
        'SellTypesDefaultOperator',
        '销售类单据开单默认业务员为',
        [
          [2, '当前登录人'],
          [1, '客户档案业务员'],
          [0, '默认为空'],
        ],
        '默认为空',
      ),
      choice(
        'SellBillDefaultReCalcType',
        '销售类单据修改货品金额默认重算',
        [
          [1, '货品折扣'],
          [0, '货品单价'],
        ],
        '货品单价',
      ),
      flag('IsNotAllowSellGTCiteQty', '销售引用订单时，销量不能大于订单量'),
      flag('IsNotEnoughToCreate', '新建销售单时，可用库存不足，不允许保存'),
    ],
  },
  {
    title: '账款管理',
    module: 'Financial',
    rows: [
      days('RecDueDay', '应收账款默认提醒周期为'),
      days('PayableDay', '应付账款默认提醒周期为'),
      flag('BizInOutManualAudit', '业务产生的账款不自动审核'),
      flag('EnabledTipWithArrearageHedging', '往来核销时，应收与应付业务所属项目不一致给予提示'),
    ],
  },
  {
    title: '服务管理',
    module: 'Service',
    rows: [
      flag('ServiceEnableTest', '服务流程启用“修品检测”环节'),
      flag('ServiceEnableOffer', '服务流程启用“服务报价”环节'),
      flag('ServiceEnableQuality', '服务流程启用“修品质检”环节'),
      flag('ServiceEnablePickup', '服务流程启用“取机发货”环节'),
      flag('ServiceEnableCall', '服务流程启用“业务回访”环节'),
      flag('ServiceEnableShut', '服务流程启用“审核关闭”环节'),
      flag('ServiceSkipSettlement', '当客付金额为 0 时，自动跳过“客户结算”环节'),
      flag('DispatchNeedTechnicianConfirm', '服务单派工后需技术员确认'),
      flag('ServiceAutoSelected', '服务单添加“配件/耗材”、“服务项目”时自动按机器品牌、类别筛选'),
      flag('ServiceItemFree4Repair', '标记为"返修"的服务单，禁止添加服务项目'),
      flag('ServiceNeedSign', '手机端处理服务工单时必须先签到'),
      flag('ServiceCompleteWithItemComplete', '工单处理时，服务项目没有完工不允许工单完工关闭'),
      flag('ServiceSettlementNeedFillCash', '客户结算时，本次现收必填'),
      flag('IsTecDeductForServiceBill', '启用技术员提成按派工单记录的主负责人/协作人提成'),
      choice(
        'SerTimeLimitStart',
        '服务受理默认时限开始于',
        [
          [1, '受理开始'],
          [2, '处理开始'],
        ],
        '受理开始',
      ),
      days('ServiceTimeLimit', '服务受理默认时限为'),
      days('RepairWarrantyDay', '机器维修后，保修期为'),
      days('RepairDayIsRepair', '机器维修后返修期限为'),
      choice(
        'AfterServiceCall',
        '业务回访环节在',
        [
          [0, '审核关闭前回访'],
          [1, '审核关闭后回访'],
        ],
        '审核关闭前',
      ),
      choice('ServiceMateralPriceType', '工单添加 “配件” 客付时默认价格', customerPrices, '参考出库价'),
      choice('ServiceMateralPaonePriceType', '工单添加 “配件” 厂付时默认价格', makerPrices, '进货价'),
      choice(
        'ServiceMateralOutStyle',
        '服务工单 “配件/耗材” 出库方式',
        [
          ['BroughtBack', '领退单出库'],
          ['StockOut', '出库单出库'],
        ],
        '领退单出库',
      ),
      choice(
        'NextStepDoStyle',
        '服务工单处理时，下一步处理默认为',
        texts('完工关闭', '内部派工', '临时保存'),
        '完工关闭',
      ),
      choice(
        'NextProcedure',
        '服务工单派工/转派时候，默认处理环节',
        [
          ['', '系统默认'],
          [0, '修品检测'],
          [1, '服务报价'],
          [2, '调度中心'],
          [3, '工单处理'],
        ],
        '系统默认',
      ),
      choice('ServicePartsChargeStyle', '服务工单添加配件时默认结算方式', chargeStyles, '系统默认'),
      choice('ServiceItemChargeStyle', '服务工单添加服务项目时默认结算方式', chargeStyles, '系统默认'),
      choice(
        'TecDeductTime',
        '服务工单员工提成自动计算时机：',
        [
          [0, '客户结算时'],
          [1, '回访完毕时'],
          [2, '审核关闭时'],
        ],
        '客户结算时',
      ),
    ],
  },
  {
    title: '其它设置',
    rows: [
      choice(
        'CustomDecimalPlaces',
        '价格保留小数',
        [
          [2, '后两位'],
          [3, '后三位'],
          [4, '后四位'],
        ],
        '后两位',
        'CustomDecimalPlacesName',
      ),
      choice(
        'GoodsCostMode',
        '新建货品默认成本核算方式',
        [
          [1, '先进先出'],
          [2, '移动加权平均法'],
          [3, '固定成本价'],
          [5, '个别指定法(批次价)'],
        ],
        '移动加权平均法',
        'GoodsCostModeName',
      ),
      choice(
        'BillDetailPosition',
        '货品明细添加后，放在列表',
        [
          [0, '前面'],
          [1, '后面'],
        ],
        '前面',
      ),
      choice(
        'BillWithDefaultStock',
        '开单时仓库默认',
        [
          [0, '为空'],
          [1, '(本人)上一单'],
          [2, '排序最大的仓库'],
        ],
        '为空',
      ),
      choice(
        'BillWithDefaultProject',
        '开单时项目默认',
        [
          [0, '为空'],
          [1, '(本人)上一单'],
        ],
        '为空',
      ),
      flag('NoAllowGoodsRepeat', '单据货品明细货品重复时，自动累加数量'),
      flag('BillSaveAfterStop', '开单保存后默认停留在当前窗口'),
      flag('EnableGoodsNameDuplicateCheck', '录入货品时检查名称是否重复'),
      flag('IsOrderByUseCountDesc4Customer', '客户默认按使用频率降序排列'),
      flag('IsOrderByUseCountDesc4Supplier', '往来厂商默认按使用频率降序排列'),
      flag('IsOrderByUseCountDesc4Goods', '货品默认按使用频率降序排列'),
      flag('ModifyLinkManSyn', '修改客户及联系人时同步更新关联业务单据'),
    ],
  },
]

const optionOf = (row: ChoiceRow, set: LooseRec) => {
  const held = 'key' in row ? set[row.key] : set[row.unaudited] ? 1 : set[row.none] ? 0 : 2
  return row.options.find(({ value }) => same(value, held))
}

export const choiceOf = (row: ChoiceRow, set: LooseRec): string =>
  optionOf(row, set)?.text ?? (('key' in row && row.name && set[row.name]) || row.usual)

export function choose(row: ChoiceRow, set: LooseRec, { value, text }: Option) {
  if (!('key' in row)) Object.assign(set, { [row.none]: value === 0, [row.unaudited]: value === 1 })
  else Object.assign(set, { [row.key]: value }, row.name && { [row.name]: text })
}

/** The texts that are kept beside their codes follow the codes; beside an unknown code stays what the back end sent. */
export function nameChoices(set: LooseRec) {
  for (const row of sections.flatMap(({ rows }) => rows)) {
    if (row.is !== 'choice' || !('key' in row) || !row.name) continue
    const option = optionOf(row, set)
    if (option) set[row.name] = option.text
  }
}
