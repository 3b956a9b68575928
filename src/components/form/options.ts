import { assumed } from '@/common/assumed'
import type { Option } from '@/common/types'

/** Choices whose value is the text itself. */
const texts = (...list: string[]): Option[] => list.map(text => ({ value: text, text }))
/** Choices with codes, in the order shown. */
const codes = (...list: [value: string | number, text: string][]): Option[] =>
  list.map(([value, text]) => ({ value, text }))

export const CostModeList = codes([1, '先进先出'], [2, '移动加权平均法'], [3, '固定成本价'], [5, '个别计费法'])
export const SexList = texts('未知', '男', '女')
export const AscriptionList = texts('采购合同', '销售合同', '服务合同')
export const ChargeAttrList = codes(['2', '客付结算'], ['1', '厂商结算'], ['3', '免费结算'])
export const ProsessBillTypeList = codes(['1', '维修安装'], ['2', '维修业务'], ['3', '安装业务'])
export const ReasonTypeList = texts('奖励', '惩罚')
export const PriceTypeList = codes(
  ['PriceDetail', '出库价'],
  ['PriceCost', '进货价'],
  ['PriceInner', '内部价'],
  ['PriceWholesale1', '预设价1'],
  ['PriceWholesale2', '预设价2'],
  ['PriceWholesale3', '预设价3'],
)
export const TimingStyleList = texts('固定周期', '固定日期')
/** The back end takes a blank, not an empty text, for goods without an attribute. */
export const AttrList = [{ value: ' ', text: '请选择' }, ...texts('整机', '备件', '耗材', '材料', '元件', '其它')]
export const BadDebtTypeList = codes(['1', '注销应付'], ['0', '注销应收'])
export const TypeList = codes(['1', '拆卸'], ['2', '组装'])
/** The first draws goods from the depot, the others bring them back. */
export const TypeBroughtbackList = codes(
  ['1', '领良品'],
  [assumed.broughtBackTypes.good, '退良品'],
  [assumed.broughtBackTypes.broken, '退坏品'],
)
export const TypeScrapretrofitList = codes(['1', '报废'], ['2', '翻新'])
export const OperationTypeList = codes(['5', '其他'], ['1', '销售'], ['2', '采购'], ['3', '服务'], ['6', '安装'])
export const CurStatusList = codes(['0', '在职'], ['3', '停职'], ['4', '离职'])
export const PeriodUnitList = codes(['1', '年'], ['2', '月'], ['3', '天'])
/** What a depot is for. */
export const StockAttrList = codes(['0', '良品仓'], ['1', '废品仓'])
export const ItemTypeList = codes(['0', '收入'], ['1', '支出'])
export const AttachTypeBillTypeList = codes(['1', '服务单'], ['2', '安装单'])
/** A ratio of the line's amount, or the same amount for each line. */
export const RoyaltyTypeList = codes(['2', '提成比例'], [assumed.fixedCommission, '提成金额'])
