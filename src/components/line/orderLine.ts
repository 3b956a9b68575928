import { computed } from 'vue'
import {
  gatheredItemAmounts,
  getSystemSet,
  isNull,
  materialAmounts,
  priceCalculation,
  readAmounts,
  readNumber,
  showModal,
  toNumber,
  type Refusal,
} from '@/common/utils'
import { isAsking } from '@/common/utils/feedback'
import type { Rec } from '@/common/types'
import { isNone } from '@/components/form/answers'
import { commitTyping } from '@/components/form/typing'
import { lineEnds, useSheet } from '@/components/useSheet'
import { amountProblem } from './amountFields'

/** A service item of the catalogue as a new line: one hour, paid by the customer. */
export function itemPick(item: Rec): Rec {
  const line: Rec = {
    Id: 0,
    ItemId: item.Id,
    ItemNo: item.ItemNo,
    Name: item.Name,
    ItemPrice: item.Price,
    ItemWarrantyPrice: item.WarrantyPrice,
    ItemBranchChargePrice: item.BranchChargePrice,
    ItemRoyaltyType: item.RoyaltyType,
    ItemTecDeduct: item.TecDeduct,
    ChargeStyle: '客付',
    Qty: 1,
    Price: toNumber(item.Price),
    Dis: 1,
    TaxRate: toNumber(getSystemSet().TaxRate),
    IsComplete: false,
    Remark: '',
  }
  priceCalculation(line, gatheredItemAmounts)
  readAmounts(line)
  return line
}

/** What is wrong with a line of an order, service item or material. */
export function lineProblem(line: Rec): Refusal {
  if (isNull(line.ChargeStyle)) return '请选择结算方式！'
  const qty = readNumber(line.Qty)
  if (qty === undefined) return '请输入数量！'
  if (qty <= 0) return '输入数量必须大于0！'
  return amountProblem(line, ['Price', 'Dis', 'Total', 'GoodsAmount'], materialAmounts)
}

/** What was bought outside leaves no depot. */
export const materialProblem = (line: Rec): Refusal =>
  !line.IsOutSourcing && !(toNumber(line.StockId) > 0) ? '请选择仓库！' : lineProblem(line)

/** A depot as the picker answers it; its empty choice leaves none. */
export const depotOf = ({ Id, Name }: Rec) => ({ StockId: isNone(Id) ? '' : Id, StockName: isNone(Id) ? '' : Name })

type Emit = (event: 'DataReceive', line?: Rec | null, index?: number) => void

/** The pop-up editor of an order's line; the index -1 is for one that is not in the list yet. */
export function useLineSheet(emit: Emit) {
  const sheet = useSheet(lineEnds((...end) => emit('DataReceive', ...end)))
  const { isOpen, line, index, show, close, remove } = sheet

  const frame = computed(() =>
    index.value === -1
      ? { title: '编辑选择', saveText: '加入已选' }
      : { title: '编辑明细', saveText: '保存', removable: true },
  )

  function save() {
    commitTyping()
    if (!isOpen.value || isAsking()) return
    const problem = lineProblem(line.value!)
    if (problem) return void showModal(problem)
    readAmounts(line.value!)
    sheet.save()
  }
  return { isOpen, line, frame, show, close, remove, save }
}
