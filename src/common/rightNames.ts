/*
 * Puts together the named rights that a role can be given, grouped by area. The codes of service
 * orders and installations are written out with their names, while those of other kinds get theirs
 * by running `kindNames` and `actionNames` over `rightCodes`. `allRights` joins both, adds the
 * codes for parts of orders and trade documents, and closes with the prohibitions. The order codes
 * also flow back as the type `OrderCode`, which makes them part of `RightCode`.
 */
import { prohibitions } from './prohibitions'
import { partRights, rightCodes, type OwnedPart } from './rightCodes'

/* What the rights are called where a role is edited, those of the single steps of orders among them. */

const { serviceLists, installLists } = rightCodes

/**
 * The codes for browsing the work lists are taken from `rightCodes` so that they are spelt in one
 * place. The object has no type annotation on purpose of the keys: annotated as a plain record it
 * would turn `OrderCode` into any string, and misspelt codes would compile.
 */
const ofService = {
  fw_sl: '服务受理',
  fw_xg_jbxx: '修改基本信息',
  fw_xg_khxx: '修改客户信息',
  fw_xg_jqxx: '修改机器信息',
  fw_sc: '删除',
  fw_qx: '取消',
  fw_bh: '驳回',
  fw_fx: '分享',
  [serviceLists.query]: '服务单查询',
  [serviceLists.test]: '修品检测：浏览',
  fw_xpjc_jc: '修品检测：检测',
  fw_xpjc_zrxb: '修品检测：转入下步',
  fw_xpjc_zp: '修品检测：转派',
  fw_xpjc_td: '修品检测：退单',
  [serviceLists.offer]: '服务报价：浏览',
  fw_fwbj_bj: '服务报价：报价',
  fw_fwbj_zrxb: '服务报价：转入下步',
  fw_fwbj_zp: '服务报价：转派',
  fw_fwbj_td: '服务报价：退单',
  [serviceLists.dispatch]: '调度派工：浏览',
  fw_ddpg_pg: '调度派工：派工',
  fw_ddpg_lq: '调度派工：领取',
  [serviceLists.handle]: '工单处理：浏览',
  fw_gdcl_qr: '工单处理：确认',
  fw_gdcl_cl: '工单处理：处理',
  fw_gdcl_wg: '工单处理：完工',
  fw_gdcl_fw: '工单处理：内部派工',
  fw_gdcl_zp: '工单处理：转派',
  fw_gdcl_td: '工单处理：退单',
  [serviceLists.quality]: '修品质检：浏览',
  fw_xpzj_zjtg: '修品质检：质检',
  [serviceLists.settlement]: '客户结算：浏览',
  fw_khjs_js: '客户结算：结算',
  [serviceLists.pickup]: '取机发货：浏览',
  fw_qjfh_qjfh: '取机发货：取机发货',
  [serviceLists.visit]: '业务回访：浏览',
  fw_ywhf_hfwb: '业务回访：回访完毕',
  [serviceLists.shut]: '审核关闭：浏览',
  fw_shgb_shgb: '审核关闭：审核关闭',
  fw_jqmx_ll: '机器明细：浏览',
  fw_jqmx_tj: '机器明细：添加',
  fw_jqmx_xg: '机器明细：修改',
  fw_jqmx_sc: '机器明细：删除',
  fw_bjhc_ll: '备件/耗材：浏览',
  fw_bjhc_tj: '备件/耗材：添加',
  fw_bjhc_xg: '备件/耗材：修改',
  fw_bjhc_sc: '备件/耗材：删除',
  fw_fwxm_ll: '服务项目：浏览',
  fw_fwxm_tj: '服务项目：添加',
  fw_fwxm_xg: '服务项目：修改',
  fw_fwxm_sc: '服务项目：删除',
  fw_pgd_ll: '派工单：浏览',
  fw_pgd_xg: '派工单：修改',
  fw_pgd_sc: '派工单：删除',
  fw_fj_ll: '附件：浏览',
  fw_fj_shc: '附件：上传',
  fw_fj_sc: '附件：删除',
  fw_bjmx_ll: '报价明细：浏览',
  fw_fyzc_ll: '费用支出：浏览',
  fw_tcmx_ll: '提成明细：浏览',
  fw_fwjc_ll: '服务奖惩：浏览',
  fw_czrz_ll: '操作日志：浏览',
  fw_gd_qd: '签到记录：浏览',
  fw_khqz_gl: '客户签字',
}

/**
 * Machines, materials and service items have all their actions written out here. Expenses,
 * commissions and punishments have just their browsing code, and `allRights` adds the other
 * actions through `ofParts`.
 */
const ofInstall = {
  az_sl: '安装受理',
  az_xg_jbxx: '修改基本信息',
  az_xg_khxx: '修改客户信息',
  az_xg_jqxx: '修改机器信息',
  az_sc: '删除',
  az_qx: '取消',
  az_bh: '驳回',
  az_fx: '分享',
  [installLists.query]: '安装单查询',
  [installLists.handle]: '安装施工：浏览',
  az_gdcl_cl: '安装施工：处理',
  az_gdcl_wg: '安装施工：完工',
  az_gdcl_zp: '安装施工：派工、转派',
  [installLists.settlement]: '客户结算：浏览',
  az_khjs_js: '客户结算：结算',
  [installLists.visit]: '业务回访：浏览',
  az_ywhf_hfwb: '业务回访：回访完毕',
  [installLists.shut]: '审核关闭：浏览',
  az_shgb_shgb: '审核关闭：审核关闭',
  az_jqmx_ll: '机器明细：浏览',
  az_jqmx_tj: '机器明细：添加',
  az_jqmx_xg: '机器明细：修改',
  az_jqmx_sc: '机器明细：删除',
  az_bjhc_ll: '材料/配件：浏览',
  az_bjhc_tj: '材料/配件：添加',
  az_bjhc_xg: '材料/配件：修改',
  az_bjhc_sc: '材料/配件：删除',
  az_fwxm_ll: '服务项目：浏览',
  az_fwxm_tj: '服务项目：添加',
  az_fwxm_xg: '服务项目：修改',
  az_fwxm_sc: '服务项目：删除',
  az_fj_ll: '附件：浏览',
  az_fyzc_ll: '费用支出：浏览',
  az_tcmx_ll: '提成明细：浏览',
  az_fwjc_ll: '奖惩明细：浏览',
  az_czrz_ll: '操作日志：浏览',
  az_gd_qd: '签到记录：浏览',
  az_khqz_gl: '客户签字',
}

export type OrderCode = keyof typeof ofService | keyof typeof ofInstall

/** Unlike all others these take something away from who holds them. */
const barring = {
  [prohibitions.buyingPrices]: '禁止查看进货价',
  [prohibitions.sellingPrices]: '禁止查看出库价',
  [prohibitions.listPrices]: '禁止在列表中查看价格',
  [prohibitions.itemPrices]: '禁止查看服务项目价格',
  [prohibitions.commission]: '禁止修改服务项目提成',
  [prohibitions.telephones]: '禁止查看客户电话',
  [prohibitions.materialPrices]: '禁止查看工单配件价格',
}

/** What can be done with the records of an order or a trade document beyond reading them. */
const ofParts = (area: string, parts: Partial<Record<OwnedPart, string>>) =>
  Object.fromEntries(
    Object.entries(parts).flatMap(([part, name]) => {
      // `Object.entries` widens the keys to string, hence the cast. For 'fw_' and 'bjmx' the codes
      // are fw_bjmx_tj, fw_bjmx_xg and fw_bjmx_sc.
      const { create, modify, del } = partRights(area, part as OwnedPart)
      // `flatMap` removes one level of nesting, which leaves the code and name pairs that
      // `Object.fromEntries` needs: fw_bjmx_tj comes to be called 报价明细：添加.
      return [
        [create, `${name}：添加`],
        [modify, `${name}：修改`],
        [del, `${name}：删除`],
      ]
    }),
  )

/**
 * Serves two uses: from a code to its full name, and from an action to its word.
 */
type Names = Record<string, string>
/** Kinds whose codes have their names with another one. */
type Unlisted = 'serviceLists' | 'installLists' | 'machine' | 'linkMan'

/**
 * A kind added to `rightCodes` does not compile until it is named here or listed in `Unlisted`.
 * The optional third entry replaces the common word for an action, so auditing a receive note
 * reads 收货单：确认 and not 收货单：审核. The order of the entries is also the order in which areas and
 * rights come out.
 */
const kindNames: Record<Exclude<keyof typeof rightCodes, Unlisted>, [area: string, kind: string, actions?: Names]> = {
  customerFile: ['客户', '客户'],
  track: ['客户', '客户跟进'],
  maintenance: ['客户', '保养派工'],
  customer: ['基础资料', '客户'],
  supplier: ['基础资料', '往来厂商'],
  carrier: ['基础资料', '货运公司'],
  stock: ['仓库', '库存查询'],
  stockIn: ['仓库', '入库单'],
  stockCheck: ['仓库', '盘点单'],
  receiveNote: ['收货发货', '收货单', { auditing: '确认', unauditing: '反确认' }],
  sendNote: ['收货发货', '发货单', { auditing: '发货', unauditing: '反发货' }],
  noteFiles: ['收货发货', '附件'],
  purchasePlan: ['采购', '采购订货', { close: '关闭' }],
  purchase: ['采购', '采购单'],
  purchaseReturn: ['采购', '采购退货'],
  purchaseFiles: ['采购', '附件'],
  purchaseExpenses: ['采购', '费用支出'],
  sellOffer: ['销售', '销售报价'],
  sellPlan: ['销售', '销售订货'],
  sell: ['销售', '销售单'],
  sellReturn: ['销售', '销售退货'],
  sellFiles: ['销售', '附件'],
  sellExpenses: ['销售', '费用支出'],
  goods: ['基础资料', '货品目录'],
  goodsAssembling: ['基础资料', '货品拆装关系'],
  goodsUnit: ['基础资料', '货品单位'],
  depot: ['基础资料', '仓库'],
  staff: ['基础资料', '员工目录'],
  serviceItem: ['基础资料', '服务项目'],
  chargeItem: ['基础资料', '费用项目'],
  taxRate: ['基础资料', '税率'],
  account: ['基础资料', '账户'],
  productModel: ['基础资料', '品牌型号'],
  baseInfo: ['基础资料', '数据字典', { create: '管理' }],
  project: ['办公', '项目'],
  task: ['办公', '任务'],
  projectBom: ['办公', '项目Bom单'],
  check: ['办公', '考勤明细'],
  checkPosition: ['办公', '考勤地点'],
  depotStock: ['仓库', '分仓库存'],
  stockOut: ['仓库', '出库单'],
  broughtBack: ['仓库', '领退单'],
  allocate: ['仓库', '调拨单'],
  disassembling: ['仓库', '拆装单'],
  scrapRetrofit: ['仓库', '报废翻新单'],
  serviceContract: ['客户', '服务合同'],
  complaint: ['客户', '客户投诉'],
  purchaseApply: ['采购', '采购申请'],
  purchaseContract: ['采购', '采购合同'],
  payable: ['财务', '付款单'],
  receivable: ['财务', '收款单'],
  badDebt: ['财务', '坏账注销'],
  hedging: ['财务', '往来核销'],
  advancePay: ['财务', '预付款'],
  advanceRec: ['财务', '预收款'],
  transferAccount: ['财务', '转账'],
  otherIn: ['财务', '其他收入'],
  otherPay: ['财务', '其他支出'],
  otherRec: ['财务', '其他应收'],
  otherDue: ['财务', '其他应付'],
  expense: ['财务', '费用报销'],
  role: ['系统', '角色'],
  userAccount: ['系统', '员工账号'],
  stockFiles: ['仓库', '附件'],
  officeFiles: ['办公', '附件'],
  financeFiles: ['财务', '附件'],
  system: ['系统', '', { company: '公司信息', settings: '系统设置', log: '系统日志' }],
}

/**
 * The compiler does not check this list against the actions in use. An action that is found
 * neither here nor among the kind's own words leaves the name of the kind standing alone.
 */
const actionNames: Names = {
  browse: '浏览',
  create: '新建',
  modify: '修改',
  del: '删除',
  auditing: '审核',
  unauditing: '反审核',
  share: '分享',
  close: '终止',
  end: '终止',
  cancel: '取消',
  handle: '处理',
  complete: '完成',
  restart: '重启',
  adjust: '位置校正',
  distribute: '分派、转派',
  closetrack: '关闭跟进',
  dispatch: '派工',
  attachmentHandle: '管理',
  showExpense: '浏览',
}

/** Everything that a role can be given: area, code, what it allows. */
export function allRights(): Record<string, Names> {
  // Built anew on each call and filled by spreading, so that what is added below does not reach
  // `ofService` or `ofInstall`.
  const areas: Record<string, Names> = {
    服务工单: {
      ...ofService,
      ...ofParts('fw_', { bjmx: '报价明细', fyzc: '费用支出', tcmx: '提成明细', fwjc: '服务奖惩' }),
    },
    安装单: { ...ofInstall, ...ofParts('az_', { fyzc: '费用支出', tcmx: '提成明细', fwjc: '奖惩明细' }) },
  }
  // Goes through `kindNames` and not `rightCodes`, which leaves out the unlisted kinds: machines
  // and contacts reuse codes of the customer file, and the work lists are named above.
  for (const [key, [area, kind, own]] of Object.entries(kindNames)) {
    // The first kind of an area creates it, and later ones add to the same object.
    const rights = (areas[area] ??= {})
    // A code met twice keeps its first name. The data dictionary has one code for create, modify
    // and del, so it appears once, as 数据字典：管理. Dropping empty pieces lets the kind `system` go
    // without a name: its entry reads 公司信息, with no colon before it.
    for (const [action, code] of Object.entries(rightCodes[key as keyof typeof kindNames]))
      rights[code] ??= [kind, own?.[action] ?? actionNames[action]].filter(Boolean).join('：')
  }
  // Has to follow the loop, which creates the area; `Object.assign` throws on an undefined target.
  // Browsing expenses is already there from `purchaseExpenses`, and this adds cg_fyzc_tj,
  // cg_fyzc_xg and cg_fyzc_sc.
  Object.assign(areas.采购, ofParts('cg_', { fyzc: '费用支出' }))
  Object.assign(areas.销售, ofParts('xs_', { fyzc: '费用支出' }))
  return { ...areas, 数据禁止: barring }
}
