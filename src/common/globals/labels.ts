/**
 * Gathers the Chinese wording for field labels, buttons and filters as plain constants, so that
 * screens can share one spelling. The search hints of the document lists and two display settings
 * for those lists stand with them. Nothing is computed and no state is kept: a changed text shows
 * wherever its constant is used. Similar entries are separate words on purpose to the reader, such
 * as 审核 in `auditing` and 审批 in `audit`, so one cannot stand in for the other.
 */
export const statusName = '状态'
export const sortName = '默认排序'
export const inOutStockBillTypeName = '类别'
export const operatorName = '经办人'
export const staffName = '员工'
export const broughtBackOperatorName = '领退人'
export const reqOperatorName = '申请人'
export const recOperatorName = '收货人'
export const returnOperatorName = '退货人'
export const sellerOperatorName = '业务员'
export const createOperatorName = '受理人'
export const projectName = '项目'
export const taskName = '任务'
export const allTaskName = '全部施工任务'
export const goodsClassName = '货品分类'
export const stockName = '仓库'
export const stockInName = '调入仓'
export const stockOutName = '调出仓'
export const allStockName = '全部仓库'
export const goodsAttrName = '属性'
export const departmentName = '部门'
export const billType = '业务类型'
export const screen = '筛选'
export const qty = '数量'
export const total = '合计'
export const create = '新建'
export const modify = '修改'
export const del = '删除'
export const auditing = '审核'
export const unAuditing = '反审核'
export const saveAudit = '保存并审核'
export const audit = '审批'
export const reject = '驳回'
export const confirm = '确定'
export const all = '全部'
export const className = '分类'
export const allClassName = '全部分类'
export const roleName = '角色'

/** Search hints of the document lists: stock, finance, sales, purchase. */
export const placeholder = {
  d: '输入单号/货品/备注/项目等',
  f: '输入单号/往来单位/收款账户/备注/项目等',
  s: '输入客户/电话/地址/单号/货品/备注/项目等',
  p: '输入供应商名称/单号/货品/备注/项目等',
}

/** Document lists: space below the list, and whether the footer shows. */
export const billPageBottom = 0
export const showBillFooter = false
