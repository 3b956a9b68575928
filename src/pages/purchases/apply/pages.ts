import { formatShortDate } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import type { Rec } from '@/common/types'
import type { Line, Piece } from '@/components/card'
import { goodsCard, goodsHead, goodsLine, goodsLines, remark, sumQuantity } from '@/frames/document/goods'
import {
  attachments,
  byStaff,
  documentForm,
  documentListPage,
  documentView,
  projectAndRemark,
  statusBadge,
} from '@/frames/document/list'
import { openMaterials, readOrderMaterials } from '@/frames/document/orderMaterials'
import { tradeList } from '@/frames/document/trade'
import type { DocumentKind } from '@/frames/document/types'
import { citeSellPlan } from './cites'

const about = { code: 'PurchaseApply', name: '采购申请' }

const progress = (r: Rec) => ` ，引用量：${r.CiteQty ?? 0}，到货量：${r.InQty ?? 0}`
const figures = (r: Rec): Piece[] =>
  [`申请数量：${r.Qty ?? 0}`, progress(r)].map(t => ({ t, whole: true, inText: true }))

/** An application that is not stored yet cannot have been cited. */
const quantities = (l: Rec, isStored: boolean): Line[] => [
  [`单位：${l.UnitName ?? ''}`],
  [`数量：${l.Qty ?? ''}${isStored ? progress(l) : ''}`],
]

/** What members of staff ask to be bought. */
const apply: DocumentKind = {
  ...about,
  noMoney: true,
  rights: { ...rightCodes.purchaseApply, ...rightCodes.purchaseFiles, sellPlans: rightCodes.sellPlan.create },
  lines: [
    goodsLines('purchaseapply', {
      show: { ShowSn: false },
      cites: [citeSellPlan],
      card: (l, on, _, document) =>
        goodsCard(l, [
          ...goodsHead(l, 'always'),
          ...quantities(l, on === 'view' || !!document?.BillId),
          on === 'view' && remark(l, 'always'),
        ]),
      totals: (d, _, on) => (on === 'form' ? [[{ t: '合计', bold: true }, `数量：${d.Qty ?? 0}`]] : []),
    }),
  ],
  async start(document, { params }) {
    if (!params.Service) return
    const { materials } = await readOrderMaterials(document, params)
    document.Details.push(...openMaterials(materials).map(goodsLine('purchaseapply')))
  },
  sum: sumQuantity,
  files: true,
  list: tradeList('purchase', {
    operator: byStaff('业务员', '申请人'),
    card: r => ({
      lines: [
        [{ t: r.OperatorName, bold: true }, statusBadge(r)],
        [r.BillId, r.DepartmentName],
        [formatShortDate(r.BillDate), figures(r)],
        r.ExpectUseTime && [`预计使用日期：${formatShortDate(r.ExpectUseTime, 'yyyy-MM-dd')}`],
        ...projectAndRemark(r),
      ],
    }),
    footer: undefined,
    actions: [attachments(about)],
  }),
}

export const index = documentListPage(apply)
export const create = documentForm(apply)
export const view = documentView(apply)
