/*
 * Keeps the menu, the reports menu and the workbench figures as tables and works out which of
 * their entries the signed-in user may open. The tables are built once, when the module loads,
 * while the checks run on every call. `openGroups` copies a group's right, module and colour into
 * its entries, drops what `mayOpen` refuses and then the groups left empty. `openFigures` puts the
 * permitted `morning` entries before that menu and keeps those with a count. A count is only
 * described here, as a list and a query; no request is sent.
 */
import type { Pictogram } from '@/shell/glyphs'
import { target, type Target } from '@/shell/target'
import { assumed } from './assumed'
import { rightCodes, type RightCode } from './rightCodes'
import type { SettingName } from './systemSet'
import type { ListQuery } from './types'
import { EnableModule, EnableSet, P } from './utils/rights'
import { getUserData } from './utils/session'

/** Stands for every right that begins so. */
type AnyRight = `${string}_`
/**
 * `mayOpen` hands these codes to `EnableModule`. A group usually names the module for all its
 * entries, but `Receive` stands only on single ones: the four entries for sending and receiving
 * goods sit in the `Stock` group and ask for `Receive` instead.
 */
type ModuleCode = 'Service' | 'Install' | 'Stock' | 'Receive' | 'Purchase' | 'Sell' | 'Financial'

/** How many records wait in a list: its `TotalCount` for a query. */
export interface Count {
  /**
   * Label of the number, which may differ from the text of the entry: 调度中心 counts its orders as
   * 待派工. The `morning` entries use one text for both.
   */
  text: string
  /**
   * Path of the list without a slash in front, such as `work/list` or `stockin/list`. It has to be
   * a list that answers with a `TotalCount`, as the figure is taken from there.
   */
  list: string
  /**
   * Narrows the list to the records that wait. Without it the figure would stand for the
   * unfiltered list, which is why each count in the tables below passes one.
   */
  query?: ListQuery
  /** more than none of these is bad news */
  alarming?: true
}

/** A function that users open from the menu. */
export interface Entry {
  /**
   * Tells entries apart for the reader where the page can't: all code tables open the same path
   * and differ only in text and parameters.
   */
  text: string
  /**
   * Must be a name that `Pictogram` knows. It doesn't identify an entry, since several share one:
   * `jia1` stands for opening a receipt as well as a payment.
   */
  glyph: Pictogram
  /** target of the page, with its parameters */
  page: Target
  /**
   * A full code asks for exactly that right; a text ending in "_" is met by any held right that
   * begins so. An entry's own right replaces that of its group and isn't added to it: 总库存 asks for
   * `rightCodes.stock.browse` alone, no longer for "ck_". Left out here, the group's right holds;
   * left out in both, as for 公告, no right is needed.
   */
  right?: RightCode | AnyRight
  /**
   * Replaces the module of the group in the same way. 发货单 names `Receive` and "fh_" inside a group
   * of `Stock` and "ck_", so a company without `Stock` but with `Receive` still sees it.
   */
  module?: ModuleCode
  /** a step that the company may have switched off */
  setting?: SettingName
  /**
   * Only entries with a count reach the workbench. Giving a menu entry one is enough to make it
   * appear there, in menu order and under the same access check as in the menu.
   */
  count?: Count
}

/**
 * A heading of the menu with defaults for its entries. The defaults are merged in by `openGroups`
 * and aren't part of the entries in the table. Passing a raw entry to `mayOpen` therefore asks too
 * little: 机器档案 names no right itself and would open for everyone, while through `openGroups` it
 * needs some right beginning with "kh_".
 */
interface EntryGroup {
  /**
   * Unique within one table only: both the menu and the reports have a group 仓库. `openGroups`
   * keeps it as the heading of the result.
   */
  name: string
  /**
   * Goes to each entry instead of staying with the group: the result of `openGroups` has just name
   * and entries, and the colour is read from a `ShownEntry`.
   */
  color: string
  /** what holds for each entry that says nothing else */
  right?: RightCode | AnyRight
  /**
   * Default for entries that name no module. There is no such default for `setting`, so each entry
   * that depends on a step has to name it itself.
   */
  module?: ModuleCode
  /**
   * The order here is the order on screen, since mapping and filtering keep it. `openFigures`
   * lists the counts in this order too.
   */
  entries: Entry[]
}

/**
 * Arrow functions in constants exist only from their own line on, and the tables call these
 * helpers while the module loads. Helpers must therefore stay above `entryGroups`, `reportGroups`
 * and `morning`. `alarming` is never set by this one, so its counts are plain figures.
 */
const waiting = (text: string, list: string, query?: ListQuery): Count => ({ text, list, query })
/**
 * `DataType` names the stage whose list is counted and `text` the label, and the two are seldom
 * equal: `orders('待派工', '调度派工')` gives the text 待派工 with the query `{ DataType: '调度派工' }` on
 * `service/list`. A changed label leaves the count alone, a changed `DataType` doesn't.
 */
const orders = (text: string, DataType: string) => waiting(text, 'service/list', { DataType })
/**
 * `more` narrows the stage further. For 安装待我处理 the query becomes `{ DataType: '安装施工', TagType:
 * '待我处理' }`. It is spread last, so a `DataType` inside it would win over the argument; left out,
 * it adds nothing.
 */
const installs = (text: string, DataType: string, more?: ListQuery) =>
  waiting(text, 'install/list', { DataType, ...more })
/**
 * Takes the bare entity and adds the rest of the path: `unaudited('入库待审', 'stockin')` counts
 * `stockin/list` with `{ CurStatus: 0 }`. An entity that already ends in `/list` would get it
 * twice.
 */
const unaudited = (text: string, entity: string) => waiting(text, entity + '/list', { CurStatus: 0 })

/** "cw_sk_xj" belongs to "cw_". */
const areaOf = (code: RightCode) => code.slice(0, code.indexOf('_') + 1) as AnyRight
/** "cw_sk_xj" is one of "cw_sk_". */
const familyOf = (code: RightCode) => code.slice(0, code.lastIndexOf('_') + 1) as AnyRight

/**
 * Many small tables share one page, which learns from its parameters what to show. `mn` serves as
 * menu text and as the parameters `mn` and `t`; `tn` equals it unless given. `codeTable('unit',
 * '计量单位', …)` sends 计量单位 three times, whereas `stockloc` sends 仓位 twice and 仓位名称 as `tn`. No right
 * is set, so the entry relies on its group for "jc_": outside such a group it would be open to
 * all.
 */
const codeTable = (api: string, mn: string, glyph: Pictogram, tn = mn): Entry => ({
  text: mn,
  glyph,
  page: target('/pages/basics/baseinfo/index', { api, mn, tn, t: mn }),
})
/**
 * Works like `codeTable` for another shared page, except that `tn` falls back to the fixed text
 * 分类名 and not to `mn`. `goodsclass` thus sends 货品分类 as `mn` and `t` but 分类名 as `tn`, while
 * `department` passes 部门名称 itself. The right again comes from the group.
 */
const classTree = (api: string, mn: string, glyph: Pictogram, tn = '分类名'): Entry => ({
  text: mn,
  glyph,
  page: target('/pages/basics/basicclass/basicclass', { api, mn, tn, t: mn }),
})

/** Every page that is opened from the menu has its line here. */
// prettier-ignore
export const entryGroups: EntryGroup[] = [
  {
    name: '日常', color: '#326eb9',
    entries: [
      { text: '待办审批', glyph: 'liuchengshenpi', page: '/pages/public/staging/pending', count: waiting('待办审批', 'work/list', { DataType: '0' }) },
      { text: '公告', glyph: 'gonggao', page: '/pages/public/notice/notice' },
      { text: '扫一扫', glyph: 'xuliehao', page: '/pages/public/staging/newscan' },
      { text: '业务搜索', glyph: 'anzhuangchaxun', page: '/pages/public/staging/search' },
      { text: '统计报表', glyph: 'tongji', page: '/pages/stats/stat' },
      { text: '问题反馈', glyph: 'fankui', page: '/pages/public/feedback/feedback' },
      { text: '邀请好友', glyph: 'woyaoqinghaoyou', page: '/pages/index/recommend' },
    ],
  },
  {
    name: '服务工单', color: '#0a7cf0', module: 'Service',
    entries: [
      { text: '服务受理', glyph: 'fuwushouli', page: '/pages/services/create', right: 'fw_sl' },
      { text: '调度中心', glyph: 'diaodupaigong', page: '/pages/services/dispatch', right: rightCodes.serviceLists.dispatch, setting: 'ServiceEnableDispatch', count: orders('待派工', '调度派工') },
      { text: '工单处理', glyph: 'gongdanchuli', page: '/pages/services/handle', right: rightCodes.serviceLists.handle, count: orders('处理中', '工单处理') },
      { text: '修品检测', glyph: 'xiupinjiance', page: '/pages/services/test', right: rightCodes.serviceLists.test, setting: 'ServiceEnableTest', count: orders('待检测', '修品检测') },
      { text: '服务报价', glyph: 'fuwubaojia', page: '/pages/services/offer', right: rightCodes.serviceLists.offer, setting: 'ServiceEnableOffer', count: orders('待报价', '服务报价') },
      { text: '修品质检', glyph: 'xiupinzhijian', page: '/pages/services/quality', right: rightCodes.serviceLists.quality, setting: 'ServiceEnableQuality', count: orders('待质检', '修品质检') },
      { text: '客户结算', glyph: 'kehujiesuan', page: '/pages/services/settlement', right: rightCodes.serviceLists.settlement, count: orders('待结算', '客户结算') },
      { text: '取机发货', glyph: 'qujifahuo', page: '/pages/services/pickup', right: rightCodes.serviceLists.pickup, setting: 'ServiceEnablePickup', count: orders('待取机', '取机发货') },
      { text: '业务回访', glyph: 'yewuhuifang', page: '/pages/services/visit', right: rightCodes.serviceLists.visit, setting: 'ServiceEnableCall', count: orders('待回访', '业务回访') },
      { text: '审核关闭', glyph: 'shenheguanbi', page: '/pages/services/shut', right: rightCodes.serviceLists.shut, setting: 'ServiceEnableShut', count: orders('待关闭', '审核关闭') },
      { text: '服务单查询', glyph: 'fuwudanchaxun', page: '/pages/services/query', right: rightCodes.serviceLists.query },
    ],
  },
  {
    name: '安装', color: '#0f9b9b', module: 'Install',
    entries: [
      { text: '安装受理', glyph: 'anzhuang', page: '/pages/installs/create', right: 'az_sl' },
      { text: '安装施工', glyph: 'anzhuangshigong', page: '/pages/installs/handle', right: rightCodes.installLists.handle, count: installs('安装中', '安装施工') },
      { text: '安装结算', glyph: 'anzhuangjiesuan', page: '/pages/installs/settlement', right: rightCodes.installLists.settlement, count: installs('安装待结算', '安装结算') },
      { text: '安装回访', glyph: 'anzhuanghuifang', page: '/pages/installs/visit', right: rightCodes.installLists.visit, setting: 'ServiceEnableCall', count: installs('安装待回访', '安装回访') },
      { text: '安装审核', glyph: 'anzhuangshenhe', page: '/pages/installs/shut', right: rightCodes.installLists.shut, setting: 'ServiceEnableShut', count: installs('安装待审核', '安装审核') },
      { text: '安装查询', glyph: 'anzhuangchaxun', page: '/pages/installs/query', right: rightCodes.installLists.query },
    ],
  },
  {
    name: '客户', color: '#e0812b', right: 'kh_',
    entries: [
      { text: '客户档案', glyph: 'kehu', page: '/pages/customers/customer/index', right: familyOf(rightCodes.customerFile.create) },
      { text: '新建客户', glyph: 'xinjiankehu', page: '/pages/customers/customer/create', right: rightCodes.customerFile.create },
      { text: '机器档案', glyph: 'jiqidangan', page: '/pages/customers/device/index' },
      { text: '客户跟进', glyph: 'kehugenzong', page: '/pages/customers/track/index', right: familyOf(rightCodes.track.create), count: waiting('今天跟进', 'customerlist/list', { IsShowTrack: true, DataType: '我当天要跟进的' }) },
      { text: '服务合同', glyph: 'fuwuhetong', page: '/pages/customers/contract/index' },
      { text: '保养派工', glyph: 'baoyangpaigong', page: '/pages/customers/maintenance/index', right: familyOf(rightCodes.maintenance.dispatch) },
      { text: '客户投诉', glyph: 'tousuguanli', page: '/pages/customers/complaint/index' },
    ],
  },
  {
    name: '仓库', color: '#5a67d8', module: 'Stock', right: 'ck_',
    entries: [
      { text: '总库存', glyph: 'zongkucun', page: '/pages/stocks/currentstock/currentstock', right: rightCodes.stock.browse },
      { text: '分仓库存', glyph: 'fencangkucun', page: '/pages/stocks/deptstock/deptstock', right: rightCodes.stock.browse },
      { text: '废品库存', glyph: 'feipinkucun', page: '/pages/stocks/wastestock/wastestock', setting: 'EnableWasteStock' },
      { text: '序列号库', glyph: 'xuliehao', page: '/pages/stocks/stocksn/index', setting: 'EnableStockSn' },
      { text: '入库单', glyph: 'ruku', page: '/pages/stocks/stockin/stockin', count: unaudited('入库待审', 'stockin') },
      { text: '入库开单', glyph: 'rukukaidan', page: '/pages/stocks/stockin/create', right: rightCodes.stockIn.create },
      { text: '出库单', glyph: 'chuku', page: '/pages/stocks/stockout/stockout', right: rightCodes.stockOut.browse, count: unaudited('出库待审', 'stockout') },
      { text: '出库开单', glyph: 'chukukaidan', page: '/pages/stocks/stockout/create', right: rightCodes.stockOut.create },
      { text: '领退单', glyph: 'lingliao', page: '/pages/stocks/broughtback/broughtback', right: rightCodes.broughtBack.browse, count: unaudited('领退待审', 'broughtback') },
      { text: '领退开单', glyph: 'lingliaokaidan', page: '/pages/stocks/broughtback/create', right: rightCodes.broughtBack.create },
      { text: '调拨单', glyph: 'diaobo', page: '/pages/stocks/allocate/allocate' },
      { text: '调拨开单', glyph: 'diaobokaidan', page: '/pages/stocks/allocate/create', right: rightCodes.allocate.create },
      { text: '盘点单', glyph: 'pandian', page: '/pages/stocks/stockcheck/stockcheck' },
      { text: '盘点开单', glyph: 'pandiankaidan', page: '/pages/stocks/stockcheck/create', right: rightCodes.stockCheck.create },
      { text: '拆装单', glyph: 'chaizhuangdan', page: '/pages/stocks/disassembling/index' },
      { text: '拆装开单', glyph: 'chaizhuangkaidan', page: '/pages/stocks/disassembling/create', right: rightCodes.disassembling.create },
      { text: '报废翻新单', glyph: 'feipinkucun', page: '/pages/stocks/scrapretrofit/index' },
      { text: '报废翻新', glyph: 'shuaxin', page: '/pages/stocks/scrapretrofit/create', right: rightCodes.scrapRetrofit.create },
      { text: '发货单', glyph: 'qujifahuo', page: '/pages/receive/send/index', module: 'Receive', right: 'fh_' },
      { text: '新建发货单', glyph: 'fanchangchukudan', page: '/pages/receive/send/create', module: 'Receive', right: rightCodes.sendNote.create },
      { text: '收货单', glyph: 'caigoushouhuo', page: '/pages/receive/receive/index', module: 'Receive', right: 'sh_' },
      { text: '新建收货单', glyph: 'fanchangrukudan', page: '/pages/receive/receive/create', module: 'Receive', right: rightCodes.receiveNote.create },
    ],
  },
  {
    name: '采购', color: '#1a9a6c', module: 'Purchase', right: 'cg_',
    entries: [
      { text: '采购申请单', glyph: 'caigoushenqingdan', page: '/pages/purchases/apply/index' },
      { text: '采购申请', glyph: 'baoxiaoshenqing', page: '/pages/purchases/apply/create', right: rightCodes.purchaseApply.create },
      { text: '采购合同', glyph: 'fuwuhetong', page: '/pages/purchases/contract/index' },
      { text: '采购订货单', glyph: 'caigoudingdan', page: '/pages/purchases/plan/index' },
      { text: '采购订货', glyph: 'caigoudingdan02', page: '/pages/purchases/plan/create', right: rightCodes.purchasePlan.create },
      { text: '采购单', glyph: 'caigoudan', page: '/pages/purchases/purchase/index', right: rightCodes.purchase.browse, count: unaudited('采购待审', 'purchase') },
      { text: '采购开单', glyph: 'caigoudankaidan', page: '/pages/purchases/purchase/create', right: rightCodes.purchase.create },
      { text: '采购退货单', glyph: 'caigoutuihuo', page: '/pages/purchases/return/index' },
      { text: '采购退货', glyph: 'fanchangshenqingdan', page: '/pages/purchases/return/create', right: rightCodes.purchaseReturn.create },
    ],
  },
  {
    name: '销售', color: '#d9577a', module: 'Sell', right: 'xs_',
    entries: [
      { text: '销售报价单', glyph: 'xiaoshoubaojia', page: '/pages/sells/offer/index', right: familyOf(rightCodes.sellOffer.create) },
      { text: '销售报价', glyph: 'fuwubaojia', page: '/pages/sells/offer/create', right: rightCodes.sellOffer.create },
      { text: '销售订货单', glyph: 'xiaoshoudingdan', page: '/pages/sells/plan/index', right: familyOf(rightCodes.sellPlan.create) },
      { text: '销售订货', glyph: 'xiaoshoudingdan02', page: '/pages/sells/plan/create', right: rightCodes.sellPlan.create },
      { text: '销售单', glyph: 'xiaoshou', page: '/pages/sells/sell/index', right: rightCodes.sell.browse, count: unaudited('销售待审', 'sell') },
      { text: '销售开单', glyph: 'xiaoshoukaidan', page: '/pages/sells/sell/create', right: rightCodes.sell.create },
      { text: '销售退货单', glyph: 'xiaoshoutuihuo', page: '/pages/sells/return/index', right: rightCodes.sellReturn.browse },
      { text: '销售退货', glyph: 'fanchangrukudan', page: '/pages/sells/return/create', right: rightCodes.sellReturn.create },
    ],
  },
  {
    name: '财务', color: '#b7791f', module: 'Financial', right: areaOf(rightCodes.receivable.create),
    entries: [
      { text: '收款单', glyph: 'yingshoukuan', page: '/pages/financial/receivable/index', count: unaudited('收款待审', 'receivable') },
      { text: '收款开单', glyph: 'jia1', page: '/pages/financial/receivable/create', right: rightCodes.receivable.create },
      { text: '付款单', glyph: 'yingfukuan', page: '/pages/financial/payable/index', count: unaudited('付款待审', 'payable') },
      { text: '付款开单', glyph: 'jia1', page: '/pages/financial/payable/create', right: rightCodes.payable.create },
      { text: '预收款单', glyph: 'yushoukuan', page: '/pages/financial/advancerec/index' },
      { text: '预付款单', glyph: 'yufukuan', page: '/pages/financial/advancepay/index' },
      { text: '其它收入单', glyph: 'qitashouru', page: '/pages/financial/otherin/index' },
      { text: '其它支出单', glyph: 'qitazhichu', page: '/pages/financial/otherpay/index' },
      { text: '其它应收单', glyph: 'kaipiaoguanli', page: '/pages/financial/otherrec/index' },
      { text: '其它应付单', glyph: 'xiaoshoukaidan', page: '/pages/financial/otherdue/index' },
      { text: '往来余额', glyph: 'wanglaiyue', page: '/pages/financial/arrearage/index' },
      { text: '往来核销单', glyph: 'wanglaihexiao', page: '/pages/financial/hedging/index' },
      { text: '坏账注销单', glyph: 'huaizhangzhuxiao', page: '/pages/financial/baddebt/index' },
      { text: '账户转账单', glyph: 'zhanghuzhuanzhuang', page: '/pages/financial/transfer/index' },
      { text: '费用报销单', glyph: 'feiyongbaoxiao', page: '/pages/financial/expense/index' },
      { text: '报销申请', glyph: 'baoxiaoshenqing', page: '/pages/financial/expense/create', right: rightCodes.expense.create },
    ],
  },
  {
    name: '办公', color: '#7a5cc9',
    entries: [
      { text: '签到', glyph: 'qiandao', page: '/pages/oa/check/location' },
      { text: '考勤明细', glyph: 'kaoqin', page: '/pages/oa/check/index' },
      { text: '考勤地点', glyph: 'dizhi', page: '/pages/oa/checkposition/index' },
      { text: '任务', glyph: 'renwu', page: '/pages/oa/task/index' },
      { text: '项目', glyph: 'xiangmu', page: '/pages/oa/project/project' },
      { text: '项目Bom单', glyph: 'wuliao', page: '/pages/oa/projectbom/index' },
      { text: '记事本', glyph: 'jishiben', page: '/pages/oa/notepad/index' },
    ],
  },
  {
    name: '基础资料', color: '#4a7196', right: 'jc_',
    entries: [
      { text: '货品目录', glyph: 'wuliao', page: '/pages/basics/goods/goods' },
      classTree('goodsclass', '货品分类', 'wuliaofenlei'),
      { text: '货品多单位', glyph: 'wanglaiyue', page: '/pages/basics/goodsunit/goodsunit' },
      { text: '货品拆装关系', glyph: 'chaizhuangdan', page: '/pages/basics/disassembling/disassembling' },
      { text: '仓库目录', glyph: 'cangku', page: '/pages/basics/stocklist/stocklist' },
      { text: '服务项目', glyph: 'gongdan1', page: '/pages/basics/serviceitem/index' },
      classTree('serviceitemclass', '服务项目分类', 'wuliaofenlei', '服务项目分类'),
      { text: '品牌型号', glyph: 'jiqixinghao', page: '/pages/basics/productmodel/productmodel' },
      { text: '客户目录', glyph: 'tongxunlu', page: '/pages/basics/customer/customer' },
      classTree('customerclass', '客户分类', 'wuliaofenlei'),
      { text: '往来厂商', glyph: 'wanglaidanwei', page: '/pages/basics/supplier/supplier' },
      classTree('supplierclass', '厂商分类', 'wuliaofenlei'),
      { text: '货运公司', glyph: 'qujifahuo', page: '/pages/basics/shippingstyle/index' },
      { text: '员工目录', glyph: 'yuangong', page: '/pages/basics/staff/staff' },
      classTree('department', '部门目录', 'diaodupaigong', '部门名称'),
      { text: '收支账户', glyph: 'zhanghuzhuanzhuang', page: target('/pages/basics/account/account', { api: 'accountlist', mn: '收支账户', t: '收支账户' }) },
      { text: '费用项目', glyph: 'feiyongbaoxiao', page: '/pages/basics/chargeitem/chargeitem' },
      { text: '税率目录', glyph: 'xiaoshoubaojia', page: '/pages/basics/taxratelist/taxratelist' },
    ],
  },
  {
    name: '数据字典', color: '#6b7a8d', right: 'jc_',
    entries: [
      codeTable('servicetype', '服务类别', 'gongdan1'),
      codeTable('servicelevel', '服务级别', 'pingjia'),
      codeTable('takestyle', '受理方式', 'fuwushouli'),
      codeTable('installstyle', '安装方式', 'anzhuang'),
      codeTable('serviceprogress', '处理进度', 'shijian'),
      codeTable('troublelist', '故障', 'tousuguanli'),
      codeTable('troublereason', '故障原因', 'woguanyuwomen'),
      codeTable('teststate', '检测状态', 'xiupinjiance'),
      codeTable('qualitystate', '质检状态', 'xiupinzhijian'),
      codeTable('offeritem', '报价项目', 'fuwubaojia'),
      codeTable('rejectreason', '驳回原因', 'fanshenhe'),
      codeTable('cancelreason', '取消原因', 'guanbi'),
      codeTable('dispatchreason', '分派原因', 'diaodupaigong'),
      codeTable('deductreason', '奖惩事由', 'jingyingfenxi'),
      codeTable('goodsgone', '物品去向', 'qujifahuo'),
      codeTable('warranty', '保修情况', 'anzhuangshenhe'),
      codeTable('productbrand', '品牌', 'jiqipinpai'),
      codeTable('productclass', '品牌类别', 'wuliaofenlei'),
      codeTable('productaspect', '外观', 'tupian'),
      codeTable('productaccessory', '随机附件', 'jiqipeizhi'),
      codeTable('customerstatus', '客户状态', 'kehu'),
      codeTable('customerfrom', '客户来源', 'xinjiankehu'),
      codeTable('customermember', '会员级别', 'pingjia'),
      codeTable('trackstyle', '跟进方式', 'kehugenzong'),
      codeTable('tracktype', '跟进类别', 'kehugenzong'),
      codeTable('contracttype', '合同类型', 'fuwuhetong'),
      codeTable('unit', '计量单位', 'wanglaiyue'),
      codeTable('stockloc', '仓位', 'dingweidaohang', '仓位名称'),
      codeTable('instockreason', '入库原因', 'ruku'),
      codeTable('outstockreason', '出库原因', 'chuku'),
      codeTable('chargemode', '收款方式', 'yingshoukuan'),
      codeTable('invoiceclass', '发票类别', 'kaipiaoguanli'),
      codeTable('projecttype', '项目类型', 'xiangmu'),
      codeTable('position', '岗位', 'yuangong', '岗位名称'),
      codeTable(assumed.workShift, '作息班次', 'shijian'),
      codeTable('attachtype', '附件类型', 'tupian'),
      codeTable('dictype', '字典类型', 'jishiben'),
      codeTable('datadic', '字典目录', 'jishiben2'),
    ],
  },
  {
    name: '系统', color: '#536073', right: areaOf(rightCodes.system.settings),
    entries: [
      { text: '公司信息', glyph: 'xtgongsixinxi', page: '/pages/systems/info/info', right: rightCodes.system.company },
      { text: '系统设置', glyph: 'xtxitongshezhi', page: '/pages/systems/set/set', right: rightCodes.system.settings },
      { text: '账号管理', glyph: 'suo', page: '/pages/systems/account/account', right: familyOf(rightCodes.userAccount.create) },
      { text: '角色管理', glyph: 'yuangong', page: '/pages/systems/role/role', right: familyOf(rightCodes.role.create) },
      { text: '系统日志', glyph: 'xtxitongrizhi', page: '/pages/systems/log/log', right: rightCodes.system.log },
    ],
  },
]

/** What the reports menu offers. */
// prettier-ignore
export const reportGroups: EntryGroup[] = [
  {
    name: '仓库', color: '#5a67d8', module: 'Stock', right: 'ck_',
    entries: [
      { text: '仓库出入汇总表', glyph: 'cangku', page: '/pages/stats/stock/summary' },
      { text: '货品入库明细表', glyph: 'ruku', page: '/pages/stats/stock/stockindetail' },
      { text: '货品出库明细表', glyph: 'chuku', page: '/pages/stats/stock/stockoutdetail' },
      { text: '货品领退明细表', glyph: 'lingliao', page: '/pages/stats/stock/broughtbackdetail' },
      { text: '货品调拨明细表', glyph: 'diaobo', page: '/pages/stats/stock/allocatedetail' },
      { text: '盘点汇总表', glyph: 'pandian', page: '/pages/stats/stock/stockchecksummary' },
      { text: '盘点明细表', glyph: 'pandiankaidan', page: '/pages/stats/stock/stockcheckdetail' },
      { text: '批次保质期跟踪表', glyph: 'shijian', page: '/pages/stats/stock/stockinbatch' },
    ],
  },
  {
    name: '员工', color: '#0a7cf0', module: 'Service', right: 'fw_tcmx_ll',
    entries: [
      { text: '员工提成汇总表', glyph: 'yuangong', page: '/pages/stats/achievement/deductsummary' },
      { text: '员工提成明细表', glyph: 'jingyingfenxi', page: '/pages/stats/achievement/deductdetail' },
    ],
  },
]

/** What the morning asks first: orders under a tag of the handling lists, opened with that tag (`dt`). */
const tagged = (text: string, tag: string, dt: number, alarming?: true): Entry => ({
  text,
  glyph: 'gongdanchuli',
  page: target('/pages/services/handle', { dt }),
  right: rightCodes.serviceLists.handle,
  module: 'Service',
  count: { text, list: 'service/list', query: { DataType: '工单处理', TagType: tag }, alarming },
})
/**
 * These entries belong to no group and go to `mayOpen` as they are, so each must carry its own
 * right and module; without them it would show for every user. They also have no colour. The label
 * may differ from the tag that is queried, as 紧急工单 asks for 紧急. `tagged` always writes the key
 * `alarming`, with undefined where it isn't passed, so test its value and not whether the key
 * exists. The order is kept on the workbench, ahead of the menu's figures.
 */
const morning: Entry[] = [
  tagged('待我处理', '待我处理', 1),
  tagged('有预约', '有预约', 2),
  tagged('预约超期', '预约超期', 3, true),
  tagged('处理超期', '处理超期', 4, true),
  tagged('紧急工单', '紧急', 5, true),
  tagged('被驳回', '被驳回', 6, true),
  {
    text: '安装待我处理',
    glyph: 'anzhuangshigong',
    page: target('/pages/installs/handle', { dt: 1 }),
    right: rightCodes.installLists.handle,
    module: 'Install',
    count: installs('安装待我处理', '安装施工', { TagType: '待我处理' }),
  },
]

/** Whether company, role and settings let the user open it. */
export function mayOpen({ right, module, setting }: Pick<Entry, 'right' | 'module' | 'setting'>) {
  // Module and step come first because they bind everyone: a team manager, who passes each check
  // of a right, is still refused here. What an entry doesn't name isn't checked. With both named,
  // both must be on: 安装回访 needs the module `Install` as well as `ServiceEnableCall`, and only then
  // does its right count. The function also serves directly as a callback of `filter`, which
  // passes index and array too, so a second parameter would receive the index.
  if ((module && !EnableModule(module)) || (setting && !EnableSet(setting))) return false
  // An entry without a right is open by now. `P` settles full codes, and everything for a team
  // manager. Only a text ending in "_" is then compared with the beginnings of held rights: "kh_"
  // is met by "kh_khda_xj", but "fw_gdcl" isn't met by "fw_gdcl_ll", as a full code must never
  // pass for a longer one. The cast is needed because `P` takes full codes only. A user without
  // `Permissions` gets false here, not an error.
  return (
    !right ||
    P(right as RightCode) ||
    (right.endsWith('_') && !!getUserData().Permissions?.some(held => held.startsWith(right)))
  )
}

/**
 * An entry after `openGroups`: its right and module are the ones that were really checked, with
 * the defaults of the group filled in, and the colour is certain to be there.
 */
export type ShownEntry = Entry & { color: string }
/**
 * Makes the count certain, so that callers needn't test for it. The colour isn't promised, because
 * `morning` entries have none while those from the menu do; code that draws figures has to cope
 * with both.
 */
export type Figure = Entry & { count: Count }

/** The menu of the signed-in user; groups without an entry are left out. */
export const openGroups = (groups = entryGroups) =>
  groups
    .map(({ name, color, right, module, entries }) => ({
      name,
      entries: entries.map(entry => ({ right, module, color, ...entry })).filter(mayOpen),
    }))
    .filter(group => group.entries.length)

/** Everything that the user may have counted on the workbench. */
export const openFigures = (): Figure[] =>
  [...morning.filter(mayOpen), ...openGroups().flatMap(group => group.entries)].filter(
    (entry): entry is Figure => !!entry.count,
  )
