/*
 * Describes a project's bill of materials as a document kind: goods lines in the stock-in form,
 * without money, tied to a project and a task. Its lines can be copied from another bill through
 * `otherBill`, which opens the selection page, reads the chosen bill and turns its goods into
 * lines that remember where they came from.
 */
import { assumed } from '@/common/assumed'
import { projectName, sltProject } from '@/common/globals'
import { rightCodes } from '@/common/rightCodes'
import { isBarred } from '@/common/utils'
import type { Rec } from '@/common/types'
import { openLines, readDocument } from '@/frames/document/cites'
import { goodsHead, goodsLines, quantity, remark, sumQuantity } from '@/frames/document/goods'
import { attachments, byBillDates, byOperator, byStatus, operatorAndDate, statusBadge } from '@/frames/document/list'
import type { Cite, DocumentKind } from '@/frames/document/types'
import { openPage, target } from '@/shell'

/**
 * Also stored as the `TargetType` of copied lines, so changing this text changes data and not just
 * a title.
 */
const name = '项目Bom单'
const barred = 'buyingPrices'

/** Projects of one sort take much the same goods: another bill's lines can be taken over. */
const otherBill: Cite = {
  value: '1',
  text: name,
  // `done` listens to the opened page, and `cb` tells that page under which name to answer.
  pick: (cb, done) => openPage(target('/pages/oa/projectbom/select', { cb, t: '选择' + name }), done),
  async read(picked) {
    // Without a source there is nothing to take over, and undefined says so. Otherwise the head
    // stays untouched, as `head` is empty.
    const source = await readDocument(assumed.billOfMaterials.toLowerCase(), picked)
    if (!source) return undefined
    const origin = (): Rec => ({
      TargetType: name,
      TargetBillId: source.BillId,
      TargetEntityType: assumed.citedLineType(assumed.billOfMaterials),
    })
    // a bill's goods are never used up
    return { head: {}, lines: openLines(source, origin, () => 0) }
  },
}

const goods = goodsLines('stockin', {
  show: { ShowSn: false },
  cites: [otherBill],
  // Only the first two lines of the goods head are kept; quantity and remark follow them.
  card: (l, on, c) => ({
    lines: [...goodsHead(l, 'always').slice(0, 2), quantity(l, c), remark(l, on === 'view' ? 'always' : undefined)],
  }),
})

export const projectBom: DocumentKind = {
  code: assumed.billOfMaterials,
  name,
  formsOf: 'stockin',
  noMoney: true,
  barred,
  rights: { ...rightCodes.projectBom, ...rightCodes.officeFiles },
  upper: ['ProjectId', 'TaskId'],
  lines: [
    {
      ...goods,
      // Comes after the spread to replace the price setting of `goods`. The prohibition is looked
      // up on each call, not once at loading.
      barProps: (d, c) => ({ ...goods.barProps!(d, c), ShowPrice: !isBarred(barred) }),
      // The viewer is told 'stockout' although the form itself is of the 'stockin' sort.
      viewerProps: (d, c) => ({ ...goods.viewerProps!(d, c), targetType: 'stockout' }),
    },
  ],
  sum: sumQuantity,
  files: 'EnableStockAtt',
  list: {
    requestParams: () => ({ CurStatus: '' }),
    filters: [byStatus, { key: 'ProjectId', title: projectName, pick: sltProject }, byOperator, byBillDates],
    // A bill without a quantity shows 0, and one without a task drops that piece.
    card: r => ({
      lines: [
        [{ t: r.ProjectName, bold: true }, statusBadge(r)],
        [r.BillId, `数量：${r.Qty ?? 0}`],
        [operatorAndDate(r), r.TaskName && `关联任务：${r.TaskName}`],
        remark(r),
      ],
    }),
    actions: [attachments({ code: assumed.billOfMaterials })],
  },
}
