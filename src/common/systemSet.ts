type Flag = boolean
/** A count that the settings page saves as the text typed. */
type Days = number | string

/** Names of the price fields of a goods record. */
type CommonPrice = 'CostPrice' | 'PriceInner' | 'PriceWholesale1' | 'PriceWholesale2' | 'PriceWholesale3'
export type InPriceType = 'PriceCost' | 'ZInPrice' | CommonPrice
export type OutPriceType = 'PriceDetail' | 'ZOutPrice' | CommonPrice
export type MaterialPriceType = 'PriceCost' | 'PriceDetail' | CommonPrice

/** Who pays for a line of an order: the customer, the maker, nobody. */
export type ChargeStyle = '客付' | '厂付' | '免费'

export type SettingName = keyof SystemSet

/** The company's settings as the back end keeps them: one flat record, any key of which may be missing. */
export interface SystemSet {
  // stock
  StockInPriceType: InPriceType
  StockInPriceTypeName: string
  StockOutPriceType: OutPriceType
  StockOutPriceTypeName: string
  IsNotAllowedCreateZeroStock: Flag
  HideZeroStock: Flag
  InStockHideZeroStock: Flag
  OutStockHideZeroStock: Flag
  EnableStockAtt: Flag
  EnableStockSign: Flag
  EnableStockSn: Flag
  EnableGoodsUnit: Flag
  EnableWasteStock: Flag
  IsOnlyUsedCite: Flag
  EnableCreateStockOutWithOutStock: Flag
  EnableStaffStock: Flag
  /** A stock-in that cites a purchase takes the amounts without tax. */
  CostPriceNoTax: Flag

  // purchase
  PurchasePriceType: InPriceType
  PurchasePriceTypeName: string
  /** Of each pair at most one is on; both off means that auditing books the stock at once. */
  PurchaseNoIn: Flag
  PurchaseBuildInOut: Flag
  PurchaseReturnNoIn: Flag
  PurchaseReturnBuildInOut: Flag
  PurchaseIsInOut: Flag
  IsNotAllowPurchaseGTCiteQty: Flag

  // sales
  SellPriceType: OutPriceType
  SellPriceTypeName: string
  SellNoOut: Flag
  SellBuildOut: Flag
  SellReturnNoIn: Flag
  SellReturnBuildIn: Flag
  /** 0 nobody, 1 the customer's salesman, 2 the signed-in member. */
  SellTypesDefaultOperator: 0 | 1 | 2
  /** What follows a changed amount: 0 the price, 1 the discount. */
  SellBillDefaultReCalcType: 0 | 1
  IsNotAllowSellGTCiteQty: Flag
  IsNotEnoughToCreate: Flag

  // receivables and payables
  RecDueDay: Days
  PayableDay: Days
  BizInOutManualAudit: Flag
  EnabledTipWithArrearageHedging: Flag

  // steps of a service order
  ServiceEnableTest: Flag
  ServiceEnableOffer: Flag
  ServiceEnableDispatch: Flag
  ServiceEnableQuality: Flag
  ServiceEnablePickup: Flag
  ServiceEnableCall: Flag
  ServiceEnableShut: Flag
  ServiceEnableConfirm: Flag
  ServiceEnablePay: Flag
  ServiceEnableSend: Flag
  ServiceEnableReceive: Flag
  ServiceEnableClose: Flag

  // service orders
  ServiceSkipSettlement: Flag
  DispatchNeedTechnicianConfirm: Flag
  ServiceDisPatchHoldTec: Flag
  ServiceAutoSelected: Flag
  ServiceItemFree4Repair: Flag
  ServiceNeedSign: Flag
  ServiceCompleteWithItemComplete: Flag
  ServiceSettlementNeedFillCash: Flag
  IsTecDeductForServiceBill: Flag
  /** 1 with the intake, 2 with the handling. */
  SerTimeLimitStart: 1 | 2
  ServiceTimeLimit: Days
  RepairWarrantyDay: Days
  RepairDayIsRepair: Days
  /** Return visits come 0 before, 1 after the closing audit. */
  AfterServiceCall: 0 | 1
  ServiceMateralPriceType: MaterialPriceType
  ServiceMateralPaonePriceType: MaterialPriceType
  ServiceMateralOutStyle: 'BroughtBack' | 'StockOut'
  /** 1: the material lists of orders offer the stock-out buttons. */
  MaterialOutTiming: number
  NextStepDoStyle: '完工关闭' | '内部派工' | '临时保存' | ''
  /** 0 test, 1 quotation, 2 dispatch, 3 handling; empty text: the system decides. */
  NextProcedure: 0 | 1 | 2 | 3 | ''
  ServicePartsChargeStyle: ChargeStyle | ''
  ServiceItemChargeStyle: ChargeStyle | ''
  /** Commissions are reckoned 0 at the settlement, 1 after the return visit, 2 at the closing audit. */
  TecDeductTime: 0 | 1 | 2
  TaxRate: number

  // presets of the settlement
  ServicePayeeId: number | string
  ServicePayeeName: string
  ServiceChargeStyleId: number | string
  ServiceChargeStyle: string
  ServiceGoneTypeId: number | string
  ServiceGoneType: string

  // all documents
  CustomDecimalPlaces: 2 | 3 | 4
  CustomDecimalPlacesName: string
  /** 1 first in first out, 2 moving average, 3 fixed, 5 by batch. */
  GoodsCostMode: 1 | 2 | 3 | 5
  GoodsCostModeName: string
  /** New lines go 0 before, 1 behind the others. */
  BillDetailPosition: 0 | 1
  /** 0 none, 1 that of the user's previous document, 2 the first of the company. */
  BillWithDefaultStock: 0 | 1 | 2
  BillWithDefaultProject: 0 | 1
  NoAllowGoodsRepeat: Flag
  BillSaveAfterStop: Flag
  EnableGoodsNameDuplicateCheck: Flag
  IsOrderByUseCountDesc4Customer: Flag
  IsOrderByUseCountDesc4Supplier: Flag
  IsOrderByUseCountDesc4Goods: Flag
  ModifyLinkManSyn: Flag
}
