import type { OrderCode } from './rightNames'

const catalogue = <Prefix extends string>(prefix: Prefix) =>
  ({ create: `${prefix}_xj`, modify: `${prefix}_xg`, del: `${prefix}_sc` }) as const
const document = <Prefix extends string>(prefix: Prefix) =>
  ({ ...catalogue(prefix), auditing: `${prefix}_sh`, unauditing: `${prefix}_fsh` }) as const
/** One right for all that can be done. */
const keeping = <Code extends string>(code: Code) => ({ create: code, modify: code, del: code })

/** The back end's own codes. */
const known = {
  serviceLists: {
    test: 'fw_xpjc_ll',
    offer: 'fw_fwbj_ll',
    dispatch: 'fw_ddpg_ll',
    handle: 'fw_gdcl_ll',
    quality: 'fw_xpzj_ll',
    settlement: 'fw_khjs_ll',
    pickup: 'fw_qjfh_ll',
    visit: 'fw_ywhf_ll',
    shut: 'fw_shgb_ll',
    query: 'fw_fwdcx_ll',
  },
  installLists: {
    handle: 'az_gdcl_ll',
    settlement: 'az_khjs_ll',
    visit: 'az_ywhf_ll',
    shut: 'az_shgb_ll',
    query: 'az_fwdcx_ll',
  },

  customerFile: { ...catalogue('kh_khda'), distribute: 'kh_khda_fp', closetrack: 'kh_khda_gbgj' },
  track: { ...catalogue('kh_khgz'), browse: 'kh_khgz_ll' },
  maintenance: { dispatch: 'kh_bypg_pg', cancel: 'kh_bypg_qx', del: 'kh_bypg_sc' },
  customer: catalogue('jc_khda'),
  supplier: catalogue('jc_wlcs'),
  carrier: catalogue('jc_hygs'),
  goods: { modify: 'jc_ckxg_hpml_xg' },

  stock: { browse: 'ck_r5' },
  stockIn: {
    create: 'ck_r11',
    modify: 'ck_r15',
    del: 'ck_r16',
    auditing: 'ck_r13',
    unauditing: 'ck_r14',
    share: 'ck_rk_fx',
  },
  stockOut: { browse: 'ck_r20', create: 'ck_r19', share: 'ck_ck_fx' },
  broughtBack: { browse: 'ck_r28', create: 'ck_r27' },
  stockCheck: { create: 'ck_r61', modify: 'ck_r65', del: 'ck_r66', auditing: 'ck_r63', unauditing: 'ck_r64' },
  receiveNote: {
    create: 'sh_r1',
    modify: 'sh_r_xg',
    del: 'sh_r5',
    auditing: 'sh_r2',
    unauditing: 'sh_r3',
    cancel: 'sh_r4',
  },
  sendNote: {
    browse: 'fh_r6',
    create: 'fh_r1',
    modify: 'fh_r_xg',
    del: 'fh_r5',
    auditing: 'fh_r2',
    unauditing: 'fh_r3',
    cancel: 'fh_r4',
  },
  noteFiles: { attachmentHandle: 'sf_fjgl_xj' },

  purchaseApply: { create: 'cg_sq_xj' },
  purchaseContract: { share: 'cg_ht_fx' },
  purchasePlan: {
    create: 'cg_r10',
    modify: 'cg_r12',
    del: 'cg_r15',
    auditing: 'cg_r13',
    unauditing: 'cg_r14',
    close: 'cg_r19',
    restart: 'cg_r20',
    share: 'cg_dd_fx',
  },
  purchase: {
    browse: 'cg_r3',
    create: 'cg_r1',
    modify: 'cg_r4',
    del: 'cg_r7',
    auditing: 'cg_r5',
    unauditing: 'cg_r6',
    share: 'cg_fx',
  },
  purchaseReturn: {
    create: 'cg_rt2',
    modify: 'cg_rt3',
    del: 'cg_rt4',
    auditing: 'cg_rt5',
    unauditing: 'cg_rt6',
    share: 'cg_th_fx',
  },
  purchaseFiles: { attachmentHandle: 'cg_fjgl_xj' },
  purchaseExpenses: { showExpense: 'cg_fyzc_ll' },

  sellOffer: { ...document('xs_bj'), share: 'xs_bj_fx' },
  sellPlan: { ...document('xs_dd'), share: 'xs_dd_fx' },
  sell: { ...document('xs_ck'), browse: 'xs_ck_ll', share: 'xs_ck_fx' },
  sellReturn: { ...document('xs_th'), browse: 'xs_th_ll', share: 'xs_th_fx' },
  sellFiles: { attachmentHandle: 'xs_fjgl_xj' },
  sellExpenses: { showExpense: 'xs_fyzc_ll' },
} as const

/** CHOSEN BY US: the back end's own codes for these are not known. Pages take them from here, so correct them here. */
const chosen = {
  goods: { ...catalogue('jc_ckxg_hpml'), ...known.goods },
  goodsAssembling: catalogue('jc_hpcz'),
  goodsUnit: catalogue('jc_hpdw'),
  depot: catalogue('jc_ck'),
  staff: catalogue('jc_yg'),
  serviceItem: catalogue('jc_fwxm'),
  chargeItem: catalogue('jc_fyxm'),
  taxRate: catalogue('jc_sl'),
  account: catalogue('jc_zh'),
  productModel: catalogue('jc_cpxh'),
  baseInfo: keeping('jc_sjzd_gl'),
  project: { ...catalogue('oa_xm'), close: 'oa_xm_zz', complete: 'oa_xm_wc', restart: 'oa_xm_cq' },
  task: { create: 'oa_rw_xj' },
  projectBom: document('oa_bom'),
  check: { modify: 'oa_kq_yc' },
  checkPosition: { ...catalogue('oa_kqdd'), adjust: 'oa_kqdd_jz' },
  officeFiles: { attachmentHandle: 'oa_fjgl_xj' },

  depotStock: { modify: 'ck_fck_xg' },
  stockFiles: { attachmentHandle: 'ck_fjgl_xj' },
  // numbered on from `create`, as those of stock-ins and stock checks are
  stockOut: { ...known.stockOut, auditing: 'ck_r21', unauditing: 'ck_r22', modify: 'ck_r23', del: 'ck_r24' },
  broughtBack: { ...known.broughtBack, auditing: 'ck_r29', unauditing: 'ck_r30', modify: 'ck_r31', del: 'ck_r32' },
  allocate: document('ck_db'),
  disassembling: document('ck_cz'),
  scrapRetrofit: document('ck_bf'),

  // who keeps customers keeps their machines and contacts
  machine: { create: known.customerFile.create, modify: known.customerFile.modify, del: known.customerFile.del },
  linkMan: { create: known.customerFile.modify },
  serviceContract: { ...document('kh_fwht'), end: 'kh_fwht_zz' },
  complaint: { ...catalogue('kh_khts'), cancel: 'kh_khts_qx', handle: 'kh_khts_cl' },

  purchaseApply: { ...document('cg_sq'), ...known.purchaseApply },
  purchaseContract: { ...document('cg_ht'), ...known.purchaseContract },

  payable: document('cw_fk'),
  receivable: document('cw_sk'),
  badDebt: document('cw_hz'),
  hedging: document('cw_hx'),
  advancePay: document('cw_yf'),
  advanceRec: document('cw_ys'),
  transferAccount: document('cw_zz'),
  otherIn: document('cw_qtsr'),
  otherPay: document('cw_qtzc'),
  otherRec: document('cw_qtys'),
  otherDue: document('cw_qtyf'),
  expense: document('cw_fybx'),
  financeFiles: { attachmentHandle: 'cw_fjgl_xj' },

  role: catalogue('xt_js'),
  userAccount: catalogue('xt_zh'),
  system: { company: 'xt_gsxx', settings: 'xt_xtsz', log: 'xt_xtrz' },
} as const

/** The codes of each kind of record, ready to be a page's `rights`. */
export const rightCodes = { ...known, ...chosen }

/** CHOSEN BY US too: a class tree is kept by those who keep what it sorts. */
const classes: Record<string, Record<'create' | 'modify' | 'del', RightCode>> = {
  goodsclass: rightCodes.goods,
  customerclass: rightCodes.customer,
  supplierclass: rightCodes.supplier,
  serviceitemclass: rightCodes.serviceItem,
  department: rightCodes.staff,
}
export const classRights = (tree: string) => classes[tree] ?? rightCodes.baseInfo

/**
 * The codes for records that belong to an order or a trade document: `partRights('fw_', 'jqmx')`. The back end's own
 * for machines, materials and service items; CHOSEN BY US for quotations, expenses, commissions and punishments.
 */
export const partRights = (area: string, part: OwnedPart) =>
  ({ create: `${area}${part}_tj`, modify: `${area}${part}_xg`, del: `${area}${part}_sc` }) as Record<
    'create' | 'modify' | 'del',
    RightCode
  >
export type OwnedPart = 'jqmx' | 'bjhc' | 'fwxm' | 'bjmx' | 'fyzc' | 'tcmx' | 'fwjc'

type Kinds = typeof rightCodes
/** Every code that the app asks for: a misspelt one does not compile. */
export type RightCode = { [Kind in keyof Kinds]: Kinds[Kind][keyof Kinds[Kind]] }[keyof Kinds] | OrderCode

/** What pages call their rights: the actions of the kinds above, and what a few borrow from another kind. */
export type RightName =
  | { [Kind in keyof Kinds]: keyof Kinds[Kind] }[keyof Kinds]
  | 'createStockIn'
  | 'createStockOut'
  | 'expense'
  | 'orders'
  | 'otherpay'
  | 'purchase'
  | 'purchaseReturn'
  | 'sell'
  | 'sellPlans'
  | 'sellreturn'
  | 'trackview'
