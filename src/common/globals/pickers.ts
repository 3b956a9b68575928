/*
 * Makes the functions with which a page lets the user choose a record on another page. Each comes
 * from `picker`, which joins a page path with a function that turns the caller's further arguments
 * into query parameters. On a call the event name is added as `cb`, `target` makes an address of
 * it all, and `openPage` receives that together with the callback. Small builders cover the
 * families that share a page or a set of parameters, and the remaining pickers state their own.
 */
import type { PagePath } from '@/shell/pageMap'
import { openPage } from '@/shell/stack'
import { target } from '@/shell/target'
import { assumed } from '../assumed'
import type { Picker, Rec } from '../types'

/**
 * The type of the further arguments is inferred from `query`, so a picker's signature follows the
 * function given here. Changing that function's parameters changes what callers must pass after
 * the event and the callback.
 */
const picker =
  <More extends unknown[]>(page: PagePath, query: (...more: More) => object): Picker<More> =>
  (event, done, ...more) => {
    // The query is spread last, so a `cb` among its keys would replace the event name.
    openPage(target(page, { cb: event, ...query(...more) }), done)
  }

/**
 * One page serves all code tables; `api` tells it which table to show.
 */
const codes = '/pages/basics/baseinfo/index'
/**
 * The column title `tn` equals the name unless a label is given: 仓位 with 仓位名称 keeps 选择仓位 as the
 * page title and changes `tn` alone.
 */
const codeList = (api: string, mn: string, tn = mn) => ({ api, mn, tn, m: false, t: '选择' + mn })
const codePicker = (api: string, name: string, label?: string) => picker(codes, () => codeList(api, name, label))
/**
 * Missing or empty presets fall back to `none`. With {} the page gets p={}, with an empty text it
 * gets a pair of quotes, and without `none` there is no `p`. `json` is declared further down,
 * which works because it is first needed when a picker is called, not while the module loads.
 */
const filteredCodePicker = (api: string, name: string, none?: Rec | '') =>
  picker(codes, (presets?: Rec | '') => ({ ...codeList(api, name), p: json(presets || none) }))
/**
 * The caller's label replaces the name in `mn`, `tn` and the title while the table stays the same:
 * 付款方式 gives 选择付款方式, still from chargemode. An empty label counts as none.
 */
const labelledCodePicker = (api: string, name: string) =>
  picker(codes, (label?: string) => codeList(api, label || name))

/**
 * Unlike the code tables these send no `m`, and the title is built from the name, not from the
 * label.
 */
const classPicker = (api: string, name: string, label: string) =>
  picker('/pages/basics/basicclass/basicclass', () => ({ api, mn: name, tn: label, t: '选择' + name }))

/** Empty presets travel as the JSON of an empty text. */
const json = (presets?: Rec | '') => (presets === undefined ? undefined : JSON.stringify(presets))
/**
 * Uses || and not ??, so that an empty label also yields the usual word.
 */
const choose = (label: string | undefined, usual: string) => '选择' + (label || usual)

// code tables
export const sltRejectReason = codePicker('rejectreason', '驳回原因')
export const sltDeductReason = filteredCodePicker('deductreason', '奖惩事由', {})
export const sltStockLoc = codePicker('stockloc', '仓位', '仓位名称')
export const sltServiceLevel = codePicker('servicelevel', '服务级别')
export const sltTrouble = filteredCodePicker('troublelist', '故障', {})
export const sltInstallType = codePicker('installstyle', '安装方式')
export const sltServiceProgress = filteredCodePicker('serviceprogress', '处理进度')
export const sltDataDic = filteredCodePicker('datadic', '字典目录')
export const sltDicType = codePicker('dictype', '字典类型')
export const sltTestState = codePicker('teststate', '检测状态')
export const sltQualityState = codePicker('qualitystate', '质检状态')
export const sltTroubleReason = codePicker('troublereason', '故障原因')
export const sltServiceType = codePicker('servicetype', '服务类别')
export const sltOfferItem = codePicker('offeritem', '报价项目')
export const sltTakeStyle = codePicker('takestyle', '受理方式')
export const sltCustomerCurStatus = codePicker('customerstatus', '客户状态')
export const sltTrackStyle = codePicker('trackstyle', '跟进方式')
export const sltTrackType = codePicker('tracktype', '跟进类别')
export const sltCustomerMember = codePicker('customermember', '会员级别')
export const sltCustomerFrom = codePicker('customerfrom', '客户来源')
export const sltCancelReason = codePicker('cancelreason', '取消原因')
export const sltDispatchReason = codePicker('dispatchreason', '分派原因')
export const sltProductBrand = codePicker('productbrand', '品牌')
export const sltProductClass = codePicker('productclass', '品牌类别')
export const sltProductAspect = codePicker('productaspect', '外观')
export const sltProductAccessory = codePicker('productaccessory', '随机附件')
export const sltWarranty = codePicker('warranty', '保修情况')
export const sltInStockReason = codePicker('instockreason', '入库原因')
export const sltOutStockReason = codePicker('outstockreason', '出库原因')
export const sltContractType = filteredCodePicker('contracttype', '合同类型', '')
export const sltChargeMode = labelledCodePicker('chargemode', '收款方式')
export const sltInvoiceClass = labelledCodePicker('invoiceclass', '发票类别')
export const sltGoodsGone = codePicker('goodsgone', '物品去向')
export const sltUnit = codePicker('unit', '计量单位')
export const sltProjectType = codePicker('projecttype', '项目类型')
export const sltPosition = codePicker('position', '岗位', '岗位名称')
export const sltAttachType = filteredCodePicker('attachtype', '附件类型')
/**
 * The table's name is taken from `assumed`, so that is the place to change it.
 */
export const sltWorkShift = codePicker(assumed.workShift, '作息班次')

// class trees
export const sltServiceItemClass = classPicker('serviceitemclass', '服务项目分类', '服务项目分类')
export const sltDepartment = classPicker('department', '部门目录', '部门名称')
export const sltGoodsClass = classPicker('goodsclass', '货品分类', '分类名')
export const sltCustomerClass = classPicker('customerclass', '客户分类', '分类名')
export const sltSupplierClass = classPicker('supplierclass', '厂商分类', '分类名')

// people
type Several = boolean | 'true' | 'false'
/**
 * `m` is sent even when the caller leaves it out, then as false. The text 'false' is truthy and
 * passes unchanged, which reads the same in an address.
 */
const people = (usual: string) => (label?: string, multi?: Several) => ({
  m: multi || false,
  t: choose(label, usual),
})
/**
 * Without presets `p` still travels, as the JSON of an empty text, because `json` drops nothing
 * but undefined.
 */
const presetPeople = (label?: string, multi?: Several, presets?: Rec | '') => ({
  ...people('经办人')(label, multi),
  p: json(presets || ''),
})
/** Roles and staff take further parameters as a text, such as "&btechnician=true". */
const narrowedPeople = (usual: string) => (label?: string, multi?: Several, more?: string) => ({
  ...people(usual)(label, multi),
  ...Object.fromEntries(new URLSearchParams(more)),
})

export const sltLinkMan = picker('/pages/customers/customerlinkman/index', (gid: string) => {
  const name = '客户联系人'
  return { mn: name, tn: name, gid, m: false, t: '选择' + name }
})
/**
 * The parameters from the text are spread last, so an `m` or `t` in it would override the two
 * worked out from label and choice. A missing text adds nothing.
 */
export const sltRole = picker('/pages/systems/role/role', narrowedPeople('角色'))
export const sltStaff = picker('/pages/basics/staff/staff', narrowedPeople('经办人'))
/**
 * Narrowed by a record in `p`, whereas `sltStaff` takes its narrowing as text and spreads it into
 * separate parameters. The two forms cannot be swapped between these pickers.
 */
export const sltStaffSelect = picker('/pages/basics/staff/staffselect', presetPeople)
export const sltTec = picker('/pages/basics/staff/selectedtec', presetPeople)
/**
 * Missing presets become {} here, not an empty text as for staff. `required` has no default and is
 * handed on as it comes.
 */
export const sltCustomer = picker(
  '/pages/basics/customer/customer',
  (label?: string, required?: Several, presets?: Rec) => ({
    t: choose(label, '客户'),
    r: required,
    p: json(presets || {}),
  }),
)
/** One of the customer's machines, or several; without a customer, of all machines. */
export const sltDevice = picker('/pages/customers/device/index', (customerid?: number | string, multi?: Several) => ({
  m: multi || false,
  customerid: customerid || '',
  t: '选择机器档案',
}))
export const sltSupplier = picker('/pages/basics/supplier/supplier', (label?: string, required?: Several) => ({
  t: choose(label, '厂商'),
  r: required,
}))
/** 1 receivables, 2 payables, 5 arrearage hedging, 6 advances and other income or payments, 8 other receivables. */
export const sltResources = picker('/pages/financial/resources/resources', (kind?: number) => ({ t: kind || 1 }))

// goods, depots, money, projects
export const sltGoods = picker(
  '/pages/basics/goods/goods',
  (direction?: 'in' | 'out' | '', single?: boolean | 1, counts?: boolean, depot?: Rec) => ({
    ...depot,
    m: true,
    // a count may find none of the goods
    counts: counts || undefined,
    issingle: single === true || single === 1,
    inOutType: direction || 'in',
    t: '选择货品',
  }),
)
/**
 * Turning empty presets into undefined makes `json` return undefined, so that no `p` is sent.
 */
export const sltProductModel = picker('/pages/basics/productmodel/productmodel', (presets?: Rec | '') => ({
  m: false,
  t: '选择品牌型号',
  p: json(presets || undefined),
}))
/**
 * `canshow` is true unless told otherwise: undefined and an empty text become true, while false
 * and 'false' are kept. The separate test for false is needed because || alone would turn it into
 * true. `canuse` has no default and is missing unless given.
 */
export const sltStock = picker(
  '/pages/basics/stocklist/stocklist',
  (presets?: Rec | '', label?: string, attribute?: string, canShow?: Several | '', canUse?: Several) => ({
    m: false,
    t: choose(label, '仓库'),
    attr: attribute || '',
    canshow: canShow === false ? false : canShow || true,
    canuse: canUse,
    p: json(presets || undefined),
  }),
)
/**
 * The label names both the field and the title, so an empty one gives 收款账户 and 选择收款账户.
 */
export const sltAccount = picker('/pages/basics/account/account', (label?: string) => ({
  api: 'accountlist',
  mn: label || '收款账户',
  m: false,
  t: choose(label, '收款账户'),
}))
/** 0 income, 1 expenses. */
export const sltChargeItem = picker('/pages/basics/chargeitem/chargeitem', (kind?: 0 | 1, multi?: Several) => ({
  mn: kind === 1 ? '选择支出项目' : '选择收入项目',
  m: multi || false,
  t: kind || 0,
}))
export const sltShippingStyle = picker('/pages/basics/shippingstyle/index', () => ({ t: '选择货运方式' }))
export const sltProject = picker('/pages/oa/project/project', () => ({ m: false, t: '选择所属项目' }))
/** One of the project's tasks that must be done before another. */
export const sltPreposeTask = picker('/pages/oa/task/preposetask', (projectid: number | string) => ({
  m: false,
  projectid,
}))
