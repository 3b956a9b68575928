import type { PageFolder } from '@/shell/pageMap'
import { openPage } from '@/shell/stack'
import { target, type PathIn } from '@/shell/target'
import type { Answer, Rec } from '../types'
import { Change } from './answers'
import { confirm, showLoading, showToast } from './feedback'
import { postRequest } from './request'

/** The app has no pages for this kind: whoever opens one is told so. */
const withoutPages = (folder: string) => folder as PageFolder

const folders = {
  StockIn: '/pages/stocks/stockin/',
  StockOut: '/pages/stocks/stockout/',
  BroughtBack: '/pages/stocks/broughtback/',
  Allocate: '/pages/stocks/allocate/',
  StockCheck: '/pages/stocks/stockcheck/',
  ScrapRetrofit: '/pages/stocks/scrapretrofit/',
  Disassembling: '/pages/stocks/disassembling/',
  Lack: withoutPages('/pages/purchases/purchaselack/'),
  PurchaseApply: '/pages/purchases/apply/',
  PurchaseContract: '/pages/purchases/contract/',
  PurchasePlan: '/pages/purchases/plan/',
  Purchase: '/pages/purchases/purchase/',
  PurchaseReturn: '/pages/purchases/return/',
  PurchaseRegulate: withoutPages('/pages/purchases/purchaseregulate/'),
  SellOffer: '/pages/sells/offer/',
  SellPlan: '/pages/sells/plan/',
  Sell: '/pages/sells/sell/',
  SellReturn: '/pages/sells/return/',
  Payable: '/pages/financial/payable/',
  Receivable: '/pages/financial/receivable/',
  AdvancePay: '/pages/financial/advancepay/',
  AdvanceRec: '/pages/financial/advancerec/',
  OtherIn: '/pages/financial/otherin/',
  OtherPay: '/pages/financial/otherpay/',
  OtherDue: '/pages/financial/otherdue/',
  OtherRec: '/pages/financial/otherrec/',
  Expense: '/pages/financial/expense/',
  BadDebt: '/pages/financial/baddebt/',
  ArrearageHedging: '/pages/financial/hedging/',
  TransferAccount: '/pages/financial/transfer/',
  Task: '/pages/oa/task/',
  FeedBack: '/pages/public/feedback/',
  ServiceContract: '/pages/customers/contract/',
  ServiceList: '/pages/services/',
  InstallList: '/pages/installs/',
} satisfies Record<string, PageFolder>

/** Kinds of records as `TargetEntityType` names them; the last ones have no pages to open. */
export type EntityTypeCode =
  keyof typeof folders | 'CustomerList' | 'MaintenanceAllot' | 'Receive' | 'PurchaseDetail' | 'SellReturnDetail'

/** Names a record of any kind. */
export interface TargetRef {
  TargetEntityType?: string
  TargetEntityGid?: string
  TargetEntityId?: number
  TargetBillId?: string
  TargetType?: string
}

/** The folder of a kind's pages, with a slash at both ends; empty for a kind without pages. */
export const getModulePath = (code?: string | null): PageFolder | '' =>
  Object.hasOwn(folders, code ?? '') ? folders[code as keyof typeof folders] : ''

/** Asks and deletes. Resolves true as soon as the record is gone: then tell the opener and close. */
export async function delData(path: string, gid: string | undefined, name: string): Promise<boolean> {
  if (!(await confirm(`确定要删除该${name}吗？`))) return false
  const done = await post(path, gid, '删除中...')
  if (done) showToast('删除成功！')
  return !!done
}

/** Asks, has the back end take the record a step on, and resolves what became of it; nothing when that did not happen. */
export async function moveRecord(path: string, verb: string, name: string, record: Rec): Promise<Change | undefined> {
  if (!(await confirm(`确定要${verb}该${name}吗？`))) return
  const done = await post(path, record.Gid, '操作中...')
  if (!done) return
  showToast(verb + '成功！')
  return Change.to(done.Data)
}

/** What the audit actions know of a document kind. */
export interface AuditOptions {
  /** "入库单" */
  moduleName: string
  Target: EntityTypeCode | string
  /** entity base path of the operations */
  baseApi: string
  /** the company approves records of this kind: a page of its own takes the decision */
  IsEnableApproval: boolean
  /** operations that are not called "auditing" and "unauditing" */
  apiList?: { auditing?: string; unauditing?: string }
  /** the approval page answers under "ModifyCb" and this; absent: the base path */
  moduleCode?: string
}

type Audit = (options: AuditOptions, record: Rec, onApproval: Answer) => Promise<Change | undefined>

const audit =
  (operation: 'auditing' | 'unauditing', verb: string, page: PathIn<'/pages/public/'>): Audit =>
  async (options, record, onApproval) => {
    const { baseApi, apiList, moduleCode = baseApi, Target } = options
    if (options.IsEnableApproval) {
      const query = { cb: `ModifyCb${moduleCode}`, baseApi, Target: operation === 'unauditing' ? Target : undefined }
      openPage(target(`/pages/public/${page}`, { ...query, d: record }), onApproval)
      return
    }
    return moveRecord(`${baseApi}/${apiList?.[operation] ?? operation}`, verb, documentName(options, record), record)
  }

/**
 * Audits a document, after a question, and resolves what became of it; nothing when it was not audited.
 * With approval on, the approval page opens instead and `onApproval` hears its answer.
 */
export const auditing = audit('auditing', '审核', 'approval')
/** As `auditing`, the other way round; with approval on the document is sent back. */
export const unAuditing = audit('unauditing', '反审核', 'reject')

function documentName({ moduleName }: AuditOptions, record: Rec) {
  if (moduleName !== '领退单') return moduleName
  return record.TypeName === '领良品' ? '领料单' : '退料单'
}

async function post(path: string, gid: string | undefined, busy: string) {
  const hide = showLoading(busy)
  const { end, res } = await postRequest(path, { ids: [gid] }, undefined, hide)
  return end === 'success' ? res : undefined
}
