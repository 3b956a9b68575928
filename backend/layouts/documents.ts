/*
 * Declares the forms of stock documents, parcel notes, trade and finance as plain objects, built
 * once when the module loads. Small functions return recurring groups of fields, and the forms
 * spread them into their areas, so the place of a spread decides where a group stands. Arrays
 * spread inside other arrays only group entries and leave no nesting behind. A change to a shared
 * group such as made or remark reaches from the stock forms to the finance forms.
 */
import { choice, day, field, layout, linkMan, money, note } from '../layout'

/** Forms of warehouse, purchase, sales and finance documents, by record-kind code in lower case. */

const project = () => [choice('ProjectId', '所属项目'), choice('TaskId', '关联任务')]
/**
 * The star is added here, so callers pass the bare word: made('盘点人') titles the operator '*盘点人',
 * and made() gives '*经办人'. Only the title varies; the key stays OperatorId.
 */
const made = (operator = '经办人') => [
  day('BillDate', '*业务日期'),
  choice('OperatorId', `*${operator}`),
  choice('DepartmentId', '部门'),
]
/**
 * Returns a list of one, not a bare field, so that it can stand as a whole TopList.
 */
const remark = () => [note('Remark', '备注')]
const contact = () => [linkMan(), field('Tel', '联系电话'), field('Adr', '地址')]
/**
 * Spread only into purchase and sell; plans, offers and returns carry no invoice fields.
 */
const invoice = () => [choice('InvoiceClassId', '发票类别'), field('InvoiceNo', '发票号')]

/**
 * Documents that move goods between stores name both sides, StockOutId and StockInId; the others
 * have one StockId. In allocate, ProjectId is the project that gives and ProjectInId the one that
 * receives.
 */
export const stockLayouts = {
  stockin: layout({
    UpperList: [
      ...[choice('StockId', '*入库仓库'), choice('InStockReasonId', '*入库原因'), ...project()],
      ...[choice('SupplierId', '往来单位'), ...contact(), day('ExceptArrivalDate', '预计到货'), ...made()],
    ],
    TopList: remark(),
  }),
  stockout: layout({
    UpperList: [
      ...[choice('StockId', '*出库仓库'), choice('OutStockReasonId', '*出库原因'), ...project()],
      ...[choice('CustomerId', '客户'), ...contact(), ...made()],
    ],
    TopList: remark(),
  }),
  allocate: layout({
    UpperList: [
      ...[choice('StockOutId', '*调出仓'), choice('StockInId', '*调入仓')],
      ...[choice('ProjectId', '调出项目'), choice('ProjectInId', '调入项目'), ...made()],
    ],
    TopList: remark(),
  }),
  broughtback: layout({
    UpperList: [
      field('Type', '*类型', 'select', { FieldName: 'TypeName' }),
      ...[choice('StockId', '*仓库'), ...project(), ...made('领退人')],
    ],
    TopList: remark(),
  }),
  stockcheck: layout({
    UpperList: [choice('StockId', '*盘点仓库'), choice('ProjectId', '所属项目'), ...made('盘点人')],
    TopList: remark(),
  }),
  disassembling: layout({
    UpperList: [
      field('Type', '*类型', 'select', { FieldName: 'TypeName' }),
      field('DisassemblingGoodsNo', '*货品编号', 'goods', { FieldName: 'GoodsNo' }),
      field('DisassemblingGoodsName', '*货品名称', 'goods', { FieldName: 'Name' }),
      field('DisassemblingSpec', '规格', 'goods', { FieldName: 'Spec' }),
      field('DisassemblingPrice', '*单价', 'price', { FieldName: 'Price' }),
      ...[choice('StockId', '*仓库'), ...made()],
    ],
    TopList: remark(),
  }),
  scrapretrofit: layout({
    UpperList: [
      field('Type', '*类型', 'select', { FieldName: 'TypeName' }),
      ...[
        choice('StockOutId', '*出库仓库'),
        choice('StockInId', '*入库仓库'),
        choice('ProjectId', '所属项目'),
        ...made(),
      ],
    ],
    TopList: remark(),
  }),
}

/** Notes of what is sent and received. */
const parcel = (operator: string) =>
  layout({
    UpperList: [choice('CustomerId', '客户'), ...contact()],
    CenterList: [choice('ProjectId', '所属项目'), ...made(operator)],
    TopList: remark(),
  })
/**
 * The two notes differ only in the operator's title, which made turns into '*发货人' and '*收货人'.
 */
export const noteLayouts = { send: parcel('发货人'), receive: parcel('收货人') }

const purchase = () => [choice('SupplierId', '*供应商'), ...contact()]
const sale = () => [choice('CustomerId', '*客户'), ...contact()]
/**
 * The first argument makes two titles: paid('预付', '付款账户') gives '本次预付' and '预付方式'. The account
 * title is used as passed and gets no star, unlike in charge. The amount is kept under PreMoney
 * whichever way the money goes, so the key alone does not tell paying from receiving.
 */
const paid = (what: string, account: string) => [
  ...[money('PreMoney', `本次${what}`), choice('ChargeModeId', `${what}方式`), choice('AccountId', account)],
]

/**
 * Returns reverse both goods and money: purchase has '*入库仓库' and '付款账户', purchasereturn has
 * '*出库仓库' and '收款账户', and sell and sellreturn mirror them. StockId and AccountId stay the same, so
 * only the titles show the direction.
 */
export const tradeLayouts = {
  purchaseapply: layout({
    UpperList: [...project(), day('ExpectUseTime', '预计使用日期'), ...made('申请人')],
    TopList: remark(),
  }),
  purchasecontract: layout({
    UpperList: [
      ...[choice('SupplierId', '*供应商'), choice('ContractTypeId', '*合同类型'), field('ContractName', '*合同名称')],
      ...[
        field('ContractNo', '合同编号'),
        day('StartDate', '*开始日期'),
        day('EndDate', '*结束日期'),
        choice('ProjectId', '所属项目'),
      ],
      ...made(),
    ],
    TopList: remark(),
  }),
  purchaseplan: layout({
    UpperList: [
      ...purchase(),
      ...project(),
      day('ExceptArrivalDate', '预计到货'),
      ...paid('预付', '付款账户'),
      ...made(),
    ],
    TopList: remark(),
  }),
  purchase: layout({
    UpperList: [
      ...[...purchase(), choice('StockId', '*入库仓库'), ...project()],
      ...[...paid('付款', '付款账户'), ...invoice(), ...made()],
    ],
    TopList: remark(),
  }),
  purchasereturn: layout({
    UpperList: [...purchase(), choice('StockId', '*出库仓库'), ...project(), ...paid('收款', '收款账户'), ...made()],
    TopList: remark(),
  }),
  selloffer: layout({
    UpperList: [...sale(), ...project(), day('ExpirationDate', '到期日期'), ...made('业务员')],
    TopList: remark(),
  }),
  sellplan: layout({
    UpperList: [
      ...sale(),
      ...project(),
      day('DeliveryDate', '交货日期'),
      ...paid('预收', '收款账户'),
      ...made('业务员'),
    ],
    TopList: remark(),
  }),
  sell: layout({
    UpperList: [
      ...[...sale(), choice('StockId', '*出库仓库'), ...project()],
      ...[...paid('收款', '收款账户'), ...invoice(), choice('SndStyleId', '货运方式'), ...made('业务员')],
    ],
    TopList: remark(),
  }),
  sellreturn: layout({
    UpperList: [
      ...sale(),
      choice('StockId', '*入库仓库'),
      ...project(),
      ...paid('退款', '付款账户'),
      ...made('业务员'),
    ],
    TopList: remark(),
  }),
}

/**
 * A title passed in replaces the default with its star, so the caller decides on the star: otherin
 * passes '付款单位' without one. The key is CustomerId even where the party is paid, as in payable.
 */
const party = (title = '*往来单位') => choice('CustomerId', title)
/**
 * Stars the account but not the mode; pass the account title bare, or it comes out with two stars.
 */
const charge = (mode: string, account: string) => [choice('ChargeModeId', mode), choice('AccountId', `*${account}`)]
const business = () => field('OperationType', '*业务类型', 'select', { FieldName: 'OperationTypeName' })
/**
 * Takes made with its default title. The expense form needs a task and '*报销人', so it combines
 * project and made itself.
 */
const booked = () => [choice('ProjectId', '所属项目'), ...made()]

/**
 * The amounts in arrearage, such as Rec and Balance, also pass through here as read-only text and
 * not through money.
 */
const shown = (InputName: string, title: string) => field(InputName, title, 'text', { IsReadOnly: true })

/**
 * The sum paid is RealDueMoney and the sum received RealRecMoney, and advancepay and advancerec
 * use the same two keys for prepayments. The hedging form has booked fields in TopList, where
 * payable has its remark.
 */
export const financeLayouts = {
  arrearage: layout({
    CenterList: [
      ...[shown('Name', '往来单位'), shown('CustomerNo', '编号')],
      ...[shown('LinkMan', '联系人'), shown('Tel', '联系电话'), shown('Adr', '地址')],
    ],
    TopList: [
      ...[shown('Rec', '应收款'), shown('AdvancePay', '预付款'), shown('Due', '应付款')],
      ...[shown('AdvanceRec', '预收款'), shown('Balance', '往来余额')],
    ],
  }),
  payable: layout({
    UpperList: [
      ...[
        party('*付款对象'),
        money('DueMoney', '应付金额'),
        money('ClearZero', '抹零金额'),
        money('RealDueMoney', '*实付金额'),
      ],
      ...[...charge('付款方式', '付款账户'), ...booked()],
    ],
    TopList: remark(),
  }),
  receivable: layout({
    UpperList: [
      ...[
        party('*付款单位'),
        money('RecMoney', '应收金额'),
        money('ClearZero', '抹零金额'),
        money('RealRecMoney', '*实收金额'),
      ],
      ...[...charge('收款方式', '收款账户'), ...booked()],
    ],
    TopList: remark(),
  }),
  baddebt: layout({
    UpperList: [
      field('BadDebtType', '*注销类型', 'select', { FieldName: 'BadDebtTypeName' }),
      ...[party(), money('CancelAmount', '注销金额'), ...booked()],
    ],
    TopList: remark(),
  }),
  arrearagehedging: layout({ UpperList: [party(), money('Amount', '*核销金额')], TopList: booked() }),
  advancepay: layout({
    UpperList: [
      party('*收款单位'),
      choice('ChargeItemId', '费用项目'),
      money('RealDueMoney', '*预付金额'),
      ...charge('付款方式', '付款账户'),
    ],
    CenterList: booked(),
    TopList: remark(),
  }),
  advancerec: layout({
    UpperList: [
      party('*付款单位'),
      choice('ChargeItemId', '费用项目'),
      money('RealRecMoney', '*预收金额'),
      ...charge('收款方式', '收款账户'),
    ],
    CenterList: booked(),
    TopList: remark(),
  }),
  transferaccount: layout({
    UpperList: [
      ...[
        choice('PayAccountId', '*转出账户'),
        choice('RecAccountId', '*转入账户'),
        money('Amount', '*转账金额'),
        field('VoucherNo', '凭证号码'),
      ],
    ],
    CenterList: made(),
    TopList: remark(),
  }),
  otherin: layout({
    UpperList: [business(), party('付款单位'), ...charge('收款方式', '收款账户'), ...booked()],
    TopList: remark(),
  }),
  otherpay: layout({
    UpperList: [business(), party('收款单位'), ...charge('付款方式', '付款账户'), ...booked()],
    TopList: remark(),
  }),
  otherrec: layout({
    UpperList: [party(), day('RecDate', '收款期限'), ...booked()],
    TopList: remark(),
  }),
  otherdue: layout({
    UpperList: [party(), day('DueDate', '付款期限'), ...booked()],
    TopList: remark(),
  }),
  expense: layout({
    UpperList: [
      ...[field('Summary', '*报销事由'), ...charge('付款方式', '付款账户')],
      ...[...project(), ...made('报销人')],
    ],
    TopList: remark(),
  }),
}
