/*
 * Builds the list, form and view pages for relations between one product and its parts. The
 * product and its quantity are form fields, while the parts are kept in the record's `Details`.
 * `start` and `loaded` make sure that this list exists, which `check` relies on before a save.
 */
import { rightCodes } from '@/common/rightCodes'
import { decimalFmt, same } from '@/common/utils'
import type { Rec } from '@/common/types'
import { formItem } from '@/components/form'
import { pickGoods } from '@/components/form/pickGoods'
import { missingQty } from '@/components/line/goods'
import { text, type Card } from '@/components/card'
import { recordActions } from '@/frames/actions'
import { takeFields } from '@/frames/document/goods'
import { listPage } from '@/frames/list'
import { recordForm, recordView } from '@/frames/record'
import type { RecordKind } from '@/frames/record/types'
import { goodsFields } from './parts'

/** How goods are taken apart into others, or put together from them. */
const kind: RecordKind = {
  moduleName: '货品拆装关系',
  baseApi: 'goodsassembling',
  rights: rightCodes.goodsAssembling,
  layout: {
    UpperList: [
      formItem('GoodsId', '货品', 'select', {
        FieldName: 'Name',
        IsMust: true,
        pick: pickGoods,
        // The number and the model cannot be typed, so they must be copied here from the chosen
        // goods, along with the other `goodsFields`.
        picked: (relation, goods) => Object.assign(relation, takeFields(goods, goodsFields)),
      }),
      formItem('GoodsNo', '货品编号', 'text', { IsReadOnly: true }),
      formItem('Spec', '货品型号', 'text', { IsReadOnly: true }),
      formItem('Qty', '定额数量', 'decimal', { IsMust: true }),
    ],
  },
  start(relation) {
    Object.assign(relation, { Qty: 1, Details: [] })
  },
  loaded(relation) {
    // Only null or undefined is replaced; parts that were stored stay as they are.
    relation.Details ??= []
  },
  // The first problem found is the one told: no parts at all, then a part that is the product
  // itself, then whatever `missingQty` reports about the lines.
  check: ({ GoodsId, Details }) => {
    if (!Details.length) return '请选择零件！'
    if (Details.some((part: Rec) => same(part.GoodsId, GoodsId))) return '货品不能是自己的零件！'
    return missingQty(Details)
  },
  extra: () => import('./GoodsParts.vue'),
}

/**
 * The title is passed in because list rows show number and name, while the picker's empty choice
 * has just a name.
 */
const relationCard = (title: string, r: Rec): Card => ({
  lines: [[{ t: title, bold: true }], [text`货品型号：${r.Spec}`, `定额数量：${decimalFmt(r.Qty)}`]],
})

export const disassembling = listPage({
  moduleName: kind.moduleName,
  baseApi: kind.baseApi,
  rights: kind.rights,
  search: false,
  card: r => relationCard(text`[${r.GoodsNo}] ${r.Name}`, r),
  actions: recordActions,
  picker: { emptyChoice: empty => relationCard(empty.Name, empty) },
})
export const create = recordForm(kind)
export const view = recordView(kind)
