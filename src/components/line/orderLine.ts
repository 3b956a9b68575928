import { computed } from 'vue'
import {
  decimalFmt,
  isNull,
  isUnset,
  materialAmounts,
  qtyCalculation,
  readNumber,
  showModal,
  taxAmountCalculate,
  toNumber,
  type AmountRules,
  type Refusal,
} from '@/common/utils'
import { isAsking } from '@/common/utils/feedback'
import type { Rec } from '@/common/types'
import { commitTyping } from '@/components/form/typing'
import { lineEnds, useSheet } from '@/components/useSheet'
import { amountProblem } from './amountFields'

/** What is wrong with the amounts of an order's line, service item or material. */
export function lineProblem(line: Rec): Refusal {
  const qty = readNumber(line.Qty)
  if (qty === undefined) return '请输入数量！'
  if (qty <= 0) return '输入数量必须大于0！'
  return amountProblem(line, ['Price', 'Dis', 'Total'], materialAmounts)
}

export const styleProblem = (line: Rec): Refusal => (isNull(line.ChargeStyle) ? '请选择结算方式！' : undefined)

/** What was bought outside leaves no depot. */
export const depotProblem = (line: Rec): Refusal =>
  !line.IsOutSourcing && !(toNumber(line.StockId) > 0) ? '请选择仓库！' : undefined

/** No save checks the amount with tax: one that was left empty or refused follows the amount again. */
export function mendGoodsAmount(line: Rec) {
  if ((readNumber(line.GoodsAmount) ?? -1) >= 0) return
  line.GoodsAmount = decimalFmt(toNumber(line.Total) + toNumber(line.TaxAmount))
}

/** A line as its pop-up hands it on: the amount follows the quantity as it shows. A commission that was typed stays. */
export function confirmed(line: Rec, rules: AmountRules): Rec {
  const byRule = { ...line }
  taxAmountCalculate(byRule, rules)
  const settled = { ...line }
  qtyCalculation(settled, rules)
  if (toNumber(line.TecDeduct) !== toNumber(byRule.TecDeduct)) settled.TecDeduct = toNumber(line.TecDeduct)
  return settled
}

/** A depot as the picker answers it; `noName` is what its empty choice leaves. */
export const depotOf = ({ Id, Name }: Rec, noName = '') =>
  isUnset(Id) ? { StockId: '', StockName: noName } : { StockId: Id, StockName: Name }

/** The line is not in the list yet: it is being chosen (-1) or added (-2). */
const newLineTexts: Record<number, { title: string; saveText: string } | undefined> = {
  [-1]: { title: '编辑选择', saveText: '加入已选' },
  [-2]: { title: '添加明细', saveText: '确定' },
}

type Emit = (event: 'DataReceive', line?: Rec | null, index?: number) => void

/** The pop-up editor of an order's line. */
export function useLineSheet(emit: Emit, rules: AmountRules, problemOf: (line: Rec) => Refusal) {
  const sheet = useSheet(lineEnds((...end) => emit('DataReceive', ...end)))
  const { isOpen, line, index, show, close, remove } = sheet

  const frame = computed(() => {
    const texts = newLineTexts[index.value ?? 0]
    return texts ? { ...texts, cancelable: true } : { title: '编辑明细', saveText: '保存', removable: true }
  })

  function save() {
    commitTyping()
    if (!isOpen.value || isAsking()) return
    const settled = confirmed(line.value!, rules)
    const problem = problemOf(settled)
    if (problem) {
      showModal(problem)
      return
    }
    Object.assign(line.value!, settled)
    sheet.save()
  }
  return { isOpen, line, frame, show, close, remove, save }
}
