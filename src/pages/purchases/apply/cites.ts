import { EnableModule } from '@/common/utils'
import { citable, openLines, pickOpen, readDocument } from '@/frames/document/cites'
import { goodsLine } from '@/frames/document/goods'
import { linesOf } from '@/frames/document/kind'
import type { Cite } from '@/frames/document/types'

/** Asks for what a customer has ordered and not got yet. The lines only name the order: they do not fulfil it. */
export const citeSellPlan: Cite = {
  value: 'SellPlan',
  text: '销售订单',
  when: c => c.R.sellPlans && EnableModule('Sell'),
  pick: pickOpen('/pages/sells/plan/index', '选择销售订单', citable.audited),
  async read(picked, application) {
    const order = await readDocument('sellplan', picked)
    if (!order) return
    const TargetBillId = order.BillId
    const isCited = linesOf(application, 'Details').some(line => line.TargetBillId === TargetBillId)
    const open = isCited ? [] : openLines(order, () => ({}))
    return { head: {}, lines: open.map(line => ({ ...goodsLine('purchaseapply')(line), TargetBillId })) }
  },
}
