import { assumed } from '@/common/assumed'
import { same } from '@/common/utils/text'
import type { FieldName, Option } from '@/common/types'
import type { FormItem } from './layout'
import * as lists from './options'

/** A row that shows a value and takes no tap. */
export interface ValueRow {
  is: 'value'
  /** without the star, even when the field is required */
  unmarked?: true
  shaded?: true
  grey?: true
  /** the typed value in place of the text that stands for it */
  typed?: true
}
/** A row whose tap opens something else to choose from. */
export interface PickRow {
  is: 'pick'
  by: 'sltData' | 'sltTreeClass' | 'sltDataDic' | 'chooseLinkMan' | 'sltGoods'
  lock?: FieldName
}
export interface ChoiceRow {
  is: 'choice'
  /** none: the field brings its own */
  options?: Option[]
  /** the text that stands for the choice while the record holds none */
  preset?: string
  /** the choices have codes: the chosen text goes under the field's name with "Name" */
  coded?: true
  lock?: FieldName
}
export interface InputRow {
  is: 'input'
  /** what is typed; numbers are read as such when the field is left */
  as: 'text' | 'digits' | 'int' | 'decimal'
  /** the record's key, when it is not the field's `InputName` */
  to?: 'FieldName'
  /** what stands at the end of the row */
  end?: 'clear' | 'auto' | 'linkMan' | 'scanProductSn' | 'scanBarCode'
  /** runs over several lines */
  long?: true
  /** the page works out the rest of the document when the field is left */
  settles?: true
}
/** Rows with a component of their own. */
export interface OwnRow {
  is: 'task' | 'warranty' | 'datetime' | 'date' | 'check' | 'area' | 'price'
}
export type Row = ValueRow | PickRow | ChoiceRow | InputRow | OwnRow

interface Rule {
  name?: FieldName | FieldName[]
  type?: string
  /** the record kind of the page */
  kind?: string | string[]
  when?(item: FormItem): unknown
  row: Row
}

const plain = (options: Option[], preset?: string): ChoiceRow => ({ is: 'choice', options, preset })
const coded = (options: Option[], preset?: string): ChoiceRow => ({ ...plain(options, preset), coded: true })
const amount: InputRow = { is: 'input', as: 'decimal', end: 'clear' }
const autoAmount: InputRow = { is: 'input', as: 'decimal', end: 'auto' }
const shown: ValueRow = { is: 'value' }

/** How each field is drawn. The first rule that fits decides; one without conditions fits all that is left. */
const rules: Rule[] = [
  { when: item => same(item.ExtraFlag, 1), row: { is: 'value', unmarked: true } },
  { when: item => item.IsReadOnly, row: { is: 'value', unmarked: true, shaded: true } },
  { when: item => item.options, row: { is: 'choice' } },
  { when: item => item.pick, row: { is: 'pick', by: 'sltData' } },

  {
    name: ['GoodsClassId', 'DepartmentId', 'CustomerClassId', 'SupplierClassId'],
    row: { is: 'pick', by: 'sltTreeClass' },
  },
  { name: 'TaskId', row: { is: 'task' } },
  { name: 'FatherId', kind: 'task', row: { is: 'task' } },

  { name: 'CostMode', row: { ...coded(lists.CostModeList, '先进先出'), lock: 'CostModeNotAllowEdit' } },
  { name: 'Ascription', row: plain(lists.AscriptionList, '采购合同') },
  { name: 'ChargeAttr', row: coded(lists.ChargeAttrList, '客付结算') },
  { name: 'ReasonType', row: plain(lists.ReasonTypeList, '奖励') },
  { name: 'PriceType', row: coded(lists.PriceTypeList, '出库价') },
  { name: 'Sex', row: plain(lists.SexList, '未知') },
  { name: 'TimingStyle', row: plain(lists.TimingStyleList, '固定周期') },
  { name: 'Attr', row: plain(lists.AttrList, '请选择') },
  { name: 'Type', kind: 'disassembling', row: coded(lists.TypeList, '拆卸') },
  { name: 'Type', kind: 'scrapretrofit', row: coded(lists.TypeScrapretrofitList, '报废') },
  { name: 'Type', kind: 'broughtback', row: coded(lists.TypeBroughtbackList, '领良品') },
  { name: 'BadDebtType', row: coded(lists.BadDebtTypeList, '注销应收') },
  { name: 'OperationType', row: coded(lists.OperationTypeList, '其他') },
  { name: 'CurStatus', row: coded(lists.CurStatusList, '在职') },
  { name: 'BillType', kind: 'serviceprogress', row: coded(lists.ProsessBillTypeList, '维修安装') },
  { name: 'BillType', kind: 'attachtype', row: coded(lists.AttachTypeBillTypeList) },
  { name: 'StockAttr', kind: 'stocklist', row: coded(lists.StockAttrList, '良品仓') },
  { name: assumed.chargeItemSide, kind: 'chargeitem', row: coded(lists.ItemTypeList, '收入') },
  { name: 'WarrantyPeriodUnitName', kind: 'goods', row: { is: 'warranty' } },

  { type: 'datetime', row: { is: 'datetime' } },
  { name: 'LinkManId', kind: ['serviceaccept', 'installaccept'], row: { is: 'pick', by: 'chooseLinkMan' } },
  {
    name: 'LinkManId',
    type: 'select',
    when: item => item.CanInput,
    row: { is: 'input', as: 'text', to: 'FieldName', end: 'linkMan' },
  },
  { name: 'UnitId', type: 'select', row: { is: 'pick', by: 'sltData', lock: 'UnitIdNotAllowEdit' } },
  { type: 'select', row: { is: 'pick', by: 'sltData' } },
  { type: 'checkbox', row: { is: 'check' } },
  { type: 'textarea', row: { is: 'area' } },

  { name: 'Amount', type: 'decimal', kind: 'arrearagehedging', row: autoAmount },
  { name: 'RealDueMoney', type: 'decimal', kind: 'payable', row: autoAmount },
  { name: 'ClearZero', type: 'decimal', row: { ...amount, settles: true } },
  { name: 'RealRecMoney', type: 'decimal', kind: 'receivable', row: autoAmount },
  { name: 'RecMoney', type: 'decimal', kind: 'receivable', row: { is: 'value', typed: true } },
  { name: 'DueMoney', type: 'decimal', kind: 'payable', row: { is: 'value', typed: true } },
  { name: 'CancelAmount', type: 'decimal', kind: 'baddebt', row: { is: 'value', typed: true } },
  { type: 'decimal', row: amount },
  { type: 'int', row: { is: 'input', as: 'int', end: 'clear' } },
  { type: 'date', row: { is: 'date' } },

  { name: 'DisassemblingGoodsNo', kind: 'disassembling', row: { is: 'pick', by: 'sltGoods' } },
  { name: ['DisassemblingGoodsName', 'DisassemblingSpec'], kind: 'disassembling', row: { ...shown, grey: true } },
  { name: 'DisassemblingPrice', kind: 'disassembling', row: { is: 'price' } },
  { name: 'ProductSn1', row: { is: 'input', as: 'text', end: 'scanProductSn' } },
  { name: ['BarCode', 'ProductSn'], row: { is: 'input', as: 'text', end: 'scanBarCode' } },
  { name: 'Mobile', row: { is: 'input', as: 'digits' } },
  { name: 'Adr', row: { is: 'input', as: 'text', long: true } },
  { when: item => Number(item.DicTypeId) > 0, row: { is: 'pick', by: 'sltDataDic' } },
  { row: { is: 'input', as: 'text' } },
]

const holds = (wanted: string | string[] | undefined, value: string) =>
  wanted === undefined || (Array.isArray(wanted) ? wanted.includes(value) : wanted === value)

/** The row of a field on a page of the given record kind. */
export const rowOf = (item: FormItem, kind = ''): Row =>
  rules.find(
    rule =>
      holds(rule.name, item.InputName) &&
      holds(rule.type, item.InputType) &&
      holds(rule.kind, kind) &&
      (!rule.when || rule.when(item)),
  )!.row
